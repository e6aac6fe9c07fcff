/*
 * Answers three yes-or-where questions about the moment at which they are asked, from the
 * positions of the figures, crates and grenades in the running battle. Nothing is stored between
 * calls.
 */
#include "tests/player/Battlefield.h"

#include "engine/objects/World.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/crates/ScoreBox.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

constexpr float GrenadeFear = 3.5f; // in metres: a grenade that is closer counts as near

float Distance(const Component& a, const Component& b) {
    return Framework::MathHelper::HorizontalDistance(a.place().position(), b.place().position());
}

} // namespace

// The chest's height is compared as it is, without subtracting the height of the ground beneath
// the figure.
bool IsExposed(const Actor& figure) { return figure.GetTargetPosition(Framework::HitBone::Chest).y > 1.15f; }

Actor* CrateInSight(const PlayerController& me) {
    const Cover* cover = me.walker().currentCover();
    Actor* nearest = nullptr;
    for (ScoreBox* crate : ActorManager::GetOthers<ScoreBox>(true)) {
        const Vector3 way = crate->place().position() - me.place().position();
        // This is the part of the way that lies along the cover's direction, so a crate far to the
        // side can still count. Without a cover it is 0, which fails the lower limit below, and
        // the result is null.
        const float ahead = cover ? Vector3::Dot(way, cover->actorDirection()) : 0;
        if (ahead < 4 || ahead > 16) continue;
        // Among crates 4 to 16 ahead, the straight horizontal distance decides; on a tie the first
        // one found stays.
        if (!nearest || Distance(*crate, me) < Distance(*nearest, me)) nearest = crate;
    }
    return nearest;
}

bool IsGrenadeNear(const PlayerController& me) {
    return std::ranges::any_of(World::Current().FindAll<GrenadeBullet>(), [&](const GrenadeBullet* grenade) {
        return IsOfOpponentSide(grenade->source) && !grenade->isDead() && Distance(*grenade, me) < GrenadeFear;
    });
}

} // namespace Olvex::Testing
