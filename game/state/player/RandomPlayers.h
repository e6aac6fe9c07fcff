// Creates players with random data, with whom developers test the service.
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
    // The items that these players can wear and carry.
    struct Catalogue {
        using Parts = std::map<uint8_t, int>; // an item's id -> the number of its parts; without the empty item

        static Catalogue OfTheGame(); // the game's catalogue, which must be loaded

        Parts soldiers;
        Parts helmets;
        Parts glasses;
        Parts accessories;

        // The default weapon of each class.
        uint8_t primaryWeapon = 0;
        uint8_t specialWeapon = 0;
        uint8_t explosiveWeapon = 0;
        uint8_t handGunWeapon = 0;
    };

    // Creates a player with an inventory. His army is that of the player at this device, if there is one.
    static std::shared_ptr<UserData> CreateRandomUser(const Catalogue& catalogue, const UserData* localPlayer);

    static std::shared_ptr<UserInfo> CreateRandomInfo(const Catalogue& catalogue);
    static std::vector<LootState> CreateRandomLootState(const Catalogue::Parts& parts);
};

} // namespace Olvex::Game
