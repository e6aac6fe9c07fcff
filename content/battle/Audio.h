// The music, and what soldiers are heard by.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content {

void RegisterAudio(); // "Audio/Music" and the voices

// For a map: the FootStepSoundManager.
void AddFootSteps(Engine::Object& object);

// For a figure that has its health: a source on its root, steps, and cries in a voice that follows from the number.
void AddBodySounds(Engine::Object& figure, int number, bool invader);

} // namespace Olvex::Content
