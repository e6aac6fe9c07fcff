#include "game/app/AppNotificationManager.h"

#include "engine/outside/Notifications.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/net/InvasionCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::DateTime;
using Engine::TimeSpan;
namespace Notifications = Engine::Notifications;
using Notifications::Status;

namespace {

constexpr const char* ChannelId = "Reminders_Id";
constexpr double ShortestWait = 10;  // minutes; dogtags that are full sooner need no reminder
constexpr double ShortestNotice = 3; // minutes from the reminder to the invasion

bool IsThere(int id) {
    const Status status = Notifications::status(id);
    return status == Status::Scheduled || status == Status::Delivered;
}

void Cancel(int id) {
    if (IsThere(id)) Notifications::Cancel(id);
}

void Schedule(const Notifications::Notification& note, int id) {
    const Status status = Notifications::status(id);
    if (status == Status::Unavailable) return;
    if (status == Status::Scheduled) return Notifications::Update(id, note, ChannelId);
    Cancel(id);
    Notifications::Send(note, ChannelId, id);
}

// On the device's own clock, which fires the reminders, even if it is wrong. Summer time may begin or end before that.
DateTime In(TimeSpan span) { return (Engine::DeviceClock::utcNow() + span).toLocal(); }

void UpdateDogtags(DogtagCounter& tags, const std::string& title, const std::string& text, int id) {
    const double next = tags.TimeLeftToNextTag();
    if (next <= 0 && !tags.isFull()) return; // not known yet after a start; the reminder of the last visit still holds
    const int later = std::max(tags.maxCount() - tags.count() - 1, 0);
    const TimeSpan wait = TimeSpan::FromSeconds(next + later * tags.duration() * 60);
    if (next <= 0 || wait.totalMinutes() <= ShortestWait) return Cancel(id);
    Schedule({title, text, "dogtag", In(wait)}, id);
}

// At the same time of day.
void RemindAfter(int days, int id) {
    const DateTime time = Engine::DeviceClock::localNow() + TimeSpan::FromDays(days);
    Schedule({Texts::NOTETITLE_BackToGame(), Texts::NOTETXT_BackToGame(), "commander", time}, id);
}

// Cancels all invasion reminders from `id` on. The player may have dismissed the first ones, so the search doesn't end
// at the first missing id.
void CancelInvasionsFrom(int id) {
    constexpr int Usual = 3;
    for (; id < AppNotificationManager::InvasionStarted_ID + Usual || IsThere(id); ++id) Cancel(id);
}

} // namespace

void AppNotificationManager::Created() {
    if (!Claim(*this)) return;
    GameEvents::mainMenuLoaded.Add(this, &AppNotificationManager::UpdateNotes);
    GameEvents::lookAgain.Add(this, &AppNotificationManager::UpdateInMenu);
    Framework::Localization::languageChanged().Add(this, &AppNotificationManager::UpdateInMenu);
}

void AppNotificationManager::UpdateInMenu() {
    if (MainMenu::current) UpdateNotes();
}

void AppNotificationManager::Started() {
    GameDatabase::instance()->entityCountChanged.Add(this, &AppNotificationManager::OnCountChanged);
    Notifications::Register({ChannelId, "Reminders", "Reminde player when game is not running"});
}

// Dogtags are used, won and bought between two visits of the main menu, too. They change in several steps, so this
// waits for the end of them.
void AppNotificationManager::OnCountChanged(Framework::Managers::Database&, int entityId) {
    haveTagsChanged_ |= entityId == Dogtags::instance()->id || entityId == InvasionDogtags::instance()->id;
}

void AppNotificationManager::FrameStep() {
    if (MainMenu::current && std::exchange(haveTagsChanged_, false)) UpdateTags();
}

void AppNotificationManager::UpdateNotifications() {
    if (instance()) instance()->UpdateNotes();
}

void AppNotificationManager::UpdateNotes() {
    UpdateTags();
    RemindAfter(1, RemindBackToGame1_ID);
    RemindAfter(2, RemindBackToGame2_ID);

    if (SaveGame::profile().player()->squadId().empty()) return CancelInvasionsFrom(InvasionStarted_ID);
    const SquadLeagueLoader& squad = *LeagueManager::squad();
    if (!isUpdatingInvasions_ && squad.hasTable() && !squad.squadId().empty()) Start(UpdateInvasion(squad.squadId()));
}

void AppNotificationManager::UpdateTags() {
    UpdateDogtags(*Dogtags::instance(), Texts::NOTETITLE_DogtagsFilled(), Texts::NOTETXT_DogtagsFilled(),
                  DogtagsFilled_ID);
    const SquadLeagueLoader& squad = *LeagueManager::squad();
    const bool hasSquad = !SaveGame::profile().player()->squadId().empty();
    if (hasSquad && !squad.hasTable()) return;
    if (!hasSquad || squad.invasion().invasionId.empty()) return Cancel(InvasionDogtagsFilled_ID);
    UpdateDogtags(*InvasionDogtags::instance(), Texts::NOTETITLE_IVDogtagsFilled(), Texts::NOTETXT_IVDogtagsFilled(),
                  InvasionDogtagsFilled_ID);
}

Engine::Routine AppNotificationManager::UpdateInvasion(std::string squadId) {
    isUpdatingInvasions_ = true;
    ZubClient::GetAllInvasions planned(squadId);
    co_await Answered(planned);
    isUpdatingInvasions_ = false;
    // The player may have left the squad during the call.
    if (!planned.success() || SaveGame::profile().player()->squadId() != squadId) co_return;

    int id = InvasionStarted_ID;
    for (const auto& invasion : planned.result().invasions) {
        const std::optional<DateTime> start = DateTime::TryFromBinary(invasion.startTime);
        const TimeSpan wait = start ? *start - Framework::UniversalTime::now() : TimeSpan();
        if (wait.totalMinutes() <= ShortestNotice) continue;
        Schedule({Texts::NOTETITLE_InvasionStarted(), Texts::NOTETXT_InvasionStarted(), "commander", In(wait)}, id++);
    }
    CancelInvasionsFrom(id);
}

} // namespace Olvex::Game
