#include "content/widgets/Sliding.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasRect.h"
#include "framework/core/sequences/Fading.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

constexpr float SlideTime = 0.25f; // seconds
constexpr Vector2 SlideWay{0, -36};

// Fades the state, and ignores taps while it is moving in. Otherwise the second tap of a double tap, meant for the
// state before, would hit the new one.
class FadesAsItSlides : public Component {
public:
    void LateStep() override {
        const auto& slide = object().Need<Framework::Fading>();
        auto& group = object().Need<CanvasGroup>();
        group.setAlpha(1 - slide.alpha());
        group.catchesTouches = slide.alpha() < 1 && !slide.isFadeIn();
    }
};

} // namespace

Framework::InOutTransform& AddSlide(Object& box, const Vector2& wayOut) {
    box.Add<Framework::Fading>().smoothStep = true;
    auto& slide = box.Add<Framework::InOutTransform>();
    slide.inData.CopyFrom(box.Need<CanvasRect>());
    slide.outData = slide.inData;
    slide.outData.offsetMin += wayOut;
    slide.outData.offsetMax += wayOut;
    return slide;
}

Object& MakeSlidingState(Object& box) {
    Framework::InOutTransform& slide = AddSlide(box, SlideWay);
    slide.fading()->startValue = 0;
    slide.fading()->fadeInTime = slide.fading()->fadeOutTime = SlideTime;
    box.Add<CanvasGroup>();
    box.Add<FadesAsItSlides>();
    box.setActive(false);
    return box;
}

} // namespace Olvex::Content::Widgets
