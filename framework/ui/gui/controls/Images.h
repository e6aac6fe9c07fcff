// Images in the developers' user interface.
#pragma once

#include "engine/developer/DeveloperScreen.h"
#include "framework/ui/gui/Control.h"

namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Framework::GUI {

// The common part of all images, which effects can change.
class IImage {
public:
    Engine::Ref<Engine::Texture> texture; // if none, nothing is drawn
    bool alphaBlend = true;
    Engine::Color tintColor = Engine::Color::White;
    Engine::Ref<Fading> alphaFading; // if set, its alpha replaces that of the tint

protected:
    virtual ~IImage() = default;

    // Calls `draw` with the image's tint.
    template <class Draw>
    void Tinted(const Draw& draw) const {
        const Engine::Color before = Engine::DeveloperScreen::color();
        Engine::DeveloperScreen::setColor(tint());
        draw();
        Engine::DeveloperScreen::setColor(before);
    }

private:
    Engine::Color tint() const;
};

class Image : public Control, public IImage {
public:
    using Fit = Engine::DeveloperScreen::Fit;

    Fit scale = Fit::Inside;
    float imageAspect = 0;         // width divided by height; 0: that of the texture
    std::optional<float> rotation; // degrees, clockwise around the centre

protected:
    void Render() override;
};

// Shows a part of the texture, stretched to its area.
class ImageWithTexCoords : public Control, public IImage {
public:
    Engine::Rect textureCoordinate{0, 0, 1, 1}; // in parts of the texture, from its bottom left corner

protected:
    void Render() override;
};

// Repeats the texture, starting at the top left.
class WrapImage : public Control, public IImage {
public:
    bool wrapU = true; // repeat horizontally; false: stretch
    bool wrapV = true; // repeat vertically; false: stretch

protected:
    void Render() override;
};

} // namespace Olvex::Framework::GUI
