/*
 * Looks up the pieces of a road on first use and keeps the results, and converts grid squares to
 * metres. roadStart asks each piece for its part, which in turn finds the scene's road and
 * searches its catalogue by id. A search that finds nothing is repeated on the next call.
 */
#include "framework/presentation/roads/Road.h"

#include "engine/objects/World.h"
#include "framework/core/values/MathHelper.h"
#include "framework/core/values/Path3D.h"

namespace Olvex::Framework::Roads {

RoadPartObject* Road::roadStart() const {
    if (roadStart_) return roadStart_.get();
    for (RoadPartObject* each : Engine::World::Current().FindAll<RoadPartObject>()) {
        const RoadGroup* group = each->part() ? each->part()->group() : nullptr;
        // Pieces without a catalogue entry or a group are passed over.
        if (!group || group->groupType != RoadGroupType::Start) continue;
        roadStart_ = each;
        break;
    }
    return roadStart_.get();
}

Path3D* Road::waypoint() const {
    if (!waypoint_) waypoint_ = Find<Path3D>();
    return waypoint_.get();
}

RoadPart* RoadPartObject::part() const {
    if (part_) return part_.get();
    const Road* road = Engine::World::Current().Find<Road>();
    // The cast gives null if the entity with this id is not a RoadPart.
    if (road && road->field) part_ = dynamic_cast<RoadPart*>(road->field->GetEntityInChildren(roadPartId));
    return part_.get();
}

Engine::Vector3 RoadPartObject::size() const {
    const auto& [x, y, z] = sizeFactor;
    // Factors of 1, 1 and 2 give 20 by 20 by 40 metres.
    return Engine::Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)) * Road::UnitSize;
}

Engine::Box RoadPartObject::occupiedSpace() const { return MathHelper::GetOccupiedSpace(bounding(), place()); }
Engine::Box RoadDecorObject::occupiedSpace() const { return MathHelper::GetOccupiedSpace(bounding(), place()); }

} // namespace Olvex::Framework::Roads
