// Tests score boxes with real drones and crates, from the points that earn them to their bonus.
#include "content/battle/Crates.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/materials/Texture.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/flyers/ScoreBoxDrone.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/cards/CrateCards.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using namespace Olvex::Framework;

namespace {

// Plays battles in which kills earn score boxes, a drone brings the crate and a shot decides who
// gets the bonus. Open chooses the mode, adds the crate managers and the Lookout and starts the
// fight, and OpenMission does the same for a daily mission. After that Earn raises kills, Bring
// orders a crate with a given bonus, and ShootDown fells it and waits until it is gone. The
// outcome is read from the Lookout's landed boxes, the text that the relay was told, the board's
// factors and the commanders' health. Tests that need managers or commanders have to call Open
// first.
constexpr auto TurretId = static_cast<uint8_t>(UnitNames::Turret);

class Lookout : public Engine::Component {
public:
    // Boxes in the order in which their events came, so back() is the latest. It is not cleared
    // between the crates of a test.
    std::vector<ScoreStreakInfo> landed;

    void Created() override { GameEvents::scoreStreak.Add(this, &Lookout::OnLanded); }

private:
    void OnLanded(const ScoreStreakInfo& box) { landed.push_back(box); }
};

class ScoreBoxesTest : public Directed {
protected:
    // The mode is chosen before the managers exist, so they find it set when they are created. The
    // relay's text is cleared last, so that tests compare only what is told after the start of the
    // fight.
    void Open(const std::function<void()>& chooseMode = [] { BeHost(GameMode::RankedBattle); }) {
        chooseMode();
        Object& managers = Object::Make("Crates");
        managers.Add<SlowMotionController>();
        Olvex::Content::Crates::AddManagers(managers);
        lookout = &managers.Add<Lookout>();
        Fight();
        relay->told.clear();
    }
    void OpenMission(DailyMissionBattleType type, bool coop = false) {
        const auto mission = std::make_shared<DailyMissionData::Mission>();
        mission->battleType = type;
        // The lambda may hold the mission by reference because Open calls it before it returns.
        Open([&] { BattleManager::SetGameMode(mission, coop); });
    }

    static ScoreBoxManager& manager() { return *ScoreBoxManager::instance(); }
    static ScoreBoxBonus& bonuses() { return *ScoreBoxBonus::instance(); }
    static ScoreBoxSpawner& SpawnerOf(bool player) { return *SceneSpawners::instance()->GetScoreBoxSpawner(player); }
    // Counts the boxes that were ordered, not the crates in the air. It can therefore be checked
    // right after Earn, without letting time pass until a drone appears.
    static int Ordered(bool player) { return SpawnerOf(player).spawnCount; }
    static void Earn(bool player, int kills) { // each kill is worth 20 points
        while (kills-- > 0) GameEvents::RaiseAccolad(player, AccoladParameter::Kill);
    }

    // Orders a box directly from the spawner, without points, and waits for its crate. The drone
    // gets the id 500 and the crate 501. It returns the first crate that it finds, so an earlier
    // one must be gone before the next is brought.
    Ref<ScoreBox> Bring(bool player, const Bonus& bonus = {BonusType::Cash, 1}) {
        SpawnerOf(player).Spawn(bonus, 500, 501);
        SecondsUntil([] { return !ActorManager::GetOthers<ScoreBox>(true).empty(); });
        return ActorManager::GetOthers<ScoreBox>(true).front();
    }
    // Returns when the crate is destroyed, which empties the Ref, or after 3 seconds at the
    // latest. A Ref straight from Bring may be passed, since the temporary lives until the whole
    // call has ended. Without an actor in "by", the source alone says who shot.
    void ShootDown(const Ref<ScoreBox>& crate, HitSource source, Actor* by = nullptr) {
        Strike(*crate, {.damage = 1'000, .source = source, .by = by});
        SecondsUntil([&] { return !crate; }, 3);
    }

    Ref<Lookout> lookout;
};

// ---- Earning ----

TEST_F(ScoreBoxesTest, ABoxComesWithThePointBeyondThreeHundred) {
    Open();
    Earn(true, 15);
    // 15 kills are 300 points: the bar is full, but a box needs more than that. The 16th kill
    // makes 320, which orders the box and leaves 20 on the bar, while the total keeps all 320.
    EXPECT_TRUE(Ordered(true) == 0 && manager().playerFill() == 1);
    Earn(true, 1);
    EXPECT_EQ(Ordered(true), 1);
    EXPECT_FLOAT_EQ(manager().playerFill(), 20 / 300.0f);
    EXPECT_EQ(manager().playerTotalAccolad(), 320);

    CrateBlocker::Cast(false, 1);
    // These 320 points pass the limit while boxes are blocked, so 300 are spent on nothing and 20
    // remain. After the block 14 kills bring 20 + 280 = 300, which is still not enough, and one
    // more makes 320. Had the 300 points been kept, the first kill after the block would have
    // brought a box.
    Earn(false, 16);
    EXPECT_EQ(Ordered(false), 0);
    Run(2);
    Earn(false, 14);
    EXPECT_EQ(Ordered(false), 0) << "the points of the blocked box are lost";
    Earn(false, 1);
    EXPECT_EQ(Ordered(false), 1);
    Run(0.2);
    // Both sides have earned a box by now, but the statistics count one.
    EXPECT_EQ(info().stats.scoreStreaks(), 1);
}

struct Earning {
    GameMode mode;
    bool isHost;
    BootcampState camp;
    int players, opponents; // the number of boxes
    // The whole text that the relay must have been told, compared exactly; empty if nothing may be
    // sent.
    const char* told;
};

class ScoreBoxEarning : public ScoreBoxesTest, public testing::WithParamInterface<Earning> {};

TEST_P(ScoreBoxEarning, DependsOnTheBattleAndTheDevice) {
    const Earning& battle = GetParam();
    // The camp is set before Open, so that it already holds when the managers are created and the
    // fight starts.
    profile().bootcamp = battle.camp;
    Open([&] { battle.isHost ? BeHost(battle.mode) : BeGuest(battle.mode); });
    // Takes chance out of the player's bonus, because the told text is compared as a whole.
    ScoreBoxBonus::SetNextForPlayer(BonusType::Turret);
    Earn(true, 16);
    Earn(false, 16);
    EXPECT_EQ(std::pair(Ordered(true), Ordered(false)), std::pair(battle.players, battle.opponents));
    EXPECT_EQ(relay->told, battle.told);
}

// In the camp given here neither side gets a box, and in the ranked battle after it both do. The
// host of a friend battle orders the player's box and tells the other device about it. The guest
// orders none and sends a request instead, and the guest of a mission for two neither orders nor
// asks.
INSTANTIATE_TEST_SUITE_P(Battles, ScoreBoxEarning,
                         testing::Values(Earning{GameMode::RankedBattle, true, BootcampState::Camp3, 0, 0, ""},
                                         Earning{GameMode::RankedBattle, true, BootcampState::Completed, 1, 1, ""},
                                         Earning{GameMode::SoloDaily, true, BootcampState::None, 1, 0, ""},
                                         Earning{GameMode::FriendBattle, true, BootcampState::None, 1, 0,
                                                 "ScoreBoxSpawned 3 102 103 11 0; "},
                                         Earning{GameMode::FriendBattle, false, BootcampState::None, 0, 0,
                                                 "SpawnScoreBox; "},
                                         Earning{GameMode::CoopDaily, false, BootcampState::None, 0, 0, ""}));

// ---- The draw ----

TEST_F(ScoreBoxesTest, ChanceGivesAllButTheTrapByWeight) {
    Open();
    // The upper end of the range is excluded: {5, 7} gives 5 or 6, as the last check confirms.
    std::ranges::find(bonuses().bonus, BonusType::Cash, &ScoreBoxBonus::BonusInfo::type)->value = {5, 7};
    std::map<BonusType, double> drawn;
    std::set<int> cash;
    for (int draw = 0; draw < 5'000; ++draw) {
        // Even draws are the opponent's and odd ones the player's, so both sides share the 5000
        // draws.
        const Bonus bonus = bonuses().Get(draw % 2);
        ++drawn[bonus.type];
        if (bonus.type == BonusType::Cash) cash.insert(bonus.value);
    }
    // The size is checked before the map is read with [] below, because that would insert a type
    // that was never drawn.
    EXPECT_TRUE(drawn.size() == std::size(BonusTypeNames) - 1 && !drawn.contains(BonusType::BoobyTrap));
    // Cash has twice the weight of a turret. The margin of 0.4 leaves room for chance.
    EXPECT_NEAR(drawn[BonusType::Cash] / drawn[BonusType::Turret], 2, 0.4);
    EXPECT_EQ(cash, (std::set{5, 6}));
}

TEST_F(ScoreBoxesTest, EachBonusHasAnIconAndABuddyThatOfHisCommander) {
    Open();
    // The opponent gets a portrait of his own, so that the buddy's icon can be recognized by
    // comparing the two. The player's buddy must show another one.
    opponentRecord->SetIcon(UserData::AsEnemy, Engine::Assets::Create<Engine::Texture>(4, 4));
    const auto portrait = opponentRecord->GetIcon(UserData::AsEnemy);
    for (const auto& row : bonuses().bonus) EXPECT_TRUE(ScoreBoxBonus::GetIcon(row.type, false));
    EXPECT_EQ(ScoreBoxBonus::GetIcon(BonusType::Buddy, false), portrait);
    EXPECT_NE(ScoreBoxBonus::GetIcon(BonusType::Buddy, true), portrait);
}

TEST_F(ScoreBoxesTest, WhatTheTableLacksGivesWayToChanceAndThenToCash) {
    // The table is filled before the component is created, and the newest ScoreBoxBonus is the one
    // that bonuses() returns. With {3, 4} the value can only be 3, so the result shows that ammo,
    // which the table lacks, gave way to gold.
    Object::Make("Only gold").Add<ScoreBoxBonus>([](auto& added) { added.bonus = {{BonusType::Gold, {3, 4}}}; });
    ScoreBoxBonus::SetNextForOpponent(BonusType::Ammo);
    EXPECT_EQ(bonuses().Get(false).value, 3);
    // Now there is no row left to draw from, and the answer is 100 in cash.
    Object::Make("Nothing").Add<ScoreBoxBonus>();
    const Bonus bonus = bonuses().Get(false);
    EXPECT_TRUE(bonus.type == BonusType::Cash && bonus.value == 100);
}

TEST_F(ScoreBoxesTest, TheLastCardDecidesOneBoxOfItsSide) {
    using Card = WarcardNames;
    Open();
    const auto play = [](Card card, bool player) { Warcards::instance()->GetWarcard(card)->Execute(player); };
    const std::pair<Card, BonusType> cards[] = {
        {Card::AmmoCrate, BonusType::Ammo},     {Card::HealthCrate, BonusType::Health},
        {Card::KevlarCrate, BonusType::Kevlar}, {Card::BuddyCrate, BonusType::Buddy},
        {Card::TurretCrate, BonusType::Turret}, {Card::BoobyTrap, BonusType::BoobyTrap}};
    for (const bool player : {true, false}) {
        for (const auto& [card, content] : cards) {
            // The trap is played first so that the second card has something to replace. Chance
            // never gives a trap, so finding none on the other side proves that the card did not
            // reach it.
            play(Card::BoobyTrap, player);
            play(card, player);
            EXPECT_NE(bonuses().Get(!player).type, BonusType::BoobyTrap);
            EXPECT_EQ(bonuses().Get(player).type, content);
        }
        // The last card of the list was a trap and has been used up by the draw above. A card that
        // lasted longer than one box would show here as a second trap.
        EXPECT_NE(bonuses().Get(player).type, BonusType::BoobyTrap);
    }
    EXPECT_FLOAT_EQ(BoobyTrap::damageForOpponent, 0.15f) << "by the player's rank, the first";
    EXPECT_GT(BoobyTrap::damageForPlayer, 0.17f) << "by the opponent's";

    play(Card::BoobyTrap, true);
    // The end of the battle discards a card that is still waiting for its box.
    director().Forfeit();
    EXPECT_NE(bonuses().Get(true).type, BonusType::BoobyTrap);
}

TEST_F(ScoreBoxesTest, InAMissionThePlayerGetsWhatHeBadlyNeeds) {
    OpenMission(DailyMissionBattleType::SurviveWaves);
    // Orders a turret before each of the 400 draws. Without a need the share of turrets is
    // therefore exactly 1, and whatever else comes was put in its place because the player needs
    // it.
    const auto shareOf = [](BonusType type) {
        return ShareOf(400, [type] {
            ScoreBoxBonus::SetNextForPlayer(BonusType::Turret);
            return bonuses().Get(true).type == type;
        });
    };
    auto& rounds = hero->inventory()->GetWeapon(WeaponClassType::Primary)->selectedProjectile();
    // Together with the clip this makes 50 rounds, which is just enough: one round fewer, further
    // down, brings ammo every time.
    rounds.setAmmo(50 - rounds.clipAmmo());
    hero->health()->setCurrentHealth(0.41f * hero->health()->maxHealth);
    EXPECT_EQ(shareOf(BonusType::Turret), 1);
    // The limit lies between 41 and 39 percent of the health. Below it about half of the boxes
    // hold health, and the others keep the ordered turret.
    hero->health()->setCurrentHealth(0.39f * hero->health()->maxHealth);
    EXPECT_NEAR(shareOf(BonusType::Health), 0.5, 0.1);
    rounds.setAmmo(rounds.ammo() - 1);
    // The health is still low here, so ammo goes before health when both are lacking.
    EXPECT_EQ(shareOf(BonusType::Ammo), 1);
    // The needs stay as they are and only the mode changes, which shows that the help belongs to
    // missions.
    BeHost(GameMode::RankedBattle);
    EXPECT_EQ(shareOf(BonusType::Turret), 1);
}

// ---- Drone and crate ----

TEST_F(ScoreBoxesTest, TheDroneHoversBeforeItsCommanderAndLeavesWithACrateThatNobodyShoots) {
    Open();
    for (const bool player : {true, false}) {
        const Ref<ScoreBox> crate = Bring(player);
        const Ref<ScoreBoxDrone> drone = crate->drone();
        EXPECT_TRUE(crate->isPlayer() == player && drone->controllerId == 500 && crate->controllerId == 501);

        // Collects the x of each destination. Equal values fall together, so its size tells how
        // many different spots the drone has chosen.
        std::set<float> spots;
        for (int second = 0; second < 19; ++second) {
            Run(1);
            const Vector3 spot = drone->flyer().input().destination();
            spots.insert(spot.x);
            // The distance from the middle line depends on the drone's own offset. The sign of z
            // tells the side: the player's drone stays at negative z and the opponent's at
            // positive z.
            EXPECT_NEAR(std::abs(spot.z), 11 - drone->offset, 0.5);
            EXPECT_TRUE(spot.x >= -8 && spot.x <= 7 && (spot.z < 0) == player);
            // The crate hangs on the drone, so both must move at the same velocity.
            EXPECT_EQ(crate->velocity(), drone->flyer().velocity());
        }
        EXPECT_GE(spots.size(), 3u);
        Vector3 last;
        // While the drone exists, this notes the crate's position and goes on waiting. As soon as
        // the drone is gone, the || ends the condition before the crate is touched, so "last"
        // holds the position from the look before.
        SecondsUntil([&] { return !drone || (last = crate->place().position(), false); }, 12);
        EXPECT_NEAR(last.z, SpawnerOf(player).place().position().z, 1.5);
        EXPECT_FALSE(crate);
    }
    // A crate that is carried away raises no event, so nobody gets its bonus.
    EXPECT_TRUE(lookout->landed.empty() && ActorManager::Others().empty());
}

TEST_F(ScoreBoxesTest, ACrateOpensOnlyOnTheGroundAlsoWhenItsDroneHasGone) {
    Open();
    const Ref<ScoreBox> crate = Bring(true, {BonusType::Gold, 3});
    const Ref<ScoreBoxDrone> drone = crate->drone();
    Run(5);
    const Ref<Object> roof = &Object::Make("a hull that is no ground");
    roof->setLayer(Layer::OppBodyExplosion);
    // The box is 1 high around y = 2.5, so its top is at 3 and the crate comes to rest at about
    // 3.3. It lies there without opening, because this layer is not ground.
    roof->place().setPosition({0, 2.5f, 0});
    roof->Add<Engine::BoxCollider>().setSize({30, 1, 30});

    Strike(*crate, {1'000, HitSource::PlayerFriend});
    // The drone of a crate that nobody shoots stays for more than 19 seconds, as the test above
    // shows, so fewer than 10 mean that losing the crate sent it away.
    EXPECT_LT(SecondsUntil([&] { return !drone; }), 10) << "it leaves before its time";
    EXPECT_NEAR(crate->place().position().y, 3.3, 0.6);
    EXPECT_TRUE(lookout->landed.empty());

    roof->Destroy();
    // The crate is given a speed downwards, so its fall does not depend on the resting body
    // noticing that the roof is gone.
    crate->Find<Engine::Body>()->setVelocity(Vector3::Down);
    Run(2);
    // An assertion, because front() of an empty list would be undefined.
    ASSERT_EQ(lookout->landed.size(), 1u);
    const ScoreStreakInfo& box = lookout->landed.front();
    // The shot came from PlayerFriend without an actor, and still the commander counts as the
    // hitter. The height below 2 shows that the box opened under the former roof and not on it.
    EXPECT_TRUE(!crate && box.isPlayer && box.hitter == ActorType::Player && box.position.y < 2);
    EXPECT_EQ(board().factors().scoreboxGoldRewards, 3);
}

TEST_F(ScoreBoxesTest, AGuestsDroneDoesNotSteerAndTheHostSaysWhoGotItsCrate) {
    Open([] { BeGuest(GameMode::FriendBattle); });
    relay->sharedHealths = 0; // don't count the commanders'
    // The first number is the host's answer and the second what it means on this device: 1, for
    // the host, is this guest's enemy, and 2 is the guest himself.
    for (const auto& [onHost, here] : {std::pair<uint8_t, ActorType>{1, ActorType::Enemy}, {2, ActorType::Player}}) {
        const Ref<ScoreBox> crate = Bring(true, {BonusType::Turret});
        const FlyerInput& input = crate->drone()->flyer().input();
        const Vector3 destination = input.destination();
        Run(2);
        EXPECT_EQ(input.destination(), destination);
        // The answer must be ready before the crate lands. The text is cleared after the crate has
        // come, so that only what its landing causes is compared. The shot is the player's both
        // times, so a different hitter can only come from the host.
        relay->hitter = onHost;
        relay->told.clear();
        ShootDown(crate, HitSource::Player);
        EXPECT_EQ(lookout->landed.back().hitter, here);
        EXPECT_EQ(relay->told, here == ActorType::Player ? "SpawnUnit 34 1; " : "")
            << "he asks only for his own turret";
    }
    EXPECT_EQ(relay->sharedHealths, 2);
}

TEST_F(ScoreBoxesTest, InAMissionForTwoTheHostSaysWhichPartnerGotTheCrate) {
    Open([] {
        BattleManager::SetDailyMission(std::make_shared<DailyMissionData::Mission>());
        BeGuest(GameMode::CoopDaily);
    });
    using enum ActorType;
    // Each device calls its own commander Player, so the host's Player is the partner here and the
    // other way round. The enemy is the same for both.
    for (const auto& [onHost, here] : {std::pair(Player, PlayerFriend), {PlayerFriend, Player}, {Enemy, Enemy}}) {
        relay->hitter = static_cast<uint8_t>(onHost);
        ShootDown(Bring(true), HitSource::Player);
        EXPECT_EQ(lookout->landed.back().hitter, here);
    }
}

// ---- What is in them ----

// Measures what each bonus changes, for both sides.
class ScoreBoxContent : public ScoreBoxesTest, public testing::WithParamInterface<BonusType> {
protected:
    // Means 20 percent for ammo, health and kevlar, and 20 pieces for gold and cash. Cards,
    // turrets and buddies come one at a time whatever the value.
    static constexpr int Value = 20;

    static HumanControllerBase& Commander(bool player) { return *GameActorManager::CommanderOf(player); }
    static float Share(bool player, float health) { return health / Commander(player).health()->initialHealth; }

    // The value that the bonus changes for this side.
    static float Measure(BonusType type, bool player) {
        const Health& health = *Commander(player).health();
        const auto& rounds = Commander(player).inventory()->GetWeapon(WeaponClassType::Primary)->selectedProjectile();
        const BattleFactors& won = board().factors();
        // The board's factors hold what the player has won, so the opponent's cards, gold and cash
        // are measured as 0.
        const auto cardsOf = [&](WarcardType tier) {
            return player ? float(std::ranges::count(won.warcards, tier, [](auto& card) { return card->type; })) : 0;
        };
        switch (type) {
            case BonusType::Ammo:
                return float(rounds.ammo()) / float(rounds.defaultAmmo);
            case BonusType::Gold:
                return player ? float(won.scoreboxGoldRewards) : 0;
            case BonusType::Cash:
                return player ? float(won.scoreboxCashRewards) : 0;
            case BonusType::BronzeCard:
                return cardsOf(WarcardType::Bronze);
            case BonusType::SilverCard:
                return cardsOf(WarcardType::Silver);
            case BonusType::GoldCard:
                return cardsOf(WarcardType::Gold);
            case BonusType::Kevlar:
                return Share(player, health.kevlar());
            // Turrets are counted by orders, because the test lets none appear.
            case BonusType::Turret:
                return float(SceneSpawners::instance()->GetSpawner(TurretId, player)->spawnCount);
            case BonusType::Buddy:
                return float((player ? ActorManager::Players() : ActorManager::Enemies()).size());
            // Health itself and the booby trap, which both show in the current health.
            default:
                return Share(player, health.currentHealth());
        }
    }

    static float GainOf(BonusType type, bool isPlayer, bool isStolen) {
        switch (type) {
            // A trap harms a thief and spares its owner. The shares are those that the test sets:
            // 0.05 of the health for the player and 0.1 for the opponent.
            case BonusType::BoobyTrap:
                return isStolen ? (isPlayer ? -0.05f : -0.1f) : 0;
            case BonusType::Ammo:
            case BonusType::Health:
            case BonusType::Kevlar:
                return Value / 100.0f;
            case BonusType::Gold:
            case BonusType::Cash:
                return isPlayer ? Value : 0;
            case BonusType::Turret:
            case BonusType::Buddy:
                return 1;
            default:
                return isPlayer ? 1 : 0; // the number of cards
        }
    }
};

TEST_P(ScoreBoxContent, GoesToWhoShootsItDownAndToNobodyElse) {
    Open();
    BoobyTrap::damageForPlayer = 0.05f;
    BoobyTrap::damageForOpponent = 0.1f;
    for (const bool side : {true, false}) {
        // With 30 percent there is room for two gains of health, and a trap that takes 10 percent
        // does not kill.
        Commander(side).health()->setCurrentHealth(0.3f * Commander(side).health()->maxHealth);
        UnitSpawner& spawner = *SceneSpawners::instance()->GetSpawner(static_cast<uint8_t>(Rifleman), side);
        // Makes the riflemen's spawner accept turrets too, so that a turret from a box has
        // somewhere to be ordered.
        spawner.spawnerFeed()->supportedUnits.push_back(TurretId);
        spawner.maxAlive = 0; // turrets are ordered, but none is spawned, so that none shoots
    }
    for (const bool getter : {true, false}) {
        for (const bool isStolen : {false, true}) {
            SCOPED_TRACE(std::string(getter ? "the player" : "the opponent") + (isStolen ? " steals" : " collects"));
            const float before = Measure(GetParam(), getter), othersBefore = Measure(GetParam(), !getter);
            // The owner differs from the getter when the crate is stolen: with getter true and
            // isStolen true, Bring(false) sends the opponent's crate and the player shoots it
            // down. Measuring anew before each crate is needed because the gains add up.
            ShootDown(Bring(getter != isStolen, {GetParam(), Value}), getter ? HitSource::Player : HitSource::Enemy);
            Run(0.1);
            EXPECT_NEAR(Measure(GetParam(), getter) - before, GainOf(GetParam(), getter, isStolen), 0.004);
            EXPECT_EQ(Measure(GetParam(), !getter), othersBefore);
        }
    }
    // Each side has stolen one crate, but the statistics count one of the two.
    EXPECT_EQ(info().stats.cratesStolen(), 1);
}

// The grenade shower and slow motion have tests of their own below, as Measure has no value for
// them. The last argument names each case after its bonus, and such names must be unique.
INSTANTIATE_TEST_SUITE_P(Kinds, ScoreBoxContent,
                         testing::Values(BonusType::BoobyTrap, BonusType::Ammo, BonusType::Gold, BonusType::Health,
                                         BonusType::Cash, BonusType::BronzeCard, BonusType::SilverCard,
                                         BonusType::GoldCard, BonusType::Kevlar, BonusType::Turret, BonusType::Buddy),
                         [](const auto& kind) { return std::string(BonusTypeNames[size_t(kind.param)]); });

TEST_F(ScoreBoxesTest, AShowerIsFiveGrenadesOfTheSideThatGotIt) {
    Open();
    for (const bool getter : {true, false}) {
        const Vector3 target = GameActorManager::CommanderOf(!getter)->place().position();
        // Each grenade needs a target of its own.
        for (int more = 0; more < 6; ++more) AddUnit(Rifleman, !getter, target);
        for (const bool owner : {true, false}) {
            Health& victim = *GameActorManager::CommanderOf(!getter)->health();
            // So much health lets the commander survive both showers and still show that he was
            // hurt.
            victim.Reset(10'000, 10'000);
            std::set<int> thrown;
            ShootDown(Bring(owner, {BonusType::GrenadeShower}), getter ? HitSource::Player : HitSource::Enemy);
            // Looks every quarter of a second for 10 seconds. A grenade is seen in several looks,
            // but the set keeps its id once.
            for (int look = 0; look < 40; ++look, Run(0.25)) {
                for (GrenadeBullet* grenade : Engine::World::Current().FindAll<GrenadeBullet>()) {
                    thrown.insert(int(grenade->object().id()));
                }
            }
            EXPECT_EQ(thrown.size(), 5u);
            EXPECT_LT(victim.currentHealth(), victim.maxHealth);
        }
    }
}

TEST_F(ScoreBoxesTest, SlowMotionComesAMomentLaterForFiveSecondsAndBendsTheSound) {
    Open();
    const Engine::SoundSource& gun = hero->object().FindBelow<GameWeapon>()->object().Need<Engine::SoundSource>();
    for (const bool owner : {true, false}) {
        ShootDown(Bring(owner, {BonusType::SlowMotion}), HitSource::Player);
        // The scale is compared exactly, so the wait ends when the full slow motion is reached,
        // about 1.5 seconds after the crate is gone.
        EXPECT_NEAR(SecondsUntil([] { return Engine::Time::scale() == 0.2f; }), 1.5, 0.1);
        EXPECT_NEAR(SecondsUntil([] { return Engine::Time::scale() == 1; }), 5, 0.1);
        // The sound lags behind: its pitch is still at 0.6 when time already runs normally, and is
        // back at 1 within the next two seconds.
        EXPECT_NEAR(gun.pitch(), 0.6f, 0.05f);
        Run(2);
        EXPECT_NEAR(gun.pitch(), 1, 0.01f);
    }
}

TEST_F(ScoreBoxesTest, WhatThePartnerShootsDownIsHisButForGrenadesOnTheEnemy) {
    OpenMission(DailyMissionBattleType::EliminateUnits, true);
    // Gives the grenades an enemy to aim at.
    AddUnit(Rifleman, false, {0, 0, 5});
    Actor& partner = *GameActorManager::coopFriend();
    auto& own = *hero->health();
    auto& his = *partner.health();
    own.setCurrentHealth(100);
    his.setCurrentHealth(100);
    for (const BonusType type : {BonusType::Cash, BonusType::Health, BonusType::Kevlar, BonusType::GrenadeShower}) {
        // The source says Player, but the actor is the partner, and the actor decides who the
        // hitter is.
        ShootDown(Bring(true, {type, 20}), HitSource::Player, &partner);
        EXPECT_EQ(lookout->landed.back().hitter, ActorType::PlayerFriend);
    }
    EXPECT_TRUE(board().factors().scoreboxCashRewards == 0 && own.kevlar() == 0 && own.currentHealth() == 100);
    // A value of 20 adds a fifth of the initial health to the 100 that he was left with. The
    // shower comes last in the list, so its grenades can be looked for right afterwards.
    EXPECT_EQ(his.currentHealth(), 100 + 0.2f * his.initialHealth);
    EXPECT_EQ(his.kevlar(), 0.2f * his.initialHealth);
    SecondsUntil([] { return !Engine::World::Current().FindAll<GrenadeBullet>().empty(); }, 3);
    EXPECT_TRUE(IsOfPlayerSide(Engine::World::Current().FindAll<GrenadeBullet>().at(0)->source));
}

TEST_F(ScoreBoxesTest, InAMissionAStrayShotOfTheEnemyWinsHisAbsentCommanderNothing) {
    OpenMission(DailyMissionBattleType::EliminateUnits);
    // These bonuses act on a commander or his side, and here the enemy has no commander. The boxes
    // must still land and raise their events, without giving a buddy to the enemy or kevlar to the
    // player.
    for (const BonusType type :
         {BonusType::BoobyTrap, BonusType::Ammo, BonusType::Health, BonusType::Kevlar, BonusType::Buddy}) {
        ShootDown(Bring(true, {type, 20}), HitSource::EnemyFriend);
    }
    EXPECT_TRUE(lookout->landed.size() == 5 && ActorManager::Enemies().empty() && hero->health()->kevlar() == 0);
}

} // namespace
