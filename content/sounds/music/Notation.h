// Music as text. Time goes in steps, sixteen to a bar. Keys are numbered as on a keyboard: C4 is 60.
// What can't be read throws FormatError.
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
    int root = 0; // 0 is C
    bool minor = false;
};

float PitchOf(int key);
int KeyOf(std::string_view name); // "F#4"

// "E4:6 B3:2 -:7 F#4 | G4:16": notes and rests, with their steps if they take more than one. A bar line must stand
// where a bar ends.
Notes ReadTune(std::string_view tune);

// "Em C Am,B": a word for each bar, which has one chord or two. The result has a chord for each step.
std::vector<Chord> ReadChords(std::string_view chords);

// A letter for each step, repeated for as long as there are chords; spaces don't count.
//
//     X x o      a hard, a plain and a soft stroke, on the chord's root
//     1 3 5 8 T  root, third, fifth, octave and tenth; the root lies in the octave from `lowest` on
//     c          the whole chord, within that octave
//     - .        the note goes on; a rest
Notes ReadPattern(std::string_view pattern, const std::vector<Chord>& chords, int lowest);

} // namespace Olvex::Content::Music
