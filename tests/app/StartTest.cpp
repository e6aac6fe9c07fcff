#include <gtest/gtest.h>

#include "content/Content.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Preferences.h"
#include "engine/time/ManualClock.h"
#include "framework/managers/EntityUpgrade.h"
#include "servers/Servers.h"

using namespace Engine;
using Olvex::Framework::Managers::EntityUpgrade;

TEST(Start, ATrainingEndsWhileTheGameIsClosed) {
    Log::setEcho(false);
    Olvex::Content::Register();
    Olvex::Servers::Use();
    ManualClock device;
    const auto play = [&](double seconds) {
        Scenes::Load("Start");
        for (int frame = 0; frame < seconds * 10; ++frame) {
            device.Advance(0.1);
            World::Current().RunFrame(0.1);
        }
        const int level = World::Current().Find<EntityUpgrade>()->currentLevel();
        World::Current().End();
        Preferences::Reload();
        return level;
    };
    EXPECT_EQ(play(5), 0);
    device.Advance(60);
    EXPECT_EQ(play(3), 1);
}
