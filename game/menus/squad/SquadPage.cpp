/*
 * Shows the one of three screens that fits the player's membership, and directs the back key.
 * RefreshPage decides from the profile alone, so changes must be written there before it is
 * called. Panels in preventBacks keep the page open and handle the back key themselves.
 */
#include "game/menus/squad/SquadPage.h"

#include "engine/objects/Object.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/menus/squad/NoSquadScreen.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

void SquadPage::RefreshPage() {
    const Profile& profile = SaveGame::profile();
    const bool isMember = !profile.player()->squadId().empty();
    // Membership comes first: a request that is still in the profile doesn't matter once the
    // player has a squad.
    const bool isWaiting = !isMember && !profile.joinRequestedSquadId().empty();
    loaded->setActive(isMember);
    joinRequested->setActive(isWaiting);
    noSquad->setActive(!isMember && !isWaiting);
}

void SquadPage::TellRefusal(Zub::Service::JoinSquadState state) {
    using Framework::InfoDialog;
    using enum Zub::Service::JoinSquadState;
    constexpr auto Medium = InfoDialog::DialogSize::Medium;
    if (state == SquadIsFull) InfoDialog::Show(Texts::SquadFull(), Texts::SquadFullMsg());
    if (state == NotEnoughMedals) InfoDialog::Show(Texts::AllTimeMedals(), Texts::NotEnoughMedalsToJoin(), Medium);
    if (state == AlreadyJoined) InfoDialog::Show(Texts::JoinSquad(), Texts::JoiningSameSquad(), Medium);
    if (state == JoinedAnotherSquad) InfoDialog::Show(Texts::JoinSquad(), Texts::AlreadyMember(), Medium);
}

// Deactivates all three screens first, so that only the right one is ever activated.
void SquadPage::Show(bool wasInStack) {
    // On a return from the stack the screens are left alone, so that the current one isn't
    // switched off and on, which would reset it to its start.
    if (!wasInStack) {
        for (const auto& screen : {loaded, joinRequested, noSquad}) screen->setActive(false);
    }
    FadePage::Show(wasInStack);
    RefreshPage();
}

bool SquadPage::AllowBack() {
    return FadePage::AllowBack() && std::ranges::none_of(preventBacks, &Engine::Object::activeInTree);
}

bool SquadPage::StepBack() {
    for (const auto& panel : preventBacks) {
        // The first open panel in the order of the list gets the key, and its answer is final.
        if (panel->activeInTree()) return panel->Need<Framework::StepsBack>().StepBack();
    }
    // With no panel open, only the screen for players without a squad has a step to undo. False
    // means that nothing was done here.
    return AllowBack() && noSquad->active() && noSquad->Need<NoSquadScreen>().GoBack();
}

} // namespace Olvex::Game
