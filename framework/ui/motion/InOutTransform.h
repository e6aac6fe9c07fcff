// Slides an element of a canvas in and out.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

class Fading;

// The Fading on its object gives the way and its times: it is in at 0 and out at 1. Without one it stays where it is.
class InOutTransform : public DynamicBehaviour {
public:
    RectTransformData inData; // their scales are not used
    RectTransformData outData;
    bool rtl = false; // both are mirrored in languages that read from right to left

    // From where it stands.
    void In();
    void Out();

    void InNow() { JumpTo(0); }
    void OutNow() { JumpTo(1); }

    Fading* fading();

    void UpdateTransform(); // as the fading stands
    void UpdateTransform(float value);
    void UpdateTransform(const RectTransformData& in, const RectTransformData& out, float value);
    static void UpdateAll();

    void Enabled() override;
    void FrameStep() override;

private:
    void JumpTo(float value);

    Engine::Ref<Fading> fading_;
    bool additionalUpdate_ = false; // the fading may take its last step after this one's
};

} // namespace Olvex::Framework
