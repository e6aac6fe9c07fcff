// The sounds of the HUD and the menus. They only use notes of E minor and G major, to fit the music. Good news has
// rising tones; refusals have low, falling ones.
#include "content/sounds/music/Instruments.h"
#include "content/sounds/music/Notation.h"
#include "content/sounds/rows/Rows.h"

namespace Olvex::Content::Sounds {

using namespace Mixing;

namespace {

// Four treatments from plain to spacious. A row only chooses the peak, so sounds of the same kind
// share their room and drive.
constexpr Treatment Dry(float peak) { return {.peak = peak}; }
constexpr Treatment Solid(float peak) { return {.peak = peak, .drive = 2, .room = {.06, .3}}; }
constexpr Treatment Bright(float peak) { return {.peak = peak, .room = {.16, .7}}; }
constexpr Treatment Grand(float peak) { return {.peak = peak, .drive = 1.1, .room = {.25, 1.4}}; }

// The length is ignored, as a bell rings on however short the note is. The parameter has to stay
// because Played calls all its instruments with a pitch and a length.
Layers Bell(float pitch, float) { return Chime(pitch).Swell(.002).Decay(.55); }
Layers Blip(float pitch, float) { return Chime(pitch).Swell(.002).Decay(.16); }
// The saw is .8 % sharp against the square, which makes the tone beat: near 494 Hz, about four
// times a second. Only the middle time of the shape follows the note's length; the outer two are
// fixed, so short and long notes start and stop alike.
Layers Buzz(float pitch, float seconds) {
    return Layers{Square(pitch).Low(1300).High(300), Saw(1.008f * pitch).Low(1800).High(300).Gain(.6)}.Shaped(
        .005, .65f * seconds, .12);
}

// A tune in the notation of the music. A step lasts `step` seconds.
Layers Played(Layers (*note)(float pitch, float seconds), std::string_view tune, float step) {
    // Each note is made at its pitch and length and then moved to its place. With a step of .12,
    // "B3 G3:2" gives B3 at 0 for .12 seconds and G3 at .12 for .24.
    Layers layers;
    for (const Music::Note& each : Music::ReadTune(tune)) {
        const float at = step * static_cast<float>(each.step);
        layers.Add(note(Music::PitchOf(each.key), step * static_cast<float>(each.steps)).At(at));
    }
    return layers;
}

Layers Fanfare(std::initializer_list<std::string_view> voices, float step) {
    Layers layers;
    for (const std::string_view voice : voices) {
        // The first voice is the loudest, so the melody has to come first in the list. It is
        // recognized by there being no layers yet.
        layers.Add(Played(Music::Trumpet.note, voice, step).Gain(layers.all.empty() ? .6 : .35));
    }
    return layers;
}

// All parts follow the pitch: for 784 the sine drops from 1176 to 784 within 8 ms, the noise lies
// at 2352 and the knock at 196.
Layers Tap(float pitch) {
    return {Sine({1.5f * pitch, pitch, .008}).Decay(.06), Noise().Band(3 * pitch, 2).Decay(.015).Gain(.5),
            Knock(pitch / 4).Decay(.05).Gain(.3)};
}

// High notes that become quieter.
Layers Sparkle(float seconds) {
    // Eight notes of one step each, so they fill the given time exactly.
    Layers sparks = Played(Blip, "G7 D7 B7 E7 A7 D7 G7 B6", seconds / 8);
    // Replaces the gain according to the start of each note: with .4 seconds the first gets .14
    // and the last, at .35, only .0175. This has to happen before a caller moves the sparkle,
    // since it counts from zero.
    for (Layer& spark : sparks.all) spark.gain = .14f * (1 - spark.at / seconds);
    return sparks;
}

Layers Tags() {
    return {Metal(2350).Decay(.2), Metal(2960).Decay(.25).At(.05).Gain(.6), Metal(2640).Decay(.2).At(.12).Gain(.3)};
}
Layers Drum() { return {Music::LowTom.note(0, 0).Gain(.7), Music::Kick.note(0, 0).Gain(.35)}; }
Layers Crash() { return {Drum(), Recording("drum_splash_hard", .85).Low(9000).Gain(.3)}; }
// Swells for the whole time and then stops almost at once, so whatever it leads to should start
// after the same number of seconds.
Layers Roll(float seconds) { return Recording("drum_roll").Swell(seconds).Decay(.08).Gain(.7); }

// The drums are timed by hand to the steps of the fanfares. In the win, a step of .105 puts the
// strokes at .315, .63, .945 and 1.26 on steps 3, 6, 9 and 12, where the bass changes its note.
// The last stroke of the defeat, at 1.14, is step 6 of .19, the start of the final note. Whoever
// changes a step has to move the drums too.
Recipes Hud() {
    // clang-format off
    return {
        {"Hud/Tick",     .2,  Dry(-10),    {Tap(988), Played(Blip, "B5", 1).Gain(.5)}},
        {"Hud/Alarm",    1,   Bright(-10), Played(Buzz, "B4 G4 B4 G4", .19)},
        {"Hud/TimeUp",   1.5, Grand(-10),  {Played(Buzz, "E3:6", .16), Played(Buzz, "B3:6", .16), Drum()}},
        {"Hud/NewWave",  1.8, Grand(-9),   {Fanfare({"E4 E4 B4:6", "B3 B3 E4:6", "E3 E3 E3:6"}, .13), Drum(), Drum().At(.26)}},
        {"Hud/WaveDone", 1.5, Grand(-10),  {Fanfare({"D4 G4 B4 D5:5", "B3 D4 G4 B4:5"}, .1), Drum().At(.3)}},
        {"Hud/Check",    .6,  Bright(-11), Played(Bell, "D5 G5", .08)},
        {"Hud/Card",     .9,  Bright(-11), {Whoosh(600, 3000, .22).Gain(.6), Layers{Knock(110), Played(Bell, "E5 B5", .03).Gain(.5), Sparkle(.4)}.At(.12)}},
        {"Hud/Crate",    .7,  Bright(-12), {Clack(800).Gain(.4), Knock(160).Gain(.3), Played(Bell, "G5 B5 D6", .055).At(.06).Gain(.5)}},
        {"Hud/Heal",     1,   Bright(-15), {Played(Bell, "G4 D5 G5 A5 D6", .075), Whoosh(1500, 5000, .6).Gain(.25)}},
        {"Hud/Win",      3.4, Grand(-7),
            {Fanfare({"D4 D4 D4 G4:3 E4:2 G4 A4:2 F#4 B4:11", "B3 B3 B3 D4:3 C4:2 E4 F#4:2 D4 G4:11", "G3 G3 G3 B3:3 G3:2 C4 D4:2 A3 D4:11",
                      "-:3 G2:3 C3:3 D3:3 G2:11"}, .105), Roll(.31), Drum().At(.315), Drum().At(.63), Drum().At(.945), Crash().At(1.26)}},
        {"Hud/Lose",     3.4, Grand(-9),
            {Played(Music::Horn.note, "B4:2 A4:2 F#4:2 E4:7", .19), Played(Music::Horn.note, "G4:2 E4:2 D#4:2 G3:7", .19).Gain(.6),
             Played(Music::Horn.note, "E3:2 C3:2 B2:2 E2:7", .19).Gain(.7), Drum(), Drum().At(1.14)}},
    };
    // clang-format on
}

// Layers that belong together are grouped and moved as one, so times inside a group count from its
// start. In the promotion to a new rank, the roll lasts .6 seconds and the group begins at .6; its
// sparkle at .55 is step 5 of .11, the fanfare's last note, and is heard at 1.15. Likewise the
// eight harp notes of .045 before the VIP fanfare take .36 seconds, and the ratchet of the upgrade
// ends after .22 + .05, just when the clack follows at .27.
Recipes Menus() {
    // clang-format off
    return {
        {"Menu/Click",       .09, Dry(-9),     Tap(784)},
        {"Menu/Back",        .14, Dry(-10),    {Tap(659), Tap(494).At(.05).Gain(.8)}},
        {"Menu/Page",        .25, Dry(-12),    {Whoosh(700, 2400, .2), Recording("perc_swash", 1.5).Gain(.5)}},
        {"Menu/Window",      .4,  Bright(-12), {Whoosh(600, 2200, .14).Gain(.4), Played(Blip, "E5 B5", .06).At(.04)}},
        {"Menu/Error",       .5,  Bright(-12), Played(Buzz, "B3 G3:2", .12)},
        {"Menu/Failed",      .3,  Dry(-12),    {Played(Buzz, "G3 - G3", .06), Recording("elec_bong", 1.26).Gain(.4)}},
        {"Menu/Count",       .04, Dry(-12),    {Recording("elec_tick", 1.5), Chime(1568).Decay(.04).Gain(.5)}},
        {"Menu/Countdown",   .25, Dry(-15),    Sine(988).Swell(.004).Hold(.05).Decay(.16)},
        {"Menu/Search",      .07, Dry(-11),    Tap(1175)},
        {"Menu/Found",       1.2, Grand(-9),   {Drum(), Clack(900).Gain(.5), Fanfare({"B3 E4:4", "E3 B3:4"}, .1)}},
        {"Menu/Pay",         .9,  Dry(-9),     {Recording("perc_till").Low(7000).Decay(1.6), Played(Bell, "B5 E6", .07).At(.1).Gain(.3)}},
        {"Menu/Equip",       .35, Solid(-9),   {Clack(1500).Gain(.6), Layers{Clack(1000), Knock(165)}.At(.11)}},
        {"Menu/Upgrade",     1.1, Bright(-9),
            {Noise().Band(2200, 3).Pulse({22, 45, .25}).Hold(.22).Decay(.05).Gain(.6), Layers{Clack(800).Gain(.5), Knock(147).Gain(.4), Played(Bell, "G4 D5 G5 B5", .05).Gain(.5)}.At(.27)}},
        {"Menu/Reward",      .9,  Bright(-10), {Played(Bell, "G5 B5 D6", .08), Sparkle(.4).At(.16)}},
        {"Menu/Incomplete",  .6,  Bright(-12), Played(Bell, "E5 A5", .09)},
        {"Menu/Completed",   1.2, Bright(-9),  {Played(Bell, "D5 G5 B5 D6:2 G6", .075), Played(Bell, "G4:5 B4", .075).Gain(.6), Sparkle(.5).At(.37)}},
        {"Menu/Promoted",    1.5, Grand(-9),   {Fanfare({"G4 B4 D5:5", "D4 G4 B4:5"}, .1), Played(Bell, "-:2 G5 B5 D6", .1).Gain(.25), Sparkle(.7).At(.2)}},
        {"Menu/RankUp",      3,   Grand(-8),
            {Roll(.6), Layers{Crash(), Fanfare({"G4:2 D4 G4 B4 D5:9", "D4:2 B3 D4 G4 B4:9", "G3:5 G3:9"}, .11), Sparkle(1).At(.55)}.At(.6)}},
        {"Menu/BuyVIP",      2.2, Grand(-8),
            {Played(Music::Harp.note, "G3 B3 D4 G4 A4 B4 D5 G5", .045).Gain(.5),
             Layers{Fanfare({"D5:8", "B4:8", "G4:8"}, .1), Crash().Gain(.6), Played(Bell, "G5 D6 B5 G6", .12).Gain(.3), Sparkle(1)}.At(.36)}},
        {"Menu/GainDogtag",  .7,  Bright(-11), {Tags().Gain(.6), Played(Bell, "B5", 1).At(.1)}},
        {"Menu/BreakDogtag", .6,  Dry(-9),     {Recording("perc_snap"), Clack(1300), Tags().At(.13).Gain(.35)}},
        {"Menu/BoxUp",       .7,  Solid(-9),   {Whoosh(250, 1100, .35).Gain(.6), Layers{Knock(98), Clack(560)}.At(.3)}},
        {"Menu/BoxOpen",     1.5, Bright(-8),
            {Clack(1100).Gain(.45), Layers{Clack(700), Knock(123)}.Gain(.5).At(.12), Whoosh(700, 4500, .5).At(.14).Gain(.4),
             Played(Bell, "G4 B4 D5 G5 B5 D6", .05).At(.24).Gain(.45), Sparkle(.8).At(.4)}},
        {"Menu/CardFlip",    .2,  Dry(-11),    {Whoosh(1500, 4000, .1).Gain(.6), Noise().Band(1700, 1.2).Decay(.04).At(.075), Knock(247).At(.075).Gain(.4)}},
    };
    // clang-format on
}

} // namespace

// The HUD's rows come first, then those of the menus, each in the order written above.
Recipes SignalRecipes() { return Joined({Hud(), Menus()}); }

} // namespace Olvex::Content::Sounds
