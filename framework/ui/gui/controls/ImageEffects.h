// Effects on the toolkit's pictures. They hold while the game is paused.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/gui/controls/Images.h"

namespace Olvex::Framework::GUI {

// Of several fades of one picture the last one counts.
class ImageFading : public DynamicBehaviour {
public:
    void Fade(IImage& image, float duration, float sourceAlpha, float destAlpha);
    void FadeIn(IImage& image, float duration) { Fade(image, duration, 0, 1); }
    void FadeOut(IImage& image, float duration) { Fade(image, duration, 1, 0); }

    void FrameStep() override;

private:
    struct FadeData {
        Engine::Ref<IImage> image;
        float sourceAlpha = 0;
        float destAlpha = 0;
        TimeWatch timer;
    };
    std::vector<FadeData> fades_;
};

// Moves the part of the texture that is seen to and fro.
class ImageShake : public DynamicBehaviour {
public:
    bool useInitialTexCoords = true; // else each step begins where the last one has ended
    bool negativeTexCoords = false;  // it may move beyond the left and the lower edge

    // By up to `amount` of the texture to each side, and less and less in the last seconds.
    void Shake(ImageWithTexCoords& image, float duration, const Engine::Vector2& amount, bool saveTexCoords,
               float fadeout);

    void LateStep() override;

private:
    struct ShakeData {
        Engine::Ref<ImageWithTexCoords> image;
        Engine::Rect initialTexCoords;
        Engine::Vector2 amount;
        bool saveTexCoords = false; // they come back at the end
        float fadeout = 0;
        TimeWatch timer;
    };
    void Move(ShakeData& shake) const;

    std::vector<ShakeData> shakes_;
};

// Passes from one part of the texture to another.
class ImageZoom : public DynamicBehaviour {
public:
    void Zoom(ImageWithTexCoords& image, float duration, const Engine::Rect& sourceRect, const Engine::Rect& destRect);

    // From what is seen now: to a part, to the middle so many times as large, or to a part in texels.
    void ZoomTo(ImageWithTexCoords& image, float duration, const Engine::Rect& destRect);
    void ZoomTo(ImageWithTexCoords& image, float duration, float zoomInX, float zoomInY);
    void ZoomTo(ImageWithTexCoords& image, float duration, int x, int y, int width, int height, bool inverseY);

    void FrameStep() override;

private:
    struct ZoomData {
        Engine::Ref<ImageWithTexCoords> image;
        Engine::Rect sourceRect;
        Engine::Rect destRect;
        TimeWatch timer;
    };
    std::vector<ZoomData> zooms_;
};

} // namespace Olvex::Framework::GUI
