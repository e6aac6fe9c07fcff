// Tests the shooting range of the menu.
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "framework/text/Format.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/hud/controls/HumanTarget.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/skirmish/SkirmishPage.h"
#include "game/menus/skirmish/SkirmishWidgets.h"
#include "game/menus/store/StorePage.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/items/WarcardInfo.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;

namespace {

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
// Casting to a reference throws if the page is of another type, so a wrong page ends the test at
// once instead of giving a null pointer.
SkirmishPage& Page() { return dynamic_cast<SkirmishPage&>(*Menu().skirmish); }
Skirmishes& Stock() { return *Skirmishes::instance(); }
int64_t Xp() { return SaveGame::profile().player()->xp(); }
int64_t Owned(CurrencyType currency) { return GameDatabase::instance()->GetCurrencyCount(currency); }

// Counts only the targets that died by a shot. One that was knocked down at the end of the fire is
// dead too, but its last hit has no shooter. isDead() comes first, so the last hit is read only
// for dead targets.
int CountShotDown() {
    return static_cast<int>(std::ranges::count_if(Page().scene->targets, [](const Ref<HumanTarget>& target) {
        return target->health->isDead() && target->health->lastHit()->shooter;
    }));
}

template <class Base>
class OnTheRange : public Base {
protected:
    using Base::game;
    using Base::player;

    OnTheRange() { player.patience = 30; }

    // The slots are set after the menu has opened. Clear() comes first, so that the run begins
    // with exactly the given number.
    void Enlist(const Veteran& veteran, int slots) {
        game.Prepare(veteran);
        game.OpenMenu();
        Stock().Clear();
        Stock().SetCount(slots);
    }

    // Needs both conditions: the slots must be used up, and the page must let the player leave,
    // which it refuses while the run is going on.
    void WaitForRewards() {
        player.WaitUntil([&] { return Stock().count() == 0 && Page().AllowBack(); }, "the run is over");
    }
};

using SkirmishTour = OnTheRange<GameTour>;
TOUR(SkirmishTour);
using Skirmish = OnTheRange<GameTest>;

} // namespace

TEST_P(SkirmishTour, AFullRun) {
    Enlist({.rank = 40, .hasArmy = true}, 5);
    player.Look("Way");
    player.Tap("Skirmish");
    player.WaitUntil([] { return CountShotDown() == 2; }, "two targets are down");
    player.Look("Range");
    WaitForRewards();
    player.Wait(1);
    player.Look("Rewards");
}

TEST_F(Skirmish, NeedsItsRank) {
    Enlist({.rank = 4}, 5);
    player.Look("Locked");
    EXPECT_TRUE(player.Sees("Skirmish/Lock"));
    EXPECT_FALSE(player.CanTap("Skirmish"));
}

TEST_F(Skirmish, NeedsASlotWhichHalfAnHourFills) {
    Enlist({.rank = 5}, 0);
    player.Wait(0.1);
    EXPECT_FALSE(player.CanTap("Skirmish"));
    // Half an hour is 1,800 seconds; the extra one puts the sleep safely past it.
    game.Sleep(1'801);
    player.WaitUntil([&] { return player.Read("Skirmish/Count") == "(1)"; }, "a slot is filled");
    EXPECT_TRUE(player.CanTap("Skirmish"));
}

TEST_F(Skirmish, ThreeSlotsPayThreeTimesAndNoBonus) {
    Enlist({.rank = 10}, 3);
    const int64_t xpBefore = Xp();
    player.Tap("Skirmish");
    player.Wait(2.5);
    // Pressed in the middle of the run, when the page has to ignore it and stay open.
    player.PressBack();
    EXPECT_TRUE(Page().isInStack());
    WaitForRewards();
    EXPECT_EQ(CountShotDown(), 3);

    const int64_t xp = Xp() - xpBefore, cash = Owned(CurrencyType::Cash);
    EXPECT_TRUE(xp % 3 == 0 && xp >= 3 * 800 && xp <= 3 * 2'400) << xp;
    EXPECT_TRUE(cash % 3 == 0 && cash >= 3 * 400 && cash <= 3 * 1'400) << cash;
    EXPECT_EQ(Page().rewards[0]->value->text(), Framework::Format::ConvertPrice(xp));
    EXPECT_EQ(Page().rewards[1]->value->text(), Framework::Format::ConvertPrice(cash));
    EXPECT_FALSE(Page().rewards[2]->object().active());
    player.Wait(1);
    player.Look("Two rewards");

    player.Tap("Again"); // he hasn't enough gold for this
    player.Tap(Texts::No());
    player.Tap("Continue");
    EXPECT_EQ(Stock().count(), 0);
    EXPECT_TRUE(Menu().isAtRestOn(Menu().startPage.get()));
}

TEST_F(Skirmish, WhoFetchesGoldForAnotherRunComesBackToIt) {
    // A new run costs 10 gold, so 9 is just too little and the game has to offer the store.
    Enlist({.rank = 10, .gold = 9}, 1);
    player.Tap("Skirmish");
    WaitForRewards();
    player.Tap("Again");
    player.Tap(Texts::Yes());
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().store.get()); }, "the store is open");
    GameDatabase::instance()->AddCurrency(CurrencyType::Gold, 60, GameDatabase::CurrencyChangeType::Purchase);
    player.Tap("Store page/Back");
    player.Tap("Again");
    WaitForRewards();
    // The renewed run must be a full one of five, although the first had a single slot.
    EXPECT_GE(CountShotDown(), 5);
}

TEST_F(Skirmish, GoldBuysAFullRunWithItsBonusOnce) {
    Enlist({.rank = 10, .gold = 100}, 1);
    player.Tap("Skirmish");
    WaitForRewards();
    player.Tap("Again");
    // Acts as a second tap. The run costs 10, so 90 of the 100 must be left; 80 would mean that it
    // was paid twice.
    Page().TryAgain();
    EXPECT_EQ(Owned(CurrencyType::Gold), 90);
    WaitForRewards();
    EXPECT_GE(CountShotDown(), 5);
    EXPECT_TRUE(Page().rewards[2]->value->object().active());
}

TEST_F(Skirmish, ASecondTapOnTheWayOutDoesNotAskWhetherToQuit) {
    Enlist({.rank = 10}, 1);
    player.Tap("Skirmish");
    WaitForRewards();
    player.Wait(1);
    // The place is noted before the first tap, because the second one has to hit the same point
    // even if the button has gone by then.
    const Vector2 point = player.Find("Continue").value();
    player.Tap("Continue");
    player.TapAt(point);
    player.Wait(1);
    EXPECT_TRUE(Menu().isAtRestOn(Menu().startPage.get()));
}

TEST_F(Skirmish, ATargetThatOutlastsTheFireIsKnockedDown) {
    Enlist({.rank = 10}, 1);
    // On this layer the targets are passed over by the rays of the shots, so the fire can't hurt
    // them and the run has to end in another way.
    for (const Ref<HumanTarget>& target : Page().scene->targets) target->object().setLayer(Layer::Ignore_Raycast);
    player.Tap("Skirmish");
    WaitForRewards();
    EXPECT_EQ(CountShotDown(), 0);
    // Exactly one target is dead for the one slot, though none was shot.
    EXPECT_EQ(std::ranges::count_if(Page().scene->targets, [](const auto& each) { return each->health->isDead(); }), 1);
}

TEST_F(Skirmish, EveryPrimaryWeaponFellsItsTargets) {
    Enlist({.rank = 60}, 0);
    // Searches from the root of the object tree, so a newly added primary weapon is tested without
    // a change here.
    for (const WeaponEntity* weapon : GameDatabase::instance()->object().root().FindAllBelow<WeaponEntity>()) {
        if (weapon->weaponClass().type != WeaponClassType::Primary) continue;
        SaveGame::profile().player()->primaryWeapon = weapon->weaponId;
        // Filled up again for each weapon, since every run uses up all five slots.
        Stock().SetCount(5);
        player.Tap("Skirmish");
        WaitForRewards();
        EXPECT_GE(CountShotDown(), 5) << weapon->object().name;
        player.Tap("Continue");
    }
}

TEST_F(Skirmish, TwoWarcardsOfABonusFanOut) {
    Enlist({.rank = 10}, 1);
    player.Tap("Skirmish");
    WaitForRewards();
    const SkirmishRewardSlot& slot = *Page().rewards[2];
    const auto card = static_cast<uint8_t>(Warcards::instance()->GetRandomWarcard()->cardId);
    // Fills the slot directly with two copies of one card, so the test doesn't depend on what a
    // run happens to pay.
    slot.SetDate({RewardType::Warcard, 2, 0, {card, card}});
    player.Wait(1.2);
    player.Look("Cards");
    // Angles are read from 0 to 360, so 350 means ten degrees the other way. The two cards are
    // thus 20 degrees apart, and the third stays hidden.
    EXPECT_NEAR(slot.warcards[0]->place().localEulerAngles().z, 350, 0.1f);
    EXPECT_NEAR(slot.warcards[1]->place().localEulerAngles().z, 10, 0.1f);
    EXPECT_FALSE(slot.warcards[2]->object().active());
}
