/*
 * Lets both devices go through the same two trials and compares what they saw. First the guest's
 * commander fires at the host's, and the damage is compared; then soldiers of both sides fire, and
 * the pattern of strong shots in each burst is compared. Each trial adds a component that renews
 * health and inputs while it collects results, and afterwards the devices swap these as text. Both
 * must run Exchange side by side, because every Hear waits for the other's Say.
 */
#include "tests/duel/Shots.h"

#include "engine/objects/World.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/hud/controls/MainPlayerInput.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "tests/content/catalogue/army/BestAbility.h"
#include "tests/duel/Steps.h"

namespace Olvex::Duel::Shots {

using namespace Game;
using Framework::Health;
using Framework::Weapons::Weapon;
using Framework::Weapons::WeaponShootEventArgs;

namespace {

// A float near 20,000 has steps of about 0.002, while near a million they are 0.0625. Such errors
// would add up over many hits, and the sums may differ by only 1.
constexpr float Inexhaustible = 20'000; // health; more would be less exact
constexpr UnitNames Soldiers[] = {UnitNames::DefenderShotgunSoldier, UnitNames::RusherDoubleRevolver};

// ---- A commander who absorbs bullets ----

// The guest's commander fires at the host's, who stands upright.
class Shooting : public Engine::Component {
public:
    float dealt = 0; // to the host's commander, as this device sees it

    void Created() override {
        // The commanders are steered through WalkerInput below, so the player's own input must not
        // interfere.
        MainPlayerInput::instance()->setEnabled(false);
        for (const bool player : {true, false}) {
            GameActorManager::CommanderOf(player)->health()->Reset(Inexhaustible, Inexhaustible);
        }
        // CommanderOf(true) is this device's own commander. On the server that is the host's, and
        // on the guest the argument is false, which gives the opponent: both devices count the
        // damage to the same commander.
        GameActorManager::CommanderOf(BattleManager::isServer())->health()->damage.Add(this, &Shooting::Count);
    }
    void FrameStep() override {
        HumanControllerBase& own = *GameActorManager::CommanderOf(true);
        WalkerInput& input = own.object().Need<WalkerInput>();
        input.setTarget(GameActorManager::CommanderOf(false)->GetTargetPosition(Framework::HitBone::Chest));
        input.setIsAim(true);
        // The host's commander only aims; the shots come from the guest's alone.
        if (BattleManager::isServer()) return;
        // Refilled in each frame, so the clip doesn't run empty during the 40 seconds.
        own.inventory()->equippedWeapon()->selectedProjectile().setClipAmmo(30);
        // Fires for 2 seconds out of every 3: at 7.5 seconds the remainder is 1.5 and he fires, at
        // 8.5 it is 2.5 and he pauses.
        input.setIsFiring(std::fmod(time_ += Engine::Time::frameTime(), 3.0f) < 2);
    }

private:
    void Count(const Engine::Vector3&, float amount, Framework::HitEventArgs&) { dealt += amount; }

    float time_ = 0;
};

void FireAtASponge(Device& device, bool isHost) {
    // Only the host plays the card. The wait after it lets it take effect on both devices before
    // Shooting fills up the health.
    if (isHost) Warcards::instance()->GetWarcard(WarcardNames::BulletSponge)->Play();
    device.player.Wait(5);
    Shooting& shooting = Engine::Object::Make("Shooting").Add<Shooting>();
    device.player.Wait(40);
    shooting.setEnabled(false);
    // Disabling the component leaves the last input as it was, perhaps with the trigger held, so
    // it is cleared here.
    GameActorManager::CommanderOf(true)->object().Need<WalkerInput>().ResetParams();
    // Time for shots that are still under way to arrive and be counted on both devices.
    device.player.Wait(8);
    // What the shots take is decided where they come from.
    const float lost = Inexhaustible - GameActorManager::CommanderOf(isHost)->health()->currentHealth();
    device.Say(std::to_string(isHost ? lost : shooting.dealt));
    const float other = std::stof(device.Hear());
    // Without this, two devices on which nothing was hit would agree on 0.
    EXPECT_GT(lost, 0);
    EXPECT_NEAR(isHost ? lost : shooting.dealt, other, 1) << "the host's loss, and what the guest has dealt";
}

// ---- Soldiers with strong shots ----

// Notes which shots are strong ones.
class StrongShots : public Engine::Component {
public:
    std::map<std::string, std::string> bursts; // "S..S" by the soldier's id and the burst's number

    void FrameStep() override {
        // In each frame, since saving replaces the units of the player's record.
        for (UserData* record : {SaveGame::profile().player().get(), GameBoard::opponent().get()}) {
            // In the order of Soldiers, for both players' records, so that the soldiers of either
            // side have their best ability.
            record->info->units = std::vector{WithBestAbility(Soldiers[0]), WithBestAbility(Soldiers[1])};
        }
        for (const bool player : {true, false}) {
            for (UnitActor* unit : ActorManager::GetActor<UnitActor>(ActorManager::Friends(player), true))
                Follow(*unit);
            Health& health = *GameActorManager::CommanderOf(player)->health();
            if (health.currentHealth() < Inexhaustible / 2) health.Reset(Inexhaustible, Inexhaustible);
        }
    }

private:
    void Follow(UnitActor& unit) {
        if (!unit.isStartInitialized() || std::ranges::count(Soldiers, UnitNames{unit.unitId()}) == 0) return;
        // Comes before the check for known units, since it is needed in each frame. It also lifts
        // a fresh unit that starts with less than 10,000.
        if (unit.health()->currentHealth() < Inexhaustible / 2) unit.health()->Reset(Inexhaustible, Inexhaustible);
        // Only a unit seen for the first time gets handlers; a second one on the same weapon would
        // note each shot twice.
        if (!known_.insert(unit.controllerId).second) return;
        for (GameWeapon* weapon : unit.object().FindAllBelow<GameWeapon>(true)) {
            weapon->shoot.Add(this, &StrongShots::Note);
            // A shot reports only its weapon, and Note finds the soldier through this map.
            owners_[weapon->object().id()] = &unit;
        }
    }
    void Note(Weapon& weapon, const WeaponShootEventArgs& shot) {
        const UnitActor& owner = *owners_[weapon.object().id()];
        const int burst = owner.object().Need<WalkerInput>().bursts();
        // Adds one character per shot, in the order of firing. If unit 12 fires four shots in
        // burst 3, and the first and last have a projectile, "12/3" becomes "S..S".
        bursts[std::to_string(owner.controllerId) + "/" + std::to_string(burst)] += shot.projectile ? 'S' : '.';
    }

    std::set<uint16_t> known_;
    std::map<int, Engine::Ref<UnitActor>> owners_;
};

void FireStrongShots(Device& device, bool isHost) {
    const StrongShots& shots = Engine::Object::Make("Strong shots").Add<StrongShots>();
    // Lets the component write the abilities into the records before the first soldier is spawned.
    device.player.Wait(2);
    for (const UnitNames kind : Soldiers) {
        const auto id = static_cast<uint8_t>(kind);
        for (const bool player : {true, false}) {
            // Both devices cache the unit, but only the host spawns it.
            BattleManager::CacheUnits({&id, 1}, player);
            if (isHost) SceneSpawners::instance()->GetSpawner(id, player)->SpawnUnit(id, 2);
        }
    }
    device.player.Wait(80);
    std::string text;
    // Neither part contains a space, and an entry comes into being with its first shot, so the
    // receiver can read the text back in pairs.
    for (const auto& [number, burst] : shots.bursts) text += number + " " + burst + " ";
    device.Say(text);

    // A burst may have more shots on one of the devices, or be missing there.
    std::istringstream heard(device.Hear());
    int common = 0;
    for (std::string number, there; heard >> number >> there;) {
        const auto here = shots.bursts.find(number);
        if (here == shots.bursts.end()) continue;
        // Only the shared beginning counts: "S..S" here and "S.." there are compared as "S..".
        const size_t length = std::min(there.size(), here->second.size());
        EXPECT_EQ(here->second.substr(0, length), there.substr(0, length)) << number;
        ++common;
    }
    // Makes sure that enough bursts were compared, as the loop would also pass with none in
    // common.
    EXPECT_GT(common, 50);
}

} // namespace

void Exchange(Device& device, bool isHost) {
    BattleTimer::instance()->object().setActive(false);
    // Has to come first, since both trials overwrite the commanders' health.
    device.Compare("the commanders' full health", CommandersHealth(isHost));
    FireAtASponge(device, isHost);
    FireStrongShots(device, isHost);
}

} // namespace Olvex::Duel::Shots
