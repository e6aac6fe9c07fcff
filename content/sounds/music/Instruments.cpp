#include "content/sounds/music/Instruments.h"

namespace Olvex::Content::Music {

using namespace Mixing;

namespace {

// Three players, who are slightly out of tune and don't begin at the same moment. The first one is louder, since with
// equal volumes they would sometimes cancel each other out.
Layers Section(float pitch, float spread, Glide brightness) {
    return {Saw(pitch).Low(brightness).Vibrato(5.1, .003),
            Saw(pitch * (1 + spread)).Low(brightness).Vibrato(5.7, .003).At(.0043).Gain(.38),
            Saw(pitch * (1 - 1.6f * spread)).Low(brightness).Vibrato(4.6, .003).At(.0091).Gain(.3)};
}

// A note that is held until shortly before the next one.
Layers Held(const Layers& layers, float swell, float seconds, float release) {
    swell = std::min(swell, .5f * seconds);
    return layers.Shaped(swell, std::max(seconds - swell - .04f, 0.0f), release);
}

// Brass instruments are brightest shortly after the beginning of a note.
Layers Brass(float pitch, float seconds, float brightness) {
    const Layers body = {Section(pitch, .003, {1.2f * pitch, brightness * pitch + 300, .07}), Sine(pitch).Gain(.25)};
    const Layer bite = Saw(pitch).Vibrato(5.1, .003).Low({2 * brightness * pitch + 600, 2 * pitch, .5}, 1.2);
    return {Held(body, .035, seconds, .3), bite.Swell(.04).Decay(std::min(1.2f, 2.5f * seconds)).Gain(.6)};
}

Layers HornNote(float pitch, float seconds) { return Brass(pitch, seconds, 2.6); }
Layers TrumpetNote(float pitch, float seconds) { return Brass(pitch, seconds, 5.5); }

Layers FluteNote(float pitch, float seconds) {
    const auto overtone = [&](float number, float gain) { return Sine(number * pitch).Vibrato(5.2, .004).Gain(gain); };
    const Layers tone{overtone(1, 1), overtone(2, .3), overtone(3, .12), Noise().Band(2 * pitch, 4).Gain(.1)};
    return Held(tone, .06, seconds, .3);
}

Layers ViolinNote(float pitch, float seconds) { return Held(Section(pitch, .004, 3800), .12, seconds, .6); }
Layers StringNote(float pitch, float seconds) { return Held(Section(pitch, .005, 2300), .4, seconds, 1.4); }
Layers StaccatoNote(float pitch, float) { return Section(pitch, .005, {4200, 1300, .12}).Shaped(.008, .03, .25); }
Layers HarpNote(float pitch, float) { return Pluck(pitch).Swell(.002).Decay(1.9); }

// A power chord: root, fifth and octave. Short ones are damped.
Layers GuitarNote(float pitch, float seconds) {
    const Glide brightness = seconds < .15f ? Glide(3000, 700, .08) : Glide(4000, 1800, .5);
    const Layers strings{Saw(pitch).Low(brightness), Saw(1.5f * pitch).Low(brightness).At(.003).Gain(.7),
                         Saw(2.003f * pitch).Low(brightness).At(.006).Gain(.4)};
    return strings.Shaped(.002, .6f * seconds, .8f * seconds + .05f);
}

// Has enough overtones to be audible on a small loudspeaker.
Layers BassNote(float pitch, float seconds) {
    return Held({Saw(pitch).Low({1800, 560, .14}, 1.4), Saw(2 * pitch).Low(500).Gain(.3)}, .004, seconds, .14);
}

Layers DeepNote(float pitch, float seconds) {
    return Held({Saw(pitch).Low(480), Saw(2.004f * pitch).Low(800).Gain(.4)}, .05, seconds, .5);
}

// The drums are tuned to the key of the music: kick and high tom to B, low tom to E, the snares to E and G.
Layers KickStroke(float, float) {
    return {Recording("drum_heavy_kick", .97), Sine({190, 61.7, .045}).Decay(.2).Gain(.6),
            Noise().Band(2800, 1).Decay(.02).Gain(.3)};
}
Layers SnareStroke(float, float) {
    return {Recording("drum_snare_hard", .96), Noise().Band(3500, .6).Decay(.22).Gain(.3)};
}
Layers FieldStroke(float, float) {
    return {Recording("drum_snare_soft", .96).High(170), Noise().Band(3800, .8).Decay(.17).Gain(.35)};
}
Layers LowStroke(float, float) { return Recording("drum_tom_lo_hard", .79).Decay(1.3); }
Layers HighStroke(float, float) { return Recording("drum_tom_mid_hard", .88).Decay(.9); }
Layers HandStroke(float, float) { return Recording("tabla_te1").High(200); }
Layers HatStroke(float, float) { return Recording("drum_cymbal_closed").Low(11000); }
Layers CymbalStroke(float, float) { return Recording("drum_splash_hard", .8).Low(9000); }

} // namespace

// clang-format off
//                                     note          gain  ring  side  hall wide   drive lowest
constinit const Instrument Horn       {HornNote,     .34,  .8,   -.1,  .45};
constinit const Instrument Trumpet    {TrumpetNote,  .36,  .8,    .1,  .35};
constinit const Instrument Flute      {FluteNote,    .2,   .4,    .2,  .5};
constinit const Instrument Violins    {ViolinNote,   .22,  .6,    0,   .5,  true};
constinit const Instrument Strings    {StringNote,   .11,  1.4,   0,   .5,  true,  0,    "F#3"};
constinit const Instrument Staccato   {StaccatoNote, .27,  .3,    0,   .3,  true,  0,    "A3"};
constinit const Instrument Harp       {HarpNote,     .21,  1.8,  -.4,  .45, false, 0,    "C3"};
constinit const Instrument Guitar     {GuitarNote,   .42,  .3,    0,   .08, true,  7,    "E2"};
constinit const Instrument Bass       {BassNote,     .36,  .2,    0,   0,   false, 0,    "A1"};
constinit const Instrument DeepStrings{DeepNote,     .24,  .5,    0,   .1,  false, 0,    "A1"};

constinit const Instrument Kick       {KickStroke,   .85,  .3,    0,   .04};
constinit const Instrument Snare      {SnareStroke,  .65,  .45,   0,   .25};
constinit const Instrument FieldDrum  {FieldStroke,  .65,  .35,   .2,  .35};
constinit const Instrument LowTom     {LowStroke,    .65,  1.2,  -.2,  .35};
constinit const Instrument HighTom    {HighStroke,   .5,   .8,    .3,  .35};
constinit const Instrument HandDrum   {HandStroke,   .6 ,  .2,   -.45, .3};
constinit const Instrument Hat        {HatStroke,    .22,  .2,    .35, .1};
constinit const Instrument Cymbal     {CymbalStroke, .36,  3.2,  -.25, .3};
// clang-format on

} // namespace Olvex::Content::Music
