// Adds sounds to objects on the battlefield. They come from the object's position, in the volume that the user chose
// for effects.
#pragma once

#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"

namespace Olvex::Content::Arsenal {

Engine::SoundSource& AddSource(Engine::Object& object); // for callers who play sounds on it and set its volume

// AddNoise plays one of the sound's variants each time the object is activated. AddHum plays a loop as long as it is
// active.
void AddNoise(Engine::Object& object, std::string_view sound, float volume = 1);
void AddHum(Engine::Object& object, std::string_view sound, float volume = 1);

// The sound of an explosion, played like AddNoise. From far away only a rumble is heard.
void AddBang(Engine::Object& object, std::string_view sound);

// Plays a variant of the sound when the object's collider hits something, though not too often.
void AddKnock(Engine::Object& object, std::string_view sound, float volume = 1);

} // namespace Olvex::Content::Arsenal
