// Tests the tables with the catalogue's numbers.
#include "content/catalogue/Table.h"

#include <gtest/gtest.h>

#include "content/catalogue/Balance.h"
#include "content/catalogue/Ids.h"

using namespace Olvex::Content;
using Olvex::Framework::Managers::CurrencyType;
using Olvex::Framework::Managers::Price;

namespace {

// Checks how tables with tabs between their cells are read and how mistakes in them are reported,
// then fixes some database ids and prices. Tabbed lets the tests write bars for tabs, and
// ComplaintAbout reads each cell of a small table and returns the message of the first ParseError,
// or an empty text if there is none. Side serves as an example of a column that allows a few
// names.
enum class Side { Left, Right };
// The names stand in the order of the enum, because a name's position gives its value: "Right" is
// at index 1, like Side::Right.
constexpr std::string_view SideNames[] = {"Left", "Right"};

std::string Tabbed(std::string text) {
    std::ranges::replace(text, '|', '\t');
    return text;
}

// The error message for a table when all its cells are read.
std::string ComplaintAbout(const std::string& rows, const std::string& head = "Id|Rate|Side|Price|Sold\n") {
    // The table is built inside the try block, so that mistakes in the head line are caught like
    // those in the cells.
    try {
        for (const Table::Row& row : Table("Guns.tsv", Tabbed(head + rows))) {
            row.Get<uint8_t>("Id");
            row.List<float>("Rate");
            row.OneOf<Side>("Side", SideNames);
            // Find takes a dash for no price, where Get would throw, but a price that is written
            // wrongly is an error for both.
            row.Find<Price>("Price");
            row.Get<bool>("Sold");
        }
    } catch (const Engine::ParseError& error) {
        return error.what();
    }
    return "";
}

} // namespace

TEST(Table, ReadsCellsByTheNamesOfTheirColumns) {
    // The text mixes an empty line with a last row that has no line break, and still gives two
    // rows. A dash stands for an empty list or for no price.
    const Table table("Guns.tsv",
                      Tabbed("Id|Side|Rates|Price|Name\r\n7|Right|0.5, -2|30 Gold|Old gun\r\n\r\n9|Left|-|-|x"));
    ASSERT_EQ(table.size(), 2u);
    const Table::Row& row = table.at("7");
    EXPECT_EQ(row.Get<int>("Id"), 7);
    EXPECT_EQ(row.OneOf<Side>("Side", SideNames), Side::Right);
    EXPECT_EQ(row.OneOf<int>("Side", {{"Left", -1}, {"Right", 5}}), 5);
    EXPECT_EQ(row.List<float>("Rates"), (std::vector{0.5f, -2.0f}));
    EXPECT_EQ(row.Get<Price>("Price"), (Price{30, CurrencyType::Gold}));
    EXPECT_EQ(row.Get<std::string>("Name"), "Old gun");
    EXPECT_TRUE(table.at("9").List<float>("Rates").empty());
    EXPECT_FALSE(table.at("9").Find<Price>("Price"));
    EXPECT_THROW(table.at("9").Get<Price>("Price"), Engine::ParseError);
    EXPECT_THROW(table.at("8"), Engine::ParseError);
}

TEST(Table, NamesFileLineAndColumnOfWhatIsWrong) {
    const std::string sound = "1|2|Left|5 Cash|yes\n\n"; // empty lines are counted, too
    // Columns count from 1, and a missing cell is reported where it should stand: after four cells
    // that is column 5. The id 01 clashes with the 1 of the sound row, so ids are compared as
    // numbers, not by their spelling.
    const std::pair<std::string, std::string> cases[] = {
        {"2|2|Left|5 Cash", "a cell is missing (line 4, column 5)"},
        {"2||Left|5 Cash|no", "a cell is missing (line 4, column 2)"},
        {"2|2|Left|5 Cash|", "a cell is missing (line 4, column 5)"},
        {"2", "a cell is missing (line 4, column 2)"},
        {"2|2|Left|5 Cash|no|no", "a cell too many (line 4, column 6)"},
        {"01|2|Left|5 Cash|no", "the id \"01\" is there already (line 4, column 1)"},
        {"256|2|Left|5 Cash|no", "Id: \"256\" is not a whole number from 0 to 255 (line 4, column 1)"},
        {"2|1,5|Left|5 Cash|no", "Rate: \"1,5\" is not a number (line 4, column 2)"},
        {"2|1, nan|Left|5 Cash|no", "Rate: \"nan\" is not a number (line 4, column 2)"},
        {"2|2|left|5 Cash|no", "Side: \"left\" is unknown (line 4, column 3)"},
        {"2|2|Left|5|no", "Price: \"5\" is not a count of Cash or Gold (line 4, column 4)"},
        {"2|2|Left|-5 Gold|no", "Price: \"-5 Gold\" is not a count of Cash or Gold (line 4, column 4)"},
        {"2|2|Left|5 Cash|1", "Sold: \"1\" is not yes or no (line 4, column 5)"},
    };
    EXPECT_EQ(ComplaintAbout(sound), "");
    for (const auto& [row, complaint] : cases) EXPECT_EQ(ComplaintAbout(sound + row), "Guns.tsv: " + complaint);

    // The missing column is reported behind the last one there is, so a head of two names gives
    // column 3.
    EXPECT_EQ(ComplaintAbout("1|2", "Id|Speed\n"), "Guns.tsv: the column \"Rate\" is missing (line 1, column 3)");
    EXPECT_EQ(ComplaintAbout("", "Id|Rate|Rate\n"),
              "Guns.tsv: the column \"Rate\" is there already (line 1, column 3)");
    EXPECT_EQ(ComplaintAbout("", ""), "Guns.tsv: the head line is missing (line 1, column 1)");
}

// The ids are stored in saves.
TEST(DatabaseIds, NeverChange) {
    // Each kind adds its own thousands to the id of the row, so unit 9 becomes 1009 and weapon 51
    // becomes 4051. A unit with the row id 1009 would end up at 2009, in the range of another
    // kind.
    EXPECT_EQ(DatabaseId(Kind::Unit, 9), 1009);
    EXPECT_EQ(DatabaseId(Kind::Weapon, 51), 4051);
    EXPECT_EQ(DatabaseId(Single::Dogtags), 15);
    EXPECT_THROW(DatabaseId(Kind::Unit, 1009), Engine::OutOfRange) << "that of an ability";
}

TEST(Balance, PricesAreRound) {
    for (const auto& [x, cash] : {std::pair{5, 1'150}, {10, 2'050}, {18, 4'220}, {55, 25'900}, {70, 40'150}}) {
        EXPECT_EQ(Balance::Step(x).price, (Price{cash, CurrencyType::Cash})) << x;
    }
    EXPECT_EQ(Balance::Step(10).duration, 10);
    EXPECT_EQ(Balance::BuyPrice(4, CurrencyType::Cash), (Price{2'000, CurrencyType::Cash}));
    EXPECT_EQ(Balance::BuyPrice(19, CurrencyType::Gold), (Price{190, CurrencyType::Gold}));
}
