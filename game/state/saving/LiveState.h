// The interface through which saving and loading use the running game.
#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace Olvex::Game {

class Profile;
class UserData;

// The game's database implements it and sets itself as `current` when it is created.
class LiveState {
public:
    static inline Engine::Ref<LiveState> current; // none while the database doesn't exist

    // ---- The economy ----

    virtual void BeginNewPlayer(int dogtags) = 0; // replaces everything with the state of a new player
    // Loads a text made by SaveEconomy. Returns false or throws if it can't be read.
    virtual bool LoadEconomy(const std::string& text) = 0;
    // Used if LoadEconomy has failed: restores the economy from the player's record with its inventory, which was saved
    // at the same time.
    virtual void RebuildEconomy(const UserData& player) = 0;
    virtual std::string SaveEconomy() = 0;
    virtual bool isEconomyChanged() const = 0; // since it was saved or loaded
    virtual bool areGoodsChanged() const = 0;  // the same, without what the hits and kills of a battle count

    virtual void ValidateActiveUnits() = 0; // removes units from the active army that the player doesn't own

    // ---- The player's record with its inventory ----
    // Points that only the profile counts are not included. SaveGame copies them.

    virtual void Collect(Profile& profile) const = 0; // writes the player's items, outfit and progress into the profile
    virtual void Adopt(const UserData& received) = 0; // replaces the player's items, outfit and progress
    virtual bool isSubscriptionCardWorking() const = 0; // a working card keeps the winning streak alive

protected:
    ~LiveState() = default;
};

} // namespace Olvex::Game
