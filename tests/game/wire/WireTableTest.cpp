// Tests the tables that say how a class travels.
#include "game/wire/WireTable.h"

#include "engine/base/Errors.h"
#include "framework/io/Encoding.h"
#include "game/wire/DBinaryWriter.h"

using namespace ServerEncoding;

namespace {

// Checks how a table of numbered lines turns a plain struct into a tree of values and children,
// and back. Each sample table is a static local, so it is built and checked on the first call of
// wireTable(). Saved() fills a tree from a record and Bytes() turns that tree into hex, which pins
// the exact format. Loaded() goes the other way, often from a tree that a test filled by hand with
// gaps or wrong types.
enum class Rank : uint8_t { Private, General = 11 };

struct Soldier {
    std::string name;
    Rank rank = Rank::Private;
    uint8_t rights = 0;

    static const WireTable& wireTable() {
        // The 15 is what a missing number 3 reads as; it wins over the member's initializer 0.
        static const WireTableOf<Soldier> table({
            {1, &Soldier::name},
            {2, &Soldier::rank},
            {3, &Soldier::rights, 15},
        });
        return table;
    }
};

struct Camp {
    bool isOpen = false;
    std::vector<Soldier> soldiers;
    Soldier guard;
    Engine::Vector3 position;
    std::array<uint8_t, 2> slots{};

    static const WireTable& wireTable() {
        static const WireTableOf<Camp> table({
            {1, Reserved},
            {2, &Camp::isOpen, true},
            {"G", &Camp::guard},
            {3, &Camp::soldiers, "S_"},
            {4, &Camp::position},
            {5, &Camp::slots},
        });
        return table;
    }
};

// Has no table of its own, so the table of the derived struct must list these fields too.
struct Order {
    uint16_t unit = 0;
    bool isUrgent = false;
};
struct Move : Order {
    Changing<float> speed;
    Changing<Engine::Vector3> target;
    Changing<bool> isFiring;

    static const WireTable& wireTable() {
        static const WireTableOf<Move> table({
            {1, &Move::unit},
            {2, &Move::speed},
            {3, &Move::target},
            {4, &Move::isFiring},
            {5, &Move::isUrgent},
        });
        return table;
    }
};

template <class T>
StreamObject Saved(const T& record) {
    StreamObject node("");
    T::wireTable().Save(&record, node);
    return node;
}

template <class T>
T Loaded(const StreamObject& node) {
    // Load() puts the table's default where the node lacks a value, so the initializers do not
    // survive: isOpen starts false here but reads true from a node without number 2.
    T record{};
    T::wireTable().Load(&record, node);
    return record;
}

std::string Bytes(const StreamObject& node) {
    DBinaryWriter writer;
    node.WriteTo(writer);
    return Olvex::Framework::IO::ToHex(writer.bytes);
}

} // namespace

TEST(WireTable, WritesValuesThenChildrenInTheOrderOfItsLines) {
    Camp camp;
    camp.soldiers = {{"a", Rank::General, 1}};
    camp.guard.name = "g";
    camp.position = {1, 0, 0};
    camp.slots = {7, 8};
    // First the count of values, then the type, number and content of each, then the count of
    // children. 01020B is a byte (type 1) under number 2 with the value 11; 08010161 is a string
    // (type 8) under number 1 with length 1 and the letter a.
    const std::string soldier =
        "03000000"
        "08010161"
        "01020B"
        "010301"
        "00000000";
    const std::string guard =
        "03000000"
        "08010167"
        "010200"
        "010300"
        "00000000";
    // The reserved line still writes an int 0 under number 1. The list writes its count under
    // number 3, and its items follow as children named S_0 and so on. G precedes S_0 because its
    // line does.
    EXPECT_EQ(Bytes(Saved(camp)),
              "00"
              "05000000"
              "040100000000"
              "000200"
              "040301000000"
              "1004030000000000803F0000000000000000"
              "0D05020000000708"
              "02000000"
              "0147" +
                  guard + "03535F30" + soldier);
}

TEST(WireTable, MissingAndMistypedValuesReadAsTheTableSays) {
    StreamObject node;
    node.Set(3, int32_t{3});
    node.Set(4, std::vector<float>{1, 2});
    node.Set(5, std::vector<uint8_t>{1, 2, 3});
    node.Get("S_2").Set(1, "c");
    node.Get("S_0").Set(1, "a");
    node.Get("S_0").Set(2, int32_t{11}); // an int where a byte is expected
    node.Get("S_01").Set(1, "no item");
    // Adds a second child with the same key; the first S_0 still supplies item 0.
    node.AddChild("S_0").Set(1, "comes too late");
    const auto camp = Loaded<Camp>(node);
    EXPECT_TRUE(camp.isOpen);
    ASSERT_EQ(camp.soldiers.size(), 3u);
    EXPECT_EQ(camp.soldiers[0].name, "a");
    EXPECT_EQ(camp.soldiers[0].rank, Rank::Private);
    EXPECT_EQ(camp.soldiers[1].name, "");
    EXPECT_EQ(camp.soldiers[1].rights, 15);
    EXPECT_EQ(camp.soldiers[2].name, "c");
    EXPECT_EQ(camp.guard.rights, 15);
    EXPECT_EQ(camp.position, Engine::Vector3());
    EXPECT_EQ(camp.slots, (std::array<uint8_t, 2>{}));
}

TEST(WireTable, CountsOfListsAreHeldToSoundOnes) {
    // The node has no children, so the size follows from the count alone. The cap of 4096 bounds
    // the memory that a damaged count can claim.
    for (const auto& [count, size] : {std::pair(-1, 0u), {4096, 4096u}, {4097, 4096u}, {INT32_MAX, 4096u}}) {
        StreamObject node;
        node.Set(3, int32_t{count});
        EXPECT_EQ(Loaded<Camp>(node).soldiers.size(), size);
    }
}

TEST(WireTable, ChangingFieldsTravelOnlyWhenSet) {
    Move move;
    move.unit = 7;
    // Assigning marks the field as changed although the value is 0, so number 2 is written while
    // the untouched 3 and 4 are left out.
    move.speed = 0.0f;
    const StreamObject node = Saved(move);
    EXPECT_EQ(Bytes(node),
              "00"
              "03000000"
              "09010700"
              "070200000000"
              "000500"
              "00000000");
    const auto read = Loaded<Move>(node);
    EXPECT_EQ(read.unit, 7);
    EXPECT_TRUE(read.speed.isChanged);
    EXPECT_FALSE(read.target.isChanged);

    StreamObject odd;
    odd.Set(2, std::numeric_limits<float>::quiet_NaN());
    odd.Set(3, std::vector<float>{0, std::numeric_limits<float>::infinity(), 0});
    odd.Set(4, int32_t{1});
    const auto oddMove = Loaded<Move>(odd);
    EXPECT_FALSE(oddMove.speed.isChanged);
    EXPECT_FALSE(oddMove.target.isChanged);
    EXPECT_TRUE(oddMove.isFiring.isChanged); // has another type: counts as set, with the value 0
    EXPECT_FALSE(oddMove.isFiring);
    EXPECT_FALSE(odd.isFinite());
}

TEST(WireTable, RefusesATableThatWouldLoseAField) {
    using Engine::InvalidOperation;
    EXPECT_THROW(WireTableOf<Soldier>({{1, &Soldier::name}, {3, &Soldier::rights}}), InvalidOperation);
    EXPECT_THROW(WireTableOf<Soldier>({{1, &Soldier::name}, {2, &Soldier::rank}, {2, &Soldier::rights}}),
                 InvalidOperation);
    // The numbers differ, but rank is listed twice and rights not at all.
    EXPECT_THROW(WireTableOf<Soldier>({{1, &Soldier::name}, {2, &Soldier::rank}, {3, &Soldier::rank}}),
                 InvalidOperation);
    EXPECT_THROW(WireTableOf<Move>({{1, &Move::unit}, {2, &Move::speed}, {3, &Move::target}, {4, &Move::isFiring}}),
                 InvalidOperation)
        << "a field of the base class";
}
