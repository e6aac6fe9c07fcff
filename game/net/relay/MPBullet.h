// A rocket or a grenade that has burst on one device of a battle bursts on the other too.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {
class Bullet;
}

namespace Olvex::Game {

// It reports where its bullet has died: the host for all, the guest for those of his own side.
class MPBullet : public Engine::Component {
public:
    Framework::Weapons::Bullet* bullet() const; // of the same object

    void Created() override;

private:
    void OnDead();

    Engine::Ref<Framework::Weapons::Bullet> bullet_;
};

// Each battle scene has one. Bullets have no ids: the one that comes by the reported place is taken for the twin.
class MPBulletManager : public Engine::Component {
public:
    static void BulletDead(const Engine::Vector3& position); // the other device reports it

    void Created() override { instance_ = this; }
    void FrameStep() override;

private:
    struct BulletGroup {
        std::vector<Engine::Ref<MPBullet>> bullets; // that were under way at the report
        Engine::Vector3 expPosition;
        Framework::TimeWatch lifeTime;

        bool Step() const; // true when it is done
    };

    static inline Engine::Ref<MPBulletManager> instance_;

    std::vector<BulletGroup> groups_;
};

} // namespace Olvex::Game
