/*
 * Shows the invasion of the player's own squad, from the countdown to its result, and starts his
 * battle against the invader. UpdateContent draws the state of the loaded squad, while FrameStep
 * watches the two countdowns and has the squad reloaded when an invasion begins or its result is
 * due. CheckForRewards fetches the result and opens the final dialog. AttackInvader hands Attack
 * to the menu, which spends a dogtag and either loads the battle or returns through StayHere.
 * Until then isAttacking_ holds back the reloads, since the battle still reads the invasion from
 * the squad.
 */
#include "game/menus/invasions/SquadInvasion.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/modes/InvasionReport.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/menus/dogtags/DogtagRows.h"
#include "game/menus/invasions/InvasionFinishedDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/InvasionCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/leagues/SquadWidgets.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;
using Framework::Format::ConvertPrice;
using Zub::Service::DivisionDesc;
using Zub::Service::InvasionData;
using Zub::Service::SquadDegree;

namespace {

// The key for the id of the last invasion for which the dogtags were refilled.
constexpr const char* LastInvasionKey = "LINV";

const SquadLeagueLoader& Squad() { return *LeagueManager::squad(); }
bool IsHostage() { return Squad().player() && Squad().player()->isHostaged(); }
int Tags() { return InvasionDogtags::instance()->count(); }

DateTime StartOf(const InvasionData& invasion) { return DateTime::FromBinary(invasion.startTime); }
DateTime EndOf(const InvasionData& invasion) { return StartOf(invasion) + TimeSpan::FromHours(invasion.duration); }
// The service's mark or the clock is enough: an invasion that starts at 10:00 and lasts 2 hours is
// over at 12:00, even if it isn't marked as finished.
bool IsOver(const InvasionData& invasion) { return invasion.isFinished || UniversalTime::now() >= EndOf(invasion); }
float SecondsUntil(const DateTime& time) {
    // A time in the past gives 0, which the code below reads as a countdown that has run out.
    return static_cast<float>(std::max((time - UniversalTime::now()).totalSeconds(), 0.0));
}

std::shared_ptr<InvasionFinish> PendingResult() { return SaveGame::profile().playerInfo()->rewards()->invasion(); }

bool IsListed(const Zub::Service::InvasionCollection& list, const std::string& id) {
    // An invasion that is listed but marked as finished doesn't count as running.
    return std::ranges::any_of(list.invasions,
                               [&](const auto& each) { return each.invasionId == id && !each.isFinished; });
}

void RememberInvasion(const std::string& id) {
    PrefsData::lastInvasionId = id;
    PrefsData::Save();
}

} // namespace

const InvasionData& SquadInvasion::invasion() { return Squad().invasion(); }

void SquadInvasion::Created() {
    LeagueContent::Created();
    nextInvasionTimer->format = Texts::NextInvaionTime();
}

void SquadInvasion::Enabled() {
    // If isChecking_ were still set from an earlier activation, CheckForRewards would refuse to
    // start.
    isChecking_ = isAttacking_ = false;
    if (!Squad().isLoaded() || Squad().isExpired()) LeagueManager::squad()->Reload();
}

// The invader leaves at the end of the countdown, even if the service doesn't tell the result yet.
void SquadInvasion::FrameStep() {
    loading->setActive(Squad().isBusy() || isChecking_);
    if (active->active()) {
        ShowOwnState();
        // UpdateContent hides the active part once the invasion is over, so this doesn't repeat in
        // the next frame.
        if (timeLeft->elapsedTime() == 0 && IsOver(invasion())) UpdateContent();
    }
    if (Squad().isBusy() || isAttacking_) return; // the battle takes the invader from the table
    // The countdown was still running at the last update and has now reached 0, so the invasion
    // has just begun.
    const bool hasBegun = preElapsedTime_ > 0 && nextInvasionTimer->elapsedTime() == 0;
    // A due result is asked for again whenever the squad has rested, until the service marks the
    // invasion as finished.
    if (!hasBegun && !(isResultDue_ && Squad().hasRested())) return;
    // Without this, the same start would ask for another reload in a later frame.
    preElapsedTime_ = 0;
    LeagueManager::squad()->Reload();
}

// ---- Showing the invasion ----

void SquadInvasion::UpdateContent() {
    // The hint to find more players appears below four fifths of the places: with 20 places it
    // shows at 15 members, but not at 17. Privates don't see it, nor does a player who isn't found
    // in the squad.
    constexpr float FullEnough = 0.8f;
    const auto places = static_cast<float>(DivisionDesc::GetMaxMember(Squad().rank()));
    const bool isPrivate = !Squad().player() || Squad().player()->degree == SquadDegree::Private;
    morePlayers->setActive(!isPrivate && static_cast<float>(Squad().members()) < FullEnough * places);

    nextInvasionTimer->format = Texts::NextInvaionTime(); // set again because the language may have changed
    if (invasion().invasionId.empty()) {
        ShowNoInvasion();
    } else {
        ShowInvasion();
    }
    // Must follow the two branches above, which set the countdown; FrameStep compares this value
    // with the later one to notice the start.
    preElapsedTime_ = nextInvasionTimer->elapsedTime();
    if (preElapsedTime_ > 0) return;
    // The timer is switched off so that it doesn't write over the text set next.
    nextInvasionTimer->setEnabled(false);
    nextInvasionTimer->object().Need<Label>().setText(Texts::InvasionNotExist());
}

void SquadInvasion::ShowNoInvasion() {
    for (const auto& part : {beFirstDamager, topDamagersTitle, topDamagers, active}) part->setActive(false);
    inactive->setActive(true);
    isResultDue_ = false;
    nextInvasionTimer->setElapsedTime(0);
    // An id that is still remembered belongs to an invasion that has gone since, so its result may
    // be waiting.
    if (PrefsData::lastInvasionId().empty()) return;
    // Forgotten before the check, so that the next update without an invasion doesn't check again.
    RememberInvasion("");
    CheckForRewards();
}

void SquadInvasion::ShowInvasion() {
    const bool hasStarted = UniversalTime::now() >= StartOf(invasion());
    const bool isActive = hasStarted && !IsOver(invasion());
    // For an invasion from 10:00 to 12:00, nothing is set at 9:00, isActive at 11:00, and
    // isResultDue_ at 12:30 as long as the service hasn't marked the end.
    isResultDue_ = hasStarted && !isActive && !invasion().isFinished;
    inactive->setActive(!isActive);
    active->setActive(isActive);

    const bool isTooLate = Squad().player() && Squad().player()->invasionDisable;
    infoPanel->setActive(!isTooLate);
    playerDisable->setActive(isTooLate);

    RefillForNewInvasion();
    // A new id can mean that the previous invasion has ended unseen, so its result is looked for
    // as well. A finished one is checked at each update, because its result may arrive late.
    if (invasion().isFinished || PrefsData::lastInvasionId() != invasion().invasionId) {
        RememberInvasion(invasion().invasionId);
        CheckForRewards();
    }
    nextInvasionTimer->setElapsedTime(SecondsUntil(StartOf(invasion())));

    // ShowInvader uses the invader without a further check, so an unknown type must be sorted out
    // here.
    if (isActive && Soldiers::instance()->GetInvader(invasion().invadeType)) return ShowInvader();
    for (const auto& part : {beFirstDamager, topDamagersTitle, topDamagers}) part->setActive(false);
    desc->setText("");
}

void SquadInvasion::ShowInvader() {
    UpdateTopDamagers();
    const SoldierEntity& invader = *Soldiers::instance()->GetInvader(invasion().invadeType);
    invaderIcon->setSprite(invader.icon.Load());
    invaderName->setText(invader.uiName());
    invaderTitle->setText(invader.uiTitle());
    const WeaponEntity* weapon = Weapons::instance()->GetWeapon(invasion().weaponType);
    weaponIcon->setSprite(weapon ? weapon->icon.Load() : nullptr);

    const auto health = static_cast<float>(invasion().hp);
    // The bar shows the health that is left: 250 damage of 1000 gives 0.75, and 1200 gives 0. The
    // test for health avoids a division by zero.
    hpFill->setFillAmount(health > 0 ? std::clamp(1 - static_cast<float>(invasion().damage) / health, 0.0f, 1.0f) : 0);
    totalHP->setText(ConvertPrice(invasion().hp));
    damage->setText(ConvertPrice(invasion().damage));
    timeLeft->format = Texts::InvasionTimeLeft();
    timeLeft->setElapsedTime(SecondsUntil(EndOf(invasion())));
    desc->setText(invasion().reward < 1 ? Texts::InvasionAttackInfo() : Texts::InvasionAttackInfoReward());

    sender->setActive(!invasion().senderSquadId.empty());
    senderSquadIcon->setEmblem(invasion().senderSquadIcon);
    senderSquadName->setText(invasion().senderSquadName);
    ShowOwnState();
}

// Checked in each frame: dogtags are refilled and spent, and hostages freed, between two refreshes.
void SquadInvasion::ShowOwnState() {
    btnAttack->setInteractable(canAttack());
    jail->setActive(IsHostage());
}

// Checked for the button in each frame and once more on the tap, as the last dogtag or the time
// may have run out in between.
bool SquadInvasion::canAttack() const { return !isAttacking_ && Tags() > 0 && !IsHostage() && !IsOver(invasion()); }

void SquadInvasion::UpdateTopDamagers() {
    for (Object* old : topDamagers->children()) old->Destroy();
    // A list of its own, so that filtering and sorting leave the squad's order alone.
    std::vector<TopDamageMemberItem::Member> members(Squad().users().begin(), Squad().users().end());
    std::erase_if(members, [](const auto& member) { return member->damage < 1; });
    // Equal damage keeps the squad's order: 50, 0, 80 and 50 become 80, 50 and 50 on places 1, 2
    // and 3, and the member with 0 was dropped before.
    std::ranges::stable_sort(members, std::greater(), [](const auto& member) { return member->damage; });
    for (int place = 0; const auto& member : members) {
        topDamagerItemPrefab->Copy(*topDamagers).Need<TopDamageMemberItem>().SetData(member, ++place);
    }
    beFirstDamager->setActive(members.empty());
    topDamagersTitle->setActive(!members.empty());
    topDamagers->setActive(!members.empty());
}

void SquadInvasion::ShowSquadInfo() {
    if (!invasion().senderSquadId.empty()) GameMainMenu::instance()->squadInfo->ShowDialog(invasion().senderSquadId);
}

// ---- The end of the invasion ----

void SquadInvasion::CheckForRewards() {
    // The exchange returns the old value, so a check that is already running isn't started twice.
    if (!std::exchange(isChecking_, true)) Start(ShowResult());
}

Routine SquadInvasion::ShowResult() {
    constexpr float LoadInterval = 1, DialogInterval = 0.1f;
    const GameMainMenu& menu = *GameMainMenu::instance();
    menu.startUpDialogs->LoadRewards();
    while (menu.startUpDialogs->isLoadingRewards()) co_await Seconds(LoadInterval);
    while (PendingResult() && menu.topDialog()) co_await Seconds(DialogInterval);
    // The dialog compares addresses with the result in the profile, so it must get this very
    // object and not a copy.
    if (const auto result = PendingResult()) menu.invasionFinished->Show(*result); // none if it was taken meanwhile
    isChecking_ = false;
}

// ---- The battle ----

void SquadInvasion::RefillForNewInvasion() const {
    // The stored id limits the refill to one for each invasion, however often the content is
    // updated.
    if (Preferences::GetText(LastInvasionKey) == invasion().invasionId) return;
    Preferences::SetText(LastInvasionKey, invasion().invasionId);
    InvasionDogtags::instance()->RefillAll();
    SaveGame::myInstance()->Save(false); // saves the note and the dogtags together
}

// The menu owns the routine of the attack, so that it finishes whatever the player taps.
void SquadInvasion::AttackInvader() {
    if (!canAttack()) return;
    // Set before the routine starts, so that neither a second tap nor a reload in FrameStep comes
    // in between.
    isAttacking_ = true;
    btnAttack->setInteractable(false);
    GameMainMenu::instance()->disableScreen->setActive(true);
    GameMainMenu::instance()->Start(Attack());
}

// While the dogtag breaks, the service is asked whether others have beaten the invader since the squad was loaded.
Routine SquadInvasion::Attack() {
    constexpr float BreakTime = 2;
    BattleManager::SetGameMode(GameMode::Invasion, 1, 2, Random::value() < 0.5f, false); // he can't be invited now
    co_await InvasionReport::Settle(); // with two open reports, the squad's table couldn't tell which was counted
    // A report that couldn't be delivered ends the attack here, before a dogtag is spent.
    if (InvasionReport::isOpen()) {
        TellConnectionError();
        co_return StayHere();
    }
    InvasionDogTagsUIPanel::instance()->Use();
    Framework::TimeWatch breaking;
    breaking.Begin(BreakTime);
    ZubClient::GetAllInvasions running(Squad().squadId());
    // Waits for the answer no longer than the dogtag takes to break. Without an answer the battle
    // goes ahead, as the test below needs a successful call.
    co_await Answered(running, BreakTime);
    // Whoever attacks in the last moment still fights, since that saves him from captivity.
    if (running.success() && !IsListed(running.result(), invasion().invasionId) && !IsOver(invasion())) {
        // Gives back the dogtag spent above, since the invader is already beaten.
        InvasionDogtags::instance()->AddFree();
        co_return StayHere();
    }
    const auto scene = static_cast<BattleScene>(invasion().scene);
    // A number from the service outside the known scenes is moved to the nearest one.
    SceneLoader::setBattleScene(std::clamp(scene, BattleScene::Village, BattleScene::BrokenCity));
    // Waits for the rest of the two seconds: after an answer in 0.5 seconds, 1.5 remain.
    co_await Seconds(std::max(breaking.timeLeft(), 0.0f));
    SceneLoader::instance()->Load("Loading");
}

void SquadInvasion::StayHere() {
    // Undoes what AttackInvader and Attack have set, so that the button, the screen and the
    // reloads in FrameStep work again.
    isAttacking_ = false;
    BattleManager::ForgetGameMode();
    GameMainMenu::instance()->disableScreen->setActive(false);
    LeagueManager::squad()->ReloadAfterChange(); // shows the invasion's result
}

} // namespace Olvex::Game
