/*
 * Turns animation events into sounds. Each event must first win a turn from the figure's short
 * lock; steps and landings then take their clips from the scene's manager, jumps from the figure
 * itself.
 */
#include "game/presentation/sounds/FootStepSound.h"

#include "engine/objects/Scene.h"
#include "engine/sound/SoundSource.h"
#include "game/presentation/sounds/PlayAny.h"

namespace Olvex::Game {

void FootStepSound::ValuesEdited() {
    if (!audio) audio = Find<Engine::SoundSource>();
}

void FootStepSound::FSSound() {
    if (TakeTurn()) FootStepSoundManager::FootStep(audio);
}

void FootStepSound::LandSound() {
    if (TakeTurn()) FootStepSoundManager::Land(audio);
}

void FootStepSound::JumpSound() {
    // Doesn't ask isReady, so jumps are heard without a manager and right after loading.
    if (TakeTurn()) FootStepSoundManager::Play(audio, jumps);
}

// A successful call also begins the lock, so ask only once per sound. Steps and landings use up
// the turn even if the manager then stays silent.
bool FootStepSound::TakeTurn() {
    if (!enable || !lock_.isOver()) return false;
    Delay();
    return true;
}

bool FootStepSoundManager::isReady() { return instance_ && Engine::Scenes::timeSinceLoad() > 0.2f; }

void FootStepSoundManager::FootStep(const Source& source) {
    if (isReady()) Play(source, instance_->steps);
}

void FootStepSoundManager::Land(const Source& source) {
    if (isReady()) Play(source, instance_->lands);
}

void FootStepSoundManager::Play(const Source& source, const Framework::SoundClips& clips) {
    PlayAny(source, clips, Framework::SoundCategory::FX);
}

} // namespace Olvex::Game
