/*
 * Cycles through pictures of the units in a category by fading one out, swapping the sprite and
 * fading the next in. UnitCatImageAnimation sets the pace and calls Change on one image after
 * another, while each image finishes its own fade in FrameStep.
 */
#include "game/menus/tutorials/UnitCatImage.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Fading;

namespace {

constexpr float UnseenTime = 0.1f; // seconds between two units

} // namespace

void UnitCatImage::Created() {
    auto& fading = object().Need<Fading>();
    fading.uiElement = &object().Need<Image>();
    fading.FullyVisible();
}

void UnitCatImage::Started() {
    for (const Ref<Entity>& entity : Units::instance()->GetEntities()) {
        auto* unit = dynamic_cast<UnitEntity*>(entity.get());
        if (unit && unit->category == type && unit->object().activeInTree()) entities_.emplace_back(unit);
    }
    if (!entities_.empty()) ShowUnit();
}

void UnitCatImage::Change(float duration) {
    if (entities_.empty()) return;
    auto& fading = object().Need<Fading>();
    fading.fadeInTime = fading.fadeOutTime = duration;
    fading.FadeToZero(false);
    // The sprite may change only when the old one is invisible. A fade of 1 second puts the swap
    // at 1.1 seconds.
    swap_.Begin(duration + UnseenTime);
}

void UnitCatImage::FrameStep() {
    if (!swap_.isEnabledAndOver()) return;
    swap_.End();
    // The list can't be empty here, because Change starts the watch only when there are units.
    // After the last unit the first one follows.
    index_ = (index_ + 1) % entities_.size();
    ShowUnit();
    object().Need<Fading>().FadeToOne(false);
}

void UnitCatImage::ShowUnit() { object().Need<Image>().setSprite(entities_[index_]->icon.Load()); }

void UnitCatImageAnimation::FrameStep() {
    if (images.empty() || !watch_.isEnabledAndOver()) return;
    watch_.Begin(interval);
    // One image changes per interval, so with three images each waits three intervals for its next
    // turn.
    images[next_++ % images.size()]->Change(fadeTime);
}

} // namespace Olvex::Game
