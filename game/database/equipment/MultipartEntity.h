// What the player's figure is dressed in. Each item is collected in parts, out of loot boxes.
#pragma once

#include <cstdint>
#include <string_view>

#include "game/database/Economy.h"
#include "game/database/IGameEntity.h"
#include "game/database/Icon.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

class MultipartEntityContainer;

// How many parts an item needs; its container has the numbers.
enum class MultipartType : int32_t { None, Level1, Level2, Level3, Level4, Level5 };
inline constexpr std::string_view MultipartTypeNames[] = {"None", "Level1", "Level2", "Level3", "Level4", "Level5"};

enum class MultipartGroup : int32_t { Character, Helmet, Accessory, Glasses };
inline constexpr std::string_view MultipartGroupNames[] = {"Character", "Helmet", "Accessory", "Glasses"}; // text keys

// It stands below the container of its group. Its count is the parts that the player has.
class MultipartEntity : public Entity, public IGameEntity {
public:
    uint8_t localId = 0; // in its container; 0 is the empty item, with which the player takes off what he wears
    int wearingSlot = 0; // see AccessoryEntity
    MultipartType type = MultipartType::None;
    CurrencyType currency = CurrencyType::None; // an item with a currency is sold, and in no loot box
    Icon icon;
    bool onlyUseByAI = false;
    bool hasTransparency = false; // the portrait of who wears it needs more care

    virtual MultipartGroup group() const = 0;
    MultipartEntityContainer& container() const;

    int parts() const; // that it needs
    bool isLocked() const override { return count() < parts(); }
    int duplicateCount() const { return count() - parts(); } // below 0 while it is locked
    virtual bool isValuePack() const { return false; }

    LootState GetState() const;
    void UpdateState(const LootState& state) { setCount(state.unlockedParts()); }

private:
    mutable Engine::Ref<MultipartEntityContainer> container_;
};

// The order of the lists: the empty item first and value packs last; between them first what the player owns or has
// parts of, and the cheaper ones before the others.
struct MultipartEntityComparer {
    static int Compare(const MultipartEntity& x, const MultipartEntity& y); // below 0: x comes first

    // Sorts pointers or Refs.
    template <class Item>
    bool operator()(const Item& x, const Item& y) const {
        return Compare(*x, *y) < 0;
    }
};

} // namespace Olvex::Game
