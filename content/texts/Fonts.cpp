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

// Of package.json, and of tools/packages.txt.
std::string Installed(const std::string& file) { return Assets::folder() + "/../node_modules/" + file; }
std::string OfTheSystem(const std::string& file) { return "/usr/share/fonts/truetype/" + file; }

std::string Vazirmatn(const std::string& weight) {
    return Installed("vazirmatn/fonts/ttf/Vazirmatn-" + weight + ".ttf");
}

// The first of the files, with the others and those of the remaining scripts as its fall-backs.
Ref<Font> MakeFace(std::vector<std::string> files) {
    const Ref<Font> font = Font::FromFile(files.front());
    files.erase(files.begin());
    for (const char* file :
         {"dejavu/DejaVuSans-Bold.ttf", "wqy/wqy-microhei.ttc", "lohit-devanagari/Lohit-Devanagari.ttf"}) {
        files.push_back(OfTheSystem(file));
    }
    font->SetFallBacks(std::move(files));
    font->SetLine(0.92f, 0.34f); // Vazirmatn's own line of 1.56 would shrink fitted labels
    return font;
}

Ref<Font> FaceOf(TextStyle style, Language language) {
    static const Ref<Font> text = MakeFace({Vazirmatn("SemiBold")});
    static const Ref<Font> persianDisplay = MakeFace({Vazirmatn("Black")});
    static const Ref<Font> display =
        MakeFace({Installed("@expo-google-fonts/russo-one/400Regular/RussoOne_400Regular.ttf"), Vazirmatn("Black")});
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
