// Tests the player's public record, which other players also get.
#include "game/state/player/UserData.h"

#include <gtest/gtest.h>

#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "tests/game/state/Bytes.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::SaveUtil;
using Zub::Service::LeagueId;

namespace {

// Builds players with known values and checks the exact bytes they are written as, and what comes
// back from bytes and from XML. BytesOf writes a record, Field lays out one expected numbered
// field, and LoadBytes reads such text into a record. Further tests cover what loading repairs,
// what a copy shares with its source, how long a portrait lives, and how a deck pairs its cards
// with their counts.
const std::string Long = "0000000000000000";
const std::string Int = "00000000";

// 258 is 0x0102, so its two bytes differ and show their order. Card 40 is added before its count
// is set, because a deck ignores the count of a card that it lacks.
std::shared_ptr<UserData> MakePlayer(const std::string& name = "Sara") {
    auto player = UserData::CreateUserData();
    player->userId = "u1";
    player->playerName = name;
    player->xp = 258;
    player->medals = -1;
    player->rank = 3;
    player->selectedUnits = std::vector<uint8_t>{1, 2, 0, 0, 0, 0, 0, 9};
    player->warcardDeck()->Add(40);
    player->warcardDeck()->SetCount(40, 2);
    player->warcardDeck()->buddyCards = std::vector<std::string>{"u2", ""};
    player->currentLeague = LeagueId{19};
    player->lastRankReward = 258;
    return player;
}

} // namespace

TEST(UserData, HasFixedBytes) {
    const auto player = MakePlayer();
    const std::string deck =
        Field(1, "01000000 28") + Field(3, "01000000 02") + Field(2, "02000000 01027532 0100") + "00";
    const std::string bytes = BytesOf(*player);
    // Numbers are written low byte first: the xp of 258 gives 02 01 and six zero bytes. A text is
    // a 01, its length and its characters, so "Sara" gives 01 04 53617261.
    EXPECT_EQ(bytes, "01" + Field(1, "01") + Field(2, Int) + Field(3, "01 02 7531") + Field(4, "00") +
                         Field(5, "01 04 53617261") + Field(6, "01 00") + Field(7, "0201000000000000") +
                         Field(8, "FFFFFFFF") + Field(9, Int) + Field(10, "00") + Field(11, "03") + Field(12, "01") +
                         Field(13, "00") + Field(14, "00") + Field(15, "00") + Field(16, "00") + Field(17, "00") +
                         Field(18, "00") + Field(19, "00") + Field(20, "00") + Field(21, "08000000 0102000000000009") +
                         Field(23, Int) + Field(24, Int) + Field(25, "01" + deck) + Field(26, Long) + Field(27, "00") +
                         Field(28, "13000000") + Field(29, "0201") + Field(30, "00") + Field(31, Int) +
                         Field(32, "00") + Field(33, Int) + "00")
        << OnlyNewFields;

    UserData fromBytes, fromXml;
    LoadBytes(fromBytes, bytes);
    SaveUtil::LoadFromXmlContent(fromXml, SaveUtil::SaveToXmlContent(*player));
    // Writing again what was read compares all written fields at once.
    EXPECT_EQ(BytesOf(fromBytes), bytes);
    EXPECT_EQ(BytesOf(fromXml), bytes);
}

// Players choose their names, and may manipulate their data.
TEST(UserData, TakesAnyName) {
    // Among them are the end of a CDATA section, markup, letters of more than one byte, 300
    // characters, whose length does not fit in one byte, and spaces at both ends.
    const std::string names[] = {"]]>", "<b>&amp;\"'", "]]]]><![CDATA[>", "مبارز ۱۲", std::string(300, 'x'), " a\tb "};
    for (const std::string& name : names) {
        const auto player = MakePlayer(name);
        player->squadName = name;
        UserData fromBytes, fromXml;
        LoadBytes(fromBytes, BytesOf(*player));
        SaveUtil::LoadFromXmlContent(fromXml, SaveUtil::SaveToXmlContent(*player));
        for (const UserData* loaded : {&fromBytes, &fromXml}) {
            EXPECT_EQ(loaded->playerName(), name);
            EXPECT_EQ(loaded->squadName(), name);
            EXPECT_EQ(loaded->xp(), 258);
        }
    }
}

TEST(UserData, RepairsWhatItLoads) {
    UserData player;
    // The order differs from the written one, and the numbers 22 and 34, which are not written at
    // all, are passed over. The last field, 9, announces 4 bytes but has only 2, so its value
    // stays 0.
    LoadBytes(player, "01" + Field(22, Int) + Field(21, "02000000 0507") + Field(25, "00") + Field(12, "00") +
                          Field(5, "01 00") + Field(34, "01") + Field(8, "07000000") + "09 04 0000");
    EXPECT_EQ(player.selectedUnits(), (std::vector<uint8_t>{5, 7, 0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(player.selectedCharacter(), 1);
    EXPECT_EQ(player.medals(), 7);
    EXPECT_EQ(player.squadPoints(), 0) << "cut off";
    ASSERT_NE(player.warcardDeck(), nullptr);
    EXPECT_TRUE(player.isDirty()) << "a new deck is still to be saved";

    // The empty name was replaced by a random number from 3450 to 847644, a space and a word.
    const size_t space = player.playerName().find(' ');
    ASSERT_NE(space, std::string::npos);
    const int number = std::stoi(player.playerName().substr(0, space));
    EXPECT_GE(number, 3450);
    EXPECT_LT(number, 847'645);
    EXPECT_EQ(player.playerName().substr(space + 1), UserData::Fighter());
    EXPECT_EQ(UserData::Fighter(), "ﺯﺭﺎﺒﻣ") << "as it is drawn, from left to right";
}

TEST(UserData, IsCopiedButForTheDeck) {
    const auto player = MakePlayer();
    player->info = UserInfo::CreateUserInfo();
    player->setOnline(true);
    UserData copy = player->CloneCopy();
    EXPECT_EQ(copy.info, nullptr);
    EXPECT_FALSE(copy.isOnline());
    copy.selectedUnits.Edit()[0] = 33;
    EXPECT_EQ(player->selectedUnits()[0], 1);
    // The card had a count of 2, so the 0 in the original shows that both records hold the same
    // deck.
    copy.warcardDeck()->Remove(40);
    EXPECT_EQ(player->warcardDeck()->GetCount(40), 0);
}

TEST(UserData, KeepsPortraits) {
    UserData player;
    const auto picture = Engine::Assets::Create<Engine::Texture>(64, 32);
    player.SetIcon(1, picture);
    const Engine::Ref<Engine::Sprite> icon = player.GetIcon(1);
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->area.size(), Engine::Vector2(64, 32));
    EXPECT_FALSE(player.GetIcon(0));

    UserData row;
    row.CopyIcons(player);
    // The player gives up his hold here, but the row still has one. When the row is emptied too,
    // the sprite and its texture are destroyed, and the references to them turn false.
    player = UserData();
    EXPECT_TRUE(row.GetIcon(1)) << "somebody still shows it";
    row = UserData();
    EXPECT_FALSE(icon);
    EXPECT_FALSE(picture);
}

TEST(WarcardDeckData, CountsOnlyWhatItHas) {
    WarcardDeckData deck;
    // Counts belong to cards by position: card 12 has 5, while the first 40, at position 1, is
    // beyond the end of the counts.
    deck.warcards = std::vector<uint8_t>{12, 40, 40};
    deck.cardsCount = std::vector<uint8_t>{5};
    EXPECT_EQ(deck.GetCount(12), 5);
    EXPECT_EQ(deck.GetCount(40), 0) << "a short list";
    EXPECT_EQ(deck.GetCount(41), 0);
    deck.SetCount(41, 9);
    deck.SetCount(40, 3);
    EXPECT_EQ(deck.cardsCount(), (std::vector<uint8_t>{5, 3}));
    // Just the first 40 becomes 0. Taking the entry out would shift the later cards away from
    // their counts.
    deck.Remove(40);
    EXPECT_EQ(deck.warcards(), (std::vector<uint8_t>{12, 0, 40}));
}
