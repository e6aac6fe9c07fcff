/*
 * Blends pivot, anchors and offsets of an element between two layouts, using the alpha of a Fading
 * as the position. In and Out merely start the fade; FrameStep follows it, while JumpTo places the
 * element at once. The overloads of UpdateTransform run in a chain: read the alpha, mirror the
 * layouts if needed, write the result.
 */
#include "framework/ui/motion/InOutTransform.h"

#include "engine/canvas/CanvasRect.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/localized/Following.h"
#include "framework/ui/localized/Mirroring.h"

namespace Olvex::Framework {

Fading* InOutTransform::fading() {
    if (!fading_) fading_ = Find<Fading>();
    return fading_.get();
}

void InOutTransform::In() {
    if (fading()) fading_->FadeToZero(false);
    additionalUpdate_ = true;
}

void InOutTransform::Out() {
    if (fading()) fading_->FadeToOne(false);
    additionalUpdate_ = true;
}

void InOutTransform::JumpTo(float value) {
    if (!fading()) return;
    // The start value is set as well, so that a Fading that starts later doesn't return to another
    // position.
    fading_->startValue = value;
    fading_->Reset(value);
    UpdateTransform();
}

void InOutTransform::UpdateTransform() {
    if (fading()) UpdateTransform(fading_->alpha());
}

void InOutTransform::UpdateTransform(float value) {
    // Checked on each update, so inData and outData stay unmirrored and a change of language needs
    // no conversion.
    if (!rtl || !Localization::isRightToLeft()) return UpdateTransform(inData, outData, value);
    UpdateTransform(RtlTransform::CalcOtherSide(inData), RtlTransform::CalcOtherSide(outData), value);
}

void InOutTransform::UpdateTransform(const RectTransformData& in, const RectTransformData& out, float value) {
    Engine::CanvasRect* rect = Engine::CanvasRect::Of(object());
    if (!rect) return;
    using Data = RectTransformData;
    const auto blend = [&](Engine::Vector2 Data::* field) {
        return Engine::Vector2::Lerp(in.*field, out.*field, value);
    };
    rect->setPivot(blend(&Data::pivot));
    rect->Set(blend(&Data::anchorMin), blend(&Data::anchorMax), blend(&Data::offsetMin), blend(&Data::offsetMax));
}

void InOutTransform::UpdateAll() { ForEachRunning<InOutTransform>(&InOutTransform::UpdateTransform); }

void InOutTransform::Enabled() {
    DynamicBehaviour::Enabled();
    Localization::SetFollower(Localization::Follower::InOutTransform, &UpdateAll);
    UpdateTransform();
    additionalUpdate_ = true;
}

void InOutTransform::FrameStep() {
    const bool moves = fading() && fading_->isFading();
    if (moves || additionalUpdate_) UpdateTransform();
    // Stays true for one frame after the last one with a running fade, so that the final alpha is
    // applied too.
    additionalUpdate_ = moves;
}

} // namespace Olvex::Framework
