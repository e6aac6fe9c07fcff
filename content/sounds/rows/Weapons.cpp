// The sounds of shots, of weapons that fire continuously, and of reloading.
#include "content/sounds/rows/Rows.h"

namespace Olvex::Content::Sounds {

using namespace Mixing;

// Every part is tuned from the one pitch, so a caller picks the size of the struck thing with a
// single number. Clack(2100) gives bright noise at 4620 Hz, a ring at 2100, a duller body at 700,
// and a recording with the factor 1.5, which is 1 at a pitch of 1400. It stands outside the
// unnamed namespace, so a change here can also reach sounds in other files.
Layers Clack(float pitch) {
    return {
        Noise().Band(pitch * 2.2f, 1).Decay(.03),
        Metal(pitch).Decay(.07).Gain(.4),
        Noise().Band(pitch / 3, 2).Decay(.07).Gain(.6),
        Recording("drum_cymbal_pedal", pitch / 1400).Decay(.07).Gain(.3),
    };
}

// The dull weight under a clack. The tone drops quickly onto its pitch, as that of a struck body
// does: Knock(170) starts at 272 Hz and reaches 170 after .03 s.
Layer Knock(float pitch) { return Sine({1.6f * pitch, pitch, .03}).Decay(.11).Gain(.6); }

// Air rushing past. The pitch may rise or fall, and the swell is tied to the length: with .3 s it
// takes .105 s.
Layer Whoosh(float from, float to, float seconds) {
    // The low-pass follows the higher end of the glide, so it lies well above the band in either
    // direction: 5200 Hz for a glide from 450 to 1300.
    return Noise().Low(4 * std::max(from, to)).Band({from, to, seconds}, 2).Swell(.35f * seconds).Decay(seconds);
}

namespace {

// Shots share their drive and room, and differ in peak and echo. A heavier weapon gets more echo,
// such as .28 for the sniper rifle against .1 for the submachine gun.
constexpr Treatment Gun(float peak, float echo = .16) { return {peak, 3, {.13, .8, echo}, 3}; }
// Much drier than a shot: the room is smaller in both values and leaves out the third, which Gun
// fills with its echo.
constexpr Treatment Handling{.peak = -8, .drive = 2, .room = {.06, .3}};

// A shot: the crack of the bullet, the blast of the muzzle (which becomes duller within `body` seconds), a low thump, a
// drum that gives it its character, and the echo over the field.
Layers Report(float body, float thump, float skin) {
    // All but the crack scale with `body`. For the rifle's .10, the blast dulls from 6000 to 550
    // Hz in .1 s and decays over .26, while the echo takes .7. The thump sinks from `thump` to 52
    // Hz, so `thump` has to stay above 52 or the tone would rise; the lowest in use is 105.
    return {
        Noise().High(2000).Low(9000).Decay(.03).Gain(.7),
        Noise().Low({6000, 550, body}).High(140).Hold(.1f * body).Decay(2.6f * body),
        Noise().Band({5 * thump, 2.6f * thump, body}, 1.6).Hold(.2f * body).Decay(2.4f * body).Gain(.85),
        Sine({thump, 52, .8f * body}).Hold(.15f * body).Decay(2 * body).Gain(.42),
        Recording("drum_snare_hard", skin).Decay(3 * body).Gain(.42),
        Noise().Low({1800, 350, 5 * body}).High(110).Swell(.02).Decay(7 * body).Flutter(30, .5).Gain(.1),
    };
}

// Metal slides on metal.
Layer Slide(float from, float to, float seconds) {
    // Swell and hold together take nine tenths of the length, so the noise fades just as the glide
    // arrives. Callers therefore start the following clack exactly one slide length later.
    return Noise()
        .Band({from, to, seconds}, 3)
        .Swell(.6f * seconds)
        .Hold(.3f * seconds)
        .Decay(.06)
        .Flutter(90, .6)
        .Gain(.3);
}

// Quiet movement of clothes and gear. Its pitches are fixed, and just the length varies.
Layer Rustle(float seconds) { return Whoosh(900, 1800, seconds).Flutter(40, .7).Gain(.14); }

// The catch clicks, the magazine slides out with falling pitch, and the hand moves away at .25.
// The reloads that use it start MagazineIn at .55 or later, which leaves room for that.
Layers MagazineOut() { return {Clack(2100).Gain(.55), Slide(2400, 1300, .14).At(.03), Rustle(.4).At(.25)}; }
// The slide rises, against the falling one of MagazineOut, and the blow lands as it ends.
// MagazineIn().At(1) is thus heard to lock at 1.1 s.
Layers MagazineIn() { return {Slide(1200, 2200, .1), Layers{Clack(1250), Knock(170)}.At(.1)}; }
// Pulls the bolt and lets it go. `back` is when the return starts, not when it hits: Cocking(1300,
// .2) clacks at .08, slides back from .2 and strikes home at .26. Keep `back` above .08, or the
// return begins before the pull has ended; callers use .17 to .25.
Layers Cocking(float pitch, float back) {
    return {Slide(pitch, 1.8f * pitch, .08), Clack(1.3f * pitch).At(.08).Gain(.7),
            Slide(1.8f * pitch, pitch, .06).At(back), Layers{Clack(pitch), Knock(pitch / 7)}.At(back + .06f)};
}
// At and Gain belong to the inner Layers, so they delay and soften the blow but not the slide.
// Reloads repeat this once for each round.
Layers Cartridge() { return {Slide(1500, 2100, .05), Layers{Clack(1600), Knock(260)}.At(.05).Gain(.55)}; }

// A minigun's motor, and the rattle of its barrels.
Layers Barrels(Glide speed) {
    // One speed drives the tones and the rattle, so they stay in step while the motor winds up or
    // down. At speed 1 the motor hums at 420 and 105 Hz with 33 rattles a second; at .2 these are
    // 84, 21 and 6.6. A plain number gives a steady speed.
    return {Saw(speed * 420).Low(2200).High(150).Gain(.55), Square(speed * 105).Low(700).High(90).Gain(.3),
            Noise().Band(2300, 1.5).Pulse(speed * 33).Gain(.8)};
}

Layers Jet() {
    // No layer has a swell or a decay, so the jet can run on as a loop. FlameStop puts its own
    // envelope around it with Shaped.
    return {Noise().Low(260).Flutter(14, .5), Noise().Band(750, .8).Flutter(23, .6).Gain(.6),
            Noise().High(2500).Low(6000).Flutter(9, .4).Gain(.14), Crackle(90).Band(1900, 1).Gain(.45)};
}

Layers Ignition() {
    // A short bang lights the motor, and a hiss sinking from 2600 to 650 Hz carries the rocket
    // away. The salvo starts this three times at uneven gaps, .19 and .21 s, so that it does not
    // sound mechanical.
    return {Noise().Low({5000, 400, .08}).Decay(.25), Sine({130, 50, .09}).Decay(.25).Gain(.7),
            Noise().Band({2600, 650, .9}, 1.1).Low(6000).Swell(.04).Hold(.1).Decay(1.3).Flutter(45, .4).Gain(.7),
            Noise().Low({600, 180, .8}).Swell(.03).Decay(1.2).Gain(.45)};
}

// Each row holds a name, a length in seconds, a treatment and the layers. Heavier guns get a
// longer body, a lower thump and a lower drum: .06, 240 and 1.35 for the submachine gun, .36, 105
// and .38 for the cannon. The late, quiet Clack is the action working after the shot, at .04 s and
// .55 s for these two.
Recipes Shots() {
    // clang-format off
    return {
        {"Shot/Rifle",      .7,  Gun(-8),       {Report(.10, 190, 1), Clack(1500).At(.055).Gain(.08)}},
        {"Shot/Smg",        .5,  Gun(-6, .1),   {Report(.06, 240, 1.35), Clack(2100).At(.04).Gain(.1)}},
        {"Shot/MachineGun", .75, Gun(-8),       {Report(.12, 160, .8), Clack(1000).At(.06).Gain(.14)}},
        {"Shot/Minigun",    .4,  Gun(-9, .08),  Report(.05, 170, .9)},
        {"Shot/Sniper",     1.3, Gun(-7, .28),  {Report(.24, 170, .7), Noise().Band({5000, 1500, .1}).Decay(.16).Gain(.6)}},
        {"Shot/Shotgun",    1,   Gun(-7, .2),   {Report(.19, 130, .55), Noise().Band(900, .7).Hold(.03).Decay(.25).Gain(.6)}},
        {"Shot/Pistol",     .55, Gun(-7),       {Report(.07, 280, 1.2), Clack(2500).At(.05).Gain(.1)}},
        {"Shot/Revolver",   .9,  Gun(-7, .24),  {Report(.14, 220, .85), Metal(1150).Decay(.3).Gain(.06)}},
        {"Shot/Autocannon", .9,  Gun(-8),       {Report(.16, 120, .6), Clack(620).At(.09).Gain(.2)}},
        {"Shot/Cannon",     2,   Gun(-7, .25),  {Report(.36, 105, .38), Recording("bd_boom").Decay(1.6).Gain(.3), Clack(420).At(.55).Gain(.07)}},
        {"Shot/Launcher",   .6,  {-9, 1.6, {.1, .6, .1}, 3},
            {Sine({330, 110, .07}).Decay(.25), Noise().Band({700, 330, .08}, 6).Decay(.25).Gain(.9),
             Noise().Low({5000, 700, .04}).Decay(.09).Gain(.6), Clack(1300).Gain(.25)}},
        {"Shot/Mortar",     1,   {-8, 2, {.14, .9, .2}, 2},
            {Sine({210, 70, .1}).Decay(.4), Noise().Band({420, 210, .1}, 6).Decay(.4),
             Noise().Low({4000, 400, .1}).Decay(.25).Gain(.7), Metal(390).Decay(.6).Gain(.15)}},
        {"Shot/Rocket",     1.3, {-10, 2, {.12, .8, .1}, 2}, {Ignition(), Recording("perc_swoosh", .7).At(.04).Gain(.4)}},
        {"Shot/Salvo",      1.8, {-10, 2, {.12, .8, .1}},
            {Ignition(), Ignition().At(.19).Gain(.9), Ignition().At(.4).Gain(.9)}},
        {"Shot/Throw",      .45, {.peak = -11, .takes = 3},
            {Metal(2700).Decay(.2).Gain(.2), Whoosh(450, 1300, .3).At(.02), Recording("perc_swoosh", 1.3).Gain(.4)}},
        {"Shot/Bow",        .5,  {-11, 1.5, {.06, .4}, 3},
            {Saw({190, 130, .04}).Low({3500, 300, .2}, 2).Decay(.4).High(220).Vibrato(28, .03), Knock(150).Gain(.35),
             Noise().Band(2400, 1).Decay(.03).Gain(.7), Whoosh(3200, 1400, .25).Gain(.4)}},
        {"Shot/Beam",       .7,  {-11, 1.8, {.16, .7, .1}, 3},
            {Saw({2400, 170, .2}).Low({7000, 900, .3}, 2).Decay(.5), Square({1230, 110, .22}).Low(2500).Decay(.45).Gain(.5),
             Sine({170, 55, .1}).Decay(.25).Gain(.7), Noise().High(3000).Decay(.05).Gain(.6)}},
        {"Shot/Bash",       .5,  {-10, 2, {.08, .4}, 2},
            {Whoosh(400, 900, .15).Gain(.3), Layers{Knock(90), Clack(520), Metal(270).Decay(.4).Gain(.4)}.At(.07)}},
    };
    // clang-format on
}

// The minigun and the flamethrower have a start, a loop and a stop that must join. MinigunStart
// brings the barrels to speed 1 at .55 s of its .6, the loop runs at 1, and MinigunStop begins at
// 1 with a swell of only .004 s. If one of these speeds changes, the pitch jumps at the seam.
Recipes Roars() {
    // 1,000 shots a minute
    Layers burst = Report(.045, 170, .9);
    // A shot every .06 s makes 1,000 a minute, and 16 of them fill .96 s, which is exactly the
    // length of Fire/Minigun. Change the count, the gap and that length together, or the rhythm
    // stumbles where the loop closes. Repeat returns the new layer, hence the assignment.
    for (Layer& layer : burst.all) layer = layer.Repeat(16, .06);
    // clang-format off
    return {
        {"Fire/MinigunStart", .6,  {-11, 1.2}, {Clack(900), Barrels({.2, 1, .55}).Shaped(.12, 1, 1)}},
        {"Fire/Minigun",      .96, {.peak = -9, .drive = 2.2, .room = {.12, .6}, .loop = true}, {burst, Barrels(1).Gain(.12)}},
        {"Fire/MinigunStop",  1.1, {-11, 1.2, {.1, .6}},
            {Barrels({1, .15, 1}).Shaped(.004, .15, 1.7), Noise().Low({1800, 300, .3}).Decay(.6).Gain(.8)}},
        {"Fire/FlameStart",   .25, {-14, 1.5},
            {Clack(1700).Gain(.4), Noise().Low({200, 2200, .15}).Swell(.08).Hold(.2).Decay(.3), Sine({60, 110, .15}).Swell(.06).Decay(.4).Gain(.5)}},
        {"Fire/Flame",        2,   {.peak = -11, .drive = 1.5, .loop = true}, Jet()},
        {"Fire/FlameStop",    .6,  {-12, 1.5}, {Jet().Shaped(.004, .03, .6), Noise().Low({1500, 150, .2}).Decay(.4)}},
        {"Fire/Beam",         1,   {.peak = -14, .drive = 1.2, .loop = true},
            {Saw(110).Low(1400, 2), Saw(112).Low(1400, 2), Sine(880).Vibrato(9, .02).Gain(.25), Crackle(200).Band(3500).Gain(.5)}},
        {"Fire/Burning",      4,   {.peak = -12, .drive = 1.5, .loop = true},
            {Noise().Low(220).Flutter(5, .6).Gain(.5), Noise().Band(900, .6).Flutter(8, .7).Gain(.16),
             Crackle(26).Band(2400, 1.2), Crackle(7).Band(900, 4).Gain(.6), Crackle(160).High(3000).Low(8000).Gain(.2)}},
    };
    // clang-format on
}

// Each of these ends before a commander's weapon at its first level has reloaded. At the last level it reloads in 70
// percent of the time, and some weapons are ready up to 0.3 s before their sound ends.
Recipes Reloads() {
    // clang-format off
    return {
        {"Reload/Rifle",      1.4, Handling, {MagazineOut(), MagazineIn().At(1)}},
        {"Reload/RifleEmpty", 2,   Handling, {MagazineOut(), MagazineIn().At(.9), Cocking(1300, .2).At(1.45)}},
        {"Reload/Belt",       3.4, Handling,
            {Clack(850), Slide(900, 1500, .2).At(.1), Rustle(.5).At(.5), Layers{Clack(600), Knock(120)}.At(1.2),
             Crackle(70).Band(3100, 9).Swell(.15).Hold(.35).Decay(.3).At(1.45).Gain(.45),
             Layers{Clack(750), Knock(140)}.At(2.3), Cocking(950, .25).At(2.75)}},
        {"Reload/Bolt",       2.6, Handling,
            {Clack(1700).Gain(.6), Slide(1100, 2100, .16).At(.1), Clack(1400).At(.26).Gain(.8), Cartridge().At(.8),
             Cartridge().At(1.15), Cartridge().At(1.5), Slide(2100, 1100, .14).At(2), Clack(1100).At(2.14), Clack(1700).At(2.3).Gain(.7)}},
        {"Reload/Shells",     2.6, Handling,
            {Rustle(.3), Cartridge().At(.3), Cartridge().At(.72), Cartridge().At(1.1), Cartridge().At(1.52), Cocking(900, .19).At(2.05)}},
        {"Reload/Pistol",     1.3, Handling, {MagazineOut(), MagazineIn().At(.6), Clack(1900).At(1.05)}},
        {"Reload/Revolver",   1.5, Handling,
            {Clack(2000).Gain(.7), Metal(3300).Decay(.12).Repeat(3, .07).At(.25).Gain(.2), Cartridge().At(.65),
             Noise().Band(3400, 3).Pulse({45, 18, .3}).Hold(.25).Decay(.1).At(.88).Gain(.45), Clack(1500).At(1.25)}},
        {"Reload/Launcher",   2.2, Handling,
            {Clack(900), Noise().Band({300, 520, .1}, 8).Decay(.2).At(.3).Gain(.6), Rustle(.4).At(.6), Slide(900, 500, .2).At(1.1),
             Knock(210).At(1.3), Layers{Clack(800), Knock(140)}.At(1.9)}},
        {"Reload/Rocket",     2.6, Handling,
            {Rustle(.6), Clack(700).At(.8).Gain(.5), Slide(500, 1000, .55).At(.9),
             Layers{Clack(560), Knock(110), Metal(330).Decay(.35).Gain(.25)}.At(1.45), Clack(1800).At(2.25).Gain(.6)}},
        {"Reload/Pin",        .8,  {-15, 1}, {Rustle(.3), Clack(2400).At(.35).Gain(.7), Metal(3100).Decay(.35).At(.41).Gain(.4)}},
        {"Reload/Arrow",      .9,  {-16, 1},
            {Slide(2500, 3800, .2), Knock(520).At(.35), Crackle({40, 130, .35}).Band({500, 800, .35}, 7).Swell(.25).Decay(.2).At(.45).Gain(.6)}},
        {"Reload/Tank",       1.8, Handling,
            {Clack(800), Noise().High(3000).Low(8000).Swell(.05).Decay(.9).At(.1).Gain(.3),
             Layers{Knock(130), Metal(410).Decay(.45).Gain(.4)}.At(.9), Noise().Band(2600, 3).Pulse(18).Hold(.28).Decay(.1).At(1.3).Gain(.5)}},
        {"Reload/Cell",       1.5, Handling,
            {MagazineOut(), MagazineIn().At(.55), Sine({350, 2100, .55}).Vibrato(24, .02).Swell(.45).Decay(.25).At(.75).Gain(.16)}},
        {"Reload/Pump",       .5,  Handling, Cocking(900, .17)},
        {"Reload/Empty",      .15, Handling, {Clack(2300), Clack(1700).At(.035).Gain(.35)}},
        {"Reload/Switch",     .55, Handling, {Rustle(.3).Gain(.35), Clack(1100).At(.2).Gain(.6), Clack(1700).At(.3)}},
    };
    // clang-format on
}

} // namespace

// The three groups use the prefixes Shot/, Fire/ and Reload/, so their names cannot collide when
// joined.
Recipes WeaponRecipes() { return Joined({Shots(), Roars(), Reloads()}); }

} // namespace Olvex::Content::Sounds
