/*
 * Builds the dialog of one stronghold out of the data that CityData has in hand: the holder on the
 * upper panel, the garrison and one action on the lower. That data is shared and read again
 * whenever a helper needs it, not kept here; the layer itself holds just the war id and its owner.
 * Guard and battle screens opened from here receive this layer, and updateState passes a change on
 * to the owner. The tax runs through two requests, one to look and one to claim, and both replies
 * pass isStillOpen first.
 */
#include "ui/citywar/stronghold/CityAdminLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/ReplyLists.h"
#include "net/Ask.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/guard/CityActorTableView.h"
#include "ui/citywar/guard/CityArrayLayer.h"
#include "ui/citywar/guard/GuardPlan.h"
#include "ui/citywar/stronghold/StrongholdParts.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

// Returns a reference into the shared CityData, so a later "getFormation" reply changes what
// callers see. A caller that needs the old values must copy them.
const CityWarData& strongholdInHand() {
    return CityData::getInstance()->CurWarData;
}

// A player's stronghold names its own hero, any other takes the general of the table row. Without
// a known hero an empty node comes back instead of null, since addHolder positions and scales the
// result unchecked. A player's kLordId gets an effect by gender and face: gender 1 with face 3
// plays "R1_3_1" from "r_male".
Node* holderPortrait(const CityWarInfo& row) {
    const CityWarData& stronghold = strongholdInHand();
    const int heroId = stronghold.IsPlayer != 0 ? stronghold.HeroId : row.general;
    const HistoryActor* const hero =
        heroId > 0 ? history->heroes.find(valueAt(stronghold.heroSlots, heroId, heroId - 1)) : nullptr;
    if (!hero) return Node::create();
    if (stronghold.IsPlayer == 0 || heroId != kLordId) return dataPicture(hero->getBigFacePath());
    return screenEffect(stronghold.Gender == 1 ? "r_male" : "r_female",
                        formatText("R%d_%d_1", stronghold.Gender, hero->getFashionFaceId()));
}

// A stronghold held by a player has a tax box, except one of the main type while it is Closed or
// MainBeingGuarded. Another type keeps its box in these two states.
bool isTaxed(const CityWarInfo& row) {
    const int state = strongholdInHand().CurState;
    const bool rests = state == CityWarData::Closed || state == CityWarData::MainBeingGuarded;
    return strongholdInHand().IsPlayer != 0 && !(row.type == CityWarData::kMainType && rests);
}

// The held caption is the picture numbered one higher, so caption 3 shows jd_txt1_3 and, while
// pressed, jd_txt1_4.
Button* strongholdButton(int caption, Vec2 position, Pressed pressed) {
    return pictureButton("img_ui/city/jd_ban1_1.png", position, std::move(pressed),
                         {.held = "img_ui/city/jd_ban1_2.png",
                          .caption = formatText("img_ui/city/jd_txt1_%d.png", caption),
                          .heldCaption = formatText("img_ui/city/jd_txt1_%d.png", caption + 1)});
}

}  // namespace

void CityAdminLayer::open(const CityWarInfo& row, EventDelegate* owner) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<CityAdminLayer>(row, owner));
}

bool CityAdminLayer::init(const CityWarInfo& row, EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    // Must be set before the panels are built: addGarrison reads it at once for the number of
    // guard points.
    warId_ = row.warId;
    owner_ = owner;
    Node* const upper = addPanel(this, "img_ui/city/jd_bg2.png");
    upper->setPosition(screenMiddle() + Vec2{0, 95});
    addHolder(upper, row);
    if (isTaxed(row))
        upper->addChild(
            pictureButton(formatText("img_ui/city/jd_bx%d.png", strongholdInHand().isOwn() ? 2 : 1),
                          {420, 65}, [this] { askTax(); }));
    upper->addChild(closeButton({535, 140}, this));

    // The lower panel hangs from the upper one, so it follows when that is moved.
    Node* const lower =
        addTo(upper, sharedPicture("img_ui/city/jd_bg1.png", {middleOf(*upper).x, 16}, Anchors::Top));
    if (strongholdInHand().IsPlayer != 0)
        addGarrison(lower);
    else
        lower->addChild(textAt({middleOf(*lower).x, 122}, LL("citywarnpcnotice"), cityText()));
    const CityData& cities = *CityData::getInstance();
    Node& entries = addTo(lower, pictureButton("img_ui/city/map_icon2.png", {88, 36}, [] {}))->item();
    entries.addChild(textAt(middleOf(entries) + Vec2{10, 0},
                            formatText("%d/%d", cities.EnterTimes, cities.MaxEnter),
                            {.size = 16, .outline = Colors::Black}));
    atDayEnd(this);
    addAction(lower);
    return true;
}

// The owner hears of it first, because removing this layer may destroy it together with owner_.
void CityAdminLayer::updateState() {
    owner_->updateState();
    removeFromParent();
}

void CityAdminLayer::addHolder(Node* panel, const CityWarInfo& row) {
    const CityWarData& stronghold = strongholdInHand();
    Node* const portrait = addTo(panel, holderPortrait(row));
    portrait->setPosition(98, 92);
    portrait->setScale(0.64f);
    // A player's holder speaks a common line with the name filled in; any other speaks the
    // provocation of its table row.
    const std::string words = stronghold.IsPlayer != 0
                                  ? formatText(LL("citywarherodialog"), stronghold.speakerName())
                                  : row.provocation;
    addTo(panel,
          sharedPicture("img_ui/city/jd_box1.png", {130, panel->contentSize().height + 4}, Anchors::TopLeft))
        ->addChild(textAt({40, 50}, words, {.size = 16, .color = Colors::Black, .anchor = Anchors::Left}));
    panel->addChild(textRun({205, 85}, {{stronghold.PlayerName + ' ', kYellow}, {LL("citymark")}},
                            cityText(Anchors::Left)));
    panel->addChild(
        textAt({205, 60}, formatText("%s: %s", LL("shizu"), stronghold.GuildName), cityText(Anchors::Left)));
}

// The count compares the generals posted with the points that GuardPlan lists for this war id, so
// 3 generals on 8 points read "(3/8)".
void CityAdminLayer::addGarrison(Node* panel) {
    const std::vector<int> generals = strongholdInHand().getArrayHeroId();
    panel->addChild(textAt({340, 202},
                           formatText("(%d/%d)", generals.size(), GuardPlan::freePoints(warId_).size()),
                           {.size = 16, .outline = Colors::Black}));
    // The view is 530 wide, five times a tile of 106; a longer garrison scrolls sideways. Both
    // list callbacks hold their own copy of the ids, since they run after this method has
    // returned.
    ListView* const list =
        addTo(panel, ListView::create({.view = {25, 68, 530, 106}, .tile = {106, 106}, .sideways = true},
                                      static_cast<int>(generals.size()), [generals](Node& tile, int index) {
                                          addGuardHeroTile(tile, generals[static_cast<size_t>(index)], false);
                                      }));
    list->addArrows();
    list->onTap = [generals](int index) {
        playSound(Button::kClick);
        ActorInfoLayer* const page = ActorInfoLayer::create(heroWithId(generals[static_cast<size_t>(index)]),
                                                            HeroPageMode::Listed, nullptr);
        // The page gets the whole garrison besides the tapped hero, in the order of the tiles.
        page->setActorList(generals);
        SceneHandler::getInstance()->addFuncLayer(page);
    };
}

// Picks one action, and the order of the tests matters: the player's own Open stronghold must be
// caught by the first, or the third would offer an attack on it. What no test catches, such as an
// own stronghold UnderAttack or a foreign one that is Allied, shows its state as text.
void CityAdminLayer::addAction(Node* panel) {
    // The values are picture numbers and go up by two, because strongholdButton takes the number
    // after each for the held look.
    enum CaptionPicture { Attack = 1, SetGuard = 3, SeeGuard = 5 };
    const Vec2 place{middleOf(*panel).x, 36};
    const bool own = strongholdInHand().isOwn();
    const int state = strongholdInHand().CurState;
    if (own && (state == CityWarData::Open || state == CityWarData::Allied))
        panel->addChild(
            strongholdButton(SeeGuard, place, [this] { CityArrayLayer::open(warId_, this, true); }));
    else if (own && (state == CityWarData::BeingGuarded || state == CityWarData::MainBeingGuarded))
        panel->addChild(
            strongholdButton(SetGuard, place, [this] { CityArrayLayer::open(warId_, this, false); }));
    else if (state == CityWarData::Open)
        panel->addChild(strongholdButton(Attack, place, [this] { attack(); }));
    else
        panel->addChild(textAt(place, strongholdStateText(), cityText()));
}

// With no entries left a toast shows and no deployment opens. The deployment gets this layer, as
// the guard screens do.
void CityAdminLayer::attack() {
    if (CityData::getInstance()->EnterTimes < 1) return refuseWith(LL("pvptimesnotenough"));
    openDeployment(BattleModes::CityWarStronghold, warId_, 0, this);
}

// --- The tax

void CityAdminLayer::askTax() {
    // The stronghold may have changed since the dialog was filled, so the goods show only after
    // the reply has confirmed that it is open.
    Ask(this, "getTaxList", SignedRequest().add("warID", warId_).addToken())
        .then([this](const Json::Value& tax) {
            if (isStillOpen(tax)) addRewardLayer(tax);
        });
}

// The comparison is with the JSON boolean, so a number 1 does not pass. On failure the notice's
// confirm button runs updateState, which tells the owner and closes this layer; callers just stop.
bool CityAdminLayer::isStillOpen(const Json::Value& tax) {
    if (memberOf(tax, "isOpen") == true) return true;
    PopLayer::open(PopType::CityNotice, this, {.confirmed = [this] { updateState(); }})
        ->setTitle(LL("citywarstatechanged"));
    return false;
}

void CityAdminLayer::addRewardLayer(const Json::Value& tax) {
    VxLayer* const dialog = addTo(this, VxLayer::create());
    Node* const panel =
        addGoodsPanel(dialog, "img_ui/city/city_war_bg1.png", readGoodsMap(memberOf(tax, "goods")));
    const float x = middleOf(*panel).x;
    const int seconds = intMember(tax, "remainTime");
    // The text goes blank at zero, which is also when the claim button stops refusing.
    Countdown* const due = addTo(panel, Countdown::create({x, 102}, cityText(), [](int left) {
                                     return left > 0 ? LL("citywarrewardtime") + clockText(left) : "";
                                 }));
    due->start(seconds);

    // Whoever does not own the stronghold may look at the goods and the time, but gets a button
    // that just closes the dialog.
    if (!strongholdInHand().isOwn())
        return panel->addChild(
            dialogButton(kConfirmCaption, {x, 47}, [dialog] { dialog->removeFromParent(); }));
    // The dialog can be closed while the claim is under way. claimFromCity checks that this layer
    // still runs, which says nothing of the dialog, hence the weak reference. The countdown needs
    // none: it sits on the same panel as the button.
    panel->addChild(dialogButton(kClaimCaption, {x, 47}, [this, due, shown = WeakRef<Node>(dialog)] {
        if (due->secondsLeft() > 0) return refuseWith(LL("citywarrewardtimenotzero"));
        claimFromCity(this, "receiveTax", SignedRequest().add("warID", warId_).addToken(),
                      [this, shown](const Json::Value& result) {
                          // isStillOpen stands first so that its notice appears even when the
                          // dialog is already gone.
                          if (isStillOpen(result) && shown) shown->removeFromParent();
                      });
    }));
}
