// The soldier whom the player steers over the range.
#pragma once

#include "content/arsenal/Beams.h"
#include "content/models/figures/Puppet.h"
#include "content/showroom/range/Armoury.h"
#include "content/showroom/range/Targets.h"
#include "engine/physics/CharacterBody.h"
#include "framework/managers/Inventory.h"
#include "framework/presentation/effects/CharacterTrail.h"

namespace Olvex::Content::Range {

// The object's rotation is the direction of the soldier's aim, which the cameras follow. The visible figure is a child
// object, which turns to where he runs or shoots. He picks up weapons by walking into them, and always keeps one. He
// can be hurt, but not killed.
class Shooter : public Framework::Managers::Inventory {
public:
    static Shooter& Make(const Engine::Vector3& position);

    Engine::Ref<Gun> firstGun;
    Engine::Event<Gun&> drew; // he has taken another weapon into his hands

    // Orders from the controls and cameras. All but `picked` are set anew in each frame.
    Engine::Vector3 way; // over the ground; a length of 1 is his full speed
    Engine::Vector3 aimPoint;
    bool pullsTrigger = false;
    Engine::Ref<Target> picked; // the target that he keeps aiming at; may be null

    Gun* gun() const; // the weapon in his hands; null before his start
    int gunCount() const { return static_cast<int>(groups.front().items().size()); }
    Engine::Object& eye() const { return *eye_; } // a point at the height of his eyes, with his rotation
    Framework::Health& health() const { return object().Need<Framework::Health>(); }

    void ChangeGun(int steps); // steps forwards or back through the weapons that he carries
    void ChangeSlot();         // to the weapon's next mode of fire; reloads if there is only one
    void DropGun();
    void CallMortar(const Engine::Vector3& point); // ignored while the last salvo is under way
    void Dash();                                   // a trigger calls it by name

    void Started() override;
    void FrameStep() override;
    void TriggerEntered(Engine::Collider& other) override;
    const Engine::NameTable* names() const override;

private:
    void Draw(Gun& next);
    void Holster();
    void PlaySound(std::string_view name) const;
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);
    void Walk();
    void Aim(Gun& gun);
    void Pose(const Gun& gun);
    Motion MotionWith(const Gun& gun) const;
    Engine::Routine Salvo(Engine::Vector3 point);

    Engine::Ref<Engine::CharacterBody> body_;
    Engine::Ref<Puppet> puppet_;
    Engine::Ref<Engine::Object> eye_;
    Engine::Ref<Engine::Object> sight_; // at the eye, rotated towards the aim point
    Engine::Ref<Arsenal::ThrowArc> arc_;
    Engine::Ref<Framework::Effects::CharacterTrail> trail_;
    Engine::Vector3 velocity_;
    float facing_ = 0; // the figure's heading in the world, in degrees
    Framework::TimeWatch dashWatch_;
    Framework::TimeWatch dropWatch_; // until it is over he doesn't pick up what he has just dropped
    Framework::TimeWatch salvoWatch_;
};

} // namespace Olvex::Content::Range
