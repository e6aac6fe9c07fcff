// The four pieces of music, all in E minor.
#include "content/sounds/music/Piece.h"

namespace Olvex::Content::Music {

namespace {

// clang-format off

constexpr std::string_view WholeBars = "c---------------";
// Eight steps, so it is struck twice a bar and also catches a chord that changes in the middle of
// a bar.
constexpr std::string_view HalfBars = "c-------";
// Written as a tune because a pattern would repeat the stroke throughout the section.
constexpr std::string_view OpeningStroke = "E4"; // a tune with a single note at the beginning of the section

// The menu's music, a slow march. It begins with harp and strings; then a horn plays the theme, a flute answers, and
// finally all play the theme.
Piece Menu() {
    // Eight bars, like the theme and the descant. "Am,B" shares a single bar: the theme turns to
    // the notes of B in the second half of its seventh bar.
    constexpr std::string_view ThemeChords = "Em C G D Em C Am,B Em";
    // The lengths in each bar have to add up to 16 steps, and a note without a length counts as
    // one: 6 + 2 + 3 + 1 + 4 in the first bar. A wrong sum would shift all later notes against the
    // chords.
    constexpr std::string_view Theme =
        "E4:6 B3:2 E4:3 F#4 G4:4 | G4:3 F#4 E4:4 C5:6 B4 A4 | B4:6 G4:2 D4:4 G4:4     | F#4:3 G4 A4:8 -:2 B3:2 | "
        "E4:6 B3:2 E4:3 F#4 G4:4 | G4:3 B4 C5:4 E5:6 D5:2   | C5:4 B4:2 A4:2 B4:3 A4 F#4:2 D#4:2 | E4:12 -:4 |";
    constexpr std::string_view Descant =
        "B4:8 E5:8 | E5:8 G5:8 | G5:4 F#5:2 E5:2 D5:8 | D5:8 F#5:8 | G5:8 E5:8 | E5:8 G5:8 | A5:4 E5:4 F#5:8 | G5:4 F#5:4 E5:8 |";
    // Ends on D#5 and B4 over a B chord, which leads back to E minor for the last section.
    constexpr std::string_view Answer =
        "G4:4 C5:4 E5:6 D5:2  | D5:4 A4:4 F#4:6 A4:2     | F#4:4 B4:4 D5:6 C5:2       | B4:4 G4:4 E4:6 G4:2 | "
        "A4:4 C5:4 E5:6 F#5:2 | G5:6 F#5 E5 D5:4 B4:4    | C5:4 E5:4 G5:4 F#5:2 E5:2  | F#5:6 E5:2 D#5:4 B4:4 |";
    constexpr std::string_view Ripple = "1.5.8.5.T.8.5.8.";
    // Two bars of 16 steps, so it is heard four times in a section of eight bars.
    constexpr std::string_view March = "....x..o..oox... ....x..o.oooX.oo";

    // The sections have 4, 8, 8 and 8 bars, which makes 448 steps or about 73 seconds. In the
    // third, the field drum rests for 120 of the 128 steps and then plays 2 + 6 steps, so its
    // strokes fill the last half bar and lead into the finale. A change to the number of chords
    // there needs a new rest.
    return {"Music/Menu", 92, -10, {
        {"Em C Em D", {
            Pattern(Harp, Ripple, 1.2), Pattern(Strings, WholeBars, .8), Pattern(DeepStrings, "1---------------", .7),
            Pattern(LowTom, "x.........o....."),
            Pattern(FieldDrum, "................ ................ ............o.oo o..oo.o.oooox.xx")}},
        {ThemeChords, {
            Tune(Horn, Theme), Pattern(Harp, Ripple), Pattern(Strings, HalfBars, .8), Pattern(DeepStrings, "1-----1-1---5---"),
            Pattern(LowTom, "x.....o.x......."), Pattern(FieldDrum, March)}},
        {"C D Bm Em Am G C B", {
            Tune(Flute, Answer, 1.1), Tune(Horn, Answer, .35, -1), Pattern(Harp, "158T8585", .8), Pattern(Strings, WholeBars),
            Pattern(DeepStrings, "1-------5---1---", .85), Tune(Cymbal, OpeningStroke, .4),
            Pattern(LowTom, "x..............."), Pattern(HandDrum, "..o.x..o..o.x.oo"),
            Tune(FieldDrum, "-:120 E4:2 E4 E4 E4 E4 E4 E4", .5)}},
        {ThemeChords, {
            Tune(Trumpet, Theme), Tune(Horn, Theme, .55, -1), Tune(Violins, Descant, .8), Pattern(Staccato, "1.115.1.", .6),
            Pattern(Strings, HalfBars), Pattern(DeepStrings, "1--11-5-1--11-5-", 1.1), Tune(Cymbal, OpeningStroke, .8),
            Pattern(Kick, "x.....o.x......."), Pattern(LowTom, "X.......x.....o."), Pattern(FieldDrum, "..ooX..o..ooX.o. ..ooX..oxoooX.xx")}},
    }};
}

// The battle's music: a riff, a theme in the same rhythm (twice), a chorus, a quiet part, and a build-up to the
// beginning.
Piece Battle() {
    constexpr std::string_view ThemeChords = "Em Em C D Em Em C B";
    // Most bars open with notes of 3, 3 and 2 steps, the rhythm in which the riff begins.
    constexpr std::string_view Theme =
        "E4:3 E4:3 G4:2 B4:6 A4 G4 | A4:3 G4:3 F#4:2 E4:6 -:2  | E4:3 E4:3 G4:2 C5:6 B4:2 | A4:3 F#4:3 A4:2 D5:6 -:2 | "
        "E4:3 E4:3 G4:2 B4:6 D5:2  | E5:3 D5:3 B4:2 G4:6 A4 B4 | C5:3 B4:3 A4:2 G4:4 E4:4 | F#4:3 D#4:3 F#4:2 B4:6 -:2 |";
    constexpr std::string_view Chorus =
        "E5:12 D5:2 C5:2  | D5:8 A4:4 C5:4      | B4:6 D5:2 G5:6 F#5:2 | E5:8 B4:8 | "
        "E5:12 F#5:2 G5:2 | A5:6 G5:2 E5:4 C5:4 | B4:6 D#5:2 F#5:8     | F#5:4 E5:4 D#5:4 B4:4 |";
    // The first strokes fall on steps 0, 3 and 6. The chorus stretches this to 0, 6 and 12 for the
    // guitar, which makes room for the long notes of its tune.
    constexpr std::string_view Riff = "X--X--X-x.xxx.xx";
    constexpr std::string_view Drive = "1-.1-.1-1-111-8-";
    constexpr std::string_view Kicks = "X..x..x.X.x.....";
    // Four bars with a small variation in the second and a busier fourth. Sections of eight bars
    // hear it twice.
    constexpr std::string_view Snares = "....X.......X... ....X..o....X... ....X.......X... ....X..o.o..X.xx";
    // Silent for three bars, then a few strokes in the second half of the fourth, to announce the
    // next group of four bars.
    constexpr std::string_view Fill = "................ ................ ................ ........xx.x....";

    // The sections have 4, 8, 8, 8, 4 and 4 bars: 576 steps, or about 63 seconds. In the chorus
    // the cymbal's second stroke comes after 1 + 63 steps, at the start of the fifth bar. In the
    // last section the snare has 2, 4, 8 and then 16 strokes a bar, and the final B chords resolve
    // to the E minor of the beginning when the piece repeats.
    return {"Music/Battle", 138, -13, {
        {"Em Em C D", {
            Pattern(Guitar, Riff, 1.1), Pattern(Bass, Drive), Tune(Cymbal, OpeningStroke),
            Pattern(Kick, Kicks), Pattern(Snare, Snares), Pattern(Hat, "x.o."), Pattern(HighTom, Fill)}},
        {ThemeChords, {
            Tune(Horn, Theme, 1.15), Pattern(Guitar, "X.xx", 1.1), Pattern(Bass, Drive), Pattern(Strings, WholeBars, .8),
            Pattern(Kick, Kicks), Pattern(Snare, Snares), Pattern(Hat, "X.x.")}},
        {ThemeChords, {
            Tune(Trumpet, Theme, 1.1), Tune(Horn, Theme, .6, -1), Pattern(Staccato, "85158515", .7), Pattern(Guitar, Riff, .9),
            Pattern(Bass, Drive), Tune(Cymbal, OpeningStroke, .8),
            Pattern(Kick, Kicks), Pattern(Snare, Snares), Pattern(Hat, "Xoxo"), Pattern(HighTom, Fill)}},
        {"C D G Em C Am B B", {
            Tune(Violins, Chorus, 1.3), Tune(Trumpet, Chorus, .9, -1), Pattern(Strings, WholeBars), Pattern(Guitar, "X-----X-----X---", .8),
            Pattern(Bass, "1-1-1-1-1-1-5-8-"), Tune(Cymbal, "E4 -:63 E4"),
            Pattern(Kick, "X.....x.X......."), Pattern(Snare, Snares), Pattern(Hat, "x.X.")}},
        {"Em Em C C", {
            Pattern(Harp, "1.58.5T.8.58.585", 1.1, 1), Pattern(Strings, WholeBars), Pattern(DeepStrings, "1---------------"),
            Tune(Cymbal, OpeningStroke, .7), Pattern(LowTom, "X..x..x........."), Pattern(HandDrum, "..o.x.ooX.oox.oo", 1.3)}},
        {"Am C B B", {
            Tune(Horn, "A3:8 C4:8 | E4:8 G4:8 | F#4:16 | B4:12 -:4 |", .9), Pattern(Staccato, "1151", .8), Pattern(Strings, WholeBars),
            Pattern(Bass, "1-", .9), Pattern(Kick, "x..."), Pattern(LowTom, "X..x..x........."),
            Pattern(Snare, "....o.......o... ....o...o...o.o. o.o.o.o.x.o.x.o. xoxoxoxoxxxxXxXX", .9)}},
    }};
}

// Played after a battle: a quiet version of the beginning of the menu's theme.
Piece BattleEnd() {
    // Reaches its top on step 6, where the menu's ripple gets there on step 8.
    constexpr std::string_view Ripple = "1.5.8.T.8.5.8.5.";
    // Eight bars at 80 a minute last 24 seconds. The flute only enters in the second half, with
    // the theme an octave higher than in the menu.
    return {"Music/BattleEnd", 80, -13, {
        {"Em C G D", {
            Pattern(Harp, Ripple, 1.2), Pattern(Strings, WholeBars), Pattern(DeepStrings, "1---------------", .7),
            Pattern(LowTom, "o...............")}},
        {"Em C Am B", {
            Tune(Flute, "E5:6 B4:2 E5:3 F#5 G5:4 | G5:3 F#5 E5:12 | C5:6 B4:2 A4:4 E5:4 | D#5:4 F#5:4 B4:6 -:2 |", .7),
            Pattern(Harp, Ripple), Pattern(Strings, WholeBars), Pattern(DeepStrings, "1---------------", .7),
            Pattern(LowTom, "o...............")}},
    }};
}

// Played during loading and in the boot camp: drums and strings in marching rhythm, and the menu's theme on a horn.
Piece Loading() {
    // The same figure as the staccato strings in the menu's finale.
    constexpr std::string_view Step = "1.115.1.";
    // Eight bars, or about 18 seconds. Rests of whole bars are written out as "-:16", since a tune
    // has nothing else to hold its place: the trumpet waits two bars in this way before it joins
    // the horn.
    return {"Music/Loading", 108, -12, {
        {"Em Em C D", {
            Tune(Horn, "E4:6 B3:2 E4:8 | -:16 | E4:3 F#4 G4:4 C5:8 | B4:4 A4:4 F#4:8 |"), Pattern(Staccato, Step, 1.1),
            Pattern(LowTom, "X.....o.x....... x.....o.x...o...", .6), Pattern(HandDrum, "..o...o...o...oo"),
            Pattern(FieldDrum, "x..ox.o.x.ooX... x..ox.o.ooooX... x..ox.o.x.ooX... xoooxoooX.x.X...", 1.2)}},
        {"Em G C Em", {
            Tune(Horn, "E4:6 B3:2 E4:3 F#4 G4:4 | B4:6 A4:2 G4:8 | C5:4 B4:4 G4:4 F#4:4 | E4:16 |"),
            Tune(Trumpet, "-:16 | -:16 | E5:4 D5:4 C5:4 A4:4 | B4:12 -:4 |", .6), Pattern(Staccato, Step, 1.1),
            Pattern(LowTom, "X..o..x.x.......", .6), Pattern(Kick, "x.......", .6), Pattern(HandDrum, "..oo..o...oo..ox"),
            Pattern(HighTom, "............x.o. ..........o.x... ............x.o. ........x.xox.xx"),
            Pattern(FieldDrum, "x.ooX.oox.ooX..o x.ooX.ooxoooX... x.ooX.oox.ooX..o xoxoXoxoX.......", 1.2)}},
    }};
}

// clang-format on

} // namespace

// Builds all pieces anew on each call. The tracks only keep views of their texts, which is fine
// for string literals because these live as long as the program; a text put together at run time
// would be gone by the time of the mix. The instruments are likewise held by pointer.
std::vector<Piece> Pieces() { return {Menu(), Battle(), BattleEnd(), Loading()}; }

} // namespace Olvex::Content::Music
