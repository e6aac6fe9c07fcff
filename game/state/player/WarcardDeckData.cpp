/*
 * Keeps the owned cards and their numbers of copies in two parallel lists, linked only by
 * position. The lists may differ in length, so both count methods check the index first.
 */
#include "game/state/player/WarcardDeckData.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Game {

using namespace Framework::IO;

const RecordTable& WarcardDeckData::recordTable() {
    static const RecordTableOf<WarcardDeckData, Framing::Exchanged> table({
        {1, "Warcards", &WarcardDeckData::warcards},
        {3, "CardsCount", &WarcardDeckData::cardsCount},
        {2, "BuddyCards", &WarcardDeckData::buddyCards},
    });
    return table;
}

void WarcardDeckData::Add(uint8_t id) { warcards.Edit().push_back(id); }

// Leaving a 0 keeps the later cards at their positions, and so with their counts: {7, 9, 4}
// without 9 becomes {7, 0, 4}.
void WarcardDeckData::Remove(uint8_t id) {
    const auto found = std::ranges::find(warcards.Edit(), id);
    if (found != warcards().end()) *found = 0;
}

uint8_t WarcardDeckData::GetCount(uint8_t id) const {
    const auto index = static_cast<size_t>(std::ranges::find(warcards(), id) - warcards().begin());
    // An unknown card's index equals the list's size, so it gives 0 too.
    return index < std::min(warcards().size(), cardsCount().size()) ? cardsCount()[index] : 0;
}

void WarcardDeckData::SetCount(uint8_t id, uint8_t count) {
    const auto index = static_cast<size_t>(std::ranges::find(warcards(), id) - warcards().begin());
    if (index == warcards().size()) return;
    if (cardsCount().size() <= index) cardsCount.Edit().resize(index + 1);
    cardsCount.Edit()[index] = count;
}

} // namespace Olvex::Game
