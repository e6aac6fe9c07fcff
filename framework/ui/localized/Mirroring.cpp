#include "framework/ui/localized/Mirroring.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/ui/localized/Following.h"

namespace Olvex::Framework {

using Engine::Image;
using Follower = Localization::Follower;

void RtlSwitch::setIsRightToLeft(bool on) {
    isRightToLeft_ = on;
    Apply();
}

void RtlSwitch::UpdateFromLocalization() { setIsRightToLeft(Localization::isRightToLeft()); }

void RtlSwitch::Follow() {
    if (!ignoreLocalization) UpdateFromLocalization();
}

// ---- RtlTransform ----

void RtlTransform::Apply() { (isRightToLeft() ? rtl : ltr).ApplyTo(object().Need<Engine::CanvasRect>()); }
void RtlTransform::UpdateAll() { ForEachRunning<RtlTransform>(&RtlTransform::Follow); }

void RtlTransform::Enabled() {
    Localization::SetFollower(Follower::RtlTransform, &UpdateAll);
    RtlSwitch::Enabled();
}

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
    return std::ranges::any_of(aspectRatios, [=](float each) { return IsSameAspect(each, aspect); });
}

// ---- RtlRotationScale ----

void RtlRotationScale::Apply() { (isRightToLeft() ? rtl : ltr).ApplyTo(place()); }
void RtlRotationScale::UpdateAll() { ForEachRunning<RtlRotationScale>(&RtlRotationScale::Follow); }

void RtlRotationScale::Enabled() {
    Localization::SetFollower(Follower::RtlRotationScale, &UpdateAll);
    RtlSwitch::Enabled();
}

// ---- RtlSlider ----

void RtlSlider::Apply() {
    using enum Engine::Slider::Direction;
    object().Need<Engine::Slider>().setDirection(isRightToLeft() ? Left : Right);
}

void RtlSlider::UpdateAll() { ForEachRunning<RtlSlider>(&RtlSlider::Follow); }

void RtlSlider::Enabled() {
    Localization::SetFollower(Follower::RtlSlider, &UpdateAll);
    RtlSwitch::Enabled();
}

// ---- RtlImage ----

void RtlImage::UpdateLocalization() {
    if (auto* image = Find<Image>()) image->setSprite(Localization::isRightToLeft() ? rtl : ltr);
}

void RtlImage::UpdateAll() { ForEachActive<RtlImage>(&RtlImage::UpdateLocalization); }

void RtlImage::Enabled() {
    Localization::SetFollower(Follower::RtlImage, &UpdateAll);
    UpdateLocalization();
}

// ---- RtlImageFill ----

void RtlImageFill::UpdateLocalization() {
    auto* image = Find<Image>();
    if (!image) return;
    image->setFillMethod(Image::FillMethod::Horizontal);
    image->setFillOrigin(Localization::isRightToLeft() ? Image::FillOrigin::Right : Image::FillOrigin::Left);
}

void RtlImageFill::UpdateAll() { ForEachActive<RtlImageFill>(&RtlImageFill::UpdateLocalization); }

void RtlImageFill::Enabled() {
    Localization::SetFollower(Follower::RtlImageFill, &UpdateAll);
    UpdateLocalization();
}

// ---- RtlArrange ----

void RtlArrange::UpdateTransformFromLocalization() {
    const auto& order = Localization::isRightToLeft() ? rtlChilds : ltrChilds;
    for (size_t i = 0; i < order.size(); ++i) {
        if (order[i]) order[i]->setIndex(i);
    }
}

} // namespace Olvex::Framework
