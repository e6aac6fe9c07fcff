// Artificial voices for radio calls, in no real language. A buzzing tone is filtered by the three resonances of a
// mouth.
#include <cctype>
#include <sstream>

#include "content/models/Rows.h"
#include "content/sounds/rows/Rows.h"

namespace Olvex::Content::Sounds {

using namespace Mixing;

namespace {

struct Speaker {
    const char* name;
    float pitch; // in Hz, when calm
    float mouth; // a factor for the resonances of the mouth; below 1 for large men
    float pace;  // seconds for a syllable
    float rasp;
};

// clang-format off
constexpr Speaker Speakers[] = {
    {"Unit1",    120, 1,     .115, .02},
    {"Unit2",     95,  .92,  .13,  .04},
    {"Unit3",    145, 1.05,  .1,   .01},
    {"Unit4",    108,  .97,  .12,  .06},
    {"Unit5",    170, 1.12,  .105, .01},
    {"Unit6",    132,  .98,  .125, .03},
    {"Unit7",    101, 1.02,  .11,  .02},
    {"Unit8",    157, 1.07,  .115, .04},
    {"Invader1",  98,  .88,  .135, .09},
    {"Invader2", 114,  .93,  .1,   .1},
    {"Invader3", 138,  .95,  .12,  .08},
    {"Invader4", 163, 1.03,  .095, .11},
};

struct Line {
    const char* name;
    float urgency;          // a factor on the pitch
    float ending;           // a factor for the pitch at the end of the last syllable
    bool radio;
    const char* phrases[4]; // syllables; stressed ones are in capitals
};

constexpr Line Lines[] = {
    {"Reload",          1.25, .8,   true,  {"ri LOU di", "KA va mi", "ma GAU", "ni DA mo"}},
    {"StartFire",       1.4,  .85,  true,  {"o pe FAI a", "GOU GOU", "KO ta", "li TA me"}},
    {"ThrowGrenade",    1.4,  .78,  true,  {"FA ga DAU", "TEI ki DA", "ka DI so", "HE ri GOU"}},
    {"IncomingGrenade", 1.65, 1.1,  true,  {"ge NEI", "i KA mi", "ge DAU", "MU VA"}},
    {"Name",            1.45, .7,   true,  {"MA ko", "DE ni LOU", "RAI li", "me DAU"}},
    {"Laugh",           1.45, .75,  true,  {"HA ha ha ha", "he HE he ha", "HO ho ho", "a HA ha"}},
    {"TakingFire",      1.45, .9,   true,  {"TE ki FAI a", "ni BA ka", "pi DAU", "A de FAI"}},
    {"WatchIt",         1.55, .9,   true,  {"WO si", "lu KAU", "HE sa", "WOU"}},
    {"Pain",            1.3,  .72,  false, {"A", "HU", "GA", "O"}},
    {"Die",             1.45, .5,   false, {"HAO", "GAU", "AU", "NOU"}},
    {"Talk",            1,    .8,   true,  {"RE di SA", "o KEI", "le GOU", "RO ga"}},
};

// The resonances of the mouth for a sound. A consonant begins with its own resonances, which then change to those of
// the vowel.
struct Shape {
    char id;
    float hollows[3];
    float hiss = 0;    // the frequency of the noise before the voice begins
    float seconds = 0; // the length of that noise
};

constexpr Shape Vowels[] = {
    {'a', {760, 1220, 2550}},
    {'e', {540, 1820, 2520}},
    {'i', {330, 2200, 2900}},
    {'o', {540,  880, 2450}},
    {'u', {360,  820, 2300}},
};

constexpr Shape Consonants[] = {
    {'b', {260,  850, 2200},  800, .015},
    {'p', {350,  850, 2200},  900, .04},
    {'d', {260, 1700, 2650}, 3000, .02},
    {'t', {350, 1750, 2700}, 3400, .045},
    {'g', {260, 1950, 2350}, 1800, .025},
    {'k', {350, 1950, 2350}, 2000, .05},
    {'f', {380, 1050, 2250}, 2600, .07},
    {'s', {350, 1550, 2650}, 4200, .085},
    {'h', {680, 1400, 2500}, 1400, .06},
    {'v', {280, 1050, 2250}},
    {'m', {260,  950, 2200}},
    {'n', {260, 1550, 2600}},
    {'l', {340, 1100, 2750}},
    {'r', {340, 1100, 1600}},
    {'w', {300,  650, 2200}},
};
// clang-format on

constexpr float HollowGains[] = {1, .85f, .45f};
constexpr float HollowSharpness[] = {4.5f, 8, 10};

char Lower(char letter) { return static_cast<char>(std::tolower(letter)); }

// Builds a phrase, one syllable after the other.
class Call {
public:
    Call(const Speaker& speaker, const Line& line) : speaker_(speaker), line_(line) {}

    Recipe Say(const char* phrase) && {
        if (line_.radio) Key(.06f);
        std::istringstream syllables(phrase);
        for (std::string syllable; syllables >> syllable;) SaySyllable(syllable, syllables.eof());
        time_ += .07f;
        if (line_.radio) {
            layers_.Add(Noise().Band(1900, .7).Hold(time_).Decay(.03).Gain(.035));
            Key(.07f);
        }
        const Treatment treatment{.peak = -12, .drive = line_.radio ? 2.0f : 1.2f, .top = 3800};
        return {std::string(speaker_.name) + "/" + line_.name, time_ + .03f, treatment, std::move(layers_)};
    }

private:
    // The click of the radio's button, followed by a short noise.
    void Key(float seconds) {
        layers_.Add(
            Layers{Noise().Band(2300, 1).Hold(.4f * seconds).Decay(seconds).Gain(.16), Sine(1400).Decay(.012).Gain(.3)}
                .At(time_));
        time_ += seconds;
    }

    void SaySyllable(std::string_view syllable, bool last) {
        const bool stressed = std::isupper(syllable.front());
        const Shape* consonant = FindRow(Consonants, Lower(syllable.front()));
        if (consonant) syllable.remove_prefix(1);
        if (consonant && consonant->hiss > 0) Hiss(*consonant);

        const Shape& vowel = NeedRow(Vowels, Lower(syllable.front()), "vowel");
        const Shape& glide = NeedRow(Vowels, Lower(syllable.back()), "vowel");
        const float seconds =
            speaker_.pace * (stressed ? 1.35f : .85f) * (last ? 1.4f : 1) * (&vowel == &glide ? 1 : 1.4f);
        const float from = speaker_.pitch * line_.urgency * breath_ * (stressed ? 1.14f : 1);
        const Glide pitch(from, from * (last ? line_.ending : stressed ? 1.1f : .94f), seconds);
        const Layer throat = Saw(pitch).Vibrato(pitch * .43f, speaker_.rasp).Flutter(45, 3 * speaker_.rasp + .1f);

        // A syllable may have two vowels: the sound changes from the first to the second.
        if (&vowel != &glide || !consonant) {
            Voice(throat, vowel, glide, seconds, seconds, stressed);
        } else {
            Voice(throat, *consonant, vowel, .05f, seconds, stressed);
        }
        time_ += seconds;
        breath_ *= .95f;
    }

    void Hiss(const Shape& consonant) {
        time_ += .02f; // the mouth is closed at first
        const Layer air = Noise().Band(consonant.hiss * speaker_.mouth, 1.6).Swell(.3f * consonant.seconds);
        layers_.Add(air.Hold(.5f * consonant.seconds).Decay(.05).Gain(.3).At(time_));
        time_ += consonant.seconds;
    }

    void Voice(const Layer& throat, const Shape& from, const Shape& to, float change, float seconds, bool stressed) {
        Layers sound = Noise().Band(to.hollows[1] * speaker_.mouth, 3).Gain(.06f + 2 * speaker_.rasp);
        for (size_t i = 0; i < std::size(HollowGains); ++i) {
            const Glide hollow = Glide(from.hollows[i], to.hollows[i], change) * speaker_.mouth;
            sound.Add(throat.High(line_.radio ? 420 : 100).Band(hollow, HollowSharpness[i]).Gain(HollowGains[i]));
        }
        layers_.Add(sound.Shaped(.025f, seconds - .045f, .13f).Gain(stressed ? 1 : .65f).At(time_));
    }

    const Speaker& speaker_;
    const Line& line_;
    Layers layers_;
    float time_ = 0;
    float breath_ = 1; // the pitch falls with it
};

} // namespace

Recipes VoiceRecipes() {
    Recipes recipes;
    for (size_t i = 0; i < std::size(Speakers); ++i) {
        for (const Line& line : Lines) {
            // Each speaker has only two of the four phrases, so that not all of a squad say the same.
            for (const size_t phrase : {i, i + 1 + i / 4}) {
                recipes.push_back(Call(Speakers[i], line).Say(line.phrases[phrase % 4]));
            }
        }
    }
    return recipes;
}

} // namespace Olvex::Content::Sounds
