/*
 * Checks that a DelegateRef passes calls on while its receiver lives, and afterwards swallows them
 * and answers 0.
 */
#include "app/nodes/EventDelegate.h"

#include <gtest/gtest.h>

namespace {

/// No engine object, like the battle screen.
struct Opener : EventDelegate {
    virtual ~Opener() = default;
    void updateShow(int value) override { shown = value; }
    int GetElemInt(int key) override { return key * 2; }
    int shown = 0;
};

TEST(EventDelegateTest, CallsReachALivingReceiverOnly) {
    auto opener = std::make_unique<Opener>();
    const DelegateRef owner = opener.get();
    owner->updateShow(7);
    EXPECT_EQ(opener->shown, 7);
    EXPECT_EQ(owner->GetElemInt(4), 8);

    // References stay with the object they were made from: a living copy doesn't keep owner from
    // becoming null once the original is gone.
    const Opener copy = *opener;
    opener = nullptr;
    EXPECT_EQ(owner, nullptr) << "the copy took the original's place";
    owner->updateShow(8);
    EXPECT_EQ(owner->GetElemInt(4), 0);
    EXPECT_EQ(copy.shown, 7);

    EXPECT_EQ(DelegateRef(nullptr)->GetElemInt(4), 0);
}

}  // namespace
