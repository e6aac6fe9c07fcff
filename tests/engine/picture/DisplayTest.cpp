// Tests the quality levels of the display.
#include "engine/picture/Display.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"

using namespace Engine;

namespace {

class Listener : public Component {
public:
    int calls = 0;
    void Hear() { ++calls; }
};

TEST(DisplayTest, ALevelBringsItsQuality) {
    auto& listener = Object::Make().Add<Listener>();
    Display::levelChanged().Add(&listener, &Listener::Hear);
    EXPECT_EQ(Display::level(), 0);
    EXPECT_EQ(Display::quality().textureLimit, 1);
    // Differs from what the level brings, so it shows whether SetLevel has touched it.
    Display::quality().antiAliasing = 8;
    Display::SetLevel(2, false);
    EXPECT_EQ(Display::quality().antiAliasing, 8); // costly settings aren't changed
    EXPECT_EQ(Display::quality().textureLimit, 0);
    Display::SetLevel(2);
    // Two calls with the same level give a single event, though the second still applied the
    // costly settings.
    EXPECT_EQ(listener.calls, 1);
    Display::SetLevel(99);
    // A level beyond the last one is taken as the highest instead of being refused.
    EXPECT_STREQ(Display::LevelName(Display::level()), "VeryHigh");
    EXPECT_EQ(Display::quality().antiAliasing, 4);
    World::Current().End();
}

} // namespace
