/*
 * Each Follow applies the entry for the selected language, or the original if there is none. For
 * alignments and layouts the original is read from the component at the first Follow and then
 * kept, so that later calls don't mistake a localized value for it. The original sprite is a field
 * instead.
 */
#include "framework/ui/localized/LocalizedLooks.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/canvas/text/Label.h"
#include "framework/ui/localized/Mirroring.h"

namespace Olvex::Framework {

void LocalizedTextAlignment::Follow() {
    auto* label = Find<Engine::Label>();
    if (!label) return;
    if (!default_) default_ = label->alignment();
    const TextAlignmentData* own = ForSelectedLanguage(alignments);
    label->setAlignment(own ? own->anchor : *default_);
}

// ---- LocalizedChildAlignmentLayoutGroup ----

void LocalizedChildAlignmentLayoutGroup::Follow() {
    auto* group = Find<Engine::LayoutGroup>();
    if (!group) return;
    if (!default_) default_ = group->childAlignment();
    const AlignmentData* own = ForSelectedLanguage(alignments);
    group->setChildAlignment(own ? own->childAlignment : *default_);
}

// ---- LocalizedImage ----

void LocalizedImage::Follow() {
    const ImageData* own = ForSelectedLanguage(images);
    if (auto* image = Find<Engine::Image>()) image->setSprite(own ? own->image : defaultImage);
}

// ---- LocalizedTransform ----

bool LocalizedTransform::isCompatible() const { return RtlTransform::IsCompatibleWithScreen(aspectRatios); }

void LocalizedTransform::Follow() {
    Engine::CanvasRect* rect = Engine::CanvasRect::Of(object());
    if (!rect) return;
    // Remembered before the aspect ratio is checked, so it is the layout from the first Follow
    // even if the screen becomes compatible later.
    if (!default_) default_.emplace().CopyFrom(*rect);
    // On other screens the layout stays as it is; it isn't set back to the original.
    if (!isCompatible()) return;
    const LocalizedTransformData* own = ForSelectedLanguage(positions);
    RectTransformData layout = own ? own->transform : *default_;
    layout.ApplyTo(*rect);
}

} // namespace Olvex::Framework
