// Tests the compressed form of the records that travel.
#include "game/wire/Encoder.h"

#include "engine/base/Errors.h"
#include "framework/io/Compression.h"
#include "framework/io/Encoding.h"
#include "game/wire/SingleValues.h"

using namespace ServerEncoding;
namespace IO = Olvex::Framework::IO;

namespace {

// The compressed tree followed by its stated size.
std::vector<uint8_t> Content(const std::string& tree, const std::string& size) {
    // Only the tree is compressed. The size follows as it was given, so a test can state a wrong
    // one.
    std::vector<uint8_t> content = IO::Compress(IO::FromHex(tree), IO::CompressionForm::RawDeflate);
    const std::vector<uint8_t> end = IO::FromHex(size);
    content.insert(content.end(), end.begin(), end.end());
    return content;
}

// Version 1, the name "Root", one value of type 4 with the number 1, and no children: 2 + 5 + 4 +
// 2 + 4 + 4 bytes.
const std::string Five =
    "010004526F6F7401000000040105000000"
    "00000000"; // a tree with the number 5; 21 bytes

} // namespace

TEST(Encoder, ContentIsDeflatedBytesAndTheirNumber) {
    const std::vector<uint8_t> content = Encoder::Encode(IntData{5});
    const std::span<const uint8_t> whole(content);
    EXPECT_EQ(IO::ToHex(whole.last(4)), "15000000");
    EXPECT_EQ(IO::ToHex(IO::Decompress(whole.first(whole.size() - 4), IO::CompressionForm::RawDeflate)), Five);

    uint16_t version = 0;
    EXPECT_EQ(Encoder::Decode<IntData>(content, &version).value, 5);
    EXPECT_EQ(version, 1);
    EXPECT_EQ(Encoder::Decode<TextData>(Encoder::Encode(TextData{"سلام"})).text, "سلام");
    EXPECT_FALSE(Encoder::Decode<BooleanData>(content).value); // the value is a number there
}

TEST(Encoder, TheSizeBehindTheContentIsHeldTo) {
    // The size is an upper limit: 64 is accepted for 21 bytes.
    EXPECT_EQ(Encoder::Decode<IntData>(Content(Five, "40000000")).value, 5);
    // Bytes beyond the stated 21 are ignored.
    EXPECT_EQ(Encoder::Decode<IntData>(Content(Five + "AABBCC", "15000000")).value, 5);
    // With 20 bytes the last count is cut off, which is an EndOfStream in the reader.
    EXPECT_THROW(Encoder::Decode<IntData>(Content(Five, "14000000")), Engine::EndOfStream);
    EXPECT_THROW(Encoder::Decode<IntData>(Content(Five, "FFFFFFFF")), Engine::InputOutputError);
    EXPECT_THROW(Encoder::Decode<IntData>(Content(Five, "01008000")), Engine::InputOutputError); // more than 8 MiB
    // Three bytes can't hold the size itself, which counts as a wrong argument and not as damaged
    // content.
    EXPECT_THROW(Encoder::Decode<IntData>(IO::FromHex("150000")), Engine::ArgumentError);
    // The size is fine here, but the first byte names a block type that deflate reserves.
    EXPECT_THROW(Encoder::Decode<IntData>(IO::FromHex("FFFFFFFFFF15000000")), Engine::InputOutputError);
}
