// Stores an object's local rotation and scale, to save them or to apply them to another object.
#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace Engine {
class Place;
}
namespace Olvex::Framework::IO {
class RecordTable;
}

namespace Olvex::Framework {

struct RotationScaleData {
    Engine::Quaternion rotation{0, 0, 0, 0};
    Engine::Vector3 localScale = Engine::Vector3::One; // (0, 0, 0) also means (1, 1, 1)

    void CopyFrom(const Engine::Place& place);
    void ApplyTo(Engine::Place& place);
    void Validate();

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
