/*
 * Lets GameWeapon prepare the grenade, then sets a velocity that brings it to the target in
 * flightTime. Without a target or a Body, the base class's result stands.
 */
#include "game/battle/actors/weapons/PlungingLauncher.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/time/Random.h"
#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Game {

void PlungingLauncher::PrepareBullet(Framework::Weapons::Bullet* bullet) {
    GameWeapon::PrepareBullet(bullet);
    auto* body = bullet ? bullet->Find<Engine::Body>() : nullptr;
    if (!target || !body) return;
    const Framework::Weapons::WeaponProjectile& slot = selectedProjectile();
    Engine::Vector3 goal = *target;
    // With an accuracy of 0.8, about one grenade in five is led astray.
    if (Engine::Random::value() > slot.accuracy) goal += GetCurveTargetSpread(slot.spread, 0);
    body->setVelocity(CalculateBestThrowSpeed(spawnPosition(), goal, flightTime));
}

} // namespace Olvex::Game
