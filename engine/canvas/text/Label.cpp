/*
 * Shows text in a rectangle and tells layout groups how much room it wants. Setters mark the
 * setting as unread, and the work is done when a result is asked for: ReadBlock parses the text,
 * block() breaks and places it for the present rectangle, and preferredSize() measures it. Both
 * break the same TextBlock, so measuring anew makes block() place it again.
 */
#include "engine/canvas/text/Label.h"

#include "engine/canvas/CanvasPen.h"

namespace Engine {

template <class Value>
void Label::Write(Value& field, const Value& value) {
    if (Replace(field, value)) SetAgain();
}

void Label::SetAgain() {
    // This flag is enough, as ReadBlock drops the placing and the measures when it reads again.
    setting_->read = false;
    NoteChange();
    NoteWishes();
}

void Label::setText(std::string_view text) {
    if (text_ == text) return;
    text_ = text;
    SetAgain();
}

void Label::setFont(const Ref<Font>& font) { Write(font_, font); }
void Label::setFontStyle(FontStyle style) { Write(fontStyle_, style); }
void Label::setFontSize(int size) { Write(fontSize_, size); }
void Label::setLineSpacing(float spacing) { Write(lineSpacing_, spacing); }
void Label::setAlignment(Alignment alignment) { Write(alignment_, alignment); }
void Label::setWraps(bool on) { Write(wraps_, on); }
void Label::setTags(bool on) { Write(tags_, on); }
void Label::setBestFit(bool on) { Write(bestFit_, on); }
void Label::setMinFontSize(int size) { Write(minFontSize_, size); }
void Label::setMaxFontSize(int size) { Write(maxFontSize_, size); }

const Font& Label::shownFont() const { return font_ ? *font_ : *Font::Default(); }

TextBlock& Label::ReadBlock() const {
    Setting& setting = *setting_;
    if (!setting.read) {
        setting.block.Read(text_, shownFont(), fontStyle_, tags_);
        setting.read = true;
        setting.placed = setting.measured = false;
    }
    return setting.block;
}

const TextBlock& Label::block() const {
    TextBlock& block = ReadBlock();
    Setting& setting = *setting_;
    const Rect area = rect().rect();
    if (setting.placed && setting.area == area) return block;

    // FitSize leaves the lines broken for the last size it tried, which needn't be the one it
    // returns, so Break has to follow.
    setting.size = bestFit_ ? FitSize(block, area.size()) : fontSize_;
    const auto size = static_cast<float>(setting.size);
    // The block works at font size 1: a width of 300 at size 20 is 15.
    block.Break(wraps_ ? area.width / size : Math::Infinity);
    block.Place(area, alignment_, size, lineSpacing_);
    setting.area = area;
    setting.placed = true;
    return block;
}

int Label::shownSize() const {
    block();
    return setting_->size;
}

// Searches by halving for the largest size that fits, taking it that below a fitting size all
// others fit too. If none fits, the smallest is returned untested.
int Label::FitSize(TextBlock& block, const Vector2& area) const {
    constexpr float hair = 0.01f; // a box that was made for the text, such as one in a row, may be rounded down
    const Vector2 room = area + Vector2(hair, hair);
    const auto fits = [&](int size) {
        const auto scale = static_cast<float>(size);
        const bool wide =
            wraps_ ? block.Break(area.x / scale) : block.Break(Math::Infinity) && block.width() * scale <= room.x;
        return wide && block.HeightOf(lineSpacing_) * scale <= room.y;
    };
    int low = std::max(minFontSize_, 1);
    int high = std::max(maxFontSize_, low);
    while (low < high) {
        // Rounds up: with low 10 and high 11, rounding down would try 10 for ever.
        const int middle = (low + high + 1) / 2;
        if (fits(middle)) {
            low = middle;
        } else {
            high = middle - 1;
        }
    }
    return low;
}

// Measures with fontSize_, even with best fit. Wrapped text takes its height from the present
// width, so the width has to be set before the height is asked for.
Vector2 Label::preferredSize() const {
    if (text_.empty()) return {};
    TextBlock& block = ReadBlock();
    Setting& setting = *setting_;
    const float width = wraps_ ? rect().width() : Math::Infinity;
    if (setting.measured && setting.measuredWidth == width) return setting.preferred;
    const auto size = static_cast<float>(fontSize_);
    block.Break(width / size);
    setting.preferred = {block.width() * size, block.HeightOf(lineSpacing_) * size};
    setting.measuredWidth = width;
    setting.measured = true;
    setting.placed = false;
    return setting.preferred;
}

LayoutWish Label::wish(Axis axis) const {
    const Vector2 size = preferredSize();
    return {0, axis == Axis::Horizontal ? size.x : size.y};
}

// block() comes first because it also determines the size that is passed on.
void Label::Draw(CanvasPen& pen) const {
    const TextBlock& block = this->block();
    pen.AddText(block, shownFont(), static_cast<float>(setting_->size), color());
}

} // namespace Engine
