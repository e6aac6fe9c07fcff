// The warcards that a player owns, as others see them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/state/StateRecord.h"

namespace Olvex::Game {

class WarcardDeckData : public SavedRecord<WarcardDeckData> {
public:
    WarcardDeckData() { SetDirty(); } // a player's first deck is still to be saved
    static std::shared_ptr<WarcardDeckData> CreateWarcardDeckData() { return std::make_shared<WarcardDeckData>(); }

    Saved<std::vector<uint8_t>> warcards;       // their ids
    Saved<std::vector<uint8_t>> cardsCount;     // how many of each; may be shorter
    Saved<std::vector<std::string>> buddyCards; // the user ids behind them; empty where none is owned

    // Like all changes within the lists, these don't mark the record as changed.
    void Add(uint8_t id);
    void Remove(uint8_t id); // leaves a 0 in its place

    uint8_t GetCount(uint8_t id) const;
    void SetCount(uint8_t id, uint8_t count); // of a card that is there

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
