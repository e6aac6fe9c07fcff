// Stores encrypted texts in the preferences and notices if they were changed outside the game.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Olvex::Framework::IO {

// The preferences contain the encrypted text under the MD5 hash of its key, and a checksum of it beside that.
class SecurePlayerPrefs {
public:
    // False if the device can't store it (see Engine::Preferences::Flush).
    static bool SetString(std::string_view key, std::string_view value, std::string_view password);

    // Returns an empty text if there is none or if it can't be decrypted. A text that was changed outside the game is
    // returned all the same; then `hasBeenEdited` is true.
    static std::string GetString(std::string_view key, std::string_view password);
    static std::string GetString(std::string_view key, std::string_view otherwise, std::string_view password);
    static bool hasBeenEdited() { return hasBeenEdited_; } // whether the last text read was missing or changed outside

    static bool HasKey(std::string_view key);
    static std::optional<std::string> FindIntact(std::string_view key); // still encrypted; none if missing or changed

    // Frees the key without losing its text, which moves to the first free key of key_Old1, key_Old2 and so on. Only
    // stored permanently by the next Preferences::Flush.
    static void SetAside(std::string_view key);
    static void Delete(std::string_view key); // also needs a Flush

    static std::string Encrypt(std::string_view text, std::string_view password);
    // If the password is wrong or the text damaged, Decrypt throws FormatError, and TryDecrypt logs an error and
    // returns none.
    static std::string Decrypt(std::string_view cipherText, std::string_view password);
    static std::optional<std::string> TryDecrypt(std::string_view cipherText, std::string_view password);
    static std::string MakePassword(); // a random one

private:
    static inline bool hasBeenEdited_ = false;
};

} // namespace Olvex::Framework::IO
