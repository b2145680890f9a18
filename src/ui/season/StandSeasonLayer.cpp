/*
 * Lists the seasons as cards to slide sideways and sends the requests to join, enter, restart,
 * collect rewards and leave. The reply is fetched before the layer exists and kept in seasons_,
 * from which captions, colours and tap handlers are derived. The cards' handlers hold references
 * into seasons_.cards, so that vector must not grow or be replaced while the list stands. Joining
 * therefore changes only curSeasonId and redraws the list, whereas a new day fetches everything
 * and opens a new layer.
 */
#include "ui/season/StandSeasonLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/season/DJPopLayer.h"
#include "ui/season/SeasonEntry.h"
#include "ui/season/SeasonParts.h"
#include "ui/season/boards/StandRankLayer.h"
#include "ui/season/boards/StandRewardLayer.h"
#include "ui/season/boards/StandRuleLayer.h"
#include "ui/season/exchange/StandVxActivity.h"
#include "ui/season/map/SeasonCities.h"

using namespace engine;

namespace {

Button* listButton(const char* picture, Vec2 position, Pressed pressed) {
    return pictureButton(seasonPicture(picture), position, std::move(pressed), {.sound = kSeasonClick});
}

// The order of the cases matters: the tip card has no season behind it, and a season that pays
// rewards says so whether joined or not. For a joined season with 3 restarts allowed and 1 used,
// the text gets 2 and 3.
std::string mainButtonText(const SeasonList& seasons, const SeasonData& season) {
    if (season.bIsTiShi) return LL("saijinfo14");
    if (season.paysRewards()) return LL("lingqujiangli");
    if (!seasons.hasJoined(season)) return LL(seasons.hasJoinedAny() ? "saijinfo3" : "saijinfo1");
    // Widened before the subtraction, so the difference of two int values can't overflow.
    return formatText(LL("saijinfo2"), int64_t{seasons.maxRegetNum} - seasons.curRegetNum,
                      seasons.maxRegetNum);
}

}  // namespace

void StandSeasonLayer::ask(Node* screen) {
    Ask(screen, "getSeasonWarList").tag("GET_GET_SEASONLIST").then(open);
}

// A function layer is taken away before the new one is added, so a list that asks again at the end
// of the day doesn't pile up.
void StandSeasonLayer::open(const Json::Value& result) {
    SceneHandler::getInstance()->removeFuncLayer();
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandSeasonLayer>(result));
}

bool StandSeasonLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    // Must be filled before the list is made, which takes its count from it and builds its tiles
    // from references into it.
    seasons_ = SeasonList(result);
    addPanel(this, "img_ui/season/season_bg1.jpg", kSeasonShade);
    addSeasonTitle(this, "season_txt1");
    const Vec2 middle = screenMiddle();
    addChild(textAt({middle.x, middle.y + 176}, LL("stantseasonInfo211"),
                    {.size = 16, .color = kSeasonPeach, .outline = Colors::Black}));

    // It ends before the buttons on the right.
    constexpr Size kCard{264, 334};
    // Three cards fit if the screen is wide enough. At 960 the view runs from 898 - 792 = 106 to
    // 898; at 800 the left edge would be -54, so it is held at 10 and the view is narrower than
    // three cards.
    const float right = fullSize().width - 62, left = std::max(right - 3 * kCard.width, 10.f);
    list_ = addTo(
        this,
        ListView::create(
            {.view = {left, middle.y - 182, right - left, kCard.height}, .tile = kCard, .sideways = true},
            static_cast<int>(seasons_.cards.size()),
            [this](Node& tile, int index) { addCard(tile, seasons_.cards[static_cast<size_t>(index)]); }));
    list_->addArrows();
    // A tap on a tile means its picture; addCard keeps the strip below the picture out of this.
    list_->onTap = [this](int index) { tapPicture(seasons_.cards[static_cast<size_t>(index)]); };

    // Going back is a request too. The screen closes only when leaveSeason accepts the reply.
    addSeasonBack(this, [this] { updateState(); });
    atDayEnd(this, [this] { ask(this); });  // seasons end with their month
    const float x = fullSize().width - 30;
    addChild(listButton("season_ban5", {x, 100}, StandRuleLayer::openGeneral));
    addChild(
        listButton("season_ban10", {x, 40}, [this] { StandVxActivity::getInstance()->startHttpReq(this); }));
    return true;
}

// --- A card

void StandSeasonLayer::addCard(Node& tile, const SeasonData& season) {
    Sprite* const picture =
        addTo(&tile, sharedPicture(seasonPicture(formatText("season_img%d", season.imageId)), {132, 189}));
    // Below the picture only the button answers.
    Node* const foot = addTo(&tile, Node::create());
    // Reaches from the bottom of the tile to the lower edge of the picture, over the full width.
    foot->setContentSize({tile.contentSize().width, picture->boundingBox().y});
    // The empty handler takes the tap, which would otherwise count as one on the tile and offer to
    // enter the season.
    onTap(foot, [] {});
    // The tip card has no dates, number of players or rules to show.
    if (!season.bIsTiShi) addCardDetails(*picture, season);
    // Added after the foot, so that it lies above it and gets its own taps.
    tile.addChild(mainButton(season));
}

void StandSeasonLayer::addCardDetails(Node& picture, const SeasonData& season) {
    constexpr TextLook kLine{
        .size = 14, .color = kSeasonPeach, .anchor = Anchors::BottomLeft, .outline = Colors::Black};
    picture.addChild(textAt({10, 47}, formatText("%s%d", LL("saijcjrshu"), season.joinNum), kLine));
    picture.addChild(
        textAt({10, 28}, formatText(LL("saijshijian"), season.startTime, season.endTime), kLine));
    picture.addChild(
        textAt({10, 9}, formatText(LL("saijshijian2"), season.receiveStartTime, season.receiveTime), kLine));

    const Vec2 middle = middleOf(picture);
    // Sits 32 in from the upper right corner of the picture. The handler reads sSeasonId, the
    // template, because rules belong to that and not to the single season.
    picture.addChild(listButton("season_ban5", middle * 2 - Vec2{32, 32},
                                [&season] { StandRuleLayer::openOfSeason(season.sSeasonId); }));
    // Ranking and rewards are offered only on the card of the season that the player is in.
    if (!seasons_.hasJoined(season)) return;
    // The drop is counted downwards from the middle of the picture, so 20 and 80 put the second
    // button 60 below the first.
    const auto addButton = [&](float drop, const char* key, Pressed pressed) {
        Node& item =
            addTo(&picture, listButton("season_ban7", middle + Vec2{80, -drop}, std::move(pressed)))->item();
        item.addChild(textAt(middleOf(item), LL(key), {.size = 16, .color = kSeasonPeach}), 1);
    };
    addButton(20, "stantseasonInfotxt10", [this, &season] { StandRankLayer::ask(this, season.seasonId); });
    addButton(80, "stantseasonInfotxt11", [this, &season] { askRewards(season.seasonId); });
}

Node* StandSeasonLayer::mainButton(const SeasonData& season) {
    const bool joined = seasons_.hasJoined(season);
    // The restart plate is for a joined season that doesn't pay rewards yet; once it pays, the
    // same button collects them.
    const bool restarts = joined && !season.paysRewards();
    Sprite* const plate = sharedPicture(seasonPicture(restarts ? "season_ban1" : "season_ban2"), {132, 22});
    // With season 5 joined, the card of season 7 is grey and that of 5 is not; with none joined,
    // only the tip card is. Grey is just a look: the tap still reaches tapMainButton, which
    // decides for itself.
    if (season.bIsTiShi || (seasons_.hasJoinedAny() && !joined)) addSpriteGray(plate);
    plate->addChild(textAt(middleOf(*plate), mainButtonText(seasons_, season)));
    onTap(plate, [this, &season] { tapMainButton(season); });
    return plate;
}

// The picture is the way into a season already joined, and joining is left to the main button. The
// refusal differs by whether the player is in another season or in none.
void StandSeasonLayer::tapPicture(const SeasonData& season) {
    if (season.bIsTiShi) return refuseWith(LL("saijinfo14"));
    playSound(kSeasonClick);
    if (!seasons_.hasJoined(season))
        return refuseWith(LL(seasons_.hasJoinedAny() ? "saijinfo3" : "saijinfo6"));
    DJPopLayer::open({formatText(LL("saijinfo5"), season.strName)},
                     [this, &season] { enter(season, false); });
}

// The checks run from the general to the particular, and each later one relies on those before it.
// Past the last, the season is joined, pays no rewards yet and has a restart left.
void StandSeasonLayer::tapMainButton(const SeasonData& season) {
    if (season.bIsTiShi) return refuseWith(LL("saijinfo14"));
    playSound(kSeasonClick);
    // Asked before anything about joining, so a season that pays rewards can't be joined or
    // restarted from here.
    if (season.paysRewards()) return askRewards(season.seasonId);
    if (!seasons_.hasJoinedAny())
        return DJPopLayer::open({formatText(LL("saijinfo4"), season.strName)},
                                [this, &season] { join(season.seasonId); });
    // Another season is joined, which the grey plate and its caption already tell, so nothing more
    // is shown.
    if (!seasons_.hasJoined(season)) return;
    // With 3 allowed, a player who has used 2 may restart once more, and one who has used 3 is
    // refused.
    if (seasons_.curRegetNum >= seasons_.maxRegetNum) return refuseWith(LL("saijinfo7"));
    DJPopLayer::open({LL("saijinfo10"), LL("saijinfo11"), LL("saijinfo12")},
                     [this, &season] { enter(season, true); });
}

// --- Requests

void StandSeasonLayer::join(int seasonId) {
    Ask(this, "joinSeasonWar", fieldsOfSeason(seasonId))
        .tag("SeasonJoin")
        .spends()
        .then([this, seasonId](const Json::Value& result) {
            // A reply without the flag changes nothing, and the cards stay as they were.
            if (!flagMember(result, "isTrue")) return;
            tellNews(LL("saijinfo8"));
            // Set here instead of fetching the list again. All cards are redrawn, as one joined
            // season also changes the caption and colour of the others.
            seasons_.curSeasonId = seasonId;
            list_->refresh();
        });
}

// Entering and restarting are the same request and differ in reGet, 0 or 1. The reply handler
// keeps its own copy of the season, so it doesn't depend on the reference passed in.
void StandSeasonLayer::enter(const SeasonData& season, bool anew) {
    Ask(this, "getUserAllScriptData", SignedRequest().addToken().add("reGet", anew ? 1 : 0))
        .tag(anew ? "SeasonRetInto" : "SeasonInto")
        .spends()
        .then([this, season, anew](const Json::Value& result) {
            // Done even if this layer has left the stage meanwhile, because the restart has taken
            // place by then. Only the opening of the map depends on the layer still running.
            if (anew) forgetSeasonCodes(season.sSeasonId);
            if (isRunning()) enterSeason(season, result);
        });
}

// Serves both the main button and the smaller one on the picture. The reward layer gets this
// screen and the season's id along with the reply.
void StandSeasonLayer::askRewards(int seasonId) {
    Ask(this, "seasonWarRankReward", fieldsOfSeason(seasonId))
        .tag("SeasonReward")
        .then(
            [this, seasonId](const Json::Value& result) { StandRewardLayer::open(result, this, seasonId); });
}

// Fetches the player's own army and bag, which leaveSeason puts in place of the season's. If the
// reply names no heroes, it refuses and this screen stays open.
void StandSeasonLayer::updateState() {
    Ask(this, "getUserInfo").tag("SeasonSignOutGoMain").then(leaveSeason);
}
