// Components that set sizes depending on the screen's size. The results are pixels, so the canvas must not be scaled.
#pragma once

#include <array>
#include <vector>

#include "engine/math/Vector2.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/localized/Following.h"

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

    virtual void Follow() = 0; // sets the length anew

    void FrameStep() override;

protected:
    virtual bool SeesNewScreen() { return false; } // for those that Localization doesn't update

    float length(float scale = 1) const;
    Engine::Vector2 lengths() const; // x: only from the width; y: only from the height

private:
    std::array<float, 3> seenFactors_{};
};

// ---- Updated when enabled, and when Localization updates the scene for a new language or screen size ----

class DynamicTextFontSize
    : public FollowingEvenDisabled<DynamicTextFontSize, Localization::Follower::DynamicTextFontSize, ScreenAdapter> {
public:
    struct LanguageOverride {
        Language language{};
        float scaleFactor = 1;
    };

    static constexpr float MinFontSize = 4;
    float maxFontSize = 160;
    std::vector<LanguageOverride> overrides;

    void Follow() override;

    void Created() override;
};

// The padding left and right depends on the screen's width, that above and below on its height.
class DynamicLayoutGroupPadding
    : public FollowingEvenDisabled<DynamicLayoutGroupPadding, Localization::Follower::DynamicLayoutGroupPadding,
                                   ScreenAdapter> {
public:
    void Follow() override;

    void Created() override;
};

// Sets the spacing of a row or column. For a grid, width and height have separate values.
class DynamicLayoutGroupSpace
    : public FollowingEvenDisabled<DynamicLayoutGroupSpace, Localization::Follower::DynamicLayoutGroupSpace,
                                   ScreenAdapter> {
public:
    void Follow() override;

    void Created() override;
};

// Sets the preferred and minimum size of a LayoutElement.
class DynamicPreferredSize
    : public FollowingEvenDisabled<DynamicPreferredSize, Localization::Follower::DynamicPreferredSize> {
public:
    float screenWidthFactor = 0; // parts of the screen's size; 0: no change
    float screenHeightFactor = 0;

    void Follow();

    void Created() override;
    void FrameStep() override;

private:
    std::array<float, 2> seenFactors_{};
};

// ---- These check the screen's size themselves ----

class DynamicItemHeight : public ScreenAdapter {
public:
    Engine::Ref<Engine::CanvasRect> target;

    void Follow() override;

    void Created() override;

private:
    bool SeesNewScreen() override { return screenSize_.IsChanged(); }

    ScreenSizeChange screenSize_;
};

// Sets the length of a slider's handle along the slider.
class DynamicHandleSize : public ScreenAdapter {
public:
    void Follow() override;

    void Created() override;

private:
    bool SeesNewScreen() override { return screenSize_.IsChanged(); }

    ScreenSizeChange screenSize_;
};

} // namespace Olvex::Framework
