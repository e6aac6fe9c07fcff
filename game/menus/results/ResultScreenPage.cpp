#include "game/menus/results/ResultScreenPage.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/pages/Dialog.h"
#include "game/app/watches/ServerState.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/soldier/LootBox.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/presentation/sounds/MusicManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/MenuBackground.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

void ResultScreenPage::Started() {
    MenuPage::Started();
    tabs->selectedTabChanged.Add(this, &ResultScreenPage::OnSelectedTabChanged);
}

void ResultScreenPage::Show(bool wasInStack) {
    if (!wasInStack) allowBack_ = false;
    MenuPage::Show(wasInStack);
    MenuBackground::Set(MenuBackground::BackgroundType::None);
    // The loot box comes first; this page is shown again afterwards.
    if (!wasInStack && PrefsData::rewardLootBoxe()) return GameMainMenu::instance()->lootBoxes->Show();
    if (!std::exchange(showed_, true)) {
        Start(ShowTabs());
        buttons->setActive(false);
    }
    // The page can't be used before the player may leave it, even if it returns from behind the dialog for a new rank.
    // Another tab would stop ResultsXPBar, at whose end he may leave.
    group().setInteractable(allowBack_);
    OnSelectedTabChanged(); // if another page has interrupted the first opening, the buttons have to be shown here
    if (BattleManager::isDailyMission()) {
        btnEnemy->setActive(false);
        btnAccloads->setActive(false);
    }
    GameMainMenu::instance()->topBar->object().setActive(false);
}

Routine ResultScreenPage::ShowTabs() {
    if (!GameBoard::instance()->results.warcards.empty()) co_return gainedWarcard->setActive(true);
    co_await Seconds(1);
    tabs->setSelectedTab(0);
}

void ResultScreenPage::OnSelectedTabChanged() {
    if (group().interactable()) buttons->setActive(tabs->selectedTab() == 0 || tabs->selectedTab() == 1);
}

void ResultScreenPage::Hide(bool pushToStack, bool byDialog) {
    MenuPage::Hide(pushToStack, byDialog);
    if (pushToStack) return;
    BattleManager::ForgetGameMode();
    if (!byDialog) GameMainMenu::instance()->topBar->object().setActive(true);
    MusicManager::Menu();
}

bool ResultScreenPage::AllowBack() { return allowBack_ && !menu->topDialog() && MenuPage::AllowBack(); }

void ResultScreenPage::StartBattle() {
    if (ServerState::isServerBusy()) return GoOnTo(nullptr); // the main page says why there is no battle now
    if (Dogtags::instance()->count() < 1) {
        GoOnTo(dogtagsDialog);
    } else {
        GoOnTo(battlePage);
    }
}

void ResultScreenPage::GoOnTo(Ref<Framework::BasePage> next) {
    GameMainMenu::instance()->Start(LeaveFor(std::move(next)));
}

// Waits for the dialogs. Back() would only close a dialog that lies over this page, and this page would stay open.
Routine ResultScreenPage::LeaveFor(Ref<Framework::BasePage> next) {
    const Ref<GameMainMenu> menu = GameMainMenu::instance();
    while (menu->topDialog()) co_await NextFrame();
    if (menu->topPage() == menu->results.get()) {
        menu->results->AllowPlayerBack();
        menu->Back();
    }
    menu->Show(next.get());
}

// ---- ResultsTabButton ----

void ResultsTabButton::Started() { selectedOffset->OutNow(); }

void ResultsTabButton::SetState(bool selected) {
    TabButton::SetState(selected);
    if (selected) {
        selectedOffset->In();
    } else {
        selectedOffset->Out();
    }
}

// ---- RankedBattleButton ----

void RankedBattleButton::Enabled() {
    Profile& profile = SaveGame::profile();
    lootbox->setText(NumberText::Format(Texts::NewLootboxFormat(), Convert(LootBoxState::battlesLeft())));
    turns->setEnabled(profile.isWinstreakEnable());
    winstreak->setText(NumberText::Format(Texts::WinstreakNumFormat(), Convert(profile.player()->winstreak()),
                                          Convert(profile.player()->absWinstreak())));

    const bool lapses = !SubscriptionCardEntity::isWorkEnable();
    timer->object().setActive(lapses);
    if (lapses) timer->setElapsedTime(profile.winstreakTimeLeft());
    object().setActive(profile.isWinstreakEnable() && BattleManager::gameMode == GameMode::RankedBattle);
}

void RankedBattleButton::FrameStep() {
    if (turns->targetIndex() != 0 || SaveGame::profile().isWinstreakEnable()) return;
    turns->setEnabled(false);
    setEnabled(false);
}

} // namespace Olvex::Game
