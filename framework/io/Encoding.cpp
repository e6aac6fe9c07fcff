/*
 * Turns bytes into Base64 or hexadecimal text and back, strips a byte order mark and computes MD5
 * digests. The functions share no changing state. The decoders check their input as they go and
 * throw FormatError instead of returning a partial result.
 */
#include "framework/io/Encoding.h"

#include <openssl/evp.h>
#include <charconv>

#include "engine/base/Errors.h"

namespace Olvex::Framework::IO {

namespace {

constexpr std::string_view Base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr uint8_t NoDigit = 255;
// Inverse of Base64Digits, built at compile time: 'B' gives 1. NoDigit lies outside the digit
// range of 0 to 63, so it can't be mistaken for a digit.
constexpr std::array<uint8_t, 256> Base64Values = [] {
    std::array<uint8_t, 256> values;
    values.fill(NoDigit);
    for (size_t i = 0; i < Base64Digits.size(); ++i) values[static_cast<uint8_t>(Base64Digits[i])] = i;
    return values;
}();

} // namespace

std::string ToBase64(std::span<const uint8_t> bytes) {
    // Each started group of three bytes gives four characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    // The function also writes a final 0, for which std::string has room.
    EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
    return text;
}

std::vector<uint8_t> FromBase64(std::string_view text) {
    std::vector<uint8_t> bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    int digits = 0;
    int padding = 0;
    for (const char c : text) {
        if (c == ' ' || (c >= '\t' && c <= '\r')) continue;
        // '=' counts as digit 0 so that the last group fills up, and the surplus bytes are cut off
        // after the loop. "QQ==" gives 41 00 00 in hexadecimal and then, less two padding bytes,
        // 41.
        const uint8_t digit = c == '=' ? 0 : Base64Values[static_cast<uint8_t>(c)];
        if (digit == NoDigit || (padding && c != '=')) throw Engine::FormatError("not a Base64 text");
        padding += c == '=';
        group = group << 6 | digit;
        if (++digits % 4 == 0) {
            for (int i = 0; i < 3; ++i) bytes.push_back(static_cast<uint8_t>(group >> (16 - 8 * i)));
        }
    }
    if (digits % 4 != 0 || padding > 2) throw Engine::FormatError("not a Base64 text");
    bytes.resize(bytes.size() - static_cast<size_t>(padding));
    return bytes;
}

std::string ToHex(std::span<const uint8_t> bytes) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string text;
    for (const uint8_t byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::vector<uint8_t> FromHex(std::string_view digits) {
    std::vector<uint8_t> bytes(digits.size() / 2);
    for (size_t i = 0; i < bytes.size(); ++i) {
        const char* pair = digits.data() + 2 * i;
        // Both characters must be read: at "4G" the parser stops after the 4, which throws.
        if (std::from_chars(pair, pair + 2, bytes[i], 16).ptr != pair + 2) throw Engine::FormatError("not a digit");
    }
    if (digits.size() % 2 != 0) throw Engine::FormatError("half a byte at the end");
    return bytes;
}

std::string WithoutByteOrderMark(std::string text) {
    if (text.starts_with(ByteOrderMark)) text.erase(0, ByteOrderMark.size());
    return text;
}

std::array<uint8_t, 16> Md5(std::span<const uint8_t> bytes) {
    std::array<uint8_t, 16> digest;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr)) {
        throw Engine::InvalidOperation("MD5 is not available");
    }
    return digest;
}

} // namespace Olvex::Framework::IO
