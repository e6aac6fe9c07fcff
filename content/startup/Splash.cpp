/*
 * Builds the splash: one page with a crest, the title and a hint about headphones. MySplashScreen
 * shows the pages in its list and goes on to the scene "InitGame". AddTitle also serves the
 * start-up scene, so a change to it is seen in both.
 */
#include "content/menus/Screens.h"
#include "content/pictures/Pictures.h"
#include "content/scenes/SceneParts.h"
#include "content/startup/StartUp.h"
#include "content/startup/Title.h"
#include "engine/canvas/Canvas.h"
#include "framework/core/scenes/SplashPage.h"
#include "game/app/startup/MySplashScreen.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Menus;
using namespace Widgets;

void AddTitle(Object& parent, const Span& down) {
    constexpr float Enlarged = 2.2f; // scale, since it is larger than the largest style
    Object& title = AddBox(parent, "Title", {Middle(760), down});
    // The text is laid out 340 wide and then enlarged, so it covers 340 * 2.2 = 748 of the box's
    // 760. A longer or larger title would reach beyond the box.
    AddText(title, {Middle(340), Top(24, 76)}, Key{"GameTitle"},
            {.style = TextStyle::Hero, .color = Hue::Go, .outlined = true})
        .place()
        .setLocalScale(Vector3::One * Enlarged);
    AddText(title, {{}, Bottom(0, 46)}, Key{"GameTitle2"}, {.style = TextStyle::Title, .outlined = true});
}

void BuildSplash() {
    BuildApplication();
    MakeMainCamera();
    Object& canvas = MakeCanvas("Splash").object();
    AddBackdrop(canvas);

    Object& page = AddBox(canvas, "Page");
    // Crest and rays share the centre at -140; move both or neither.
    const Spot crest{Middle(230), Middle(230, -140)};
    AddRays(page, {Middle(620), Middle(620, -140)}, Hue::Line);
    AddPicture(page, crest, Pictures::Rank(Pictures::RankCount, Pictures::Size::Large));
    AddTitle(page, Middle(TitleHeight, 100));
    AddText(page, {Middle(760), Bottom(Margin, 40)}, Key{"UseHeadPhone"}, {.color = Hue::Muted});

    auto& shown = page.Add<Framework::SplashPage>();
    shown.minDuration = 0.5f;
    shown.maxDuration = 2;

    auto& splash = canvas.Add<Game::MySplashScreen>();
    splash.sceneToLoad = "InitGame";
    splash.pages = {&shown};
}

} // namespace Olvex::Content
