/*
 * Shows the text of one label in another, converted for display, and tells a text field where its
 * caret can stand. UpdateText converts the text of `source` and hides that label; FrameStep
 * repeats this when the text differs from sourceText_. The caret methods rely on sourceText_, and
 * CaretPlaces also on what `converted` shows, so both must come from the same update.
 */
#include "framework/text/persian/PersianText.h"

#include "engine/canvas/text/Label.h"
#include "engine/text/Text.h"
#include "framework/text/persian/Characters.h"
#include "framework/text/persian/Persian.h"
#include "framework/text/persian/PersianTextConverter.h"

namespace Olvex::Framework {

void PersianText::Enabled() { UpdateText(); }

void PersianText::FrameStep() {
    if (source && source->text() != sourceText_) UpdateText();
}

void PersianText::UpdateText() {
    if (!source || !converted) return;
    sourceText_ = source->text();
    converted->setText(Persian::ConvertTyped(sourceText_, wordWrap));

    Engine::Color color = source->color();
    // The last update left `source` with alpha 0, so the visible copy needs its alpha set again.
    // The other channels stay in `source` for the next update.
    color.a = 1;
    converted->setColor(color);
    color.a = 0;
    source->setColor(color);
}

std::string PersianText::Read() {
    UpdateText();
    return std::string(Engine::Trim(converted->text()));
}

bool PersianText::isRightToLeft() const { return Persian::HasLetters(sourceText_); }

// The caret's x before the text and after each letter. A letter that is read from right to left ends at its left side.
std::vector<float> PersianText::CaretPlaces() const {
    using Direction = PersianTextConverter::Direction;
    const Engine::TextBlock& block = converted->block();
    const std::u32string text = ToCharacters(sourceText_);
    struct Sides {
        float before;
        float after;
    };
    std::vector<std::optional<Sides>> sides(text.size()); // none for letters that became part of a ligature
    size_t shownAt = 0;                                   // in bytes: several letters may be drawn as one sign
    const auto note = [&](size_t at, bool rightToLeft) {
        // Finds the last drawn character that starts at or before shownAt. shownAt moves on even
        // if there is none, or later letters would get wrong places.
        const auto next = std::ranges::upper_bound(block.characters(), shownAt, {}, &Engine::TextBlock::Character::at);
        shownAt = Engine::CharacterAfter(converted->text(), shownAt);
        if (next == block.characters().begin()) return;
        const Engine::TextBlock::Character& shown = *std::prev(next);
        const float right = shown.x + shown.advance * static_cast<float>(converted->shownSize());
        sides[at] = rightToLeft ? Sides{right, shown.x} : Sides{shown.x, right};
    };
    if (isRightToLeft()) {
        const auto arranged = Persian::converter().Arrange(text);
        for (size_t i = 0; i < arranged.size(); ++i) {
            const auto& [source, form, at, direction, letter] = arranged[i];
            // Indexes that rise from left to right, such as 3 and then 4, show a part that is read
            // in that direction, so a sign there ends at its right side.
            const bool followsAtRight = i > 0 && at == arranged[i - 1].at + 1;
            note(at, direction == Direction::RightToLeft || (direction == Direction::Sign && !followsAtRight));
        }
    } else {
        for (size_t i = 0; i < text.size(); ++i) note(i, false);
    }

    const auto first = std::ranges::find_if(sides, [](const auto& each) { return each.has_value(); });
    std::vector<float> places{first == sides.end() ? block.CaretPlace(0).x : (*first)->before};
    // A letter without sides repeats the place before it, so three letters still give four places.
    for (const std::optional<Sides>& each : sides) places.push_back(each ? each->after : places.back());
    return places;
}

} // namespace Olvex::Framework
