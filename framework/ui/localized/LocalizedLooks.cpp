#include "framework/ui/localized/LocalizedLooks.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/canvas/text/Label.h"
#include "framework/ui/localized/Following.h"
#include "framework/ui/localized/Mirroring.h"

namespace Olvex::Framework {

using Follower = Localization::Follower;

void LocalizedTextAlignment::Apply() {
    auto* label = Find<Engine::Label>();
    if (!label) return;
    if (!default_) default_ = label->alignment();
    const TextAlignmentData* own = ForSelectedLanguage(alignments);
    label->setAlignment(own ? own->anchor : *default_);
}

void LocalizedTextAlignment::UpdateAll() { ForEachRunning<LocalizedTextAlignment>(&LocalizedTextAlignment::Apply); }

void LocalizedTextAlignment::Enabled() {
    Localization::SetFollower(Follower::LocalizedTextAlignment, &UpdateAll);
    Apply();
}

// ---- LocalizedChildAlignmentLayoutGroup ----

void LocalizedChildAlignmentLayoutGroup::Apply() {
    auto* group = Find<Engine::LayoutGroup>();
    if (!group) return;
    if (!default_) default_ = group->childAlignment();
    const AlignmentData* own = ForSelectedLanguage(alignments);
    group->setChildAlignment(own ? own->childAlignment : *default_);
}

void LocalizedChildAlignmentLayoutGroup::UpdateAll() {
    ForEachRunning<LocalizedChildAlignmentLayoutGroup>(&LocalizedChildAlignmentLayoutGroup::Apply);
}

void LocalizedChildAlignmentLayoutGroup::Enabled() {
    Localization::SetFollower(Follower::LocalizedChildAlignmentLayoutGroup, &UpdateAll);
    Apply();
}

// ---- LocalizedImage ----

void LocalizedImage::Apply() {
    const ImageData* own = ForSelectedLanguage(images);
    if (auto* image = Find<Engine::Image>()) image->setSprite(own ? own->image : defaultImage);
}

void LocalizedImage::UpdateAll() { ForEachRunning<LocalizedImage>(&LocalizedImage::Apply); }

void LocalizedImage::Enabled() {
    Localization::SetFollower(Follower::LocalizedImage, &UpdateAll);
    Apply();
}

// ---- LocalizedTransform ----

bool LocalizedTransform::isCompatible() const { return RtlTransform::IsCompatibleWithScreen(aspectRatios); }

void LocalizedTransform::Apply() {
    Engine::CanvasRect* rect = Engine::CanvasRect::Of(object());
    if (!rect) return;
    if (!default_) default_.emplace().CopyFrom(*rect);
    if (!isCompatible()) return;
    const LocalizedTransformData* own = ForSelectedLanguage(positions);
    RectTransformData layout = own ? own->transform : *default_;
    layout.ApplyTo(*rect);
}

void LocalizedTransform::UpdateAll() { ForEachRunning<LocalizedTransform>(&LocalizedTransform::Apply); }

void LocalizedTransform::Enabled() {
    Localization::SetFollower(Follower::LocalizedTransform, &UpdateAll);
    Apply();
}

} // namespace Olvex::Framework
