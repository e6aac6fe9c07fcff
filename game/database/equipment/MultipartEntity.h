// The items of which a player's figure consists. Each is collected in parts from loot boxes.
#pragma once

#include <cstdint>
#include <string_view>

#include "game/database/Economy.h"
#include "game/database/IGameEntity.h"
#include "game/database/Icon.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

class MultipartEntityContainer;

// Says how many parts an item needs; its container has the numbers.
enum class MultipartType : int32_t { None, Level1, Level2, Level3, Level4, Level5 };
inline constexpr std::string_view MultipartTypeNames[] = {"None", "Level1", "Level2", "Level3", "Level4", "Level5"};

enum class MultipartGroup : int32_t { Character, Helmet, Accessory, Glasses };
inline constexpr std::string_view MultipartGroupNames[] = {"Character", "Helmet", "Accessory", "Glasses"}; // text keys

// The item's object is a child of its group's container. `count` is the number of parts that the player has.
class MultipartEntity : public Entity, public IGameEntity {
public:
    uint8_t localId = 0; // within its container; 0 is the empty item, which takes off what the player wears
    int wearingSlot = 0; // see AccessoryEntity
    MultipartType type = MultipartType::None;
    CurrencyType currency = CurrencyType::None; // an item with a currency is sold, and isn't in loot boxes
    Icon icon;
    bool onlyUseByAI = false;
    bool hasTransparency = false; // tells the portrait's painter that the item is transparent

    virtual MultipartGroup group() const = 0;
    MultipartEntityContainer& container() const;

    int parts() const; // the parts that it needs
    bool isLocked() const override { return count() < parts(); }
    int duplicateCount() const { return count() - parts(); } // negative while it is locked
    virtual bool isValuePack() const { return false; }

    LootState GetState() const;
    void UpdateState(const LootState& state) { setCount(state.unlockedParts()); }

private:
    mutable Engine::Ref<MultipartEntityContainer> container_;
};

// The order of the lists: the empty item first, value packs last. Between them come first the items that the player
// owns or has parts of, and then the others; those that need fewer parts come first.
struct MultipartEntityComparer {
    static int Compare(const MultipartEntity& x, const MultipartEntity& y); // below 0: x comes first

    // Sorts pointers or Refs.
    template <class Item>
    bool operator()(const Item& x, const Item& y) const {
        return Compare(*x, *y) < 0;
    }
};

} // namespace Olvex::Game
