// A splash page with an image, and an image that replaces the mouse pointer.
#pragma once

#include "engine/base/Transient.h"
#include "framework/core/scenes/SplashPage.h"
#include "framework/core/values/Lerp.h"
#include "framework/ui/gui/controls/Images.h"

namespace Olvex::Framework::GUI {

// Shows an image in the centre of the screen, which can grow over time.
class SplashImage : public SplashPage {
public:
    std::string imageResourcePath; // used if `image` is none
    Engine::Ref<Engine::Texture> image;
    Image::Fit scale = Image::Fit::Inside;
    float widthPercent = 1; // parts of the screen's width and height, 0 to 1
    float heightPercent = 1;
    float endScale = 1; // its scale at the end of the page
    int guiDepth = 1;

    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;

private:
    Lerp scale_;
    Engine::Transient<std::shared_ptr<Frame>> frame_;
};

// Deactivates its object at the start; the owner activates it when the pointer is needed.
class GUICursor : public Engine::Component {
public:
    int guiDepth = 12;
    Engine::Ref<Engine::Texture> normal;
    Engine::Vector2 offset{32, 32};             // pixels from the mouse to the image's corner, right and down
    Engine::Ref<Engine::Texture> cursorTexture; // the present image

    void Created() override;
    void DeveloperStep() override;
};

} // namespace Olvex::Framework::GUI
