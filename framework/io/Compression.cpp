/*
 * Wraps zlib: Compress works in one pass, Decompress enlarges its buffer until the stream ends,
 * and DecompressTo fills a buffer of given size. Each sets up a z_stream over the input and must
 * end it to free zlib's internal state.
 */
#include "framework/io/Compression.h"

#include <zlib.h>

#include "engine/base/Errors.h"

namespace Olvex::Framework::IO {

namespace {

// 15 stands for the largest window, 32 KB. Adding 16 asks zlib for a gzip header and trailer; a
// negative number means raw deflate data without them.
constexpr int WindowBits(CompressionForm form) { return form == CompressionForm::Gzip ? 15 + 16 : -15; }

z_stream StreamOver(std::span<const uint8_t> bytes) {
    z_stream stream{};
    stream.next_in = const_cast<Bytef*>(bytes.data());
    stream.avail_in = static_cast<uInt>(bytes.size());
    return stream;
}

} // namespace

std::vector<uint8_t> Compress(std::span<const uint8_t> bytes, CompressionForm form, CompressionEffort effort) {
    z_stream stream = StreamOver(bytes);
    const int level = effort == CompressionEffort::Low ? Z_BEST_SPEED : Z_DEFAULT_COMPRESSION;
    constexpr int DefaultMemoryLevel = 8;
    if (deflateInit2(&stream, level, Z_DEFLATED, WindowBits(form), DefaultMemoryLevel, Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::bad_alloc();
    }
    // deflateBound gives an upper limit for the output, so a single deflate call with Z_FINISH
    // needs no loop.
    std::vector<uint8_t> result(deflateBound(&stream, static_cast<uLong>(bytes.size())));
    stream.next_out = result.data();
    stream.avail_out = static_cast<uInt>(result.size());
    deflate(&stream, Z_FINISH);
    result.resize(stream.total_out);
    deflateEnd(&stream);
    return result;
}

std::vector<uint8_t> Decompress(std::span<const uint8_t> bytes, CompressionForm form, size_t maxSize) {
    z_stream stream = StreamOver(bytes);
    if (inflateInit2(&stream, WindowBits(form)) != Z_OK) throw std::bad_alloc();
    // Frees zlib's state on each way out, including the throws below. The z_stream itself lies on
    // the stack.
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, &inflateEnd);
    // Starts at four times the input but at least 4096, within maxSize: 1000 bytes give 4096, 5000
    // give 20000.
    std::vector<uint8_t> result(std::min(maxSize, std::max<size_t>(4096, bytes.size() * 4)));
    while (true) {
        // Set anew in each round, since resize may move the buffer.
        stream.next_out = result.data() + stream.total_out;
        stream.avail_out = static_cast<uInt>(result.size() - stream.total_out);
        const int status = inflate(&stream, Z_NO_FLUSH);
        if (status == Z_STREAM_END) break;
        // Z_OK with room left in the output means that the input ran out before the stream's end.
        if (status != Z_OK || stream.avail_out) throw Engine::InputOutputError("compressed data is damaged");
        if (result.size() >= maxSize) throw Engine::InputOutputError("compressed data is too large");
        result.resize(std::min(maxSize, result.size() * 2));
    }
    result.resize(stream.total_out);
    return result;
}

std::vector<uint8_t> DecompressTo(size_t size, std::span<const uint8_t> bytes, CompressionForm form) {
    z_stream stream = StreamOver(bytes);
    if (inflateInit2(&stream, WindowBits(form)) != Z_OK) throw std::bad_alloc();
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, &inflateEnd);
    std::vector<uint8_t> result(size);
    stream.next_out = result.data();
    stream.avail_out = static_cast<uInt>(size);
    const int status = inflate(&stream, Z_NO_FLUSH);
    // A full buffer is a success even if the stream goes on. If the stream ends early, the rest
    // keeps the vector's initial zeros.
    const bool isFull = (status == Z_OK || status == Z_BUF_ERROR) && !stream.avail_out;
    if (status != Z_STREAM_END && !isFull) throw Engine::InputOutputError("compressed data is damaged");
    return result;
}

} // namespace Olvex::Framework::IO
