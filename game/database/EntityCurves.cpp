/*
 * Finds a curve by name among the components of its own object. The first match wins, and names
 * must match exactly.
 */
#include "game/database/EntityCurves.h"

#include "engine/objects/Object.h"
#include "framework/managers/levels/LinearCurve.h"

namespace Olvex::Game {

using Framework::Modules::LinearCurve;

LinearCurve* EntityCurves::GetLinearCurve(std::string_view name) const {
    for (LinearCurve* curve : object().FindAll<LinearCurve>()) {
        if (curve->name == name) return curve;
    }
    return nullptr;
}

} // namespace Olvex::Game
