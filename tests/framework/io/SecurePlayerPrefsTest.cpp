// Tests the encrypted preferences.
#include "framework/io/SecurePlayerPrefs.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

using Olvex::Framework::IO::SecurePlayerPrefs;
namespace Preferences = Engine::Preferences;

namespace {

// The key of the entry "score": its hash.
const std::string Entry = "CA1CD3C3055991BF20499EE86739F7E2";

} // namespace

TEST(SecurePlayerPrefs, ReadsWhatOtherProgramsEncrypted) {
    // These texts are fixed, so a change to the format fails here even if Encrypt and TryDecrypt
    // change together and still match. An empty text comes back as an empty string, which is not
    // std::nullopt.
    EXPECT_EQ(SecurePlayerPrefs::TryDecrypt("AQIDBAUGBwg8lNaH4GORYw==", "secret"), "");
    EXPECT_EQ(SecurePlayerPrefs::TryDecrypt("AQIDBAUGBwjDeLXb6P9rUInE3S4FnV00Gi71hp0ClI4=", "پاس"), "سلام, 12345678");
    // A byte order mark in front of the text is dropped on the way back.
    const std::string marked = SecurePlayerPrefs::Encrypt("\xEF\xBB\xBF<Root/>", "secret");
    EXPECT_EQ(SecurePlayerPrefs::TryDecrypt(marked, "secret"), "<Root/>");
}

TEST(SecurePlayerPrefs, EveryTextIsEncryptedAnew) {
    // The sizes cross 8 and 16 bytes, and a decryption that took the trailing sevens for padding
    // would shorten the text.
    for (size_t size = 0; size < 20; ++size) {
        const std::string text(size, '\x07');
        const std::string first = SecurePlayerPrefs::Encrypt(text, "secret");
        const std::string second = SecurePlayerPrefs::Encrypt(text, "secret");
        EXPECT_NE(first, second);
        EXPECT_EQ(SecurePlayerPrefs::TryDecrypt(first, "secret"), text);
        EXPECT_EQ(SecurePlayerPrefs::TryDecrypt(second, "secret"), text);
    }
}

TEST(SecurePlayerPrefs, DamagedTextsGiveNone) {
    Engine::Log::setEcho(false);
    // Most cases vary the valid text of the first test: one padding sign missing, cut to 8 bytes,
    // cut to 15 of 16 bytes, one character changed.
    for (const char* text : {"", "AQIDBAUGBwg8lNaH4GORYw=", "AQIDBAUGBwg=", "AQIDBAUGBwg8lNaH4GOR",
                             "AQIDBAUGBwg8lNaH4GOSYw==", "no base64"}) {
        EXPECT_EQ(SecurePlayerPrefs::TryDecrypt(text, "secret"), std::nullopt) << text;
    }
    EXPECT_EQ(SecurePlayerPrefs::TryDecrypt("AQIDBAUGBwg8lNaH4GORYw==", "wrong"), std::nullopt);
}

TEST(SecurePlayerPrefs, StoredTextsAreHiddenAndLast) {
    ASSERT_TRUE(SecurePlayerPrefs::SetString("score", "300 points", "secret"));
    const std::string file = Engine::Files::ReadText(Engine::Files::persistentFolder() + "/preferences");
    EXPECT_EQ(file.find("score"), std::string::npos);
    EXPECT_EQ(file.find("points"), std::string::npos);

    Preferences::Reload();
    EXPECT_TRUE(SecurePlayerPrefs::HasKey("score"));
    EXPECT_EQ(SecurePlayerPrefs::GetString("score", "secret"), "300 points");
    EXPECT_FALSE(SecurePlayerPrefs::hasBeenEdited());
}

TEST(SecurePlayerPrefs, TellsWhatWasChangedOutside) {
    SecurePlayerPrefs::SetString("score", "300", "secret");
    // Writing the entry directly bypasses SetString, so the stored checksum still belongs to
    // "300". The read returns "900" all the same and only reports the change.
    Preferences::SetText(Entry, SecurePlayerPrefs::Encrypt("900", "secret"));
    EXPECT_EQ(SecurePlayerPrefs::GetString("score", "secret"), "900");
    EXPECT_TRUE(SecurePlayerPrefs::hasBeenEdited());

    SecurePlayerPrefs::SetString("score", "300", "secret");
    EXPECT_EQ(SecurePlayerPrefs::GetString("score", "secret"), "300");
    EXPECT_FALSE(SecurePlayerPrefs::hasBeenEdited());
    // A missing entry gives the default, which is passed before the key, and doesn't count as a
    // change.
    EXPECT_EQ(SecurePlayerPrefs::GetString("other", "none", "secret"), "none");
    EXPECT_FALSE(SecurePlayerPrefs::hasBeenEdited());

    // A missing checksum counts as a change too, though the text can still be read.
    Preferences::Delete("CHECKSUM" + Entry);
    EXPECT_EQ(SecurePlayerPrefs::GetString("score", "secret"), "300");
    EXPECT_TRUE(SecurePlayerPrefs::hasBeenEdited());
}
