// The controls of the developer screen.
#pragma once

#include <functional>
#include <span>

#include "engine/developer/DeveloperScreen.h"
#include "engine/developer/DeveloperStyle.h"

namespace Engine {

struct DeveloperScrollBars {
    bool alwaysHorizontal = false; // also when all can be seen
    bool alwaysVertical = false;
    const DeveloperStyle* horizontal = nullptr;
    const DeveloperStyle* vertical = nullptr;
};

// Each call is a control: in every pass it deals with its part of the event or draws itself, and returns the state that
// it has now. Without a style it looks as the skin has it.
class DeveloperControls {
public:
    using Content = DeveloperContent;
    using Style = DeveloperStyle;

    static void Box(const Rect& place, const Content& content, const Style* style = nullptr);
    static void Label(const Rect& place, const Content& content, const Style* style = nullptr);
    static bool Button(const Rect& place, const Content& content, const Style* style = nullptr);       // it was clicked
    static bool RepeatButton(const Rect& place, const Content& content, const Style* style = nullptr); // it is held
    static bool Toggle(const Rect& place, bool on, const Content& content, const Style* style = nullptr);
    static int Grid(const Rect& place, int chosen, std::span<const Content> choices, int columns,
                    const Style* style = nullptr);
    static float Slider(const Rect& place, Axis axis, float value, float from, float to, const Style* style = nullptr,
                        const Style* thumb = nullptr); // from the left or the top

    // A limit of 0 is none.
    static std::string TextField(const Rect& place, const std::string& text, int limit = 0,
                                 const Style* style = nullptr);
    static std::string TextArea(const Rect& place, const std::string& text, int limit = 0,
                                const Style* style = nullptr);
    static std::string PasswordField(const Rect& place, const std::string& text, char32_t mask, int limit = 0,
                                     const Style* style = nullptr);

    // Shows a part of a larger area; returns how far it is scrolled. What is drawn until the end is in it.
    static Vector2 BeginScroll(const Rect& place, const Vector2& scroll, const Rect& area,
                               const DeveloperScrollBars& bars = {});
    static void EndScroll(bool takesWheel = true);
    static Rect WithoutBars(const Rect& place, const Rect& area, const DeveloperScrollBars& bars = {}); // what is seen

    // Calls `draw` for what is in it, and returns where it is now: DragWindow, called there, lets it be dragged by an
    // area that nothing else uses.
    static Rect Window(const Rect& place, const Content& title, const std::function<void()>& draw,
                       const Style* style = nullptr);
    static void DragWindow(const Rect& handle);

    // Keys go to the one control that has the focus; a press gives it to a control too.
    static void NameNext(std::string_view name); // the control that comes next in the step
    static void Focus(std::string_view name);    // an empty name: none
    static const std::string& focused();         // empty when it has no name
};

} // namespace Engine
