#include "content/texts/Fonts.h"

#include "engine/canvas/text/Font.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

using Framework::Language;
using Framework::Localization;

namespace {

struct Style {
    const char* name;
    int size;
};
constexpr Style Styles[] = {{"Body", 22}, {"Small", 20}, {"Value", 22}, {"Button", 26}, {"Title", 34}, {"Hero", 56}};

constexpr float LineHeight = 1.26f; // for all fonts; Vazirmatn's own value of 1.56 would make fitted texts smaller

// The fonts that package.json installs.
std::string Installed(const std::string& file) { return Assets::folder() + "/../node_modules/" + file; }
std::string Google(const std::string& name, const std::string& file) {
    return Installed("@expo-google-fonts/" + name + "/" + file + ".ttf");
}
std::string Vazirmatn(const std::string& weight) {
    return Installed("vazirmatn/fonts/ttf/Vazirmatn-" + weight + ".ttf");
}

// Chinese, Japanese and Korean share many characters, but write them differently. The file has a font for each
// language.
std::string EastAsian(const std::string& weight, Language language) {
    const int number = language == Language::Korean               ? 1
                       : language == Language::ChineseSimplified  ? 2
                       : language == Language::ChineseTraditional ? 3
                                                                  : 0;
    return "/usr/share/fonts/opentype/noto/NotoSansCJK-" + weight + ".ttc#" + std::to_string(number);
}

// Persian texts are stored with Arabic letters, digits and brackets. This maps them to the shapes that Persians use.
constexpr std::u32string_view PersianShapes =
    U"\u0660\u06F0\u0661\u06F1\u0662\u06F2\u0663\u06F3\u0664\u06F4"
    U"\u0665\u06F5\u0666\u06F6\u0667\u06F7\u0668\u06F8\u0669\u06F9"
    U"\uFED9\uFB8E\uFEDA\uFB8F\uFEDB\uFB90\uFEDC\uFB91" // kaf
    U"\uFD3E(\uFD3F)"
    U"\u066C\u2019"; // the sign between thousands, which Vazirmatn draws like a comma

// In Arabic the game writes all numbers with European digits, also those that players type.
constexpr std::u32string_view ArabicShapes = U"\u06600\u06611\u06622\u06633\u06644\u06655\u06666\u06677\u06688\u06699";

// What Persians have typed is drawn in their shapes in all languages but Arabic.
Script ScriptOf(Language language) {
    if (language == Language::Arabic) return {ArabicShapes};
    return {PersianShapes, language == Language::Persian ? U'\u06F0' : U'0'};
}

// Characters that the first font lacks are taken from the others in turn. All have a similar weight.
Ref<Font> FaceOf(TextStyle style, Language language) {
    const std::string russo = Google("russo-one", "400Regular/RussoOne_400Regular");
    const std::string manyScripts = Google("noto-sans", "900Black/NotoSans_900Black"); // for Greek and Hindi
    const std::string eastAsian = EastAsian("Bold", language);
    const Script script = ScriptOf(language);
    const auto make = [&](const std::string& first, const std::vector<std::string>& others, float ascent) {
        const Ref<Font> font = Font::FromFile(first, others, script);
        font->SetLine(ascent, LineHeight - ascent);
        return font;
    };
    if (style == TextStyle::Body) {
        const std::string others = Google("noto-sans", "600SemiBold/NotoSans_600SemiBold"); // also for Cyrillic
        return make(Vazirmatn("SemiBold"), {others, eastAsian}, 0.92f);
    }
    if (Framework::ReadsFromRightToLeft(language)) return make(Vazirmatn("Black"), {manyScripts, eastAsian}, 0.92f);
    return make(russo, {Vazirmatn("Black"), manyScripts, eastAsian}, 0.98f);
}

} // namespace

Localization::FontData FontOf(TextStyle style, Language language) {
    // On a screen of 1280 by 720, texts that aren't fitted to their box have the style's size. On others they scale
    // with it.
    constexpr float tenthOfScreen = (1280 + 720) / 10.0f;
    const auto [name, size] = Styles[static_cast<size_t>(style)];
    return {.name = name,
            .id = static_cast<int>(style),
            .font = FaceOf(style, language),
            .scale = (static_cast<float>(size) + 0.5f) / tenthOfScreen,
            .maxFontSize = size};
}

std::vector<Localization::FontData> FontsOf(Language language) {
    std::vector<Localization::FontData> fonts;
    for (size_t id = 0; id < std::size(Styles); ++id) fonts.push_back(FontOf(static_cast<TextStyle>(id), language));
    return fonts;
}

} // namespace Olvex::Content
