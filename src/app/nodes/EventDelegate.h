// How a screen, dialog, cell or tile reports to the object that opened it.
#pragma once
#include <json/json.h>

#include <map>
#include <memory>
#include <string>

namespace engine {
class Layer;
class Object;
class Sprite;
}  // namespace engine

/// The receiver overrides what it answers; the two sides of a call agree on its meaning. An override of one
/// overload hides the others, so call through this class.
class EventDelegate {
public:
    virtual void updateState() {}
    virtual void updateShow(int) {}
    virtual void updateShow(int, int) {}
    virtual void updateShow(int, int, std::string) {}
    virtual void wield(int) {}
    virtual void closeLayer(engine::Object*) {}
    virtual void UpdateEquipment(int) {}
    virtual void createPop(int) {}
    virtual void addLayerChild(engine::Layer*) {}
    virtual void updateRTDate(int) {}
    virtual void updateRTDate(int, int) {}
    virtual void updateRTDate(std::string) {}
    virtual void RunFunction(int) {}
    virtual void callBackListClick(int) {}
    virtual void callBackConfirm() {}
    virtual void ChildCloseLayer(int) {}
    virtual std::map<int, std::map<int, int>> GetElem(int) { return {}; }
    virtual int GetElemInt(int) { return 0; }
    virtual int GetOrSetDate(int, bool) { return 0; }
    virtual void SetPopLayerElement(engine::Sprite*) {}
    virtual void updateParentShow() {}
    virtual void SendNetDateResult(bool, Json::Value, int) {}
    virtual void updateMoneyShow() {}
    virtual void RemoveAllParentLayer() {}
    virtual void ResetBattleScreenState() {}
    virtual void previousItem() {}
    virtual void nextItem() {}
    virtual void updatePubInfo() {}
    virtual void updateRTDate(std::map<int, std::string>) {}
    virtual void updatePrizeDrawShow(int, std::map<int, int>) {}
    virtual void onHttpReqSucceed(int, Json::Value) {}
    virtual void updateSerVerValue(Json::Value) {}
    virtual void updateRemind() {}
    virtual void closeLayer() {}
    virtual void updateDisplay(void*, int) {}
    virtual void paymentResult(bool) {}
    virtual void onHttpReqSucceed(std::string, Json::Value) {}
    virtual void onHttpReqFailed(std::string, Json::Value) {}

    /// For DelegateRef: points to null once this is gone.
    std::shared_ptr<EventDelegate*> delegateHandle() {
        if (!handle_) handle_ = std::make_shared<EventDelegate*>(this);
        return handle_;
    }

protected:
    EventDelegate() = default;
    EventDelegate(const EventDelegate&) {}
    EventDelegate& operator=(const EventDelegate&) { return *this; }
    ~EventDelegate() {
        if (handle_) *handle_ = nullptr;
    }

private:
    std::shared_ptr<EventDelegate*> handle_;
};

/// Remembers a receiver without keeping it alive. It reads null once the receiver is gone, and calls through
/// it then do nothing.
class DelegateRef {
public:
    DelegateRef() = default;
    DelegateRef(EventDelegate* receiver) : handle_(receiver ? receiver->delegateHandle() : nullptr) {}

    operator EventDelegate*() const { return handle_ ? *handle_ : nullptr; }
    EventDelegate* operator->() const {
        struct Nobody final : EventDelegate {
            virtual ~Nobody() = default;
        };
        static Nobody nobody;
        EventDelegate* const receiver = *this;
        return receiver ? receiver : &nobody;
    }

private:
    std::shared_ptr<EventDelegate*> handle_;
};
