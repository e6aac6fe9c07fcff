// The soldier who is steered over the range.
#pragma once

#include "content/arsenal/Beams.h"
#include "content/models/figures/Puppet.h"
#include "content/showroom/range/Armoury.h"
#include "content/showroom/range/Targets.h"
#include "engine/physics/CharacterBody.h"
#include "framework/managers/Inventory.h"
#include "framework/presentation/effects/CharacterTrail.h"

namespace Olvex::Content::Range {

// His object looks where he is heading, and cameras go by that; his figure turns to where he runs or shoots. He picks
// up the weapons that he walks into, and is never without one. He can be hurt, but not killed.
class Shooter : public Framework::Managers::Inventory {
public:
    static Shooter& Make(const Engine::Vector3& position);

    Engine::Ref<Gun> firstGun;
    Engine::Event<Gun&> drew; // he has taken another weapon into his hands

    // What he is told, anew in each frame.
    Engine::Vector3 way; // over the ground; at a length of 1 he runs as fast as he can
    Engine::Vector3 aimPoint;
    bool pullsTrigger = false;
    Engine::Ref<Target> picked; // that he is to keep his aim on; or none

    Gun* gun() const; // in his hands; none before his start
    int gunCount() const { return static_cast<int>(groups.front().items().size()); }
    Engine::Object& eye() const { return *eye_; } // above him, with his heading
    Framework::Health& health() const { return object().Need<Framework::Health>(); }

    void ChangeGun(int steps); // onwards or back among those that he has
    void ChangeSlot();         // to the next; a weapon that has only one is reloaded
    void DropGun();
    void CallMortar(const Engine::Vector3& point); // nothing happens while the last salvo is under way
    void Dash();                                   // also by name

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
    Engine::Ref<Engine::Object> sight_; // at the eye, looking at the aim point
    Engine::Ref<Arsenal::ThrowArc> arc_;
    Engine::Ref<Framework::Effects::CharacterTrail> trail_;
    Engine::Vector3 velocity_;
    float facing_ = 0; // of the figure, in the world
    Framework::TimeWatch dashWatch_;
    Framework::TimeWatch dropWatch_; // he doesn't take back what is still in the air
    Framework::TimeWatch salvoWatch_;
};

} // namespace Olvex::Content::Range
