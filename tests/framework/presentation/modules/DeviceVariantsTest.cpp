// Tests objects, materials and colours that depend on the device's quality and platform.
#include "framework/presentation/modules/DeviceVariants.h"

#include "engine/canvas/text/Label.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Settings.h"
#include "framework/presentation/modules/FramePerSecond.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// Checks components that choose materials, objects and colours by the quality level, the platform
// or the frame rate. The quality variants act on their first frame and again when the settings'
// signal fires, but only if the level differs from the last one. The platform variant decides when
// it is added, and ShowFPS follows a FramePerSecond on the same object.
TEST(DeviceVariants, MaterialsAndObjectsFollowTheQuality) {
    const auto plain = Assets::Create<Material>();
    const auto fine = Assets::Create<Material>();
    auto& line = Object::Make().Add<LineRenderer>();
    line.setMaterial(plain);
    // Medium has no entry, which leaves the materials alone, while Low has an entry with an empty
    // list, which takes them all away.
    line.object().Add<QualityMaterial>().materials = {{"", QualityLevel::Low, {}}, {"", QualityLevel::High, {fine}}};
    Object& target = Object::Make();
    Object::Make().Add<QualityObject>().target = &target;

    // Setting the level alone tells nobody; the second pair of brackets fires the signal that
    // qualityChanged() returns.
    const auto change = [](QualityLevel level) {
        Display::SetLevel(static_cast<int>(level));
        Settings::qualityChanged()();
    };
    Display::SetLevel(static_cast<int>(QualityLevel::Medium));
    Frame();
    EXPECT_EQ(line.material(), plain);
    EXPECT_FALSE(target.active());
    change(QualityLevel::High);
    EXPECT_EQ(line.material(), fine);
    line.setMaterial(plain);
    change(QualityLevel::High);
    EXPECT_EQ(line.material(), plain) << "the level is the same";
    change(QualityLevel::Low);
    EXPECT_TRUE(line.materials().empty());
    EXPECT_TRUE(target.active());

    Object::Make().Add<QualityMaterial>();
    Frame();
    EXPECT_TRUE(LoggedOnce("QualityMaterial needs a Renderer"));
}

TEST(DeviceVariants, ObjectsAreThereOnTheirPlatform) {
    using enum Device::Platform;
    for (const bool fits : {true, false}) {
        Object& linux = Object::Make();
        Object& android = Object::Make();
        Object& other = Object::Make();
        // Linux and other start inactive and android active, so a component that did nothing would
        // fail in both rounds.
        linux.setActive(false);
        other.setActive(false);
        Object::Make().Add<PlatformObject>([&](PlatformObject& made) {
            made.editorObject = &other;
            // The tests run on Linux. In the second round no entry fits, so both listed objects go
            // off and editorObject takes their place.
            made.platforms = {{"", Android, &android}, {"", fits ? Linux : Android, &linux}};
        });
        EXPECT_EQ(linux.active(), fits);
        EXPECT_FALSE(android.active());
        EXPECT_EQ(other.active(), !fits);
    }
}

TEST(ShowFPS, ColoursTheRate) {
    auto& label = Object::Make().Add<Label>();
    label.object().Add<FramePerSecond>().coroutine = false;
    label.object().Add<ShowFPS>();
    // The rates are powers of two, so 1 / rate is exact and the label shows .00. The three colours
    // are red, yellow and green.
    const struct {
        int rate;
        Color color;
    } cases[] = {{8, Color::Red}, {16, {1, 0.92156863f, 0.015686275f}}, {32, Color::Green}};
    for (const auto& each : cases) {
        // Three seconds at each rate, for example 24 frames of 0.125 seconds, give the label time
        // to leave the previous value behind.
        Frames(3 * each.rate, 1.0 / each.rate);
        EXPECT_EQ(label.text(), "FPS " + std::to_string(each.rate) + ".00");
        EXPECT_EQ(label.color(), each.color);
    }
}

} // namespace
