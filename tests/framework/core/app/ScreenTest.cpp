// Tests the framework's screen: the size of developers' controls, and whether the display stays on.
#include <gtest/gtest.h>

#include "engine/developer/DeveloperStyle.h"
#include "engine/objects/World.h"
#include "engine/outside/Device.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/AvoidScreenSleep.h"
#include "framework/core/app/DynamicSkin.h"

using Engine::Display;
using Engine::Object;
using Engine::World;
using namespace Olvex::Framework;

// Follows a skin through two display sizes. At 1920 by 1080 the overflow given is tripled, from -3
// and 2 to -9 and 6, and the label's font is 30; at 500 by 555 the font is 10.
TEST(Screen, ControlsOfDeveloperScreensGrowWithIt) {
    const auto skin = Engine::Assets::Create<Engine::DeveloperSkin>();
    Object::Make().Add<DynamicSkin>([&](DynamicSkin& dynamic) {
        dynamic.skin = skin;
        dynamic.horizontalSliderOverflow = {-3, 0, 2, 0};
    });
    Display::SetSize(1920, 1080);
    World::Current().RunFrame(0.1);
    EXPECT_EQ(skin->label.fontSize, 30);
    EXPECT_FLOAT_EQ(skin->horizontalSliderThumb.fixedWidth, 60);
    EXPECT_EQ(skin->horizontalSlider.overflow, (Engine::Padding{-9, 0, 6, 0}));

    // A size set by hand shows whether a frame writes to the skin: it survives until the display's
    // size changes.
    skin->label.fontSize = 7;
    World::Current().RunFrame(0.1);
    EXPECT_EQ(skin->label.fontSize, 7) << "nothing has changed";
    Display::SetSize(500, 555);
    World::Current().RunFrame(0.1);
    EXPECT_EQ(skin->label.fontSize, 10);
}

TEST(Screen, StaysLitWhileThePlayerIsThere) {
    Object::Make().Add<AvoidScreenSleep>();
    // The request is made as soon as the component is added, without a frame. Losing the focus
    // withdraws it, and regaining the focus makes it again.
    EXPECT_TRUE(Engine::Device::requests().awake);
    World::Current().NotifyFocus(false);
    EXPECT_FALSE(Engine::Device::requests().awake);
    World::Current().NotifyFocus(true);
    EXPECT_TRUE(Engine::Device::requests().awake);
}
