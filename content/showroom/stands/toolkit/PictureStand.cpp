/*
 * Builds two stands: a page for trying effects on pictures, and a splash picture with a page above
 * it. On the first, buttons start effects on one shared view, a slider turns a badge, and a
 * painted crosshair follows the mouse. The effects are modules on the page's own object, so
 * BuildPictures adds them along with the page. The second keeps the splash and its page on
 * separate objects and starts over by loading the scene again.
 */
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/Landscapes.h"
#include "content/showroom/stands/toolkit/KeyPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/ui/gui/controls/Bars.h"
#include "framework/ui/gui/controls/ImageEffects.h"
#include "framework/ui/gui/controls/SplashImage.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr int CursorSize = 48;

// Gives 1 inside the figure and 0 outside. The figure is a cross with an open middle, a ring
// around radius 0.7 and a dot in the center. The point 0.5, 0 lies on an arm of the cross; 0.5,
// 0.5 is about 0.707 away and lies on the ring; 0.2, 0.2 is about 0.28 away and stays empty.
float Crosshair(const Vector2& point) {
    const float away = point.length();
    const bool isLine = Math::Min(std::abs(point.x), std::abs(point.y)) < 0.06f && away > 0.4f && away < 1;
    return isLine || std::abs(away - 0.7f) < 0.09f || away < 0.1f ? 1.0f : 0.0f;
}

// Shows a part of a landscape, with buttons for all effects of pictures.
class PicturePage : public ToolPage {
public:
    void Started() override {
        frame = std::make_shared<GUI::Frame>("Pictures");
        AddHeading(*frame, "Pictures", "Try the effects; the slider turns the badge. The mouse has a picture, too.");
        auto& halves = frame->controls().Add<GUI::GridPanel>();
        halves.setRow(1);
        // The window and the exhibits share the width as 8 to 5.
        for (const float share : {8, 5}) halves.columnDefinitions().Add(share, GUI::GridUnitType::Star);
        AddWindow(halves);
        AddExhibits(halves);

        cursor_ = &Object::Make("Cursor").Add<GUI::GUICursor>([](GUI::GUICursor& cursor) {
            cursor.normal = MakeSpot(CursorSize, &Crosshair);
            // Moves the picture back by half its size, 24 each way, so that its center and not its
            // corner marks the mouse position.
            cursor.offset = -Vector2::One * (CursorSize / 2.0f);
            cursor.guiDepth = -1;
        });
    }

    void FrameStep() override {
        // Repeated in each step, so if something else switches the cursor object off, it comes
        // back with the next one.
        cursor_->object().setActive(true);
        ToolPage::FrameStep();
    }

    // Makes sure the ordinary pointer is visible again once the page with its own cursor is gone.
    void Destroyed() override { Input::setCursorVisible(true); }

private:
    void AddWindow(GUI::Panel& halves) {
        auto& side = halves.controls().Add<GUI::DockPanel>();
        side.setMargin({0, 0, 30, 20});
        auto& buttons = side.controls().Add<GUI::UniformGrid>();
        buttons.setDock(GUI::Dock::Bottom);
        buttons.setHeight(52);
        buttons.setMargin({0, 12, 0, 0});
        buttons.setRows(1);
        // Must equal the number of effects below, as each button takes the next column.
        buttons.setColumns(5);
        const std::pair<const char*, void (PicturePage::*)(GUI::BaseControl&)> effects[] = {
            {"Fade out", &PicturePage::FadeOut},
            {"Fade in", &PicturePage::FadeIn},
            {"Shake", &PicturePage::Shake},
            {"Zoom in", &PicturePage::ZoomIn},
            {"Zoom out", &PicturePage::ZoomOut}};
        int column = 0;
        for (const auto& [text, effect] : effects) AddButton(buttons, text, this, effect).setColumn(column++);
        // Added after the docked row of buttons, so the view gets the space above them.
        view_ = &side.controls().Add<GUI::ImageWithTexCoords>();
        view_->texture = PaintLandscape(Landscape::Dawn, 1024);
        // Without this, a shake or zoom that passes the edge would show the opposite side of the
        // picture.
        view_->texture->repeats = false;
        view_->textureCoordinate = Whole;
    }

    void AddExhibits(GUI::Panel& halves) {
        auto& list = halves.controls().Add<GUI::StackPanel>();
        list.setColumn(1);
        AddText(list, "Stretched, cropped, and fitted inside", ToolText::Heading, 34);
        auto& fits = list.controls().Add<GUI::UniformGrid>();
        fits.setRows(1);
        fits.setColumns(3);
        fits.setHeight(130);
        using enum GUI::Image::Fit;
        // The same picture is shown three times in cells of one size, so only the way of fitting
        // differs.
        for (const auto fit : {Stretch, Crop, Inside}) {
            auto& image = fits.controls().Add<GUI::Image>();
            image.setColumn(static_cast<int>(fits.controls().count()) - 1);
            image.setMargin({0, 0, 8, 0});
            image.texture = PaintLandscape(Landscape::Dusk, 240);
            image.scale = fit;
        }

        AddText(list, "Repeated", ToolText::Heading, 44);
        auto& tiles = list.controls().Add<GUI::WrapImage>();
        tiles.texture = PaintLandscape(Landscape::Night, 96);
        tiles.setHeight(130);

        AddText(list, "Turned", ToolText::Heading, 44);
        badge_ = &list.controls().Add<GUI::Image>();
        badge_->texture = Figure(2);
        badge_->setHeight(110);
        turn_ = &list.controls().Add<GUI::Slider>();
        turn_->setHeight(24);
        turn_->setMargin({0, 12, 0, 0});
        turn_->setMaxValue(360);
        turn_->valueChanged.Add(this, &PicturePage::Turn);
        // Comes after the handler and the badge are in place, so the change reaches Turn and the
        // badge starts at 20. The maximum of 360 allows one full turn.
        turn_->setValue(20);
    }

    void FadeOut(GUI::BaseControl& /*button*/) { Need<GUI::ImageFading>().FadeOut(*view_, 1.5f); }
    void FadeIn(GUI::BaseControl& /*button*/) { Need<GUI::ImageFading>().FadeIn(*view_, 1.5f); }
    void Shake(GUI::BaseControl& /*button*/) { Need<GUI::ImageShake>().Shake(*view_, 1.5f, {0.03f, 0.03f}, true, 1); }
    void ZoomIn(GUI::BaseControl& /*button*/) { Need<GUI::ImageZoom>().ZoomTo(*view_, 1.5f, 4, 4); }
    // Goes back to Whole, the same part that AddWindow shows at first, and not to the full
    // texture.
    void ZoomOut(GUI::BaseControl& /*button*/) { Need<GUI::ImageZoom>().ZoomTo(*view_, 1.5f, Whole); }
    void Turn(GUI::BaseControl& /*slider*/) { badge_->rotation = turn_->value(); }

    // Looks on the page's own object, where BuildPictures has put the three effects.
    template <class Effect>
    Effect& Need() const {
        return object().Need<Effect>();
    }

    // The part leaves 0.1 free on the left, 0.11 on the right and 0.05 above and below. Each is
    // more than the 0.03 that Shake uses, so a larger shake needs a smaller part here.
    static constexpr Rect Whole{0.1f, 0.05f, 0.79f, 0.9f}; // leaves a margin for shaking

    Ref<GUI::ImageWithTexCoords> view_;
    Ref<GUI::Image> badge_;
    Ref<GUI::Slider> turn_;
    Ref<GUI::GUICursor> cursor_;
};

// The page above the splash picture.
class SplashPage : public ToolPage {
public:
    void Started() override {
        frame = std::make_shared<GUI::Frame>("Splash");
        AddHeading(*frame, "A splash picture", "It grows as long as its page is shown.");
        AddButton(frame->grid(), "Show it again", this, &SplashPage::ShowAgain).SetCell(1, 0);
        // Fetches the button just added as the last control of the frame. Nothing may be added
        // between these two lines, or the settings below would go to another control.
        GUI::BaseControl& button = frame->controls()[frame->controls().count() - 1];
        button.setHorizontalAlignment(GUI::HorizontalAlignment::Left);
        button.setVerticalAlignment(GUI::VerticalAlignment::Bottom);
        button.setWidth(180);
    }

private:
    // Loads the scene anew instead of resetting the picture, so the splash is built again and
    // grows from its start.
    void ShowAgain(GUI::BaseControl& /*button*/) { Scenes::Load("Showroom"); }
};

} // namespace

void BuildPictures() {
    MakeNightSky();
    Object& page = Object::Make("Pictures");
    // One module for each kind of effect; the button handlers of PicturePage ask for them by type.
    page.Add<GUI::ImageFading>();
    page.Add<GUI::ImageShake>();
    page.Add<GUI::ImageZoom>();
    page.Add<PicturePage>();
}

void BuildSplashPicture() {
    MakeNightSky();
    auto& splash = Object::Make("Splash").Add<GUI::SplashImage>();
    splash.image = PaintLandscape(Landscape::Storm, 1024);
    splash.widthPercent = splash.heightPercent = 0.5f;
    splash.endScale = 1.4f;
    splash.maxDuration = 8;
    // The page only adds the heading and the button; it holds no link to the splash.
    Object::Make("Page").Add<SplashPage>();
}

} // namespace Olvex::Content
