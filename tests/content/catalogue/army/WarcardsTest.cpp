// Tests the warcards in the catalogue: draws, packs, the deck and descriptions.
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/state/player/WarcardDeckData.h"
#include "tests/content/catalogue/army/Army.h"

using namespace Olvex::Game;
using enum WarcardNames;

namespace {

using Ids = std::vector<uint8_t>;

// Decks, records and ignore lists hold cards as bytes, so the enumeration has to be converted for
// them.
uint8_t Id(WarcardNames name) { return static_cast<uint8_t>(name); }

// Records how it was played.
class NotingCard : public WarcardEntity {
public:
    std::vector<float> powers;
    std::string announced;

    // Handler for the event of played cards; it notes the card's name and whose side played it.
    void Announced(WarcardEntity& card, bool player) { announced += card.name + (player ? " own; " : " theirs; "); }

protected:
    // Replaces the card's effect, so that playing it leaves nothing behind but its power.
    void DoTheJob(bool, float power) override { powers.push_back(power); }
};

class WarcardsTest : public Army {
protected:
    // Enough that the tolerances below are at least three standard deviations. With 426 big
    // medikits expected the deviation is about 19.5, and 60 are allowed. A smaller number would
    // need wider limits.
    static constexpr int Draws = 4'000;

    template <class Draw>
    static std::map<WarcardNames, int> Tally(const Draw& draw) {
        std::map<WarcardNames, int> drawn;
        for (int i = 0; i < Draws; ++i) ++drawn[draw()->cardId];
        return drawn;
    }
    // Finds out which cards can come up by drawing many times; a name is missing when its card was
    // not drawn once.
    static std::set<WarcardNames> GoldUnder(float ceiling, const Ids& ignores = {}) {
        std::set<WarcardNames> names;
        for (const auto& each :
             Tally([&] { return cards().GetRandomWarcard(WarcardType::Gold, ceiling, false, ignores); })) {
            names.insert(each.first);
        }
        return names;
    }

    static BuddyCardEntity& buddy(size_t index) { return *cards().buddyCards().at(index); }
    // An owner together with a count of 1 is a card ready to play. An owner with a count of 0 is
    // one that was already played.
    static void Receive(size_t index, const std::string& owner) {
        buddy(index).setUserId(owner);
        buddy(index).setCount(1);
    }
};

} // namespace

TEST_F(WarcardsTest, ThePlayerHas255OfACardAtMost) {
    WarcardEntity& decoy = card(Decoy);
    // In a byte 300 would wrap to 44, so the count has to be limited before it is stored.
    decoy.setCount(300);
    EXPECT_EQ(decoy.count(), 255);
    decoy.setCount(250);
    // A negative amount is ignored, not subtracted.
    decoy.Add(-3);
    EXPECT_EQ(decoy.count(), 250);
    // Added as plain integers, 250 + INT_MAX would overflow; the result still has to be the limit.
    decoy.Add(INT_MAX);
    EXPECT_EQ(decoy.count(), 255);
    card(AmmoBox).Add(2);
    card(Airstrike).Add(1);
    // The limit holds for a single card, not for the sum: 255 decoys and 2 ammo boxes. The
    // airstrike is gold and stays out.
    EXPECT_EQ(cards().GetWarcardCount(WarcardType::Bronze), 257);
    EXPECT_EQ(cards().GetWarcardCount(WarcardType::Player), 0);
}

TEST_F(WarcardsTest, DrawsFollowTheAbundanceOrGoAgainstIt) {
    auto drawn = Tally([] { return cards().GetRandomWarcard(WarcardType::Gold); });
    EXPECT_NEAR(drawn[BigMedikit], Draws * 60.0 / 563, 60);
    EXPECT_NEAR(drawn[Airstrike], Draws * 5.0 / 563, 20);
    drawn = Tally([] { return cards().GetRandomWarcard(WarcardType::Gold, Warcards::AnyAbundance, true); });
    // Against the abundance the weights turn round: 60 becomes 45 and 5 becomes 100, each pair
    // adding up to 105. The rare airstrike is now drawn more often than the big medikit.
    EXPECT_NEAR(drawn[BigMedikit], Draws * 45.0 / 1'117, 40);
    EXPECT_NEAR(drawn[Airstrike], Draws * 100.0 / 1'117, 60);

    std::map<WarcardType, int> tiers;
    for (const auto& [name, count] : Tally([] { return cards().GetRandomWarcard(); })) tiers[card(name).type] += count;
    EXPECT_EQ(tiers.size(), 3u);
    EXPECT_NEAR(tiers[WarcardType::Bronze], Draws * 0.5, 100);
    EXPECT_NEAR(tiers[WarcardType::Gold], Draws * 0.2, 100);

    // Buddy cards can't be drawn at random. The caller gets a bronze card instead of null, and a
    // complaint is logged.
    EXPECT_EQ(cards().GetRandomWarcard(WarcardType::Buddy)->type, WarcardType::Bronze);
    EXPECT_EQ(TakeComplaints(), "Invalid WarcardType, can not generate random buddy warcard!; ");
}

TEST_F(WarcardsTest, ACeilingRisesUntilThreeCardsLieUnderIt) {
    EXPECT_EQ(GoldUnder(10), (std::set{Airstrike, WarcardNames::Buddy, SwiftImmortality}));
    // Without the airstrike two cards are left under 10, so the ceiling rises until the rocket
    // makes a third.
    EXPECT_EQ(GoldUnder(10, {Id(Airstrike)}), (std::set{WarcardNames::Buddy, SwiftImmortality, MrBigRocket}));

    Ids all;
    for (const auto& each : cards().GetCards(WarcardType::Gold)) all.push_back(each->cardNumber());
    // Ignoring the whole tier must still give a card and must not search for ever.
    EXPECT_EQ(GoldUnder(10, all), std::set{SwiftImmortality}) << "the last one";
    std::erase(all, Id(Sabotage));
    // If a single card is left, the ceiling can't gather three, and that one is drawn each time.
    EXPECT_EQ(GoldUnder(10, all), std::set{Sabotage});
}

TEST_F(WarcardsTest, APackGivesItsSureCardsAndOthers) {
    int golden = 0;
    for (int i = 0; i < 40; ++i) {
        const Warcards::Cards pack = cards().OpenPack(cards().silverPack);
        ASSERT_EQ(pack.size(), 5u);
        // Exactly two are silver, so the other three are drawn from bronze and gold. In 40 packs
        // that makes 120 cards, about half of them gold.
        EXPECT_EQ(std::ranges::count(pack, WarcardType::Silver, &WarcardEntity::type), 2);
        golden += static_cast<int>(std::ranges::count(pack, WarcardType::Gold, &WarcardEntity::type));
    }
    EXPECT_NEAR(golden, 60, 20);
    // Opening a pack also adds its cards to what the player owns.
    EXPECT_EQ(cards().GetWarcardCount(WarcardType::Gold), golden);
    EXPECT_EQ(cards().GetWarcardCount(WarcardType::Bronze), 120 - golden);
    EXPECT_EQ(cards().silverPack.uiName(), "Silver Card Pack");
}

TEST_F(WarcardsTest, TwoSlotsOfTheDeckHaveToBeBought) {
    // The slot may be filled before it is paid for, but without VIP its card doesn't count, and
    // neither does the buddy card.
    cards().SetDeckSlot(Warcards::VIPCardIndex, Id(Freeze));
    cards().SetDeckBuddycard(Id(BuddyCard1));
    EXPECT_FALSE(cards().hasAnyCardInDeck());
    for (const int slot : {0, 1, 2}) {
        ASSERT_EQ(cards().GetEmptyDeckSlot(), slot);
        cards().SetDeckSlot(slot, Id(Decoy));
    }
    EXPECT_FALSE(cards().hasEmptyDeckSlot());
    EXPECT_EQ(cards().deckCount(), 3);

    SetRank(20);
    ValuePackEntity::instance()->setCount(1);
    // The slot of the value pack is now offered as empty. It stays empty, so the fourth card
    // counted below is the one that waited in the VIP slot.
    EXPECT_EQ(cards().GetEmptyDeckSlot(), Warcards::ValuePackCardIndex);
    database().BuyVIP(3'600);
    EXPECT_EQ(cards().deckCount(), 4);
    EXPECT_THROW(cards().SetDeckSlot(8, Id(Decoy)), Engine::OutOfRange);
}

TEST_F(WarcardsTest, TheDeckIsStoredAsItsCodeWithoutUnknownCards) {
    // One byte for each slot, the lowest first: 0x0C is 12 in the first slot and 0x1C is 28 in the
    // second. Unknown ids become 0 without moving the cards behind them.
    cards().UpdateDeck(static_cast<int64_t>(0xC8'4D'02'00'1C'12'1C'0C)); // there are no cards with the ids 200 and 18
    EXPECT_EQ(cards().GetDeckCopy(), (Ids{12, 28, 28, 2, 77}));
    // Takes out one copy: the second slot is emptied, while the other decoy stays in the fourth.
    cards().RemoveFromDeck(card(Decoy));
    Restart();
    EXPECT_EQ(cards().GetDeckCode(), 0x00'4D'02'00'1C'00'00'0C);
    // The code is saved in parts; this attribute holds its lower 32 bits, the first four slots.
    EXPECT_EQ(cards().GetAttributeAsInt("DP1", 0), 0x1C'00'00'0C);
    EXPECT_EQ(cards().GetDeckCount(card(Decoy)), 1);
    EXPECT_FALSE(cards().isDeckBuddycardEmpty());

    database().ClearAllData();
    EXPECT_FALSE(cards().IsInDeck(card(Airstrike))) << "it is the economy's";
}

TEST_F(WarcardsTest, OwnedCardsTravelInThePlayersRecord) {
    card(Freeze).setCount(2);
    card(Airstrike).setCount(7);
    cards().playerCard()->setCount(1);
    Receive(1, "mate");
    // An owner without a count: the card was played, so the record leaves its place empty. The
    // player's own card isn't recorded either.
    buddy(2).setUserId("played");
    WarcardDeckData record;
    cards().SaveDeck(record);
    EXPECT_EQ(record.warcards(), (Ids{12, 42}));
    EXPECT_EQ(record.cardsCount(), (Ids{7, 2}));
    EXPECT_EQ(record.buddyCards(), (std::vector<std::string>{"", "mate", "", "", "", "", "", "", "", ""}));

    database().ClearAllData();
    card(Decoy).setCount(4);
    Receive(0, "stranger");
    // The record replaces what is there instead of adding to it: the decoys and the stranger's
    // card have to be gone afterwards.
    cards().UpdateDeck(record);
    WarcardDeckData again;
    cards().SaveDeck(again);
    EXPECT_EQ(again.warcards(), record.warcards());
    EXPECT_EQ(again.cardsCount(), record.cardsCount());
    EXPECT_EQ(again.buddyCards(), record.buddyCards());

    record.cardsCount = Ids{};
    record.buddyCards = std::vector<std::string>{"other"};
    cards().UpdateDeck(record);
    EXPECT_EQ(card(Airstrike).count(), 7) << "a record without counts says nothing of them";
    // A list of buddies does count when it is short: places beyond its end are emptied, so the
    // mate's card disappears.
    EXPECT_EQ(buddy(0).userId() + "," + buddy(1).userId(), "other,");
}

TEST_F(WarcardsTest, AMateLendsOnlyOneCard) {
    buddy(0).setUserId("mate"); // this card was played already
    for (const size_t index : {1, 3}) Receive(index, "mate");
    Receive(2, "other");
    SetRank(9);
    Pass(0);
    std::string owners;
    for (size_t i = 0; i < 4; ++i) owners += buddy(i).userId() + ",";
    // The played card doesn't use up the mate's loan, so his first ready one stays and the second
    // is taken away.
    EXPECT_EQ(owners, "mate,mate,other,,");
    EXPECT_EQ(buddy(1).uiDesc(), "") << "he is in no squad of the player's";

    player().playerName = "Nima";
    cards().playerCard()->setUserId("somebody");
    // The player's card belongs to the profile's user, whatever owner is written to it.
    EXPECT_EQ(cards().playerCard()->userId(), profile().userId());
    EXPECT_EQ(cards().playerCard()->uiDesc(), "Nima joins the battle and fights at your side.");
}

TEST_F(WarcardsTest, APlayedCardLeavesTheDeckOfItsSide) {
    auto& noting = cards().object().MakeChild("Freeze_G").Add<NotingCard>();
    noting.SetDatabase(&database());
    // Shares the id of the real card, so playing it takes a Freeze out of the deck.
    noting.cardId = Freeze;
    EXPECT_EQ(noting.uiName(), "Freeze");
    GameEvents::warcardExecuted.Add(&noting, &NotingCard::Announced);
    BattleManager::battleEnable = true;
    SetRank(35);
    for (const int slot : {0, 2}) cards().SetDeckSlot(slot, Id(Freeze));

    noting.Execute(false);
    MeetOpponent(140).warcardDeck()->warcards = Ids{12, 42, 42};
    noting.Execute(false);
    // One copy leaves for each play, the first one found; the second 42 stays where it was.
    EXPECT_EQ(GameBoard::opponent()->warcardDeck()->warcards(), (Ids{12, 0, 42}));
    // Plays by the opponent don't count towards the player's own use of the card.
    EXPECT_EQ(noting.executeCount(), 0);

    noting.Execute(true);
    // Slot 0 is emptied and slot 2 keeps its card: 42 is 0x2A, in the third byte.
    EXPECT_EQ(cards().GetDeckCode(), 0x2A'00'00);
    EXPECT_EQ(info().stats.warcardsPlayed(), 1);
    // Power is the rank of the side that plays, divided by 70 and at most 1: 140 gives 1, and the
    // player's 35 gives 0.5. Before an opponent is met, 15 / 70 applies.
    EXPECT_EQ(noting.powers, (std::vector{15.0f / 70, 1.0f, 0.5f}));
    EXPECT_EQ(noting.announced, "Freeze theirs; Freeze theirs; Freeze own; ");
}

TEST_F(WarcardsTest, TheFavouriteIsTheOrdinaryCardPlayedMost) {
    buddy(0).setExecuteCount(9);
    // Buddy cards are left out even with nine plays, and 0 stands for no favourite.
    EXPECT_EQ(cards().GetFavoriteId(), 0);
    card(Plague).Execute(true);
    card(Decoy).Execute(true);
    EXPECT_EQ(cards().GetFavoriteId(), Id(Decoy));
}

TEST_F(WarcardsTest, DescriptionsGiveTheValuesAtThePlayersRank) {
    // The first and last ranks show the ends of the ranges, 33 and 35 values between them. A
    // no-break space keeps some numbers together with their unit, so the words searched for must
    // contain it as well.
    const struct {
        WarcardNames card;
        int rank;
        const char* words;
    } cases[] = {
        {Medikit, 1, "Restores 25% of"},
        {HealingStorm, 70, "Restores 40% of"},
        {HealthierMyself, 35, "by 30% and"},
        {Sickness, 70, "have 25% less"},
        {Supersoldiers, 70, "next 25s have 40% more"},
        {VehicleUpgrade, 1, "next 25s have 25% more"},
        {Freeze, 70, "for 15s."},
        {HeadshotInsurance, 70, "For 15\u00A0seconds,"},
        {ParalyzeThese, 33, "for 12.4\u00A0seconds."},
    };
    for (const auto& c : cases) {
        SetRank(c.rank);
        EXPECT_NE(card(c.card).uiDesc().find(c.words), std::string::npos) << card(c.card).uiDesc();
    }
    // A brace left over would be a placeholder that got no value. This covers the cards without a
    // row above too.
    for (const auto& each : cards().allCards()) EXPECT_EQ(each->uiDesc().find('{'), std::string::npos) << each->name;
}

TEST_F(WarcardsTest, DescriptionsAreBrokenIntoLinesFromRightToLeft) {
    EXPECT_EQ(card(Airstrike).uiDesc().find('\n'), std::string::npos);
    Olvex::Framework::Localization::setSelectedLanguage(Olvex::Framework::Language::Persian);
    // At least three lines are expected from right to left, where the same description has no
    // break before the language changes.
    EXPECT_GE(std::ranges::count(card(Airstrike).uiDesc(), '\n'), 2);
}
