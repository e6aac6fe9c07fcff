// The instruments of the music.
#pragma once

#include "content/sounds/mixing/Recipe.h"

namespace Olvex::Content::Music {

struct Instrument {
    Mixing::Layers (*note)(float pitch, float seconds);
    float gain = 1;                 // the peak volume of a note
    float ring = 0.3f;              // seconds that a note continues after its end
    float side = 0;                 // stereo position from -1 (left) to 1 (right)
    float hall = 0.2f;              // share of the reverberation
    bool wide = false;              // played twice, once on each side
    float drive = 0;                // the distortion of an amplifier
    std::string_view lowest = "C3"; // the lowest note of its chords
};

extern const Instrument Horn, Trumpet, Flute, Violins, Strings, Staccato, Harp, Guitar, Bass, DeepStrings;
extern const Instrument Kick, Snare, FieldDrum, LowTom, HighTom, HandDrum, Hat, Cymbal;

} // namespace Olvex::Content::Music
