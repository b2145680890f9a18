// The tavern, where a drink or the soul box brings the souls of heroes.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/draws/Tavern.h"
#include "ui/kit/DialogParts.h"

class PubDrinkLayer : public VxLayer {
public:
    static void open();
    bool init() override;

    /// Asks who is here.
    void updateState() override;
    /// The guest whose key is one more than the index has left.
    void updateShow(int index) override;
    /// Buys a soul box at the price that was shown last.
    void callBackConfirm() override;

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { press(nullptr); }

private:
    struct Guest {
        DrinkerItem offer;
        engine::Node* figure;
    };

    // --- PubDrinkLayer.cpp
    void initControl();
    void parseJson(const Json::Value& result);
    engine::Node* addFigure(const DrinkerItem& offer);
    void showNextRefresh(int time);
    void callBackRefresh();
    void refresh();
    void callBackClose();
    bool isChanging() const;
    /// Shrinks the box or a figure and lets go of the last one.
    void press(engine::Node* node);

    // --- PubDrinkLayerSoulBox.cpp
    void askForBox();
    void onBoxInitSucceed(const Json::Value& result);
    void onBoxBuySucceed(const Json::Value& result);
    void showBoxGoods(const Json::Value& result);

    engine::Sprite* room_ = nullptr;
    engine::Label* nextRefresh_ = nullptr;
    engine::Node *box_ = nullptr, *pressed_ = nullptr;
    std::vector<Guest> guests_;
    int refreshCount_ = 0, boxPrice_ = 0;
    Deadline guestsLeave_ = Deadline::never();
};
