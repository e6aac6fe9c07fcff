// The paratrooper.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/ai/Variants.h"
#include "game/battle/ai/rushers/Rusher.h"

namespace Olvex::Game {

// On both devices the paratrooper glides to an open cover in the middle of the field, and becomes a walker only when he
// has landed. Then he moves on whenever a cover nearer to his target is free. His ability is to land with armour.
class RusherParatrooper : public Rusher {
public:
    Engine::Ref<Engine::Object> parachutePrefab;   // may be none
    Engine::Ref<Engine::Object> parachutePosition; // where it is attached to him
    float flySpeed = 5;                            // metres a second
    float flyDistance = 40;                        // horizontal metres of the glide
    Framework::MinMax fireTime{1, 2.5f};           // seconds of a burst
    Framework::MinMax fireInterval{1, 2};          // seconds between two

    Engine::Event<> landed;

    UnitNames unitId() const override { return UnitNames::RusherParatrooper; }
    bool coverFight() const override { return false; }

    bool isFlying() const { return isFlying_; }
    bool isAirborne() const override { return isFlying_; }
    Engine::Vector3 velocity() const override;

    Cover* GetNextCover() const; // or none
    float GetFireInterval() const { return fireInterval.Random(); }

    // ---- For his tree ----

    virtual Result Fly() const;
    virtual Result SelectCover();
    virtual bool CheckChangeCover() const;
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(bool begin);
    virtual bool NeedReload() const;

    void FrameStep() override;

protected:
    Tree TakeTree() override;
    void Say(HumanSoundType) override {} // he never speaks

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void SelectLandingCover();
    void EnableFly(); // begins the glide, once in a life, as soon as he has a cover
    void EnableSpecial(bool enable);
    void Glide();
    void Land();
    void EndFlight();
    void ShowWeapon(bool show);
    std::optional<Engine::Vector3> referencePoint() const; // the point that he tries to get near

    bool isFlying_ = false;
    bool flyStartup_ = false;               // the glide of this life has begun
    Engine::Ref<Engine::Object> parachute_; // while it hangs on him
    Engine::Ref<Engine::Object> stowedWeapon_;
};

using VeteranParatrooper = VeteranOf<RusherParatrooper, UnitNames::VeteranParatrooper>;

} // namespace Olvex::Game
