/*
 * Mixes a piece's notation down to a stereo loop. Piece::Mix gives its sections, in order, to one
 * Desk, which renders each note once, caches it and adds it to both sides and to a shared mono
 * send for the hall. The running step count places each section after the previous one, so
 * sections have to be played in order and Finish has to come last.
 */
#include "content/sounds/music/Piece.h"

#include "content/sounds/music/Notation.h"

namespace Olvex::Content::Music {

using namespace Mixing;

namespace {

constexpr Room Halls[] = {{.wet = .55f, .seconds = 2, .size = 1.31f}, {.wet = .55f, .seconds = 2, .size = 1.47f}};
constexpr float WideSemitones = 0.04f; // how far the two players of a wide instrument are out of tune
constexpr float AmplifierTop = 3200;
constexpr float Glue = 0.7f; // distortion of the whole mix, which softens the peaks of the drums

double StepOf(const Piece& piece) { return 15.0 / piece.tempo; }

// Mixes the notes of a piece.
class Desk {
public:
    explicit Desk(const Piece& piece) : step_(StepOf(piece)), hall_(FramesOf(piece.seconds())), sides_{hall_, hall_} {}

    void Play(const Section& section) {
        const std::vector<Chord> chords = ReadChords(section.chords);
        for (const Track& track : section.tracks) {
            const int lowest = KeyOf(track.instrument->lowest);
            for (const Note& note : track.isTune ? ReadTune(track.text) : ReadPattern(track.text, chords, lowest)) {
                Play(track, note);
            }
        }
        steps_ += static_cast<int>(chords.size());
    }

    // Uses up the desk, because it moves the sides out.
    Engine::Samples Finish(float peak) && {
        for (size_t side = 0; side < 2; ++side) Add(sides_[side], Halls[side].Answer(hall_, true), 0, 1, true);
        const float highest = std::max(PeakOf(sides_[0]), PeakOf(sides_[1]));
        // Both sides are measured against the louder one: with peaks of 2 and 1 they get 0.7 and
        // 0.35.
        for (Wave& side : sides_) Overdrive(side, Glue * PeakOf(side) / highest);
        return Mixing::Finish(std::move(sides_), peak, true);
    }

private:
    void Play(const Track& track, const Note& note) {
        const Instrument& instrument = *track.instrument;
        const size_t at = FramesOf((steps_ + note.step) * step_);
        const float stress = note.step % 4 == 0 ? 1 : note.step % 2 == 0 ? .92f : .84f;
        const float gain = instrument.gain * track.gain * note.force * stress;
        for (size_t side = 0; side < 2; ++side) {
            const Wave& wave = WaveOf(instrument, note.key + 12 * track.octave, note.steps, instrument.wide ? side : 0);
            // The squares of the two shares add up to 2, so panning keeps the power constant. The
            // instrument's side has to stay within -1 and 1, or a root becomes NaN.
            const float share = std::sqrt(1 + (side == 0 ? -instrument.side : instrument.side));
            Add(sides_[side], wave, at, gain * share, true);
            if (side == 0) Add(hall_, wave, at, gain * instrument.hall, true);
        }
    }

    // Keeps each note for later, since most notes occur many times.
    const Wave& WaveOf(const Instrument& instrument, int key, int steps, size_t player) {
        // A new key creates an empty wave, which is filled below. References into a map stay valid
        // when more notes are added.
        Wave& wave = played_[{&instrument, key, steps, player}];
        if (!wave.empty()) return wave;
        const auto seconds = static_cast<float>(steps * step_);
        const float detuning = instrument.wide ? Semitones(player == 0 ? -WideSemitones : WideSemitones) : 1;
        wave = instrument.note(PitchOf(key), seconds)
                   .Play({.pitch = detuning, .room = FramesOf(seconds + instrument.ring)});
        if (instrument.drive > 0) {
            Overdrive(wave, instrument.drive);
            Filter{AmplifierTop}.Apply(wave, Filter::Pass::Low);
            Filter{190}.Apply(wave, Filter::Pass::High); // leaves the low frequencies to the bass
        }
        Normalize(wave);
        // The second player also comes in 7 ms late, so that the two sides differ in time as well
        // as in pitch.
        if (player == 1) wave.insert(wave.begin(), FramesOf(0.007), 0);
        return wave;
    }

    const double step_; // seconds
    int steps_ = 0;     // the length of the sections so far
    // Has to be declared before sides_, which is initialized with copies of it.
    Wave hall_;
    std::vector<Wave> sides_;
    std::map<std::tuple<const Instrument*, int, int, size_t>, Wave> played_;
};

} // namespace

// Must count steps as Desk::Play does, since this length fixes the size of the buffers.
double Piece::seconds() const {
    size_t steps = 0;
    for (const Section& section : sections) steps += ReadChords(section.chords).size();
    return static_cast<double>(steps) * StepOf(*this);
}

Engine::Samples Piece::Mix() const {
    Desk desk(*this);
    for (const Section& section : sections) desk.Play(section);
    return std::move(desk).Finish(peak);
}

} // namespace Olvex::Content::Music
