// The warcards that a player owns, as others can see them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/state/StateRecord.h"

namespace Olvex::Game {

class WarcardDeckData : public SavedRecord<WarcardDeckData> {
public:
    WarcardDeckData() { SetDirty(); } // a new deck has to be saved
    static std::shared_ptr<WarcardDeckData> CreateWarcardDeckData() { return std::make_shared<WarcardDeckData>(); }

    Saved<std::vector<uint8_t>> warcards;   // the ids of the cards
    Saved<std::vector<uint8_t>> cardsCount; // the number of copies of each card; the list may be shorter
    // The user ids of the squad mates whose cards the player has; "" for free places.
    Saved<std::vector<std::string>> buddyCards;

    void Add(uint8_t id);
    void Remove(uint8_t id); // replaces the id by 0

    uint8_t GetCount(uint8_t id) const;
    void SetCount(uint8_t id, uint8_t count); // does nothing if the deck lacks the card

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
