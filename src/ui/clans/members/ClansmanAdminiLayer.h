// Picks another job for a member, or expulsion.
#pragma once
#include <functional>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/clans/ClanRights.h"

struct ClansmanElem;

class ClansmanAdminiLayer : public VxLayer {
public:
    static constexpr int kExpel = 100;

    /// `confirmed` gets a job or kExpel.
    static ClansmanAdminiLayer* create(const ClanRights& rights, const ClansmanElem& member,
                                       std::function<void(int choice)> confirmed);

    /// Whether a member's row offers this dialog.
    static bool isOffered(const ClanRights& rights, int memberJob);
    static std::vector<int> choicesFor(const ClanRights& rights, int memberJob);

private:
    void addChoices(engine::Node* panel, const std::vector<int>& choices);
    void clickSureMenu();

    std::function<void(int choice)> confirmed_;
    int chosen_ = 0;
};
