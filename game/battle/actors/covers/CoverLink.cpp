#include "game/battle/actors/covers/CoverLink.h"

#include "engine/math/Round.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Game {

int CoverLink::GetIndex(float heading) {
    constexpr int Width = 360 / Sectors;
    return Engine::Round::HalfToEven<int>(Framework::MathHelper::ClampAngle360(heading + Width * 0.5f)) / Width %
           Sectors;
}

void CoverLink::SwitchSide() {
    for (LinkAngle& sector : links) {
        if (sector.covered) sector.covered = sector.covered->mirror;
        if (sector.visible) sector.visible = sector.visible->mirror;
    }
}

} // namespace Olvex::Game
