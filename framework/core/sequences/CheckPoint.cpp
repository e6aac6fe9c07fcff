/*
 * Moves objects to their destinations and then switches objects off and on. The static Apply
 * searches the checkpoints for an index and runs the virtual Apply of the first match, so further
 * ones with that index are ignored.
 */
#include "framework/core/sequences/CheckPoint.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/text/NumberText.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework {

void CheckPoint::Apply() {
    for (const MoveTo& move : moves) {
        if (!move.object || !move.destination) continue;
        const Engine::Place& destination = move.destination->place();
        Engine::Place& moved = move.object->place();
        moved.setPosition(destination.position());
        if (move.useRotation) moved.setRotation(destination.rotation());
    }
    // Deactivating comes first, so an object in both lists ends up active.
    Utility::Activate(deactivates, false);
    Utility::Activate(activates, true);
}

void CheckPoint::Apply(int index) {
    for (CheckPoint* point : Engine::World::Current().FindAll<CheckPoint>(true)) {
        if (point->index == index) return point->Apply();
    }
    Engine::Log::Warning(Engine::NumberText::Format("Could not find CheckPoint with index of {0} to apply", index));
}

} // namespace Olvex::Framework
