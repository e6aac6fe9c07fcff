/*
 * Turns a heading into one of the eight sectors around a cover, and searches or mirrors the
 * neighbours stored in them.
 */
#include "game/battle/actors/covers/CoverLink.h"

#include "engine/math/Round.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Game {

int CoverLink::GetIndex(float heading) {
    constexpr int Width = 360 / Sectors;
    // With 45 degrees to a sector, a heading of 100 gives 122.5, rounded to 122, so sector 2. A
    // sum that rounds up to 360 gives 8, which the modulo turns into 0.
    return Engine::Round::HalfToEven<int>(Framework::MathHelper::ClampAngle360(heading + Width * 0.5f)) / Width %
           Sectors;
}

Cover* CoverLink::GetFreeNeighbour() const {
    const Cover& own = *Find<Cover>();
    for (const LinkAngle& sector : links) {
        Cover* neighbour = sector.GetCover(own.isVisible());
        if (!neighbour || neighbour->actor || neighbour->position != own.position) continue;
        if (neighbour->playerCover || !own.playerCover) return neighbour;
    }
    return nullptr;
}

void CoverLink::SwitchSide() {
    for (LinkAngle& sector : links) {
        if (sector.covered) sector.covered = sector.covered->mirror;
        if (sector.visible) sector.visible = sector.visible->mirror;
    }
}

} // namespace Olvex::Game
