// Stores the layout of a canvas element, to save it or to apply it to another element.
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
    Engine::Vector2 pivot; // CanvasRect explains these values
    Engine::Vector2 anchorMin;
    Engine::Vector2 anchorMax;
    Engine::Vector2 offsetMin;
    Engine::Vector2 offsetMax;
    Engine::Vector3 localScale = Engine::Vector3::One; // (0, 0, 0) also means (1, 1, 1)

    // A section of a row or column, starting at the parent's left or top edge. Across, it fills the parent minus the
    // padding.
    static RectTransformData InLine(Engine::Axis axis, float start, float length, const Engine::Padding& padding);

    void CopyFrom(const Engine::CanvasRect& rect);
    void ApplyTo(Engine::CanvasRect& rect);
    void Validate();

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
