// Where the elements of a user interface are laid out and drawn.
#pragma once

#include <vector>

#include "engine/canvas/CanvasComponent.h"
#include "engine/canvas/CanvasPicture.h"
#include "engine/math/Ray.h"

namespace Engine {

class Camera;
class Graphic;

// It stands at the root of a tree of rectangles. Children are drawn over their parent and over the children before
// them. A canvas below another one belongs to that one's picture; switching it off hides what is below it.
class Canvas : public CanvasComponent {
public:
    enum class Mode : uint8_t {
        Overlay, // over everything; one unit of the world is one pixel of the screen
        Camera,  // as large as what the camera sees at the canvas's distance; as Overlay without a camera
        World    // a rectangle like any other thing in the world
    };

    Mode mode = Mode::Overlay;
    Ref<Camera> camera;
    float distance = 100;  // from the camera
    float scale = 1;       // pixels to a unit of the canvas
    float designWidth = 0; // where these are set, every screen has room for so many units, whatever the scale
    float designHeight = 0;
    int order = 0; // those with higher numbers lie in front; of two that are equal, the one that began later

    static const std::vector<Canvas*>& all();      // that run, from back to front
    static Canvas* Of(const Component& component); // the outermost that it stands in, or none

    // Lets the canvases follow the screen and lays out everything that waits. Runs in Stage::Layout.
    static void UpdateAll();

    // The foremost graphic that catches touches at a point of the screen, or none.
    static Graphic* PickFromAll(const Vector2& point);
    Graphic* Pick(const Vector2& point) const;

    // Between the screen's pixels, from the bottom left, and the world or a rectangle's own units.
    Vector2 ToScreen(const Vector3& worldPoint) const;
    Ray ScreenRay(const Vector2& point) const;
    Vector2 FromScreen(const Vector2& point, const CanvasRect& rect) const;

    const CanvasPicture& picture(); // made anew only when something in it has changed

    void Created() override { Fit(); } // components below it find its size in their own created steps
    void Enabled() override;
    void Disabled() override;

private:
    friend class CanvasComponent;
    friend class CanvasRect;

    static void NoteChangeIn(const CanvasRect& rect);
    void Fit();
    Rect screen() const;  // the part that it fills
    float pixels() const; // to a unit

    struct Drawn {
        bool changed = true;
        bool lacksPictures = false; // their turn comes in a later frame
        uint32_t glyphs = 0;        // the generation of the atlas
        float pixels = 0;           // to a unit: as sharp are its texts
        CanvasPicture picture;
    };
    Transient<Drawn> drawn_;
};

} // namespace Engine
