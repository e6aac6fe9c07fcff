// Components that mirror parts of the user interface in right-to-left languages.
#pragma once

#include <span>
#include <vector>

#include "framework/ui/RectTransformData.h"
#include "framework/ui/RotationScaleData.h"
#include "framework/ui/localized/Following.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Framework {

// Has one appearance for each direction. It uses that of the language when it is enabled, when it starts and when the
// language changes. If `ignoreLocalization` is set, other code chooses the direction.
class RtlSwitch : public Engine::Component {
public:
    bool ignoreLocalization = false;

    bool isRightToLeft() const { return isRightToLeft_; }
    void setIsRightToLeft(bool on);
    void UpdateFromLocalization(); // even if ignoreLocalization is set

    void Follow();

    void Started() override { Follow(); }

private:
    virtual void Apply() = 0;

    bool isRightToLeft_ = false;
};

// Switches between two layouts of a canvas element.
class RtlTransform : public Following<RtlTransform, Localization::Follower::RtlTransform, RtlSwitch> {
public:
    RectTransformData ltr;
    RectTransformData rtl; // usually CalcOtherSide(ltr)

    static RectTransformData CalcOtherSide(const RectTransformData& layout);
    // Whether the main camera has one of these aspect ratios (width / height). Without a camera, uses the screen's.
    static bool IsCompatibleWithScreen(std::span<const float> aspectRatios);

private:
    void Apply() override;
};

// Switches between two rotations and scales.
class RtlRotationScale : public Following<RtlRotationScale, Localization::Follower::RtlRotationScale, RtlSwitch> {
public:
    RotationScaleData ltr;
    RotationScaleData rtl;

private:
    void Apply() override;
};

// Makes the slider on its object run in the direction of reading.
class RtlSlider : public Following<RtlSlider, Localization::Follower::RtlSlider, RtlSwitch> {
    void Apply() override;
};

// Switches between two sprites for the Image on its object.
class RtlImage : public FollowingEvenDisabled<RtlImage, Localization::Follower::RtlImage> {
public:
    Engine::Ref<Engine::Sprite> ltr;
    Engine::Ref<Engine::Sprite> rtl;

    void UpdateLocalization();
    void Follow() { UpdateLocalization(); }

    void Started() override { UpdateLocalization(); }
};

// Makes the Image on its object fill in the direction of reading.
class RtlImageFill : public FollowingEvenDisabled<RtlImageFill, Localization::Follower::RtlImageFill> {
public:
    void UpdateLocalization();
    void Follow() { UpdateLocalization(); }

    void Started() override { UpdateLocalization(); }
};

// Switches between two orders of its children. After a change of language it must be enabled again.
class RtlArrange : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> ltrChilds; // children that aren't listed come last
    std::vector<Engine::Ref<Engine::Object>> rtlChilds;

    void UpdateTransformFromLocalization();

    void Enabled() override { UpdateTransformFromLocalization(); }
};

} // namespace Olvex::Framework
