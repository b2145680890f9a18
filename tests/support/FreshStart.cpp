#include <gtest/gtest.h>

#include "engine/Director.h"

namespace {

/// Frees what a test left in the engine, so that leaks show and the next test starts afresh.
class FreshStart : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { engine::Director::shutDown(); }
};

[[maybe_unused]] const bool registered = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
    return true;
}();

}  // namespace
