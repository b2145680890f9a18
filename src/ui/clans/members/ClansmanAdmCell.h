// One person's row in the list of members or of applicants.
#pragma once
#include "ui/clans/members/ClansmanElem.h"
#include "ui/kit/Button.h"

class ClansmanAdmCell : public engine::Node {
public:
    static constexpr engine::Size kSize{490, 54};

    /// Without `manage` it has no button.
    static ClansmanAdmCell* ofMember(const ClansmanElem& member, Pressed manage);
    static ClansmanAdmCell* ofApplicant(const ClansmanElem& applicant, Pressed approve, Pressed refuse);

private:
    static ClansmanAdmCell* create(const ClansmanElem& person, float badgeX);
    engine::Node* addText(engine::Vec2 position, const std::string& text, engine::Color color,
                          float size = 16);
    void addButton(const char* picture, float x, Pressed pressed);

    engine::Sprite* plate_ = nullptr;
    engine::Node* name_ = nullptr;
};
