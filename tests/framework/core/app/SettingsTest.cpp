// Tests the user's settings: quality, volume, keys and speakers.
#include "framework/core/app/Settings.h"

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Language.h"

using Engine::Display;
using Engine::KeyCode;
using Engine::Quality;
using Olvex::Framework::IO::SaveUtil;
using namespace Olvex::Framework;

namespace {

// Gives each test its own settings with the defaults filled in, so that a test names just the
// values it changes. The display, the speakers and the input belong to the engine and are shared,
// so tests set those they depend on first.
class SettingsTest : public testing::Test {
protected:
    SettingsTest() { settings.SetDefault(); }

    Settings settings;
};

TEST_F(SettingsTest, ReadStoredTexts) {
    // Elements are matched by name: Gone fits no setting and is passed over. Enumerations are
    // stored as numbers, so 2 is High and 0 is English, while a vector has an element for each of
    // its parts.
    SaveUtil::LoadFromXmlContent(
        settings,
        R"(<Root><HDR V="True"/><Gone V="3"/><TargetFPS V="30"/><ShaderMaximumLOD V="400"/><QualityLevel V="2"/>)"
        R"(<MaximumLODLevel V="1"/><Language V="0"/><MouseSensitivity><X V="0.25"/><Y V="1"/></MouseSensitivity></Root>)");
    EXPECT_TRUE(settings.hdr());
    EXPECT_EQ(settings.targetFPS(), 30);
    EXPECT_EQ(settings.shaderMaximumLOD(), 400);
    EXPECT_EQ(settings.qualityLevel(), QualityLevel::High);
    EXPECT_EQ(settings.maximumLODLevel(), 1);
    EXPECT_EQ(settings.language(), Language::English);
    EXPECT_EQ(settings.mouseSensitivity(), Engine::Vector2(0.25f, 1));
    EXPECT_EQ(settings.musicVolume(), 1) << "what the text lacks stays";
    // The text has no table of keys, so the ten default ones stay.
    EXPECT_EQ(settings.keys().size(), 10u);
}

TEST_F(SettingsTest, AreTheSameInBothForms) {
    settings.fxVolume = 0.3f;
    settings.extraInt3 = -7;
    settings.ChangePrimaryKey("Jump", KeyCode::J);
    const std::string text = SaveUtil::SaveToXmlContent(settings);
    // These two skip the fixture's defaults, so what they hold after loading isn't owed to
    // SetDefault.
    Settings fromText, fromBytes;
    SaveUtil::LoadFromXmlContent(fromText, text);
    SaveUtil::LoadFromBinaryContent(SaveUtil::SaveToBinaryContent(settings), fromBytes);
    // Comparing the saved texts covers whatever is stored, without a list of settings here. It
    // also catches a value that one of the two forms rounds or drops.
    EXPECT_EQ(SaveUtil::SaveToXmlContent(fromText), text);
    EXPECT_EQ(SaveUtil::SaveToXmlContent(fromBytes), text);
    // Loading fills in values but doesn't count as a change that has to be saved.
    EXPECT_FALSE(fromText.isDirty());
    EXPECT_FALSE(fromBytes.isDirty());
    EXPECT_EQ(fromText.extraInt3(), -7);
    EXPECT_EQ(fromText.GetKey("Jump").primaryKey(), KeyCode::J);
}

TEST_F(SettingsTest, VolumesGoByCategory) {
    // The effects' volume is multiplied by the master volume. Smoothing puts the product v on the
    // curve 3v² - 2v³: 0.5 times 0.5 is 0.25, which gives 0.1875 - 0.03125 = 0.15625. It also
    // limits the result to 1, whereas 1.2 passes unchanged without it. The category None takes the
    // master volume alone, and muting gives 0.
    const struct {
        float fx, master;
        bool smooth, mute;
        SoundCategory category;
        float volume;
    } cases[] = {
        {0.5f, 1, false, false, SoundCategory::FX, 0.5f},      {0.5f, 0.5f, true, false, SoundCategory::FX, 0.15625f},
        {1, 1.2f, false, false, SoundCategory::FX, 1.2f},      {1, 1.2f, true, false, SoundCategory::FX, 1},
        {0.5f, 0.5f, false, false, SoundCategory::None, 0.5f}, {1, 1, false, true, SoundCategory::FX, 0},
    };
    for (const auto& each : cases) {
        settings.fxVolume = each.fx;
        settings.masterVolume = each.master;
        settings.smoothVolume = each.smooth;
        settings.mute = each.mute;
        EXPECT_FLOAT_EQ(settings.GetVolume(each.category), each.volume);
    }
}

TEST_F(SettingsTest, OnlyOverridesReachTheEngineBesideTheLevel) {
    // Begins at another level, so that level 3 afterwards must come from the settings.
    Display::SetLevel(0);
    settings.qualityLevel = QualityLevel::VeryHigh;
    settings.shadowDistance = 5;
    settings.antiAliasing = Settings::AntiAliasingValues::EightXSampling;
    settings.targetFPS = 30;
    settings.ApplyQualitySettings();
    // This copy keeps the level's own values, to compare with after overrides have been applied.
    const Quality veryHigh = Display::quality();
    EXPECT_EQ(Display::level(), 3);
    EXPECT_NE(veryHigh.shadowDistance, 5);
    // The frame rate needs no override, unlike the shadows' distance, which is still the level's
    // own.
    EXPECT_EQ(Display::frameRate(), 30);

    settings.overrides.antiAliasing = settings.overrides.shadowDistance = true;
    // False leaves out the change of anti-aliasing but still applies the distance. The later call
    // without an argument applies both.
    settings.ApplyQualitySettings(false);
    EXPECT_EQ(Display::quality().shadowDistance, 5);
    EXPECT_EQ(Display::quality().antiAliasing, veryHigh.antiAliasing) << "it is expensive";
    settings.ApplyQualitySettings();
    EXPECT_EQ(Display::quality().antiAliasing, 8);

    // Reloading goes the other way, from the engine to the settings. The new level brings its own
    // anti-aliasing, so the eight samples applied before are gone.
    Display::SetLevel(1);
    settings.ReloadQualitySettings();
    EXPECT_EQ(settings.qualityLevel(), QualityLevel::Medium);
    EXPECT_EQ(settings.antiAliasing(), Settings::AntiAliasingValues::None);
}

TEST_F(SettingsTest, KeysOfOlderTablesAreBroughtToTodaysOrder) {
    // The stored table has an action that is no longer known, and Crouch at place 1 instead of 9.
    // Loading drops Dance, moves Crouch with its stored key, 120 or X, and fills in the missing
    // actions, such as Jump, with their defaults.
    SaveUtil::LoadFromXmlContent(settings, R"(<Root><Keys Lenght="2"><I0><Name>Dance</Name><PrimaryKey V="120"/></I0>)"
                                           R"(<I1><Name>Crouch</Name><PrimaryKey V="120"/></I1></Keys></Root>)");
    ASSERT_EQ(settings.keys().size(), 10u);
    EXPECT_EQ(settings.keys()[9].name(), "Crouch");
    EXPECT_EQ(settings.keys()[9].index(), 9);
    EXPECT_EQ(settings.GetKey("Crouch").primaryKey(), KeyCode::X);
    EXPECT_EQ(settings.GetKey("Jump").primaryKey(), KeyCode::Space);
    EXPECT_FALSE(settings.GetKey("Dance").isValid());
    // Unlike a plain load, this one leaves something to save.
    EXPECT_TRUE(settings.isDirty()) << "the table has changed";
}

TEST_F(SettingsTest, AKeyBelongsToOneAction) {
    // Gamepad keys are apart from the keyboard's: Jump can take C here while Crouch keeps it as
    // its primary key.
    EXPECT_TRUE(settings.ChangeGamepadKey("Jump", KeyCode::C, true));
    EXPECT_EQ(settings.GetKey("Crouch").primaryKey(), KeyCode::C);
    // Giving a primary key away takes it from its former action, so Action is left without one.
    EXPECT_TRUE(settings.ChangePrimaryKey("Jump", KeyCode::E));
    EXPECT_EQ(settings.GetKey("Action").primaryKey(), KeyCode::None);
    EXPECT_TRUE(settings.ChangePrimaryKey("Fire1", KeyCode::LeftControl));
    EXPECT_EQ(settings.GetKey("Fire1").primaryKey(), KeyCode::LeftControl);
    // The rule holds within one action too: a key isn't both its primary and its secondary one.
    EXPECT_EQ(settings.GetKey("Fire1").secondaryKey(), KeyCode::None);
    // An unknown action is refused before anything is taken away, so Jump keeps E.
    EXPECT_FALSE(settings.ChangePrimaryKey("Dance", KeyCode::E));
    EXPECT_EQ(settings.GetKey("Jump").primaryKey(), KeyCode::E);

    Engine::Input::Press(KeyCode::E);
    // Pressing and releasing count from the next frame, and so do the checks for the moment a key
    // goes down or up.
    Engine::World::Current().RunFrame(0.1);
    EXPECT_TRUE(settings.IsKey("Jump"));
    EXPECT_TRUE(settings.IsKeyDown("Jump"));
    EXPECT_FALSE(settings.IsKey("Action"));
    EXPECT_FALSE(settings.IsKey("Dance"));
    Engine::Input::Release(KeyCode::E);
    Engine::World::Current().RunFrame(0.1);
    EXPECT_FALSE(settings.IsKey("Jump"));
    EXPECT_TRUE(settings.IsKeyUp("Jump"));
}

// Stands outside the fixture, whose constructor would fill in the defaults and hide the
// difference.
TEST(NewSettings, HaveKeysButNoOtherDefaults) {
    const Settings settings = Settings::CreateSettings();
    EXPECT_EQ(settings.keys().size(), 10u);
    EXPECT_NE(settings.language(), Language::Persian);
}

TEST_F(SettingsTest, TheSpeakersReachTheEngineAndComeBack) {
    settings.speakerMode = Engine::Speakers::Mono;
    settings.ApplyAudioSettings();
    EXPECT_EQ(Engine::Sound::speakers(), Engine::Speakers::Mono);
    // Changed behind the settings' back, so that Quad can only come from reading the engine.
    Engine::Sound::setSpeakers(Engine::Speakers::Quad);
    settings.ReloadAudioSettings();
    EXPECT_EQ(settings.speakerMode(), Engine::Speakers::Quad);
}

} // namespace
