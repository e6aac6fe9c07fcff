/*
 * Small widgets for a mission's waves: a numbered marker, the banner's sounds and the triggers and
 * speed of its animator.
 */
#include "game/hud/modes/WaveWidgets.h"

#include "engine/animation/Animator.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/text/Format.h"

namespace Olvex::Game {

void DailyMissionWave::setIndex(int index) {
    index_ = index;
    // Players count from 1, so index 2 is shown as 3.
    number->setText(Framework::Format::Convert(index + 1));
}

void DailyMissionWave::setIsPassed(bool on) {
    isPassed_ = on;
    // Created calls this too, so the background fits the state from the start.
    object().Need<Engine::Image>().setSprite(on ? blue : red);
}

void WaveAnimationSound::Play(const Engine::Ref<Engine::SoundClip>& clip) const {
    Framework::Global::instance()->PlayOneShot(Find<Engine::SoundSource>(), clip, Framework::SoundCategory::FX);
}

void WaveAnimatorManager::CreateParameters() {
    first = &CreateTriggerParameter("First");
    next = &CreateTriggerParameter("Next");
}

// At speed 0 the banner freezes in its current pose, and Resume goes on from there.
void WaveAnimatorManager::Pause() { animator().speed = 0; }
void WaveAnimatorManager::Resume() { animator().speed = 1; }

} // namespace Olvex::Game
