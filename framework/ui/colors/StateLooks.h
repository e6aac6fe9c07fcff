// Components that show a control's state. They use the control's own flag and ignore that of its CanvasGroups.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Toggle.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {

class InOutTransform;

// Sets the colour of the graphic on its object.
class ButtonColor : public Engine::Component {
public:
    Engine::Ref<Engine::Selectable> button; // none: the colour doesn't change
    Engine::Color enable = Engine::Color::White;
    Engine::Color disable{1, 1, 1, 0.4f};

    void UpdateColor();

    void Created() override { UpdateColor(); }
    void FrameStep() override;

private:
    virtual Engine::Graphic* graphic() const;

    bool interactable_ = false; // the last state shown
};

// Like ButtonColor, but for the Image if the object has several graphics.
class ButtonImage : public ButtonColor {
    Engine::Graphic* graphic() const override;
};

// Sets the colour of the graphic on its object.
class InteractiveColor : public Engine::Component {
public:
    Engine::Ref<Engine::Selectable> link; // none counts as not interactable
    Engine::Color active = Engine::Color::White;
    Engine::Color deactive{1, 1, 1, 0.3f};

    void UpdateColor();

    void Created() override { UpdateColor(); }
    void FrameStep() override;

private:
    bool interactable_ = false; // the last state shown
};

// ---- The following show the state of the Toggle on their object ----

// Changes the target's colour gradually. It is transparent at first.
class ToggleColor : public Engine::Component {
public:
    enum class ToggleState : int32_t { None, Checked, Unchecked, Disabled };

    ToggleColor() { color_.to = Engine::Color::Clear; }

    Engine::Ref<Engine::Graphic> target;
    Engine::Color on = Engine::Color::White;
    Engine::Color off = Engine::Color::White;
    Engine::Color disable{0.5f, 0.5f, 0.5f, 1};
    float blendTime = 0.5f; // seconds of game time

    void SetState(ToggleState state);
    void SetColor(const Engine::Color& color) { color_.Begin(color, blendTime); }

    void Created() override { toggle_ = Find<Engine::Toggle>(); }
    void FrameStep() override;

private:
    Engine::Ref<Engine::Toggle> toggle_;
    ToggleState state_ = ToggleState::None;
    LerpColor color_;
};

// Shows its target with an animation while the toggle is on, and hides it otherwise.
class ToggleInOut : public Engine::Component {
public:
    Engine::Ref<InOutTransform> target;

    void ToggleChanged(bool isOn);

    void Created() override;
};

// Activates one of two objects. Each may be none.
class ToggleObject : public Engine::Component {
public:
    Engine::Ref<Engine::Object> on;
    Engine::Ref<Engine::Object> off;

    void ToggleChanged(bool) { UpdateObject(); }
    void UpdateObject();

    void Created() override;
};

} // namespace Olvex::Framework
