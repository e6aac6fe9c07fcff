// An explosion, which hits and pushes everything near it.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Quaternion.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework::Dynamics {

class ExplosionParams;

// The cause of an explosion, and values that replace the explosion's own.
struct ExplosionCause {
    Engine::Object* hitter = nullptr; // none: the explosion's own object
    Weapons::Weapon* shooter = nullptr;
    HitSource source = HitSource::None;
    std::string_view tag;              // empty: the explosion keeps its own tag
    ExplosionParams* params = nullptr; // none: the explosion's own
    Engine::Tracked* userData = nullptr;
};

// Hits and pushes every collider within reach when it is enabled, except those that its ExplosionParams exclude. Needs
// ExplosionParams on its object. Its template must be inactive: otherwise a copy that doesn't come from a pool would
// explode before Config is called.
class Explosion : public StaticBehaviour {
public:
    static constexpr float Reach = 2;        // metres; the same for all explosions
    static constexpr float FullStrength = 1; // metres; the strength falls off beyond this distance

    Engine::Vector3 offset{0, 0.2f, 0};                       // from the object to the centre, in world space
    std::vector<Engine::Ref<Engine::Collider>> selfColliders; // these aren't hit and don't protect others

    // Copied into each hit.
    HitSource source = HitSource::None;
    Engine::Ref<Weapons::Weapon> shooter;
    Engine::Ref<Engine::Object> hitter;
    Engine::Ref<Engine::Tracked> userData;

    // Spawns a copy of the template, sets the cause on its Explosion, if it has one, and activates it.
    static Engine::Object& SetOff(Engine::Object& templateObject, const Engine::Vector3& position,
                                  const Engine::Quaternion& rotation, const ExplosionCause& cause);

    // To be called before the object is enabled; lasts until it returns to its pool. See ExplosionCause for the values.
    virtual void Config(Engine::Object* hitter, Weapons::Weapon* shooter, HitSource source, std::string_view tag,
                        ExplosionParams* params);
    virtual void ApplyExplosion();
    virtual PainDegree GetPainDegree(float strength) const; // strength: 0 to 1

    bool IsAffectedByExplosion(std::string_view tag, int layer) const;
    bool IsUsedForRaycast(std::string_view tag) const;
    bool IsUsedForForce(std::string_view tag) const;
    static bool IsTagExist(std::string_view tag, const std::vector<std::string>& tags);

    void Enabled() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    struct Side {
        HitSource source;
        std::string tag;
    };

    ExplosionParams& params() const; // throws NullReference if there are none
    void Affect(Engine::Collider& collider, const Engine::Vector3& center);
    bool IsShielded(const Engine::Collider& collider, const Engine::Vector3& center,
                    const Engine::Vector3& point) const;
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);

    Engine::Ref<ExplosionParams> defaultParams_;
    Engine::Ref<ExplosionParams> givenParams_;
    std::optional<Side> ownSide_; // source and tag from before the first call of Config
};

} // namespace Olvex::Framework::Dynamics
