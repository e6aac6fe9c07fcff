// Tests the game's options, and small components that open pages or quit.
#include "game/app/GlobalSettings.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/outside/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/time/ManualClock.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/ApplicationQuiter.h"
#include "game/app/LegalButtons.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::FadeScreen;
using Olvex::Framework::QualityLevel;

namespace {

// Imitates a restart: the objects are gone and the preferences are read anew, so an option
// survives only if it was saved. A reference from an earlier call must not be used after the next
// one.
GlobalSettings& Begin() {
    World::Current().End();
    Preferences::Reload();
    return Object::Make().Add<GlobalSettings>();
}

// The expected lists below depend on this order.
std::vector<bool> Switches() {
    return {GlobalSettings::blood(),      GlobalSettings::opUnitsHB(),  GlobalSettings::myUnitsHB(),
            GlobalSettings::smartCover(), GlobalSettings::unitSpeech(), GlobalSettings::autoAimDown()};
}

} // namespace

TEST(GlobalSettings, OptionsLastOnceTheyAreSaved) {
    GlobalSettings& settings = Begin();
    EXPECT_EQ(Switches(), (std::vector{true, true, false, true, true, false}));
    EXPECT_EQ(GlobalSettings::aimAsist(), 0.25f);
    GlobalSettings::setBlood(false);
    GlobalSettings::setMyUnitsHB(true);
    GlobalSettings::setUnitSpeech(false);
    GlobalSettings::setAiming(5);
    settings.SaveSettings();
    // This comes after the save, so the change is lost and smartCover is true again after the
    // restart.
    GlobalSettings::setSmartCover(false);

    GlobalSettings& next = Begin();
    EXPECT_EQ(Switches(), (std::vector{false, true, true, true, false, false}));
    Preferences::Delete("KEY_SETTINGS");
    next.SaveSettings();
    EXPECT_FALSE(Preferences::Has("KEY_SETTINGS")) << "nothing has changed";

    // The 5 that was set before the restart reads back as 1, so aiming is not simply returned as
    // it was given.
    EXPECT_EQ(GlobalSettings::aiming(), 1);
    next.SaveSettings();
    EXPECT_EQ(Begin().settings().extraInt1(), 1);

    World::Current().RunFrame(0.1);
    GlobalSettings::setAiming(0);
    // SaveSettings is not called here. The pause itself has to write the option, because Begin
    // drops what is only in memory.
    World::Current().NotifyPause(true);
    EXPECT_EQ(Begin().settings().extraInt1(), 0) << "a phone may end the game while it is hidden";
}

TEST(GlobalSettings, TheQualityLevelSetsTheShadersDetail) {
    auto& record = Begin().settings();
    EXPECT_EQ(record.shaderMaximumLOD(), 400);
    for (const auto& [level, detail] :
         {std::pair{QualityLevel::Low, 150}, {QualityLevel::Medium, 300}, {QualityLevel::VeryHigh, 1'000}}) {
        record.qualityLevel = level;
        // Any value other than -1 will do. It proves that ApplyQuality resets the frame rate as
        // well as choosing the shader detail.
        record.targetFPS = 30;
        GlobalSettings::ApplyQuality();
        EXPECT_EQ(std::pair(record.shaderMaximumLOD(), record.targetFPS()), std::pair(detail, -1));
    }
}

TEST(GlobalSettings, TheServiceIsMaintainedInTheLocalEarlyMorning) {
    ManualClock clock;
    // The clock stands still and only its offset from UTC changes. The window includes its first
    // minute, 180, and excludes its end, 420, so it lasts 240 minutes or four hours.
    for (const auto& [minutes, isUpdating] : {std::pair{179, false}, {180, true}, {419, true}, {420, false}}) {
        clock.offset = TimeSpan::FromSeconds(minutes * 60);
        EXPECT_EQ(GlobalSettings::isServerUpdating(), isUpdating) << minutes;
    }
}

TEST(LegalButtons, OpenTheirPageOrHideWithoutOne) {
    Begin().termsUrl = "https://example.com/terms";
    // Only termsUrl has been set, so the privacy button has no page and hides its object.
    EXPECT_FALSE(Object::Make().Add<PrivacyButton>().object().active());
    auto& terms = Object::Make().Add<TermsButton>();
    EXPECT_TRUE(terms.object().active());
    terms.Click();
    EXPECT_EQ(Device::requests().opened, std::vector<std::string>{"https://example.com/terms"});
}

TEST(ApplicationQuiter, QuitsWhenTheFadeOfTheFirstPressIsOver) {
    auto& screen = Object::Make().Add<FadeScreen>([](FadeScreen& fade) { fade.startValue = 0; });
    auto& quiter = Object::Make().Add<ApplicationQuiter>();
    // Each round presses again and lets a quarter of the fade pass. If a press restarted the fade,
    // only the last quarter would count and the game would still be running after the fourth
    // round.
    for (int i = 0; i < 4; ++i) {
        EXPECT_FALSE(World::Current().quitting());
        quiter.Quit();
        World::Current().RunFrame(screen.fadeOutTime / 4);
    }
    EXPECT_TRUE(World::Current().quitting());
    EXPECT_EQ(screen.alpha(), 1);
}
