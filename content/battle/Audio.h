// The music, and what soldiers are heard by.
#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Olvex::Content {

void RegisterAudio(); // "Audio/Music" and the voices

// For a map: the FootStepSoundManager.
void AddFootSteps(Engine::Object& object);

std::string VoiceOf(int number, bool invader); // the family of sounds of a figure with this number: "Unit3/"

// For a figure that has its health: a source on its root, steps, and cries in a voice that follows from the number.
void AddBodySounds(Engine::Object& figure, int number, bool invader);

} // namespace Olvex::Content
