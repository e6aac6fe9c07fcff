// How an element of a canvas lies in its parent, as a value that can be kept, saved and given to another.
#pragma once

#include "engine/math/Vector3.h"

namespace Engine {
class CanvasRect;
}
namespace Olvex::Framework::IO {
class RecordTable;
}

namespace Olvex::Framework {

struct RectTransformData {
    Engine::Vector2 pivot; // see CanvasRect
    Engine::Vector2 anchorMin;
    Engine::Vector2 anchorMax;
    Engine::Vector2 offsetMin;
    Engine::Vector2 offsetMax;
    Engine::Vector3 localScale = Engine::Vector3::One; // all zero stands for this as well

    void CopyFrom(const Engine::CanvasRect& rect);
    void ApplyTo(Engine::CanvasRect& rect);
    void Validate();

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
