// Texts in the preferences that nobody can read or change there without their password.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Olvex::Framework::IO {

// A text is stored encrypted, under the digest of its key, and beside it a checksum of what is stored.
class SecurePlayerPrefs {
public:
    // False when the device refuses to store it (see Engine::Preferences::Flush).
    static bool SetString(std::string_view key, std::string_view value, std::string_view password);

    // Empty when it is missing or can't be decrypted. What was changed outside the game is returned all the same.
    static std::string GetString(std::string_view key, std::string_view password);
    static std::string GetString(std::string_view key, std::string_view otherwise, std::string_view password);
    static bool hasBeenEdited() { return hasBeenEdited_; } // the last text that was looked for, or it was missing

    static bool HasKey(std::string_view key);
    static std::optional<std::string> FindIntact(std::string_view key); // still encrypted; none when it was changed

    // Makes room under the key but loses nothing: the stored text goes on under the first free one of key_Old1,
    // key_Old2 and so on. It lasts with the next flush.
    static void SetAside(std::string_view key);
    static void Delete(std::string_view key); // likewise

    static std::string Encrypt(std::string_view text, std::string_view password);
    // When the password is another one or the text is damaged, the first throws FormatError; the second logs that.
    static std::string Decrypt(std::string_view cipherText, std::string_view password);
    static std::optional<std::string> TryDecrypt(std::string_view cipherText, std::string_view password);
    static std::string MakePassword(); // that nobody can guess

private:
    static inline bool hasBeenEdited_ = false;
};

} // namespace Olvex::Framework::IO
