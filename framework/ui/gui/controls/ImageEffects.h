// Effects for images of the developers' user interface. They stop while the game is paused.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/gui/controls/Images.h"

namespace Olvex::Framework::GUI {

// If an image has several fades, the last one wins.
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

// Moves the visible part of the texture back and forth.
class ImageShake : public DynamicBehaviour {
public:
    bool useInitialTexCoords = true; // each step starts from the initial part; false: from the last one
    bool negativeTexCoords = false;  // the part may leave the texture on the left and at the bottom

    // The largest movement is `amount`, in parts of the texture. It decreases in the last `fadeout` seconds.
    void Shake(ImageWithTexCoords& image, float duration, const Engine::Vector2& amount, bool saveTexCoords,
               float fadeout);

    void LateStep() override;

private:
    struct ShakeData {
        Engine::Ref<ImageWithTexCoords> image;
        Engine::Rect initialTexCoords;
        Engine::Vector2 amount;
        bool saveTexCoords = false; // restore the initial part at the end
        float fadeout = 0;
        TimeWatch timer;
    };
    void Move(ShakeData& shake) const;

    std::vector<ShakeData> shakes_;
};

// Zooms gradually from one part of the texture to another.
class ImageZoom : public DynamicBehaviour {
public:
    void Zoom(ImageWithTexCoords& image, float duration, const Engine::Rect& sourceRect, const Engine::Rect& destRect);

    // These start from the present part. They zoom to another part, to the centre by a factor, or to a part in texels.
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
