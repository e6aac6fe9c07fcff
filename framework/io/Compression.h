// Compressed bytes.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace Olvex::Framework::IO {

enum class CompressionForm : uint8_t { Gzip, RawDeflate };

// What inflates to more is refused, since it may come from outside.
inline constexpr size_t MaxInflatedSize = 64 << 20;

std::vector<uint8_t> Compress(std::span<const uint8_t> bytes, CompressionForm form = CompressionForm::Gzip);
// Throws InputOutputError when the data is damaged or too large.
std::vector<uint8_t> Decompress(std::span<const uint8_t> bytes, CompressionForm form = CompressionForm::Gzip,
                                size_t maxSize = MaxInflatedSize);

} // namespace Olvex::Framework::IO
