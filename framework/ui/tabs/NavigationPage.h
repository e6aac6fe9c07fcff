// Control of pages by keyboard.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Selectable.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {

class BasePage;

// Keeps an element of the page or dialog on its object selected while that is on top. Tab selects the next one.
class NavigationPage : public Engine::Component {
public:
    Engine::Ref<Engine::Object> defaultSelectedGameObject; // if none, the component does nothing

    void SelectNext();

    void Created() override;
    void FrameStep() override;

private:
    void Shown(BasePage&, bool) { Focus(); }
    void Hidden(BasePage&, bool, bool) { Unfocus(); }
    void Focus();
    void Unfocus();
    void SelectOwn() const;
    Engine::Object* selectedInside() const; // may be none
    bool isOnTop() const;

    Engine::Ref<BasePage> page_;
    Engine::Ref<Engine::Object> lastSelected_;
    TimeWatch check_;
};

// The colours of an element when it is selected and when it isn't. Other code must call the operations of its groups.
class NavigationItem : public Engine::Component {
public:
    class ColorGroup {
    public:
        std::string name;
        float duration = 0.2f; // seconds for changing the colour
        Engine::Color selectedColor{0, 0.8f, 1, 1};
        Engine::Color defaultColor = Engine::Color::White;
        std::vector<Engine::Ref<Engine::Graphic>> graphics;

        void Select(bool ignoreTimeScale) { Blend(defaultColor, selectedColor, ignoreTimeScale); }
        void Deselect(bool ignoreTimeScale) { Blend(selectedColor, defaultColor, ignoreTimeScale); }
        void Update(); // to be called once a frame

    private:
        void Blend(const Engine::Color& from, const Engine::Color& to, bool ignoreTimeScale);

        LerpColor color_;
    };

    Engine::Ref<Engine::Object> source; // none: its own object
    bool ignoreTimeScale = true;
    bool isSelected = false;
    std::vector<ColorGroup> groups;

    void ValuesEdited() override;
};

} // namespace Olvex::Framework
