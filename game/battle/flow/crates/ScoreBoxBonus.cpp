/*
 * Chooses what a crate contains. Created turns the configured bonuses into two parallel lists,
 * types and weights, from which Draw picks. Get tries three sources in order and falls back to a
 * fixed sum of cash if none has an entry. The content set in advance lives in statics shared by
 * all instances, and is cleared when a battle starts or ends.
 */
#include "game/battle/flow/crates/ScoreBoxBonus.h"

#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/state/player/DailyMissionData.h"
#include "game/state/player/UserData.h"

namespace Olvex::Game {

namespace {

// Used when nothing can be drawn; its value is also the upper limit for reported types that have
// no entry.
constexpr Bonus Fallback{BonusType::Cash, 100};
// Inclusive: 49 rounds left count as low, 50 don't.
constexpr int LowAmmo = 49;       // rounds for the primary weapon
constexpr float LowHealth = 0.4f; // share of the maximum
constexpr float HealingChance = 0.5f;

bool IsInWaves() {
    const auto& mission = BattleManager::dailyMission;
    return BattleManager::isDailyMission() && mission && mission->battleType() == DailyMissionBattleType::SurviveWaves;
}

std::optional<BonusType> NeedOfPlayer() {
    const PlayerController* player = GameActorManager::player();
    if (!player || !BattleManager::isDailyMissionOrInvasion()) return {};

    const GameWeapon* primary = player->inventory()->GetWeapon(WeaponClassType::Primary);
    // Ammunition is tested first, so a player short of both rounds and health gets rounds.
    if (primary && primary->selectedProjectile().totalAmmo() <= LowAmmo) return BonusType::Ammo;

    const bool isHurt = player->health()->currentHealth() < LowHealth * player->health()->maxHealth;
    // Health is offered only in wave missions, and the chance is rolled anew for each box while
    // the player is hurt. Exactly 40 of 100 health isn't yet low.
    if (IsInWaves() && isHurt && Engine::Random::value() < HealingChance) return BonusType::Health;
    return {};
}

} // namespace

void ScoreBoxBonus::Created() {
    instance_ = this;
    // Walks through the types rather than the configured entries, so a type listed twice enters
    // the draw once, with the weight of its first entry.
    for (size_t number = 0; number < std::size(BonusTypeNames); ++number) {
        const BonusInfo* info = InfoOf(static_cast<BonusType>(number));
        if (!info || info->type == BonusType::BoobyTrap) continue;
        available_.push_back(info->type);
        chances_.push_back(info->chance);
    }
    GameEvents::battleStarted.Add(this, &ScoreBoxBonus::ForgetNext);
    GameEvents::battleEnded.Add(this, &ScoreBoxBonus::ForgetNext);
}

Bonus ScoreBoxBonus::Get(bool player) {
    const BonusInfo* info = player ? InfoOf(NeedOfPlayer()) : nullptr;
    // The exchange uses up the preset type even if it has no entry. When the player's need has
    // already decided, this isn't reached and the preset waits for a later box.
    if (!info) info = InfoOf(std::exchange(NextFor(player), std::nullopt));
    if (!info) info = Draw();
    return info ? Bonus{info->type, info->value.Random()} : Fallback;
}

Bonus ScoreBoxBonus::WithinLimits(Bonus reported) const {
    const BonusInfo* info = InfoOf(reported.type);
    // With a maximum of 50, a reported 80 becomes 50 and a reported -5 becomes 0.
    return {reported.type, std::max(std::min(reported.value, info ? info->value.max : Fallback.value), 0)};
}

const ScoreBoxBonus::BonusInfo* ScoreBoxBonus::InfoOf(std::optional<BonusType> type) const {
    // An empty type finds nothing, so Get can pass on its optional values untested.
    const auto found = type ? std::ranges::find(bonus, *type, &BonusInfo::type) : bonus.end();
    return found != bonus.end() ? &*found : nullptr;
}

const ScoreBoxBonus::BonusInfo* ScoreBoxBonus::Draw() const {
    if (available_.empty()) return nullptr;
    // The drawn index fits available_ only because Created adds to both lists together.
    return InfoOf(available_.at(static_cast<size_t>(Framework::Utility::RandomByChance(chances_))));
}

Engine::Ref<Engine::Sprite> ScoreBoxBonus::GetIcon(BonusType type, bool player) {
    if (type == BonusType::Buddy) {
        const std::shared_ptr<UserData> commander = GameBoard::RecordOf(player);
        return commander ? commander->GetIcon(player ? 0 : UserData::AsEnemy) : nullptr;
    }
    const BonusInfo* info = instance_ ? instance_->InfoOf(type) : nullptr;
    return info ? info->icon.Load() : nullptr;
}

} // namespace Olvex::Game
