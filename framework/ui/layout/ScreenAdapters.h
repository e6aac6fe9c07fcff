// Components that set sizes depending on the screen's size. The results are pixels, so the canvas must not be scaled.
#pragma once

#include <array>
#include <vector>

#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/text/Language.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Framework {

// Sets a length of a component on its object to screenFactor * (screenWidthFactor * width + screenHeightFactor *
// height) / 10. Updates it when a factor changes. Created throws MissingComponent if the object lacks that component.
class ScreenAdapter : public Engine::Component {
public:
    float screenFactor = 0.2f;
    float screenWidthFactor = 1;
    float screenHeightFactor = 1;

    void FrameStep() override;

protected:
    virtual void Recompute() = 0;
    virtual bool FollowScreen() { return false; } // also update when the screen's size has changed

    float length(float scale = 1) const;
    Engine::Vector2 lengths() const; // x: only from the width; y: only from the height

private:
    std::array<float, 3> seenFactors_{};
};

// ---- Updated when enabled, and when Localization updates the scene for a new language or screen size ----

class DynamicTextFontSize : public ScreenAdapter {
public:
    struct LanguageOverride {
        Language language{};
        float scaleFactor = 1;
    };

    static constexpr float MinFontSize = 4;
    float maxFontSize = 160;
    std::vector<LanguageOverride> overrides;

    static void UpdateAll();

    void Created() override;
    void Enabled() override;

private:
    void Recompute() override;
};

// The padding left and right depends on the screen's width, that above and below on its height.
class DynamicLayoutGroupPadding : public ScreenAdapter {
public:
    static void UpdateAll();

    void Created() override;
    void Enabled() override;

private:
    void Recompute() override;
};

// Sets the spacing of a row or column. For a grid, width and height have separate values.
class DynamicLayoutGroupSpace : public ScreenAdapter {
public:
    static void UpdateAll();

    void Created() override;
    void Enabled() override;

private:
    void Recompute() override;
};

// Sets the preferred and minimum size of a LayoutElement.
class DynamicPreferredSize : public Engine::Component {
public:
    float screenWidthFactor = 0; // parts of the screen's size; 0: no change
    float screenHeightFactor = 0;

    static void UpdateAll();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    void Recompute();

    std::array<float, 2> seenFactors_{};
};

// ---- These check the screen's size themselves ----

class DynamicItemHeight : public ScreenAdapter {
public:
    Engine::Ref<Engine::CanvasRect> target;

    void Created() override;

private:
    void Recompute() override;
    bool FollowScreen() override { return screenSize_.IsChanged(); }

    ScreenSizeChange screenSize_;
};

// Sets the length of a slider's handle along the slider.
class DynamicHandleSize : public ScreenAdapter {
public:
    void Created() override;

private:
    void Recompute() override;
    bool FollowScreen() override { return screenSize_.IsChanged(); }

    ScreenSizeChange screenSize_;
};

} // namespace Olvex::Framework
