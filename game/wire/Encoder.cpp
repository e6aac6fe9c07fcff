/*
 * Turns records into bytes and back by way of a DictionaryStream. For encoding, each table saves
 * into the same root, and the resulting tree is written and compressed. Decoding runs the other
 * way and begins at the end of the content, since the size stored there is needed to decompress.
 */
#include "game/wire/Encoder.h"

#include "engine/base/Errors.h"
#include "framework/io/Compression.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/WireTable.h"

namespace ServerEncoding {

namespace IO = Olvex::Framework::IO;

std::vector<uint8_t> Encoder::Encode(std::initializer_list<Part> parts) {
    DictionaryStream stream;
    for (const auto& [record, table] : parts) table.Save(record, stream.root);
    DBinaryWriter raw;
    stream.WriteTo(raw);
    DBinaryWriter size;
    size.Write(static_cast<int32_t>(raw.bytes.size()));

    std::vector<uint8_t> content = IO::Compress(raw.bytes, IO::CompressionForm::RawDeflate, IO::CompressionEffort::Low);
    content.insert(content.end(), size.bytes.begin(), size.bytes.end());
    return content;
}

int32_t Encoder::SizeOf(std::span<const uint8_t> content) {
    if (content.size() < sizeof(int32_t)) throw Engine::ArgumentError("content of a record without its size");
    return DBinaryReader(content.last(sizeof(int32_t))).ReadInt32();
}

void Encoder::Decode(std::span<const uint8_t> content, void* record, const WireTable& table, uint16_t* version) {
    const int32_t size = SizeOf(content);
    // Must come before the cast below, in which -1 would become a huge size_t.
    if (size < 0 || size > MaxSize) throw Engine::InputOutputError("a record's size is damaged");

    // `content` still includes the four size bytes. A Deflate stream marks its own last block, so
    // they lie behind its end.
    const std::vector<uint8_t> raw =
        IO::DecompressTo(static_cast<size_t>(size), content, IO::CompressionForm::RawDeflate);
    DBinaryReader reader(raw);
    DictionaryStream stream;
    stream.ReadFrom(reader);
    if (version) *version = stream.version;
    table.Load(record, stream.root);
}

} // namespace ServerEncoding
