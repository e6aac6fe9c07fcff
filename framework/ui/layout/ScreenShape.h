// Components that adapt layouts to the screen's proportions.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

// Rebuilds the layout group on its object when this is enabled and when the screen's size changes.
class ScreenSizeRelayout : public Engine::Component {
public:
    void Relayout(); // disables the group for one frame

    void Enabled() override { Relayout(); }
    void FrameStep() override;

private:
    Engine::Routine SwitchGroupOffAndOn();

    ScreenSizeChange screenSize_;
};

// Adjusts the height of a canvas element if the screen is neither 16:9 nor 16:10. Done when it is enabled.
class WidescreenAspectRatio : public Engine::Component {
public:
    float aspect = 16.0f / 9; // the proportions that the layout was made for
    bool useScale = true;     // change the scale; false: the offsets

    void Enabled() override;

private:
    std::optional<RectTransformData> initial_;
};

// Shifts the anchors of a canvas element while an advertisement needs space.
class AdOffset : public Engine::Component {
public:
    Engine::Vector2 offset{0, 0.08f};
    bool anchorMin = true; // which anchors to shift
    bool anchorMax = false;

    static bool isEnable() { return isEnable_; } // for all AdOffsets together
    static void setIsEnable(bool on);

    void Created() override;
    void Enabled() override { Apply(); }

private:
    void Apply();

    static inline bool isEnable_ = false;

    RectTransformData initial_;
};

} // namespace Olvex::Framework
