/*
 * Gives figures a voice and decides who may speak. At creation a soldier draws a voice, loads its
 * template and subscribes to battle events. Requests and reactions go through Play, which checks
 * the speaker, and then Say, which checks and begins the rest time that his side shares for the
 * line. Invaders use a simpler path with a timer of their own for each figure.
 */
#include "game/presentation/sounds/HumanSoundManager.h"

#include "engine/objects/Routine.h"
#include "engine/sound/SoundSource.h"
#include "engine/text/Text.h"
#include "framework/core/battle/Health.h"
#include "framework/presentation/audio/PitchListener.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/GameEvents.h"
#include "game/presentation/sounds/PlayAny.h"

namespace Olvex::Game {

using Engine::Routine;
using Framework::SoundCategory;
using Framework::TimeWatch;

namespace {

// The seconds for which a line is blocked, indexed by HumanSoundType.
constexpr std::array<float, 8> RestTimes = {3, 8, 3, 3, 6, 5, 6, 4};

// Not reset between battles.
std::array<TimeWatch, RestTimes.size()> friendRests, enemyRests;
TimeWatch nameCall; // at most one name is called every second, on either side

bool IsSpeechOn() { return GlobalSettings::myInstance() && GlobalSettings::unitSpeech(); }

// The voice gets a child object with its own source, so its settings don't affect other sources on
// the figure.
Engine::SoundSource& AddMouth(Engine::Object& figure, float spatialBlend) {
    Engine::Object& mouth = figure.MakeChild("HumanSound");
    auto& source = mouth.Add<Engine::SoundSource>();
    source.spatialBlend = spatialBlend;
    source.priority = 100;
    mouth.Add<Framework::PitchListener>();
    return source;
}

std::string AnyInvaderVoice() { return HumanSounds::InvaderVoice(DrawForEar(1, HumanSounds::InvaderVoices)); }

} // namespace

void HumanSoundManager::Created() {
    // Leaves `sounds_` empty and subscribes to nothing. RestOf then returns none, so turning
    // speech on later doesn't give this soldier a voice.
    if (!IsSpeechOn()) return;
    source_ = &AddMouth(object(), 0.95f);
    sounds_ = HumanSounds::Load(DrawVoice());
    GameEvents::grenadeSpawned.Add(this, &HumanSoundManager::OnGrenadeSpawned);
    GameEvents::grenadeGrounded.Add(this, &HumanSoundManager::OnGrenadeGrounded);
    GameEvents::unitKilled.Add(this, &HumanSoundManager::OnUnitKilled);
    GameEvents::unitBulletHit.Add(this, &HumanSoundManager::OnUnitBulletHit);
    GameEvents::playerHit.Add(this, &HumanSoundManager::OnPlayerHit);
}

// `isis` takes precedence over `forceName`. With "A;B" the result is "Audio/A" or "Audio/B".
std::string HumanSoundManager::DrawVoice() const {
    if (isis) return AnyInvaderVoice();
    if (forceName.empty()) return HumanSounds::UnitVoice(DrawForEar(1, HumanSounds::UnitVoices));
    return "Audio/" + DrawForEar(Engine::Split(forceName, ";"));
}

Actor* HumanSoundManager::actor() const {
    if (!actor_) actor_ = Find<Actor>();
    return actor_.get();
}

// Counts a commander as one of his own units, so that he shares their rest times and reactions.
ActorType HumanSoundManager::actorType() const {
    const ActorType type = actor() ? actor()->actorType() : ActorType::None;
    if (type == ActorType::Player) return ActorType::PlayerFriend;
    return type == ActorType::Enemy ? ActorType::EnemyFriend : type;
}

// ---- Speaking ----

TimeWatch* HumanSoundManager::RestOf(HumanSoundType type) const {
    // A negative type becomes a huge number here, so the one comparison with the size rejects it
    // as well.
    const auto line = static_cast<size_t>(type);
    if (!sounds_ || !actor() || line >= RestTimes.size()) return nullptr;
    if (actorType() == ActorType::PlayerFriend) return &friendRests[line];
    // Asks for the actor's own type, not the merged one: actorType() would turn the opposing
    // commander into EnemyFriend and let him speak.
    return actor()->actorType() == ActorType::EnemyFriend ? &enemyRests[line] : nullptr;
}

void HumanSoundManager::Play(HumanSoundType type) {
    // RestOf has to come before isDead: it returns none if there is no actor, so the last test has
    // one to ask.
    if (!object().activeInTree() || !IsSpeechOn() || !RestOf(type) || actor()->isDead()) return;
    if (type != HumanSoundType::Name) return Say(type);
    // One death can reach every comrade of the fallen. The first to get here takes the call, and
    // the others give up for this second.
    if (!nameCall.isOver()) return;
    nameCall.Begin(1);
    Start(CallName());
}

Routine HumanSoundManager::CallName() {
    co_await Engine::Seconds(1);
    // Say looks at the rest time again, because the side's line may have been blocked during the
    // second of waiting.
    Say(HumanSoundType::Name);
}

void HumanSoundManager::Say(HumanSoundType type) {
    TimeWatch* rest = RestOf(type);
    // The rest begins only if this voice has clips for the line, so a voice without them doesn't
    // silence the others. Once a soldier has announced a reload, for example, his side can't
    // repeat that line for 3 seconds.
    if (!rest || !rest->isOver() || sounds_->GetSounds(type).empty()) return;
    rest->Begin(RestTimes[static_cast<size_t>(type)]);
    PlayAny(source_, sounds_->GetSounds(type), SoundCategory::Voice);
}

// ---- Reactions ----

void HumanSoundManager::WarnOf(const GrenadeBullet& grenade, HumanSoundType line) {
    // Only grenades from the other side count. The opposing commander passes this test too, but
    // Play stops him through RestOf.
    const ActorType side = actorType();
    if ((side == ActorType::EnemyFriend && IsOfPlayerSide(grenade.source)) ||
        (side == ActorType::PlayerFriend && IsOfOpponentSide(grenade.source))) {
        Play(line);
    }
}

void HumanSoundManager::OnUnitKilled(UnitActor& unit) {
    if (!actor() || &unit == actor() || unit.fightMode() != UnitFightMode::Soldier) return;
    // Compares the unmerged types, so the player's commander, whose type is Player, doesn't call
    // the name of a fallen PlayerFriend.
    if (unit.actorType() == actor()->actorType()) Play(HumanSoundType::Name);
}

void HumanSoundManager::OnUnitBulletHit(UnitActor& unit) {
    if (&unit != actor()) return;
    const Framework::Health* health = unit.health();
    // Strictly more than half: with a maximum of 100, a soldier at 50 keeps quiet. Below, he also
    // needs a living comrade on his side to talk to.
    const bool fit = health && health->currentHealth() > health->maxHealth / 2;
    if (fit && ActorManager::FriendAliveCount(unit.playerSide()) > 1) Play(HumanSoundType::TakingFire);
}

void HumanSoundManager::OnPlayerHit(PlayerController& player) {
    // The player's units comment on a hit only while the commander is aiming.
    if (actorType() == ActorType::PlayerFriend && player.walker().bodyState().isAim) Play(HumanSoundType::WatchIt);
}

// ---- Invaders ----

void InvaderSoundManager::Created() {
    source_ = &AddMouth(object(), 0.9f);
    sounds_ = HumanSounds::Load(AnyInvaderVoice());
    GameEvents::playerHit.Add(this, &InvaderSoundManager::OnPlayerHit);
}

void InvaderSoundManager::OnPlayerHit(PlayerController& player) {
    const Framework::HitEventArgs* hit = player.health() ? player.health()->lastHit() : nullptr;
    // `lastHit` tells what caused the damage; hits from other sources don't provoke a laugh. The
    // pause begins with the hit, so the second before the laugh is part of it.
    if (!hit || hit->source != Framework::HitSource::Enemy || !interval_.isOver() || !object().activeInTree()) return;
    interval_.Begin(static_cast<float>(DrawForEar(5, 7)));
    Start(Laugh());
}

Routine InvaderSoundManager::Laugh() {
    co_await Engine::Seconds(1);
    // Load returns none if the template is missing or has no HumanSounds; the invader then stays
    // silent.
    if (sounds_) PlayAny(source_, sounds_->laughs, SoundCategory::Voice);
}

} // namespace Olvex::Game
