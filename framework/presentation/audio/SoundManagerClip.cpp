/*
 * Plays a clip by its index through the SoundManager, on enabling or on a button's or toggle's
 * event.
 */
#include "framework/presentation/audio/SoundManagerClip.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/Toggle.h"
#include "framework/presentation/audio/SoundManager.h"

namespace Olvex::Framework {

void SoundManagerClip::Play() { SoundManager::Play(soundIndex); }

void SoundManagerClip::Enabled() {
    if (playOnAwake) Play();
}

void ButtonSound::Started() {
    // An object may have both controls; then either one plays the clip.
    if (auto* button = Find<Engine::Button>()) button->clicked.Add(this, &ButtonSound::Play);
    if (auto* toggle = Find<Engine::Toggle>()) toggle->changed.Add(this, &ButtonSound::PlayToggle);
}

} // namespace Olvex::Framework
