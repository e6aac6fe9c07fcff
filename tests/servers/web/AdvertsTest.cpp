// Tests that the web service makes no assets while it answers.
#include "engine/storage/TextTable.h"
#include "tests/servers/web/WebServiceTest.h"

// The service answers calls in a thread of its own, but only the main thread may make assets, because their table isn't
// shared.
TEST_F(WebServiceTest, MakesNoAssetsWhileItAnswers) {
    const int before = Engine::TextTable().id();
    NewPlayer();
    clock.Advance(24 * Hour); // by now another film is the first one
    NewPlayer();
    EXPECT_EQ(Engine::TextTable().id(), before + 1);
}
