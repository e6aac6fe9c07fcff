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

constexpr float LineHeight = 1.26f; // of all faces; Vazirmatn's own 1.56 would shrink fitted labels

// Of package.json, and of tools/packages.txt.
std::string Installed(const std::string& file) { return Assets::folder() + "/../node_modules/" + file; }
std::string OfTheSystem(const std::string& file) { return "/usr/share/fonts/truetype/" + file; }

std::string Vazirmatn(const std::string& weight) {
    return Installed("vazirmatn/fonts/ttf/Vazirmatn-" + weight + ".ttf");
}

// The first of the files, with the others and those of the remaining scripts as its fall-backs.
Ref<Font> MakeFace(std::vector<std::string> files, float ascent) {
    const Ref<Font> font = Font::FromFile(files.front());
    files.erase(files.begin());
    files.push_back(OfTheSystem("wqy/wqy-microhei.ttc"));
    files.push_back(OfTheSystem("lohit-devanagari/Lohit-Devanagari.ttf"));
    font->SetFallBacks(std::move(files));
    font->SetLine(ascent, LineHeight - ascent);
    return font;
}

Ref<Font> FaceOf(TextStyle style, Language language) {
    static const std::string russo = Installed("@expo-google-fonts/russo-one/400Regular/RussoOne_400Regular.ttf");
    static const std::string greek = OfTheSystem("dejavu/DejaVuSans.ttf"); // and Cyrillic
    static const std::string boldGreek = OfTheSystem("dejavu/DejaVuSans-Bold.ttf");
    static const Ref<Font> text = MakeFace({Vazirmatn("SemiBold"), greek}, 0.92f);
    static const Ref<Font> persianDisplay = MakeFace({Vazirmatn("Black"), boldGreek}, 0.92f);
    static const Ref<Font> display = MakeFace({russo, Vazirmatn("Black"), boldGreek}, 0.98f);
    if (style == TextStyle::Body) return text;
    return language == Language::Persian ? persianDisplay : display;
}

} // namespace

Localization::FontData FontOf(TextStyle style, Language language) {
    constexpr float tenthOfScreen = (1280 + 720) / 10.0f; // on which a text that isn't fitted has the style's size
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
