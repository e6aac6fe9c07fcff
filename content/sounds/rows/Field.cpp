// The sounds of projectiles, hits, explosions and weather.
#include "content/sounds/rows/Rows.h"

namespace Olvex::Content::Sounds {

using namespace Mixing;

namespace {

// The common treatment of short hits. Rows that need another room, level or number of takes spell
// out their own, in the order peak, drive, room, takes.
constexpr Treatment Impact{.peak = -10, .drive = 1.8, .room = {.06, .4}, .takes = 3};

// Small pieces that fall to the ground.
Layer Grit(float pitch, float seconds) {
    // The crackle thins out from 500 to 25 over the given time, so the pieces seem to come to rest
    // one by one. Swell and decay are fractions of the same time, which lets one call serve a
    // short hit (.12) as well as a large explosion (over 2 seconds).
    return Crackle({500, 25, seconds}).Band(pitch, 1.3).Swell(.04f * seconds).Decay(1.6f * seconds);
}

// An explosion: the first crack, the fire, the low thump, the rumble, and debris that falls down.
Layers Explosion(float seconds, float depth) {
    // Nearly all times scale with the length, and the thump with the depth: Explosion(1.4, 52)
    // lets the sine fall from 135 to 52 within .126 seconds and starts the debris after .14. The
    // crack keeps its fixed decay of .07, so that long explosions begin just as sharply as short
    // ones.
    return {
        Noise().High(900).Low(8000).Decay(.07).Gain(.6),
        Noise().Low({4500, 260, .22f * seconds}).Hold(.03f * seconds).Decay(.7f * seconds).Flutter(38, .45),
        Noise()
            .Band({900, 320, .3f * seconds}, 1.2)
            .Hold(.04f * seconds)
            .Decay(.75f * seconds)
            .Flutter(26, .7)
            .Gain(.6),
        Sine({2.6f * depth, depth, .09f * seconds}).Hold(.03f * seconds).Decay(.45f * seconds).Gain(.6),
        Recording("bd_boom").Decay(seconds).Gain(.28),
        Noise().Low({480, 130, seconds}).Swell(.05).Decay(1.7f * seconds).Flutter(11, .6).Gain(.5),
        Grit(2100, .6f * seconds).At(.1f * seconds).Gain(.14),
    };
}

// In the whistle and the bomb, the row's length appears again in each glide, and the last noise
// swells for exactly that long. Change these numbers together, or the fall in pitch no longer ends
// with the impact. The rocket is a loop and therefore has no swell, decay or glide, which would be
// heard at every repetition. In the jet, one tone swells while it falls to 2900, and a second
// takes over from there at 1.1 seconds and drops to 1500, like something that passes by.
Recipes Flights() {
    // clang-format off
    return {
        // The projectile lands when the sound ends.
        {"Flight/Whistle",   2.05, {.peak = -13, .takes = 2},
            {Sine({2100, 720, 2.05}).Vibrato(11, .004).Swell(1.2).Flutter(12, .3).Gain(.6), Noise().Band({2100, 720, 2.05}, 22).Swell(1.1).Gain(.7),
             Noise().Low({300, 1100, 2.05}).Swell(2.05).Gain(.7)}},
        {"Flight/Bomb",      .42,  {.peak = -12, .takes = 2},
            {Sine({1700, 650, .42}).Swell(.25).Flutter(12, .3).Gain(.6), Noise().Band({1700, 650, .42}, 14).Swell(.25).Gain(.7),
             Noise().Low({400, 1200, .42}).Swell(.42).Gain(.7)}},
        {"Flight/Rocket",    1.5,  {.peak = -14, .drive = 1.3, .loop = true},
            {Noise().Band(1100, .9).Low(5000).Flutter(40, .4), Noise().Low(300).Flutter(25, .5).Gain(.7), Crackle(260).Band(2200, 1).Gain(.4)}},
        {"Flight/Jet",       3.6,  {-7, 1.6, {.15, 1.2}},
            {Noise().Band({2600, 350, 3}, .9).Low(6000).Swell(1.2).Hold(.15).Decay(3), Noise().Low(240).Swell(1.4).Hold(.3).Decay(3).Flutter(20, .5),
             Layers{Sine({3300, 2900, 1.2}).Swell(1.15).Decay(.25), Sine({2900, 1500, .6}).Swell(.08).Decay(1.4).At(1.1)}.Gain(.08)}},
        {"Flight/Dash",      .6,   {-10, 1.3, {.15, .5}},
            {Whoosh(500, 3500, .3), Saw({140, 900, .22}).Low(2200, 2).Swell(.1).Decay(.35).Vibrato(35, .06).Gain(.35)}},
        {"Flight/Parachute", 1,    {-11, 1.5},
            {Whoosh(600, 1400, .35).Pulse(24, .7).Gain(.5), Noise().Low({2400, 220, .08}).Decay(.35).At(.25),
             Noise().Band(600, 1).Pulse({16, 8, .6}).Decay(1).At(.33).Gain(.3)}},
        {"Flight/Rope",      1.1,  {-15},
            {Noise().Band({900, 2100, .8}, 4).Pulse({40, 95, .8}, .7).Swell(.2).Hold(.55).Decay(.3), Clack(1900).Gain(.7)}},
    };
    // clang-format on
}

// A hit is mostly a very short noise for the contact and slower layers for the material: narrow
// bands for wood, ringing tones for metal. Objects that touch the ground several times repeat a
// layer at shrinking intervals and gains. The bounce has clacks at 0, .19 and .3 seconds with
// gains of 1, .4 and .16, so each is .4 times as loud as the one before.
Recipes Hits() {
    // clang-format off
    return {
        {"Hit/Ground",   .35, Impact, {Noise().Low({2600, 280, .05}).Decay(.16), Sine({150, 70, .04}).Decay(.1).Gain(.5), Grit(2600, .2).Gain(.25)}},
        {"Hit/Stone",    .4,  Impact,
            {Noise().Band(2900, .9).Decay(.05), Noise().Band(850, 2).Decay(.09).Gain(.7), Recording("perc_snap", .8).Decay(.15).Gain(.5), Grit(3700, .26).Gain(.3)}},
        {"Hit/Wood",     .3,  Impact,
            {Noise().Band(430, 9).Decay(.16), Noise().Band(1080, 8).Decay(.1).Gain(.8), Noise().Band(2800, 1).Decay(.025).Gain(.7), Grit(1900, .12).Gain(.3)}},
        {"Hit/Metal",    .45, Impact,
            {Metal(1240).Decay(.35).Gain(.6), Metal(1710).Decay(.22).Gain(.4), Noise().High(1800).Decay(.03), Recording("perc_impact1", 1.5).Decay(.25).Gain(.5)}},
        {"Hit/Body",     .25, Impact,
            {Noise().Low({1900, 320, .05}, 1.5).Decay(.15), Sine({190, 75, .05}).Decay(.14).Gain(.5), Noise().Band(900, 1.5).Decay(.08).Gain(.7)}},
        {"Hit/Shield",   .4,  Impact,
            {Metal(470).Decay(.3).Gain(.7), Noise().Band(1900, 1).Decay(.04), Recording("perc_impact2", 1.2).Decay(.25).Gain(.6)}},
        {"Hit/Ricochet", .55, {-14, 1, {.15, .6}, 3},
            {Noise().High(2000).Decay(.025), Sine({3600, 1300, .4}).Vibrato({90, 45, .4}, .03).Swell(.015).Decay(.65).Gain(.35),
             Noise().Band({3600, 1300, .4}, 12).Swell(.015).Decay(.6).Gain(.45)}},
        {"Hit/Bounce",   .45, {-13, 1.3, {}, 3},
            {Clack(760), Sine({240, 150, .03}).Decay(.09).Gain(.6), Clack(820).At(.19).Gain(.4), Clack(790).At(.3).Gain(.16)}},
        {"Hit/Casing",   .4,  {.peak = -20, .takes = 3},
            {Metal(3700).Decay(.14), Metal(3900).Decay(.12).At(.11).Gain(.5), Metal(3750).Decay(.15).At(.18).Gain(.3)}},
        {"Hit/Splinter", .8,  {-10, 2, {.08, .5}, 2},
            {Noise().Band(300, 5).Decay(.25), Crackle({900, 40, .3}).Band(1500, 2).Decay(.6), Noise().High(1500).Decay(.05).Gain(.7),
             Crackle(22).Band(560, 12).Hold(.25).Decay(.4).At(.12).Gain(.6)}},
        {"Hit/Debris",   1.2, {-11, 1.6, {.08, .5}, 2},
            {Recording("perc_impact2", .8).Gain(.7), Crackle({60, 10, .8}).Band(520, 5).Decay(1.6), Grit(2300, .7).Gain(.5), Clack(480).At(.23).Gain(.4)}},
    };
    // clang-format on
}

// Larger blasts are longer and deeper: 1.4 seconds at 52, 2.4 at 42, 3.4 at 36. Each of these rows
// is longer than its explosion, by .3, .5 and 1 second, which leaves time for the slow layers to
// fade. The huge one adds a second, quieter explosion after .32 seconds. The distant one has no
// crack and no debris, only low noise and a sine that swell briefly, since little of the high
// frequencies carries that far.
Recipes Blasts() {
    // clang-format off
    return {
        {"Blast/Small", 1.7, {-3, 2.6, {.14, 1.2, .14}, 3}, Explosion(1.4, 52)},
        {"Blast/Large", 2.9, {-3, 2.8, {.16, 1.7, .18}, 3}, {Explosion(2.4, 42), Recording("perc_impact1", .55).Gain(.3)}},
        {"Blast/Huge",  4.4, {-3, 3,   {.18, 2.2, .2}},
            {Explosion(3.4, 36), Explosion(1.6, 55).At(.32).Gain(.45), Recording("misc_cineboom").Skip(.85).Decay(9).Gain(.4)}},
        {"Blast/Far",   2.6, {-8, 1.4, {.3, 1.8, .3}, 2},
            {Noise().Low({650, 110, .7}).Swell(.015).Decay(2.4).Flutter(12, .6), Sine({85, 40, .3}).Swell(.01).Decay(1).Gain(.5)}},
        {"Blast/Smoke", 2.2, {-9, 1.4, {.1, .8}},
            {Sine({260, 90, .05}).Decay(.18), Noise().Low({4000, 500, .05}).Decay(.14),
             Noise().Band({4200, 2200, 2}, .8).Low(7000).Swell(.12).Hold(.6).Decay(2.2).Flutter(14, .3).Gain(.35)}},
        {"Blast/Fire",  2.2, {-6, 2, {.14, 1.2}},
            {Explosion(.8, 56).Gain(.7), Noise().Low({300, 1700, .25}).Swell(.16).Hold(.1).Decay(2).Flutter(18, .5),
             Crackle(70).Band(2200, 1).Swell(.3).Hold(.5).Decay(1.8).Gain(.3)}},
        {"Blast/Shock", 1.2, {-6, 2, {.16, .9}},
            {Saw({900, 55, .3}).Low(3500, 2).Decay(.9).Flutter(60, .8), Crackle({2500, 120, .8}).Band(3300, .8).Decay(1.4),
             Sine({160, 48, .15}).Decay(.5).Gain(.8)}},
    };
    // clang-format on
}

// Rain and wind are loops, so their layers have no swell or decay; all movement comes from slow
// flutter. Each layer of the wind has its own rate (.6, .45, .55, .8), so that the gusts do not
// rise and fall together. Thunder is played once: the crackle comes first, the deep noises swell
// more slowly behind it, and another roll follows after 1.6 seconds.
Recipes Weather() {
    // clang-format off
    return {
        {"Weather/Rain",    6,   {.peak = -15, .drive = 1.2, .loop = true},
            {Noise().Band(2400, .4).Low(7000).Flutter(.7, .15).Gain(.6), Noise().Low(500).High(90).Flutter(.5, .25).Gain(.3),
             Crackle(900).Band(3600, 1).Low(8000).Gain(.8), Crackle(50).Band(1500, 6).Gain(.4), Crackle(30).Band(2500, 12).Gain(.3)}},
        {"Weather/Wind",    9,   {.peak = -14, .loop = true},
            {Noise().Low(280).High(50).Flutter(.6, .6), Noise().Band(470, 5).Low(1500).Flutter(.45, .95).Gain(.6),
             Noise().Band(720, 8).Low(2000).Flutter(.55, 1).Gain(.4), Noise().Band(1500, 1).Low(3000).Flutter(.8, .85).Gain(.14)}},
        {"Weather/Thunder", 5.5, {-12, 2, {.3, 2.4, .3}, 3},
            {Crackle({3000, 150, .7}).Low({5000, 700, .8}).Swell(.03).Hold(.1).Decay(1.4).Flutter(17, .8).Gain(.8),
             Noise().Low({1100, 130, 2.5}).Swell(.12).Hold(.35).Decay(5).Flutter(8, .85),
             Noise().Low(130).Swell(.7).Hold(1).Decay(5).Flutter(3.5, .8).Gain(.7),
             Noise().Low({480, 140, 1.5}).Swell(.3).Decay(3.6).Flutter(10, .8).At(1.6).Gain(.45)}},
    };
    // clang-format on
}

} // namespace

// Joined keeps the order of the families and of their rows. It doesn't merge rows with equal
// names, so a repeated name adds a variant and replaces nothing.
Recipes FieldRecipes() { return Joined({Flights(), Hits(), Blasts(), Weather()}); }

} // namespace Olvex::Content::Sounds
