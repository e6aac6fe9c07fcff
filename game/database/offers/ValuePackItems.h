// Items that belong to a pack, and are locked until it is bought.
#pragma once

#include "game/database/army/SoldierEntity.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/offers/ValuePackEntity.h"

namespace Olvex::Game {

template <class Item>
class ValuePackItem : public Item {
public:
    Engine::Ref<CollectionPackEntity> collection; // none: the value pack

    bool isValuePack() const override { return true; }

    const CollectionPackEntity& pack() const {
        return collection ? *collection : *Engine::Ref<CollectionPackEntity>(ValuePackEntity::instance());
    }
};

class ValuePackSoldierEntity : public ValuePackItem<SoldierEntity> {
public:
    Icon bust; // for the pack, which has no frame around him

    bool isLocked() const override { return !pack().isBought(); }
};

class ValuePackHelmetEntity : public ValuePackItem<HelmetEntity> {
public:
    bool isLocked() const override { return !pack().isBought(); }
};

class ValuePackWeaponEntity : public ValuePackItem<WeaponEntity> {
public:
    int realUnlockRank() const override { return pack().unlockRank; }
    bool isBought() const override { return pack().isBought(); }
};

} // namespace Olvex::Game
