#include "engine/storage/TextTable.h"
#include "tests/servers/web/WebServiceTest.h"

// Questions are answered on a thread of their own, and the table behind all references is the main thread's.
TEST_F(WebServiceTest, MakesNoAssetsWhileItAnswers) {
    const int before = Engine::TextTable().id();
    NewPlayer();
    clock.Advance(24 * Hour); // another film leads
    NewPlayer();
    EXPECT_EQ(Engine::TextTable().id(), before + 1);
}
