/*
 * Shows the result of a finished invasion and pays out its reward. Show accepts just the result
 * object that the profile holds at the moment, and fills the dialog from it. Take then pays the
 * gold, clears the result in the profile and closes the dialog, after showing the jail if the
 * player is a hostage. The gold waits in reward_ between these two steps.
 */
#include "game/menus/invasions/InvasionFinishedDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/app/Logger.h"
#include "framework/text/Format.h"
#include "game/database/army/Soldiers.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

namespace {

bool IsHostage() {
    // Without a loaded squad or a player in it, he counts as free.
    const SquadLeagueLoader* squad = LoadedSquad();
    return squad && squad->player() && squad->player()->isHostaged();
}

} // namespace

void InvasionFinishedDialog::Show(const InvasionFinish& result) {
    // Opening the dialog twice for the same result, or after the reward was taken, would pay the reward twice.
    if (isBusy() || SaveGame::profile().playerInfo()->rewards()->invasion().get() != &result) return;
    ShowInvader(result);
    ShowSender(result);
    reward_ = result.reward();
    placeText->setText(NumberText::Format(Texts::PlaceFormat(), Convert(result.place())));
    reward->setText(Convert(reward_));
    buttonText->setText(reward_ >= 1 ? Texts::Get() : Texts::Continue());
    button->setActive(true);
    // Leaves the back action without a result, since the dialog is to be closed with its button.
    backResult = Framework::DialogResult::None;
    // With an empty id, SquadInvasion doesn't look for a result again once the squad has no
    // invasion.
    PrefsData::lastInvasionId = "";
    PrefsData::Save();
    jail->setActive(false);
    ShowDialog();
}

void InvasionFinishedDialog::ShowInvader(const InvasionFinish& result) {
    // Null for a type that the game doesn't know; the dialog still opens then, with no icon or
    // name, so that the reward can be taken.
    const SoldierEntity* invader = Soldiers::instance()->GetInvader(result.invadeType());
    invaderIcon->setSprite(invader ? invader->icon.Load() : nullptr);
    invaderName->setText(invader ? invader->uiName() : "");
    if (invader) return;
    if (Framework::Logger* logger = Framework::Logger::instance()) {
        logger->AddPost(NumberText::Format("Invalid Invader: {0}", static_cast<int>(result.invadeType())),
                        "InvasionFinishedDialog.SHow", LogKind::Error);
    }
}

void InvasionFinishedDialog::ShowSender(const InvasionFinish& result) {
    // An icon number below 1 marks an invasion by headquarters: 0 shows the system's name and the
    // gold, 5 the squad's own name and emblem.
    const bool isSystem = result.senderSquadIcon() < 1;
    senderSquad_ = result.senderSquadId();
    squadIcon->setEmblem(isSystem ? SquadIcon::Unknown : result.senderSquadIcon());
    squadName->setText(isSystem ? Texts::SystemSender() : result.senderSquadName());
    rewardGolds->setActive(isSystem);
    rewardHeader->setText(isSystem ? Texts::YourReward() : Texts::YourPlace());
}

void InvasionFinishedDialog::ShowSquadInfo() {
    if (!senderSquad_.empty()) GameMainMenu::instance()->squadInfo->ShowDialog(senderSquad_);
}

void InvasionFinishedDialog::Take() { Start(TakeAndClose()); }

Routine InvasionFinishedDialog::TakeAndClose() {
    constexpr float PollInterval = 0.3f;
    constexpr float JailTime = 4;
    button->setActive(false);
    // Sets reward_ to 0 before paying, so that a second call of Take finds nothing to pay.
    if (const int gold = std::exchange(reward_, 0); gold > 0) Till::Reward(CurrencyType::Gold, gold);
    SaveGame::profile().playerInfo()->rewards()->ClearInvasionReward();
    // Waits at least once, and goes on while another dialog lies on top, because the jail would be
    // hidden behind it.
    do {
        co_await Seconds(PollInterval);
    } while (menu->topDialog() != this);
    if (IsHostage()) {
        jail->setActive(true);
        co_await Seconds(JailTime);
    }
    Close(Framework::DialogResult::OK);
}

} // namespace Olvex::Game
