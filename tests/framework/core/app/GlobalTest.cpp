// Tests the global settings: pause, volume and the end of the application.
#include "framework/core/app/Global.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "framework/core/app/Settings.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/core/battle/IControllerManager.h"

using Engine::Object;
using namespace Olvex::Framework;

namespace {

// Keeps the addresses it is told without looking behind them, which lets the test below use a
// reference to something that is no Controller.
class Roster : public IControllerManager {
public:
    std::vector<Controller*> controllers;

    void Register(Controller& controller) override { controllers.push_back(&controller); }
    bool UnRegister(Controller& controller) override { return std::erase(controllers, &controller) > 0; }
};

TEST(Global, TellsEveryManagerOfControllers) {
    const auto first = std::make_shared<Roster>();
    const auto second = std::make_shared<Roster>();
    int any = 0;
    auto& controller = reinterpret_cast<Controller&>(any); // only its address is used
    Global::Register(controller);
    // With no manager registered nobody can know the controller, so the answer is false and
    // nothing is kept for managers that come later.
    EXPECT_FALSE(Global::UnRegister(controller));

    Global::Register(first);
    // The repeat is ignored; otherwise the first manager would be told twice and hold two entries.
    Global::Register(first);
    Global::Register(second);
    Global::Register(controller);
    EXPECT_EQ(first->controllers.size(), 1u);
    // Makes the first manager answer false. The result must still be true, and the second manager
    // must have let go of the controller, so asking may not end at the first refusal.
    first->controllers.clear();
    EXPECT_TRUE(Global::UnRegister(controller)) << "the second one knew it";
    EXPECT_TRUE(second->controllers.empty());

    EXPECT_TRUE(Global::UnRegister(*first));
    // The manager was taken out by the line before, so a second attempt finds nothing.
    EXPECT_FALSE(Global::UnRegister(*first));
}

TEST(Global, BeginsUnpausedAndKnowsWhenTheApplicationCloses) {
    // Both values are reached statically and could be left over from an earlier scene. The new
    // component has to put them back.
    Global::isGamePaused = true;
    Engine::Time::setScale(0);
    Global& first = Object::Make("first").Add<Global>();
    EXPECT_FALSE(Global::isGamePaused);
    EXPECT_EQ(Engine::Time::scale(), 1);

    Global::isGamePaused = true;
    Object& second = Object::Make("second");
    second.Add<Global>();
    // A second Global gives way along with its whole object, and must do so before it resets the
    // pause that the first one governs.
    EXPECT_TRUE(second.doomed());
    EXPECT_EQ(Global::instance(), &first);
    EXPECT_TRUE(Global::isGamePaused) << "it belongs to the first";

    EXPECT_FALSE(Global::appIsClosing());
    // The end of the world is what raises the closing flag; the refused second Global has not.
    Engine::World::Current().End();
    EXPECT_TRUE(Global::appIsClosing());
}

TEST(Global, KeepsTheUsersSettings) {
    Global& global = Object::Make().Add<Global>();
    // The two stores get different volumes, 0.5 in the preferences and 0.25 in the file, so the
    // value shows which of them was read last.
    global.settings().fxVolume = 0.5f;
    global.SaveSettingsToPlayerPrefs();
    global.settings().fxVolume = 0.25f;
    global.SaveSettingsToFile("word");

    // With a password another entry is looked for than without. Only the plain one was saved, so
    // the load finds nothing and leaves the current 0.25.
    global.LoadSettingsFromPlayerPrefs("word");
    EXPECT_EQ(global.settings().fxVolume(), 0.25f) << "there is no encrypted entry";
    global.LoadSettingsFromPlayerPrefs();
    EXPECT_EQ(global.settings().fxVolume(), 0.5f);
    global.LoadSettingsFromFile("word");
    EXPECT_EQ(global.settings().fxVolume(), 0.25f);
}

TEST(Global, DamagedSettingsAreLoggedAndChangeNothing) {
    Engine::Log::setEcho(false);
    Global& global = Object::Make().Add<Global>();
    // A document that breaks off within its first tag can't be parsed.
    Engine::Files::Write(global.settingsFile(), "<Root");
    global.LoadSettingsFromFile();
    // The third text is well-formed, and its Mute could be read before the bad length is met. Mute
    // must stay false all the same: settings are taken over completely or not at all.
    for (const char* damaged : {"", "<Root", R"(<Root><Mute V="True"/><Keys Lenght="-1"/></Root>)"}) {
        Engine::Preferences::SetText("KEY_SETTINGS", damaged);
        global.LoadSettingsFromPlayerPrefs();
        EXPECT_FALSE(global.settings().mute());
        EXPECT_EQ(global.settings().keys().size(), 10u);
    }
    // One entry for the file and one for each of the three texts.
    EXPECT_EQ(Engine::Log::recent().size(), 4u);
}

TEST(Global, PlaysSoundsAsLoudAsTheUserWants) {
    Global& global = Object::Make().Add<Global>();
    Engine::SoundSource& source = Object::Make().Add<Engine::SoundSource>();
    const auto clip = Engine::Assets::Create<Engine::SoundClip>();
    global.settings().voiceVolume = 0.5f;
    global.settings().musicVolume = 0;

    // Four calls that must stay silent: the user's music volume is 0, the call's own volume is 0,
    // there is no clip, and there is nothing to choose from.
    global.PlayOneShot(&source, clip, SoundCategory::Music);
    global.PlayOneShot(&source, clip, SoundCategory::Voice, 0);
    global.PlayOneShot(&source, nullptr, SoundCategory::Voice);
    global.PlayOneShotRandom(&source, {}, SoundCategory::Voice);
    EXPECT_TRUE(Engine::Sound::oneShots().empty());

    global.PlayOneShotRandom(&source, {clip}, SoundCategory::Voice, 0.5f);
    ASSERT_EQ(Engine::Sound::oneShots().size(), 1u);
    // The call's volume is multiplied by the user's for the category: 0.5 * 0.5 = 0.25. With one
    // clip in the list the random choice is settled.
    EXPECT_EQ(Engine::Sound::oneShots()[0].volume, 0.25f);
}

} // namespace
