// Tests the binary stream.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"

using namespace Olvex::Framework::IO;
namespace Files = Engine::Files;

TEST(BinaryStream, GoesToAndFromFiles) {
    const std::string file = testing::TempDir() + "binary-stream-test";
    Files::Write(file, "old");
    // Without leave to overwrite, an existing file is refused before its content is touched.
    EXPECT_THROW(BinarySaveStream(file, false), Engine::InputOutputError);
    EXPECT_EQ(Files::ReadText(file), "old");

    BinarySaveStream saved(file, true);
    saved.Write(std::string("new"));
    saved.Write(5);
    saved.Close();
    BinaryLoadStream loaded(file);
    EXPECT_EQ(loaded.Read<std::string>(), "new");
    EXPECT_EQ(loaded.Read<int>(), 5);

    Files::Delete(file);
    EXPECT_THROW(BinaryLoadStream{file}, Engine::FileNotFound);
    EXPECT_THROW(BinaryLoadStream{std::string()}, Engine::ArgumentError);
    EXPECT_THROW(BinarySaveStream("", true), Engine::ArgumentError);
}

TEST(BinaryStream, WritesOverWhatIsThereAndFillsGaps) {
    BinarySaveStream stream;
    stream.WriteBytes(std::array<uint8_t, 3>{1, 2, 3});
    EXPECT_EQ(stream.Seek(-1, SeekOrigin::Current), 2u);
    // The low byte goes first, so 4 replaces the 3 at position 2, and 5 makes the stream longer.
    stream.WriteNumber<uint16_t>(0x0504);
    // The position may lie beyond the end. The next write then fills the gap with zero: 6 lands at
    // position 5, and position 4 becomes 0.
    stream.Seek(1, SeekOrigin::End);
    stream.WriteNumber<uint8_t>(6);
    EXPECT_EQ(stream.bytes(), (std::vector<uint8_t>{1, 2, 4, 5, 0, 6}));
    EXPECT_THROW(stream.Seek(-1, SeekOrigin::Begin), Engine::InputOutputError);
}

TEST(BinaryStream, PeeksAndSeeks) {
    const std::vector<uint8_t> bytes = {1, 0, 0, 0, 2, 0};
    BinaryLoadStream stream(bytes);
    EXPECT_EQ(stream.PeekNumber<int32_t>(), 1);
    EXPECT_EQ(stream.ReadNumber<int32_t>(), 1);
    EXPECT_EQ(stream.position(), 4u);
    EXPECT_EQ(stream.Seek(-2, SeekOrigin::End), 4u);
    // A request for more bytes than are left returns the rest, here 2 of 9. Reading a number
    // beyond the end throws instead.
    EXPECT_EQ(stream.ReadBytes(9).size(), 2u);
    // Seeking beyond the end is allowed when loading too; only the read that follows fails. A
    // position before the beginning is refused at once.
    EXPECT_EQ(stream.Seek(10, SeekOrigin::Current), 16u);
    EXPECT_THROW(stream.ReadNumber<uint8_t>(), Engine::EndOfStream);
    EXPECT_THROW(stream.Seek(-1, SeekOrigin::Begin), Engine::InputOutputError);
}
