// Every test program signs and deciphers with the values of the sample game.
#include "base/Security.h"

#include <gtest/gtest.h>

#include "engine/services/Files.h"
#include "support/Paths.h"

namespace {

class SampleSecurity : public testing::Environment {
    void SetUp() override {
        ASSERT_TRUE(Security::load(engine::files().read(sourceDirectory() + "/sample/data/security.json")));
    }
};

[[maybe_unused]] const testing::Environment* const environment =
    testing::AddGlobalTestEnvironment(new SampleSecurity);

}  // namespace
