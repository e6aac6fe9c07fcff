// Makes rockets and grenades explode on both devices of a battle.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {
class Bullet;
}

namespace Olvex::Game {

// Reports where the bullet on its object has exploded: the host for all bullets, the guest only for those of his own
// side.
class MPBullet : public Engine::Component {
public:
    Framework::Weapons::Bullet* bullet() const; // the bullet on the same object

    void Created() override;

private:
    void OnDead();

    Engine::Ref<Framework::Weapons::Bullet> bullet_;
};

// Each battle scene has one. Bullets have no ids, so the one that comes closest to the reported position is taken for
// the same bullet.
class MPBulletManager : public Engine::Component {
public:
    static void BulletDead(const Engine::Vector3& position); // called when the other device reports an explosion

    void Created() override { instance_ = this; }
    void FrameStep() override;

private:
    struct BulletGroup {
        std::vector<Engine::Ref<MPBullet>> bullets; // those in flight when the report arrived
        Engine::Vector3 expPosition;
        Framework::TimeWatch lifeTime;

        bool Step() const; // true when the group is finished
    };

    static inline Engine::Ref<MPBulletManager> instance_;

    std::vector<BulletGroup> groups_;
};

} // namespace Olvex::Game
