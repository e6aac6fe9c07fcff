// Complete ranked battles, from the intro to the paid result.
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/spawning/OpponentUnitSpawner.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/net/LeagueCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/battle/PlayedBattle.h"
#include "tests/battle/Practice.h"
#include "tests/battle/Trial.h"

using namespace Olvex::Game;
using Engine::Ref;
using Engine::Vector3;

namespace {

using Faults = std::vector<std::string>;

UserData& Player() { return *SaveGame::profile().player(); }

uint32_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }

// Lets the battle run on while the call is under way, since the answer arrives during its frames.
template <class Call>
auto Ask(PlayedBattle& battle, Call call) {
    EXPECT_TRUE(battle.WaitUntil([&] { return call.done(); }, 1));
    return call.result();
}

// The opponent isn't attacked, and deploys nobody.
void PacifyOpponent() {
    GameActorManager::opponent()->setEnabled(false);
    for (AutoUnitSpawner* army : Engine::World::Current().FindAll<AutoUnitSpawner>()) army->setEnabled(false);
}

struct Seed {
    uint32_t seed;
    int rank;
    BattleScene map;
};

class SeededBattle : public testing::TestWithParam<Seed> {};

} // namespace

TEST_P(SeededBattle, EndsByItsOwnRulesWithoutAFault) {
    // The map is a global setting that has to be chosen before the battle is made.
    Olvex::Content::Practice::map = GetParam().map;
    PlayedBattle battle(GetParam().seed, GetParam().rank, PlayedBattle::Armies::MadeUp);
    EXPECT_TRUE(battle.Finish());
    EXPECT_EQ(battle.referee.faults(), Faults{});
    // Points on both sides show that the armies really fought, and that the battle didn't just run
    // out.
    EXPECT_GT(GameBoard::instance()->results.playerAccolads.score(), 0);
    EXPECT_GT(GameBoard::instance()->results.enemyAccolads.score(), 0);
}

// The rank alone makes the test's name, so two seeds with the same rank would clash.
INSTANTIATE_TEST_SUITE_P(Ranks, SeededBattle,
                         testing::Values(Seed{1, 3, BattleScene::Port}, Seed{4, 70, BattleScene::Factory}),
                         [](const auto& each) { return "Rank" + std::to_string(each.param.rank); });

namespace {

// An opponent's record with invalid values. Records come from the service, where anybody may have changed them.
struct HostileRecord {
    const char* name;
    // Changes the record in place, after it has been filled with valid values.
    void (*spoil)(UserData&);
};

void NameUnknownThings(UserData& record) {
    record.selectedUnits = std::vector<uint8_t>{31, 7, 200, 255, 9, 58, 0, 32};
    record.covertSlot = 31;
    record.warcardDeck()->warcards = std::vector<uint8_t>{255, 254, 199};
    record.info->deckCode = -1;
}

// Adds units that can't be in an army, and one of them twice.
void FillEverySlot(UserData& record) {
    record.selectedUnits = std::vector<uint8_t>{44, 45, 57, 34, 12, 12, 42, 6};
    record.covertSlot = 36;
}

void RaiseAllLevels(UserData& record) {
    for (UnitState& unit : record.info->units.Edit()) {
        // Goes through pointers to the four fields, so that the values are changed in the unit
        // itself and not in copies.
        for (Olvex::Game::Saved<uint8_t>* each : {&unit.level, &unit.tier, &unit.abilityLevel, &unit.abilityTier})
            *each = 255;
    }
    for (WeaponState& weapon : record.info->weapons.Edit()) weapon.upgradeLevel = 255;
    record.rank = 255;
}

const HostileRecord HostileRecords[] = {{"UnknownUnitsAndCards", &NameUnknownThings},
                                        {"AUnitInEverySlot", &FillEverySlot},
                                        {"LevelsOf255", &RaiseAllLevels}};

class HostileOpponent : public testing::TestWithParam<HostileRecord> {};

} // namespace

TEST_P(HostileOpponent, GivesABattleThatEnds) {
    // The hook gets both players' records and spoils just the opponent's. It must be set before
    // the battle is made, which then starts from the spoiled record.
    Olvex::Content::Practice::prepare = [](UserData&, UserData& opponent) { GetParam().spoil(opponent); };
    PlayedBattle battle(3, 30, PlayedBattle::Armies::MadeUp);
    EXPECT_TRUE(battle.Finish());
    for (const std::string& fault : battle.referee.faults()) {
        // Complaints about unknown units are expected for such records. Other faults still fail
        // the test, even if the battle ends.
        EXPECT_TRUE(fault.starts_with("logged: Invalid Unit Id")) << fault;
    }
}

INSTANTIATE_TEST_SUITE_P(All, HostileOpponent, testing::ValuesIn(HostileRecords),
                         [](const auto& each) { return each.param.name; });

// Each run is in a process of its own, because the battle's state is global.
TEST(Battle, IsTheSameForTheSameSeed) {
    // Plays 45 seconds in a child process and brings the checksum back through a pipe, because
    // memory changed by the child isn't seen by the parent.
    const auto checksumOf = [](uint32_t seed, const std::string& folder) {
        int line[2];
        EXPECT_EQ(pipe(line), 0);
        uint64_t sum = 0;
        if (fork() == 0) {
            // A folder for each run keeps the second battle from starting with what the first has
            // saved.
            Engine::Files::setPersistentFolder(Engine::Files::persistentFolder() + folder);
            PlayedBattle battle(seed, 70, PlayedBattle::Armies::MadeUp);
            battle.Wait(45);
            sum = battle.referee.checksum();
            // Ends the child at once, without going on to the remaining tests. The exit code is 1
            // if the checksum couldn't be written.
            _exit(write(line[1], &sum, sizeof sum) < 0);
        }
        // The parent must close its own writing end. Otherwise reading would wait forever if the
        // child died without an answer; now it returns 0 and the check fails.
        close(line[1]);
        EXPECT_EQ(read(line[0], &sum, sizeof sum), ssize_t{sizeof sum});
        return sum;
    };
    const uint64_t first = checksumOf(5, "/first");
    EXPECT_EQ(checksumOf(5, "/again"), first);
    // Another seed must give another sum, or a checksum that doesn't depend on the battle would
    // pass, too.
    EXPECT_NE(checksumOf(6, "/other"), first);
}

namespace {

struct Ending {
    const char* name;
    void (*bringAbout)(PlayedBattle&);
    bool isWon;
    BattleStatus status;
};

// Brings about a loss by time alone: the opponent is out of action, so nobody else can decide the
// battle. It is still running 58 seconds after the timer has reached zero, and the commander is
// dead 3 seconds later, so overtime ends between 58 and 61 seconds.
void WaitForOvertime(PlayedBattle& battle) {
    PacifyOpponent();
    GameActorManager::player()->health()->Reset(100, 100);
    battle.WaitUntil([] { return BattleTimer::instance()->timeLeft() == 0; }, 180);
    battle.Wait(58);
    EXPECT_TRUE(BattleManager::battleEnable);
    battle.Wait(3);
    EXPECT_TRUE(GameActorManager::player()->isDead());
}

// Each case says how the battle is ended, who must have won and which status belongs to it.
const Ending Endings[] = {
    {"Win", [](PlayedBattle&) { GameActorManager::opponent()->health()->Kill(); }, true, BattleStatus::Normal},
    {"Loss", [](PlayedBattle&) { GameActorManager::player()->health()->Kill(); }, false, BattleStatus::Normal},
    {"Forfeit", [](PlayedBattle&) { BattleManager::instance()->Forfeit(); }, false, BattleStatus::Forfeit},
    {"Overtime", &WaitForOvertime, false, BattleStatus::Normal},
};

class BattleEnding : public testing::TestWithParam<Ending> {};

} // namespace

TEST_P(BattleEnding, IsPaidOnceAndReachesSaveAndService) {
    PlayedBattle battle(7, 30);
    ASSERT_TRUE(battle.WaitForStart());
    // Starts from 20 so that a loss has medals to take away: a win leads to 30, which is 10 more,
    // and a loss to 18, which is 2 less.
    Player().medals = Player().allTimeMedals = 20;
    const int64_t xp = Player().xp();
    const uint32_t cash = Cash();
    EXPECT_TRUE(Ask(battle, ZubClient::IsBattleStarted()));

    const GameBoard& board = *GameBoard::instance();
    // Waits for a score above zero, because the cash reward is worked out from it and a reward of
    // nothing would prove little.
    ASSERT_TRUE(battle.WaitUntil([&] { return board.factors().playerAccolads.score() > 0; }, 60));
    // From here the scripted player does nothing of his own, and the units of both sides are
    // removed, so that the chosen ending is what decides the battle.
    battle.isPlaying = false;
    battle.commander.Swipe(ScriptedCommander::Way::Down);
    for (Actor* unit : ActorManager::GetEnemyFriends<Actor>(true)) unit->health()->Kill();
    for (Actor* unit : ActorManager::GetPlayerFriends<Actor>(true)) unit->health()->Kill();
    GetParam().bringAbout(battle);
    GameActorManager::opponent()->health()->invincible = true; // late hits would bring experience, too
    // Taken right after the end, when the experience has already been paid. Comparing it again
    // after the battle was left shows that it isn't paid twice.
    const int64_t xpAtTheEnd = Player().xp();
    // A copy, because the board belongs to the battle and may be gone once that has been left.
    const GameBoardResults results = board.results;
    int reportedMedals = 0;
    // Notes the medals at the moment when the records of a battle are prepared, so they must have
    // been counted by then.
    Olvex::Content::Practice::prepare = [&](UserData&, UserData&) { reportedMedals = Player().medals(); };
    ASSERT_TRUE(battle.Finish());
    // The hook refers to local variables of this test and must not outlive them.
    Olvex::Content::Practice::prepare = nullptr;

    const bool won = GetParam().isWon;
    EXPECT_EQ(results.isLocalPlayerWon, won);
    EXPECT_EQ(results.isOpponentWon, !won);
    EXPECT_EQ(results.accoladScore, GameBoardResults::CalcBoostedCash(won, results.playerAccolads.score(), 30));
    EXPECT_EQ(Cash(), cash + uint32_t(results.totalCashReward()));
    // The experience gained during the battle counts once as it is, and the boosted amount for the
    // result comes on top.
    EXPECT_EQ(xpAtTheEnd, xp + results.gaindedXP + GameBoardResults::CalcBoostedXp(won, results.gaindedXP, 30));
    EXPECT_EQ(Player().xp(), xpAtTheEnd);
    EXPECT_EQ(Player().winstreak(), won ? 1 : 0);
    EXPECT_EQ(reportedMedals, won ? 30 : 18); // as the league's table says

    EXPECT_EQ(SaveGame::profile().playerInfo()->cash(), Cash());
    EXPECT_TRUE(SaveGame::cloudSaveSuccess());
}

INSTANTIATE_TEST_SUITE_P(All, BattleEnding, testing::ValuesIn(Endings),
                         [](const auto& each) { return each.param.name; });

TEST(Battle, IsLeftAlsoWhenTheServiceIsDown) {
    PlayedBattle battle(7, 30);
    ASSERT_TRUE(battle.WaitForStart());
    // From now on each request is answered with 503, service unavailable, while the battle itself
    // was started normally.
    Engine::Http::Replace([](const Engine::Http::Question&) { return Engine::Http::Answer{503}; });
    GameActorManager::opponent()->health()->Kill();
    EXPECT_TRUE(battle.WaitUntil([] { return !BattleManager::instance(); }, 25));
    // The 10 medals of a win are counted on the device even though the service can't confirm them.
    EXPECT_EQ(Player().medals(), 10);
}

namespace {

class FromEitherEnd : public testing::TestWithParam<bool> {};

} // namespace

TEST_P(FromEitherEnd, AStrokeLeadsToTheCoverOnThatSide) {
    PlayedBattle battle(1, 10);
    battle.isPlaying = false;
    ASSERT_TRUE(battle.WaitForStart());
    // The side isn't ours to choose, so battles are given up until one starts from the wanted end.
    while (BattleManager::switchSide != GetParam()) {
        BattleManager::instance()->Forfeit();
        ASSERT_TRUE(battle.Finish() && battle.WaitForStart());
    }
    PacifyOpponent();

    // With few enemies he may also move forward, but never to the wrong side.
    const PlayerController& commander = *GameActorManager::player();
    // Worked out from the cover where he starts, and used for all strokes, so that right means the
    // same direction throughout.
    const Vector3 right = Vector3::Cross(Vector3::Up, commander.walker().currentCover()->actorDirection());
    float furthest[2] = {};
    for (int stroke = 0; stroke < 8; ++stroke) {
        // Two strokes to the left and two to the right, then the same again: he returns before he
        // runs out of covers on one side.
        const bool toLeft = stroke % 4 < 2;
        const Vector3 from = commander.place().position();
        battle.commander.Swipe(toLeft ? ScriptedCommander::Way::Left : ScriptedCommander::Way::Right);
        battle.Wait(5);
        // The distance along the wanted direction; a negative value means that he went to the
        // other side. The limit of -1 leaves room for small shifts when he moves forward.
        const float way = Vector3::Dot(commander.place().position() - from, toLeft ? -right : right);
        EXPECT_GT(way, -1) << "stroke " << stroke;
        // The flag serves as the index: 0 holds the furthest way to the right, 1 to the left. One
        // stroke of more than 4 on each side is enough, since a stroke may also lead forward.
        furthest[toLeft] = std::max(furthest[toLeft], way);
    }
    EXPECT_GT(furthest[0], 4);
    EXPECT_GT(furthest[1], 4);
}

INSTANTIATE_TEST_SUITE_P(Both, FromEitherEnd, testing::Bool(),
                         [](const auto& each) { return each.param ? "OtherEnd" : "UsualEnd"; });

// When the game saves, it writes down only units that it knows as bought.
TEST(UnitOnTrial, IsStillTrainedAfterTheGameHasSaved) {
    constexpr uint32_t Seed = 4; // the player gets the unit, and had neither it nor its training before
    constexpr uint8_t Gunslinger = 28;
    // Must come before the battle is made, and with the same seed, since the seed decides who gets
    // the unit.
    ASSERT_TRUE(PutOnTrial(Gunslinger, Seed));
    PlayedBattle battle(Seed, 40, PlayedBattle::Armies::MadeUp);
    ASSERT_TRUE(battle.WaitForStart());
    SaveGame::myInstance()->Save(true);
    // Exactly once: the save must neither drop the unit from the army nor add it again.
    EXPECT_EQ(std::ranges::count(Player().selectedUnits(), Gunslinger), 1);
    // A unit that had lost its training through the save would fall below this level. The whole
    // army is checked, not just the unit on trial.
    for (const uint8_t id : Player().selectedUnits()) EXPECT_GT(Player().info->GetUnit(id).level(), 30) << int{id};
}
