/*
 * Offers the squad's co-leaders as rows and keeps the ID of the one who is clicked. Each opening
 * forgets the earlier choice and lists the co-leaders anew, as does each reload of the squad while
 * the dialog runs. A click goes from the row to Select, which closes the dialog with OK.
 */
#include "game/menus/squad/SelectLeadershipDialog.h"

#include "engine/objects/Object.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/state/player/UserData.h"

namespace Olvex::Game {

void SelectLeadershipDialog::Created() {
    FadeDialog::Created();
    memberScrollView->initialize.Add(this, &SelectLeadershipDialog::OnRowMade);
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &SelectLeadershipDialog::ListCoLeaders);
}

void SelectLeadershipDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    newLeaderId_.clear();
    ListCoLeaders();
}

void SelectLeadershipDialog::ListCoLeaders() {
    // The squad can also be loaded while the dialog isn't running. Nothing is lost then, since
    // Show fills the list again.
    if (!running()) return;
    memberScrollView->Clear();
    for (const auto& member : LeagueManager::squad()->users()) {
        if (member->degree == Zub::Service::SquadDegree::CoLeader) memberScrollView->Add(member->data);
    }
    noColeader->setActive(memberScrollView->count() == 0);
}

void SelectLeadershipDialog::OnRowMade(Engine::Object& row, int, const Framework::RowData& data) {
    row.Need<SelectLeaderItem>().SetUser(data.As<UserData>());
}

void SelectLeadershipDialog::Select(const std::string& userId) {
    // The ID is stored before closing, so that whoever reacts to OK can already read it.
    newLeaderId_ = userId;
    Close(Framework::DialogResult::OK);
}

void SelectLeaderItem::Click() { dialog->Select(user()->userId()); }

} // namespace Olvex::Game
