// Made-up players, with whom developers try the service.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

namespace Olvex::Game {

class LootState;
class UserData;
class UserInfo;

class RandomPlayers {
public:
    // What the game's catalogue offers them.
    struct Catalogue {
        using Parts = std::map<uint8_t, int>; // of how many parts each item consists, by its id; without the empty one

        static Catalogue OfTheGame(); // which must be there

        Parts soldiers;
        Parts helmets;
        Parts glasses;
        Parts accessories;

        // The default of each class.
        uint8_t primaryWeapon = 0;
        uint8_t specialWeapon = 0;
        uint8_t explosiveWeapon = 0;
        uint8_t handGunWeapon = 0;
    };

    // With an inventory, and the army of the player at this phone, if there is one.
    static std::shared_ptr<UserData> CreateRandomUser(const Catalogue& catalogue, const UserData* localPlayer);

    static std::shared_ptr<UserInfo> CreateRandomInfo(const Catalogue& catalogue);
    static std::vector<LootState> CreateRandomLootState(const Catalogue::Parts& parts);
};

} // namespace Olvex::Game
