// A picture as the app's first page, and one in place of the mouse's arrow.
#pragma once

#include "engine/base/Transient.h"
#include "framework/core/scenes/SplashPage.h"
#include "framework/core/values/Lerp.h"
#include "framework/ui/gui/controls/Images.h"

namespace Olvex::Framework::GUI {

// In the middle of the screen; it may grow all the time.
class SplashImage : public SplashPage {
public:
    std::string imageResourcePath; // when there is no image
    Engine::Ref<Engine::Texture> image;
    Image::Fit scale = Image::Fit::Inside;
    float widthPercent = 1; // of the screen, 0 to 1
    float heightPercent = 1;
    float endScale = 1; // that it reaches with the end of the page
    int guiDepth = 1;

    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;

private:
    Lerp scale_;
    Engine::Transient<std::shared_ptr<Frame>> frame_;
};

// Its object is switched off until its owner wants it.
class GUICursor : public Engine::Component {
public:
    int guiDepth = 12;
    Engine::Ref<Engine::Texture> normal;
    Engine::Vector2 offset{32, 32};             // of its corner, in pixels from the mouse: to the right and down
    Engine::Ref<Engine::Texture> cursorTexture; // what it looks like now

    void Created() override;
    void DeveloperStep() override;
};

} // namespace Olvex::Framework::GUI
