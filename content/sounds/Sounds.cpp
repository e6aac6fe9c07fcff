#include "content/sounds/Sounds.h"

#include "content/sounds/rows/Rows.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content::Sounds {

namespace {

constexpr double LongestMixedAtOnce = 1.3; // seconds

// A sound of the kit, whatever it is made from.
struct Entry {
    std::string name;
    double seconds;
    int takes;
    bool loop;
    std::function<Samples(int take, float pitch)> mix;
};

std::vector<Entry> ListEntries() {
    std::vector<Entry> entries;
    for (const auto list : {&WeaponRecipes, &FieldRecipes}) {
        for (Mixing::Recipe& recipe : list()) {
            Entry& entry =
                entries.emplace_back(Entry{recipe.name, recipe.seconds, recipe.treatment.takes, recipe.treatment.loop});
            entry.mix = std::bind_front(&Mixing::Recipe::Mix, std::make_shared<Mixing::Recipe>(std::move(recipe)));
        }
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

// "Shot/Rifle", "Shot/Rifle 2" for its second take, "Shot/Rifle 2 -150" for that 1.5 semitones lower.
std::string ClipName(const Entry& entry, int take, int cents) {
    std::string name = entry.name;
    if (take > 0) name += " " + std::to_string(take + 1);
    if (cents != 0) name += (cents > 0 ? " +" : " ") + std::to_string(cents);
    return name;
}

} // namespace

Clips Transposed(std::string_view name, float semitones) {
    static std::map<std::string, Clip> shared;
    const Entry& entry = EntryOf(name);
    const double length = static_cast<double>(Mixing::FramesOf(entry.seconds)) / Mixing::Rate;
    Clips takes;
    for (int take = 0; take < entry.takes; ++take) {
        const std::string clipName = ClipName(entry, take, static_cast<int>(std::lround(100 * semitones)));
        Clip& clip = shared[clipName];
        if (!clip) {
            clip = Assets::Create<SoundClip>(length, std::bind_front(entry.mix, take, Mixing::Semitones(semitones)));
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
        if (entry.seconds > LongestMixedAtOnce) std::ranges::copy(TakesOf(entry.name), std::back_inserter(slow));
    }
    return ClipMaking(slow);
}

} // namespace Olvex::Content::Sounds
