/*
 * Plays the sounds of machines and a few general ones. A vehicle goes from a start sound to an
 * engine loop, whose pitch follows its movement, and on death to another loop. The alarm repeats
 * faster as its target comes closer. The remaining components play a clip after a delay or by
 * index from a list.
 */
#include "game/presentation/sounds/MachineSounds.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/machines/ObjectLocomotion.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/presentation/sounds/PlayAny.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::PlayOneShot;
using Framework::SoundCategory;

namespace {

void PlayOn(SoundSource& source, const Ref<SoundClip>& clip, bool loop) {
    source.setClip(clip);
    source.setLoop(loop);
    source.Play();
}

} // namespace

// ---- VehicleSound ----

void VehicleSound::GetReferences() {
    DynamicBehaviour::GetReferences();
    locomotion_ = Find<ObjectLocomotion>();
    audio_ = &object().Need<SoundSource>();
    health_ = Find<Framework::Health>();
    pitch_.Reset(1);
}

void VehicleSound::HookEvents() {
    if (events()) events()->die.Add(this, &VehicleSound::HandleDie);
}

void VehicleSound::Enabled() {
    DynamicBehaviour::Enabled();
    Start(StartEngine());
}

// The loop waits for the length of the start clip, and the pitch stays at 1 until then because
// `pitchEnable_` is still false.
Routine VehicleSound::StartEngine() {
    if (engineStart) {
        PlayOneShot(audio_, engineStart, SoundCategory::FX);
        co_await Seconds(engineStart->length());
    }
    pitchEnable_ = true;
    // The vehicle may have died during the start sound; the engine loop would then replace
    // `deathLoop` on the same source.
    if (engineLoop && !(health_ && health_->isDead())) PlayOn(*audio_, engineLoop, true);
}

void VehicleSound::FrameStep() {
    if (!pitchEnable_ || !locomotion_) return audio_->setPitch(1);
    // Only the target jumps between the two ends of the range; the pitch itself moves towards it
    // with `smoothing`.
    pitch_.target = locomotion_->isMoving() ? pitch.max : pitch.min;
    audio_->setPitch(pitch_.Update(smoothing));
}

void VehicleSound::HandleDie(Framework::EventManager::Sender) {
    pitchEnable_ = false;
    audio_->setPitch(1);
    // Ends the engine loop even if there is no `deathLoop`. The death sounds come after it, so
    // that it can't cut them off, and after the pitch is back at 1.
    audio_->Stop();
    if (deathLoop) PlayOn(*audio_, deathLoop, true);
    PlayOneShot(audio_, death, SoundCategory::FX);
}

// ---- WheelyAlarmSound ----

void WheelyAlarmSound::Created() {
    actor_ = Find<UnitActor>();
    watch_.Begin(1);
}

void WheelyAlarmSound::Enabled() {
    clip_ = DrawForEar(clips);
    // The largest float, so that the first interval worked out is always taken.
    shortestInterval_ = std::numeric_limits<float>::max();
}

void WheelyAlarmSound::FrameStep() {
    const Actor* target = actor_ ? actor_->targetActor() : nullptr;
    if (!target || !watch_.isOver()) return;
    PlayOneShot(source, clip_, SoundCategory::FX);
    const float way = Framework::MathHelper::HorizontalDistance(place().position(), target->place().position());
    // The interval only ever shrinks until the component is enabled again: after 0.5 seconds, a
    // target that moves away and would give 0.8 still gets 0.5. Height doesn't count in the
    // distance.
    shortestInterval_ = std::min(shortestInterval_, soundInterval.Lerp(distance.InverseLerp(way)));
    watch_.Begin(shortestInterval_);
}

// ---- DelaySound ----

void DelaySound::Enabled() { Start(PlayLater()); }

Routine DelaySound::PlayLater() {
    co_await Seconds(delay);
    PlayOneShot(audio, clip, SoundCategory::FX);
}

// ---- SoundList ----

void SoundList::Play(int index) {
    if (Check(index)) PlayOn(*source, sounds[static_cast<size_t>(index)], false);
}

void SoundList::PlayLoop(int index) {
    if (Check(index)) PlayOn(*source, sounds[static_cast<size_t>(index)], true);
}

// Unlike the other two, leaves the clip and loop setting of the source as they are.
void SoundList::PlayOnShot(int index) {
    if (Check(index)) source->PlayOnce(sounds[static_cast<size_t>(index)]);
}

void SoundList::Stop() { source->Stop(); }

// Accepts 0 to size - 1. For anything else, and so for every index into an empty list, it logs a
// warning and the caller plays nothing.
bool SoundList::Check(int index) {
    if (index >= 0 && index < std::ssize(sounds)) return true;
    Log::Warning("invalid sound index: " + std::to_string(index), this);
    return false;
}

} // namespace Olvex::Game
