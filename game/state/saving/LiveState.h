// What saving and loading the player need of the running game.
#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace Olvex::Game {

class Profile;
class UserData;

// The game's database is this: a component that sets itself as the current one when it is created.
class LiveState {
public:
    static inline Engine::Ref<LiveState> current; // none while no game is there

    // ---- The economy ----

    virtual void BeginNewPlayer(int dogtags) = 0; // replaces everything by what a new player has
    // From the text that SaveEconomy made. False, or an exception, when it can't be read.
    virtual bool LoadEconomy(const std::string& text) = 0;
    // After that: from the player's record with its inventory, which was written in the same save.
    virtual void RebuildEconomy(const UserData& player) = 0;
    virtual std::string SaveEconomy() = 0;

    virtual void ValidateActiveUnits() = 0; // takes out of the active army what the loaded economy does not have

    // ---- The player's record with its inventory ----
    // The points that only the profile counts are no concern of it: SaveGame carries them over.

    virtual void Collect(Profile& profile) const = 0;   // writes into it what the player owns, wears and has reached
    virtual void Adopt(const UserData& received) = 0;   // replaces what the player owns, wears and has reached
    virtual bool isSubscriptionCardWorking() const = 0; // it keeps a winning streak alive

protected:
    ~LiveState() = default;
};

} // namespace Olvex::Game
