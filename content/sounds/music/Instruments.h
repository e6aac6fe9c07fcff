// The band.
#pragma once

#include "content/sounds/mixing/Recipe.h"

namespace Olvex::Content::Music {

struct Instrument {
    Mixing::Layers (*note)(float pitch, float seconds);
    float gain = 1;                 // the peak of a note
    float ring = 0.3f;              // seconds for which a note sounds on after its end
    float side = 0;                 // from -1, left, to 1
    float hall = 0.2f;              // how much of it goes into the hall
    bool wide = false;              // two players, one on each side
    float drive = 0;                // of an amplifier
    std::string_view lowest = "C3"; // where the octave of its chords begins
};

extern const Instrument Horn, Trumpet, Flute, Violins, Strings, Staccato, Harp, Guitar, Bass, DeepStrings;
extern const Instrument Kick, Snare, FieldDrum, LowTom, HighTom, HandDrum, Hat, Cymbal;

} // namespace Olvex::Content::Music
