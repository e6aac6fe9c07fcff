// Gives each test an empty folder for the files that the program stores, and deletes it afterwards.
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
