// Components that turn a piece of a screen round in languages that read from right to left.
#pragma once

#include <span>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/ui/RectTransformData.h"
#include "framework/ui/RotationScaleData.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Framework {

// Has a form for each direction. It takes the language's when it is switched on, at its first frame and when the
// language changes; a screen that wants to choose by itself sets `ignoreLocalization`.
class RtlSwitch : public Engine::Component {
public:
    bool ignoreLocalization = false;

    bool isRightToLeft() const { return isRightToLeft_; }
    void setIsRightToLeft(bool on);
    void UpdateFromLocalization(); // also when it ignores it otherwise

    void Enabled() override { Follow(); }
    void Started() override { Follow(); }

protected:
    void Follow();

private:
    virtual void Apply() = 0;

    bool isRightToLeft_ = false;
};

// Two layouts of its rectangle.
class RtlTransform : public RtlSwitch {
public:
    RectTransformData ltr;
    RectTransformData rtl; // as a rule CalcOtherSide(ltr)

    static RectTransformData CalcOtherSide(const RectTransformData& layout);
    // Whether the main camera has one of these shapes, width over height; without a camera, the screen.
    static bool IsCompatibleWithScreen(std::span<const float> aspectRatios);

    static void UpdateAll();
    void Enabled() override;

private:
    void Apply() override;
};

// Two rotations and scales of its object.
class RtlRotationScale : public RtlSwitch {
public:
    RotationScaleData ltr;
    RotationScaleData rtl;

    static void UpdateAll();
    void Enabled() override;

private:
    void Apply() override;
};

// The slider on its object grows in the direction of reading.
class RtlSlider : public RtlSwitch {
public:
    static void UpdateAll();
    void Enabled() override;

private:
    void Apply() override;
};

// Two sprites for the image on its object.
class RtlImage : public Engine::Component {
public:
    Engine::Ref<Engine::Sprite> ltr;
    Engine::Ref<Engine::Sprite> rtl;

    void UpdateLocalization();
    static void UpdateAll();

    void Enabled() override;
    void Started() override { UpdateLocalization(); }
};

// The image on its object fills in the direction of reading.
class RtlImageFill : public Engine::Component {
public:
    void UpdateLocalization();
    static void UpdateAll();

    void Enabled() override;
    void Started() override { UpdateLocalization(); }
};

// Two orders of its children, for a layout group. It follows a new language only when it is next switched on.
class RtlArrange : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> ltrChilds; // those that are not listed come after them
    std::vector<Engine::Ref<Engine::Object>> rtlChilds;

    void UpdateTransformFromLocalization();

    void Enabled() override { UpdateTransformFromLocalization(); }
};

} // namespace Olvex::Framework
