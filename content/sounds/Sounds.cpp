/*
 * Gathers the recipes of the sounds and the pieces of music in one list and hands out clips by
 * name. The list is built at the first request and then stays unchanged. Transposed finds the
 * entry, names a clip for each variant and pitch, and keeps it in a shared map, so that equal
 * requests get the same clip. A clip receives its length and a function that mixes it later;
 * MakeAhead picks out the clips that are too long to be mixed on the spot.
 */
#include "content/sounds/Sounds.h"

#include "content/sounds/music/Piece.h"
#include "content/sounds/rows/Rows.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content::Sounds {

namespace {

constexpr double LongestMixedAtOnce = 1.5; // seconds; a second takes about 5 ms to mix

// One variant of a sound.
struct Take {
    double seconds;
    std::function<Samples(float pitch)> mix;
};

// A sound with all its variants, however it is made.
struct Entry {
    std::string name;
    bool loop;
    std::vector<Take> takes;
};

void AddTakes(std::vector<Entry>& entries, Mixing::Recipe row) {
    const auto recipe = std::make_shared<const Mixing::Recipe>(std::move(row));
    // Rows are compared with the last entry alone, so rows that share a name must follow each
    // other to become variants of one sound. The first of them decides whether it loops.
    if (entries.empty() || entries.back().name != recipe->name) {
        entries.push_back({recipe->name, recipe->treatment.loop, {}});
    }
    for (int take = 0; take < recipe->treatment.takes; ++take) {
        entries.back().takes.push_back({recipe->seconds, std::bind_front(&Mixing::Recipe::Mix, recipe, take)});
    }
}

std::vector<Entry> ListEntries() {
    std::vector<Entry> entries;
    for (const auto list : {&WeaponRecipes, &FieldRecipes, &UnitRecipes, &SignalRecipes, &VoiceRecipes}) {
        for (Mixing::Recipe& recipe : list()) AddTakes(entries, std::move(recipe));
    }
    for (Music::Piece& piece : Music::Pieces()) {
        // A piece ignores the pitch, so transposing music gives another clip name but the same
        // sound.
        entries.push_back({piece.name, true, {{piece.seconds(), [piece](float) { return piece.Mix(); }}}});
    }
    return entries;
}

const std::vector<Entry>& entries() {
    static const std::vector<Entry> all = ListEntries();
    return all;
}

const Entry& EntryOf(std::string_view name) {
    const auto found = std::ranges::find(entries(), name, &Entry::name);
    if (found == entries().end()) throw ArgumentError("the kit has no sound " + std::string(name));
    return *found;
}

// The name of a clip: "Shot/Rifle", "Shot/Rifle 2" for its second variant, "Shot/Rifle 2 -150" for the same 1.5
// semitones lower.
std::string ClipName(const Entry& entry, size_t take, long cents) {
    std::string name = entry.name;
    if (take > 0) name += " " + std::to_string(take + 1);
    if (cents != 0) name += (cents > 0 ? " +" : " ") + std::to_string(cents);
    return name;
}

} // namespace

Clips Transposed(std::string_view name, float semitones) {
    static std::map<std::string, Clip> shared;
    const Entry& entry = EntryOf(name);
    Clips takes;
    for (const Take& take : entry.takes) {
        // `takes` grows by one each round, so its size is the index of this variant. The pitch is
        // rounded to cents: 0.75 semitones become 75, and requests that round to the same number
        // share the clip made first.
        const std::string clipName = ClipName(entry, takes.size(), std::lround(100 * semitones));
        Clip& clip = shared[clipName];
        if (!clip) {
            const double length = static_cast<double>(Mixing::FramesOf(take.seconds)) / Mixing::Rate;
            clip = Assets::Create<SoundClip>(length, std::bind_front(take.mix, Mixing::Semitones(semitones)));
            clip->name = clipName;
        }
        takes.push_back(clip);
    }
    return takes;
}

Clips TakesOf(std::string_view name) { return Transposed(name, 0); }
Clip Of(std::string_view name) { return TakesOf(name).front(); }

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const Entry& entry : entries()) names.push_back(entry.name);
    return names;
}

bool IsLoop(std::string_view name) { return EntryOf(name).loop; }

ClipMaking MakeAhead() {
    Clips slow;
    for (const Entry& entry : entries()) {
        // These are the same shared clips that Of and TakesOf return later, at their original
        // pitch.
        for (const Clip& clip : TakesOf(entry.name)) {
            if (clip->length() > LongestMixedAtOnce) slow.push_back(clip);
        }
    }
    std::ranges::reverse(slow); // the music first, since it is needed first
    return ClipMaking(slow);
}

} // namespace Olvex::Content::Sounds
