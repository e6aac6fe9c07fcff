/*
 * Checks that a folder counts as occupied while at least one of two Presence objects for it lives,
 * and that merely asking creates no file there.
 */
#include "engine/storage/FolderLock.h"

#include <gtest/gtest.h>

#include <optional>

#include "engine/storage/Files.h"

using namespace Engine;

namespace {

TEST(Presence, IsSeenByOthersAndAskingForItLeavesNothingBehind) {
    const std::string folder = Files::persistentFolder();
    EXPECT_FALSE(Presence::IsAnyIn(folder));
    EXPECT_TRUE(Files::List(folder, "*").empty());
    std::optional<Presence> first(folder), second(folder);
    first.reset();
    EXPECT_TRUE(Presence::IsAnyIn(folder));
    second.reset();
    EXPECT_FALSE(Presence::IsAnyIn(folder));
}

} // namespace
