/*
 * Shows each achievement with its progress towards the next level, pays for levels that were
 * reached, and counts the rewards still waiting. AchievementsTab hands each item its entity; the
 * item draws itself from it, and again after each payment. The counter isn't told by the items: it
 * listens to upgrades in the database and asks all achievements anew.
 */
#include "game/menus/rewards/AchievementsTab.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/app/Analytics.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/achievements/AchievementEntity.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/menus/store/Till.h"
#include "game/widgets/icons/Icons.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Localization;
using Framework::Format::Convert;

void AchievementStar::SetEnable(bool enable) const {
    auto& image = object().Need<Image>();
    image.setMaterial(enable ? nullptr : disableMaterial);
    image.setColor(enable ? Color::White : disableColor);
}

// ---- One achievement ----

AchievementEntity* AchievementItem::entity() const { return entity_.get(); }

void AchievementItem::setEntity(AchievementEntity& entity) {
    entity_ = &entity;
    Rebuild();
}

void AchievementItem::Rebuild() const {
    if (!entity_) return;
    const int reached = entity_->upgrade().currentLevel();
    const bool isOpen = entity_->upgrade().canLevelUp();
    // The index stops at the last level, so a finished achievement still shows its last target.
    // With 3 levels, 0 to 2 reached choose the entry of that index, and 3 reached chooses entry 2
    // again. An achievement needs at least one level, or at() throws.
    const auto& [target, reward] =
        entity_->levels.at(std::min(static_cast<size_t>(reached), entity_->levels.size() - 1));
    // Progress beyond the target is cut: 12 of 10 shows as 10 / 10. When no level is left, the bar
    // is full whatever the count, which GetReward has set to zero.
    const int count = isOpen ? std::min(entity_->count(), target) : target;

    description->setText(NumberText::Format(Localization::GetText(entity_->descFormatKey(), Localization::ItemTexts),
                                            "00A7FF", entity_->GetDescName(target)));
    getRewardButton->setActive(entity_->canUpgrade());
    progressSection->setActive(!entity_->canUpgrade());
    progressText->setText(Convert(count) + " / " + Convert(target));
    progressFill->setFillAmount(static_cast<float>(count) / static_cast<float>(target));
    rewardSection->setActive(isOpen);
    rewardCount->setText(Convert(reward.count));
    rewardIcon->setCurrency(reward.currency);
    for (int i = 0; const Ref<AchievementStar>& star : stars) star->SetEnable(i++ < reached);
}

void AchievementItem::GetReward() {
    if (!entity_->canUpgrade()) return;
    if (const Price reward = entity_->reward(); reward.count > 0) Till::Reward(reward.currency, reward.count);
    // Counting starts afresh for the next level, so a surplus is dropped: 12 of 10 leaves 0, not
    // 2. The reward was read earlier, while the old level was still current.
    entity_->setCount(0);
    GameDatabase::instance()->Upgrade(entity_->upgrade(), {});
    Analytics::UnlockAchievement(entity_->achievementId, entity_->upgrade().currentLevel());
    Rebuild();
}

// ---- All achievements ----

void AchievementsTab::Enabled() {
    for (size_t i = 0; const Ref<AchievementEntity>& achievement : *Achievements::instance()) {
        // Items from an earlier activation are reused, and setEntity rebuilds them with current
        // numbers and texts. A copy is made only when the list is too short.
        if (i == items_.size()) {
            items_.emplace_back(&prefab->Copy(*contents).Need<AchievementItem>());
            items_.back()->object().name = achievement->object().name;
        }
        items_[i++]->setEntity(*achievement);
    }
}

void AchievementPassCount::Created() {
    GameDatabase::instance()->entityUpgraded.Add(this, &AchievementPassCount::OnUpgraded);
    // Some achievements are counted only when the menu has loaded.
    GameEvents::mainMenuLoaded.Add(this, &AchievementPassCount::Refresh);
    Framework::Localization::languageChanged().Add(this, &AchievementPassCount::Refresh);
}

void AchievementPassCount::Refresh() {
    const auto waiting = static_cast<int>(
        std::ranges::count_if(*Achievements::instance(), [](const auto& each) { return each->canUpgrade(); }));
    text->setText(Convert(waiting));
    badge->setActive(waiting > 0);
}

} // namespace Olvex::Game
