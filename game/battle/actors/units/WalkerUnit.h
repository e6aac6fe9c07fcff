// A unit on foot.
#pragma once

#include <string_view>

#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

class HumanSoundManager;
class WalkerInventory;

// Moves from cover to cover, and gets a weapon of its own in each life.
class WalkerUnit : public UnitActor {
public:
    Engine::Ref<Engine::Object> weaponPrefab; // may be none

    // Components of the same object.
    WalkerLocomotion& walker() const { return *walker_; }
    WalkerInventory* inventory() const { return inventory_.get(); }     // or none
    HumanSoundManager* humanSound() const { return humanSound_.get(); } // or none

    virtual bool coverFight() const = 0; // it fights from cover, so others aim at its head
    virtual bool IsAim();                // for trees

    virtual void ForceChangeCover();    // leaves its cover, since the player wants that for his commander
    void ValidateChangeCoverDistance(); // gives up the cover that its input asks for if it is too far away
    Cover* ValidateChangeCoverDistance(Cover* cover) const; // none if it is more than 15 m away

    Engine::Vector3 velocity() const override;
    void StopBattle() override;

    void FrameStep() override;

protected:
    virtual std::string_view searchState() const; // the state of its tree in which it looks for another cover

    void GetReferences() override;
    void Initialize() override;
    void Reboot() override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void CacheWeapon();
    void TakeWeapon();

    Engine::Ref<WalkerLocomotion> walker_;
    Engine::Ref<WalkerInventory> inventory_;
    Engine::Ref<HumanSoundManager> humanSound_;
    bool isWeaponCached_ = false;
    std::optional<float> savedCoverOffsetFactor_; // the template's
};

} // namespace Olvex::Game
