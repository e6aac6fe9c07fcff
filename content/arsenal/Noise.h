// How things in the field are heard: from where they are, and as loud as the user wants effects.
#pragma once

#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"

namespace Olvex::Content::Arsenal {

Engine::SoundSource& AddSource(Engine::Object& object); // for who plays on it himself and minds the volume

// Whenever the object is switched on: one take of the sound, once; or the loop, for as long as it is on.
void AddNoise(Engine::Object& object, std::string_view sound, float volume = 1);
void AddHum(Engine::Object& object, std::string_view sound, float volume = 1);

// The same for a blast: from far away it is only a rumble.
void AddBang(Engine::Object& object, std::string_view sound);

// One take whenever the collider of the object strikes something, though not too often.
void AddKnock(Engine::Object& object, std::string_view sound, float volume = 1);

} // namespace Olvex::Content::Arsenal
