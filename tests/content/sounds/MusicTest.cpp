// Tests the music: its rhythm, its harmony and its transitions.
#include <gtest/gtest.h>

#include "content/sounds/Sounds.h"
#include "content/sounds/music/Notation.h"
#include "content/sounds/music/Piece.h"
#include "engine/objects/World.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/ManualClock.h"
#include "framework/presentation/audio/AudioController.h"
#include "tests/content/sounds/Ear.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Music;

namespace {

// Tones are counted in semitones from C = 0, so a key's remainder by 12 gives its tone.
constexpr int E = 4, G = 7, B = 11;
// D# is no part of the natural scale, but it is the third of the B major chord.
constexpr bool InEMinor[] = {true, false, true, true, true, false, true, true, false, true, false, true}; // with D#

// The point within an eighth note at which most tones begin, from -0.5 to 0.5.
double OnsetOf(const Ear& ear, double from, double seconds, double eighth) {
    // Each eighth is cut into 16 slots. The rises in loudness of the same slot are added up over
    // the whole stretch, so that the steady beat stands out from single notes off it.
    constexpr int Slots = 16;
    double rises[Slots] = {}, before = 0;
    for (int slot = 0; slot < static_cast<int>(seconds / eighth) * Slots; ++slot) {
        const double energy = Ear::Energy(ear.Stretch(from + slot * eighth / Slots, eighth / Slots));
        // The root turns energy into a measure of amplitude, so that a few very loud hits don't
        // outweigh the rest. A fall in loudness counts as negative.
        rises[slot % Slots] += std::sqrt(energy) - std::exchange(before, std::sqrt(energy));
    }
    // The remainder turns late slots into early ones: slot 1 gives 0.0625, and slot 15 gives
    // -0.0625 rather than 0.9375.
    return std::remainder(static_cast<double>(std::ranges::max_element(rises) - rises) / Slots, 1);
}

// The shares of the twelve tones between C3 and B5. Lower tones can't be told apart: their semitones differ by only 4
// Hz, and a drum or a short bass note covers several of them.
std::array<double, 12> TonesOf(const Ear& ear, double from, double seconds) {
    std::array<double, 12> tones{};
    // Windows of 0.4 seconds separate tones about 2.5 Hz apart, which is enough for C3 and C#3
    // with nearly 8 Hz between them. A last window that doesn't fit is left out.
    for (double at = from; at + 0.4 < from + seconds; at += 0.4) {
        for (size_t key = 48; key < 84; ++key) {
            // Key 69 is the A at 440 Hz, and 12 keys double the frequency: key 48 gives 130.8 Hz.
            // The three octaves are folded into one.
            tones[key % 12] += ear.Power(ear.Stretch(at, 0.4), 440 * std::exp2((static_cast<double>(key) - 69) / 12));
        }
    }
    const double sum = std::accumulate(tones.begin(), tones.end(), 0.0);
    for (double& tone : tones) tone /= sum;
    return tones;
}

TEST(Music, KeepsItsBeatFromFirstToLast) {
    const std::pair<const char*, double> tempos[] = {
        {"Menu", 92}, {"Battle", 138}, {"BattleEnd", 80}, {"Loading", 108}};
    for (const auto& [name, tempo] : tempos) {
        SCOPED_TRACE(name);
        const Sounds::Clip clip = Sounds::Of(std::string("Music/") + name);
        // Sixteen beats at the given tempo: at 138 beats a minute a phrase lasts 6.957 seconds,
        // and the length must be a multiple of that.
        EXPECT_NEAR(std::remainder(clip->length(), 16 * 60 / tempo), 0, 0.0001); // whole phrases of four bars
        const Ear ear(*clip, 4);
        const double half = clip->length() / 2;
        // Both halves are measured on their own, so a beat that drifts shows in the second one. 30
        // / tempo is an eighth, half a beat. The tolerance of 0.07 admits the slot on the beat and
        // one on either side of it.
        for (const double from : {0.0, half}) EXPECT_NEAR(OnsetOf(ear, from, half, 30 / tempo), 0, 0.07) << from;
    }
}

TEST(Music, IsHeardInEMinor) {
    for (const char* name : {"Music/Menu", "Music/Battle", "Music/BattleEnd"}) {
        SCOPED_TRACE(name);
        const Sounds::Clip clip = Sounds::Of(name);
        const std::array<double, 12> tones = TonesOf(Ear(*clip, 10), 0, clip->length());
        double foreign = 0;
        for (size_t tone = 0; tone < 12; ++tone) foreign += InEMinor[tone] ? 0 : tones[tone];
        EXPECT_LT(foreign, 0.05);
        // The three tones of the E minor chord have to make up more than half of what is heard,
        // and E alone has to be the strongest.
        EXPECT_GT(tones[E] + tones[G] + tones[B], 0.5);
        EXPECT_EQ(std::ranges::max_element(tones) - tones.begin(), E);
    }
}

TEST(Music, TunesStayWithinTheirSectionsAndRestOnTheirChords) {
    for (const Piece& piece : Pieces()) {
        for (const Section& section : piece.sections) {
            SCOPED_TRACE(piece.name + ": " + std::string(section.chords));
            const std::vector<Chord> chords = ReadChords(section.chords);
            for (const Track& track : section.tracks) {
                // Only tunes are read here; other tracks give an empty list and are passed over.
                for (const Note& note : track.isTune ? ReadTune(track.text) : Notes()) {
                    // The chords hold one entry for each step, so their number is the length of
                    // the section. This has to stop the test, since the step is used as an index
                    // below.
                    ASSERT_LE(note.step + note.steps, std::ssize(chords));
                    EXPECT_TRUE(InEMinor[note.key % 12]) << note.step;
                    // Short notes may pass between the tones of the chord; those of 6 steps or
                    // more must rest on its root, third or fifth.
                    if (note.steps < 6) continue;
                    const Chord chord = chords[static_cast<size_t>(note.step)];
                    const int above = (note.key - chord.root) % 12;
                    EXPECT_TRUE(above == 0 || above == (chord.minor ? 3 : 4) || above == 7) << note.step;
                }
            }
        }
    }
}

TEST(Music, PatternsFollowTheChordsAndSlipsOfThePenAreRefused) {
    std::vector<std::array<int, 3>> played;
    for (const Note& note : ReadPattern("1-..3.c-", ReadChords("Em,B"), KeyOf("A2"))) {
        played.push_back({note.step, note.steps, note.key});
    }
    // Each entry is step, length and key. A digit plays that tone of the chord, "c" the whole
    // chord, "-" lengthens by a step and "." is a rest. The pattern has 8 steps and is repeated
    // for the second chord. Each tone is placed in the octave from A2 (45) up: so the fifth of Em
    // is 47, below its root at 52.
    const std::vector<std::array<int, 3>> expected = {{0, 2, 52}, {4, 1, 55},  {6, 2, 52},  {6, 2, 55},  {6, 2, 47},
                                                      {8, 2, 47}, {12, 1, 51}, {14, 2, 47}, {14, 2, 51}, {14, 2, 54}};
    EXPECT_EQ(played, expected);

    for (const char* tune : {"E4:15 | G4", "H4", "E", "E4:x"}) EXPECT_THROW(ReadTune(tune), FormatError) << tune;
    for (const char* chords : {"E7", "C,D,E"}) EXPECT_THROW(ReadChords(chords), FormatError) << chords;
    // Among these are an unknown sign, a "-" with no note before it to lengthen, and an empty
    // pattern.
    for (const char* pattern : {"x..", "x?", "-x", ""}) {
        EXPECT_THROW(ReadPattern(pattern, ReadChords("C"), 48), FormatError) << pattern;
    }
}

TEST(Music, FollowsItsTriggersAndGoesRound) {
    ManualClock clock;
    Object& object = Object::Make("Music");
    Sounds::AddMusic(object);
    // Moves the clock and the world on together, then joins the names of all sources that play.
    // Two pieces at once would give a longer string, so an equal name also shows that the piece
    // before has ended.
    const auto heardAfter = [&](double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.25) {
            clock.Advance(0.25);
            World::Current().RunFrame(0.25);
        }
        std::string names;
        for (const Ref<SoundSource>& source : Sound::playing()) names += source->clip()->name;
        return names;
    };
    // Nothing may play before the first trigger.
    EXPECT_EQ(heardAfter(3), "");
    for (const std::string name : {"Loading", "Menu", "Loading", "Battle", "BattleEnd", "Menu"}) {
        object.Find<Olvex::Framework::AudioController>()->trigger(name)->Set();
        EXPECT_EQ(heardAfter(3), "Music/" + name);
        // After one more full length the piece is past its end, so it is only still heard if it
        // goes round.
        EXPECT_EQ(heardAfter(Sounds::Of("Music/" + name)->length()), "Music/" + name);
    }
}

} // namespace
