// The screen on which a new player chooses a name and a figure.
#pragma once
#include <array>
#include <vector>

#include "app/nodes/VxLayer.h"

class Button;
class Tabs;
namespace engine {
class EditBox;
class Label;
class Skeleton;
class Sprite;
}  // namespace engine

class RoleCreateLayer : public VxLayer {
public:
    /// The owner is the start screen, which closes once the role exists.
    static RoleCreateLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

private:
    enum Gender { Male, Female };  // as the server counts them

    void initControl();
    void addFigures(engine::Vec2 middle);
    void addChoices(engine::Vec2 middle);
    void addSkills(engine::Node* side);

    void showGender(Gender gender);
    void updateSkill(int index);
    void callBackCreate();
    void roleCreated(const Json::Value& result);

    DelegateRef owner_;
    std::array<engine::Skeleton*, 2> figures_{};  // by gender
    Tabs* genders_ = nullptr;
    engine::EditBox* name_ = nullptr;

    struct Skill {
        int id = 0;
        Button* button = nullptr;
        engine::Vec2 framePlace;
    };
    std::vector<Skill> skills_;
    engine::Sprite* skillFrame_ = nullptr;
    engine::Label *skillName_ = nullptr, *skillInfo_ = nullptr;
};
