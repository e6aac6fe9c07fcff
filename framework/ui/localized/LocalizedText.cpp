/*
 * Sets up a label for the selected language. UpdateText does the work and gets its text and font
 * from the virtual GetText and GetFont, which read either the dictionaries or the component's own
 * entries. The font is applied before the text, so WordWrap is given a label that already has it.
 */
#include "framework/ui/localized/LocalizedText.h"

#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/picture/Display.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/localized/Following.h"

namespace Olvex::Framework {

using Engine::Label;

namespace {

constexpr int MinFontSize = 4;

void ApplyFont(Label& label, const Localization::FontData& font) {
    label.setFont(font.font);
    label.setLineSpacing(font.lineSpacing);
    label.setMaxFontSize(font.maxFontSize);
    label.setMinFontSize(MinFontSize);
    if (label.bestFit()) return;
    const Engine::Rect screen = Engine::Display::area();
    // The size grows with the screen: a scale of 0.25 at 1920 x 1080 gives 0.25 * 3000 * 0.1 = 75,
    // which is then limited by maxFontSize.
    const int size = Engine::Round::Down(font.scale * (screen.width + screen.height) * 0.1f);
    label.setFontSize(Engine::Math::Clamp(size, MinFontSize, font.maxFontSize));
}

// Relies on Alignment having three values per row, from left to right. Value 4 is in row 1 and
// becomes 3 on the left or 5 on the right, so the vertical alignment is kept.
void AlignToSide(Label& label, bool right) {
    constexpr int Columns = 3;
    const int row = static_cast<int>(label.alignment()) / Columns;
    label.setAlignment(static_cast<Engine::Alignment>(row * Columns + (right ? Columns - 1 : 0)));
}

} // namespace

void LocalizedLabel::UpdateText() {
    Label* label = Find<Label>();
    if (!label) return;
    const bool rightToLeft = Localization::isRightToLeft();
    if (const Localization::FontData* font = GetFont()) ApplyFont(*label, *font);
    if (hasText()) {
        label->setText(wordWrap && rightToLeft ? Persian::WordWrap(GetText(), Engine::Ref(label)) : GetText());
    }
    // Right is chosen for Rtl in a right-to-left language and for InverseRtl in the others; the
    // remaining two cases give left.
    if (mode != RtlMode::None) AlignToSide(*label, rightToLeft == (mode == RtlMode::Rtl));
}

// ---- LocalizedText ----

const Localization::FontData* LocalizedText::GetFont() const {
    if (fontId < 0) return nullptr;
    const Localization::FontData* font = Localization::GetFont(fontId);
    return font ? font : Localization::GetFont(fontName);
}

void LocalizedText::UpdateAll() { ForEachRunning<LocalizedText>(&LocalizedText::UpdateText); }

void LocalizedText::Enabled() {
    Localization::SetFollower(Localization::Follower::LocalizedText, &UpdateAll);
    LocalizedLabel::Enabled();
}

// ---- IndependentLocalizedText ----

const IndependentLocalizedText::LocalizedData* IndependentLocalizedText::selected() const {
    if (const LocalizedData* own = ForSelectedLanguage(locals)) return own;
    return locals.empty() ? nullptr : &locals.front();
}

// Without entries the text is empty, and UpdateText still sets it, because hasText isn't
// overridden here.
std::string IndependentLocalizedText::GetText() const { return selected() ? selected()->text : ""; }

const Localization::FontData* IndependentLocalizedText::GetFont() const {
    const LocalizedData* local = selected();
    // Points into `locals`, so it is valid only until that list changes.
    return local && local->font ? &*local->font : nullptr;
}

void IndependentLocalizedText::UpdateAll() {
    ForEachRunning<IndependentLocalizedText>(&IndependentLocalizedText::UpdateText);
}

} // namespace Olvex::Framework
