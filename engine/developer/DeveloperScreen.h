// A screen that components draw anew in every frame, over everything else.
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
// component that has one runs once for each event, then once to paint. It makes the same calls each time; what is
// called decides what there is to do. Places are in pixels from the top left.
class DeveloperScreen {
public:
    static DeveloperEvent* event();        // that the step under way is for; none outside of these steps
    static bool painting();                // else nothing is drawn
    static bool IsOver(const Rect& place); // whether the mouse is, where the group under way can be seen

    // Settings for what comes after them in the same step. Each step begins with the same ones.
    static const Color& color(); // multiplies all that is drawn
    static void setColor(const Color& color);
    static bool enabled(); // whether controls can be used
    static void setEnabled(bool enabled);
    static int depth(); // who has the lower number is drawn over the others
    static void setDepth(int depth);
    static DeveloperSkin& skin();
    static void setSkin(const Ref<DeveloperSkin>& skin); // none: the common one
    static const Matrix4& matrix();                      // moves and turns all that is drawn
    static void setMatrix(const Matrix4& matrix);
    static void Turn(float degrees, const Vector2& about); // clockwise, before what the matrix does already
    static void Scale(float factor, const Vector2& about);

    // What comes in a group has its places from the group's corner, less the scroll, and is seen only within it.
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
    static const CanvasPicture& picture(); // the same for a painter, in pixels of the screen from the bottom left

private:
    friend class DeveloperControls;

    static uint64_t TakeNumber(); // of a control: the same in every pass
    static size_t groupCount();   // that have begun
};

} // namespace Engine
