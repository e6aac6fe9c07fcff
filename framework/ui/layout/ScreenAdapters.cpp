/*
 * Turns the screen's size into font sizes, paddings, spacings and lengths, and writes them to
 * components on the same object or to a referenced rect. Created checks that the needed component
 * or target exists. Follow then reads the current screen area, computes the value and sets it,
 * without keeping a result between calls. FrameStep calls Follow when a public factor differs from
 * the one last seen, and in some adapters also when the screen's size changes.
 */
#include "framework/ui/layout/ScreenAdapters.h"

#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/layout/GridGroup.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LineGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/picture/Display.h"
#include "framework/ui/lists/SequentialLayoutGroup.h"

namespace Olvex::Framework {

using Engine::Vector2;

namespace {

// Needed selects the component to look for, while the text only names it in the error message, so
// the two must be kept in step by hand.
template <class Needed>
void Require(const Engine::Component& adapter, const char* needed) {
    if (!adapter.Find<Needed>()) throw Engine::MissingComponent(adapter.type().name() + " needs a " + needed);
}

} // namespace

void ScreenAdapter::FrameStep() {
    const std::array factors{screenFactor, screenWidthFactor, screenHeightFactor};
    // The exchange stores the current factors and returns the previous ones. These start as zeros,
    // so the first frame calls Follow unless all three factors are 0.
    const bool retuned = std::exchange(seenFactors_, factors) != factors;
    if (SeesNewScreen() || retuned) Follow();
}

// With the default factors and a screen of 1920 x 1080, this gives 0.2 * (1920 + 1080) * 0.1 = 60.
float ScreenAdapter::length(float scale) const {
    const Engine::Rect screen = Engine::Display::area();
    return screenFactor * scale * (screenWidthFactor * screen.width + screenHeightFactor * screen.height) * 0.1f;
}

// The same defaults give x = 38.4 and y = 21.6 on 1920 x 1080. The two add up to length().
Vector2 ScreenAdapter::lengths() const {
    const Engine::Rect screen = Engine::Display::area();
    return {screenFactor * screenWidthFactor * screen.width * 0.1f,
            screenFactor * screenHeightFactor * screen.height * 0.1f};
}

// ---- DynamicTextFontSize ----

void DynamicTextFontSize::Created() { Require<Engine::Label>(*this, "Label"); }

void DynamicTextFontSize::Follow() {
    auto* label = Find<Engine::Label>();
    if (!label) return;
    const LanguageOverride* own = ForSelectedLanguage(overrides);
    // Without an override for the language, the scale is 1.
    const float size = length(own ? own->scaleFactor : 1);
    // Clamping comes before rounding: a size of 2.5 becomes 4, and 60.7 becomes 60.
    label->setFontSize(Engine::Round::Down(Engine::Math::Clamp(size, MinFontSize, maxFontSize)));
}

// ---- DynamicLayoutGroupPadding ----

void DynamicLayoutGroupPadding::Created() { Require<Engine::LayoutGroup>(*this, "LayoutGroup"); }

void DynamicLayoutGroupPadding::Follow() {
    // Padding takes whole numbers, so 38.4 at the sides becomes 38 and 21.6 at the ends becomes
    // 22.
    const int sides = Engine::Round::HalfToEven(lengths().x);
    const int ends = Engine::Round::HalfToEven(lengths().y);
    if (auto* group = Find<Engine::LayoutGroup>()) group->setPadding({sides, sides, ends, ends});
}

// ---- DynamicLayoutGroupSpace ----

void DynamicLayoutGroupSpace::Created() { Require<Engine::LayoutGroup>(*this, "LayoutGroup"); }

void DynamicLayoutGroupSpace::Follow() {
    // Only the kinds of group found here are changed. Another LayoutGroup passes the check in
    // Created but keeps its spacing.
    if (auto* line = Find<Engine::LineGroup>()) line->setSpacing(length());
    if (auto* grid = Find<Engine::GridGroup>()) grid->setSpacing(lengths());
    if (auto* sequence = Find<SequentialLayoutGroup>()) sequence->spacing = length();
}

// ---- DynamicPreferredSize ----

void DynamicPreferredSize::Created() { Require<Engine::LayoutElement>(*this, "LayoutElement"); }

void DynamicPreferredSize::FrameStep() {
    const std::array factors{screenWidthFactor, screenHeightFactor};
    // Both arrays start as zeros, so an adapter with the default factors doesn't call Follow from
    // here.
    if (std::exchange(seenFactors_, factors) != factors) Follow();
}

void DynamicPreferredSize::Follow() {
    auto* element = Find<Engine::LayoutElement>();
    if (!element) return;
    const Engine::Rect screen = Engine::Display::area();
    // Minimum and preferred size get the same value: a factor of 0.5 on a width of 1920 sets both
    // to 960. Setting a factor back to 0 leaves the last size in place.
    if (screenWidthFactor != 0) {
        element->setPreferredWidth(screenWidthFactor * screen.width);
        element->setMinWidth(screenWidthFactor * screen.width);
    }
    if (screenHeightFactor != 0) {
        element->setPreferredHeight(screenHeightFactor * screen.height);
        element->setMinHeight(screenHeightFactor * screen.height);
    }
}

// ---- DynamicItemHeight ----

void DynamicItemHeight::Created() {
    if (!target) throw Engine::MissingComponent("DynamicItemHeight needs a CanvasRect as its target");
}

void DynamicItemHeight::Follow() {
    if (target) target->setAnchoredSize({target->anchoredSize().x, length()});
}

// ---- DynamicHandleSize ----

void DynamicHandleSize::Created() { Require<Engine::Slider>(*this, "Slider"); }

void DynamicHandleSize::Follow() {
    const auto* slider = Find<Engine::Slider>();
    if (!slider || !slider->handle) return;
    // Starts from the present size, so that the handle keeps its size across the slider.
    Vector2 size = slider->handle->anchoredSize();
    (slider->axis() == Engine::Axis::Horizontal ? size.x : size.y) = length();
    slider->handle->setAnchoredSize(size);
}

} // namespace Olvex::Framework
