// Founds a clan, or changes its notice.
#pragma once
#include "app/nodes/VxLayer.h"

namespace engine {
class EditBox;
}

/// The key of the text that tells what is wrong; null when nothing is.
const char* faultOfNewClan(const std::string& name, const std::string& notice);
const char* faultOfClanNotice(const std::string& notice);

class ApplyCreateClanLayer : public VxLayer {
public:
    enum class Mode { Found, EditNotice };

    /// The owner hears ChildCloseLayer(0) of a new clan, and gets a new notice in updateRTDate().
    static ApplyCreateClanLayer* create(EventDelegate* owner, Mode mode, const std::string& name = {},
                                        std::string guildId = {});

private:
    void addNoticeBox(engine::Node* panel);
    void SendNetData();
    void SendSetZongZhiData();

    DelegateRef owner_;
    std::string guildId_;
    engine::EditBox *nameBox_ = nullptr, *noticeBox_ = nullptr;
};

/// The one-line box of the clan list and of this dialog, with its left middle on the position.
engine::EditBox* clanEditBox(engine::Vec2 position, const char* hintKey, int maxLength);
