// Compresses and decompresses bytes.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace Olvex::Framework::IO {

enum class CompressionForm : uint8_t { Gzip, RawDeflate };
enum class CompressionEffort : uint8_t { Low, Usual }; // Low takes a third of the time of Usual

// In bytes. Decompress refuses larger results, since compressed data from outside could fill the memory. Lists, tables
// and saves are far smaller.
inline constexpr size_t MaxInflatedSize = 4 << 20;

std::vector<uint8_t> Compress(std::span<const uint8_t> bytes, CompressionForm form = CompressionForm::Gzip,
                              CompressionEffort effort = CompressionEffort::Usual);
// Throws InputOutputError if the data is damaged or the result too large.
std::vector<uint8_t> Decompress(std::span<const uint8_t> bytes, CompressionForm form = CompressionForm::Gzip,
                                size_t maxSize = MaxInflatedSize);
// Returns exactly `size` bytes: missing ones are 0, further ones are cut off.
std::vector<uint8_t> DecompressTo(size_t size, std::span<const uint8_t> bytes, CompressionForm form);

} // namespace Olvex::Framework::IO
