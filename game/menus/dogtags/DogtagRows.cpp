/*
 * Keeps rows of dogtag icons in step with a counter and plays an animation over the icon that is
 * spent. Enabling the row, a changed count and a changed VIP state all lead to ShowCount, which
 * reads the counter and hands the number to the virtual SetCount. The order of the icons carries
 * the meaning: an icon's index decides its position, whether it is lit at a given count, and which
 * one Use breaks.
 */
#include "game/menus/dogtags/DogtagRows.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/UserVolume.h"
#include "framework/ui/RectTransformData.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Engine;

void DogTagUI::SetEnable(bool enabled) { object().Need<Image>().setColor(enabled ? enableColor : disableColor); }

// ---- DogtagBreakAnimation ----

void DogtagBreakAnimation::Show(const Color& color, const CanvasRect& tag) {
    // If the last animation is still playing, it goes back to its own parent first. Otherwise
    // savedParent_ would be overwritten with the root, and the tag's layout would be applied under
    // the wrong parent.
    if (savedParent_) Finish();
    for (const Ref<Image>& image : images) image->setColor(color);
    Framework::RectTransformData layout;
    layout.CopyFrom(tag);
    layout.ApplyTo(object().Need<CanvasRect>());
    object().setActive(true);

    savedParent_ = object().parent();
    object().setParent(root.get());
    object().MoveLast();
}

void DogtagBreakAnimation::PlaySound() {
    Framework::PlayOneShot(Find<SoundSource>(), breakSound, Framework::SoundCategory::FX);
}

void DogtagBreakAnimation::Finish() {
    if (savedParent_) object().setParent(savedParent_.get());
    savedParent_ = nullptr;
    object().setActive(false);
}

// ---- DogtagRow ----

void DogtagRow::Created() {
    animation->object().setActive(false);
    CollectTags();
}

void DogtagRow::CollectTags() {
    std::vector<DogTagUI*> tags = object().FindAllBelow<DogTagUI>(true);
    std::ranges::stable_sort(tags, {}, [](const DogTagUI* tag) { return tag->object().name; });
    tags_.assign(tags.begin(), tags.end());
}

void DogtagRow::Enabled() {
    if (tags_.empty()) CollectTags();
    for (size_t i = 0; i < tags_.size(); ++i) {
        auto& rect = tags_[i]->object().Need<CanvasRect>();
        // With the default sizes, the third icon (i = 2) starts at 0.04 and ends at 0.34 of the
        // row's width.
        const float start = offset * static_cast<float>(i);
        rect.setPivot({0, 0.5f});
        rect.Set({start, 0}, {start + width, 1});
    }
    ShowCount();
}

void DogtagRow::Started() {
    if (!GameDatabase::instance()) return;
    GameDatabase::instance()->entityCountChanged.Add(this, &DogtagRow::OnEntityCountChanged);
    GameEvents::vipStateChanged.Add(this, &DogtagRow::OnVIPStateChanged);
    ShowCount();
}

void DogtagRow::OnEntityCountChanged(Framework::Managers::Database&, int entityId) {
    if (entityId == counter()->id) ShowCount();
}

void DogtagRow::OnVIPStateChanged() {
    // A hidden row can skip this, as Enabled reads the count again.
    if (object().activeInTree()) ShowCount();
}

void DogtagRow::ShowCount() {
    if (counter()) SetCount(counter()->count());
}

void DogtagRow::SetCount(int count) {
    for (int i = 0; const Ref<DogTagUI>& tag : tags_) tag->SetEnable(i++ < count);
}

void DogtagRow::Use() {
    counter()->Use();
    // The count after spending is the index of the spent icon: going from 3 to 2 breaks tags_[2],
    // the third one.
    const DogTagUI& spent = *tags_.at(static_cast<size_t>(counter()->count()));
    animation->Show(spent.enableColor, spent.object().Need<CanvasRect>());
}

// ---- The two kinds of dogtags ----

void DogTagsUIPanel::Created() {
    instance_ = this;
    DogtagRow::Created();
}

DogtagCounter* DogTagsUIPanel::counter() const { return Dogtags::instance(); }

void DogTagsUIPanel::SetCount(int count) {
    constexpr size_t VIPTags = 2;
    DogtagRow::SetCount(count);
    const bool isVIP = SaveGame::profile().playerInfo()->vip().enable();
    // The maximum keeps the unsigned subtraction from wrapping around in a row of fewer than two
    // icons: one icon gives 2 - 2 = 0, seven give 7 - 2 = 5.
    for (size_t i = std::max(tags_.size(), VIPTags) - VIPTags; i < tags_.size(); ++i) {
        tags_[i]->object().setActive(isVIP);
    }
}

void InvasionDogTagsUIPanel::Created() {
    instance_ = this;
    DogtagRow::Created();
}

DogtagCounter* InvasionDogTagsUIPanel::counter() const { return InvasionDogtags::instance(); }

} // namespace Olvex::Game
