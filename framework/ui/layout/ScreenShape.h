// Layouts that answer to the shape of the screen.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

// Has the layout group on its object start afresh, when it is switched on and when the screen changes its size.
class ScreenSizeRelayout : public Engine::Component {
public:
    void Relayout(); // the group is off for the next frame

    void Enabled() override { Relayout(); }
    void FrameStep() override;

private:
    Engine::Routine SwitchGroupOffAndOn();

    ScreenSizeChange screenSize_;
};

// When switched on, it fits the height of its rectangle to a screen that is neither 16:9 nor 16:10.
class WidescreenAspectRatio : public Engine::Component {
public:
    float aspect = 16.0f / 9; // that it was laid out for
    bool useScale = true;     // else by its offsets

    void Enabled() override;

private:
    std::optional<RectTransformData> initial_;
};

// Moves the anchors of its rectangle aside while an advertisement needs the room.
class AdOffset : public Engine::Component {
public:
    Engine::Vector2 offset{0, 0.08f};
    bool anchorMin = true; // which of them move
    bool anchorMax = false;

    static bool isEnable() { return isEnable_; } // for all of them
    static void setIsEnable(bool on);

    void Created() override;
    void Enabled() override { Apply(); }

private:
    void Apply();

    static inline bool isEnable_ = false;

    RectTransformData initial_;
};

} // namespace Olvex::Framework
