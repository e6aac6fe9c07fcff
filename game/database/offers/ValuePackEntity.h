// The value pack: a soldier, a helmet and a weapon that are sold nowhere else, with gold and VIP days.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/Singleton.h"
#include "game/database/offers/CollectionPackEntity.h"

namespace Olvex::Game {

class ValuePackHelmetEntity;
class ValuePackSoldierEntity;

// The pack's items are in ValuePackItems.h.
class ValuePackEntity : public CollectionPackEntity, public Framework::Singleton<ValuePackEntity> {
public:
    // The items that the store shows.
    Engine::Ref<ValuePackSoldierEntity> unlockingCharacter;
    Engine::Ref<ValuePackHelmetEntity> unlockingHelmet;

    int rewardVipDays = 14;
    int rewardGold = 200;

    static inline Engine::Event<> refresh; // its contents have been granted

    bool isBought() const override; // true only if the player also has the rank for it

    // Gold and VIP days are granted only where the player sees it: on the main page of the menu or in the store,
    // without an open dialog. Otherwise they wait until the store calls this again.
    void OnBought() override;
    int gold() const override { return rewardGold; }
    bool needApplyBought() const { return count() == Waiting; }

    // The player's record stores only whether the pack was paid for, whatever the rank.
    bool GetState() const { return count() != NotBought; }
    // Gold and VIP days that still wait on this device go on waiting, since no other device can have granted them.
    void SetState(bool isPaid);

    void Created() override;

private:
    enum State { NotBought, HandedOver, Waiting }; // the values of `count`

    void HandOver();
};

} // namespace Olvex::Game
