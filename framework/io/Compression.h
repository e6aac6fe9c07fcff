// Compressed bytes.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace Olvex::Framework::IO {

enum class CompressionForm : uint8_t { Gzip, RawDeflate };
enum class CompressionEffort : uint8_t { Low, Usual }; // low takes a third of the time

// What inflates to more is refused, since it may come from outside. Lists, tables and saves are far smaller.
inline constexpr size_t MaxInflatedSize = 4 << 20;

std::vector<uint8_t> Compress(std::span<const uint8_t> bytes, CompressionForm form = CompressionForm::Gzip,
                              CompressionEffort effort = CompressionEffort::Usual);
// Throws InputOutputError when the data is damaged or too large.
std::vector<uint8_t> Decompress(std::span<const uint8_t> bytes, CompressionForm form = CompressionForm::Gzip,
                                size_t maxSize = MaxInflatedSize);
// Exactly so many bytes: what is missing is zero, and what is more is left out.
std::vector<uint8_t> DecompressTo(size_t size, std::span<const uint8_t> bytes, CompressionForm form);

} // namespace Olvex::Framework::IO
