// How an element of a canvas lies in its parent, as a value that can be kept, saved and given to another.
#pragma once

#include <cstdint>

#include "engine/math/Vector3.h"

namespace Engine {
class CanvasRect;
enum class Axis : uint8_t;
struct Padding;
} // namespace Engine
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

    // A piece of a line that begins at the parent's left or upper edge; across the line it fills the padding.
    static RectTransformData InLine(Engine::Axis axis, float start, float length, const Engine::Padding& padding);

    void CopyFrom(const Engine::CanvasRect& rect);
    void ApplyTo(Engine::CanvasRect& rect);
    void Validate();

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
