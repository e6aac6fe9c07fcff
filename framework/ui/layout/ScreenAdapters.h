// Sizes that follow the screen. They are in pixels: a canvas with design units would scale them a second time.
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

// Gives something on its object the length screenFactor * (weighted width + weighted height) / 10, and again whenever a
// factor changes. Its creation fails with MissingComponent when that thing is not there.
class ScreenAdapter : public Engine::Component {
public:
    float screenFactor = 0.2f;
    float screenWidthFactor = 1;
    float screenHeightFactor = 1;

    void FrameStep() override;

protected:
    virtual void Recompute() = 0;
    virtual bool FollowScreen() { return false; } // whether a new size of the screen asks for it too

    float length(float scale = 1) const;
    Engine::Vector2 lengths() const; // of the width alone, and of the height alone

private:
    std::array<float, 3> seenFactors_{};
};

// ---- Recomputed when switched on, and when the scene is refreshed for a language or a screen size ----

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

// At the sides by the screen's width, above and below by its height.
class DynamicLayoutGroupPadding : public ScreenAdapter {
public:
    static void UpdateAll();

    void Created() override;
    void Enabled() override;

private:
    void Recompute() override;
};

// The spacing of a row or a column; of a grid by width and height apart.
class DynamicLayoutGroupSpace : public ScreenAdapter {
public:
    static void UpdateAll();

    void Created() override;
    void Enabled() override;

private:
    void Recompute() override;
};

// The preferred and the least size of a LayoutElement.
class DynamicPreferredSize : public Engine::Component {
public:
    float screenWidthFactor = 0; // shares of the screen; 0 leaves that side alone
    float screenHeightFactor = 0;

    static void UpdateAll();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    void Recompute();

    std::array<float, 2> seenFactors_{};
};

// ---- Watching the screen's size by themselves ----

class DynamicItemHeight : public ScreenAdapter {
public:
    Engine::Ref<Engine::CanvasRect> target;

    void Created() override;

private:
    void Recompute() override;
    bool FollowScreen() override { return screenSize_.IsChanged(); }

    ScreenSizeChange screenSize_;
};

// The length of a slider's handle, along the slider.
class DynamicHandleSize : public ScreenAdapter {
public:
    void Created() override;

private:
    void Recompute() override;
    bool FollowScreen() override { return screenSize_.IsChanged(); }

    ScreenSizeChange screenSize_;
};

} // namespace Olvex::Framework
