// The sounds of steps, of engines, and of machines that drop from the sky.
#include "content/sounds/rows/Rows.h"

namespace Olvex::Content::Sounds {

using namespace Mixing;

namespace {

// Differs from Starting only in that it loops. Drive and top should stay equal in both, or the
// tone changes when a started engine passes into its loop.
constexpr Treatment Running(float peak) { return {.peak = peak, .drive = 1.6, .loop = true, .top = 6000}; }
constexpr Treatment Starting(float peak) { return {.peak = peak, .drive = 1.6, .top = 6000}; }

// A greater weight makes the step longer and deeper: 2 doubles the decays and halves the knock to
// 52.5.
Layers Boot(float weight) {
    return {Noise().Low({1300, 260, .04}).High(70).Swell(.003).Decay(.1f * weight), Knock(105 / weight).Gain(.4),
            Crackle(1400).Band(2300, .8).Low(5000).Swell(.012).Decay(.11f * weight).Gain(.3)};
}

// The rattle of a soldier's equipment.
Layer Gear(float seconds) { return Crackle(130).Band(3000, 5).Swell(.03).Decay(seconds).Gain(.2); }

// An engine: cylinders that fire at the given frequency, slightly irregular, with its exhaust and the rattle of its
// valves.
Layers Pistons(Glide firing, float clatter) {
    // All layers derive from one glide, so they stay in step while the engine speeds up or slows
    // down. Half the frequency adds an octave below and an uneven beat. At 46, a loop of two
    // seconds holds 92 firings and 46 of the slower pulses, both whole numbers.
    return {Saw(firing).Low(620, 1.8).High(130).Flutter(13, .3), Saw(firing * .5).Low(170).Gain(.22),
            Noise().Band(420, 1.2).Pulse(firing).Flutter(17, .4).Gain(.9),
            Noise().Band(1900, 2).Pulse(firing * .5).Flutter(21, .5).Gain(clatter)};
}

// The speed is relative, with 1 for normal driving: the links then clatter 9 and 4.5 times a
// second.
Layers Tracks(Glide speed) {
    return {Noise().Band(1150, 9).Pulse(speed * 9).Flutter(7, .5).Gain(.5),
            Noise().Band(640, 7).Pulse(speed * 4.5).Gain(.4), Noise().Band(2700, 40).Flutter(3, 1).Gain(.12),
            Noise().Low(110).Gain(.35)};
}

// Also relative to a normal speed of 1, where the saw has 190, the whine six times and the pulse a
// fifth of that.
Layers Motor(Glide speed) {
    return {Saw(speed * 190).Low(1600, 1.5).Flutter(11, .3).Gain(.7), Sine(speed * 1140).Flutter(7, .5).Gain(.1),
            Noise().Band(1300, 1.5).Pulse(speed * 38, .8).Gain(.6), Noise().Low(260).Flutter(20, .5).Gain(.5)};
}

// The start of an engine within a second: the starter, then high speed, then idling.
Layers Ignition(float firing, float clatter) {
    // The parts overlap so that no gap is heard. The first pistons start at .3 and climb to 2.1
    // times the frequency by .5; the second take over at .48 from that height and are back at the
    // idling frequency by .93, before the second is over. The engine's loop can then follow at the
    // same pitch.
    return {Layers{Saw({150, 210, .35}).Band(700, 1.5).Pulse(10, .8), Noise().Low(300).Pulse(10)}
                .Shaped(.02, .3, .15)
                .Gain(.6),
            Pistons({firing, 2.1f * firing, .2}, clatter).Shaped(.06, .13, .12).At(.3),
            Pistons({2.1f * firing, firing, .45}, clatter).Shaped(.04, .6, .1).At(.48)};
}

// A helicopter: its blades at the given frequency, the wind that they make, and the turbine.
Layers Blades(float chops, float turbine) {
    // The chops set the pulse and the low tones, the turbine a faint whine with a narrow noise
    // around it.
    return {Noise().Low(520, 1.2).Pulse(chops),
            Saw(chops).Band(120, 3).Gain(.55),
            Noise().Band(1500, .8).Pulse(chops, .8).Gain(.3),
            Saw(chops * 6).Band(380, 1.5).Gain(.16),
            Sine(turbine).Flutter(5, .5).Gain(.02),
            Noise().Band(turbine, 12).Gain(.07)};
}

// Four propellers with slightly different speeds.
Layers Propellers() {
    Layers all = Noise().Band(2400, .8).Flutter(9, .3).Gain(.7);
    // The speed of the vibrato depends on the pitch as well, from about 1.8 to 2.2, so the four
    // drift against each other instead of wavering together.
    for (const float pitch : {164, 171, 183, 196}) all.Add(Saw(pitch).Low(1700).Vibrato(pitch / 90, .008).Gain(.6));
    return all;
}

Layers Servo(float from, float to, float seconds) {
    // Shared by all layers, so that the octave below and the pulse at a fifth of the pitch move
    // along with the saw.
    const Glide pitch(from, to, seconds);
    return Layers{Saw(pitch).Band(1300, 1.5), Square(pitch * .5).Low(900).Gain(.4),
                  Noise().Band(2600, 2).Pulse(pitch * .2).Gain(.4)}
        .Shaped(.25f * seconds, .7f * seconds, .12);
}

// The whole blow follows one pitch: for 44 the sine falls from 106 to 44, the clack lies at 352
// and the ringing metal at 277.
Layers Slam(float pitch) {
    return {Sine({2.4f * pitch, pitch, .08}).Decay(.5).Gain(.6), Noise().Low({2200, 160, .12}).Decay(.45),
            Clack(8 * pitch).Gain(.5), Metal(6.3f * pitch).Decay(.5).Gain(.35),
            Recording("perc_impact1", .8).Decay(.7).Gain(.4)};
}

Layer Steam(float seconds) { return Noise().Band(4200, 1).Low(8000).Swell(.04).Decay(seconds).Gain(.2); }

// A step is two contacts, the second lighter and about .05 seconds later, like heel and toe. In
// the fall the second one is the heavier, as the body follows the feet.
Recipes Steps() {
    // clang-format off
    return {
        {"Step/Walk", .25, {.peak = -19, .drive = 1.2, .takes = 4}, {Boot(1), Boot(.8).At(.055).Gain(.45), Gear(.2)}},
        {"Step/Jump", .4,  {.peak = -18, .drive = 1.2, .takes = 2}, {Boot(.9), Whoosh(600, 1400, .28).At(.03).Gain(.4), Gear(.35)}},
        {"Step/Land", .4,  {.peak = -15, .drive = 1.5, .takes = 2}, {Boot(1.6), Boot(1.3).At(.045).Gain(.8), Gear(.4).Gain(.3)}},
        {"Step/Fall", .7,  {.peak = -14, .drive = 1.5, .takes = 2},
            {Boot(1.5).Gain(.6), Boot(2.2).At(.16), Gear(.5).At(.16), Clack(900).At(.3).Gain(.2)}},
    };
    // clang-format on
}

// Each start must use the same numbers as its loop, such as 46 and .14 for the car, or the engine
// jumps in pitch when the loop begins. The tank's tracks set in at .5 and reach speed 1 half a
// second later, exactly at the end of the row. At its death, the engine's firing slows from 70 to
// 9, so that single strokes become audible.
Recipes Engines() {
    // clang-format off
    return {
        {"Engine/Car",         2, Running(-14),  Pistons(46, .14)},
        {"Engine/CarStart",    1, Starting(-13), Ignition(46, .14)},
        {"Engine/Truck",       2, Running(-13),  Pistons(36, .4)},
        {"Engine/TruckStart",  1, Starting(-12), Ignition(36, .4)},
        {"Engine/Tank",        2, Running(-11),  {Pistons(30, .3), Tracks(1)}},
        {"Engine/TankStart",   1, Starting(-11), {Ignition(30, .3), Tracks({.5, 1, .5}).Shaped(.4, .2, .1).At(.5)}},
        {"Engine/Wheely",      2, Running(-17),  Motor(1)},
        {"Engine/WheelyStart", .5, Starting(-17), {Clack(1400), Motor({.3, 1, .4}).Shaped(.15, .4, .1)}},
        {"Engine/Rotor",       2, Running(-10),  Blades(16, 3100)},
        {"Engine/HeavyRotor",  2, Running(-9),   Blades(12, 2300)},
        {"Engine/Drone",       2, Running(-17),  Propellers()},
        {"Engine/Failing",     2, Running(-11),
            {Blades(9, 1700), Saw(310).Vibrato(1.5, .14).Band(900, 2).Flutter(14, .7).Gain(.4), Crackle(45).Band(1500, 4).Gain(.8)}},
        {"Engine/Death",       1.5, {-10, 1.8, {.1, .7}},
            {Slam(62), Pistons({70, 9, 1.2}, .5).Shaped(.02, .4, 1.5).Gain(.6), Steam(1.4).At(.35)}},
    };
    // clang-format on
}

// The moving parts are timed so that a knock follows when a servo stops. While waking, the first
// servo runs from .15 to .5 with a clack at .52, the second from .65 to .95 with the final knock
// at 1. The hatch's servo stops at .46, before the blow at .5. In the collapse a quieter slam at
// .65 precedes the deeper main one at 1.1.
Recipes Machines() {
    // clang-format off
    return {
        {"Machine/Beep",     .1,  {.peak = -19, .takes = 2}, Square(1319).Low(3200).Swell(.003).Hold(.05).Decay(.04)},
        {"Machine/Descent",  2,   Running(-11),
            {Noise().Low(330).Flutter(24, .4), Noise().Band(1200, 1).Flutter(35, .4).Gain(.5), Noise().Band(1900, 25).Gain(.25)}},
        {"Machine/Landing",  1.4, {-5, 2.2, {.14, 1, .12}}, {Slam(44), Clack(520).At(.17).Gain(.3), Steam(.9).At(.4)}},
        {"Machine/Waking",   1.5, {-11, 1.4, {.1, .6}},
            {Saw({35, 110, .9}).Low({200, 1100, .9}, 2).Swell(.6).Hold(.4).Decay(.5), Servo(260, 520, .35).At(.15).Gain(.5), Clack(700).At(.52),
             Servo(380, 640, .3).At(.65).Gain(.5), Layers{Clack(560), Knock(110)}.At(1), Steam(.4).At(1.05)}},
        {"Machine/Collapse", 2.2, {-7, 1.8, {.14, 1}},
            {Saw({240, 28, 1.3}).Low({2200, 200, 1.3}, 2).Hold(.6).Decay(1.2).Flutter(25, .6).Gain(.45),
             Crackle({900, 60, 1}).Band(3200, 1).Decay(1.6).Gain(.4), Slam(60).At(.65).Gain(.6), Slam(42).At(1.1)}},
        {"Machine/Servo",    .5,  {-20, 1.2}, Servo(240, 430, .33)},
        {"Machine/Stamp",    .7,  {-8, 2, {.1, .7}, 4}, {Slam(52), Steam(.3).At(.14).Gain(.08)}},
        {"Machine/Hatch",    .8,  {-12, 1.3, {.08, .5}}, {Clack(1000), Servo(420, 700, .4).At(.06).Gain(.45), Layers{Clack(680), Knock(150)}.At(.5)}},
    };
    // clang-format on
}

} // namespace

Recipes UnitRecipes() { return Joined({Steps(), Engines(), Machines()}); }

} // namespace Olvex::Content::Sounds
