// Puts helmets, glasses and accessories on a figure.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "game/battle/actors/looks/SoldierSlot.h"

namespace Olvex::Game {

class MultipartEntityContainer;
class UserData;

// The record of the commander on the object or above it. In the menus, the player's record.
const UserData& RecordOfWearer(const Engine::Object& object);

// Belongs on a child of the figure, beside a SoldierSlotPlaceReference. If any part of an item is missing, its slot
// stays empty and nothing is logged.
class SoldierSlotLoader : public Engine::Component {
public:
    static constexpr int SlotCount = 3;
    static constexpr uint8_t NotLoaded = 255;

    bool gameMode = false;                             // use the battle's models if there are any; else the menus'
    std::vector<Engine::Ref<Engine::Object>> defaults; // each is shown while the slot of its index is empty
    Engine::Ref<SoldierSlotLoaderData> data;
    bool autoLoad = true; // put on the items of the wearer's record in the first frame

    Engine::Event<> slotChanged; // a slot has a new object

    void LoadSlot(uint8_t itemId, int slot); // id 0 is nothing
    void LoadSlot(uint8_t itemId) { LoadSlot(itemId, GetSlot(itemId)); }
    void Load(const UserData& wearer); // all slots
    int GetSlot(uint8_t itemId) const; // as the catalogue says; 0 for an unknown item

    bool isLoaded() const; // a slot holds something, or was set to nothing
    uint8_t loadedId() const { return loaded_[0].id; }
    Engine::Object* loadedObject() const { return loaded_[0].object.get(); }
    Engine::Object* lastLoadedObject() const { return loaded_[lastLoadedSlot_].object.get(); }
    // These list the slots that hold something.
    std::vector<Engine::Object*> LoadedObjects() const;
    std::vector<uint8_t> LoadedObjectsIds() const;

    void Started() override;

protected:
    virtual std::vector<uint8_t> GetSlots(const UserData& wearer) const = 0; // the item in each slot
    virtual MultipartEntityContainer* container() const = 0;                 // or none
    virtual std::string resourceFolder() const = 0;   // of the templates "FOLDER/Game/NAME" and "FOLDER/Menu/NAME"
    virtual void InitializeObject(Engine::Object&) {} // called for each model after it is attached

private:
    struct LoadedObjectData {
        uint8_t id = NotLoaded;
        Engine::Ref<Engine::Object> object;
    };

    static void Unload(LoadedObjectData& slot);
    // These return whether the slot has changed.
    bool ShowBuiltIn(LoadedObjectData& slot, const SoldierSlot& item);
    bool Attach(LoadedObjectData& slot, const SoldierSlot& item);
    const Engine::Object* FindModel(const std::string& name) const;
    void RefreshDefaults();

    std::array<LoadedObjectData, SlotCount> loaded_;
    size_t lastLoadedSlot_ = 0;
};

class AccessoryLoader : public SoldierSlotLoader {
protected:
    std::vector<uint8_t> GetSlots(const UserData& wearer) const override;
    MultipartEntityContainer* container() const override;
    std::string resourceFolder() const override { return "Accessories"; }
};

class GlassesLoader : public SoldierSlotLoader {
protected:
    std::vector<uint8_t> GetSlots(const UserData& wearer) const override;
    MultipartEntityContainer* container() const override;
    std::string resourceFolder() const override { return "Glasses"; }
};

class HelmetLoader : public SoldierSlotLoader {
protected:
    std::vector<uint8_t> GetSlots(const UserData& wearer) const override;
    MultipartEntityContainer* container() const override;
    std::string resourceFolder() const override { return "Helmets"; }
};

} // namespace Olvex::Game
