/*
 * Runs the menu page from which a battle is started: it draws the player's portrait, announces new
 * ranks one after another, and ties the battle button to the state of the server. Show starts the
 * rank dialogs as a routine and Hide stops it when another page takes over, while
 * isShowingDialogs_ prevents a second run. StartBattle disables the button, and serverWasBusy_,
 * set by Show and FrameStep, decides when it is enabled again.
 */
#include "game/menus/shell/MainPage.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/time/Random.h"
#include "game/app/SceneLoader.h"
#include "game/app/watches/ServerState.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/menus/rewards/AssignmentsDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

UserData& Player() { return *SaveGame::profile().player(); }
int Rank() { return GameDatabase::instance()->rank(); }

} // namespace

void MainPage::Started() {
    ReloadIcon();
    GameEvents::RaiseMainMenuLoaded();
}

void MainPage::Show(bool wasInStack) {
    serverWasBusy_ = true; // makes the next frame refresh the battle button
    FadePage::Show(wasInStack);
    MenuObjectPreview::instance()->SetPath("");
    MenuObjectPreview::instance()->RemoveHeadOffset();
    if (wasInStack) GameMainMenu::instance()->topBar->object().setActive(true);
    // Until ReloadIcon has run once there is no outfit to compare with.
    if (shownOutfit_) CheckPlayerIcon();
    if (settings) settings->setInteractable(true);
    GameEvents::RaiseMenuMainPage();
    if (!wasInStack) loading->setActive(false);
    // While startUpPage still names another page, that one is about to open over this page, so no
    // rank dialogs begin.
    if (!isShowingDialogs_ && MainMenu::startUpPage == MainMenu::StartUpPage::Main) rankUps_ = Start(ShowRankUps());
}

void MainPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    if (settings) settings->setInteractable(false);
    // A dialog leaves the routine running, since ShowRankUps itself opens dialogs and waits for
    // them to close.
    if (byDialog) return;
    Stop(rankUps_);
    isShowingDialogs_ = false;
}

// ---- New ranks ----

Routine MainPage::ShowRankUps() {
    constexpr float Pause = 0.5f; // seconds between two dialogs
    isShowingDialogs_ = true;
    co_await NextFrame(); // the menu may still be busy going back
    co_await WaitUntilUncovered();
    // Zero counts as not yet recorded: at rank 7 it becomes 7, so the loop is skipped instead of
    // announcing seven ranks.
    if (Player().lastRankReward() == 0) Player().lastRankReward = static_cast<uint16_t>(Rank());

    // With 4 recorded at rank 6, the dialog shows 5 and then 6. The loop doesn't raise
    // lastRankReward itself, so that must happen before the next pass, or the same rank is shown
    // again.
    while (Player().lastRankReward() < Rank()) {
        co_await WaitUntilUncovered();
        rankUp->rank = Player().lastRankReward() + 1;
        rankUp->ShowDialog();
        co_await WaitUntilUncovered();
        co_await Seconds(Pause);
        // isShowingDialogs_ stays true here, until Hide clears it for another page.
        if (rankUp->itemSelected) co_return; // the next ranks are shown when the player returns
    }
    isShowingDialogs_ = false;
}

Routine MainPage::WaitUntilUncovered() {
    while (!GameMainMenu::instance()->isAtRestOn(this)) co_await NextFrame();
}

// ---- The portrait ----

MainPage::Outfit MainPage::OwnOutfit() {
    const UserData& player = Player();
    return {player.selectedCharacter(),  player.selectedHelmet(),     player.selectedAccessory(),
            player.selectedAccessory2(), player.selectedAccessory3(), player.primaryWeapon()};
}

void MainPage::ReloadIcon() {
    shownOutfit_ = OwnOutfit();
    playerIcon->SetData(SaveGame::profile().player());
}

void MainPage::CheckPlayerIcon() {
    // Without an icon the portrait is reloaded even if the outfit is unchanged.
    const bool wasDropped = !SaveGame::profile().player()->GetIcon(0);
    if (wasDropped || shownOutfit_ != OwnOutfit()) ReloadIcon();
}

// ---- The battle button ----

void MainPage::StartBattle() {
    constexpr float AssignmentsChance = 0.4f; // the chance that the player is reminded of his assignments
    if (ServerState::isServerBusy()) return;
    battleButton->setInteractable(false);
    const Profile& profile = SaveGame::profile();
    if (profile.bootcamp() <= BootcampState::Camp3) return SceneLoader::myInstance()->LoadBattleScene();

    // Set before the branches, as each of them may lead on to the battle.
    BattleManager::SetGameMode(GameMode::RankedBattle, 1, 2, Random::value() < 0.5f, false);
    if (Dogtags::instance()->count() <= 0) {
        menu->Show(dogtagsDialog.get());
    } else if (Random::value() < AssignmentsChance && !assignments->isEmpty()) {
        assignments->nextPage = battlePage;
        assignments->ShowDialog();
    } else {
        menu->Show(battlePage.get());
    }
}

void MainPage::ShowAssignments() {
    if (assignments->isBusy()) return;
    // StartBattle may have left battlePage here.
    assignments->nextPage = nullptr;
    assignments->ShowDialog();
}

void MainPage::FrameStep() {
    FadePage::FrameStep();
    const bool isBusy = ServerState::isServerBusy();
    // While the server stays free the button is left alone, or the next frame would undo the
    // disabling in StartBattle.
    if (isBusy || serverWasBusy_) battleButton->setInteractable(!isBusy);
    serverWasBusy_ = isBusy;
    battleButtonText->setText(isBusy ? Texts::ServerIsUpdatingWaitMSG() : Texts::StartBattel());
    battleButtonText->setColor(isBusy ? Color(1, 0, 0) : Color::White);
}

} // namespace Olvex::Game
