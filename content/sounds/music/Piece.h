// A piece of music: sections one after the other, and then from the beginning. Notation.h says how they are written.
#pragma once

#include <string>
#include <vector>

#include "content/sounds/music/Instruments.h"

namespace Olvex::Content::Music {

// What one instrument plays in a section.
struct Track {
    const Instrument* instrument;
    std::string_view text;
    bool isTune; // else a pattern, which follows the chords
    float gain;
    int octave; // above what is written
};

inline Track Tune(const Instrument& instrument, std::string_view tune, float gain = 1, int octave = 0) {
    return {&instrument, tune, true, gain, octave};
}
inline Track Pattern(const Instrument& instrument, std::string_view pattern, float gain = 1, int octave = 0) {
    return {&instrument, pattern, false, gain, octave};
}

struct Section {
    std::string_view chords; // they say how long it is
    std::vector<Track> tracks;
};

struct Piece {
    std::string name;
    float tempo; // beats a minute, four to a bar
    float peak;  // decibels
    std::vector<Section> sections;

    double seconds() const;
    Engine::Samples Mix() const; // in stereo; what rings on at its end is heard at its beginning
};

std::vector<Piece> Pieces();

} // namespace Olvex::Content::Music
