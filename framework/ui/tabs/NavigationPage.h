// Using a page by keys.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Selectable.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {

class BasePage;

// Keeps one element of the page or dialog on its object selected while that is on top. The Tab key goes on to the next.
class NavigationPage : public Engine::Component {
public:
    Engine::Ref<Engine::Object> defaultSelectedGameObject; // none: it does nothing

    void SelectNext(); // among the controls that the page had at the first call

    void Created() override;
    void FrameStep() override;

private:
    void Shown(BasePage&, bool) { Focus(); }
    void Hidden(BasePage&, bool, bool) { Unfocus(); }
    void Focus();
    void Unfocus();
    void SelectOwn() const;
    Engine::Object* selectedInside() const; // or none
    bool isOnTop() const;

    Engine::Ref<BasePage> page_;
    Engine::Ref<Engine::Object> lastSelected_;
    std::vector<Engine::Ref<Engine::Selectable>> selectables_;
    TimeWatch check_;
};

// The colours of an element for when it is selected. It only carries them: its owner has them blended.
class NavigationItem : public Engine::Component {
public:
    class ColorGroup {
    public:
        std::string name;
        float duration = 0.2f; // seconds of a blend
        Engine::Color selectedColor{0, 0.8f, 1, 1};
        Engine::Color defaultColor = Engine::Color::White;
        std::vector<Engine::Ref<Engine::Graphic>> graphics;

        void Select(bool ignoreTimeScale) { Blend(defaultColor, selectedColor, ignoreTimeScale); }
        void Deselect(bool ignoreTimeScale) { Blend(selectedColor, defaultColor, ignoreTimeScale); }
        void Update(); // once a frame

    private:
        void Blend(const Engine::Color& from, const Engine::Color& to, bool ignoreTimeScale);

        LerpColor color_;
    };

    Engine::Ref<Engine::Object> source; // its own object unless set
    bool ignoreTimeScale = true;
    bool isSelected = false;
    std::vector<ColorGroup> groups;

    void ValuesEdited() override;
};

} // namespace Olvex::Framework
