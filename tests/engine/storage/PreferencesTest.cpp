// Tests the stored preferences, also with damaged files and on a full device.
#include "engine/storage/Preferences.h"

#include <sys/resource.h>
#include <sys/stat.h>
#include <csignal>

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace Files = Engine::Files;
namespace Preferences = Engine::Preferences;

namespace {

// The file behind the preferences, which the tests read, damage and replace directly.
std::string File() { return Files::persistentFolder() + "/preferences"; }

} // namespace

TEST(Preferences, OnlyWhatWasFlushedOutlivesTheProgram) {
    Preferences::SetText("save", "first");
    Preferences::SetInt("boxes", -2);
    Preferences::SetInt("gone", 1);
    EXPECT_TRUE(Preferences::changed());
    EXPECT_TRUE(Preferences::Flush());
    EXPECT_FALSE(Preferences::changed());

    Preferences::SetText("save", "first");
    EXPECT_FALSE(Preferences::changed()) << "an equal value is no change";
    Preferences::Delete("gone");
    EXPECT_TRUE(Preferences::Flush());

    // These two changes are never flushed. Reload() drops them and reads the file again, which
    // stands for a new start of the program.
    Preferences::SetText("save", "second");
    Preferences::Delete("boxes");
    EXPECT_EQ(Preferences::GetText("save"), "second");
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetText("save"), "first");
    EXPECT_EQ(Preferences::GetInt("boxes"), -2);
    EXPECT_FALSE(Preferences::Has("gone"));
}

TEST(Preferences, AnyTextSurvives) {
    // Some texts look like the lines of the stored file, such as "end", so a reader that searched
    // for markers inside values would stumble. The text with a zero byte needs its explicit
    // length, or it would end after "a".
    const std::string texts[] = {
        "", "end\n", "text 3 3\nabc", std::string("a\0b", 3), "\xEF\xBB\xBF\xFF %\r\n", std::string(3'000'000, '\n')};
    // The beginning of each text also goes into its key, so keys with line breaks, zeros and
    // invalid UTF-8 are stored as well.
    for (const std::string& text : texts) Preferences::SetText("key " + text.substr(0, 20), text);
    ASSERT_TRUE(Preferences::Flush());
    Preferences::Reload();
    for (const std::string& text : texts) {
        // The default "missing" tells a stored empty text from an absent entry. EXPECT_EQ would
        // print both texts on failure, here up to three million characters.
        EXPECT_TRUE(Preferences::GetText("key " + text.substr(0, 20), "missing") == text) << text.substr(0, 20);
    }
}

TEST(Preferences, TheDefaultStandsForMissingAndOtherKinds) {
    Preferences::SetText("text", "5");
    Preferences::SetInt("number", 5);
    EXPECT_EQ(Preferences::GetInt("text", -1), -1);
    EXPECT_EQ(Preferences::GetText("number", "none"), "none");
    EXPECT_EQ(Preferences::GetInt("missing", 12), 12);
    // A key holds one value of one kind, so the number replaces the text.
    Preferences::SetInt("text", 5);
    EXPECT_EQ(Preferences::GetInt("text", -1), 5);
}

TEST(Preferences, AFullDeviceKeepsTheStoredEntriesUntilTheNextFlush) {
    Preferences::SetText("save", "old");
    ASSERT_TRUE(Preferences::Flush());

    std::signal(SIGXFSZ, SIG_IGN);
    // The hard limit stays unlimited, which allows the test to raise the soft one again later.
    rlimit limit{1000, RLIM_INFINITY};
    ASSERT_EQ(::setrlimit(RLIMIT_FSIZE, &limit), 0);
    Preferences::SetText("save", std::string(5000, 'x'));
    EXPECT_FALSE(Preferences::Flush());
    EXPECT_TRUE(Preferences::refused());
    EXPECT_FALSE(Preferences::CanStore());
    // Flush() and CanStore() both failed by now, yet the failure is logged only once.
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
    EXPECT_EQ(Engine::Log::recent().back().kind, Engine::LogKind::Error);
    EXPECT_NE(Files::ReadText(File()).find("old"), std::string::npos);

    limit.rlim_cur = RLIM_INFINITY;
    ASSERT_EQ(::setrlimit(RLIMIT_FSIZE, &limit), 0);
    // CanStore() does more than ask: it writes the waiting entries. That is why Reload() finds all
    // 5000 characters without another Flush().
    EXPECT_TRUE(Preferences::CanStore());
    EXPECT_FALSE(Preferences::refused());
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetText("save").size(), 5000u);
}

// A damaged file must be kept for repair, and no entry may return with a part of its value.
TEST(Preferences, DamagedFilesAreKeptAside) {
    Preferences::SetText("save", "all that I have");
    Preferences::SetInt("boxes", 3);
    ASSERT_TRUE(Preferences::Flush());
    const std::string whole = Files::ReadText(File());

    // One byte too many, far too little, and zeros in the full length.
    std::vector<std::string> damaged{whole + "x", "text", std::string(whole.size(), '\0')};
    // Cuts the file at every place. Size 0 is among them, so an empty file counts as damaged too.
    for (size_t size = 0; size < whole.size(); ++size) damaged.push_back(whole.substr(0, size));
    for (const char* number : {"99999999999999999999", "18446744073709551615", "-1", "", "4x"}) {
        // With a 4 as the number this entry would give "save" the text "all ". A reader that took
        // "4x" as 4 would thus return a part of the real value. The largest 64-bit number would
        // wrap around when added to a position.
        damaged.push_back("preferences 1\ntext " + std::string(number) + " 4\nsaveall \nend\n");
    }
    Engine::Log::setEcho(false);
    int kept = 0;
    for (const std::string& damage : damaged) {
        Engine::Log::Forget();
        Files::Write(File(), damage);
        // The second pass is a further start after the damage was handled: it must neither set
        // aside another file nor log again, but still know the name of the first.
        for (int start = 0; start < 2; ++start) {
            Preferences::Reload();
            // The default equals the full text, so a lost entry passes as well as a whole one, and
            // only a partial value fails.
            EXPECT_EQ(Preferences::GetText("save", "all that I have"), "all that I have") << damage;
            EXPECT_EQ(Preferences::GetInt("boxes", 3), 3) << damage;
            EXPECT_EQ(Preferences::GetText(Preferences::DamagedFileKey),
                      File() + "_Damaged" + std::to_string(kept + 1));
        }
        // The files set aside earlier remain, so each damaged content gets the next number.
        EXPECT_EQ(Files::ReadText(File() + "_Damaged" + std::to_string(++kept)), damage);
        EXPECT_EQ(Engine::Log::recent().size(), 1u) << damage;
    }
}

TEST(Preferences, ADamagedByteCostsNoMoreThanItsOwnEntry) {
    const std::string keys[] = {"boxes", "player", "save", "voice"};
    for (const std::string& key : keys) Preferences::SetText(key, key + " and its text");
    ASSERT_TRUE(Preferences::Flush());
    const std::string whole = Files::ReadText(File());
    Engine::Log::setEcho(false);
    for (size_t place = 0; place < whole.size(); ++place) {
        // A line break can split a line and a digit can falsify a length, so the reader has to
        // find its way to the next entry in both cases.
        for (const char damage : {'\n', '1'}) {
            std::string content = whole;
            content[place] = damage;
            Files::Write(File(), content);
            Preferences::Reload();
            const auto isWhole = [](const std::string& key) {
                return Preferences::GetText(key) == key + " and its text";
            };
            // Of four entries one may be lost. Where the byte already had the new value, all four
            // are whole.
            EXPECT_GE(std::ranges::count_if(keys, isWhole), 3) << content;
        }
    }
}

TEST(Preferences, ADamagedFileThatCantBeKeptAsideIsNotWrittenOver) {
    Files::Write(File(), "text");
    Files::CreateFolder(File() + "_Damaged1"); // this name is taken already
    // Even setting a value reads the file first. As its content can't be moved away, setting and
    // flushing both throw before anything is overwritten.
    EXPECT_THROW(Preferences::SetInt("boxes", 3), Engine::InputOutputError);
    EXPECT_THROW(Preferences::Flush(), Engine::InputOutputError);
    EXPECT_EQ(Files::ReadText(File()), "text");
}

TEST(Preferences, OnlyTheOwnerCanReadThem) {
    Preferences::SetText("save", "secret");
    ASSERT_TRUE(Preferences::Flush());
    // The word struct is needed because a function has the same name.
    struct stat state{};
    ASSERT_EQ(::stat(File().c_str(), &state), 0);
    // The mask removes the bits for the file type and leaves the permissions.
    EXPECT_EQ(state.st_mode & 0777, 0600u);
}
