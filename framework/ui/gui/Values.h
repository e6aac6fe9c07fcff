// Small value types of the developers' user interface.
#pragma once

#include <any>
#include <string>

#include "engine/canvas/layout/Layout.h"
#include "engine/math/Vector2.h"

namespace Olvex::Framework::GUI {

enum class ControlType : int32_t { Control, Panel, Frame };
enum class HorizontalAlignment : int32_t { Left, Center, Right, Stretch };
enum class VerticalAlignment : int32_t { Top, Center, Bottom, Stretch };
enum class Dock : int32_t { Left, Top, Right, Bottom };
using Orientation = Engine::Axis;

enum class Visibility : int32_t {
    Visible,
    Hidden,   // invisible, but keeps its space
    Collapsed // invisible without taking space
};

// The distances on the four sides of something, in pixels.
struct Thickness {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    static const Thickness Empty;

    constexpr Thickness() = default;
    constexpr Thickness(float uniform) : Thickness(uniform, uniform) {}
    constexpr Thickness(float leftAndRight, float topAndBottom)
        : Thickness(leftAndRight, topAndBottom, leftAndRight, topAndBottom) {}
    constexpr Thickness(float left, float top, float right, float bottom)
        : left(left), top(top), right(right), bottom(bottom) {}

    constexpr float horizontal() const { return left + right; }
    constexpr float vertical() const { return top + bottom; }
    constexpr Engine::Vector2 start() const { return {left, top}; }
    constexpr Engine::Vector2 end() const { return {right, bottom}; }
    std::string ToString() const;

    bool operator==(const Thickness&) const = default;
};
inline constexpr Thickness Thickness::Empty{};

// Width and height. Negative values throw. Only Empty has negative ones, and changing it throws, too.
class Size {
public:
    static const Size Empty;

    Size() = default;
    Size(float width, float height);
    explicit Size(const Engine::Vector2& size) : Size(size.x, size.y) {}

    float width() const { return width_; }
    float height() const { return height_; }
    void setWidth(float width);
    void setHeight(float height);
    bool isEmpty() const { return width_ < 0; }
    bool Equals(const Size& other) const; // unlike ==, treats NaN as equal to NaN
    std::string ToString() const;

    explicit operator Engine::Vector2() const { return {width_, height_}; }
    bool operator==(const Size&) const = default;

private:
    float width_ = 0;
    float height_ = 0;
};

// Arguments for drawing operations.
struct PaintParameters {
    Engine::Vector2 screenOffset;
    std::any userData;
};

} // namespace Olvex::Framework::GUI
