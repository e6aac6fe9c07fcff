// Tests records with saved fields, as XML and in binary form.
#include "framework/io/SavedRecord.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/DateTime.h"
#include "framework/io/RecordTable.h"
#include "framework/io/XmlDocument.h"

using namespace Olvex::Framework::IO;

namespace {

// The underlying type has one byte, but the saved form of such a value takes four, as the expected
// bytes of a price show.
enum class Currency : uint8_t { Cash, Gold };

struct Price {
    int32_t count = 0;
    Currency currency = Currency::Cash;

    static const RecordTable& recordTable() {
        // Entries without tags give a binary form without tags or lengths: the values simply
        // follow each other in this order. Reordering or inserting entries would make stored data
        // unreadable.
        static const RecordTableOf<Price> table({
            {"Count", &Price::count},
            {"Currency", &Price::currency},
        });
        return table;
    }
};

struct Task {
    std::string name;
    DateTime startTime;
    float interval = 0;
    Price price;

    static const RecordTable& recordTable() {
        // Here each binary field begins with its tag and a length of two bytes, so fields can be
        // unknown or absent when loading. The tags need not be consecutive.
        static const RecordTableOf<Task, Framing::WideTagged> table({
            {1, "Na", "Name", &Task::name},
            {3, "ST", "StartTime", &Task::startTime},
            {5, "IV", "Interval", &Task::interval},
            {11, "RP", "RepeatPrice", &Task::price},
        });
        return table;
    }
};

struct Economy {
    std::vector<int32_t> bought;
    std::vector<std::shared_ptr<Task>> tasks;

    static const RecordTable& recordTable() {
        static const RecordTableOf<Economy, Framing::WideTagged> table({
            {1, "Bt", "Bought", &Economy::bought},
            {6, "Ts", "Tasks", &Economy::tasks},
        });
        return table;
    }
};

class Scene : public SavedRecord<Scene> {
public:
    Saved<std::string> name;
    Saved<float> percent;
    Saved<bool> setAsActive;

    static const RecordTable& recordTable() {
        static const RecordTableOf<Scene> table({
            {"Name", &Scene::name},
            {"Percent", &Scene::percent},
            {"SetAsActive", &Scene::setAsActive},
        });
        return table;
    }
};

class SceneList : public SavedRecord<SceneList> {
public:
    Saved<std::vector<Scene>> scenes;

    static const RecordTable& recordTable() {
        static const RecordTableOf<SceneList> table({
            {"Scenes", &SceneList::scenes},
        });
        return table;
    }
};

// It can contain itself to any depth, which the test of endless nesting needs.
class Node : public SavedRecord<Node> {
public:
    Saved<std::vector<Node>> children;

    static const RecordTable& recordTable() {
        static const RecordTableOf<Node> table({
            {"Children", &Node::children},
        });
        return table;
    }
};

// The framework knows the game's profile only through an interface like this.
class INamed : public ISavable {
public:
    virtual std::string displayName() const = 0;
};

class Player : public SavedRecord<Player, INamed> {
public:
    // The initial value doesn't count as a change; a new player isn't dirty.
    Saved<uint8_t> rank = 1;
    Saved<std::string> name;
    Saved<Currency> favourite;
    Saved<std::shared_ptr<Scene>> scene;
    Saved<std::vector<uint8_t>> units;

    std::string displayName() const override { return name(); }
    void Validate() {
        if (rank() == 0) rank = 1;
    }

    static const RecordTable& recordTable() {
        // Validate is handed over with the table and runs after loading. The fields are written in
        // the order of this list, not in that of their tags.
        static const RecordTableOf<Player, Framing::Tagged, &Player::Validate> table({
            {11, "Rank", &Player::rank},
            {5, "PlayerName", &Player::name, CData},
            {28, "Favourite", &Player::favourite},
            {25, "Scene", &Player::scene},
            {21, "Units", &Player::units},
        });
        return table;
    }
};

// The record only fills the element it is given; the name of the element is the caller's choice.
// That is why the same helper serves all the types here.
std::string ToXml(const RecordView& record) {
    XmlElement root("R");
    record.Save(root);
    std::string xml;
    root.Write(xml);
    return xml;
}

void FromXml(const RecordRef& record, std::string_view xml) {
    XmlDocument document;
    document.LoadXml(xml);
    // The element is loaded whatever its name is. The root isn't checked at this level.
    record.Load(*document.firstChild());
}

std::vector<uint8_t> ToBytes(const RecordView& record) {
    BinarySaveStream stream;
    record.Save(stream);
    return stream.bytes();
}

void FromBytes(const RecordRef& record, const std::vector<uint8_t>& bytes) {
    BinaryLoadStream stream(bytes);
    record.Load(stream);
}

Economy MakeEconomy() {
    Economy economy;
    economy.bought = {12, 700};
    auto task = std::make_shared<Task>();
    task->name = "UU";
    task->startTime = DateTime(Engine::DateTime(2024, 3, 5, 10, 20, 30, 400, Engine::DateKind::Utc));
    task->interval = 2.5f;
    task->price = {3, Currency::Gold};
    // The missing task comes first, so its place in the list must be kept for the real task to
    // stay at index 1.
    economy.tasks = {nullptr, task};
    return economy;
}

} // namespace

TEST(SavedRecord, HasOneElementForEachFieldInXml) {
    EXPECT_EQ(ToXml(Economy()), R"(<R ><Bt Lenght="0" /><Ts Lenght="0" /></R >)");
    // A missing task is written as an element of its own, so the next one is still I1. Numbers are
    // named E and records I, each with the index, and the currency appears as its number.
    EXPECT_EQ(ToXml(MakeEconomy()),
              R"(<R ><Bt Lenght="2" ><E0 V="12" /><E1 V="700" /></Bt ><Ts Lenght="2" ><___NoData___ /><I1 >)"
              R"(<Na >UU</Na ><ST ><Y V="2024" /><MT V="3" /><D V="5" /><H V="10" /><MN V="20" /><S V="30" />)"
              R"(<MS V="400" /><P V="False" /><U V="True" /></ST ><IV V="2.5" />)"
              R"(<RP ><Count V="3" /><Currency V="1" /></RP ></I1 ></Ts ></R >)");

    Player player;
    player.name = "a]]>b";
    // "]]>" would end the CDATA section too early. It is divided between two sections: the first
    // ends after "]]" and the second begins with ">". A single missing record is just an empty
    // element.
    EXPECT_EQ(ToXml(player), R"(<R ><Rank V="1" /><PlayerName ><![CDATA[a]]]]><![CDATA[>b]]></PlayerName >)"
                             R"(<Favourite V="0" /><Scene /><Units Lenght="0" /></R >)");
}

TEST(SavedRecord, ReadsFieldsInAnyOrderByEitherName) {
    Economy economy;
    economy.bought = {1};
    // The list announces 3 tasks but has 2 elements, and the third task stays null. The interval
    // occurs under both names; the long one, which also comes last, gives the result.
    FromXml(economy,
            "<R><Ts Lenght='3'><I0><Name>x</Name><Other V='1'/><IV V='9'/><Interval V='1.5'/></I0>"
            "<___NoData___/></Ts><Unknown/></R>");
    EXPECT_EQ(economy.bought, std::vector<int32_t>{1}); // the text lacks the second one
    ASSERT_EQ(economy.tasks.size(), 3u);
    EXPECT_EQ(economy.tasks[0]->name, "x");
    EXPECT_EQ(economy.tasks[0]->interval, 1.5f);
    EXPECT_EQ(economy.tasks[1], nullptr);
    EXPECT_EQ(economy.tasks[2], nullptr);

    // Refused are a length smaller than the number of elements, a list without a length, a
    // negative length, and a length of 100 for an empty list.
    for (const char* xml : {"<R><Bt Lenght='1'><A/><A/></Bt></R>", "<R><Bt><A/></Bt></R>", "<R><Bt Lenght='-1'/></R>",
                            "<R><Bt Lenght='100'/></R>"}) {
        EXPECT_THROW(FromXml(economy, xml), Engine::Error) << xml;
    }
}

TEST(SavedRecord, IsFramedInBinary) {
    Price price{3, Currency::Gold};
    // Without tags there is no end mark either: the price is just two numbers of four bytes.
    EXPECT_EQ(ToBytes(price), (std::vector<uint8_t>{3, 0, 0, 0, 1, 0, 0, 0}));

    Economy economy;
    economy.bought = {5};
    economy.tasks = {nullptr};
    // Each field has a tag, a length of two bytes with the low byte first, and its value. The list
    // of numbers takes 4 bytes for the count and 4 for the number, so 8. The missing task is a
    // single 0, the same byte that ends a record, so it can't be told from a record without
    // fields.
    const std::vector<uint8_t> withWideLengths = {
        1, 8, 0, 1, 0, 0, 0, 5, 0, 0, 0, // one number
        6, 5, 0, 1, 0, 0, 0, 0,          // one missing task
        0,
    };
    EXPECT_EQ(ToBytes(economy), withWideLengths);

    Player player;
    player.name = "ab";
    // The same layout with lengths of one byte. The name has length 4: a mark that it is present,
    // its own length of 2, and two letters.
    const std::vector<uint8_t> withShortLengths = {
        11, 1, 1,              // rank
        5,  4, 1, 2, 'a', 'b', // name
        28, 4, 0, 0, 0,   0,   // favourite
        25, 1, 0,              // no scene
        21, 4, 0, 0, 0,   0,   // no units
        0,
    };
    EXPECT_EQ(ToBytes(player), withShortLengths);
}

// From 255 bytes on, the length of a value needs three bytes. A value of 65,536 bytes can't be written.
TEST(SavedRecord, HasLengthsOfOneOrThreeBytes) {
    struct {
        size_t units;
        // The length covers the four bytes of the count too. 250 units make 254, which fits in one
        // byte. 251 make 255, written as 0 and then 255 in two bytes, low byte first. 65,531 make
        // 65,535, the largest length possible.
        std::vector<uint8_t> length;
    } const cases[] = {{250, {254}}, {251, {0, 255, 0}}, {65'531, {0, 255, 255}}};
    for (const auto& [units, length] : cases) {
        Player player;
        player.units = std::vector<uint8_t>(units, 7);
        const std::vector<uint8_t> bytes = ToBytes(player);
        // For an empty list, the last field has a tag, a length and four bytes of count. With the
        // 0 that ends the record, that makes 7 bytes.
        const size_t start = ToBytes(Player()).size() - 7; // where the last field begins
        EXPECT_EQ(bytes[start], 21);
        EXPECT_TRUE(std::equal(length.begin(), length.end(), bytes.begin() + static_cast<std::ptrdiff_t>(start) + 1));
        // After the start come the tag, the length, the count of four bytes, the units and the
        // final 0.
        EXPECT_EQ(bytes.size(), start + 1 + length.size() + 4 + units + 1);

        Player loaded;
        FromBytes(loaded, bytes);
        EXPECT_EQ(loaded.units(), player.units());
    }

    Player player;
    player.units = std::vector<uint8_t>(65'532);
    EXPECT_THROW(ToBytes(player), Engine::OverflowError);
}

TEST(SavedRecord, SkipsUnknownFieldsAndKeepsWhatCameBeforeTheEnd) {
    // Tags 99 and 98 are unknown and are passed over by their lengths, 2 and, in the longer form
    // 0, 1, 0, 1. Tag 21 announces 40 bytes where only 3 follow, so reading stops there without an
    // error.
    std::vector<uint8_t> bytes = {99, 2, 0xAA, 0xBB, 11, 1, 7, 98, 0, 1, 0, 0xCC, 5, 3, 1, 1, 'x', 21, 40, 9, 0, 0};
    Player player;
    player.favourite = Currency::Gold;
    FromBytes(player, bytes);
    EXPECT_EQ(player.rank(), 7);
    EXPECT_EQ(player.name(), "x");
    EXPECT_EQ(player.favourite(), Currency::Gold);
    // Loading clears the mark that the assignment above had set, even though the data has no such
    // field.
    EXPECT_FALSE(player.isDirty());

    // Being cut off is forgiven only within a tagged record that has at least begun. No bytes at
    // all are an error, and so is a record without tags that ends early.
    EXPECT_THROW(FromBytes(player, {}), Engine::EndOfStream);
    Price price;
    EXPECT_THROW(FromBytes(price, {1, 0, 0, 0, 1}), Engine::EndOfStream);
}

// An array or record that is cut off must not be read partly.
TEST(SavedRecord, DropsFieldsThatAreCutOff) {
    std::vector<uint8_t> bytes = ToBytes(MakeEconomy());
    bytes.resize(bytes.size() - 4); // cuts between the count and the currency of the price
    Economy economy;
    FromBytes(economy, bytes);
    EXPECT_EQ(economy.bought.size(), 2u);
    ASSERT_EQ(economy.tasks.size(), 2u);
    EXPECT_EQ(economy.tasks[1]->interval, 2.5f);
    // The price announces 8 bytes and fewer are left, so it is dropped as a whole, although its
    // count is still there. The interval before it is complete and is kept.
    EXPECT_EQ(economy.tasks[1]->price.count, 0);

    // The tag, the length and the count take 7 bytes and the first number ends at 11, so the
    // second would need 15. The complete first number is dropped as well.
    bytes.resize(14); // cuts within the second number
    economy = {};
    FromBytes(economy, bytes);
    EXPECT_TRUE(economy.bought.empty());
}

TEST(SavedRecord, RefusesEndlessNesting) {
    std::vector<uint8_t> bytes;
    // Each round adds one level: a count of 1 in four bytes and the mark that a node follows. The
    // depth has to be limited by the loader, or such data would exhaust the stack.
    for (int i = 0; i < 100'000; ++i) bytes.insert(bytes.end(), {1, 0, 0, 0, 1});
    Node node;
    EXPECT_THROW(FromBytes(node, bytes), Engine::FormatError);
}

TEST(SavedRecord, ComesBackFromBothForms) {
    const Economy economy = MakeEconomy();
    for (const bool compactDates : {false, true}) {
        DateTime::binaryIO = compactDates;
        Economy fromXml, fromBytes;
        FromXml(fromXml, ToXml(economy));
        FromBytes(fromBytes, ToBytes(economy));
        // Both forms must give back the same values, with dates saved by fields and as one number.
        for (const Economy& loaded : {fromXml, fromBytes}) {
            EXPECT_EQ(loaded.bought, economy.bought);
            EXPECT_EQ(loaded.tasks[1]->startTime, economy.tasks[1]->startTime);
            EXPECT_EQ(loaded.tasks[1]->price.currency, Currency::Gold);
        }
        EXPECT_EQ(fromXml.tasks[0], nullptr);
        EXPECT_NE(fromBytes.tasks[0], nullptr); // the binary form has no missing records
    }
}

TEST(SavedRecord, KnowsWhetherItWasChanged) {
    Player player;
    EXPECT_FALSE(player.isDirty());
    player.rank = 1;
    // Assigning a plain value that is already there isn't a change.
    EXPECT_FALSE(player.isDirty());
    player.favourite = Currency::Cash; // assigning enumerations and records always counts as a change
    EXPECT_TRUE(player.isDirty());
    player.ClearDirty();

    player.scene = std::make_shared<Scene>();
    player.ClearDirty();
    player.scene()->percent = 0.5f;
    // ClearDirty resets the player's own mark and leaves that of the scene within it.
    // ClearDirtyAll goes down into the scene too.
    player.ClearDirty();
    EXPECT_TRUE(player.isDirty()); // because of the changed scene
    player.ClearDirtyAll();
    EXPECT_FALSE(player.isDirty());

    player.SetDirty();
    EXPECT_TRUE(player.isDirty());
    FromXml(player, "<R><Rank V='0'/></R>");
    EXPECT_EQ(player.rank(), 1); // repaired by Validate
    // Loading clears the mark set above, and the repair of the rank doesn't set it again.
    EXPECT_FALSE(player.isDirty());

    SceneList list;
    list.scenes = std::vector<Scene>(2);
    list.ClearDirtyAll();
    // The assignment reaches a record within the list, and the list as a whole must report it.
    list.scenes.Edit()[1].name = "Port";
    EXPECT_TRUE(list.isDirty());
}

TEST(SavedRecord, IsSavedThroughItsInterface) {
    Player player;
    player.name = "Ada";
    INamed& named = player;
    // The interface has no table of its own, yet the fields of the actual class are saved.
    EXPECT_EQ(ToXml(named), ToXml(player));
    // Plain text is accepted although the field is written as CDATA.
    FromXml(named, "<R><PlayerName>Bo</PlayerName></R>");
    EXPECT_EQ(named.displayName(), "Bo");
    named.SetDirty();
    EXPECT_TRUE(player.isDirty());
}

TEST(SavedRecord, RefusesATableWithASlip) {
    using Table = RecordTableOf<Price, Framing::Tagged>;
    // The table is checked when it is built: a tag used twice, a name used twice and, in a tagged
    // form, an entry without a tag are refused before anything can be saved with them.
    EXPECT_THROW(Table({{1, "A", &Price::count}, {1, "B", &Price::currency}}), Engine::InvalidOperation);
    EXPECT_THROW(Table({{1, "A", &Price::count}, {2, "A", &Price::currency}}), Engine::InvalidOperation);
    EXPECT_THROW(Table({{1, "A", &Price::count}, {"B", &Price::currency}}), Engine::InvalidOperation);
    // The table leaves out setAsActive. Without this check, the value of a forgotten field would
    // be lost at each save.
    EXPECT_THROW(RecordTableOf<Scene>({{"Name", &Scene::name}, {"Percent", &Scene::percent}}), Engine::InvalidOperation)
        << "a field that isn't saved";
}
