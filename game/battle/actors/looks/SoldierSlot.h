// Where on a figure each wearable item is attached.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Olvex::Game {

class SoldierSlotLoaderData;

// Custom items are built into the figure, below its object "Custom", and are only switched on and off.
enum class SoldierSlotPlace : int32_t { Head, Neck, RootBone, Character, Spine1, Spine2, LeftHand, RightHand, Custom };

// How one item is worn.
struct SoldierSlot {
    uint8_t id = 0; // the item's, within its kind
    SoldierSlotPlace slotPlace = SoldierSlotPlace::Head;
    Engine::Vector3 localPosition{};
    Engine::Quaternion localRotation{};
    Engine::Vector3 localScale = Engine::Vector3::One;
    std::string resourceName{};                 // of its model; empty: nothing is seen
    Engine::Ref<SoldierSlotLoaderData> owner{}; // the list in which this slot was found

    SoldierSlot Clone() const { return {id, slotPlace, localPosition, localRotation, localScale, resourceName}; }
};

struct SoldierSlotIdComparer {
    bool operator()(const SoldierSlot& a, const SoldierSlot& b) const { return a.id < b.id; }
};

// The items of one kind. A figure lists only those that it wears differently from its base.
class SoldierSlotLoaderData : public Engine::Component {
public:
    Engine::Ref<SoldierSlotLoaderData> base; // or none
    std::vector<SoldierSlot> slots;

    // These return none for an unknown item.
    SoldierSlot* GetMySlot(uint8_t itemId);
    SoldierSlot* GetSlot(uint8_t itemId); // its own, else the base's
};

// The bones of a figure to which wearable items are attached.
class SoldierSlotPlaceReference : public Engine::Component {
public:
    struct Slot {
        std::string name;
        SoldierSlotPlace type = SoldierSlotPlace::Head;
        Engine::Ref<Engine::Object> transform;
    };

    std::vector<Slot> slots;

    Engine::Object* GetSlot(SoldierSlotPlace type) const; // or none
};

} // namespace Olvex::Game
