// Tests the framework's helper functions: addresses, weighted choice, compression and files.
#include "framework/core/Utility.h"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "framework/io/Compression.h"
#include "framework/io/Encoding.h"

using namespace Olvex::Framework;

namespace {

TEST(Utility, ChecksMailAddresses) {
    // The part before the @ must begin with a letter, without a leading or doubled dot. The host
    // needs a dot, a name of more than one character that doesn't begin with a hyphen, and an
    // ending of at least two characters that doesn't begin with a digit.
    const std::pair<const char*, bool> cases[] = {
        {"a@host.com", true},
        {"first.last@mail.host.co", true},
        {"a-b_c@host-1.info", true},
        {"1@host.com", false},
        {"first..last@host.com", false},
        {".a@host.com", false},
        {"a@host", false},
        {"a@h.com", false},
        {"a@-host.com", false},
        {"a@host.c", false},
        {"a@host.1com", false},
        {"a b@host.com", false},
        {"a@b@host.com", false},
        {"", false},
        {"@host.com", false},
        {"a@", false},
        {"a@.com", false},
    };
    for (const auto& [address, valid] : cases) EXPECT_EQ(Utility::IsEmailValid(address), valid) << address;
    // Its form is right, so it can be refused for its length alone.
    EXPECT_FALSE(Utility::IsEmailValid(std::string(300, 'a') + "@host.com"));
}

TEST(Utility, ChoosesByWeight) {
    // Weights of 0 are never chosen, which leaves index 2 as the one possible result.
    const std::vector<float> only{0, 0, 5};
    std::array<int, 2> counts{};
    for (int i = 0; i < 1000; ++i) {
        EXPECT_EQ(Utility::RandomByChance(only), 2);
        ++counts[static_cast<size_t>(Utility::RandomByChance(std::vector<float>{1, 3}))];
    }
    // Index 1 has 3 / (1 + 3) of the weight, so 750 of 1000 are expected. The standard deviation
    // is about 14, so chance will hardly ever go beyond 60.
    EXPECT_NEAR(counts[1], 750, 60);
    // No weights at all give -1 and no exception, unlike a negative weight.
    EXPECT_EQ(Utility::RandomByChance({}), -1);
    EXPECT_THROW(Utility::RandomByChance(std::vector<float>{1, -1}), Engine::OutOfRange);
}

TEST(Utility, ReadsAnswersThatCameCompressed) {
    // The first letters take two bytes each in UTF-8, so counting characters in place of bytes
    // would spoil the text.
    const std::string text = "سلام, success";
    const std::vector<uint8_t> packed = IO::Compress(IO::BytesOf(text));
    // The replaced handler answers at once, so the request is done without a frame. It refers to
    // the local content and is removed before the function returns.
    const auto read = [](const std::string& content) {
        Engine::Http::Replace([&](const auto&) { return Engine::Http::Answer{200, content}; });
        const Engine::Http::Request request = Engine::Http::Get("a");
        EXPECT_TRUE(request.done());
        Engine::Http::Replace(nullptr);
        return Utility::GetText(request);
    };
    EXPECT_EQ(read(text), text);
    // The answer carries no header that names a compression, so GetText has to tell from the
    // content itself; plain text comes back unchanged.
    EXPECT_EQ(read(IO::TextOf(packed)), text);
    EXPECT_EQ(Utility::UnCompressString(Utility::CompressString(text)), text);
    // Data that break off are an error, not a shorter text.
    EXPECT_THROW(IO::Decompress(std::span(packed).first(packed.size() / 2)), Engine::InputOutputError);
    // 1,048,576 zeros pack into very little but exceed the limit of 65,536 bytes, and unpacking
    // must stop there.
    const std::vector<uint8_t> bomb = IO::Compress(std::vector<uint8_t>(1 << 20));
    EXPECT_THROW(IO::Decompress(bomb, IO::CompressionForm::Gzip, 1 << 16), Engine::InputOutputError);
}

TEST(Utility, CopiesAStreamToItsEnd) {
    for (const size_t size : {0, 1, 4'096, 10'000}) {
        // The "end" makes the lengths uneven, from 3 to 10,003 bytes, and would be missing if the
        // copy stopped early.
        std::istringstream source(std::string(size, 'x') + "end");
        std::ostringstream copy;
        Utility::CopyTo(source, copy);
        EXPECT_EQ(copy.str(), source.str());
    }
}

TEST(Utility, MakesFoldersInTheProgramsOwn) {
    // A relative path is taken from the persistent folder, and missing folders in between are made
    // too.
    Utility::CreateFolder("a/b");
    EXPECT_TRUE(Engine::Files::FolderExists(Engine::Files::persistentFolder() + "/a/b"));
}

TEST(Utility, EncodesBytes) {
    // Three bytes become four characters. One byte left over gives two characters and "==", two
    // give three and "=".
    const std::pair<const char*, const char*> cases[] = {{"", ""}, {"a", "YQ=="}, {"ab", "YWI="}, {"abc", "YWJj"}};
    for (const auto& [text, encoded] : cases) {
        EXPECT_EQ(IO::ToBase64(IO::BytesOf(text)), encoded);
        EXPECT_EQ(IO::TextOf(IO::FromBase64(encoded)), text);
    }
    // In turn: padding left out, a letter after the padding, a character outside the alphabet, and
    // too much padding.
    for (const char* wrong : {"YQ", "YQ=a", "Y!==", "Y==="}) EXPECT_THROW(IO::FromBase64(wrong), Engine::FormatError);
    // The digits are expected in capitals.
    EXPECT_EQ(Utility::GenerateMD5("abc"), "900150983CD24FB0D6963F7D28E17F72");
}

TEST(Utility, MakesAnotherAddressEachDay) {
    // While it exists, this clock fixes the date: 2024, 3 and 5 are joined without leading zeros
    // to 202435. It follows a "?" that is added if there is none, or an "&" if a query is already
    // there.
    const Engine::ManualClock clock(Engine::DateTime(2024, 3, 5));
    EXPECT_EQ(Utility::UntiCacheURL("http://a/b"), "http://a/b?202435");
    EXPECT_EQ(Utility::UntiCacheURL("http://a/b?"), "http://a/b?202435");
    EXPECT_EQ(Utility::UntiCacheURL("http://a/b?x=1"), "http://a/b?x=1&202435");
}

TEST(Utility, WorksOnTrees) {
    Engine::Object& root = Engine::Object::Make("root");
    Engine::Object& b = root.MakeChild("a").MakeChild("b");
    // The path leaves out the root's own name, yet the search by name below does consider the root
    // itself.
    EXPECT_EQ(Utility::GetPath(root, b), "a/b");
    EXPECT_EQ(Utility::FindChildRecursive(root, "root"), &root);
    Utility::DestroyChildren(root);
    // The children are gone from the list without waiting for a frame, and the doom reaches
    // grandchildren as well.
    EXPECT_TRUE(root.children().empty());
    EXPECT_TRUE(b.doomed());
}

} // namespace
