// A piece of music: a loop of several sections. For the notation see Notation.h.
#pragma once

#include <string>
#include <vector>

#include "content/sounds/music/Instruments.h"

namespace Olvex::Content::Music {

// The part of one instrument within a section.
struct Track {
    const Instrument* instrument;
    std::string_view text;
    bool isTune; // false: a pattern, which depends on the chords
    float gain;
    int octave; // octaves above the written notes
};

inline Track Tune(const Instrument& instrument, std::string_view tune, float gain = 1, int octave = 0) {
    return {&instrument, tune, true, gain, octave};
}
inline Track Pattern(const Instrument& instrument, std::string_view pattern, float gain = 1, int octave = 0) {
    return {&instrument, pattern, false, gain, octave};
}

struct Section {
    std::string_view chords; // also determine the section's length
    std::vector<Track> tracks;
};

struct Piece {
    std::string name;
    float tempo; // quarter notes a minute
    float peak;  // decibels
    std::vector<Section> sections;

    double seconds() const;
    Engine::Samples Mix() const; // in stereo; notes that continue beyond the end are heard at the beginning
};

std::vector<Piece> Pieces();

} // namespace Olvex::Content::Music
