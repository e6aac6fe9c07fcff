// The pack with a soldier, a helmet and a weapon that are not to be had otherwise, with gold and days as a VIP.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/Singleton.h"
#include "game/database/offers/CollectionPackEntity.h"

namespace Olvex::Game {

class ValuePackHelmetEntity;
class ValuePackSoldierEntity;

// Its items are in ValuePackItems.h.
class ValuePackEntity : public CollectionPackEntity, public Framework::Singleton<ValuePackEntity> {
public:
    // What the store shows of it.
    Engine::Ref<ValuePackSoldierEntity> unlockingCharacter;
    Engine::Ref<ValuePackHelmetEntity> unlockingHelmet;

    int rewardVipDays = 14;
    int rewardGold = 200;

    static inline Engine::Event<> refresh; // it has been handed over

    bool isBought() const override; // and the player has its rank

    // The gold and the days are handed over only where the player sees it: on the first page of the menu or in the
    // store, without a dialog. Elsewhere they wait until the store calls this again.
    void OnBought() override;
    bool needApplyBought() const { return count() == Waiting; }

    // The player's record says only whether it was paid for, at whatever rank.
    bool GetState() const { return count() != NotBought; }
    void SetState(bool isPaid); // what waits at this device goes on waiting: no other can have handed it over

    void Created() override;

private:
    enum State { NotBought, HandedOver, Waiting }; // its count

    void HandOver();
};

} // namespace Olvex::Game
