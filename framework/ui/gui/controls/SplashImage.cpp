/*
 * Shows a splash image in the middle cell of a three by three grid, and draws a texture at the
 * mouse in place of the system pointer. Started builds the page's frame once and must run before
 * the other two steps, which use that frame without checking it. DeveloperStep fits the frame to
 * the display each time, so it follows a change of the screen's size.
 */
#include "framework/ui/gui/controls/SplashImage.h"

#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "framework/ui/gui/Frame.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

namespace {

void PutBetween(DefinitionCollection& definitions, float share) {
    share = Math::Clamp01(share);
    // The two outer tracks split the rest evenly, which centres the middle one: a share of 0.5
    // gives stars of 25, 50 and 25.
    for (const float each : {(1 - share) / 2, share, (1 - share) / 2}) definitions.Add(each * 100, GridUnitType::Star);
}

} // namespace

void SplashImage::Started() {
    Time::setScale(1);
    frame_ = std::make_shared<Frame>("SplashImage");
    PutBetween((*frame_)->grid().columnDefinitions(), widthPercent);
    PutBetween((*frame_)->grid().rowDefinitions(), heightPercent);
    auto& picture = (*frame_)->controls().Add<Image>();
    picture.SetCell(1, 1);
    picture.scale = scale;
    if (!image && !imageResourcePath.empty()) image = Assets::Load<Texture>(imageResourcePath);
    picture.texture = image;
    // Without growth scale_ is never begun, and DeveloperStep applies a scale only while it is
    // enabled.
    if (Math::Approximately(endScale, 1)) return;
    scale_.smoothStep = true;
    // The growth lasts 0.2 longer than maxDuration, so it is still under way when that time is
    // reached.
    scale_.Begin(1, endScale, maxDuration + 0.2f);
}

void SplashImage::FrameStep() { (*frame_)->Update(); }

void SplashImage::DeveloperStep() {
    DeveloperScreen::setDepth(guiDepth);
    if (scale_.isEnabled()) DeveloperScreen::Scale(scale_.value(), Display::area().center());
    (*frame_)->setPosition(Display::area());
    (*frame_)->OnGUI();
}

void GUICursor::Created() {
    object().setActive(false);
    Input::setCursorVisible(false);
    cursorTexture = normal;
}

void GUICursor::DeveloperStep() {
    if (!cursorTexture) return;
    DeveloperScreen::setDepth(guiDepth);
    const Vector2 mouse = Input::mousePosition();
    // The mouse's y counts up from the bottom, the GUI's down from the top: at a height of 600, a
    // mouse y of 500 becomes 100 before the offset is added.
    const Vector2 corner = Vector2(mouse.x, Display::area().height - mouse.y) + offset;
    const Vector2 size(static_cast<float>(cursorTexture->width()), static_cast<float>(cursorTexture->height()));
    DeveloperScreen::DrawTexture({corner, size}, cursorTexture);
}

} // namespace Olvex::Framework::GUI
