// Tests the splash pages at the start.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/picture/MoviePlayer.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "framework/core/app/AppInfo.h"
#include "framework/core/scenes/SplashObbDownloader.h"
#include "framework/core/scenes/SplashScreen.h"
#include "framework/core/scenes/SplashVideo.h"
#include "framework/ui/FadeScreen.h"

using namespace Olvex::Framework;
using namespace Engine;

namespace {

// Runs splash pages through a splash screen in simulated time and checks when each page appears,
// when it goes and when the scene after it is active. The fixture registers an empty target scene,
// answers web requests with 404 and supplies the application data from which the expansion file's
// name is built. Tests create pages, hand them to Open() in the order of showing, then step frames
// or press the back key. A page counts as gone once its object is inactive.
class SplashTest : public testing::Test {
protected:
    SplashTest() {
        Scenes::Register("Start", [] {});
        Http::Replace([](const Http::Question&) { return Http::Answer{.status = 404}; });
        Object::Make().Add<AppInfo>([](AppInfo& info) {
            // Together with the version code below, this gives the name main.12.p.obb that the
            // download test expects.
            info.applicationIdentifier = "p";
            info.androidBundleVersionCode = 12;
        });
    }
    ~SplashTest() override { World::Current().End(); }

    SplashScreen& Open(const std::vector<Ref<SplashPage>>& pages) {
        // The fields are set inside the callback, and the returned reference lets a test change
        // them later, while the splash is running.
        return Object::Make().Add<SplashScreen>([&](SplashScreen& splash) {
            splash.sceneToLoad = "Start";
            splash.pages = pages;
        });
    }

    static void RunFor(double seconds) {
        for (; seconds > 0; seconds -= 0.0625) World::Current().RunFrame(0.0625);
    }
    static double RunUntil(const std::function<bool()>& holds) {
        double seconds = 0;
        // Gives up after 60 seconds, so a condition that never holds shows up as a wrong time
        // instead of an endless loop.
        for (; !holds() && seconds < 60; seconds += 0.0625) RunFor(0.0625);
        return seconds;
    }
    static double RunUntilGone(const SplashPage& page) {
        return RunUntil([&] { return !page.object().active(); });
    }
    // Holds the key for one frame and releases it for another, so that two calls in a row count as
    // two presses. A call takes 0.125 seconds of the page's time.
    static void PressBack() {
        Input::Press(KeyCode::Escape);
        RunFor(0.0625);
        Input::Release(KeyCode::Escape);
        RunFor(0.0625);
    }
    static std::string scene() { return Scenes::active().name(); }

    SplashPage& logo = Object::Make().Add<SplashPage>();
};

TEST_F(SplashTest, ShowsItsPagesBetweenFadesAndThenTheNextScene) {
    const FadeScreen& screen = Object::Make().Add<FadeScreen>();
    auto& video = Object::Make().Add<SplashVideo>([](SplashVideo& made) {
        made.clip = Assets::Create<Movie>();
        // Far longer than the 4.3 seconds or so after which the page is expected to go, so the end
        // of the film can't be what closes it.
        made.clip->length = 60;
        made.object().Add<MoviePlayer>();
    });
    Open({&logo, &video});
    EXPECT_FALSE(logo.object().active());
    EXPECT_NEAR(RunUntil([&] { return logo.object().active(); }), 0.4, 0.1);
    // The page is switched on behind the closed screen and uncovered afterwards.
    EXPECT_EQ(screen.alpha(), 1);
    RunFor(2);
    EXPECT_EQ(screen.alpha(), 0);
    // With the 2 seconds above, the logo is up for about 4.3 seconds, the same as the video below.
    // The tolerance is two frames.
    EXPECT_NEAR(RunUntilGone(logo), 0.1 + 2.2, 0.13);
    EXPECT_EQ(screen.alpha(), 1);
    // The video already plays in the moment the logo goes, while the screen is still closed.
    EXPECT_TRUE(video.Find<MoviePlayer>()->playing());
    EXPECT_NEAR(RunUntilGone(video), 2.1 + 2.2, 0.13);
    RunFor(0.125);
    EXPECT_EQ(scene(), "Start");
    // The splash leaves the screen closed; opening it is up to the next scene.
    EXPECT_EQ(screen.alpha(), 1);
}

TEST_F(SplashTest, ThePlayerPassesOverAPageThatWasSeen) {
    Object::Make().Add<FadeScreen>();
    for (const bool fastEscape : {false, true}) {
        SplashPage& page = Object::Make().Add<SplashPage>();
        page.maxDuration = 10;
        page.minDuration = 3;
        SplashScreen& splash = Open({&page});
        splash.sceneToLoad = "";
        splash.fastEscape = fastEscape;
        RunUntil([&] { return page.object().active(); });
        // The first press comes at 2.5 seconds, before the minimum of 3. It isn't remembered
        // either: at about 5.1 seconds the page is still there, and it takes a second press to end
        // it.
        RunFor(2.5);
        PressBack();
        RunFor(2.5);
        EXPECT_TRUE(page.object().active()) << "it was too early";
        PressBack();
        // With fastEscape the page goes at once; otherwise it takes about 2.1 seconds more to
        // close.
        EXPECT_NEAR(RunUntilGone(page), fastEscape ? 0 : 2.1, 0.13);
    }
}

TEST_F(SplashTest, TheLastPageStaysUntilTheSceneIsLoaded) {
    SplashScreen& splash = Open({&logo});
    // While the limit is 2, the page stays for 20 seconds; lowering it to 0.9 lets the scene come
    // within half a second.
    splash.maxLoadProgress = 2;
    RunFor(20);
    EXPECT_TRUE(logo.object().active());
    splash.maxLoadProgress = 0.9f;
    RunFor(0.5);
    EXPECT_EQ(scene(), "Start");
}

TEST_F(SplashTest, FetchesAMissingExpansionFile) {
    Log::setEcho(false);
    const std::string card = Files::persistentFolder() + "/sdcard";
    Files::CreateFolder(card);
    const auto make = [&]() -> SplashObbDownloader& {
        // The first folder doesn't exist, so the file has to end up under the second.
        return Object::Make().Add<SplashObbDownloader>(
            [&](SplashObbDownloader& made) { made.potentialDirectories = {"/nowhere", card}; });
    };
    SplashObbDownloader& page = make();
    Open({&page});
    RunFor(20);
    EXPECT_TRUE(page.object().active()) << "the server doesn't have it";
    // One message in 20 seconds shows that a failed download isn't repeated frame after frame.
    EXPECT_EQ(Log::recent().size(), 1u);

    Http::Replace([](const Http::Question& question) {
        EXPECT_TRUE(question.address.ends_with("/obb/main.12.p.obb"));
        return Http::Answer{.content = "expansion"};
    });
    // After a failure the download has to be started again by hand. Once the file is stored, the
    // page ends by itself.
    page.TryDownload();
    RunFor(0.5);
    EXPECT_EQ(Files::ReadText(card + "/Android/obb/p/main.12.p.obb"), "expansion");
    EXPECT_EQ(scene(), "Start");

    // A Ref turns false when its object is destroyed, so it can still be asked after the scene
    // change, where a plain reference would dangle. This page finds the file stored by the first
    // one.
    const Ref<SplashObbDownloader> again = &make();
    Object::Make().Add<FadeScreen>();
    Open({again});
    RunFor(3);
    EXPECT_FALSE(again) << "there was nothing to show, and the next scene has come";
}

} // namespace
