// Tests the trees of numbered fields that records travel as.
#include "game/wire/StreamObject.h"

#include "engine/base/Errors.h"
#include "engine/time/DateTime.h"
#include "framework/io/Encoding.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/DBinaryWriter.h"

using namespace ServerEncoding;
using Olvex::Framework::IO::FromHex;
using Olvex::Framework::IO::ToHex;

namespace {

// Compares trees with their exact bytes, written as hexadecimal text, so that a change of the
// format shows up at once. Written and Read convert between a DictionaryStream and that text, and
// most tests put their input together from Root, a count of values, the values, a count of
// children and the children. Counts and numbers have their lowest byte first. Further tests look
// values up in a node directly, or check which input is tolerated and which is refused on reading
// or writing.
const std::string Root = "010004526F6F74"; // version 1, the name "Root"

std::string Written(const DictionaryStream& stream) {
    DBinaryWriter writer;
    stream.WriteTo(writer);
    return ToHex(writer.bytes);
}

DictionaryStream Read(const std::string& hex) {
    const std::vector<uint8_t> bytes = FromHex(hex);
    DBinaryReader reader(bytes);
    DictionaryStream stream;
    stream.ReadFrom(reader);
    return stream;
}

std::string Repeated(const std::string& text, int times) {
    std::string all;
    for (int i = 0; i < times; ++i) all += text;
    return all;
}

} // namespace

TEST(StreamObject, WritesAndReadsEachTypeAsItsBytes) {
    struct Case {
        Value value;
        std::string bytes; // the type, the number 1, and the value
    };
    // Lengths of texts take seven bits per byte, lowest first: 200 is C8 01, as 72 + 128. Arrays
    // have a count of four bytes instead. The array of characters counts UTF-16 units but stores
    // UTF-8, so "a😀" has the count 3 and five bytes.
    const std::vector<Case> cases = {
        {true, "000101"},
        {uint8_t{254}, "0101FE"},
        {1.0, "0201000000000000F03F"},
        {int16_t{-2}, "0301FEFF"},
        {int32_t{5}, "040105000000"},
        {int64_t{-2}, "0501FEFFFFFFFFFFFFFF"},
        {int8_t{-1}, "0601FF"},
        {0.5f, "07010000003F"},
        {std::string("abc"), "080103616263"},
        {std::string("سلام"), "080108D8B3D984D8A7D985"},
        {std::string(200, 'a'), "0801C801" + Repeated("61", 200)},
        {uint16_t{0x1234}, "09013412"},
        {uint32_t{0x12345678}, "0A0178563412"},
        {uint64_t{1}, "0B010100000000000000"},
        {u'é', "0C01C3A9"},
        {std::vector<uint8_t>{1, 2}, "0D01020000000102"},
        {std::vector<int64_t>{3}, "0E01010000000300000000000000"},
        {std::vector<int32_t>{3, -1}, "0F010200000003000000FFFFFFFF"},
        {std::vector<float>{1}, "1001010000000000803F"},
        {std::u16string(u"a😀"), "11010300000061F09F9880"},
        {std::vector<std::string>{"", "b"}, "120102000000000162"},
        {std::vector<bool>{true, false}, "1301020000000100"},
    };
    for (const Case& entry : cases) {
        DictionaryStream stream;
        // The visit hands Set the value in its own type, which decides the type byte that is
        // written.
        std::visit([&](const auto& value) { stream.root.Set(1, value); }, entry.value);
        const std::string bytes = Root + "01000000" + entry.bytes + "00000000";
        EXPECT_EQ(Written(stream), bytes);
        // Reading and writing again must give the same bytes, which would reveal a type that is
        // lost on the way.
        EXPECT_EQ(Written(Read(bytes)), bytes);
    }
}

TEST(StreamObject, LooksUpTheFirstValueOfExactlyItsType) {
    StreamObject node;
    node.Set(1, int32_t{5});
    // Doesn't replace the 5: a lookup returns the value that was set first.
    node.Set(1, int32_t{7});
    node.Set(2, int64_t{3});
    node.Set(3, "");
    EXPECT_EQ(node.Read<int32_t>(1), 5);
    // The number exists, but with 64 bits, so a lookup with 32 bits gets the default although
    // HasKey is true.
    EXPECT_EQ(node.Read<int32_t>(2, 9), 9);
    EXPECT_TRUE(node.HasKey(2));
    EXPECT_FALSE(node.HasKey(4));
    // An empty text is a value and doesn't give way to the default.
    EXPECT_EQ(node.Read<std::string>(3, "none"), "");
    EXPECT_EQ(node.Read<std::string>(4, "none"), "none");
}

TEST(StreamObject, ChildrenStandBehindTheValuesInTheOrderOfAdding) {
    DictionaryStream stream;
    stream.root.Get("B").Set(1, true);
    stream.root.Get("A");
    // Get creates a child only if the name is new, so this adds to the first B, which keeps its
    // place before A.
    stream.root.Get("B").Set(2, false);
    const std::string bytes = Root + "00000000" + "02000000" + "0142" + "02000000" + "000101" + "000200" + "00000000" +
                              "01410000000000000000";
    EXPECT_EQ(Written(stream), bytes);
    EXPECT_EQ(Written(Read(bytes)), bytes);
    EXPECT_TRUE(Read(bytes).root.Child("B").Read<bool>(1));
}

TEST(StreamObject, DatesKeepTheirClock) {
    StreamObject node;
    const Engine::DateTime time(2024, 2, 29, 12, 30, 0, 5, Engine::DateKind::Utc);
    node.Set(1, time);
    // The kind is stored above the ticks, with bit 62 standing for Utc.
    EXPECT_EQ(node.Read<int64_t>(1), time.ticks() | int64_t{1} << 62);
    EXPECT_EQ(node.ReadDateTime(1), time);
    EXPECT_EQ(node.ReadDateTime(1).kind(), Engine::DateKind::Utc);
    EXPECT_EQ(node.ReadDateTime(2), Engine::DateTime::Min);
}

TEST(StreamObject, ReadsWhatIsOddButSound) {
    // Negative counts are treated as 0. The version is kept, and bytes after the root are ignored.
    const DictionaryStream stream = Read(
        "0700"
        "00"
        "FFFFFFFF"
        "FEFFFFFF"
        "AABB");
    EXPECT_EQ(stream.version, 7);
    // Writing puts version 1 in front, whatever version was read, and the negative counts come out
    // as 0.
    EXPECT_EQ(Written(stream),
              "0100"
              "00"
              "00000000"
              "00000000");
    // Any byte except 0 means true. Invalid UTF-8 is replaced by U+FFFD.
    const StreamObject odd = Read(Root + "02000000" + "000102" + "080202C328" + "00000000").root;
    EXPECT_TRUE(odd.Read<bool>(1));
    // C3 announces a second byte, but 28 can't be one. Only C3 is replaced, and 28 remains as the
    // bracket.
    EXPECT_EQ(odd.Read<std::string>(2), "\uFFFD(");
}

TEST(StreamObject, RefusesDamagedData) {
    const std::vector<std::string> cases = {
        Root + "01000000" + "1401",                // an unknown type
        Root + "01000000" + "04010500",            // ends within a number
        Root + "00000000",                         // ends before the children
        Root + "FFFFFF7F",                         // more values than the remaining bytes can contain
        Root + "01000000" + "0D01FFFFFFFF",        // a negative count of bytes
        Root + "01000000" + "0E01FFFFFF7F",        // a count of numbers that is too large
        Root + "01000000" + "1201FFFFFFFF",        // a negative count of texts
        Root + "01000000" + "0801FFFFFFFFFF01",    // the length of a text, written with six bytes
        Root + "01000000" + "0801FFFFFFFF0F",      // a negative length
        Root + Repeated("000000000100000000", 80), // nested too deeply
    };
    // EXPECT_THROW also accepts classes derived from InputOutputError. The bytes are printed to
    // tell which case failed.
    for (const std::string& bytes : cases) EXPECT_THROW(Read(bytes), Engine::InputOutputError) << bytes;
}

TEST(StreamObject, ManyEmptyTextsAreChargedAtTheirSizeInMemory) {
    // The count is 0x200000, or 2,097,152. Each zero byte added below is an empty text, and the
    // last four are the count of children, so the input is complete and only its cost in memory
    // can be the reason to refuse it.
    std::vector<uint8_t> bytes = FromHex(Root + "01000000" + "1201" + "00002000");
    bytes.resize(bytes.size() + (2 << 20) + 4); // two million texts of one byte each
    DBinaryReader reader(bytes);
    EXPECT_THROW(DictionaryStream().ReadFrom(reader), Engine::InputOutputError);
}

TEST(StreamObject, RefusesToWriteTextWithoutUtf8) {
    DictionaryStream stream;
    // Set takes the text as it is, and the error comes only on writing. Reading replaces such
    // bytes instead.
    stream.root.Set(1, "\xC3(");
    EXPECT_THROW(Written(stream), Engine::ArgumentError);
    // Drops the first value, which would otherwise cause the second error, too.
    stream.root = StreamObject();
    // Half of a surrogate pair has no form in UTF-8.
    stream.root.Set(1, char16_t{0xD800});
    EXPECT_THROW(Written(stream), Engine::ArgumentError);
}
