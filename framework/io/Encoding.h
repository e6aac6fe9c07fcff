// Converts bytes to and from text, and computes MD5 hashes.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Framework::IO {

std::string ToBase64(std::span<const uint8_t> bytes);
std::vector<uint8_t> FromBase64(std::string_view text); // ignores white space; throws FormatError

std::string ToHex(std::span<const uint8_t> bytes);     // upper case
std::vector<uint8_t> FromHex(std::string_view digits); // throws FormatError

std::array<uint8_t, 16> Md5(std::span<const uint8_t> bytes);

inline std::span<const uint8_t> BytesOf(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string TextOf(std::span<const uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }

// Some UTF-8 files start with this mark. It isn't part of the text.
inline constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
std::string WithoutByteOrderMark(std::string text);

} // namespace Olvex::Framework::IO
