// The controls of the developer screen.
#pragma once

#include <functional>
#include <span>

#include "engine/developer/DeveloperScreen.h"
#include "engine/developer/DeveloperStyle.h"

namespace Engine {

struct DeveloperScrollBars {
    bool alwaysHorizontal = false; // even if everything can be seen
    bool alwaysVertical = false;
    const DeveloperStyle* horizontal = nullptr;
    const DeveloperStyle* vertical = nullptr;
};

// Each call is a control. It is repeated for every event and for painting: the control reacts to the event or draws
// itself, and returns its new state. Without a style it takes that of the skin.
class DeveloperControls {
public:
    using Content = DeveloperContent;
    using Style = DeveloperStyle;

    static void Box(const Rect& place, const Content& content, const Style* style = nullptr);
    static void Label(const Rect& place, const Content& content, const Style* style = nullptr);
    static bool Button(const Rect& place, const Content& content, const Style* style = nullptr);       // clicked
    static bool RepeatButton(const Rect& place, const Content& content, const Style* style = nullptr); // held down
    static bool Toggle(const Rect& place, bool on, const Content& content, const Style* style = nullptr);
    static int Grid(const Rect& place, int chosen, std::span<const Content> choices, int columns,
                    const Style* style = nullptr);
    static float Slider(const Rect& place, Axis axis, float value, float from, float to, const Style* style = nullptr,
                        const Style* thumb = nullptr); // the minimum is on the left or at the top

    // A limit of 0 means no limit.
    static std::string TextField(const Rect& place, const std::string& text, int limit = 0,
                                 const Style* style = nullptr);
    static std::string TextArea(const Rect& place, const std::string& text, int limit = 0,
                                const Style* style = nullptr);
    static std::string PasswordField(const Rect& place, const std::string& text, char32_t mask, int limit = 0,
                                     const Style* style = nullptr);

    // Shows a part of a larger area, and returns how far it is scrolled. Everything until EndScroll belongs to the
    // area.
    static Vector2 BeginScroll(const Rect& place, const Vector2& scroll, const Rect& area,
                               const DeveloperScrollBars& bars = {});
    static void EndScroll(bool takesWheel = true);
    static Rect WithoutBars(const Rect& place, const Rect& area, const DeveloperScrollBars& bars = {}); // what is seen

    // Calls `draw` for the content, and returns the window's new place. If DragWindow is called in `draw`, the player
    // can drag the window by that handle, where no other control takes the press.
    static Rect Window(const Rect& place, const Content& title, const std::function<void()>& draw,
                       const Style* style = nullptr);
    static void DragWindow(const Rect& handle);

    // Keys go to the control that has the focus. A control also gets the focus when it is pressed.
    static void NameNext(std::string_view name); // names the next control
    static void Focus(std::string_view name);    // an empty name: none
    static const std::string& focused();         // empty if the control has no name
};

} // namespace Engine
