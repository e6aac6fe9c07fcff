// Bytes as text, and digests.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Framework::IO {

std::string ToBase64(std::span<const uint8_t> bytes);
std::vector<uint8_t> FromBase64(std::string_view text); // white space is skipped; throws FormatError

std::string ToHex(std::span<const uint8_t> bytes);     // upper case
std::vector<uint8_t> FromHex(std::string_view digits); // throws FormatError

std::array<uint8_t, 16> Md5(std::span<const uint8_t> bytes);

inline std::span<const uint8_t> BytesOf(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string TextOf(std::span<const uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }

// May stand before a text in UTF-8, and is no part of it.
inline constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
std::string WithoutByteOrderMark(std::string text);

} // namespace Olvex::Framework::IO
