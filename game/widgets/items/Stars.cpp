/*
 * Fills a layout group with copies of star and bar templates. Created finds the group and removes
 * the children that were there before, so SetCount has to come later; until then CheckCreated logs
 * an error and nothing changes. Both containers remember what they show and rebuild the row only
 * when that differs, while the fill of the bars is updated even without a rebuild.
 */
#include "game/widgets/items/Stars.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/ui/lists/SequentialLayoutGroup.h"
#include "game/database/army/Units.h"
#include "game/widgets/icons/IconHost.h"

using namespace Engine;
using Olvex::Framework::SequentialLayoutGroup;

namespace Olvex::Game {

namespace {

Object& AddCopy(SequentialLayoutGroup& row, const Object& prefab, float size) {
    Object& copy = prefab.Copy(row.object());
    row.Add(copy.Need<CanvasRect>(), size);
    return copy;
}

} // namespace

void OnOffStar::SetOn(bool on) {
    object().Need<Image>().setMaterial(on ? nullptr : IconHost::instance()->grayMaterial);
}

void StarRow::Created() {
    content_ = Find<SequentialLayoutGroup>();
    Framework::Utility::DestroyChildren(object());
}

bool StarRow::CheckCreated() {
    if (!content_) Log::Error("you must set count in start methods", this);
    return content_ != nullptr;
}

void StarRow::AddStar(bool on) { AddCopy(*content_, *starPrefab, starSize).Need<OnOffStar>().SetOn(on); }

void StarContainer::SetCount(int count) {
    if (!CheckCreated() || std::exchange(count_, count) == count) return;
    content_->ClearAndDestroy();
    for (int i = 0; i < count; ++i) AddStar(true);
}

void StarContainerWithBar::SetCount(int count, float progress) {
    if (!CheckCreated()) return;
    // With a MaxTier of 5, a count of 4 and a progress of 1 give five lit stars and no bar. A
    // count of 3 keeps the bar, which is then full.
    const bool complete = progress == 1 && count + 1 == Units::MaxTier;
    if (count != count_ || complete != isComplete_) {
        count_ = count;
        isComplete_ = complete;
        Rebuild();
    }
    for (const Ref<StarBar>& bar : bars_) bar->fill->setFillAmount(progress);
}

void StarContainerWithBar::Rebuild() {
    bars_.clear();
    content_->ClearAndDestroy();
    if (barContent) barContent->ClearAndDestroy();
    if (isComplete_) return AddStars(Units::MaxTier, true);

    AddStars(Units::MaxTier - count(), false);
    // If there is a separate row, this bar only keeps its place between the stars: its content is
    // hidden, and the visible bar goes into barContent.
    AddBar(*content_).content->setActive(!barContent);
    if (barContent) AddBar(*barContent);
    AddStars(count(), true);
}

void StarContainerWithBar::AddStars(int count, bool on) {
    for (int i = 0; i < count; ++i) {
        AddStar(on);
        // An empty child with the size of a star keeps the separate row in step with the stars.
        if (barContent) barContent->Add(barContent->object().MakeChild("Space").Add<CanvasRect>(), starSize);
    }
}

StarBar& StarContainerWithBar::AddBar(SequentialLayoutGroup& row) {
    return *bars_.emplace_back(&AddCopy(row, *barPrefab, barSize).Need<StarBar>());
}

} // namespace Olvex::Game
