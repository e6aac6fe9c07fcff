/*
 * Switches elements between a left-to-right and a right-to-left appearance. The classes based on
 * RtlSwitch store the direction and show it in Apply, so other code can also choose it. The image
 * components and RtlArrange store nothing and ask Localization at each update.
 */
#include "framework/ui/localized/Mirroring.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"

namespace Olvex::Framework {

using Engine::Image;

void RtlSwitch::setIsRightToLeft(bool on) {
    // Applied even if the direction stays the same, so that changed ltr or rtl data can be shown
    // by setting it again.
    isRightToLeft_ = on;
    Apply();
}

void RtlSwitch::UpdateFromLocalization() { setIsRightToLeft(Localization::isRightToLeft()); }

void RtlSwitch::Follow() {
    if (!ignoreLocalization) UpdateFromLocalization();
}

// ---- RtlTransform ----

void RtlTransform::Apply() { (isRightToLeft() ? rtl : ltr).ApplyTo(object().Need<Engine::CanvasRect>()); }

// Mirrors the layout horizontally in its parent. Minimum and maximum swap roles, which keeps them
// in order: anchors 0 to 0.25 with offsets 10 and -20 become anchors 0.75 to 1 with offsets 20 and
// -10.
RectTransformData RtlTransform::CalcOtherSide(const RectTransformData& layout) {
    RectTransformData other = layout;
    other.anchorMin.x = 1 - layout.anchorMax.x;
    other.anchorMax.x = 1 - layout.anchorMin.x;
    other.pivot.x = 1 - layout.pivot.x;
    other.offsetMin.x = -layout.offsetMax.x;
    other.offsetMax.x = -layout.offsetMin.x;
    return other;
}

bool RtlTransform::IsCompatibleWithScreen(std::span<const float> aspectRatios) {
    const Engine::Camera* camera = Engine::Camera::Main();
    const Engine::Rect screen = Engine::Display::area();
    const float aspect = camera ? camera->aspect() : screen.width / screen.height;
    // An empty list fits no screen.
    return std::ranges::any_of(aspectRatios, [=](float each) { return IsSameAspect(each, aspect); });
}

// ---- RtlRotationScale ----

void RtlRotationScale::Apply() { (isRightToLeft() ? rtl : ltr).ApplyTo(place()); }

// ---- RtlSlider ----

void RtlSlider::Apply() {
    using enum Engine::Slider::Direction;
    object().Need<Engine::Slider>().setDirection(isRightToLeft() ? Left : Right);
}

// ---- RtlImage ----

void RtlImage::UpdateLocalization() {
    if (auto* image = Find<Image>()) image->setSprite(Localization::isRightToLeft() ? rtl : ltr);
}

// ---- RtlImageFill ----

void RtlImageFill::UpdateLocalization() {
    auto* image = Find<Image>();
    if (!image) return;
    image->setFillMethod(Image::FillMethod::Horizontal);
    image->setFillOrigin(Localization::isRightToLeft() ? Image::FillOrigin::Right : Image::FillOrigin::Left);
}

// ---- RtlArrange ----

void RtlArrange::UpdateTransformFromLocalization() {
    const auto& order = Localization::isRightToLeft() ? rtlChilds : ltrChilds;
    // Goes upwards, so that placing a child doesn't shift those already placed before it. An empty
    // entry is skipped, but the entries after it keep their numbers.
    for (size_t i = 0; i < order.size(); ++i) {
        if (order[i]) order[i]->setIndex(i);
    }
}

} // namespace Olvex::Framework
