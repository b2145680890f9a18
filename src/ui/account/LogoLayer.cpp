/*
 * Leads the player from the start screen into the game. missing_ tells what is still lacking: the
 * greeting, a login, the list of servers, the role on the chosen server, or nothing; setMissing
 * shows the controls that fit. Dialogs answer through updateShow and updateState, which move the
 * state on or back. callBackStart asks for what is lacking, and once nothing is, it opens the home
 * page or the dialog that creates a role.
 */
#include "ui/account/LogoLayer.h"

#include <algorithm>

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/UnitFigure.h"
#include "app/phone/JavaCalls.h"
#include "base/ChessFile.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Action.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "model/state/SettingFlags.h"
#include "model/wars/GuideTool.h"
#include "net/AndroidChannelTool.h"
#include "net/NetworkSettings.h"
#include "net/RoleReport.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/AccountServer.h"
#include "ui/account/LoginLayer.h"
#include "ui/account/LoginSwitchLayer.h"
#include "ui/account/NetNoticelayer.h"
#include "ui/account/RoleCreateLayer.h"
#include "ui/account/ServerPartitionLayer.h"
#include "ui/account/consent/AgeChildrenLayer.h"
#include "ui/account/consent/PrivacyLayer.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

/// On pictures.
Label* clearText(Vec2 position, const std::string& text, Vec2 anchor, float size = 16) {
    return textAt(position, text, {.size = size, .anchor = anchor, .outline = Color::black()});
}

std::string versionLine() {
    std::string line = LL("banbenhao");
    line += statGetDeviceParams(kDeviceVersion).getChar();
    if (history->patchVersion != 0) line += '.' + std::to_string(history->patchVersion);
    return line;
}

bool hasChannelLogin() {
    return funConst->isNewHaweiChannel() || funConst->isQuickChannel() || funConst->isX7syChannel() ||
           funConst->isGoogleChannel();
}

void show(std::initializer_list<Node*> nodes, bool visible) {
    for (Node* node : nodes) node->setVisible(visible);
}

}  // namespace

WeakRef<LogoLayer> LogoLayer::ms_Instance;

LogoLayer* LogoLayer::create(bool afterLogout, bool underNotice) {
    return makeInit<LogoLayer>(afterLogout, underNotice);
}

/// The next one may have begun meanwhile.
LogoLayer::~LogoLayer() {
    AndroidChannelTool* const channel = AndroidChannelTool::getInstance();
    if (channel->getLayLogo() == this) channel->setLayLogo(nullptr);
}

bool LogoLayer::init(bool afterLogout, bool underNotice) {
    if (!VxLayer::init()) return false;
    ms_Instance = this;  // a channel may answer before the call for its login returns
    AndroidChannelTool::getInstance()->setLayLogo(this);
    // The next login may be another account's.
    GuideTool::getInstance()->setbIsInitialization(true);
    GuideTool::getInstance()->setIsOpenGuide(false);
    loadSettingFlag();
    ChessPlayMp3(kStartMusic, false);
    history->settingFlags[SettingFlag::WalkingPace] = 0;
    // Has to be set before initControl, because loading the consent box there depends on it: it
    // selects which of two saved answers is read and written.
    secondConsent_ = std::string_view(statGetDeviceParams(kDeviceChannel).getChar()) == "mi";

    initControl();
    // After a logout the greeting is not asked for again. Under a notice just the choice of login
    // is shown, since updateShow(0) would also start the channel's login at once on the Google
    // channel.
    if (afterLogout)
        underNotice ? showLoginChoice() : updateShow(0);
    else
        scheduleOnce(
            kGreeting, [this](float) { getServerState(); }, 0.2f);
    return true;
}

/// A closed one lives on until the frame ends, but hears no login. The next may have been made before.
void LogoLayer::onExit() {
    if (ms_Instance.get() == this) ms_Instance = nullptr;
    VxLayer::onExit();
}

// --- What shows

void LogoLayer::initControl() {
    middle_ = addMiddle(this);
    // middle_ stands in the middle of the screen, so its position is also the distance from there
    // to the right and top edges. On a screen of 960 by 640 they are 480 and 320, which puts
    // account_ at {450, 288}, 30 from the right edge.
    const auto [right, top] = middle_->position();
    middle_->addChild(sharedPicture("new_ui/main/logo_bg1.jpg"), -10);
    addLogo();
    addSmallPrint();
    addHeroPlate();

    member_ = addButton("new_ui/sign/accounts_member.png", {funConst->isOfficial() ? 0.f : 120.f, -115},
                        &LogoLayer::openLogin);
    account_ = addButton("new_ui/sign/member_info.png", {right - 30, top - 32}, &LogoLayer::openAccount);
    notice_ = addButton("new_ui/sign/bulletin_info.png", {right - 30, top - 85}, &LogoLayer::openNotice);
    addServerButton();
    addConsent();
    start_ = addButton("img_ui/fenfu/accounts_ok1.png", {0, -152}, &LogoLayer::callBackStart);
    // Has to come before setMissing, which looks at loginCover_ to decide whether the member
    // button is offered.
    if (hasChannelLogin()) addLoginCover();
    if (!funConst->isGoogleChannel()) addLinks();
    Menu* const age =
        pictureButton("new_ui/sign/children_info.png", {40 - right, top - 30}, AgeChildrenLayer::open);
    age->setEnabled(!funConst->isGoogleChannel());
    middle_->addChild(age);

    // setMissing leaves these two alone when nobody is logged in and there is no login cover, so
    // they have to be hidden here first.
    show({account_, notice_}, false);
    setMissing(Missing::Greeting);
}

void LogoLayer::addLogo() {
    Skeleton* const corner = funConst->isGoogleChannel() ? screenEffect("logo_eff1", "logo_eff1")
                                                         : screenEffect("logo_eff", "logo");
    constexpr float kScale = 0.66f;
    const auto [width, height] = corner->contentSize();
    corner->setScale(kScale);
    const Vec2 leftTop{-middle_->position().x, middle_->position().y};
    // The position is that of the logo's middle, so half its scaled size is added to the corner: a
    // width of 300 becomes 198, and the middle stands 99 + 10 = 109 from the left edge.
    corner->setPosition(leftTop + Vec2{width * kScale / 2 + 10, -height * kScale / 2 - 3});
    middle_->addChild(corner);

    Skeleton* const opening = screenEffect("logo_eff", "logo1");
    opening->onMovement = [this](Skeleton* ended, MovementEvent event, const std::string&) {
        // Other movement events pass; once the opening has played through, "logo2" takes its place
        // at the same depth.
        if (event != MovementEvent::Complete) return;
        middle_->addChild(screenEffect("logo_eff", "logo2"), -10);
        ended->removeFromParent();
    };
    middle_->addChild(opening, -10);
}

void LogoLayer::addSmallPrint() {
    if (!funConst->isGoogleChannel()) addChild(clearText({5, 2}, LL("gdzjnum"), {0, 0}, 14));
    addChild(clearText({contentSize().width - 5, 5}, versionLine(), {1, 0}));
}

void LogoLayer::addLinks() {
    struct Link {
        const char *text, *page;
    };
    static constexpr Link kLinks[] = {
        {"wangluobeianhao", "networkRecord"},
        {"grxxsj", "collectedData"},
        {"dsfxxgx", "sharedData"},
        {"qimuranyouxyonghuxieyiheyinsilianjie3", "childrenPrivacy"},
        {"qimuranyouxyonghuxieyiheyinsilianjie2", "privacyPolicy"},
        {"qimuranyouxyonghuxieyiheyinsilianjie1", "serviceAgreement"},
    };
    Menu* const menu = Menu::create();
    menu->setPosition(0, 0);
    const float right = middle_->position().x;
    Vec2 place{right - 75, 75};
    for (const auto& [text, page] : kLinks) {
        // The handler keeps just the pointer to the page's name. That stays valid, as it points to
        // a literal in a static table.
        MenuItem* const link = MenuItem::create(textAt({}, LL(text), {.size = 20, .outline = {0, 0, 255}}),
                                                nullptr, [page](MenuItem*) { openWebPage(page); });
        link->setPosition(place);
        menu->addChild(link);
        // The links go down in steps of 25, at the heights 75, 50, 25, 0, -25 and -50; those after
        // the first stand 5 further to the right.
        place = {right - 70, place.y - 25};
    }
    middle_->addChild(menu);
}

void LogoLayer::addHeroPlate() {
    heroPlate_ = sharedPicture("img_ui/fenfu/main_bg6_1.png", {17, -42});
    heroName_ = clearText({102, heroPlate_->contentSize().height / 2}, "", Anchors::Left);
    heroPlate_->addChild(heroName_);
    middle_->addChild(heroPlate_, -1);
}

void LogoLayer::addServerButton() {
    // The menu item needs one picture at rest and one while pressed, and a node can have just one
    // parent, so all parts are built twice. serverPlates_ keeps both sets, and a change of name or
    // status has to reach both.
    std::array<Sprite*, 2> pictures;
    for (size_t i = 0; i < pictures.size(); ++i) {
        Sprite* const plate = pictures[i] = sharedPicture("img_ui/fenfu/main_bg6.png");
        const float middle = plate->contentSize().height / 2;
        ServerPlate& shown = serverPlates_[i];
        shown.status = sharedPicture("img_ui/fenfu/server_state1.png", {31, middle - 2});
        shown.name = clearText({shown.status->contentSize().width + 19, middle - 3}, "", Anchors::Left);
        Sprite* const change = sharedPicture("img_ui/fenfu/server_fq.png", {204, middle - 2});
        change->setAnchor(Anchors::Left);
        for (Node* part : std::initializer_list<Node*>{shown.status, shown.name, change})
            plate->addChild(part);
    }
    server_ = Menu::create({MenuItem::create(pictures[0], pictures[1], [this](MenuItem*) {
        playSound(Button::kClick);
        // While the list is missing, a tap asks for it; later it opens the choice among servers_.
        missing_ == Missing::Servers ? askForServers(false) : openServers();
    })});
    server_->setPosition(0, -81);
    middle_->addChild(server_);
}

void LogoLayer::addConsent() {
    const auto line = [](Color color) {
        return textAt({}, LL("qdjckpaluysxy"), {.size = 16, .color = color});
    };
    agreement_ = Menu::create({MenuItem::create(line({0, 255, 0}), line({0, 0, 255}), [](MenuItem*) {
        playSound(Button::kClick);
        PrivacyLayer::open();
    })});
    agreement_->setPosition(32, -120);
    middle_->addChild(agreement_);

    // Each change is saved at once, because setMissing reads the box back from what is saved: an
    // unsaved tick would be lost at the next change of state.
    consent_ = CheckBoxSprite::create(nullptr, [this](CheckBoxSprite*) { saveConsent(); });
    consent_->setPosition(-182, -118);
    middle_->addChild(consent_);
    loadConsent();
}

/// It stays until somebody is logged in: the channel may fail, and it may never answer.
void LogoLayer::addLoginCover() {
    MenuItem* const item = MenuItem::create(nullptr, nullptr, [this](MenuItem*) {
        // A tap repeats the step that is still open: the greeting if that has not come through,
        // otherwise the login.
        missing_ == Missing::Greeting ? getServerState() : startGameLogin(-1);
    });
    // Without pictures the item has no size of its own; with the layer's size it takes taps
    // anywhere on the screen.
    item->setContentSize(contentSize());
    Sprite* const hint = sharedPicture("new_ui/sign/sign_djdl.png", middle_->position() + Vec2{0, -115});
    hint->runAction(repeatForever(sequence({fadeOut(1.2f), fadeIn(1.2f)})));
    item->addChild(hint);
    loginCover_ = Menu::create({item});
    loginCover_->setPosition(0, 0);
    middle_->addChild(loginCover_);
}

Menu* LogoLayer::addButton(const char* picture, Vec2 position, void (LogoLayer::*pressed)()) {
    Menu* const button = pictureButton(picture, position, [this, pressed] { (this->*pressed)(); });
    middle_->addChild(button);
    return button;
}

void LogoLayer::loadConsent() {
    const LoginInfo& login = *history->loginInfo;
    consent_->setChecked(secondConsent_ ? login.loadMiAgreeLogin2() : login.loadMiAgreeLogin());
}

void LogoLayer::saveConsent() const {
    const LoginInfo& login = *history->loginInfo;
    if (secondConsent_)
        login.saveAgreeLogin2(consent_->getChecked());
    else
        login.saveAgreeLogin(consent_->getChecked());
}

// --- States

void LogoLayer::setMissing(Missing what) {
    missing_ = what;
    // Relies on the order of Missing: whatever comes after Login means that somebody is logged in.
    // A new value has to be put on the right side of it.
    const bool loggedIn = missing_ > Missing::Login;
    show({start_, server_, consent_, agreement_}, loggedIn);
    // Without a login cover these two keep their state until somebody is logged in;
    // showLoginChoice is what shows them then.
    if (loggedIn || loginCover_) show({account_, notice_}, loggedIn);
    if (loginCover_) loginCover_->setVisible(!loggedIn);
    // The game's own login is offered just where no channel does the logging in.
    member_->setVisible(!loggedIn && !loginCover_);
    // Before the list has arrived no server is chosen, so the name of an earlier one must not stay
    // on the plate.
    if (missing_ <= Missing::Servers) showServer("");
    // An empty heroMap means that the player has no role yet, and the plate would have nobody to
    // show.
    heroPlate_->setVisible(missing_ == Missing::Nothing && !history->playerInfo->heroMap.empty());
    loadConsent();
}

void LogoLayer::showLoginChoice() {
    channelUser_.clear();
    leaveAccount();
    if (!loginCover_) show({account_, notice_}, true);
}

// The number is ignored: any call means going back to the choice of login. The overload with three
// parameters is a different message, that a server was chosen.
void LogoLayer::updateShow(int) {
    showLoginChoice();
    if (funConst->isGoogleChannel()) startGameLogin(-1);
}

void LogoLayer::updateState() {
    // The dialogs that log in say so, too, before a server is chosen.
    if (missing_ != Missing::Role) return;
    setMissing(Missing::Nothing);
    // setMissing has just decided whether there is a hero; without one there is nothing to draw or
    // to report.
    if (!heroPlate_->isVisible()) return;
    updateHeroInfo();
    savePlayerInfo();
}

void LogoLayer::updateHeroInfo() {
    const PlayerInfo& player = *history->playerInfo;
    const auto lord = player.getMainHero();
    if (!lord) return;
    // This can run again for another role. The former sprites have to go first, as
    // BgAddFashionSImg gets body_ and weapon_ to fill anew and the old figure would stay on the
    // plate under the new one.
    for (Sprite* old : {weapon_, body_})
        if (old) old->removeFromParent();

    // A lead fashion of 1 or more goes before the hero's own: eLeadFashion 0 with Fashion1 3 gives
    // 3, while eLeadFashion 5 gives 5. A gender below 1 is raised to 1.
    const std::map<int, int> look{{1, std::max(lord->Gender, 1)},
                                  {2, player.eLeadFashion >= 1 ? player.eLeadFashion : lord->Fashion1},
                                  {4, player.eLeadWapFashion >= 1 ? player.eLeadWapFashion : lord->Fashion2}};
    constexpr int kStanding = 6;
    Vec2 place{70, heroPlate_->contentSize().height / 2 + 11};
    BgAddFashionSImg(lord->HeroID, look, place, kStanding, heroPlate_, &body_, &weapon_, "mov", 0, 0);
    heroName_->setText(formatText("%s  %d", player.Name, lord->LV));
}

void LogoLayer::savePlayerInfo() const {
    if (!funConst->isNewHaweiChannel()) return;
    const auto lord = history->playerInfo->getMainHero();
    // Without a main hero the level is reported as 0.
    huaweiLoginActorInfo(history->playerInfo->Name, std::to_string(lord ? lord->LV : 0), history->serverName);
}

void LogoLayer::updateShow(int serverId, int status, std::string name) {
    // The role of the server chosen before no longer counts: going back to Role hides the hero
    // until updateState says that the new role is there.
    setMissing(Missing::Role);
    chooseServer(modConst->gameId, serverId);
    history->serverName = name;
    static const std::map<int, const char*> pictures{{1, "img_ui/fenfu/server_state1.png"},
                                                     {2, "img_ui/fenfu/server_state1.png"},
                                                     {3, "img_ui/fenfu/server_state2.png"},
                                                     {4, "img_ui/fenfu/server_state3.png"}};
    // Statuses 1 and 2 share a picture. When the lookup yields none, the plates keep the one they
    // have.
    if (const char* const picture = valueAt(pictures, status))
        for (const ServerPlate& plate : serverPlates_) plate.status->setTexture(getRespath(picture, 0, 1));
    showServer(name);
}

void LogoLayer::showServer(const std::string& name) {
    for (const ServerPlate& plate : serverPlates_) plate.name->setText(name);
}

// --- Buttons

void LogoLayer::openLogin() {
    SceneHandler::getInstance()->addFuncLayer(LoginLayer::create(this, false));
}

void LogoLayer::openAccount() {
    // With somebody logged in, the account is shown first, and its switch button comes back
    // through updateShow(0); otherwise the login opens directly.
    if (missing_ > Missing::Login)
        SceneHandler::getInstance()->addFuncLayer(LoginSwitchLayer::create(this));
    else
        openLogin();
}

void LogoLayer::openNotice() {
    if (qmData->noticeHeader) SceneHandler::getInstance()->addFuncLayer(NetNoticelayer::create());
}

void LogoLayer::openServers() {
    openDialog(ServerPartitionLayer::create(this, servers_));
}

void LogoLayer::openDialog(VxLayer* dialog) {
    // The choice of servers and the creation of a role share dialog_, so opening one closes the
    // other, and repeated taps don't pile up dialogs.
    if (dialog_) dialog_->removeFromParent();
    dialog_ = dialog;
    SceneHandler::getInstance()->addFuncLayer(dialog);
}

void LogoLayer::callBackStart() {
    if (!consent_->getChecked()) return refuseWith(LL("noagree"));
    // What is lacking is dealt with in order: without the list there is no chosen server whose
    // role could be fetched. Each case returns, so the steps below run just when nothing is
    // missing.
    if (missing_ == Missing::Servers) return askForServers(true);
    if (missing_ == Missing::Role) return updateInfo(true);
    const bool hasRole = !history->playerInfo->heroMap.empty();
    if (hasRole) NetPromptTool::getInstance()->StartGetNetPrompt(true);
    updateChannelData("enterServer");
    // This screen stays beneath the dialog while the role is created. The channel has been told of
    // entering the server in either case, but the prompts are fetched just for a player with a
    // role.
    if (!hasRole) return openDialog(RoleCreateLayer::create(this));
    Net_HomePage::open(true);
    removeFromParent();
}
