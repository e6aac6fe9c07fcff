/*
 * Fits sound components onto objects of the battlefield. The builders all start from the same
 * partly spatial source, and most give it a volume at once. They then add what picks the clip: a
 * random take, a choice by distance or a fixed loop.
 */
#include "content/arsenal/Noise.h"

#include "content/sounds/Sounds.h"
#include "framework/presentation/audio/CollisionSound.h"
#include "framework/presentation/audio/DistanceSound.h"
#include "framework/presentation/audio/PitchListener.h"
#include "framework/presentation/audio/RandomSound.h"
#include "framework/presentation/audio/SoundVolume.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content::Arsenal {

namespace {

SoundSource& AddSourceAt(Object& object, float volume) {
    SoundSource& source = AddSource(object);
    source.volume = volume;
    object.Add<SoundVolume>().volumeFactor = volume;
    return source;
}

} // namespace

SoundSource& AddSource(Object& object) {
    auto& source = object.Add<SoundSource>();
    source.spatialBlend = 0.7f; // not fully spatial, so that sounds from the far end of the field are audible
    object.Add<PitchListener>();
    return source;
}

void AddNoise(Object& object, std::string_view sound, float volume) {
    AddSourceAt(object, volume);
    object.Add<RandomSound>().sounds = Sounds::TakesOf(sound);
}

void AddBang(Object& object, std::string_view sound) {
    constexpr float Near = 32; // metres: the distance to the other commander
    AddSourceAt(object, 1).playWhenEnabled = true;
    // Ordered from near to far: up to 32 metres the sound itself is heard, beyond that the rumble.
    // The infinite last range covers every greater distance.
    object.Add<DistanceSound>().ranges = {{Near, Sounds::TakesOf(sound)},
                                          {Math::Infinity, Sounds::TakesOf("Blast/Far")}};
}

void AddHum(Object& object, std::string_view sound, float volume) {
    SoundSource& source = AddSourceAt(object, volume);
    source.setClip(Sounds::Of(sound));
    source.setLoop(true);
    source.playWhenEnabled = true;
}

void AddKnock(Object& object, std::string_view sound, float volume) {
    AddNoise(object, sound, volume);
    // AddNoise has just added this RandomSound. Left as it was, it would also play at activation,
    // before anything is hit.
    object.Need<RandomSound>().playOnAwake = false;
    object.Add<CollisionSound>();
}

} // namespace Olvex::Content::Arsenal
