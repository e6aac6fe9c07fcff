// Tests the change between scenes, with loading scenes and fades.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/scenes/LoadSceneData.h"
#include "framework/core/scenes/Loading.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "framework/ui/FadeScreen.h"

using namespace Olvex::Framework;
using namespace Engine;

namespace {

// Checks scene changes by stepping the world in small fixed frames and comparing the moments at
// which scenes, the fade screen, time and sounds change. Builder functions fill the registered
// scenes, so loading a scene by name creates a fresh set of objects. Most tests load Menu first,
// because its builder creates the fade screen and the slow motion controller, then take the
// manager from SceneLoadManager::instance() and start a change. The list of scenes to load is
// shared state behind static functions and also lives in the preferences, which the last two tests
// use directly.
void BuildScene() { Object::Make("manager").Add<SceneLoadManager>(); }

void BuildMenu() {
    BuildScene();
    Object& screen = Object::Make("fade screen");
    Image& image = screen.Add<Image>();
    screen.Add<FadeScreen>([&](FadeScreen& fading) {
        fading.uiElement = &image;
        fading.startValue = 0;
    });
    Object::Make("slow motion").Add<SlowMotionController>();
}

// This scene gets neither a manager nor a fade screen of its own, so a fade screen found while it
// is active was created by an earlier scene.
void BuildLoading() { Object::Make("loading").Add<Loading>(); }

class SceneLoadingTest : public testing::Test {
protected:
    SceneLoadingTest() {
        Scenes::Register("Menu", &BuildMenu);
        Scenes::Register("Loading", &BuildLoading);
        for (const char* name : {"Town", "Harbour", "Sky"}) Scenes::Register(name, &BuildScene);
    }
    ~SceneLoadingTest() override { World::Current().End(); }

    // A sixteenth of a second is exact in binary, so the countdown gathers no rounding error. A
    // time that is not a multiple of it is rounded up to a whole frame.
    static void RunFor(double seconds) {
        for (; seconds > 0; seconds -= 0.0625) World::Current().RunFrame(0.0625);
    }

    // The time until the scene is active.
    static double RunUntil(const std::string& scene) {
        double seconds = 0;
        // The limit of 60 seconds keeps a scene that never comes from hanging the test; the
        // caller's time check then fails on the returned 60. If the scene is already active, the
        // result is 0 and no frame runs.
        for (; Scenes::active().name() != scene && seconds < 60; seconds += 0.0625) RunFor(0.0625);
        return seconds;
    }
};

TEST_F(SceneLoadingTest, LeadsFromAFreezeThroughTheLoadingSceneToSeveralOthers) {
    // Slow motion changes this step, so the normal value is kept for comparison after the change.
    const float physicsStep = Time::physicsStep();
    // Town is the first scene in the list and Sky the last, so the active scene can't simply be
    // whichever comes first or loads last.
    for (const char* active : {"Town", "Sky"}) {
        Scenes::Load("Menu");
        RunFor(1);
        SlowMotionController::RaiseSlowAll(nullptr, {.freez = 0.5f, .duration = 0.5f});
        // Half of the 0.5 second freeze is still to come when the change starts. The change has to
        // go on while time stands still, and must leave the normal scale and physics step behind.
        RunFor(0.25);
        Global::isGamePaused = true;
        LoadSceneData data({"Town", "Harbour", "Sky"});
        for (LoadSceneData::SceneData& scene : data.scenes.Edit()) scene.setAsActive = scene.name() == active;
        SceneLoadManager::instance()->Loading(data);
        // No frame has run since the call, so the pause must be lifted by the call itself.
        EXPECT_FALSE(Global::isGamePaused);
        // The tolerance is just over one frame of 0.0625 seconds, the finest that RunUntil can
        // measure.
        EXPECT_NEAR(RunUntil("Loading"), 2.5, 0.07);
        // This reference is used until the end of the round, across the unloading of Loading, so
        // the screen has to outlive the scenes that change beneath it.
        FadeScreen& screen = *FadeScreen::instance();
        EXPECT_EQ(screen.alpha(), 1) << "the change is covered";
        EXPECT_EQ(Time::scale(), 1);
        EXPECT_EQ(Time::physicsStep(), physicsStep);

        const Loading& loading = *World::Current().Find<Loading>();
        RunFor(4);
        EXPECT_EQ(screen.alpha(), 0);
        EXPECT_NEAR(loading.progress(), 0.4f, 0.03f);
        EXPECT_EQ(Scenes::active().name(), "Loading");
        // Counted from the end of the 4 seconds above, so the loading scene lasts about 9.2
        // seconds altogether.
        EXPECT_NEAR(RunUntil(active), 5.2, 0.2);
        // Two more frames leave time for the loading scene to be unloaded after the new scene has
        // become active.
        RunFor(0.125);
        EXPECT_EQ(screen.alpha(), 1);
        EXPECT_FALSE(Scenes::IsLoaded("Loading"));
        for (const char* name : {"Town", "Harbour", "Sky"}) EXPECT_TRUE(Scenes::IsLoaded(name));

        // The new scenes come up still covered, and uncovering them is left to the caller. The 4
        // seconds that follow would reveal a leftover fade that closes the screen again.
        screen.FadeIn(false);
        RunFor(4);
        EXPECT_EQ(screen.alpha(), 0) << "nothing covers the new scenes again";
    }
}

TEST_F(SceneLoadingTest, ALoadingSceneWaitsUntilItMayEndEvenWithoutAFadeScreen) {
    // The list is set directly and Loading is opened by name, without Menu, so neither a manager
    // nor a fade screen has been created in this test.
    SceneLoadManager::setScenesToLoad(LoadSceneData({"Town"}));
    Scenes::Load("Loading");
    Loading& loading = *World::Current().Find<Loading>();
    // Holds the change even though progress reaches 1; switching it back on releases the change
    // within about 0.25 seconds.
    loading.autoActiveScene = false;
    RunFor(10);
    EXPECT_EQ(loading.progress(), 1);
    EXPECT_EQ(Scenes::active().name(), "Loading");
    loading.autoActiveScene = true;
    EXPECT_NEAR(RunUntil("Town"), 0.25, 0.07);
    EXPECT_EQ(Scenes::count(), 1u);
}

TEST_F(SceneLoadingTest, TheLastOfSeveralChangesCounts) {
    Scenes::Load("Menu");
    SceneLoadManager& manager = *SceneLoadManager::instance();
    manager.Load("Harbour");
    // The first change would need about 2.5 seconds, so it is still under way here. The second
    // call starts the time afresh: Town comes 2.5 seconds after it, not after the remaining 0.5.
    RunFor(2);
    manager.Load("Town");
    EXPECT_NEAR(RunUntil("Town"), 2.5, 0.07);
    EXPECT_EQ(SceneLoadManager::scenesToLoad().names(), std::vector<std::string>{"Town"});
    EXPECT_NE(SceneLoadManager::instance(), nullptr) << "each scene has its own";
}

TEST_F(SceneLoadingTest, FadesSoundsOutBeforeItQuits) {
    Scenes::Load("Menu");
    Object::Make().Add<Global>();
    const auto make = [](bool ignores) -> SoundSource& {
        Object& object = Object::Make();
        SoundSource& source = object.Add<SoundSource>();
        // The flag keeps a sound at full volume during FadeOut(), but not during Quit(), as the
        // last check on the music shows.
        object.Add<DynamicSoundVolume>().ignoreSceneLoadManager = ignores;
        return source;
    };
    const SoundSource& birds = make(false);
    const SoundSource& music = make(true);
    RunFor(1);
    SceneLoadManager& manager = *SceneLoadManager::instance();
    manager.FadeOut();
    RunFor(2.5);
    EXPECT_LT(birds.volume, 0.2f);
    EXPECT_EQ(music.volume, 1);
    manager.Quit();
    // Quitting is pinned between 2.375 and 2.625 seconds after the call, which leaves the sounds
    // time to fade first.
    RunFor(2.375);
    EXPECT_FALSE(World::Current().quitting());
    RunFor(0.25);
    EXPECT_TRUE(World::Current().quitting());
    EXPECT_LT(music.volume, 0.2f);
}

TEST_F(SceneLoadingTest, ADamagedListOfScenesCountsAsNone) {
    Log::setEcho(false);
    Scenes::Load("Menu");
    // The text breaks off inside a tag, so it can't be parsed as XML. The list then holds the
    // scene that was loaded above, and a single message is logged.
    Preferences::SetText("NLToL", "<Root><Scenes");
    EXPECT_EQ(SceneLoadManager::scenesToLoad().names(), std::vector<std::string>{"Menu"});
    EXPECT_EQ(Log::recent().size(), 1u);
}

TEST_F(SceneLoadingTest, TheListOfScenesOutlivesTheProgram) {
    SceneLoadManager::setScenesToLoad(LoadSceneData({"Town", "Sky"}));
    // Reads the preferences anew, so the check below rests on what was stored and not on values
    // still held in memory.
    Preferences::Reload();
    LoadSceneData stored;
    IO::SaveUtil::LoadXmlFromPlayerPrefs(stored, "NLToL");
    ASSERT_EQ(stored.names(), (std::vector<std::string>{"Town", "Sky"}));
    // Two scenes share the progress evenly, 1 / 2 = 0.5 for the second. Nobody chose an active
    // scene here, so the first one has the flag.
    EXPECT_EQ(stored.scenes()[1].percent(), 0.5f);
    EXPECT_TRUE(stored.scenes()[0].setAsActive());
    EXPECT_FALSE(stored.scenes()[1].setAsActive());
}

} // namespace
