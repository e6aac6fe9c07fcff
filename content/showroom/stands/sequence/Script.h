// All that happens in the showroom's sequence.
#pragma once

#include <string>
#include <vector>

#include "content/showroom/stands/sequence/Cast.h"
#include "framework/presentation/audio/AudioSubtitle.h"
#include "framework/presentation/tracks/Matinee.h"

namespace Olvex::Content::Delivery {

inline constexpr float End = 10; // seconds

// A track as the timeline shows it.
struct Lane {
    struct Key {
        float time;
        float length; // 0 for most
    };

    std::string kind;
    std::string what; // it drives
    std::vector<Key> keys;
};

struct Script {
    Framework::Sequence::Matinee* matinee;
    std::vector<Lane> lanes;
};

Script Write(const Cast& cast); // one track of each kind at least

// What the officer says, with its titles in all languages.
Framework::AudioSubtitle& MakeSubtitles();

} // namespace Olvex::Content::Delivery
