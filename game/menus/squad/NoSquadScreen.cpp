/*
 * Leads a player without a squad from the choice between joining and creating to a founded squad.
 * One panel is active at a time, and whether the title panel is active is the only record of where
 * the player stands. Create checks the name locally and then starts a routine that sends the
 * request and waits for the answer. Only a success is written to the profile, saved, shown by the
 * page and announced as an event, in that order.
 */
#include "game/menus/squad/NoSquadScreen.h"

#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/text/Format.h"
#include "framework/text/persian/PersianText.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/Errands.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadPage.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/SquadEmblems.h"

namespace Olvex::Game {

using Zub::Service::CreateSquadResult;

namespace {

// Both bounds are valid lengths: names of 4 and 15 characters pass, names of 3 and 16 don't.
constexpr size_t ShortestName = 4, LongestName = 15; // characters

// The error message for the service's answer. Empty for success and for unknown values.
std::string FaultOf(CreateSquadResult result) {
    // There is no default case, so that a compiler can warn if a new result isn't handled here. An
    // unknown value falls through to the empty string below.
    switch (result) {
        case CreateSquadResult::Failed:
            return Texts::CreateSquadFailed();
        case CreateSquadResult::NameIsTooShort:
            return Texts::SquadNameShort();
        case CreateSquadResult::NameIsTooLong:
            return Texts::SquadNameLong();
        case CreateSquadResult::ContainsForbiddenWords:
            return Texts::SquadNameProfanity();
        case CreateSquadResult::NameIsAlreadyTaken:
            return Texts::SquadNameNotUnique();
        case CreateSquadResult::Success:
            break;
    }
    return {};
}

} // namespace

// ---- NoSquadScreen ----

void NoSquadScreen::StartJoin() {
    // Below the required rank nothing happens, and the panel that is shown stays.
    if (GameDatabase::instance()->rank() >= SquadLeagueLoader::JoinUnlockRank) ShowOnly(joinSquad);
}

void NoSquadScreen::StartCreate() {
    if (GameDatabase::instance()->rank() >= SquadLeagueLoader::CreateUnlockRank) ShowOnly(createSquad);
}

bool NoSquadScreen::GoBack() {
    // False tells SquadPage::StepBack that there was nothing to go back from.
    if (title->active()) return false;
    ShowTitle();
    return true;
}

void NoSquadScreen::ShowOnly(const Engine::Ref<Engine::Object>& panel) {
    // The two other panels are switched off in the same pass, so callers needn't hide the old one.
    // The argument must be one of these three, or all of them end up hidden.
    for (const auto& each : {title, joinSquad, createSquad}) each->setActive(each == panel);
}

// ---- CreateSquadScreen ----

std::string CreateSquadScreen::FaultOfName(const std::string& name) {
    // The limits are for characters as the engine counts them, not for the size of the string.
    const size_t length = Engine::CountCharacters(name);
    if (length < ShortestName) return Texts::SquadNameShort();
    return length > LongestName ? Texts::SquadNameLong() : "";
}

void CreateSquadScreen::SetError(const std::string& text) {
    error->setText(text);
    error->object().parent()->setActive(!text.empty());
}

// The menu owns the routine, because the squad may be created even if the player leaves the page.
void CreateSquadScreen::Create() {
    const std::string name = squadName->Read();
    // With a valid name this passes an empty text, which also hides the error of the previous
    // attempt before the new one starts.
    SetError(FaultOfName(name));
    if (FaultOfName(name).empty()) GameMainMenu::instance()->Start(Found(name));
}

// The name is taken by value, because the routine outlives the call of Create. A reference to the
// local string there would dangle after the first wait.
Engine::Routine CreateSquadScreen::Found(std::string name) {
    Waiting waiting(Texts::CreateSquad());
    // An empty field or a text that isn't a number counts as 0 medals.
    const int medals = Engine::NumberText::TryParse<int>(minMedal->text()).value_or(0);
    ZubClient::CreateNewSquad call(name, emblemSelector->selectedEmblem(), medals, memberAccept->on(),
                                   squadMessage->text());
    co_await Answered(call);
    // The waiting ends here rather than with the routine, so that it doesn't last through the
    // lookup below.
    waiting.End();
    const CreateSquadResult result = call.result().result; // Failed if there is no answer
    SetError(FaultOf(result));
    // Failed also covers a missing answer, so the squad may exist on the service even so. The
    // error is already shown while this lookup runs, and the routine then ends without the steps
    // for a success.
    if (result == CreateSquadResult::Failed) co_await Errands::LookForSquad();
    if (result != CreateSquadResult::Success) co_return;

    // The ID must be in the profile before the steps below: RefreshPage reads it there to choose
    // the screen, and would otherwise show the one for players without a squad again.
    SaveGame::profile().player()->squadId = call.result().squadId;
    GameSaver::SaveNow(false);
    page->RefreshPage();
    GameEvents::RaiseSquadCreated(call.result().squadId);
}

// ---- InviteFriends ----

void InviteFriends::Follow() {
    const int reward = GameDatabase::instance()->inviteFrinedReward;
    object().Need<Engine::Label>().setText(Framework::Format::ConvertSigned(reward));
}

} // namespace Olvex::Game
