// Looks that follow the state of a control: its own flags, not those of the groups that it is in.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Toggle.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {

class InOutTransform;

// Colours the graphic on its object.
class ButtonColor : public Engine::Component {
public:
    Engine::Ref<Engine::Selectable> button; // none: the colour is left alone
    Engine::Color enable = Engine::Color::White;
    Engine::Color disable{1, 1, 1, 0.4f};

    void UpdateColor();

    void Created() override { UpdateColor(); }
    void FrameStep() override;

private:
    virtual Engine::Graphic* graphic() const;

    bool interactable_ = false; // as last shown
};

// The same for the image among several graphics.
class ButtonImage : public ButtonColor {
    Engine::Graphic* graphic() const override;
};

// Colours the graphic on its object.
class InteractiveColor : public Engine::Component {
public:
    Engine::Ref<Engine::Selectable> link; // none counts as not interactable
    Engine::Color active = Engine::Color::White;
    Engine::Color deactive{1, 1, 1, 0.3f};

    void UpdateColor();

    void Created() override { UpdateColor(); }
    void FrameStep() override;

private:
    bool interactable_ = false; // as last shown
};

// ---- After the Toggle on their own object ----

// Blends from one colour into the next, at first out of nothing.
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

// Slides its target in while the toggle is on.
class ToggleInOut : public Engine::Component {
public:
    Engine::Ref<InOutTransform> target;

    void ToggleChanged(bool isOn);

    void Created() override;
};

// Shows one of two objects; each may be none.
class ToggleObject : public Engine::Component {
public:
    Engine::Ref<Engine::Object> on;
    Engine::Ref<Engine::Object> off;

    void ToggleChanged(bool) { UpdateObject(); }
    void UpdateObject();

    void Created() override;
};

} // namespace Olvex::Framework
