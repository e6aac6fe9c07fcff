// A pack of the store that a player can buy once.
#pragma once

#include <string>

#include "game/database/Economy.h"

namespace Olvex::Game {

class UserInfo;

class CollectionPackEntity : public Entity {
public:
    std::string productId;  // at the store
    int price = 59'900;     // in real money
    int prePrice = 149'900; // a higher price, shown struck through
    int sale = 60;          // percent off
    int packIndex = -1;     // index of its flag in the player's record; -1: none
    int unlockRank = 42;    // rank from which it is offered

    virtual bool isBought() const { return count() > 0; }
    virtual void OnBought() { setCount(1); }
    virtual int gold() const { return 0; } // what it brings

    void LoadState(const UserInfo& info);
    void SaveState(UserInfo& info) const; // sets the flag if the pack is bought, and never clears it
};

} // namespace Olvex::Game
