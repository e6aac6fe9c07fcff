// Values that are set by dragging, or shown as bars.
#pragma once

#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/controls/Images.h"
#include "framework/ui/gui/panels/Panels.h"

namespace Olvex::Framework::GUI {

class Slider : public FocusableControl {
public:
    Style thumbStyle; // counts only with a style of the slider's own
    Orientation orientation = Orientation::Horizontal;
    float drawCenter = 0; // above 0: as broad as this, in pixels, in the middle of its area
    float keyStep = 1;    // for each key; it may leave the range
    Engine::Event<BaseControl&> valueChanged;

    float value() const { return value_; }
    void setValue(float value);
    float minValue() const { return minValue_; } // one that crosses the other end takes that with it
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

// What the two bars have in common.
class ValueBar : public CanvasPanel {
public:
    Engine::Event<BaseControl&> valueChanged;

    float value() const { return value_; } // 0 to 1
    virtual void setValue(float value) = 0;
    void SetValue(float min, float max, float value); // 0 when the ends are the same

protected:
    void OnRenderAreaChanged() override;
    virtual void OnValueChanged();
    void Refresh() { PlaceParts(Engine::Vector2(renderSize()) / scaleFactor()); }
    virtual void PlaceParts(const Engine::Vector2& size) = 0; // in a bar of this size, as its children are measured

    float value_ = 0;
};

// Fills a box from the left.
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

// Cut from a texture of the whole bar, so that its round ends keep their shape. It fills from the left or the top.
class RoundSidedProgressBar : public ValueBar {
public:
    // The round size is the length of each end, in pixels of the texture and of the screen. They throw for a missing
    // texture and for a size below 1, or below 0 when it is made.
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
    std::array<ImageWithTexCoords*, 3> parts_{}; // an end, the middle, the other end
    Orientation orientation_;
    float roundSize_;
};

} // namespace Olvex::Framework::GUI
