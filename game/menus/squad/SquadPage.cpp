#include "game/menus/squad/SquadPage.h"

#include "engine/objects/Object.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

void SquadPage::RefreshPage() {
    const Profile& profile = SaveGame::profile();
    const bool isMember = !profile.player()->squadId().empty();
    const bool isWaiting = !isMember && !profile.joinRequestedSquadId().empty();
    loaded->setActive(isMember);
    joinRequested->setActive(isWaiting);
    noSquad->setActive(!isMember && !isWaiting);
}

void SquadPage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    RefreshPage();
}

void SquadPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    if (pushToStack) return;
    for (const auto& screen : {loaded, joinRequested, noSquad}) screen->setActive(false);
}

bool SquadPage::AllowBack() {
    return std::ranges::none_of(preventBacks, &Engine::Object::activeInTree) && FadePage::AllowBack();
}

} // namespace Olvex::Game
