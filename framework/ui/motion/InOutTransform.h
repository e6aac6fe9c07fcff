// Moves a canvas element in and out of the screen.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

class Fading;

// The Fading on its object controls the movement and its duration: the element is in at 0 and out at 1.
class InOutTransform : public DynamicBehaviour {
public:
    RectTransformData inData; // the scales in both aren't used
    RectTransformData outData;
    bool rtl = false; // mirror both in right-to-left languages

    // These start at the present position.
    void In();
    void Out();

    void InNow() { JumpTo(0); }
    void OutNow() { JumpTo(1); }

    Fading* fading();

    void UpdateTransform(); // for the present value of the Fading
    void UpdateTransform(float value);
    void UpdateTransform(const RectTransformData& in, const RectTransformData& out, float value);
    static void UpdateAll();

    void Enabled() override;
    void FrameStep() override;

private:
    void JumpTo(float value);

    Engine::Ref<Fading> fading_;
    bool additionalUpdate_ = false; // needs one more update, since the Fading may update after this component
};

} // namespace Olvex::Framework
