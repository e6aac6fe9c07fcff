/*
 * Connects helmets, glasses and accessories with the player's record, which holds the ids of what
 * he wears. Equip writes an item's localId there, isEquipped compares against it, and the
 * containers turn the stored id back into an item through GetItem. The containers also give the
 * number of parts for each type, from which an item's lock state follows.
 */
#include "game/database/equipment/Equipment.h"

#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

using PartsByType = std::array<int, std::size(MultipartTypeNames)>;
// Indexed by MultipartType, so the order must follow that enumeration: None needs 0 parts, and
// Level3 needs 10.
constexpr PartsByType HeadwearParts = {0, 2, 6, 10, 14, 18};
constexpr PartsByType AccessoryParts = {0, 2, 6, 10, 16, 18};

int PartsOf(MultipartType type, const PartsByType& parts) {
    // A negative type becomes a huge index here, so it also ends in the 0 for unknown types.
    const auto index = static_cast<size_t>(type);
    return index < parts.size() ? parts[index] : 0;
}

UserData& player() { return *SaveGame::profile().player(); }

std::array<Saved<uint8_t>*, 3> AccessoryPlaces() {
    return {&player().selectedAccessory, &player().selectedAccessory2, &player().selectedAccessory3};
}

} // namespace

// ---- Helmets ----

bool HelmetEntity::isEquipped() const { return player().selectedHelmet() == localId; }
void HelmetEntity::Equip() { player().selectedHelmet = localId; }

int Helmets::GetParts(MultipartType type) const { return PartsOf(type, HeadwearParts); }
MultipartEntity* Helmets::equippedHelmet() const { return GetItem(player().selectedHelmet()); }

// ---- Glasses ----

bool GlassesEntity::isEquipped() const { return player().selectedGlasses() == localId; }
void GlassesEntity::Equip() { player().selectedGlasses = localId; }

int Glasses::GetParts(MultipartType type) const { return PartsOf(type, HeadwearParts); }
MultipartEntity* Glasses::equippedItem() const { return GetItem(player().selectedGlasses()); }

// ---- Accessories ----

bool AccessoryEntity::isEquipped() const {
    const auto isThere = [this](const Saved<uint8_t>* place) { return (*place)() == localId; };
    // The empty item counts as worn only while all three places hold 0; another item needs just
    // one place that holds its id.
    return localId == 0 ? std::ranges::all_of(AccessoryPlaces(), isThere)
                        : std::ranges::any_of(AccessoryPlaces(), isThere);
}

void AccessoryEntity::Equip() {
    if (localId != 0) {
        // Replaces only what was in the same place: an item with wearingSlot 2 goes to
        // selectedAccessory3, and the other two places keep theirs.
        PlaceOf(player(), wearingSlot) = localId;
    } else {
        for (Saved<uint8_t>* place : AccessoryPlaces()) *place = 0;
    }
}

Saved<uint8_t>& AccessoryEntity::PlaceOf(UserData& wearer, int slot) {
    return slot == 1 ? wearer.selectedAccessory2 : slot == 2 ? wearer.selectedAccessory3 : wearer.selectedAccessory;
}

int Accessories::GetParts(MultipartType type) const { return PartsOf(type, AccessoryParts); }
MultipartEntity* Accessories::equippedItem1() const { return GetItem(player().selectedAccessory()); }
MultipartEntity* Accessories::equippedItem2() const { return GetItem(player().selectedAccessory2()); }
MultipartEntity* Accessories::equippedItem3() const { return GetItem(player().selectedAccessory3()); }

} // namespace Olvex::Game
