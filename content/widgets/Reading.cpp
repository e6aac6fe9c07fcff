/*
 * Flips positions, alignments, fillings, sliders, arrows and groups when the reading direction
 * changes, and sets fonts by language. A mirror remembers the direction it last applied and acts
 * only on a change, starting from the left-to-right layout that was built.
 */
#include "content/widgets/Reading.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/ui/layout/LayoutChildren.h"

using namespace Engine;
using Olvex::Framework::Localization;

namespace Olvex::Content::Widgets {

namespace {

// Swaps and negates the horizontal values: anchors at 0 with offsets from 12 to 60 become anchors
// at 1 with offsets from -60 to -12. A second call restores the first place.
void MoveToOtherSide(CanvasRect& rect) {
    const Vector2 anchorMin = rect.anchorMin(), anchorMax = rect.anchorMax();
    const Vector2 offsetMin = rect.offsetMin(), offsetMax = rect.offsetMax();
    rect.Set({1 - anchorMax.x, anchorMin.y}, {1 - anchorMin.x, anchorMax.y}, {-offsetMax.x, offsetMin.y},
             {-offsetMin.x, offsetMax.y});
}

Alignment Opposite(Alignment alignment) {
    // Needs the values to come in threes with the centre in the middle: 3 becomes 5, 5 becomes 3,
    // and 4 stays.
    const int number = static_cast<int>(alignment);
    return static_cast<Alignment>(number + 2 - 2 * (number % 3));
}

} // namespace

bool ReadsBackwards(const Object& object) { return Localization::isRightToLeft() && !object.FindAbove<KeepsSides>(); }

void Mirror::Add(Object& object, Of what) {
    object.Add<Mirror>([=](Mirror& mirror) { mirror.what_ = what; });
}

void Mirror::Follow() {
    const bool backwards = ReadsBackwards(object());
    // TurnRound flips some properties relative to their present value, so calling it again without
    // a change would undo the mirroring. turned_ already has its new value by then, as the slider
    // and the arrow read it.
    if (std::exchange(turned_, backwards) != backwards) TurnRound();
}

void Mirror::TurnRound() {
    switch (what_) {
        case Of::Place:
            return MoveToOtherSide(object().Need<CanvasRect>());
        case Of::Alignment: {
            auto& label = object().Need<Label>();
            return label.setAlignment(Opposite(label.alignment()));
        }
        case Of::Fill: {
            using enum Image::FillOrigin;
            auto& image = object().Need<Image>();
            return image.setFillOrigin(image.fillOrigin() == Left ? Right : Left);
        }
        case Of::Slider:
            return object().Need<Slider>().setDirection(turned_ ? Slider::Direction::Left : Slider::Direction::Right);
        case Of::Arrow:
            return place().setLocalScale({turned_ ? -1.0f : 1.0f, 1, 1});
        case Of::Group:
            return object().Need<Turnable>().TurnRound();
    }
}

void Lettering::Follow() { object().Need<Label>().setFont(FontOf(style, Localization::selectedLanguage()).font); }

void Turnable::MirrorChildren(const Object& group) { Framework::ForEachLaidOut(group, true, MoveToOtherSide); }

} // namespace Olvex::Content::Widgets
