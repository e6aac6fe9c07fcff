#include "game/net/relay/MPBullet.h"

#include "engine/objects/World.h"
#include "framework/gameplay/bullets/Bullet.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/relay/ClientManager.h"

namespace Olvex::Game {

using Framework::Weapons::Bullet;

namespace {

constexpr float GroupSeconds = 2;
constexpr float NearSquared = 0.5f; // square metres; a bullet this near is taken for the reported one

} // namespace

Bullet* MPBullet::bullet() const { return bullet_.get(); }

void MPBullet::Created() {
    bullet_ = &object().Need<Bullet>();
    bullet_->dead.Add(this, &MPBullet::OnDead);
}

// The side is checked only now, because bullets from a pool are used by both sides.
void MPBullet::OnDead() {
    if (!BattleManager::isMultiplayer() || !ClientManager::instance()) return;
    if (BattleManager::isServer() || IsTaggedPlayer(object()))
        ClientManager::instance()->BulletDead(place().position());
}

void MPBulletManager::BulletDead(const Engine::Vector3& position) {
    if (!instance_) return;
    const std::vector<MPBullet*> bullets = Engine::World::Current().FindAll<MPBullet>();
    if (bullets.empty()) return;
    instance_->groups_.push_back({{bullets.begin(), bullets.end()}, position, {}});
    instance_->groups_.back().lifeTime.Begin(GroupSeconds);
}

void MPBulletManager::FrameStep() {
    std::erase_if(groups_, [](const BulletGroup& group) { return group.Step(); });
}

bool MPBulletManager::BulletGroup::Step() const {
    if (lifeTime.isOver()) return true;
    Bullet* nearest = nullptr;
    float least = 0;
    for (const Engine::Ref<MPBullet>& each : bullets) {
        Bullet* bullet = each ? each->bullet() : nullptr;
        if (!bullet || bullet->isDead() || bullet->isDestroyed()) continue;
        const float squared = (bullet->place().position() - expPosition).squaredLength();
        if (nearest && squared >= least) continue;
        nearest = bullet;
        least = squared;
    }
    if (!nearest) return true;
    if (least >= NearSquared) return false;
    nearest->place().setPosition(expPosition);
    nearest->Explode(); // this bullet is a moment behind the reported one, and without this it would never hit anybody
    return true;
}

} // namespace Olvex::Game
