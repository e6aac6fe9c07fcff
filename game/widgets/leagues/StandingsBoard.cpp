#include "game/widgets/leagues/StandingsBoard.h"

#include "engine/objects/Object.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

void StandingsBoard::Created() {
    scrollView->initialize.Add(this, &StandingsBoard::OnRowMade);
    if (loader()) loader()->onlineStateUpdated.Add(this, &StandingsBoard::OnOnlineStateUpdated);
}

void StandingsBoard::Enabled() {
    LeagueLoaderBase* table = loader();
    if (table && (!table->isLoaded() || table->isExpired())) table->Reload();
}

void StandingsBoard::FrameStep() {
    if (loader() && loader()->isBusy()) {
        if (isCleared_) return;
        loading->setActive(true);
        Clear();
    } else if (std::exchange(findPlayer_, false)) {
        FindPlayer();
    }
}

void StandingsBoard::UpdateContent() {
    Clear();
    if (!Fill()) return;
    loading->setActive(false);
    isCleared_ = false;
    findPlayer_ = findsPlayer();
}

void StandingsBoard::Clear() {
    scrollView->Clear();
    isCleared_ = true;
}

void StandingsBoard::FindPlayer() {
    if (object().activeInTree() && loader() && loader()->isLoaded()) FindPlayerIn(*scrollView);
}

void StandingsBoard::FindPlayerIn(Framework::DynamicScrollView& list) const {
    for (int i = 0; i < list.count(); ++i) {
        if (!IsOwn(list.at(i))) continue;
        list.ScrollTo(list.at(i));
        if (Engine::Object* row = list.GetObject(i)) row->Need<PlayerRow>().ShowPop();
        return;
    }
}

void StandingsBoard::UpdateOnlineStates(const Framework::DynamicScrollView& list) {
    for (Engine::Object* row : list.Items()) {
        if (auto* player = row ? row->Find<PlayerRow>() : nullptr) player->UpdateOnlineState();
    }
}

} // namespace Olvex::Game
