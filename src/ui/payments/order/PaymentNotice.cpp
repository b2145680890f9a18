/*
 * Builds the notice box and uses it to finish an order. addTo() lays a cover over the screen and
 * runs the confirmed callback once the player has pressed the button; endOrder() wraps that
 * callback, so that after a success the goods are shown and the owner is told before the layer
 * closes.
 */
#include "ui/payments/order/PaymentNotice.h"

#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/VIPData.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/NoticeBox.h"
#include "ui/kit/TitleBars.h"

using namespace engine;

Sprite* reminderBox(const char* textKey, bool good) {
    Sprite* const box = sharedPicture("img_ui/img_global/reminder_box1.png", screenMiddle());
    box->addChild(textAt({middleOf(*box).x, 132}, LL(textKey),
                         {.color = good ? Colors::Green : Colors::Red,
                          .box = {box->contentSize().width - 50, 0},
                          .outline = {14, 101, 0},
                          .align = Align::Center}));
    return box;
}

void PaymentNotice::addTo(Node* screen) const {
    Node* const cover = addCover(screen);
    if (shades) addShade(cover, 153);
    Sprite* const box = ::addTo(cover, reminderBox(textKey, good));
    box->addChild(captionedButton(plate, {middleOf(*box).x, buttonY}, LL("queding"),
                                  {.outline = {170, 106, 51}}, [cover, confirmed = confirmed] {
                                      // Removing the cover may destroy this lambda and its
                                      // captures, so the callback is first copied to the stack.
                                      const Pressed goOn = confirmed;
                                      cover->removeFromParent();
                                      goOn();
                                  }));
    if (closable)
        box->addChild(pictureButton("img_ui/img_global/close_ban1.png", {box->contentSize().width - 16, 198},
                                    [cover] { cover->removeFromParent(); }));
}

void PaymentNotice::endOrder(Node* screen, const Json::Value& result, const DelegateRef& owner) const {
    PaymentNotice notice = *this;
    if (good) {
        VxActivity::getInstance()->updateRecharge();
        VIPData::getInstance()->init();
        // The capture calls onHttpAddGoods() right here, so the goods are booked even if the
        // player never presses the button; the lambda's body only shows them.
        notice.confirmed = [goods = history->onHttpAddGoods(result), owner, close = confirmed] {
            GoodsShowLayer::open(goods);
            owner->paymentResult(true);
            updateTitleBar();
            Net_HomePage::delegate()->updateRemind();  // it may have been the last limited pack
            close();
        };
    } else {
        owner->paymentResult(false);
    }
    // Without a running screen nobody could press the button, so the callback runs directly.
    screen->isRunning() ? notice.addTo(screen) : notice.confirmed();
}
