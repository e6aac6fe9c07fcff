/*
 * Runs the crates from points to prize. Accolades add points for a side, and when these pass the
 * price of a box, Spawn has the side's spawner send one, or asks the host for it on a guest's
 * device. When a crate has landed, OnScoreStreak receives its contents and winner: a partner's
 * bonus is only mirrored where both devices must agree, and any other goes through GiveBonus to
 * the winning side. Started must run first, since it subscribes to the events that drive all this.
 */
#include "game/battle/flow/crates/ScoreBoxManager.h"

#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "framework/core/battle/Health.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/cards/CrateCards.h"
#include "game/battle/flow/cards/HealthCards.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/cards/WeaponCards.h"
#include "game/battle/flow/crates/ScoreBoxBonus.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/net/Relay.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr int ShowerGrenades = 5;
constexpr float SlowMotionDelay = 1.5f; // seconds
constexpr SlowMotionInfo SlowMotion{.freez = 0, .duration = 5, .timeScale = 0.2f, .pitch = 0.6f};

Statistics& Stats() { return SaveGame::profile().playerInfo()->stats; }

bool EarnsHere(bool player) {
    // The opponent's accolades earn crates only in a ranked battle.
    if (!player) return BattleManager::gameMode == GameMode::RankedBattle;
    // In the cooperative mode the host alone counts, or the same accolades could bring a crate
    // from each device.
    return BattleManager::gameMode != GameMode::CoopDaily || BattleManager::isServer();
}

// ---- Bonuses ----

void SpringTrap(bool onPlayer) {
    // The trap strikes the side that shot the crate down, and the hit is attributed to the
    // commander opposite. Without both of them nothing happens.
    Actor* thief = GameActorManager::CommanderOf(onPlayer);
    Actor* owner = GameActorManager::CommanderOf(!onPlayer);
    if (!thief || !owner) return;
    HitEventArgs hit(&owner->object(), nullptr, HitType::None, CommanderSource(!onPlayer), nullptr);
    // The damage is a share of the thief's initial health, whatever he has left: a factor of 0.5
    // on 200 gives 100.
    hit.setDamage(thief->health()->initialHealth *
                  (onPlayer ? BoobyTrap::damageForPlayer : BoobyTrap::damageForOpponent));
    thief->events()->RaiseHit(owner, hit);
}

void AddKevlar(Actor* receiver, int percent) {
    if (!receiver) return;
    Health& health = *receiver->health();
    // Adds to the armour already there, measured by initial health: 25 percent of 200 adds 50. The
    // cast comes before the division, since 25 / 100 in whole numbers would be 0.
    health.setKevlar(health.kevlar() + static_cast<float>(percent) / 100 * health.initialHealth);
}

void WinCard(WarcardType tier) {
    // If no card of this tier is to be had, the crate gives nothing.
    if (WarcardEntity* card = Warcards::instance()->GetRandomWarcard(tier)) GameBoard::instance()->AddWarcad(*card);
}

void ShowerFor(bool player, const ScoreStreakInfo& box) {
    // The card is borrowed for its throw only; it isn't added to anyone's cards.
    auto* card = Warcards::instance()->Get<ClusterGrenade>();
    if (card) card->ThrowGrenades(player, ShowerGrenades, {"Shower", box.boxId, 0});
}

// Both devices see a box land, but only one turret may come. A guest asks the host for his own; the host sends all
// others.
void SendTurret(bool player) {
    constexpr auto Turret = static_cast<uint8_t>(UnitNames::Turret);
    if (!BattleManager::isServer()) {
        // The guest asks only for a turret that he won himself; for the other side's he does
        // nothing, as the host sees to it.
        if (player && Relay::current) Relay::current->SpawnUnit(Turret, 1);
        return;
    }
    // In a friend battle the other side is the guest, whose own device sends the request. Spawning
    // here as well would give him two turrets.
    if (!player && BattleManager::gameMode == GameMode::FriendBattle) return;

    const SceneSpawners* spawners = SceneSpawners::instance();
    if (UnitSpawner* spawner = spawners ? spawners->GetSpawner(Turret, player) : nullptr) {
        spawner->SpawnUnit(Turret, 1);
    } else {
        Engine::Log::Warning("can not find spawner of Turret in scene " + Engine::Scenes::active().name());
    }
}

// The partner's own device gives him the bonus. This one repeats what must be equal on both: of two different healths
// they would soon use the lower one, so that his healing and his armour would be in vain.
void FollowPartner(const ScoreStreakInfo& box) {
    // Bonuses not named below, such as ammunition or cards, need no copy here and are left to the
    // partner's device.
    Actor* partner = GameActorManager::coopFriend();
    if (box.bonus == BonusType::Health) Medikit::AddHealth(partner, box.value);
    if (box.bonus == BonusType::Kevlar) AddKevlar(partner, box.value);
    if (box.bonus == BonusType::GrenadeShower) ShowerFor(true, box);
}

} // namespace

void ScoreBoxManager::Started() {
    instance_ = this;
    GameEvents::scoreStreak.Add(this, &ScoreBoxManager::OnScoreStreak);
    GameEvents::incomingScoreStreak.Add(this, &ScoreBoxManager::OnIncomingScoreStreak);
    // Until the bootcamp is completed accolades bring no points, but crates that land still open,
    // because the other two events are subscribed regardless.
    if (SaveGame::profile().bootcamp() >= BootcampState::Completed) {
        GameEvents::accolad.Add(this, &ScoreBoxManager::OnAccolade);
    }
}

// ---- Earning them ----

void ScoreBoxManager::OnAccolade(bool player, AccoladParameter accolade) {
    if (!EarnsHere(player)) return;
    Points& points = player ? player_ : opponent_;
    const int earned = GameBoard::GetAccoladScoreFactor(accolade);
    points.total += earned;
    points.towardsNext += earned;
    // The price must be exceeded, not just reached. If it were 500, a side at 480 that earns 50
    // would get a box and keep 30, while one that lands on 500 exactly would wait for its next
    // accolade. One accolade brings at most one box.
    if (points.towardsNext <= Box) return;
    points.towardsNext -= Box;
    // The points are already deducted here, so a box that the blocker stops is lost and not
    // postponed.
    if (!CrateBlocker::IsOn(player)) Spawn(player);
}

void ScoreBoxManager::Spawn(bool player) const {
    if (!BattleManager::isServer()) {
        // A guest doesn't create crates; he asks the host, and only for his own side.
        if (player && Relay::current) Relay::current->SpawnScoreBox();
        return;
    }
    const SceneSpawners* spawners = SceneSpawners::instance();
    ScoreBoxSpawner* spawner = spawners ? spawners->GetScoreBoxSpawner(player) : nullptr;
    // Must come before Get, which may use up a preset bonus that would then be lost without a
    // crate.
    if (!spawner) return;
    const Bonus bonus = ScoreBoxBonus::instance()->Get(player);
    // Fetched in a statement of its own: the order in which arguments are evaluated isn't fixed,
    // so two calls in one list could swap the ids.
    const uint16_t droneId = Actor::GetNewId();
    spawner->Spawn(bonus, droneId, Actor::GetNewId());
}

void ScoreBoxManager::OnIncomingScoreStreak(bool player) {
    // Counts crates as they appear, when ScoreBox::Reboot announces them, and not when points are
    // earned or the crate is opened.
    if (player) Stats().scoreStreaks = Stats().scoreStreaks() + 1;
}

// ---- Opening them ----

void ScoreBoxManager::OnScoreStreak(const ScoreStreakInfo& box) {
    // Ends here for the partner, so his crates neither count as stolen nor pay this player.
    if (box.hitter == ActorType::PlayerFriend) return FollowPartner(box);
    const bool toPlayer = box.hitter == ActorType::Player;
    // Stolen means that the player shot down a crate tagged for the other side.
    if (toPlayer && !box.isPlayer) Stats().cratesStolen = Stats().cratesStolen() + 1;
    GiveBonus(box, toPlayer);
}

// A mission has no opposing commander, so a bonus that an enemy's stray shot wins for him is lost.
void ScoreBoxManager::GiveBonus(const ScoreStreakInfo& box, bool toPlayer) {
    // May be null, which AddAmmo and AddKevlar accept.
    Actor* receiver = GameActorManager::CommanderOf(toPlayer);
    switch (box.bonus) {
        case BonusType::BoobyTrap:
            // Springs only on a thief. The side that the crate was meant for can shoot it down
            // unharmed, but gains nothing from it.
            if (toPlayer != box.isPlayer) SpringTrap(toPlayer);
            break;
        case BonusType::Ammo:
            AmmoBox::AddAmmo(receiver, box.value);
            break;
        case BonusType::Health:
            Medikit::AddHealth(receiver, box.value);
            break;
        case BonusType::Kevlar:
            AddKevlar(receiver, box.value);
            break;
        case BonusType::Gold:
            // Gold, cash and cards belong to this device's player, so nothing is booked when the
            // other side wins them.
            if (toPlayer) GameBoard::instance()->AddGoldScore(box.value);
            break;
        case BonusType::Cash:
            if (toPlayer) GameBoard::instance()->AddCashcore(box.value);
            break;
        case BonusType::BronzeCard:
            if (toPlayer) WinCard(WarcardType::Bronze);
            break;
        case BonusType::SilverCard:
            if (toPlayer) WinCard(WarcardType::Silver);
            break;
        case BonusType::GoldCard:
            if (toPlayer) WinCard(WarcardType::Gold);
            break;
        case BonusType::GrenadeShower:
            ShowerFor(toPlayer, box);
            break;
        case BonusType::SlowMotion:
            // Affects everyone, so it doesn't matter which side won the crate. As a routine it can
            // wait without holding up the event.
            Start(SlowDown());
            break;
        case BonusType::Turret:
            SendTurret(toPlayer);
            break;
        case BonusType::Buddy:
            // The receiver only proves that this side has a commander; the buddy itself is made
            // from that side's record.
            if (receiver) BuddyCardEntity::Spawn(GameBoard::RecordOf(toPlayer), toPlayer);
            break;
        case BonusType::Max:
            break;
    }
}

Engine::Routine ScoreBoxManager::SlowDown() {
    co_await Engine::Seconds(SlowMotionDelay);
    SlowMotionController::RaiseSlowAll(this, SlowMotion);
}

} // namespace Olvex::Game
