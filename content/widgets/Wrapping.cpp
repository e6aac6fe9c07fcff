#include "content/widgets/Wrapping.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

using namespace Engine;
using Olvex::Framework::Localization;
using Olvex::Framework::Persian;

namespace Olvex::Content::Widgets {

void Wrapping::Arrange(Axis) {
    auto& label = object().Need<Label>();
    if (label.text() != shown_) written_ = label.text();
    // In a language that is read from left to right, a sentence of the game may contain a Persian name, but isn't
    // Persian itself. Only what players have typed (labels without tags) may be Persian there.
    const bool isPersian =
        Persian::HasLetters(written_) && (Localization::isRightToLeft() || (!label.tags() && !holdsSentences));
    shown_ = isPersian ? Wrap(label) : written_;
    label.setWraps(!isPersian);
    label.setText(shown_);
}

// Breaks the text for the largest font size at which all lines fit. The label then chooses the same size by itself.
std::string Wrapping::Wrap(const Label& label) const {
    const Ref<Font> font = label.font() ? label.font() : Font::Default();
    const Vector2 box = rect().size();
    const int smallest = label.bestFit() ? label.minFontSize() : label.fontSize();
    for (int size = label.bestFit() ? label.maxFontSize() : smallest;; --size) {
        const std::string lines = Persian::WordWrap(written_, box.x, font, size, label.fontStyle());
        const auto breaks = static_cast<float>(std::ranges::count(lines, '\n'));
        const float height = font->ascent() + font->descent() + breaks * font->lineHeight() * label.lineSpacing();
        if (size <= smallest || height * static_cast<float>(size) <= box.y) return lines;
    }
}

} // namespace Olvex::Content::Widgets
