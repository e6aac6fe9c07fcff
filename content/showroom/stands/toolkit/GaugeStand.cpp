/*
 * Mixes the tint of a landscape from three color sliders and a darkness slider, and shows the
 * values on bars. The four sliders share one handler, ShowLight, which works out the bars and the
 * tint from the present slider values. It does nothing until the upright bar exists, so Started
 * sets the darkness at the very end to bring about the first full pass. PaintBar makes the
 * round-ended textures for the bars pixel by pixel.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/stands/Landscapes.h"
#include "content/showroom/stands/toolkit/KeyPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Object.h"
#include "engine/storage/Assets.h"
#include "framework/ui/gui/controls/Bars.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr int BarLength = 240, BarBreadth = 28;
// Half the breadth, 14, is the radius of the round ends as well as the distance from an edge to
// the middle line.
constexpr float BarEnd = BarBreadth / 2.0f;

// A bar with round ends that is brighter along its middle.
Ref<Texture> PaintBar(GUI::Orientation orientation, const Color& color) {
    const bool isRow = orientation == GUI::Orientation::Horizontal;
    const int width = isRow ? BarLength : BarBreadth;
    const int height = isRow ? BarBreadth : BarLength;
    // Filled row by row, so the pixel at x, y lands at index y * width + x. The two loops must
    // keep this nesting.
    std::vector<Color> pixels;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Half a pixel is added to measure from the pixel's center, which makes both sides of
            // the bar come out alike.
            const Vector2 point(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
            // Finds the nearest point on the middle line, which runs from 14 to 226 and so stops
            // one radius before each end. Past those points the distance is measured to a fixed
            // point, and that rounds the ends. The corner pixel at 0.5, 0.5 is about 19.1 away
            // from 14, 14 and becomes fully transparent.
            const float along = Math::Clamp(isRow ? point.x : point.y, BarEnd, BarLength - BarEnd);
            const float away = Vector2::Distance(point, isRow ? Vector2(along, BarEnd) : Vector2(BarEnd, along));
            // The color goes from lighter at the middle line to plain at the rim. The opacity
            // drops from 1 to 0 over the last pixel of the radius, which smooths the edge: at a
            // distance of 13.5 it is 0.5.
            pixels.push_back(
                Color::Lerp(Hue::Lighter(color, 0.5f), color, away / BarEnd).withAlpha(Math::Clamp01(BarEnd - away)));
        }
    }
    const auto texture = Assets::Create<Texture>(width, height);
    texture->SetPixels(pixels);
    return texture;
}

// The order is part of the meaning, since ShowLight uses the first three shares as the red, green
// and blue of the tint.
constexpr std::pair<const char*, Color> Lights[] = {{"Red", Hue::Danger}, {"Green", Hue::Buy}, {"Blue", Hue::Plain}};

// Sliders for the light of a landscape, and bars that show their values.
class GaugePage : public KeyPage {
public:
    void Started() override {
        frame = std::make_shared<GUI::Frame>("Gauges");
        AddHeading(*frame, "Sliders and bars", "Change the light. Arrow keys, Home and End move the last slider, too.");
        auto& columns = frame->controls().Add<GUI::GridPanel>();
        columns.setRow(1);
        columns.setMargin({0, 0, 0, 20});
        columns.columnDefinitions().Add(330);
        columns.columnDefinitions().Add(1, GUI::GridUnitType::Star);
        for (const float width : {66, 66}) columns.columnDefinitions().Add(width);
        columns.rowDefinitions().Add(40);
        columns.rowDefinitions().Add(1, GUI::GridUnitType::Star);
        auto& lights = columns.controls().Add<GUI::StackPanel>();
        lights.setRowSpan(2);
        AddLights(lights);

        picture_ = &columns.controls().Add<GUI::Image>();
        // The arguments are row, column, row span and column span, so the picture fills the second
        // column over both rows.
        picture_->SetCell(0, 1, 2);
        picture_->texture = PaintLandscape(Landscape::Noon, 800);
        picture_->scale = GUI::Image::Fit::Crop;

        auto& heading = AddText(columns, "Darkness", ToolText::Heading);
        heading.SetCell(0, 2, 1, 2);
        heading.setMargin({24, 0, 0, 0});
        using enum GUI::Orientation;
        darkness_ = &AddSlider(columns, "Darkness");
        darkness_->orientation = Vertical;
        darkness_->SetCell(1, 2);
        darkness_->setMargin({24, 0, 0, 0});
        upright_ = &columns.controls().Add<GUI::RoundSidedProgressBar>(PaintBar(Vertical, Hue::Go), Vertical, BarEnd);
        upright_->SetCell(1, 3);
        upright_->setMargin({24, 0, 0, 0});
        // This must stay behind the creation of upright_. The slider values set in AddLights were
        // passed over by ShowLight, and this change is the one that makes it read them.
        darkness_->setValue(25);
    }

private:
    struct Light {
        Ref<GUI::Slider> slider;
        Ref<GUI::ProgressBar> bar;
    };

    void AddLights(GUI::Panel& panel) {
        panel.setMargin({0, 0, 30, 0});
        for (const auto& [name, color] : Lights) {
            AddText(panel, name, ToolText::Heading, 44);
            // The reference holds only until the next emplace_back, which may move the vector's
            // elements. It is therefore used within this turn of the loop and not kept.
            Light& light = lights_.emplace_back();
            light.slider = &AddSlider(panel, name);
            light.slider->setHeight(34);
            light.slider->drawCenter = 16;
            light.bar = &panel.controls().Add<GUI::ProgressBar>();
            light.bar->setHeight(BarBreadth);
            light.bar->setFillMargin(4);
            light.bar->background().setStyle(ToolStyle(Hue::Ink));
            light.bar->fill().texture = PaintBar(GUI::Orientation::Horizontal, color);
        }
        AddText(panel, "All together", ToolText::Heading, 60);
        using enum GUI::Orientation;
        sum_ = &panel.controls().Add<GUI::RoundSidedProgressBar>(PaintBar(Horizontal, Hue::Go), Horizontal, BarEnd);
        sum_->setHeight(BarBreadth);
        // The sliders start at 90, 75 and 60. This waits until all lights and the sum bar are
        // made.
        for (size_t i = 0; i < lights_.size(); ++i) lights_[i].slider->setValue(90 - 15 * static_cast<float>(i));
    }

    GUI::Slider& AddSlider(GUI::Panel& panel, const char* name) {
        auto& slider = panel.controls().Add<GUI::Slider>();
        slider.name = name;
        slider.keyStep = 5;
        slider.valueChanged.Add(this, &GaugePage::ShowLight);
        return slider;
    }

    void ShowLight(GUI::BaseControl& /*slider*/) {
        if (!upright_) return; // called while the page is still being built
        // With the darkness slider at a quarter of its maximum, the light is 0.75 and each color
        // keeps three quarters of its strength.
        const float light = 1 - darkness_->value() / darkness_->maxValue();
        // The size comes from Lights, and AddLights makes one entry in lights_ for each of them,
        // so the index below stays in range.
        float shares[std::size(Lights)];
        float sum = 0;
        for (size_t i = 0; i < lights_.size(); ++i) {
            const auto& [slider, bar] = lights_[i];
            // The bar turns the slider's range into a share, which the next line reads back, so
            // this must come first. The bar itself shows the color before darkening; the sum and
            // the tint use the darkened share.
            bar->SetValue(slider->minValue(), slider->maxValue(), slider->value());
            shares[i] = bar->value() * light;
            sum += shares[i];
        }
        // The upper end is the number of lights, reached when all are full and nothing is
        // darkened. Bars at 0.9, 0.75 and 0.6 with a light of 0.75 give a sum of 1.6875 out of 3.
        sum_->SetValue(0, std::size(Lights), sum);
        upright_->setValue(1 - light);
        picture_->tintColor = Color(shares[0], shares[1], shares[2]);
    }

    std::vector<Light> lights_;
    Ref<GUI::Slider> darkness_;
    Ref<GUI::RoundSidedProgressBar> sum_, upright_;
    Ref<GUI::Image> picture_;
};

} // namespace

void BuildGauges() {
    MakeNightSky();
    Object::Make("Gauges").Add<GaugePage>();
}

} // namespace Olvex::Content
