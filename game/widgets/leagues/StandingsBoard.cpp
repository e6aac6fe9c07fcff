/*
 * Takes a board from opening to filled lists: Enabled asks for a missing or old table, LateStep
 * swaps the rows for the waiting sign, and UpdateContent fills the lists when the LeagueListener
 * calls it. Derived boards supply the loader and the data, and FillRow is called through each
 * list's initialize event. isFilled_ tells whether rows are present, and isOpening_ whether the
 * board still has to settle after being enabled.
 */
#include "game/widgets/leagues/StandingsBoard.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

using Framework::DynamicScrollView;

void StandingsBoard::Created() {
    for (DynamicScrollView* list : lists()) list->initialize.Add(this, &StandingsBoard::OnRowMade);
    if (loader()) loader()->onlineStateUpdated.Add(this, &StandingsBoard::OnOnlineStateUpdated);
}

void StandingsBoard::Enabled() {
    isOpening_ = true;
    LeagueLoaderBase* table = loader();
    if (table && (!table->isLoaded() || table->isExpired())) table->Reload();
}

// In the frame in which the load begins, so that no tap meets a row that may be wrong by now.
void StandingsBoard::LateStep() {
    if (!isFilled_) return;
    // An opening also ends when no load is under way, as the rows are then there to stay. The next
    // line needs this result.
    isOpening_ = isOpening_ && loader()->isBusy();
    const bool isBeingRead = findsPlayer() && !isOpening_;
    if (isBeingRead || !loader()->isBusy()) return;
    // Also resets isFilled_, so the following frames return at the top until there are rows again.
    Clear();
    for (DynamicScrollView* list : lists()) list->setEnabled(false); // keeps its length, so that it stays where it is
    loading->setActive(true);
}

void StandingsBoard::UpdateContent() {
    Clear();
    isFilled_ = Fill();
    for (DynamicScrollView* list : lists()) list->setEnabled(true);
    loading->setActive(!isFilled_);
    // isOpening_ is given up only once there are rows, so the scrolling happens once for each
    // opening and a later load leaves the place alone.
    if (isFilled_ && std::exchange(isOpening_, false) && findsPlayer()) FindPlayer();
}

void StandingsBoard::Clear() {
    for (DynamicScrollView* list : lists()) list->Clear();
    isFilled_ = false;
}

std::vector<DynamicScrollView*> StandingsBoard::lists() const { return {scrollView.get()}; }

void StandingsBoard::FindPlayer() {
    if (!running() || !isFilled_) return;
    for (DynamicScrollView* list : lists()) {
        const std::vector<Framework::RowData> entries = list->entries();
        const auto own = std::ranges::find_if(entries, [this](const auto& data) { return IsOwn(data); });
        // The entry lies in a local copy, but PointAtRow takes its item by value and can outlive
        // this call.
        if (own != entries.end()) Start(PointAtRow(list, *own));
    }
}

void StandingsBoard::OnOnlineStateUpdated() {
    for (const DynamicScrollView* list : lists()) {
        for (const Engine::Object* row : list->Items()) {
            auto* player = row ? row->Find<PlayerRow>() : nullptr;
            if (player) player->UpdateOnlineState();
        }
    }
}

} // namespace Olvex::Game
