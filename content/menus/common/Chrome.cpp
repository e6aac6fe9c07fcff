/*
 * Builds what surrounds the pages of a menu: the backgrounds behind them, covers in front of them,
 * the shared back button, the dialog for a failed connection and a frame that marks a row of a
 * list. The covers come from AddCover, a full plate that starts inactive, and differ in color, in
 * whether they take touches and in the component that runs them. The functions set these
 * components up; when something is shown is decided elsewhere.
 */
#include "content/menus/common/Chrome.h"

#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/pages/BlockScreen.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr float FlashTime = 0.4f; // seconds
constexpr float BlockTime = 0.2f;
constexpr float BlockShade = 0.3f;

// A few faint lights. Multiples of two fixed fractions scatter them evenly.
Object& AddSparkle(Object& parent) {
    Object& sparkle = AddBox(parent, "Sparkle");
    sparkle.Add<KeepsSides>();
    // Counting begins at 1, because 0 would put a light right into the corner. Light 1 is at the
    // shares 0.7549 and 0.5698 and is 160 wide; the widths go from 100 to 280.
    for (int i = 1; i <= 14; ++i) {
        const auto along = [&](float stride) {
            const float share = std::fmod(static_cast<float>(i) * stride, 1.0f);
            const auto half = static_cast<float>(50 + i % 4 * 30);
            return Span{share, share, -half, half};
        };
        AddGlow(sparkle, {along(0.7549f), along(0.5698f)}, Hue::Plain.withAlpha(0.14f));
    }
    return sparkle;
}

Object& AddCover(Object& canvas, std::string name, const Color& color) {
    Image& cover = AddPlate(canvas, {}, Plates::Solid(), color);
    cover.object().name = std::move(name);
    cover.object().setActive(false);
    return cover.object();
}

} // namespace

MenuBackground& AddMenuBackground(Object& canvas) {
    Object& box = AddBox(canvas, "Background");
    // Goes behind everything that the canvas already holds.
    box.MoveFirst();
    return box.Add<MenuBackground>([&](MenuBackground& background) {
        background.defaultBackground = &AddBackdrop(box);
        background.rollingSunRay = &AddBackdrop(box);
        AddGlow(*background.rollingSunRay, {Middle(1100), Middle(900)}, Hue::Plain.withAlpha(0.5f));
        AddRays(*background.rollingSunRay, {Middle(1700), Middle(1700)}, Hue::Line);
        background.sparkle = &AddSparkle(box);
    });
}

void AddBlockScreen(MenuManager& menu) {
    Object& cover = AddCover(menu.object(), "Block screen", Hue::Ink);
    // Keeps touches from the pages beneath while the shade is shown.
    cover.Need<Image>().catchesTouches = true;
    auto& fading = cover.Add<Fading>();
    fading.uiElement = &cover.Need<Image>();
    fading.fadeInTime = fading.fadeOutTime = BlockTime;
    fading.realtime = true;
    auto& block = cover.Add<FadeBlockScreen>();
    block.alpha = BlockShade;
    menu.dialogBlockScreen = &block;
}

FlashScreen& AddFlashScreen(Object& canvas) {
    Object& flash = AddCover(canvas, "Flash", Hue::White);
    // The white goes from full to nothing within 0.4 seconds.
    flash.Add<ColorAnimation>().curve = Curve::EaseInOut(0, 1, FlashTime, 0);
    return flash.Add<FlashScreen>();
}

Object& AddDisableScreen(Object& canvas) {
    Object& cover = AddCover(canvas, "Disable screen", Color::Clear);
    // The cover can't be seen, yet it takes the touches while it is active.
    cover.Need<Image>().catchesTouches = true;
    return cover.Add<DisableScreen>().object();
}

void AddMainBackButton(Object& parent, const Spot& spot, MenuManager& menu) {
    Object& box = AddBox(parent, "Way back", spot);
    Button& back = AddArrowButton(box, "Back", {}, Side::Start);
    // The cast picks the Back without parameters among its overloads.
    back.clicked.Wire(&menu, static_cast<void (MenuManager::*)()>(&MenuManager::Back));
    // The component is on the box around the button, so it stays active when it hides the button.
    auto& keeper = box.Add<MainBackButton>();
    keeper.mainMenu = &menu;
    keeper.content = &back.object();
}

ServerConnectErrorDialog& AddServerErrorDialog(MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<ServerConnectErrorDialog>(
        menu, "Server error",
        {.title = {"ConnectionError"}, .bodyHeight = 330, .width = DialogWidth::Wide, .leaving = DialogResult::OK});
    AddPicture(body, {Middle(110), Top(0, 110)}, Pictures::Icon("Sign/Offline"));
    AddText(body, {{}, Top(116, 70)}, Key{"FailedCServer"}, {.wraps = true});
    dialog.message2 = &AddLabel(body, {{}, Top(186, 64)}, "", {.color = Hue::Gold, .wraps = true});
    Button& ok = AddButton(body, "Ok", {Middle(260), Bottom(0, MediumButton)}, Tone::Go, "");
    ok.clicked.Wire(&dialog, &ServerConnectErrorDialog::Ok);
    // The caption is empty here. The dialog gets the label itself, so that it can fill in the
    // text.
    dialog.button = ok.object().FindBelow<Label>(true);
    return dialog;
}

ItemIndicator& AddItemIndicator(Object& parent) {
    auto& pointer = AddBox(parent, "Item indicator").Add<ItemIndicator>();
    // The frame is a child of the pointer, so that it can be hidden while the pointer's component
    // stays active. Its entrance plays when it is shown again.
    Object& frame = AddBox(pointer.object(), "Indicator");
    frame.setActive(false);
    // A faint frame, 3 larger on every side, makes a halo around the clear one.
    AddPlate(frame, Inset(-3), Plates::Frame(14, 9), Hue::Chosen.withAlpha(0.35f));
    AddPlate(frame, {}, Plates::Frame(12, 4), Hue::Chosen);
    Entrance::Add(frame, Entrance::Kind::Fade);
    pointer.indicator = &frame.Need<CanvasRect>();
    return pointer;
}

} // namespace Olvex::Content::Menus
