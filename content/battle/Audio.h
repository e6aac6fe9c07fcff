// The battle's music, and the voices and steps of soldiers.
#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Olvex::Content {

void RegisterAudio(); // the templates "Audio/Music" and those of the voices

// Adds the FootStepSoundManager, which each map needs.
void AddFootSteps(Engine::Object& object);

std::string VoiceOf(int number, bool invader); // prefix of the figure's sounds, such as "Unit3/"

// Adds a sound source, steps and cries of pain to a figure that already has its health. The voice depends on its
// number.
void AddBodySounds(Engine::Object& figure, int number, bool invader);

} // namespace Olvex::Content
