/*
 * Turns the game's hues and fonts into styles for the developers' toolkit. The skin is built on
 * the first call and then shared, so a change to it shows wherever it is used, while a text or box
 * style is made afresh for each caller. Both paths take their fonts from FaceOf, which asks for
 * the English face.
 */
#include "content/showroom/ToolSkin.h"

#include "content/pictures/Hues.h"
#include "content/texts/Fonts.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

Ref<Font> FaceOf(TextStyle style) { return FontOf(style, Framework::Language::English).font; }

void Fill(DeveloperStyle& style, const Color& normal, const Color& hover, const Color& active, const Color& on) {
    style.normal.back = normal;
    style.hover.back = hover;
    style.active.back = active;
    style.on.back = on;
}

void FillSlider(DeveloperStyle& track, DeveloperStyle& thumb) {
    Fill(track, Hue::Ink, Hue::Ink, Hue::Ink, Hue::Ink);
    Fill(thumb, Hue::Line, Hue::Neutral, Hue::White, Hue::Line);
}

} // namespace

Ref<DeveloperSkin> ToolSkin() {
    static Ref<DeveloperSkin> shared;
    // Later calls leave here, so the set-up below runs once for as long as the reference holds.
    if (shared) return shared;
    shared = Assets::Create<DeveloperSkin>();
    DeveloperSkin& skin = *shared;
    for (DeveloperStyle* each :
         {&skin.box, &skin.label, &skin.button, &skin.toggle, &skin.textField, &skin.textArea, &skin.window}) {
        each->font = FaceOf(TextStyle::Body);
        each->fontSize = 17;
    }
    Fill(skin.box, Hue::Panel, Hue::Panel, Hue::Panel, Hue::Panel);
    for (DeveloperStyle* each : {&skin.button, &skin.toggle}) {
        // Active and on share one hue, so a toggle that is on looks like a button that is being
        // pressed.
        Fill(*each, Hue::Raised, Hue::Line, Hue::Plain, Hue::Plain);
        each->padding = {10, 10, 2, 2};
    }
    for (DeveloperStyle* each : {&skin.textField, &skin.textArea}) {
        Fill(*each, Hue::Ink, Hue::Ink, Hue::Night, Hue::Night);
        each->padding = {10, 10, 4, 4};
    }
    const Color back = Hue::Night.withAlpha(0.97f);
    // The four states are alike, so a window keeps its colour when the pointer passes over it.
    Fill(skin.window, back, back, back, back);
    skin.window.normal.text = Hue::Go;
    FillSlider(skin.horizontalSlider, skin.horizontalSliderThumb);
    FillSlider(skin.verticalSlider, skin.verticalSliderThumb);
    FillSlider(skin.horizontalScrollbar, skin.horizontalScrollbarThumb);
    FillSlider(skin.verticalScrollbar, skin.verticalScrollbarThumb);
    return shared;
}

std::shared_ptr<DeveloperStyle> ToolStyle(ToolText text) {
    static constexpr struct {
        TextStyle face;
        int size;
        Color color;
    } looks[] = {{TextStyle::Title, 34, Hue::White},
                 {TextStyle::Title, 19, Hue::Go},
                 {TextStyle::Body, 17, Hue::White},
                 {TextStyle::Body, 17, Hue::Muted}};
    // The enum's value is the index, so the rows of looks must stand in the order of ToolText:
    // Heading has the value 1 and gets the title face at size 19.
    const auto& look = looks[static_cast<size_t>(text)];
    const auto style = std::make_shared<DeveloperStyle>();
    style->font = FaceOf(look.face);
    style->fontSize = look.size;
    style->alignment = Alignment::MiddleLeft;
    style->normal.text = look.color;
    return style;
}

std::shared_ptr<DeveloperStyle> ToolStyle(const Color& back) {
    // The Plain style is a new object on each call, so the changes below touch no other text.
    auto style = ToolStyle(ToolText::Plain);
    style->alignment = Alignment::MiddleCenter;
    style->normal.back = back;
    return style;
}

} // namespace Olvex::Content
