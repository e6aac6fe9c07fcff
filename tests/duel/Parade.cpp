/*
 * Shows the units company by company and checks, on each device by itself, that every kind comes,
 * moves and does damage for both sides. The host's Lead spawns the units and keeps them coming,
 * while the guest's Watch polls what its own device has seen. Both get a Judge, which gathers the
 * deeds frame by frame and from damage events and is asked only for what is still missing. The two
 * loops go through the same companies in step: "seen" lets the host clear the field, and "next"
 * lets the guest go on.
 */
#include "tests/duel/Parade.h"

#include "engine/objects/World.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "tests/duel/Companies.h"

namespace Olvex::Duel::Parade {

using namespace Game;
using Engine::Ref;
using Engine::Vector3;
using Framework::HitSource;
using enum UnitNames;

namespace {

constexpr float Inexhaustible = 1e6f; // health that can't be used up
constexpr double LongestShow = 150;   // seconds for one company

// These kinds count as moved as soon as they are seen, since they would never get far enough from
// their start.
constexpr UnitNames Immobile[] = {Turret, HeavyTurret, RocketTurret};
// Units whose hits are credited to DefenderHelicopter in OnDamage. CallJudge caches them up front,
// as Lead caches only the kinds that a company names.
constexpr uint8_t Crew[] = {uint8_t(HelicopterGunner), uint8_t(HelicopterRopeSoldier)};

// Watches what each type of unit does on this device, on both sides.
class Judge : public Engine::Component {
public:
    // What the units of this company still have to do.
    std::string Missing(const Company& company) const {
        // Empty once every kind has done everything on both sides. An own unit of kind 7 that has
        // come and moved but hit nobody gives " own 7 hurt nobody;". A kind without an entry
        // counts as having done nothing.
        std::string text;
        for (const UnitNames kind : company) {
            for (const bool own : {true, false}) {
                const auto found = deeds_.find({kind, own});
                const Deeds deeds = found == deeds_.end() ? Deeds() : found->second;
                if (deeds.hasMoved && deeds.hasHurt) continue;
                text += (own ? " own " : " other ") + std::to_string(int(kind)) + (deeds.hasCome ? "" : " never came") +
                        (deeds.hasMoved ? "" : " never moved") + (deeds.hasHurt ? "" : " hurt nobody") + ";";
            }
        }
        return text;
    }

    void FrameStep() override {
        using enum ActorType;
        for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
            for (const Ref<Actor>& actor : ActorManager::ActorsOf(type)) {
                const bool isOwn = type == Player || type == PlayerFriend;
                // The insertion succeeds only the first time an id is seen, so an actor doesn't
                // get another handler in each frame.
                if (watched_.insert(actor->object().id()).second) {
                    // The template argument is the side of the victim, not that of the attacker.
                    actor->health()->damage.Add(this, isOwn ? &Judge::OnDamage<true> : &Judge::OnDamage<false>);
                }
                if (const auto* unit = dynamic_cast<const UnitActor*>(actor.get())) Follow(*unit, isOwn);
            }
        }
        Actor& own = *GameActorManager::CommanderOf(true);
        own.object().Need<WalkerInput>().setIsAim(true);
        for (const bool player : {true, false}) {
            Framework::Health& health = *GameActorManager::CommanderOf(player)->health();
            // Refilled at half, long before it runs out, so that the commanders outlast all
            // companies as targets.
            if (health.currentHealth() < Inexhaustible / 2) health.Reset(Inexhaustible, Inexhaustible);
        }
    }

private:
    struct Deeds {
        bool hasCome = false;
        bool hasMoved = false;
        bool hasHurt = false;
    };

    void Follow(const UnitActor& unit, bool isOwn) {
        if (unit.isDead() || !unit.isStartInitialized()) return;
        const auto kind = UnitNames{unit.unitId()};
        Deeds& deeds = deeds_[{kind, isOwn}];
        const Vector3 place = unit.place().position();
        // Keeps the place where the unit was first seen; later calls find that entry and leave it
        // as it is.
        const auto [start, isNew] = starts_.try_emplace(unit.controllerId, place);
        deeds.hasCome = true;
        // Measured in a straight line from the start, so pacing about within 3 units of it isn't
        // enough. Once set, the flag stays set even if the unit walks back.
        deeds.hasMoved |= Vector3::Distance(place, start->second) > 3 || std::ranges::count(Immobile, kind) > 0;
        if (isNew) unit.health()->Reset(Inexhaustible, Inexhaustible);
    }

    // Called for damage to an actor of the side OfOwnSide. It counts only if a unit of the
    // opposite side has dealt it, so the commanders' own shots are left out, and so are hits that
    // carry no UnitEntity.
    template <bool OfOwnSide>
    void OnDamage(const Vector3&, float amount, Framework::HitEventArgs& hit) {
        const auto* entity = dynamic_cast<const UnitEntity*>(hit.userData.get());
        if (!entity || amount <= 0 || hit.source != (OfOwnSide ? HitSource::EnemyFriend : HitSource::PlayerFriend))
            return;
        const bool isCrew = std::ranges::count(Crew, entity->unitId) > 0;
        // The deed belongs to the attacker, hence the negated side: damage to an own actor is
        // noted for the other side's kind.
        deeds_[{isCrew ? DefenderHelicopter : UnitNames{entity->unitId}, !OfOwnSide}].hasHurt = true;
    }

    // By the kind and whether it fights for this device's player. Nothing is removed between
    // companies, so a deed still counts if a later company has the same kind.
    std::map<std::pair<UnitNames, bool>, Deeds> deeds_;
    std::map<uint16_t, Vector3> starts_;
    std::set<int> watched_;
};

Judge& CallJudge() {
    BattleTimer::instance()->object().setActive(false);
    for (const bool player : {true, false}) BattleManager::CacheUnits(Crew, player);
    return Engine::Object::Make("Judge").Add<Judge>();
}

bool IsOnTheField(UnitNames kind, bool player) {
    return std::ranges::any_of(ActorManager::GetActor<UnitActor>(ActorManager::Friends(player), true),
                               [&](const UnitActor* unit) { return unit->unitId() == kind; });
}

// Spawns units of the company again if they have died.
void Order(const Company& company) {
    // Lead calls this every 4 seconds. Kinds that are still on the field are skipped, so repeated
    // calls don't pile up units.
    for (const UnitNames kind : company) {
        for (const bool player : {true, false}) {
            if (IsOnTheField(kind, player)) continue;
            UnitSpawner* spawner = SceneSpawners::instance()->GetSpawner(uint8_t(kind), player);
            UnitEntity& entity = *Units::instance()->GetUnit(kind);
            if (spawner) spawner->SpawnUnit(entity, player ? ActorType::PlayerFriend : ActorType::EnemyFriend, 1);
        }
    }
}

void Dismiss() {
    for (const bool player : {true, false}) {
        for (UnitActor* unit : ActorManager::GetActor<UnitActor>(ActorManager::Friends(player), true))
            unit->health()->Kill();
    }
}

} // namespace

void Lead(Device& host) {
    const Judge& judge = CallJudge();
    for (const Company& company : Companies()) {
        for (const UnitNames kind : company) {
            // Done for the whole company before the first Order asks a spawner for one of its
            // kinds.
            for (const bool player : {true, false}) BattleManager::CacheUnits(std::array{uint8_t(kind)}, player);
        }
        bool isOver = false;
        // The units are ordered before the first look for "seen", so each company appears at least
        // once, and those that fall are replaced until the guest has seen enough.
        while (!isOver) {
            Order(company);
            host.player.Wait(4);
            isOver = host.HasHeard("seen");
        }
        // Only printed: the verdict of the test is the guest's expectation in Watch.
        if (const std::string missing = judge.Missing(company); !missing.empty()) {
            std::cout << "On the host:" << missing << std::endl;
        }
        Dismiss();
        // Gives the killed units time to go before the guest starts to look at the next company.
        host.player.Wait(5);
        host.Say("next");
    }
}

void Watch(Device& guest) {
    const Judge& judge = CallJudge();
    for (const Company& company : Companies()) {
        // Looks once a second, for at most 150 seconds, and stops as soon as nothing is missing.
        for (double waited = 0; waited < LongestShow && !judge.Missing(company).empty(); ++waited) guest.player.Wait(1);
        EXPECT_EQ(judge.Missing(company), "") << "on the guest";
        // Said even if the expectation has failed, since the host would otherwise go on spawning
        // this company without end.
        guest.Say("seen");
        guest.Await("next");
    }
}

} // namespace Olvex::Duel::Parade
