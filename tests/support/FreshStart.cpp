#include <gtest/gtest.h>

#include "app/canvas/Chess.h"
#include "engine/scene/Director.h"

namespace {

/// Frees what a test left in the engine, so that leaks show and the next test starts afresh.
class FreshStart : public testing::EmptyTestEventListener {
    /// Its first use sets the global game state, which must not happen amid a test that has its own.
    void OnTestProgramStart(const testing::UnitTest&) override { Chess::getInstance(); }
    void OnTestEnd(const testing::TestInfo&) override { engine::Director::shutDown(); }
};

[[maybe_unused]] const bool registered = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
    return true;
}();

}  // namespace
