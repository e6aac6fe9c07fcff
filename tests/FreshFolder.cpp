// Gives every test its own empty folder for what the program stores, and clears it away afterwards.
#include <cstdlib>
#include <filesystem>

#include <gtest/gtest.h>

#include "engine/storage/Files.h"

namespace {

class FreshFolder : public testing::Environment {
public:
    void SetUp() override {
        folder_ = std::filesystem::temp_directory_path() / "game-test-XXXXXX";
        ASSERT_NE(mkdtemp(folder_.data()), nullptr);
        Engine::Files::setPersistentFolder(folder_);
        Engine::Files::setDocumentsFolder(folder_ + "/Documents");
    }
    void TearDown() override { std::filesystem::remove_all(folder_); }

private:
    std::string folder_;
};

[[maybe_unused]] const auto* const freshFolder = testing::AddGlobalTestEnvironment(new FreshFolder);

} // namespace
