/*
 * Plays five warcards, first all of them by the host and then all by the guest, and checks after
 * each one that both devices saw the same victims. Play leads the way through this, while the
 * component Watch runs along in the world's frames, keeps the units alive and gathers the strikes
 * as text. Small helpers turn the state of the world into text as well, since Device::Compare
 * exchanges words and not objects. Both devices go through the same cards in the same order and
 * meet before each, as otherwise their words wouldn't belong together.
 */
#include "tests/duel/Cards.h"

#include "engine/math/Round.h"
#include "engine/objects/World.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/weapons/Mortar.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/props/Props.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"

namespace Olvex::Duel::Cards {

using namespace Game;
using Engine::Ref;
using Engine::Vector3;

namespace {

constexpr int Soldiers = 6; // for each side

template <class T>
std::vector<T*> All() {
    return Engine::World::Current().FindAll<T>();
}

// A set is sorted, so both devices get the same text even if they list their units in a different
// order: 12 and 3 give "3 12". An empty set gives "nobody", so that a card without any effect can
// be read in the output.
std::string Join(const std::set<int>& ids) {
    std::string text;
    for (const int id : ids) text += (text.empty() ? "" : " ") + std::to_string(id);
    return text.empty() ? "nobody" : text;
}

std::string UnitsWho(const std::function<bool(const UnitActor&)>& are) {
    std::set<int> ids;
    for (const bool player : {true, false}) {
        for (const UnitActor* unit : ActorManager::GetActor<UnitActor>(ActorManager::Friends(player), true)) {
            if (are(*unit)) ids.insert(unit->controllerId);
        }
    }
    return Join(ids);
}

// Keeps everybody alive with full kevlar, and records the cards and the targets of grenades and shells.
class Watch : public Engine::Component {
public:
    std::string strikes;
    int playedCards = 0;

    void Created() override { GameEvents::warcardExecuted.Add(this, &Watch::CountCard); }

    // Set again in every frame, because units that come into the battle later must be covered too.
    // Grenades and shells are looked for in every frame as well, and Note drops the points that it
    // already knows.
    void FrameStep() override {
        using enum ActorType;
        for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
            for (const Ref<Actor>& actor : ActorManager::ActorsOf(type)) actor->health()->invincible = true;
        }
        for (const GrenadeWeapon* weapon : All<GrenadeWeapon>()) {
            // The soldiers may throw grenades of their own. Only those whose owner carries a
            // WarcardEntity count.
            if (weapon->owner && weapon->owner->Find<WarcardEntity>() && weapon->target) Note(*weapon->target);
        }
        for (const Framework::Weapons::Mortar* shell : All<Framework::Weapons::Mortar>()) {
            if (shell->running()) Note(shell->place().position());
        }
    }

private:
    void CountCard(WarcardEntity&, bool) { ++playedCards; }

    void Note(const Vector3& point) {
        if (std::ranges::count(points_, point) > 0) return;
        points_.push_back(point);
        using enum ActorType;
        const Actor* victim = nullptr;
        // This is the limit at first and then the best distance so far. With chests 1.5 and 0.7
        // away, 1.5 is taken first and 0.7 replaces it. A single one at exactly 2 is too far, and
        // the strike goes to the ground.
        float nearest = 2;
        for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
            for (const Ref<Actor>& actor : ActorManager::ActorsOf(type)) {
                const float distance = Vector3::Distance(actor->GetTargetPosition(Framework::HitBone::Chest), point);
                if (distance >= nearest) continue;
                nearest = distance;
                victim = actor.get();
            }
        }
        strikes += (victim ? std::to_string(victim->controllerId) : "the ground") + "; ";
    }

    // Play clears the strikes before each card but not these points, so a grenade that is still
    // about from the last card isn't noted again for the next one.
    std::vector<Vector3> points_;
};

std::string Decoys() {
    std::set<int> places;
    for (const DecoyActor* decoy : All<DecoyActor>()) {
        const Vector3 place = decoy->place().position();
        // Puts both coordinates into one number: x = 12.4 and z = -3.2 give 12'000 - 3 = 11'997.
        // Rounding hides small differences between the devices.
        places.insert(1'000 * Engine::Round::HalfToEven<int>(place.x) + Engine::Round::HalfToEven<int>(place.z));
    }
    return Join(places);
}

// Without this, kevlar left from an earlier card would count as the work of RandomKevlar.
void TakeArmour() {
    for (const bool player : {true, false}) {
        for (const Ref<Actor>& unit : ActorManager::Friends(player)) unit->health()->setKevlar(0);
    }
}

// Only the host calls this, for both sides. The guest just waits in Play until the soldiers have
// appeared on his device.
void SendSoldiers() {
    constexpr auto Rifleman = static_cast<uint8_t>(UnitNames::DefenderRifleSoldier);
    for (const bool player : {true, false}) {
        BattleManager::CacheUnits({&Rifleman, 1}, player);
        SceneSpawners::instance()->GetSpawner(Rifleman, player)->SpawnUnit(Rifleman, Soldiers);
    }
}

} // namespace

void Play(Device& device, bool isHost) {
    BattleTimer::instance()->object().setActive(false);
    Watch& watch = Engine::Object::Make("Watch").Add<Watch>();
    const struct {
        WarcardNames card;
        double seconds; // from when this device plays the card until the effect can be seen
        std::function<std::string()> see;
    } cards[] = {
        {WarcardNames::ParalyzeThese, 2, [] { return UnitsWho(&UnitActor::isParalyzed); }},
        {WarcardNames::RandomKevlar, 3,
         [] { return UnitsWho([](const UnitActor& unit) { return unit.health()->kevlar() > 0; }); }},
        {WarcardNames::Decoy, 2, &Decoys},
        {WarcardNames::ClusterGrenade, 4, [&] { return watch.strikes; }},
        {WarcardNames::Airstrike, 6, [&] { return watch.strikes; }},
    };
    if (isHost) SendSoldiers();
    const auto areThere = [] {
        // The smaller of the two numbers has to be six: with 6 and 4 soldiers the wait goes on.
        return std::min(ActorManager::playerFriendAliveCount(), ActorManager::enemyFriendAliveCount()) == Soldiers;
    };
    device.player.WaitUntil(areThere, "all soldiers are there");
    device.player.Wait(5); // until they are in their covers
    for (const bool byHost : {true, false}) {
        for (const auto& [card, seconds, see] : cards) {
            WarcardEntity& played = *Warcards::instance()->GetWarcard(card);
            watch.strikes.clear();
            TakeArmour();
            // Must be read before the two meet. After that the other one's card can arrive at any
            // time, and if it were already in this number, the wait below would never end.
            const int before = watch.playedCards;
            device.AwaitTheOther();
            // True on exactly one of the devices. In the guest's rounds byHost is false, as is his
            // isHost, so he plays the card and the host receives it.
            if (byHost == isHost) played.Play();
            device.player.WaitUntil([&] { return watch.playedCards > before; }, "the card has come over the line");
            device.player.Wait(seconds);
            device.Compare(played.uiName() + (byHost ? " by the host" : " by the guest"), see());
        }
    }
}

} // namespace Olvex::Duel::Cards
