// All soldiers of the catalogue, including the invaders.
#pragma once

#include "game/database/army/SoldierEntity.h"
#include "game/database/equipment/MultipartEntityContainer.h"

namespace Olvex::Game {

enum class SoldierNames : uint8_t;

class Soldiers : public OnlyContainer<Soldiers> {
public:
    MultipartEntity& equippedCharacter() const; // if the player's record names no soldier, it gets the first one

    // These return none for an unknown soldier.
    using MultipartEntityContainer::GetItem;
    MultipartEntity* GetItem(SoldierNames name) const { return GetItem(static_cast<int>(name)); }
    SoldierEntity* GetInvader(Zub::Service::InvadeType invadeType) const;

    int GetParts(MultipartType partsType) const override;
};

} // namespace Olvex::Game
