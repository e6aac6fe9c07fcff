// Damaged and random records must be read or refused with an Engine::Error, within a limited time and memory.
#include <random>

#include "engine/base/Errors.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/Encoder.h"
#include "game/wire/WireTable.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/SquadRecords.h"

using namespace ServerEncoding;
using namespace Zub::Service;

namespace {

// Feeds broken input to the record readers, where an Engine::Error is a good outcome and any other
// exception escapes and fails the test. Damage starts from the bytes of a valid record and cuts or
// flips them, while Grow builds well-formed trees with senseless content. ReadTree takes both
// through the reader, the stream and the wire table, and Damage also tries the compressed form.
// The one generator has a fixed seed, so its sequence of numbers is the same in each run and
// depends on the order of the calls.
std::mt19937 random_(7);
// The limit must not be 0, since it is the divisor.
size_t Random(size_t below) { return random_() % below; }

template <class T>
void ReadTree(const std::vector<uint8_t>& bytes) {
    try {
        DBinaryReader reader(bytes);
        DictionaryStream stream;
        stream.ReadFrom(reader);
        T record;
        T::wireTable().Load(&record, stream.root);
    } catch (const Engine::Error&) {
    }
}

template <class T>
void Damage(const T& record) {
    DictionaryStream stream;
    T::wireTable().Save(&record, stream.root);
    DBinaryWriter writer;
    stream.WriteTo(writer);
    // Tries each proper prefix, from no bytes up to one byte less than the whole.
    for (size_t size = 0; size < writer.bytes.size(); ++size) {
        ReadTree<T>({writer.bytes.begin(), writer.bytes.begin() + static_cast<std::ptrdiff_t>(size)});
    }
    for (int i = 0; i < 2000; ++i) {
        std::vector<uint8_t> bytes = writer.bytes;
        // Flips one to four bits. The same bit can be drawn twice, which restores it.
        for (size_t flips = Random(4) + 1; flips; --flips) bytes[Random(bytes.size())] ^= 1 << Random(8);
        ReadTree<T>(bytes);
    }
    const std::vector<uint8_t> content = Encoder::Encode(record);
    // Flips one bit per round. It can hit the deflated bytes or the lower half of the four-byte
    // size, but the size's upper two bytes stay as they are.
    for (int i = 0; i < 1000; ++i) {
        std::vector<uint8_t> bytes = content;
        // The size at the end isn't changed, since larger ones would only make the test slow.
        bytes[Random(bytes.size() - 2)] ^= 1 << Random(8);
        try {
            Encoder::Decode<T>(bytes);
        } catch (const Engine::Error&) {
        }
    }
}

// Fills a node with random values, whose numbers and children's names occur in real records.
void Grow(StreamObject& node, int levels) {
    const char* const names[] = {"M_0", "M_1", "M_00", "M_99999999999999999999", "M_", "INV", "WC", "PS", "SQ_0", ""};
    for (size_t i = Random(12); i; --i) {
        // Up to eleven values share 28 numbers, so one number can occur several times in a node,
        // also with different types.
        const auto number = static_cast<uint8_t>(Random(28));
        switch (Random(6)) {
            case 0:
                node.Set(number, static_cast<int32_t>(random_()));
                break;
            case 1:
                node.Set(number, static_cast<int32_t>(Random(4)));
                break;
            case 2:
                // Fills only the upper half, so the value is far outside the range of 32 bits
                // unless it is 0, and negative if the top bit is set.
                node.Set(number, static_cast<int64_t>(random_()) << 32);
                break;
            case 3:
                node.Set(number, std::vector<uint8_t>(Random(10)));
                break;
            case 4:
                node.Set(number, static_cast<uint8_t>(Random(256)));
                break;
            default:
                node.Set(number, "text");
        }
    }
    // At level 0 there are no children, which ends the recursion. With 4 levels and at most 4
    // children each, a tree has up to 341 nodes.
    for (size_t i = levels ? Random(5) : 0; i; --i) Grow(node.AddChild(names[Random(std::size(names))]), levels - 1);
}

} // namespace

TEST(DamagedRecords, AreReadOrRefused) {
    SquadData squad{.name = "squad", .members = std::vector<SquadUserData>(3)};
    squad.members[1].data = {1, 2, 3};
    Damage(DivisionData{.playerSquad = squad, .squads = std::vector<DivisionSquadData>(2)});
    Damage(BestWinnerUserDataCollection{.users = std::vector<BestWinnerUserData>(2),
                                        .topUsers = std::vector<TopDiehardUserData>(2)});
    for (int i = 0; i < 2000; ++i) {
        DictionaryStream stream;
        Grow(stream.root, 4);
        DBinaryWriter writer;
        stream.WriteTo(writer);
        ReadTree<DivisionData>(writer.bytes);
    }
}
