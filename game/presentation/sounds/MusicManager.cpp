/*
 * Keeps one music controller alive across scenes and steers it by triggers. Created settles which
 * manager is the instance; Started copies the music template and subscribes to the battle events.
 * The event handlers and the static calls for menus and loading go through Cue, which does nothing
 * until Started has found a controller.
 */
#include "game/presentation/sounds/MusicManager.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "game/battle/flow/GameEvents.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

constexpr std::string_view NoTrigger;

// Relies on the order of BootcampState: Camp1 to Camp3 count, Completed and None don't.
bool IsInBootcamp() { return SaveGame::profile().bootcamp() <= BootcampState::Camp3; }

bool ComesInWaves() {
    const auto& mission = BattleManager::dailyMission;
    return BattleManager::isDailyMission() && mission &&
           mission->battleType() > DailyMissionBattleType::SurviveDuration;
}

} // namespace

void MusicManager::Created() {
    if (!instance_) {
        instance_ = this;
        object().SurviveSceneChanges();
    } else if (object().atSceneRoot()) {
        object().Destroy();
    }
}

void MusicManager::Started() {
    instance_ = this;
    object().SurviveSceneChanges();
    if (const Engine::Object* music = Engine::Templates::Find("Audio/Music")) {
        const Engine::Object& copy = music->Copy(object());
        audio_ = copy.Find<Framework::AudioController>();
        if (auto* volume = copy.Find<Framework::DynamicSoundVolume>()) volume->ignoreSceneLoadManager = true;
    }
    GameEvents::battleStarted.Add(this, &MusicManager::OnBattleStarted);
    GameEvents::waveStarted.Add(this, &MusicManager::OnWaveStarted);
    GameEvents::battleEnded.Add(this, &MusicManager::OnBattleEnded);
}

void MusicManager::Cue(std::string_view trigger) {
    if (!instance_ || !instance_->audio_) return;
    // Resetting first drops a cue that is still waiting. A name that the controller doesn't know
    // then leaves no trigger set.
    instance_->audio_->ResetAllTriggers();
    if (const auto found = instance_->audio_->trigger(trigger)) found->Set();
}

// In battles with waves, "Battle" is first cued by OnWaveStarted; in the boot camp neither event
// cues it.
void MusicManager::OnBattleStarted() { Cue(IsInBootcamp() || ComesInWaves() ? NoTrigger : "Battle"); }

void MusicManager::OnWaveStarted() { Cue(IsInBootcamp() ? NoTrigger : "Battle"); }

} // namespace Olvex::Game
