// Pictures in the developers' toolkit.
#pragma once

#include "engine/developer/DeveloperScreen.h"
#include "framework/ui/gui/Control.h"

namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Framework::GUI {

// What all of them have, and effects can change.
class IImage {
public:
    Engine::Ref<Engine::Texture> texture; // none: nothing is drawn
    bool alphaBlend = true;
    Engine::Color tintColor = Engine::Color::White;
    Engine::Ref<Fading> alphaFading; // its alpha takes the place of the tint's

protected:
    virtual ~IImage() = default;

    // Draws in its colour.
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
    float imageAspect = 0;         // width by height; 0: the texture's own
    std::optional<float> rotation; // degrees, clockwise about its middle

protected:
    void Render() override;
};

// Shows a part of the texture, stretched over its area.
class ImageWithTexCoords : public Control, public IImage {
public:
    Engine::Rect textureCoordinate{0, 0, 1, 1}; // in fractions of the texture, from its bottom left

protected:
    void Render() override;
};

// Repeats the texture from the top left on.
class WrapImage : public Control, public IImage {
public:
    bool wrapU = true; // across, in its own width; else it is stretched
    bool wrapV = true; // down

protected:
    void Render() override;
};

} // namespace Olvex::Framework::GUI
