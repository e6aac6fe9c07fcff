// Gives every test its own empty folder for what the program stores, and clears it away afterwards.
#include <optional>

#include <gtest/gtest.h>

#include "engine/storage/ScratchFolder.h"

namespace {

class FreshFolder : public testing::Environment {
public:
    void SetUp() override { folder_.emplace("game-test").Use(); }
    void TearDown() override { folder_.reset(); }

private:
    std::optional<Engine::ScratchFolder> folder_;
};

[[maybe_unused]] const auto* const freshFolder = testing::AddGlobalTestEnvironment(new FreshFolder);

} // namespace
