#include "engine/objects/Scene.h"
#include "framework/core/UniversalTime.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;

using GameDatabaseTest = NewPlayer;

TEST_F(GameDatabaseTest, Smoke) {
    EXPECT_EQ(Olvex::Framework::UniversalTime::now(), device.utc);
    for (int r = 0; r <= 70; ++r) {
        SetRank(r);
        EXPECT_EQ(database().rank(), r);
    }
    SetMoney(5, 7);
    PassDays(60);
    EXPECT_EQ(Olvex::Framework::UniversalTime::now(), device.utc);
    Restart(1000);
    EXPECT_EQ(Olvex::Framework::UniversalTime::now(), device.utc);
    EXPECT_EQ(gold(), 7u);
    Engine::Scenes::Load("Lasting objects");
    EXPECT_EQ(gold(), 7u);
}
