// The root of a user interface: lays out and draws the elements below it.
#pragma once

#include <vector>

#include "engine/canvas/CanvasComponent.h"
#include "engine/canvas/CanvasPicture.h"
#include "engine/math/Ray.h"

namespace Engine {

class Camera;
class Graphic;

// Elements are a tree of rectangles below the canvas's object. Children are drawn over their parent, and later children
// over earlier ones. A canvas below another one is drawn with it; disabling it hides what is below it.
class Canvas : public CanvasComponent {
public:
    enum class Mode : uint8_t {
        Overlay, // over everything; one unit of the world is one pixel of the screen
        Camera,  // fills the camera's view at the given distance; without a camera, as Overlay
        World    // a rectangle in the scene
    };

    Mode mode = Mode::Overlay;
    Ref<Camera> camera;
    float distance = 100;  // from the camera
    float scale = 1;       // pixels for each unit of the canvas
    float designWidth = 0; // if set, `scale` is ignored: every screen has room for at least this many units
    float designHeight = 0;
    int order = 0; // higher ones lie in front; of equal ones, the canvas that was made later

    static const std::vector<Canvas*>& all();      // the enabled outermost ones, from back to front
    static Canvas* Of(const Component& component); // the outermost one around it, or none

    // Fits the canvases to the screen, and lays out everything that has changed. Runs in Stage::Layout.
    static void UpdateAll();

    // The foremost graphic that catches touches at a point of the screen; none if there is none.
    static Graphic* PickFromAll(const Vector2& point);
    Graphic* Pick(const Vector2& point) const;

    // Convert between pixels of the screen, from the bottom left, and the world or a rectangle's own units.
    Vector2 ToScreen(const Vector3& worldPoint) const;
    Ray ScreenRay(const Vector2& point) const;
    Vector2 FromScreen(const Vector2& point, const CanvasRect& rect) const;

    const CanvasPicture& picture(); // drawn again only when something in it has changed

    void Created() override { Fit(); } // so that components below it find its size in Created
    void Enabled() override;
    void Disabled() override;

private:
    friend class CanvasComponent;
    friend class CanvasRect;

    static void NoteChangeIn(const CanvasRect& rect);
    void Fit();
    Rect screen() const;  // the part of the screen that it fills
    float pixels() const; // of the screen, for each unit of the canvas

    struct Drawn {
        bool changed = true;
        bool lacksPictures = false; // some sprites aren't painted yet, see NewPictures
        uint32_t glyphs = 0;        // the generation of the GlyphAtlas
        float pixels = 0;           // for each unit, when its texts were drawn
        CanvasPicture picture;
    };
    Transient<Drawn> drawn_;
};

} // namespace Engine
