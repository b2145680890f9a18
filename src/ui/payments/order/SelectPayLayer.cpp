/*
 * Builds a white page that names the goods and price of one charge and offers two ways to pay,
 * Alipay and WeChat. create() passes its arguments to init(), which lays the page out from the
 * screen's middle and measures the loaded pictures to place the texts and buttons. The layer
 * starts no payment itself: a tap hands the number of the pay type to the owner, which carries on
 * from there.
 */
#include "ui/payments/order/SelectPayLayer.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/kit/DialogParts.h"
#include "ui/payments/order/PayMethod.h"

using namespace engine;

SelectPayLayer* SelectPayLayer::create(const NetJadeCharge& item, EventDelegate* owner) {
    return makeInit<SelectPayLayer>(item, owner);
}

bool SelectPayLayer::init(const NetJadeCharge& item, EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    const float middle = screenMiddle().x, height = 2 * screenMiddle().y;
    addChild(ColorLayer::create(Colors::White));
    Sprite* const header = addTo(this, dataPicture("img/pay/pay_hongtiao.png", {middle, height * 7 / 8}));
    Sprite* const bar = addTo(this, dataPicture("img/pay/pay_huitiao.png", {middle, height * 4 / 9}));

    constexpr TextLook kLook{.color = Colors::Black, .anchor = Anchors::TopLeft};
    const Size headerSize = header->contentSize();
    // The texts start 20 in from the header's left edge and a whole header height plus 20 below
    // its position. The price line then hangs 5 under the name, whatever height the name came out
    // with.
    const Vec2 top = header->position() + Vec2{20 - headerSize.width / 2, -headerSize.height - 20};
    const Label* const name = addTo(this, textAt(top, formatText(LL("payGood"), item.subject), kLook));
    addChild(
        textAt(top - Vec2{0, name->contentSize().height + 5}, formatText(LL("payPrice"), item.rmb), kLook));

    // The top left corner of the next button; the loop moves it to the right after placing one.
    Vec2 corner{top.x, bar->position().y - bar->contentSize().height - 10};
    for (const auto& [method, picture] : {std::pair{PaymentType::Alipay, "img/pay/pay_zhifubao.png"},
                                          {PaymentType::WeChat, "img/pay/pay_wechat.png"}}) {
        Sprite* const held = dataPicture(picture);
        const Vec2 half = middleOf(*held);
        // Centred on the button's face, so that the held picture shrinks towards its middle. The
        // half size is measured before the scaling, and places the button too.
        held->setPosition(half);
        held->setScale(0.95f);
        // The owner is called first, because removing the layer may destroy it along with owner_.
        const auto choose = [this, type = method] {
            owner_->callBackListClick(static_cast<int>(type));
            removeFromParent();
        };
        addChild(Button::create(dataPicture(picture), held, nullptr, corner + Vec2{half.x, -half.y}, choose,
                                Button::kSilent));
        // A picture 100 wide moves the corner by 120, which leaves a gap of 20 between the
        // buttons.
        corner.x += 2 * half.x + 20;
    }
    // Unlike a choice of payment, closing does not remove the layer here; it just calls the
    // owner's updateState().
    header->addChild(pictureButton("new_ui/img_global/close.png",
                                   {headerSize.width - 25, headerSize.height / 2},
                                   [this] { owner_->updateState(); },
                                   {.held = "new_ui/img_global/close_press.png", .sound = Button::kSilent}));
    return true;
}
