// How an object is turned and scaled in its parent, as a value that can be kept, saved and given to another.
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
    Engine::Vector3 localScale = Engine::Vector3::One; // all zero stands for this as well

    void CopyFrom(const Engine::Place& place);
    void ApplyTo(Engine::Place& place);
    void Validate();

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
