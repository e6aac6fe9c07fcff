/*
 * Presents one daily mission before its battle and its outcome afterwards. ShowDialog stores the
 * mission, from which the enemy list, the rewards and the goal text are filled; Play then hands
 * that same object to BattleManager and either loads the battle or opens the friends page. After
 * the battle the result panel reads the mission back from BattleManager, so both sides share one
 * object and one goal text.
 */
#include "game/menus/missions/DailyMissionDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

// An id without a unit leaves the icon as it is in the template, while the levels are still
// written.
void DailyMissionEnemyUnit::SetData(uint8_t unitId, int unitLevel, int abilityLevel) const {
    if (const UnitEntity* unit = Units::instance()->GetUnit(unitId)) icon->setSprite(IconHost::GetEnemyIcon(*unit));
    level->setText(Convert(unitLevel));
    abLevel->setText(abilityLevel < 1 ? "" : Convert(abilityLevel));
}

// Exactly zero shows `deactive`; a negative amount would hide both. Amounts up to 999 are written
// in full, and from 1000 on ConvertPrice formats them.
void DailyMissionRewardItem::SetData(int amount) const {
    active->setActive(amount > 0);
    deactive->setActive(amount == 0);
    count->setText(amount > 999 ? Framework::Format::ConvertPrice(amount) : Convert(amount));
}

// ---- DailyMissionDialog ----

void DailyMissionDialog::ShowDialog(std::shared_ptr<Mission> mission, int number, bool coop) {
    // Must come before mission_ is replaced, since Play starts whatever mission_ holds at that
    // moment.
    if (isBusy()) return;
    mission_ = std::move(mission);
    coop_ = coop;
    ListEnemies();
    xp->SetData(mission_->xpReward());
    cash->SetData(mission_->cashReward());
    gold->SetData(mission_->goldReward());
    heroic->SetData(0);
    gold->object().setActive(mission_->goldReward() > 0);
    heroic->object().setActive(mission_->goldReward() == 0);
    FadeDialog::ShowDialog(TextFormat::InReadingOrder(Texts::DailyMission(), Convert(number)),
                           GetDescription(*mission_));
}

void DailyMissionDialog::ListEnemies() const {
    for (Object* old : enemyContent->children()) old->Destroy();
    const Mission& mission = *mission_;
    // The three lists are read in parallel, so the shortest one sets the number of rows: with 4
    // units, 4 levels and 3 ability levels, 3 enemies are listed and no index runs past an end.
    const size_t count = std::min({mission.units().size(), mission.unitLevels().size(), mission.unitAbLevels().size()});
    for (size_t i = 0; i < count; ++i) {
        enemyPrefab->Copy(*enemyContent)
            .Need<DailyMissionEnemyUnit>()
            .SetData(mission.units()[i], mission.unitLevels()[i], mission.unitAbLevels()[i]);
    }
}

void DailyMissionDialog::Play() {
    BattleManager::SetGameMode(mission_, coop_);
    SceneLoader::setBattleScene(mission_->scene());
    // Only a solo mission loads the battle at once. The flag keeps DailyMissionsPage from closing
    // this dialog and renewing the missions while the scene loads.
    isStarting_ = !coop_;
    if (isStarting_) return SceneLoader::instance()->Load("Loading");
    Close(Framework::DialogResult::OK);
    menu->Show(playWithFriends.get());
}

std::string DailyMissionDialog::GetDescription(const Mission& mission) {
    constexpr const char* Highlight = "00A7FF";
    const std::string time = Framework::Format::TimeShort(TimeSpan::FromSeconds(mission.duration()));
    switch (mission.battleType()) {
        case DailyMissionBattleType::EliminateUnits:
            return NumberText::Format(Texts::DMEliminateUnitsFormat(), Highlight, Convert(mission.unitCount()), time);
        case DailyMissionBattleType::SurviveDuration:
            return NumberText::Format(Texts::DMSurviveDurationFormat(), Highlight, time);
        case DailyMissionBattleType::SurviveWaves:
            // The number of waves is fixed here, 3 without a boss and 2 with one; it isn't read
            // from the mission.
            return NumberText::Format(Texts::DMSurviveWavesFormat(), Highlight, Convert(3));
        case DailyMissionBattleType::SurviveWavesAndBoss:
            return NumberText::Format(Texts::DMSurviveWavesBossFormat(), Highlight, Convert(2));
    }
    return {};
}

// ---- DailyMissionResultInfo ----

void DailyMissionResultInfo::Enabled() {
    if (!BattleManager::dailyMission) return;
    const DailyMissionData::Mission& mission = *BattleManager::dailyMission;
    // Only Played counts as won. Paying turns Played into Finished, so this has to be read before
    // the payment, or a won mission would be shown as failed.
    const bool isWon = mission.state() == DailyMissionState::Played;
    const auto& heroic = SaveGame::profile().dailyMissions.heroicMissions();
    // Compares pointers, not contents: the mission must be the very object in the heroic list.
    const bool isHeroic = std::ranges::count(heroic, BattleManager::dailyMission) > 0;
    title->setText(isHeroic ? Texts::Heroic() + " " + Texts::DailyMission() : Texts::DailyMission());
    result->setText(isWon ? Texts::Completed2() : Texts::Failed());
    completedIcon->setActive(isWon);
    failedIcon->setActive(!isWon);
    description->setText(DailyMissionDialog::GetDescription(mission));
    headSkull2->setActive(BattleManager::gameMode == GameMode::CoopDaily);
}

} // namespace Olvex::Game
