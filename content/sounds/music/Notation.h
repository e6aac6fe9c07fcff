// Reads music that is written as text. Time is measured in steps, with sixteen in each bar. Notes have the key numbers
// of MIDI: C4 is 60. The functions throw FormatError for what they can't read.
#pragma once

#include <string_view>
#include <vector>

namespace Olvex::Content::Music {

constexpr int StepsPerBar = 16;

struct Note {
    int step = 0;
    int steps = 1;
    int key = 0;
    float force = 1;
};
using Notes = std::vector<Note>;

struct Chord {
    int root = 0; // semitones above C
    bool minor = false;
};

float PitchOf(int key);
int KeyOf(std::string_view name); // "F#4"

// "E4:6 B3:2 -:7 F#4 | G4:16": notes and rests (-), with their length in steps if it isn't 1. Bar lines are only
// allowed where a bar ends.
Notes ReadTune(std::string_view tune);

// "Em C Am,B": one word for each bar, with one or two chords. Returns a chord for each step.
std::vector<Chord> ReadChords(std::string_view chords);

// A pattern has one letter for each step. It is repeated until the end of the chords. Spaces are ignored.
//
//     X x o      a loud, a normal and a quiet stroke, with the root of the chord
//     1 3 5 8 T  the chord's root, third, fifth, octave and tenth; `lowest` is the lowest root
//     c          the whole chord, within an octave from `lowest`
//     - .        the note continues; a rest
Notes ReadPattern(std::string_view pattern, const std::vector<Chord>& chords, int lowest);

} // namespace Olvex::Content::Music
