// An immediate-mode user interface: components draw it anew in every frame, over everything else.
#pragma once

#include <string_view>
#include <vector>

#include "engine/developer/DeveloperEvent.h"
#include "engine/developer/DeveloperShape.h"

namespace Engine {

class DeveloperSkin;
struct CanvasPicture;
struct DeveloperStyle;

// For developers' tools, and for what is too simple to need a canvas. In each frame the DeveloperStep of every
// component that has one runs once for each event, then once to paint. It makes the same calls each time, and the
// controls check event() to see what to do. Places are in pixels from the top left.
class DeveloperScreen {
public:
    static DeveloperEvent* event();        // the event for which the current step runs; none outside of these steps
    static bool painting();                // false: drawing does nothing
    static bool IsOver(const Rect& place); // whether the mouse is over it, within the visible part of the current group

    // Settings for the following calls of the same step. Each step begins with the defaults.
    static const Color& color(); // multiplies all that is drawn
    static void setColor(const Color& color);
    static bool enabled(); // whether controls can be used
    static void setEnabled(bool enabled);
    static int depth(); // lower numbers are drawn over higher ones
    static void setDepth(int depth);
    static DeveloperSkin& skin();
    static void setSkin(const Ref<DeveloperSkin>& skin); // none: the common one
    static const Matrix4& matrix();                      // moves and turns all that is drawn
    static void setMatrix(const Matrix4& matrix);
    static void Turn(float degrees, const Vector2& about); // clockwise, before what the matrix does already
    static void Scale(float factor, const Vector2& about);

    // Everything in a group is placed relative to the group's corner, minus the scroll, and is cut off at its edges.
    static void BeginGroup(const Rect& place, const Vector2& scroll = {});
    static void EndGroup();

    enum class Fit : uint8_t { Stretch = 0, Crop = 1, Inside = 2 };
    static void DrawColor(const Rect& place, const Color& color);
    static void DrawTexture(const Rect& place, const Ref<Texture>& texture, Fit fit = Fit::Stretch, bool blend = true,
                            float aspect = 0); // width by height; 0: the texture's own
    static void DrawPart(const Rect& place, const Ref<Texture>& texture, const Rect& uv, bool blend = true);
    static void DrawText(const Rect& place, std::string_view text, const DeveloperStyle& style, const Color& color);

    // What the last frame has drawn, from back to front.
    static const std::vector<DeveloperShape>& shapes();
    static const CanvasPicture& picture(); // the same for a painter, in pixels from the bottom left

private:
    friend class DeveloperControls;

    static uint64_t TakeNumber(); // identifies a control: the same number each time the step runs
    static size_t groupCount();   // groups that have begun and not ended
};

} // namespace Engine
