#include "ui/account/RoleCreateLayer.h"

#include "app/Later.h"
#include "app/Sound.h"
#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/draw/Skeleton.h"
#include "engine/widgets/EditBox.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/SkillAttr.h"
#include "model/wars/GuideTool.h"
#include "net/ITools.h"
#include "net/NetPromptTool.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "ui/account/Nickname.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

Node* nodeAt(Node* parent, Vec2 position) {
    Node* const node = Node::create();
    node->setPosition(position);
    parent->addChild(node);
    return node;
}

Sprite* captioned(const char* plate, const char* caption) {
    Sprite* const sprite = sharedPicture(plate);
    addMiddle(sprite)->addChild(sharedPicture(caption));
    return sprite;
}

MenuItem* addItem(Menu& menu, Vec2 position, Node* idle, Node* held, Pressed pressed) {
    MenuItem* const item = MenuItem::create(idle, held, [pressed = std::move(pressed)](MenuItem*) {
        playSound(0);
        pressed();
    });
    item->setPosition(position);
    menu.addChild(item);
    return item;
}

}  // namespace

RoleCreateLayer* RoleCreateLayer::create(EventDelegate* owner) {
    return makeInit<RoleCreateLayer>(owner);
}

bool RoleCreateLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    initControl();
    chooseGender(Female);
    updateSkill(0);
    updateRandName();
    return true;
}

// --- Controls

void RoleCreateLayer::initControl() {
    const auto [width, height] = contentSize();
    addChild(sharedPicture("new_ui/main/logo_bg.jpg", {width / 2, height / 2}));
    Sprite* const panel = sharedPicture("new_ui/main/xr_bg1.png");
    const float panelWidth = panel->contentSize().width;
    panel->setPosition({width - panelWidth / 2, height / 2});
    addChild(panel);
    addFigures({(width - panelWidth) / 2, height / 2});
    addChoices(panel->position());
}

void RoleCreateLayer::addFigures(Vec2 middle) {
    Node* const side = nodeAt(this, middle);
    const struct { const char *name, *movement; } looks[] = {{"r_male", "R1_1_1"}, {"r_female", "R2_1_1"}};
    for (size_t i = 0; i < figures_.size(); ++i) {
        const auto& [name, movement] = looks[i];
        Skeleton::load(getRespath(("special_effect/" + std::string(name) + ".ExportJson").c_str(), 0, 1));
        figures_[i] = Skeleton::create(name);
        figures_[i]->play(movement);
        figures_[i]->setScale(0.83f);
        // Half a person: rises from the lower edge of the screen.
        figures_[i]->setAnchor({0.5f, 0});
        figures_[i]->setPosition({25, -middle.y});
        side->addChild(figures_[i]);
    }
    side->addChild(sharedPicture("new_ui/main/xr_bg2.png", {-144, 25}));

    side->addChild(sharedPicture("new_ui/main/main_bg5.png", {30, -135}));
    const char* const room = "new_ui/hyaline/92x30.png";
    name_ = EditBox::create(sharedPicture(room)->contentSize(), getRespath(room, 0, 1));
    name_->setPosition({35, -135});
    name_->setFontSize(16);
    name_->setMaxLength(8);
    side->addChild(name_);
    side->addChild(pictureButton("new_ui/main/icon_dice.png", {115, -135}, [this] { updateRandName(); }));
}

void RoleCreateLayer::addChoices(Vec2 middle) {
    Node* const side = nodeAt(this, middle);
    Menu* const menu = Menu::create();
    menu->setPosition(0, 0);
    side->addChild(menu);
    genderButtons_ = {
        addItem(*menu, {-25, 150}, sharedPicture("new_ui/main/icon_m2.png"),
                sharedPicture("new_ui/main/icon_m1.png"), [this] { chooseGender(Male); }),
        addItem(*menu, {68, 150}, sharedPicture("new_ui/main/icon_f2.png"),
                sharedPicture("new_ui/main/icon_f1.png"), [this] { chooseGender(Female); }),
    };
    addSkills(*menu);
    addItem(*menu, {20, -156}, captioned("new_ui/img_global/global_ban9.png", "new_ui/main/main_txt1.png"),
            captioned("new_ui/img_global/global_ban10.png", "new_ui/main/main_txt2.png"),
            [this] { callBackCreate(); });

    skillFrame_ = sharedPicture("new_ui/main/icon_skillbg1.png", {-45, 25});
    skillName_ = textAt({-75, -15}, "", {.size = 16, .anchor = {0, 1}, .outline = Color::black()});
    skillInfo_ =
        textAt({-75, -37}, "", {.size = 16, .anchor = {0, 1}, .box = {185, 0}, .outline = Color::black()});
    skillInfo_->setLineHeight(24);
    for (Node* part : std::initializer_list<Node*>{skillFrame_, skillName_, skillInfo_}) side->addChild(part);
}

void RoleCreateLayer::addSkills(Menu& menu) {
    const NetJobInfo* const job = qmData->net_job_info.row(0);
    if (!job) return;
    constexpr float kScale = 0.727f, kHeldScale = 0.6543f;
    Vec2 place{-45, 25};
    for (const int id : job->skills) {
        const SkillAttr* const skill = qmData->dic_skill.row(id - 1);
        if (!skill) continue;
        const std::string picture = "img/Skill/" + std::to_string(skill->imageIndex + 1) + ".png";
        Sprite *const idle = ITools::getInstance()->getSpriteWithPath(picture),
                      *const held = ITools::getInstance()->getSpriteWithPath(picture);
        if (!idle || !held) continue;
        const auto [width, height] = idle->contentSize();
        idle->setScale(kScale);
        held->setScale(kHeldScale);
        held->setPosition({width * kScale / 2, height * kScale / 2});
        const int index = static_cast<int>(skills_.size());
        MenuItem* const button = addItem(menu, place, idle, held, [this, index] { updateSkill(index); });
        // The small picture lies in the lower left corner of its button.
        const Vec2 shown = place - Vec2{width, height} * ((1 - kScale) / 2);
        skills_.push_back({id, button, shown});
        place.x += 60;
    }
}

// --- Choices

void RoleCreateLayer::chooseGender(Gender gender) {
    gender_ = gender;
    for (const Gender one : {Male, Female}) {
        figures_[one]->setVisible(one == gender);
        genderButtons_[one]->setSelected(one == gender);
    }
}

void RoleCreateLayer::updateSkill(int index) {
    if (index >= static_cast<int>(skills_.size())) return;
    const Skill& chosen = skills_[static_cast<size_t>(index)];
    for (const Skill& skill : skills_) skill.button->setEnabled(&skill != &chosen);
    skillFrame_->setPosition(chosen.framePlace);
    const SkillAttr& row = *qmData->dic_skill.row(chosen.id - 1);
    skillName_->setText(row.name);
    skillInfo_->setText(row.info);
}

void RoleCreateLayer::updateRandName() {
    name_->setText(randomNickname());
}

// --- The request

void RoleCreateLayer::callBackCreate() {
    ITools* const tools = ITools::getInstance();
    if (const char* const key = nicknameFault(name_->text()))
        return tools->createGlobalPrompt(LL(key), false);
    tools->connectingNetwork("initInfo", this, &RoleCreateLayer::onHttpRequestCompleted,
                             SignedRequest()
                                 .add("saveId", qmData->currentServerId)
                                 .add("name", name_->text())
                                 .add("gender", static_cast<int>(gender_))
                                 .addToken()
                                 .body(),
                             "initInfo");
    tools->addWaitLayer(true);
}

void RoleCreateLayer::onHttpRequestCompleted(const HttpResponse& response) {
    ITools::getInstance()->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return;
    history->playerInfo->loadJson(memberOf(memberOf(reply, "result"), "playerInfo"));
    GuideTool::getInstance()->setIsOpenGuide(true);
    history->updateChannelData("createrole");
    GuideTool::getInstance()->setbIsInitialization(false);
    history->loadUserData();
    history->initNetDate();
    openFirstBattle(*this, owner_);
    NetPromptTool::getInstance()->StartGetNetPrompt(true);
}
