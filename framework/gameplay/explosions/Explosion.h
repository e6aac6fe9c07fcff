// A blast.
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

// Who is behind a blast.
struct ExplosionCause {
    Engine::Object* hitter = nullptr; // none: the blast's own object
    Weapons::Weapon* shooter = nullptr;
    HitSource source = HitSource::None;
    std::string_view tag;              // empty: the blast keeps its own
    ExplosionParams* params = nullptr; // none: the blast's own
    Engine::Tracked* userData = nullptr;
};

// Each time it is switched on it hits and pushes every collider in reach, friend and foe alike. It needs
// ExplosionParams on its object. Its template is inactive: a copy that no pool makes would else go off before it is
// told whose it is.
class Explosion : public StaticBehaviour {
public:
    static constexpr float Reach = 2;        // metres, of every blast
    static constexpr float FullStrength = 1; // up to here

    Engine::Vector3 offset{0, 0.2f, 0};                       // from the object to the centre, in the world
    std::vector<Engine::Ref<Engine::Collider>> selfColliders; // neither hit nor shielding

    // Go into every hit.
    HitSource source = HitSource::None;
    Engine::Ref<Weapons::Weapon> shooter;
    Engine::Ref<Engine::Object> hitter;
    Engine::Ref<Engine::Tracked> userData;

    // Spawns a template, tells its Explosion the cause, if it has one, and switches it on.
    static Engine::Object& SetOff(Engine::Object& templateObject, const Engine::Vector3& position,
                                  const Engine::Quaternion& rotation, const ExplosionCause& cause);

    // Before it is switched on; holds until it is back in its pool. The values mean what they do in a cause.
    virtual void Config(Engine::Object* hitter, Weapons::Weapon* shooter, HitSource source, std::string_view tag,
                        ExplosionParams* params);
    virtual void ApplyExplosion();
    virtual PainDegree GetPainDegree(float strength) const; // 0 to 1

    bool IsAffectedByExplosion(std::string_view tag, int layer) const;
    bool IsUsedForRaycast(std::string_view tag) const;
    bool IsUsedForForce(std::string_view tag) const;
    static bool IsTagExist(std::string_view tag, const std::vector<std::string>& tags);

    void Enabled() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void UnhookEvents() override;

private:
    struct Side {
        HitSource source;
        std::string tag;
    };

    ExplosionParams& params() const; // NullReference when there are none
    void Affect(Engine::Collider& collider, const Engine::Vector3& center);
    bool IsShielded(const Engine::Collider& collider, const Engine::Vector3& center,
                    const Engine::Vector3& point) const;
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);

    Engine::Ref<ExplosionParams> defaultParams_;
    Engine::Ref<ExplosionParams> givenParams_;
    std::optional<Side> ownSide_; // from before it was first told a cause
};

} // namespace Olvex::Framework::Dynamics
