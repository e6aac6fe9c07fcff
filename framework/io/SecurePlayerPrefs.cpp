/*
 * Encrypts texts with DES under a key derived from a password and keeps them in the engine's
 * preferences. SetString stores two entries, the Base64 text and its MD5 digest; GetString
 * recomputes that digest to notice changes and then decrypts through TryDecrypt. The random first
 * block of the data feeds both the key and the block chaining, so it must be filled before Run and
 * stay unencrypted. The flag for changed texts is shared by all keys and describes a single read.
 */
#include "framework/io/SecurePlayerPrefs.h"

#define OPENSSL_SUPPRESS_DEPRECATED // the newer functions for single DES may be missing in an installation
#include <openssl/des.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "framework/io/Encoding.h"

namespace Olvex::Framework::IO {

namespace Preferences = Engine::Preferences;

namespace {

// Encrypted data begins with a random block. It is the initialisation vector and also the salt for the password.
constexpr size_t BlockSize = sizeof(DES_cblock);

DES_key_schedule KeyFor(std::string_view password, const uint8_t* vector) {
    constexpr int Rounds = 1000;
    DES_cblock key;
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), vector, BlockSize, Rounds,
                                sizeof key, key)) {
        throw Engine::InvalidOperation("no key can be derived");
    }
    DES_key_schedule schedule;
    // Derived bytes seldom have the odd parity of a formal DES key, and the checking variant would
    // refuse them. The cipher itself ignores the parity bits.
    DES_set_key_unchecked(&key, &schedule);
    return schedule;
}

void FillAtRandom(std::span<uint8_t> bytes) {
    if (RAND_bytes(bytes.data(), static_cast<int>(bytes.size())) != 1) throw Engine::InvalidOperation("no randomness");
}

// Encrypts or decrypts everything after the first block, in place.
void Run(std::span<uint8_t> bytes, std::string_view password, int direction) {
    DES_key_schedule key = KeyFor(password, bytes.data());
    DES_cblock vector;
    // DES_ncbc_encrypt overwrites the vector it is given, so it gets a copy. Otherwise encrypting
    // would replace the random block in front, and the key could not be derived again.
    std::copy_n(bytes.begin(), BlockSize, vector);
    const std::span<uint8_t> text = bytes.subspan(BlockSize);
    DES_ncbc_encrypt(text.data(), text.data(), static_cast<long>(text.size()), &key, &vector, direction);
}

// The last block is padded with 1 to 8 bytes, each of which contains their number.
std::string WithoutPadding(std::span<const uint8_t> text) {
    // Needs at least one block, which Decrypt ensures. For "abc" the block ends in five bytes of
    // value 5, so the first 8 - 5 = 3 bytes are returned.
    const size_t padding = text.back();
    const auto isPadding = [&](uint8_t byte) { return byte == padding; };
    if (padding == 0 || padding > BlockSize || !std::ranges::all_of(text.last(padding), isPadding)) {
        throw Engine::FormatError("another password, or damaged");
    }
    return TextOf(text.first(text.size() - padding));
}

std::string Digest(std::string_view text) { return ToHex(Md5(BytesOf(text))); }
std::string ChecksumKey(const std::string& entry) { return "CHECKSUM" + entry; }

} // namespace

bool SecurePlayerPrefs::SetString(std::string_view key, std::string_view value, std::string_view password) {
    const std::string entry = Digest(key);
    // Encrypting comes before the first write, so an exception here leaves the old entry and its
    // checksum as they were.
    const std::string cipherText = Encrypt(value, password);
    Preferences::SetText(entry, cipherText);
    // The digest covers the encrypted text, so a change can be noticed without the password.
    Preferences::SetText(ChecksumKey(entry), Digest(cipherText));
    return Preferences::Flush();
}

std::string SecurePlayerPrefs::GetString(std::string_view key, std::string_view password) {
    hasBeenEdited_ = !FindIntact(key);
    return TryDecrypt(Preferences::GetText(Digest(key)), password).value_or("");
}

std::string SecurePlayerPrefs::GetString(std::string_view key, std::string_view otherwise, std::string_view password) {
    // The substitute is only for a key without an entry. A text that is present but can't be
    // decrypted still gives an empty one.
    return HasKey(key) ? GetString(key, password) : std::string(otherwise);
}

bool SecurePlayerPrefs::HasKey(std::string_view key) { return Preferences::Has(Digest(key)); }

std::optional<std::string> SecurePlayerPrefs::FindIntact(std::string_view key) {
    const std::string entry = Digest(key);
    std::string cipherText = Preferences::GetText(entry);
    if (!Preferences::Has(entry) || Preferences::GetText(ChecksumKey(entry)) != Digest(cipherText)) return std::nullopt;
    return cipherText;
}

void SecurePlayerPrefs::SetAside(std::string_view key) {
    const std::string entry = Digest(key);
    std::string aside;
    // The empty name makes the loop run at least once. If "score_Old1" is taken, the second round
    // tries "score_Old2".
    for (int number = 1; aside.empty() || Preferences::Has(aside); ++number) {
        aside = Digest(std::string(key) + "_Old" + std::to_string(number));
    }
    // The checksum doesn't depend on the key, so it remains valid when it moves along with its
    // text.
    for (const auto& [from, to] : {std::pair(entry, aside), std::pair(ChecksumKey(entry), ChecksumKey(aside))}) {
        if (!Preferences::Has(from)) continue;
        Preferences::SetText(to, Preferences::GetText(from));
        Preferences::Delete(from);
    }
}

void SecurePlayerPrefs::Delete(std::string_view key) {
    const std::string entry = Digest(key);
    for (const std::string& each : {entry, ChecksumKey(entry)}) Preferences::Delete(each);
}

std::string SecurePlayerPrefs::Encrypt(std::string_view text, std::string_view password) {
    // Always 1 to 8: a text of 5 bytes gets 3, one of 8 bytes gets 8. The buffer starts out filled
    // with this number, so what the random block and the text leave over is the padding.
    const size_t padding = BlockSize - text.size() % BlockSize;
    std::vector<uint8_t> bytes(BlockSize + text.size() + padding, static_cast<uint8_t>(padding));
    FillAtRandom(std::span(bytes).first(BlockSize));
    std::ranges::copy(text, bytes.begin() + BlockSize);
    Run(bytes, password, DES_ENCRYPT);
    return ToBase64(bytes);
}

std::string SecurePlayerPrefs::Decrypt(std::string_view cipherText, std::string_view password) {
    std::vector<uint8_t> bytes = FromBase64(cipherText);
    // The shortest valid data is the random block and one block of text, since even an empty text
    // is padded to 8 bytes.
    if (bytes.size() < 2 * BlockSize || bytes.size() % BlockSize != 0) throw Engine::FormatError("cut off");
    Run(bytes, password, DES_DECRYPT);
    return WithoutByteOrderMark(WithoutPadding(std::span(bytes).subspan(BlockSize)));
}

std::optional<std::string> SecurePlayerPrefs::TryDecrypt(std::string_view cipherText, std::string_view password) {
    // Nothing stored is not an error, so it isn't logged.
    if (cipherText.empty()) return std::nullopt;
    try {
        return Decrypt(cipherText, password);
    } catch (const Engine::FormatError& reason) {
        Engine::Log::Error(std::string("a text can't be decrypted: ") + reason.what());
        return std::nullopt;
    }
}

std::string SecurePlayerPrefs::MakePassword() {
    std::array<uint8_t, 24> bytes;
    FillAtRandom(bytes);
    return ToBase64(bytes);
}

} // namespace Olvex::Framework::IO
