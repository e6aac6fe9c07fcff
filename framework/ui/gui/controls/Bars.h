// Sliders and progress bars.
#pragma once

#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/controls/Images.h"
#include "framework/ui/gui/panels/Panels.h"

namespace Olvex::Framework::GUI {

class Slider : public FocusableControl {
public:
    Style thumbStyle; // only used together with `style`
    Orientation orientation = Orientation::Horizontal;
    float drawCenter = 0; // if above 0: the slider's thickness in pixels, centred in its area
    float keyStep = 1;    // change for each key press; the result may be out of range
    Engine::Event<BaseControl&> valueChanged;

    float value() const { return value_; }
    void setValue(float value);
    float minValue() const { return minValue_; } // setting it above the maximum also raises the maximum
    void setMinValue(float value);
    float maxValue() const { return maxValue_; }
    void setMaxValue(float value);
    bool HandleCommand(const UICommand& command) override;

protected:
    void Render() override;
    virtual void OnValueChanged() { valueChanged(*this); }

private:
    float value_ = 50;
    float minValue_ = 0;
    float maxValue_ = 100;
};

// The base class of the two progress bars.
class ValueBar : public CanvasPanel {
public:
    Engine::Event<BaseControl&> valueChanged;

    float value() const { return value_; } // from 0 to 1
    virtual void setValue(float value) = 0;
    void SetValue(float min, float max, float value); // 0 if min and max are equal

protected:
    void OnRenderAreaChanged() override;
    virtual void OnValueChanged();
    void Refresh() { PlaceParts(Engine::Vector2(renderSize()) / scaleFactor()); }
    virtual void PlaceParts(const Engine::Vector2& size) = 0; // positions the children for a bar of this size

    float value_ = 0;
};

// Fills a box from left to right.
class ProgressBar : public ValueBar {
public:
    ProgressBar();

    Box& background() { return background_; }
    Image& fill() { return fill_; }
    const Thickness& fillMargin() const { return fillMargin_; }
    void setFillMargin(const Thickness& margin);
    void setValue(float value) override;

protected:
    void PlaceParts(const Engine::Vector2& size) override;

private:
    Box& background_;
    Image& fill_;
    Thickness fillMargin_;
};

// Shows parts of a texture of the full bar, so that its round ends aren't distorted. Fills from the left or the top.
class RoundSidedProgressBar : public ValueBar {
public:
    // roundSize: the length of each round end in pixels, both in the texture and on the screen. A missing texture
    // throws, and so does a size below 1 (in the constructor: below 0).
    RoundSidedProgressBar(const Engine::Ref<Engine::Texture>& texture, Orientation orientation, float roundSize);

    const Engine::Ref<Engine::Texture>& texture() const { return parts_[0]->texture; }
    void setTexture(const Engine::Ref<Engine::Texture>& texture);
    Orientation orientation() const { return orientation_; }
    void setOrientation(Orientation orientation);
    float roundSize() const { return roundSize_; }
    void setRoundSize(float size);
    void setValue(float value) override;

protected:
    void PlaceParts(const Engine::Vector2& size) override;

private:
    std::array<ImageWithTexCoords*, 3> parts_{}; // first end, middle, second end
    Orientation orientation_;
    float roundSize_;
};

} // namespace Olvex::Framework::GUI
