// Rules that hold for all types of units. Their special behaviour is tested in tests/content/battle/ai.
#include <gtest/gtest.h>

#include "content/battle/units/UnitRows.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/spawning/AutoUnitSpawner.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "tests/battle/PlayedBattle.h"
#include "tests/battle/Practice.h"
#include "tests/duel/Companies.h"

using namespace Olvex::Game;
using Engine::Ref;
using Engine::Vector3;
using Olvex::Framework::HitSource;
using enum UnitNames;

namespace {

constexpr float Inexhaustible = 1e6f; // health that can't be used up
constexpr float LongestFlight = 3;    // seconds; shots from one life must not be counted in the next one
// These come with a DefenderHelicopter: the test caches them together with it, and NoteHitBy
// counts their hits as its own.
constexpr uint8_t Crew[] = {uint8_t(HelicopterGunner), uint8_t(HelicopterRopeSoldier)};

// Follows a unit of one side through two lives. Each ends when the unit has done everything that it should.
class Career {
public:
    Career(UnitNames kind, bool player) : kind_(kind), player_(player) {}

    // life_ reaches 3 only when the second life has ended completely, so the unit must have left
    // the field again and its last shots must have had time to land.
    bool isOver() const { return life_ > 2; }

    std::string Describe() const {
        return (player_ ? "the player's unit " : "the opponent's unit ") + std::to_string(int(kind_)) + ", life " +
               std::to_string(life_) + (step_ == Step::Fighting ? "" : ", not on the field") +
               (hasMoved_ ? "" : ", has not moved") + (hasHurt_ ? "" : ", has hurt nobody");
    }

    // Takes at most one step in a frame, round the circle InPool, Ordered, Fighting, Dying and
    // back. Order, Meet and Follow change step_ themselves; a step whose condition isn't met yet
    // is tried again in the next frame.
    void Go() {
        if (isOver()) return;
        if (step_ == Step::InPool) return Order();
        if (step_ == Step::Ordered) return Meet();
        if (step_ == Step::Fighting) return Follow();
        // Both must be over: the unit's registration and the flight of its shots. After a death at
        // second 40, the next life can't begin before second 43. An empty unit_ counts as having
        // left the field.
        if ((unit_ && unit_->isRegistered()) || Engine::Time::now() < deathTime_ + LongestFlight) return;
        step_ = Step::InPool;
        ++life_;
    }

    // A hit is matched by kind and side alone, not by object. Two careers of the same kind and
    // side would therefore take each other's hits for their own.
    void NoteHitBy(uint8_t unitId, bool player) {
        const bool isCrew = kind_ == DefenderHelicopter && std::ranges::count(Crew, unitId) > 0;
        hasHurt_ |= player == player_ && (unitId == uint8_t(kind_) || isCrew);
    }

private:
    enum class Step { InPool, Ordered, Fighting, Dying };

    void Order() {
        UnitSpawner* spawner = SceneSpawners::instance()->GetSpawner(uint8_t(kind_), player_);
        UnitEntity& entity = *Units::instance()->GetUnit(kind_);
        EXPECT_EQ(spawner->SpawnUnit(entity, player_ ? ActorType::PlayerFriend : ActorType::EnemyFriend, 1), 1);
        step_ = Step::Ordered;
        hasHurt_ = false;
        // HelicopterGunner counts as having moved from the start, so hurting somebody is enough
        // for him.
        hasMoved_ = kind_ == HelicopterGunner;
    }

    void Meet() {
        for (UnitActor* unit : ActorManager::GetActor<UnitActor>(ActorManager::Friends(player_), true)) {
            if (unit->unitId() != kind_ || !unit->isStartInitialized()) continue;
            EXPECT_TRUE(life_ == 1 || unit == unit_.get()) << Describe() << ": it is another object";
            // Has to come before the Reset below, which overwrites the health. In the second life
            // it shows that nothing is left of the raised health or of the death.
            EXPECT_EQ(unit->health()->currentHealth(), unit->info().health) << Describe();
            // The unit must survive the other side's fire until it has moved and hurt somebody;
            // only then does Follow kill it.
            unit->health()->Reset(Inexhaustible, Inexhaustible);
            unit_ = unit;
            arrival_ = unit->place().position();
            step_ = Step::Fighting;
            EmptyPool();
        }
    }

    // Without this, another unit of the pool would be used next.
    void EmptyPool() const {
        for (UnitActor* twin : UnitCache::GetGroup(player_)->object().FindAllBelow<UnitActor>(true)) {
            // The unit that Meet has just found is active and stays. With its idle twins gone, the
            // second order has to bring back this very object, which Meet checks against unit_.
            if (twin->unitId() == kind_ && !twin->object().active()) twin->object().Destroy();
        }
    }

    // Kills the unit when it has moved and hurt somebody. Units that blow themselves up die on their own.
    void Follow() {
        // Once set, this holds for the rest of the life, even if the unit walks back. A distance
        // of exactly 3 isn't enough yet.
        hasMoved_ |= Vector3::Distance(unit_->place().position(), arrival_) > 3;
        if (!hasMoved_ || !hasHurt_) return;
        // Tried just before the death, when a forced change of behaviour can no longer disturb the
        // moving and hurting that Follow waits for.
        if (auto* soldier = dynamic_cast<WalkerUnit*>(unit_.get())) {
            EXPECT_NO_THROW(soldier->ForceChangeCover()) << Describe() << ": his tree lacks the state ChangeCover";
        }
        if (!unit_->isDead()) unit_->health()->Kill();
        deathTime_ = Engine::Time::now();
        step_ = Step::Dying;
    }

    UnitNames kind_;
    bool player_;
    int life_ = 1;
    Step step_ = Step::InPool;
    Ref<UnitActor> unit_;
    Vector3 arrival_;
    float deathTime_ = 0;
    bool hasMoved_ = false;
    bool hasHurt_ = false;
};

// Passes all hits on to the careers.
class Observer : public Engine::Component {
public:
    std::vector<Career> careers;

    // New actors can turn up in any frame, so all four groups are searched each time, before the
    // careers take their steps.
    void FrameStep() override {
        using enum ActorType;
        for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
            for (const Ref<Actor>& actor : ActorManager::ActorsOf(type)) {
                // An actor seen before has its handler already. Adding one in every frame would
                // report a single hit many times.
                if (!watched_.insert(actor->object().id()).second) continue;
                const bool isPlayers = type == Player || type == PlayerFriend;
                actor->health()->damage.Add(this, isPlayers ? &Observer::OnDamage<true> : &Observer::OnDamage<false>);
            }
        }
        for (Career& career : careers) career.Go();
    }

private:
    // The victim's side is fixed when the handler is added. If an actor of the player's side is
    // hit, OfPlayerSide is true, the source must be EnemyFriend, and the careers are told false,
    // which is the side of the shooter.
    template <bool OfPlayerSide>
    void OnDamage(const Vector3&, float amount, Olvex::Framework::HitEventArgs& hit) {
        const auto* kind = dynamic_cast<const UnitEntity*>(hit.userData.get());
        const HitSource enemyUnits = OfPlayerSide ? HitSource::EnemyFriend : HitSource::PlayerFriend;
        if (!kind || amount <= 0 || hit.source != enemyUnits) return;
        for (Career& career : careers) career.NoteHitBy(kind->unitId, !OfPlayerSide);
    }

    std::set<int> watched_;
};

// The commanders deploy nobody, stand up all the time, and can't be killed.
void MakeCommandersTargets(PlayedBattle& battle) {
    for (AutoUnitSpawner* army : Engine::World::Current().FindAll<AutoUnitSpawner>()) {
        army->StopRoutines();
        army->setEnabled(false);
    }
    BattleTimer::instance()->object().setActive(false);
    battle.isPlaying = false;
    GameActorManager::opponent()->setEnabled(false);
    // Repeated after each frame, so that the damage of one frame can't add up with that of the
    // next.
    battle.afterFrame = [] {
        for (const bool player : {true, false}) {
            Actor& commander = *GameActorManager::CommanderOf(player);
            commander.health()->Refill(1);
            commander.object().Need<WalkerInput>().setIsAim(true);
        }
    };
}

// Types of units that fight side by side against the same types.
struct Company {
    BattleScene map;
    std::vector<UnitNames> kinds;
};

// Crews and their carriers are in different companies, so that they can't be confused.
const Company Companies[] = {
    {BattleScene::Village,
     {ShooterLMGSoldier, ShooterSniperSoldier, ShooterHelicopter, ShooterPredator, RusherShotgun, GreateGrenader,
      Turret, HelicopterGunner}},
    {BattleScene::Port,
     {ShooterCyborg, ShooterRobot, DefenderRifleSoldier, DefenderDrone, RusherParatrooper, ExplosiveKatyusha,
      VeteranSWAT, ISISShooterSniperSoldier}},
    {BattleScene::Road,
     {DefenderAutoTirbar, DefenderHelicopter, DefenderShotgunSoldier, RusherShield, VeteranSniper, HeavyTurret,
      ISISExplosiveRpgSoldier}},
    {BattleScene::BrokenCity,
     {DefenderToyota, DefenderArcher, ExplosiveGrenadeSoldier, RusherDoubleRevolver, RaTaTaTa, HeavyDrone,
      ISISRusherSuicide}},
    {BattleScene::SnowField,
     {ExplosiveRpgSoldier, ExplosiveGrenadeLauncher, ExplosiveTank, RusherFlamer, VeteranParatrooper,
      HelicopterRopeSoldier, ISISDefenderRifleSoldier, ISISRusherShotgun}},
    {BattleScene::Factory,
     {ExplosiveRocketSoldier, RusherWheely, VeteranFlamable, MrBigRocket, RocketTurret, ISISExplosiveGrenadeSoldier,
      ISISShooterLMGSoldier}},
};

class EveryUnit : public testing::TestWithParam<Company> {};

} // namespace

TEST_P(EveryUnit, ArrivesMovesHurtsAndDiesTwiceAsTheSameObjectOnEitherSide) {
    // Must be set before the battle is constructed in the next line.
    Olvex::Content::Practice::map = GetParam().map;
    PlayedBattle battle(1, 30);
    ASSERT_TRUE(battle.WaitForStart());
    MakeCommandersTargets(battle);

    Observer& observer = Engine::Object::Make().Add<Observer>();
    for (const UnitNames kind : GetParam().kinds) {
        for (const bool player : {true, false}) {
            // No frame passes between this loop and WaitUntil, so everything is cached for both
            // sides before the first career orders its unit.
            BattleManager::CacheUnits(std::array{uint8_t(kind)}, player);
            if (kind == DefenderHelicopter) BattleManager::CacheUnits(Crew, player);
            observer.careers.emplace_back(kind, player);
        }
    }
    // The result isn't needed: if the limit of 600 runs out first, the loop below names each
    // career that got stuck and what it still lacks.
    battle.WaitUntil([&] { return std::ranges::all_of(observer.careers, &Career::isOver); }, 600);

    for (const Career& career : observer.careers) EXPECT_TRUE(career.isOver()) << career.Describe();
    EXPECT_EQ(battle.referee.faults(), std::vector<std::string>{});
}

TEST(Companies, HaveEveryUnitOfTheCatalogue) {
    for (const auto& [unit, name] : Olvex::Content::UnitRows()) {
        const auto hasIt = [unit](const auto& kinds) { return std::ranges::count(kinds, unit) > 0; };
        EXPECT_TRUE(std::ranges::any_of(Companies, hasIt, &Company::kinds)) << name;
        // The crew and ISISRusherSuicide must be missing from the parade, and all other units must
        // be in it. Comparing with EXPECT_EQ reports a surplus unit as well as a forgotten one.
        const bool parades = std::ranges::count(Crew, uint8_t(unit)) == 0 && unit != ISISRusherSuicide;
        EXPECT_EQ(std::ranges::any_of(Olvex::Duel::Parade::Companies(), hasIt), parades)
            << name << " in tests/duel/Companies.h";
    }
}

// Each case is named after its map. GoogleTest wants unique names, so two companies can't share a
// map.
INSTANTIATE_TEST_SUITE_P(Companies, EveryUnit, testing::ValuesIn(Companies),
                         [](const auto& each) { return std::string(BattleSceneNames[size_t(each.param.map)]); });
