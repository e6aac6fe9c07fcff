// Where the elements of a user interface are laid out and drawn.
#pragma once

#include <vector>

#include "engine/canvas/CanvasPicture.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/math/Ray.h"
#include "engine/objects/Component.h"

namespace Engine {

class Camera;
class Graphic;

// It stands at the root of a tree of rectangles. Children are drawn over their parent and over the children before
// them. A canvas below another one belongs to that one's picture; switching it off hides what is below it.
class Canvas : public Component {
public:
    enum class Mode : uint8_t {
        Overlay, // over everything; one unit of the world is one pixel of the screen
        Camera,  // as large as what the camera sees at the canvas's distance; as Overlay without a camera
        World    // a rectangle like any other thing in the world
    };

    Mode mode = Mode::Overlay;
    Ref<Camera> camera;
    float distance = 100;   // from the camera
    float scale = 1;        // pixels to a unit of the canvas
    float designHeight = 0; // when set, every screen is that many units high, whatever the scale
    int order = 0;          // those with higher numbers lie in front; of two that are equal, the one that began later

    CanvasRect& rect() const;
    static Canvas* Of(const Component& component); // the outermost above it that runs, or none

    // Running ones, from back to front.
    static const std::vector<Canvas*>& all();

    // The size of each canvas follows the screen, and everything that waits is laid out. Runs in Stage::Layout.
    static void UpdateAll();

    // What lies under a point of the screen: the foremost graphic that catches touches there, or none.
    static Graphic* PickFromAll(const Vector2& point);
    Graphic* Pick(const Vector2& point) const;

    // Points of the screen, as they lie in a rectangle's own units and back.
    Ray ScreenRay(const Vector2& point) const;
    Vector2 FromScreen(const Vector2& point, const CanvasRect& rect) const;
    Vector2 ToScreen(const Vector3& worldPoint) const;

    void Attached() override;
    void Created() override { Fit(); }
    void Enabled() override;
    void Disabled() override;

    // What it looks like now, made anew only when something in it has changed.
    const CanvasPicture& picture();

    // Something in a rectangle looks different: its canvas has to be drawn anew.
    static void NoteChange(const CanvasRect& rect);

private:
    void Fit();
    float pixels() const; // to a unit

    struct Drawn {
        bool changed = true;
        uint32_t glyphs = 0; // the generation of the atlas
        CanvasPicture picture;
    };
    Transient<Drawn> drawn_;
};

} // namespace Engine
