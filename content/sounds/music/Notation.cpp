/*
 * Turns written music into notes with a start, a length and a key. ReadChords spreads the chords
 * over steps, and ReadPattern walks along them, asking KeysOf which keys a letter means at the
 * chord of that step. ReadTune needs no chords, as its words name their keys. What can't be read
 * ends in Refuse, which throws and never returns.
 */
#include "content/sounds/music/Notation.h"

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"

namespace Olvex::Content::Music {

namespace {

[[noreturn]] void Refuse(std::string_view what, std::string_view text) {
    throw Engine::FormatError(std::string(what) + ": " + std::string(text));
}

int NumberOf(std::string_view text) {
    if (const std::optional<int> number = Engine::NumberText::TryParse<int>(text)) return *number;
    Refuse("no number", text);
}

// Removes a note such as "F#" from the beginning of the text, and returns its semitones above C.
int TakeTone(std::string_view& text) {
    // The position in this string is the number of semitones: C is at 0, F at 5 and B at 11, with
    // spaces in place of the sharps.
    const size_t tone = text.empty() ? std::string_view::npos : std::string_view("C D EF G A B").find(text.front());
    if (tone == std::string_view::npos) Refuse("no note", text);
    const bool sharp = text.substr(1).starts_with('#');
    text.remove_prefix(sharp ? 2 : 1);
    return static_cast<int>(tone) + sharp;
}

Chord ChordOf(std::string_view name) {
    std::string_view rest = name;
    const int root = TakeTone(rest);
    if (!rest.empty() && rest != "m") Refuse("no chord", name);
    return {root, rest == "m"};
}

std::vector<int> KeysOf(char letter, const Chord& chord, int lowest) {
    // Moves a tone into the twelve keys from `lowest` upwards. The second `% 12` is needed because
    // the first can be negative: for E (4) and a lowest key of 48, -44 gives -8, then 4, so the
    // key is 52.
    const auto inOctave = [&](int above) { return lowest + ((chord.root + above - lowest) % 12 + 12) % 12; };
    const int root = inOctave(0);
    const int third = chord.minor ? 3 : 4;
    switch (letter) {
        case 'X':
        case 'x':
        case 'o':
        case '1':
            return {root};
        case '3':
            return {root + third};
        case '5':
            return {root + 7};
        case '8':
            return {root + 12};
        case 'T':
            return {root + 12 + third};
        case 'c':
            // Third and fifth are moved separately, so they can lie below the root, unlike those
            // of '3' and '5'.
            return {root, inOctave(third), inOctave(7)};
        case '.':
            return {};
        default:
            Refuse("no letter of a pattern", {&letter, 1});
    }
}

} // namespace

float PitchOf(int key) { return 440 * std::exp2(static_cast<float>(key - 69) / 12); }

int KeyOf(std::string_view name) {
    const int tone = TakeTone(name);
    // TakeTone has removed the tone, so only the octave is left: "F#4" gives 12 * 5 + 6 = 66.
    return 12 * (NumberOf(name) + 1) + tone;
}

Notes ReadTune(std::string_view tune) {
    Notes notes;
    int step = 0;
    for (const std::string& word : Engine::SplitNonEmpty(tune, " ")) {
        if (word == "|") {
            if (step % StepsPerBar != 0)
                Refuse("bar " + std::to_string(step / StepsPerBar + 1) + " is not whole", tune);
            continue;
        }
        const size_t colon = word.find(':');
        const int steps = colon == std::string::npos ? 1 : NumberOf(word.substr(colon + 1));
        // A rest adds no note but still moves the time on: after "E4:6 -:2" the next note begins
        // at step 8.
        if (word.front() != '-') notes.push_back({step, steps, KeyOf(word.substr(0, colon))});
        step += steps;
    }
    return notes;
}

std::vector<Chord> ReadChords(std::string_view chords) {
    std::vector<Chord> steps;
    for (const std::string& bar : Engine::SplitNonEmpty(chords, " ")) {
        const std::vector<std::string> names = Engine::SplitNonEmpty(bar, ",");
        if (names.size() != 1 && names.size() != 2) Refuse("neither one chord nor two", bar);
        // One chord fills all 16 steps of its bar, two get 8 each.
        for (const std::string& name : names) steps.insert(steps.end(), StepsPerBar / names.size(), ChordOf(name));
    }
    return steps;
}

Notes ReadPattern(std::string_view pattern, const std::vector<Chord>& chords, int lowest) {
    std::string letters(pattern);
    std::erase(letters, ' ');
    // The pattern must fit a whole number of times: 16 letters go four times into 64 steps, while
    // 12 are refused.
    if (letters.empty() || chords.size() % letters.size() != 0) Refuse("a pattern doesn't fit its bars", pattern);
    // Past the last chord there are only rests, which ends a note still held there.
    const auto letterAt = [&](size_t step) { return step < chords.size() ? letters[step % letters.size()] : '.'; };

    Notes notes;
    for (size_t step = 0, steps = 1; step < chords.size(); step += steps) {
        // Counts the '-' after a letter, even into the next repetition of the pattern. A held note
        // keeps the chord of its first step. A '-' at step 0 has nothing to continue, and KeysOf
        // refuses it.
        for (steps = 1; letterAt(step + steps) == '-';) ++steps;
        const char letter = letterAt(step);
        const float force = letter == 'o' ? 0.28f : letter == 'x' ? 0.6f : 1;
        for (const int key : KeysOf(letter, chords[step], lowest)) {
            notes.push_back({static_cast<int>(step), static_cast<int>(steps), key, force});
        }
    }
    return notes;
}

} // namespace Olvex::Content::Music
