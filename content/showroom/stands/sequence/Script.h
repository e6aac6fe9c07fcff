// The showroom's sequence: its tracks with all their keys.
#pragma once

#include <string>
#include <vector>

#include "content/showroom/stands/sequence/Cast.h"
#include "framework/presentation/audio/AudioSubtitle.h"
#include "framework/presentation/tracks/Matinee.h"

namespace Olvex::Content::Delivery {

inline constexpr float End = 10; // length of the sequence, in seconds

// A track, as the timeline shows it.
struct Lane {
    struct Key {
        float time;
        float length; // in seconds; 0 for keys that only set something
    };

    std::string kind;
    std::string what; // what the track changes
    std::vector<Key> keys;
};

struct Script {
    Framework::Sequence::Matinee* matinee;
    std::vector<Lane> lanes;
};

Script Write(const Cast& cast); // has at least one track of each kind

// Adds the subtitles of the officer's speech. The timeline sets their language.
Framework::AudioSubtitle& MakeSubtitles();

} // namespace Olvex::Content::Delivery
