/*
 * Dresses a figure from a player's record. Load asks the subclass for the item of each slot and
 * passes them to LoadSlot, which clears the slot, looks up how the item is worn, and either
 * switches on a part built into the figure or attaches a copy of a model to a bone. The default
 * objects follow the state of the slots, and listeners hear of a change last.
 */
#include "game/battle/actors/looks/SoldierSlotLoader.h"

#include "engine/objects/Scene.h"
#include "framework/core/Utility.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/database/equipment/Equipment.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Object;

namespace {

constexpr std::string_view BuiltIn = "Custom";

} // namespace

const UserData& RecordOfWearer(const Object& object) {
    const auto* commander = object.FindAbove<HumanControllerBase>();
    return commander ? commander->data() : *SaveGame::profile().player();
}

void SoldierSlotLoader::Started() {
    if (autoLoad) Load(RecordOfWearer(object()));
}

void SoldierSlotLoader::Load(const UserData& wearer) {
    int slot = 0;
    // The position in the list is the slot's index, so GetSlots may return at most SlotCount
    // items.
    for (const uint8_t itemId : GetSlots(wearer)) LoadSlot(itemId, slot++);
}

int SoldierSlotLoader::GetSlot(uint8_t itemId) const {
    const MultipartEntity* item = container() ? container()->GetItem(itemId) : nullptr;
    return item ? item->wearingSlot : 0;
}

// ---- Putting on and taking off ----

void SoldierSlotLoader::LoadSlot(uint8_t itemId, int slot) {
    // Throws for a slot outside 0 to 2; a negative one becomes a huge index and throws too.
    LoadedObjectData& loaded = loaded_.at(static_cast<size_t>(slot));
    lastLoadedSlot_ = static_cast<size_t>(slot);
    // Kept even if no object follows. So id 0 makes isLoaded true, while LoadedObjectsIds leaves
    // the slot out.
    loaded.id = itemId;
    Unload(loaded);
    // Needed before the early return below: if the new item shows nothing, the default of this
    // slot must reappear.
    RefreshDefaults();

    const SoldierSlot* item = data ? data->GetSlot(itemId) : nullptr;
    if (!item || item->resourceName.empty()) return;
    const bool isBuiltIn = item->slotPlace == SoldierSlotPlace::Custom;
    const bool hasChanged = isBuiltIn ? ShowBuiltIn(loaded, *item) : Attach(loaded, *item);
    RefreshDefaults();
    // Fired after the defaults are refreshed, so listeners see the figure in its final state.
    // Merely emptying a slot does not fire it.
    if (hasChanged) slotChanged();
}

void SoldierSlotLoader::Unload(LoadedObjectData& slot) {
    // The slot is emptied first, whichever way the object is then removed.
    Object* worn = std::exchange(slot.object, nullptr).get();
    if (!worn) return;
    // A built-in part belongs to the figure and is needed again, so it is only hidden. It is
    // recognised by the name of its parent.
    if (worn->parent() && worn->parent()->name == BuiltIn) return worn->setActive(false);
    worn->setParent(nullptr);
    worn->Destroy();
}

bool SoldierSlotLoader::ShowBuiltIn(LoadedObjectData& slot, const SoldierSlot& item) {
    // The loader sits on a child of the figure, so the search starts at the parent to reach parts
    // that are not below the loader itself.
    Object& figure = object().parent() ? *object().parent() : object();
    const Object* parts = Framework::Utility::FindChildRecursive(figure, BuiltIn);
    if (!parts) return false;
    slot.object = parts->Child(item.resourceName);
    if (slot.object) slot.object->setActive(true);
    return true;
}

bool SoldierSlotLoader::Attach(LoadedObjectData& slot, const SoldierSlot& item) {
    const auto* places = Find<SoldierSlotPlaceReference>();
    Object* bone = places ? places->GetSlot(item.slotPlace) : nullptr;
    const Object* model = FindModel(item.resourceName);
    if (!bone || !model) return false;

    Object& worn = model->Copy(*bone);
    // These values are relative to the bone, so they are set once the copy hangs on it.
    worn.place().setLocalPosition(item.localPosition);
    worn.place().setLocalRotation(item.localRotation);
    worn.place().setLocalScale(item.localScale);
    slot.object = &worn;
    InitializeObject(worn);
    return true;
}

const Object* SoldierSlotLoader::FindModel(const std::string& name) const {
    // A battle model that doesn't exist falls back to the menu's: "Helmets/Game/NAME" is tried
    // first, then "Helmets/Menu/NAME".
    const Object* model = gameMode ? Engine::Templates::Find(resourceFolder() + "/Game/" + name) : nullptr;
    return model ? model : Engine::Templates::Find(resourceFolder() + "/Menu/" + name);
}

void SoldierSlotLoader::RefreshDefaults() {
    // Defaults and slots are paired by index; whatever one list has beyond the other is ignored,
    // and so are empty entries.
    for (size_t i = 0; i < std::min(defaults.size(), loaded_.size()); ++i) {
        if (defaults[i]) defaults[i]->setActive(!loaded_[i].object);
    }
}

// ---- What is worn ----

bool SoldierSlotLoader::isLoaded() const {
    return std::ranges::any_of(loaded_, [](const LoadedObjectData& slot) { return slot.object || slot.id == 0; });
}

std::vector<Object*> SoldierSlotLoader::LoadedObjects() const {
    std::vector<Object*> objects;
    for (const LoadedObjectData& slot : loaded_) {
        if (slot.object) objects.push_back(slot.object.get());
    }
    return objects;
}

std::vector<uint8_t> SoldierSlotLoader::LoadedObjectsIds() const {
    std::vector<uint8_t> ids;
    for (const LoadedObjectData& slot : loaded_) {
        if (slot.object) ids.push_back(slot.id);
    }
    return ids;
}

// ---- The three kinds ----

std::vector<uint8_t> AccessoryLoader::GetSlots(const UserData& wearer) const {
    return {wearer.selectedAccessory(), wearer.selectedAccessory2(), wearer.selectedAccessory3()};
}
MultipartEntityContainer* AccessoryLoader::container() const { return Accessories::instance(); }

// A single item always lands in slot 0, the one that loadedId and loadedObject read.
std::vector<uint8_t> GlassesLoader::GetSlots(const UserData& wearer) const { return {wearer.selectedGlasses()}; }
MultipartEntityContainer* GlassesLoader::container() const { return Glasses::instance(); }

std::vector<uint8_t> HelmetLoader::GetSlots(const UserData& wearer) const { return {wearer.selectedHelmet()}; }
MultipartEntityContainer* HelmetLoader::container() const { return Helmets::instance(); }

} // namespace Olvex::Game
