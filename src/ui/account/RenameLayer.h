// Another nickname, for jade.
#pragma once
#include "app/nodes/VxLayer.h"

namespace engine {
class EditBox;
}

class RenameLayer : public VxLayer {
public:
    static constexpr int kPrice = 150;

    /// The owner hears updateState() once the name has changed.
    static RenameLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

    void callBackConfirm() override;

private:
    using VxLayer::init;
    void onRequestSucceed(const std::string& name, const Json::Value& result);

    DelegateRef owner_;
    engine::EditBox* name_ = nullptr;
};
