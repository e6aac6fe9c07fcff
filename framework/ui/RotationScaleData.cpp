/*
 * Copies the local rotation and scale of a Place into a record and writes them to another Place,
 * leaving positions alone. ApplyTo calls Validate first, so a zero scale is replaced in the record
 * before it reaches the target.
 */
#include "framework/ui/RotationScaleData.h"

#include "engine/objects/Place.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

void RotationScaleData::CopyFrom(const Engine::Place& place) {
    rotation = place.localRotation();
    localScale = place.localScale();
}

void RotationScaleData::ApplyTo(Engine::Place& place) {
    Validate();
    place.setLocalRotation(rotation);
    place.setLocalScale(localScale);
}

void RotationScaleData::Validate() {
    // Only zero on all three axes counts as unset; (1, 0, 1) is kept.
    if (localScale.x == 0 && localScale.y == 0 && localScale.z == 0) localScale = Engine::Vector3::One;
}

const IO::RecordTable& RotationScaleData::recordTable() {
    static const IO::RecordTableOf<RotationScaleData, IO::Framing::Plain, &RotationScaleData::Validate> table({
        {"Rotation", &RotationScaleData::rotation},
        {"LocalScale", &RotationScaleData::localScale},
    });
    return table;
}

} // namespace Olvex::Framework
