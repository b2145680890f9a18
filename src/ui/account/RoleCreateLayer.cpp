/*
 * Builds the screen for a new role, with the two figures and the name box on the left and the
 * choice of gender and skill on the right. init() creates the controls first and then sets a
 * starting choice through them. The gender and the name are read from the controls when the
 * request is sent, while the chosen skill only changes what is displayed. A valid answer replaces
 * the player data, closes the owner and starts the first guided battle.
 */
#include "ui/account/RoleCreateLayer.h"

#include "app/Pictures.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/widgets/EditBox.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/SkillAttr.h"
#include "model/wars/GuideTool.h"
#include "net/Ask.h"
#include "net/RoleReport.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/Nickname.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

namespace {

// The node is already attached when it is returned, so whatever is added to it is placed relative
// to the given position.
Node* nodeAt(Node* parent, Vec2 position) {
    Node* const node = Node::create();
    node->setPosition(position);
    parent->addChild(node);
    return node;
}

}  // namespace

RoleCreateLayer* RoleCreateLayer::create(EventDelegate* owner) {
    return makeInit<RoleCreateLayer>(owner);
}

bool RoleCreateLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    // This comes first, because the three steps after it use the tabs, the labels and the name box
    // created here.
    initControl();
    genders_->choose(Female);
    updateSkill(0);
    name_->setText(randomNickname());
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
    constexpr float kFigureHeight = 200;  // where half a person ends at the foot of the screen
    // The figures stand in the middle of the space the panel leaves free. On a screen 1000 wide
    // with a panel of 300, the panel's middle is at 850 and the figures are at 350.
    addFigures({(width - panelWidth) / 2, kFigureHeight});
    addChoices(panel->position());
}

void RoleCreateLayer::addFigures(Vec2 middle) {
    Node* const side = nodeAt(this, middle);
    // The order must follow Gender, since showGender() uses the gender as the index into figures_.
    const struct { const char *name, *movement; } looks[] = {{"r_male", "R1_1_1"}, {"r_female", "R2_1_1"}};
    for (size_t i = 0; i < figures_.size(); ++i) {
        const auto& [name, movement] = looks[i];
        figures_[i] = screenEffect(name, movement);
        figures_[i]->setScale(0.83f);
        // Half a person, held at the chest.
        figures_[i]->setAnchor({0.5f, 0.26f});
        figures_[i]->setPosition({25, -120});
        side->addChild(figures_[i]);
    }
    side->addChild(sharedPicture("new_ui/main/xr_bg2.png", {-144, 25}));

    name_ = addNicknameBox(side, {30, -135}, {35, -135});
}

void RoleCreateLayer::addChoices(Vec2 middle) {
    Node* const side = nodeAt(this, middle);
    // The tab number is cast straight to Gender and is also what callBackCreate() sends, so the
    // male tab has to be added before the female one.
    genders_ = addTo(side, Tabs::create([this](int gender) { showGender(static_cast<Gender>(gender)); }));
    genders_->add("new_ui/main/icon_m2.png", "new_ui/main/icon_m1.png", {-25, 150});
    genders_->add("new_ui/main/icon_f2.png", "new_ui/main/icon_f1.png", {68, 150});
    addSkills(side);
    side->addChild(
        plateButton(9, {20, -156}, [this] { callBackCreate(); },
                    {.caption = "new_ui/main/main_txt1.png", .heldCaption = "new_ui/main/main_txt2.png"}));

    skillFrame_ = sharedPicture("new_ui/main/icon_skillbg1.png", {-45, 25});
    skillName_ = textAt({-75, -15}, "", {.size = 16, .anchor = {0, 1}, .outline = Color::black()});
    skillInfo_ =
        textAt({-75, -37}, "", {.size = 16, .anchor = {0, 1}, .box = {185, 0}, .outline = Color::black()});
    skillInfo_->setLineHeight(24);
    for (Node* part : std::initializer_list<Node*>{skillFrame_, skillName_, skillInfo_}) side->addChild(part);
}

// Makes a button for each skill of the first job. Skills without a row or a picture are passed
// over and leave no gap, because the place moves on only after a button was added. Without a job
// there are no buttons, and the frame and the empty labels stay as they were made.
void RoleCreateLayer::addSkills(Node* side) {
    const NetJobInfo* const job = qmData->net_job_info.row(0);
    if (!job) return;
    constexpr float kScale = 0.727f, kHeldScale = 0.6543f;
    Vec2 place{-45, 25};
    for (const int id : job->skills) {
        // Ids count from one and rows from zero, so skill 7 is in row 6.
        const SkillAttr* const skill = qmData->dic_skill.row(id - 1);
        if (!skill) continue;
        const std::string picture = "img/Skill/" + std::to_string(skill->imageIndex + 1) + ".png";
        Sprite *const idle = spriteAt(picture), *const held = spriteAt(picture);
        if (!idle || !held) continue;
        const auto [width, height] = idle->contentSize();
        idle->setScale(kScale);
        held->setScale(kHeldScale);
        // Half the scaled size is the middle of the small idle picture. For a picture 100 wide
        // that is 36.35, so the held one shrinks around the same point.
        held->setPosition({width * kScale / 2, height * kScale / 2});
        // The index counts the buttons made so far, not the ids of the job, and so matches the
        // entry pushed below.
        const int index = static_cast<int>(skills_.size());
        Button* const button =
            addTo(side, Button::create(idle, held, nullptr, place, [this, index] { updateSkill(index); }));
        // The small picture lies in the lower left corner of its button.
        const Vec2 shown = place - Vec2{width, height} * ((1 - kScale) / 2);
        skills_.push_back({id, button, shown});
        place.x += 60;
    }
}

// --- Choices

void RoleCreateLayer::showGender(Gender gender) {
    for (const Gender one : {Male, Female}) figures_[one]->setVisible(one == gender);
}

// The chosen skill's button is disabled and the others are enabled again, so exactly one is
// marked. The check at the top also covers an empty list, for which init() still asks for index 0.
void RoleCreateLayer::updateSkill(int index) {
    if (index >= static_cast<int>(skills_.size())) return;
    const Skill& chosen = skills_[static_cast<size_t>(index)];
    for (const Skill& skill : skills_) skill.button->setEnabled(&skill != &chosen);
    skillFrame_->setPosition(chosen.framePlace);
    // The row exists, because addSkills() keeps only ids that have one.
    const SkillAttr& row = *qmData->dic_skill.row(chosen.id - 1);
    skillName_->setText(row.name);
    skillInfo_->setText(row.info);
}

// --- The request

void RoleCreateLayer::callBackCreate() {
    if (const char* const key = nicknameFault(name_->text())) return refuseWith(LL(key));
    Ask(this, "initInfo",
        SignedRequest()
            .add("saveId", qmData->currentServerId)
            .add("name", name_->text())
            .add("gender", genders_->current())
            .addToken())
        .spends()
        .then([this](const Json::Value& result) {
            // An answer that arrives when the layer is no longer running is dropped.
            if (isRunning()) roleCreated(result);
        });
}

// The answer is read into a separate object first. If it holds no main hero, the function returns
// with the current player data untouched and the screen still open.
void RoleCreateLayer::roleCreated(const Json::Value& result) {
    PlayerInfo role;
    role.loadJson(memberOf(result, "playerInfo"));
    if (!role.getMainHero()) return;
    *history->playerInfo = std::move(role);
    GuideTool::getInstance()->setIsOpenGuide(true);
    updateChannelData("createrole");
    // From here on only shared objects are used and no member of this layer, which may go together
    // with its owner. Steps added below should keep to that.
    owner_->closeLayer(nullptr);
    GuideTool::getInstance()->setbIsInitialization(false);
    history->loadUserData();
    history->initNetDate();
    GuideTool::getInstance()->initBattle(GuideTool::kFirstWar);
    NetPromptTool::getInstance()->StartGetNetPrompt(true);
}
