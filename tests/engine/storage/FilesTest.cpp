// Tests reading and writing files, also on a full device.
#include "engine/storage/Files.h"

#include <sys/resource.h>
#include <csignal>
#include <filesystem>

#include <gtest/gtest.h>

#include "engine/base/Errors.h"

namespace Files = Engine::Files;
using Names = std::vector<std::string>;

namespace {

// Puts a test's file into the persistent folder. Tests that compare the whole listing need that
// folder to be empty at their start.
std::string At(const std::string& name) { return Files::persistentFolder() + "/" + name; }

Names NamesOf(const Names& paths) {
    Names names;
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so such a path is kept whole.
    for (const std::string& path : paths) names.push_back(path.substr(path.rfind('/') + 1));
    return names;
}

} // namespace

TEST(Files, WhatWasWrittenIsReadBack) {
    // Zeros and both line break bytes show that nothing ends early or is translated on the way.
    const std::vector<uint8_t> bytes{0, 255, 10, 13, 0};
    Files::Write(At("a"), bytes);
    EXPECT_EQ(Files::ReadBytes(At("a")), bytes);
    EXPECT_EQ(Files::ReadEnd(At("a"), 2), (std::vector<uint8_t>{13, 0}));
    // Asking for more than the file holds gives all of it and is no error.
    EXPECT_EQ(Files::ReadEnd(At("a"), 128), bytes);

    Files::Write(At("a"), "\xEF\xBB\xBFone\n");
    Files::Append(At("a"), "two\n");
    // The mark at the beginning is stripped from the text, and appending continues behind the
    // existing content.
    EXPECT_EQ(Files::ReadText(At("a")), "one\ntwo\n");
}

TEST(Files, MissingFilesAreToldFromOtherFailures) {
    EXPECT_FALSE(Files::Exists(At("none")));
    EXPECT_THROW(Files::ReadText(At("none")), Engine::FileNotFound);
    EXPECT_THROW(Files::Move(At("none"), At("other")), Engine::FileNotFound);
    EXPECT_NO_THROW(Files::Delete(At("none")));
    // A link to itself can't be read even by a user with all rights.
    std::filesystem::create_symlink(At("loop"), At("loop"));
    // Exists throws when it can't find out the answer, instead of reporting a missing file.
    // IsAvailable turns the same failure into false.
    EXPECT_THROW(Files::Exists(At("loop")), Engine::InputOutputError);
    EXPECT_FALSE(Files::IsAvailable(At("loop")));
    try {
        Files::ReadBytes(Files::persistentFolder());
        FAIL() << "a folder was read as a file";
    } catch (const Engine::FileNotFound&) {
        FAIL() << "the folder is there";
    } catch (const Engine::InputOutputError& error) {
        EXPECT_NE(std::string(error.what()).find("directory"), std::string::npos) << error.what();
    }
}

TEST(Files, ReplacingLeavesOnlyTheNewFile) {
    Files::Write(At("save.xml"), "old and longer");
    // Replace must neither use nor remove a neighbour with a name like this. The listing at the
    // end also shows that no other file remains.
    Files::Write(At("save.xml_Tmp0"), "of somebody else");
    Files::Replace(At("save.xml"), "new");
    EXPECT_EQ(Files::ReadText(At("save.xml")), "new");
    EXPECT_EQ(Files::ReadText(At("save.xml_Tmp0")), "of somebody else");
    EXPECT_EQ(NamesOf(Files::List(Files::persistentFolder())), (Names{"save.xml", "save.xml_Tmp0"}));
}

TEST(Files, AFullDeviceKeepsTheOldFile) {
    Files::Write(At("save"), "old");
    // Writing beyond the size limit raises this signal, which ends the process by default.
    // Ignored, it lets the write fail with an error code instead.
    std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit is lowered, so 5000 bytes no longer fit into one file while short ones
    // still do.
    const rlimit full{1000, RLIM_INFINITY};
    ASSERT_EQ(::setrlimit(RLIMIT_FSIZE, &full), 0);
    EXPECT_THROW(Files::Replace(At("save"), std::string(5000, 'x')), Engine::InputOutputError);
    EXPECT_EQ(Files::ReadText(At("save")), "old");
    EXPECT_EQ(Files::List(Files::persistentFolder()).size(), 1u) << "a half-written file was left behind";
}

TEST(Files, ListsByPattern) {
    const std::string folder = At("music/new");
    // A folder whose name matches "*.mp3" must not turn up among the files.
    Files::CreateFolder(folder + "/deeper.mp3");
    for (const char* name : {"b.mp3", "a.mp3", "a.mp3.txt", "c.MP3", "noext", "ab.jpg"}) {
        Files::Write(folder + "/" + name, "");
    }
    struct Case {
        const char* pattern;
        Names names;
    };
    // Letter case counts, so "*.mp3" leaves out c.MP3. "*.*" takes names without a dot too, and an
    // empty pattern matches nothing. A star may stand for no character: in "a*b*g" the first is
    // empty for ab.jpg and the second covers ".jp". The expected names are in sorted order, though
    // the files are written unsorted.
    const Case cases[] = {
        {"*.mp3", {"a.mp3", "b.mp3"}},
        {"*.*", {"a.mp3", "a.mp3.txt", "ab.jpg", "b.mp3", "c.MP3", "noext"}},
        {"?.mp3*", {"a.mp3", "a.mp3.txt", "b.mp3"}},
        {"a*b*g", {"ab.jpg"}},
        {"noext", {"noext"}},
        {"", {}},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(NamesOf(Files::List(folder, each.pattern)), each.names) << each.pattern;
    }
    EXPECT_EQ(Files::ListFolders(folder), Names{folder + "/deeper.mp3"});
    EXPECT_THROW(Files::List(At("none")), Engine::FileNotFound);
}
