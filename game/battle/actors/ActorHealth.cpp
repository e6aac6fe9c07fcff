#include "game/battle/actors/ActorHealth.h"

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/BusyFlag.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/net/Relay.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

namespace {

constexpr float HeadsUpFactor = 1.5f;
constexpr float MostOfACommander = 0.25f; // share of the full health that one hit can take
constexpr float MostOfABarrel = 0.15f;

} // namespace

void FighterHealth::Started() {
    if (BattleManager::isMultiplayer() && Relay::current) Relay::current->ShareHealth(object());
}

// A hit is reported after its damage, but before the death that it causes. That may end the battle, and then nobody
// would count it any more.
void FighterHealth::HandleHit(EventManager::Sender sender, HitEventArgs& hit) {
    const BusyFlag handling(isUnreported_);
    Health::HandleHit(sender, hit);
    if (std::exchange(isUnreported_, false)) Report(hit);
}

void FighterHealth::OnDie() {
    if (std::exchange(isUnreported_, false)) Report(*lastHit());
    Health::OnDie();
}

// The player's HeadsUp card strengthens hits on the head only, the opponent's card strengthens all hits.
float FighterHealth::WithHeadsUp(float amount, const HitEventArgs& hit) {
    const bool players = hit.bone == HitBone::Head && HeadsUp::isEnableForPlayer() && IsOfPlayerSide(hit.source);
    const bool opponents = HeadsUp::isEnableForOpponent() && IsOfOpponentSide(hit.source);
    return players || opponents ? amount * HeadsUpFactor : amount;
}

// The limit caps the damage, but not the experience points for it. These come first, since the damage may end the
// battle, whose result counts them.
void FighterHealth::TakeDamage(const Vector3& point, float amount, float limit, HitEventArgs& hit) {
    const int xp = Engine::Round::Down<int>(std::min(currentHealth(), amount));
    const bool players = object().tag() == OpponentTag;
    if (players) SaveGame::profile().AddXp(xp, point);
    GameEvents::RaiseXP(xp, players);
    Health::OnDamage(point, std::min(amount, limit), hit);
}

int FighterHealth::SelectBloodyParticle() const {
    const int count = static_cast<int>(hitParticles.size());
    if (count < 2 || !GlobalSettings::blood()) return 0;
    const Engine::Random::ForShow forShow;
    return Engine::Random::Range(1, count);
}

// ---- Units ----

void UnitHealth::GetReferences() {
    FighterHealth::GetReferences();
    unit_ = Find<UnitActor>();
}

// The first event's listeners read the unit's last hit. A corpse keeps the one that killed it, which must not count
// again.
void UnitHealth::Report(const HitEventArgs& hit) {
    if (!unit_ || !hit.IntersectWith(HitType::Bullet)) return;
    if (!isDead()) GameEvents::RaiseUnitBulletHit(*unit_);
    if (!unit_->playerSide()) GameEvents::RaisePlayerBulletHitTarget();
}

void UnitHealth::OnDamage(const Vector3& point, float amount, HitEventArgs& hit) {
    amount = WithHeadsUp(amount, hit);
    TakeDamage(point, amount, amount, hit);
}

int UnitHealth::SelectHitParticleToSpawn(const HitEventArgs& hit) const {
    return violenceSupport ? SelectBloodyParticle() : FighterHealth::SelectHitParticleToSpawn(hit);
}

// ---- Commanders ----

void HumanHealth::Report(const HitEventArgs&) {
    auto* opponent = Find<OpponentController>();
    if (opponent && !isDead()) GameEvents::RaiseOpponentHit(*opponent);
}

bool HumanHealth::isDecidedElsewhere() const {
    return spongeChance > 0 && BattleManager::isMultiplayer() && object().tag() == PlayerTag;
}

void HumanHealth::OnDamage(const Vector3& point, float amount, HitEventArgs& hit) {
    const bool absorbed = spongeChance > 0 && Engine::Random::value() < spongeChance;
    amount = absorbed ? 0 : WithHeadsUp(amount, hit);
    const float limit = MostOfACommander * maxHealth;
    if (!isDecidedElsewhere()) return TakeDamage(point, amount, limit, hit);
    setKevlar(kevlar() - GetKevlarPercent(hit.bone) * std::min(amount, limit));
    if (amount > 0) damage(point, 0, hit);
}

int HumanHealth::SelectHitParticleToSpawn(const HitEventArgs&) const { return isDead() ? 0 : SelectBloodyParticle(); }

// ---- Barrels ----

void ExplosiveHealth::OnDamage(const Vector3& point, float amount, HitEventArgs& hit) {
    Health::OnDamage(point, std::min(amount, MostOfABarrel * initialHealth), hit);
}

} // namespace Olvex::Game
