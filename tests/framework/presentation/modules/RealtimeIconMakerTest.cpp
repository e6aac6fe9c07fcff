// Tests icons that are photographed while the game runs.
#include "framework/presentation/modules/RealtimeIconMaker.h"

#include <thread>

#include "engine/picture/Light.h"
#include "engine/picture/materials/Texture.h"
#include "framework/presentation/modules/FramePerSecond.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// The diary of a session. Sitters write their name and what was asked of them, and the first
// test's painter adds the clicks of the camera, so one comparison of text checks the order across
// all of them.
std::string steps;

// Stands in for anything that wants an icon. It poses as its own model and writes down each call,
// and its flags choose the special cases: no model at all, a picture with true transparency, or an
// exception while posing.
class Sitter : public Component, public RealtimeIconHandler {
public:
    bool hasModel = true, glassy = false, throws = false;
    Ref<Texture> icon;
    Vector3 stood;

    RealtimeIconTarget* CreateObject(const Vector3& position) override {
        Note("made");
        stood = position;
        if (!hasModel) return nullptr;
        place().setPosition(position);
        return &object().Add<RealtimeIconTarget>([&](RealtimeIconTarget& each) { each.target = &object(); });
    }
    void SetPose() override {
        // Thrown before the note is made, so a sitter that throws leaves no "posed" in the diary.
        if (throws) throw InvalidOperation("he won't sit");
        Note("posed");
    }
    void SetIcon(const Ref<Texture>& texture) override {
        Note("shown");
        icon = texture;
    }
    void DestroyObject() override { Note("gone"); }
    bool accurateTransparency() const override { return glassy; }

private:
    void Note(const std::string& step) { steps += object().name + " " + step + "; "; }
};

// Without a painter a photograph contains only the background, so this model sets the background.
class Model : public Component {
public:
    std::function<void(Camera&)> paint = [](Camera&) {};
    // Runs before each photograph, which lets a test look at the lights and the camera at that
    // very moment, or change the background that will be seen.
    void BeforeDrawing(Camera& camera) override { paint(camera); }
};

class IconMaking : public testing::Test {
protected:
    IconMaking() {
        studio.Add<Camera>().clearing = Camera::Clearing::Color;
        studio.Add<FramePerSecond>();
        // The settings are made in the callback of Add, so they are in place when the component
        // begins. A frame rate of 0 spares the waiting between icons that the last test asks for.
        maker = &studio.Add<RealtimeIconMaker>([&](RealtimeIconMaker& each) {
            each.defaultSize = 4;
            each.frameRate = 0;
            each.lighting = &lamp.object();
        });
    }

    Sitter& Queue(const char* name) {
        auto& sitter = Object::Make(name).Add<Sitter>();
        maker->Add(sitter);
        return sitter;
    }

    // Members are initialised in the order of their declaration: the model needs the studio, and
    // the constructor's body needs both as well as the lamp.
    Object& studio = MakeAt({0, -50, 0});
    Model& model = studio.Add<Model>();
    Light& sun = Object::Make().Add<Light>();
    Light& lamp = Object::Make().Add<Light>();
    Ref<RealtimeIconMaker> maker;
};

TEST_F(IconMaking, TakesOneAfterTheOtherOnTheSameSpotAndInItsOwnLight) {
    model.paint = [&](Camera& camera) {
        // While a picture is taken only the lamp shines and the sun is off. Afterwards it must be
        // the other way round, which the end of the test checks.
        EXPECT_EQ(Light::all(), std::vector<Light*>{&lamp});
        EXPECT_TRUE(Near(camera.place().position(), {0, -50, -1}));
        steps += "click; ";
    };
    Sitter& a = Queue("a");
    // Without a model there is nothing to pose or photograph, so b is only made and cleared away,
    // gets no icon, and doesn't hold up c.
    Queue("b").hasModel = false;
    Sitter& c = Queue("c");
    // True transparency takes two photographs, which is why c has two clicks in the diary.
    c.glassy = true;
    Pass(0.5);
    EXPECT_EQ(steps,
              "a made; a posed; click; a gone; a shown; b made; b gone; "
              "c made; c posed; click; click; c gone; c shown; ");
    // Nothing was painted, so the pictures hold just the background, and both ways of making an
    // icon must turn that into full transparency.
    EXPECT_EQ(a.icon->pixel(1, 1), Color::Clear);
    EXPECT_EQ(c.icon->pixel(1, 1), Color::Clear);
    EXPECT_TRUE(Near(c.stood, a.stood));
    EXPECT_EQ(Light::all(), std::vector<Light*>{&sun});
}

TEST_F(IconMaking, KeysOnlyTheExactBackgroundAndUnmixesGlassAlsoOnAWorker) {
    maker->maxThread = 2;
    model.paint = [](Camera& camera) {
        Color& seen = camera.background;
        // Answers each background with what a camera would see. Over black and white the green
        // values are 0.2 and 0.7: the difference of 0.5 leaves an opacity of 0.5, and 0.2 / 0.5
        // gives the real green of 0.4. For the plain icon the painted colour differs from the
        // background that was set, so it must stay opaque.
        seen = seen == Color::Black   ? Color(0.25f, 0.2f, 0.1f)
               : seen == Color::White ? Color(0.75f, 0.7f, 0.6f)
                                      : Color(0, 76 / 255.0f, 1);
    };
    Sitter &plain = Queue("plain"), &glass = Queue("glass");
    glass.glassy = true;
    // Part of the work is done on another thread, so the number of frames isn't known. The loop
    // gives way to the worker after each frame, and its limit turns a hang into a failure.
    for (int i = 0; i < 1'000'000 && !(plain.icon && glass.icon); ++i, std::this_thread::yield()) Frame();
    EXPECT_EQ(plain.icon->pixel(0, 0).a, 1);
    EXPECT_NEAR(glass.icon->pixel(0, 0).a, 0.5, 0.01);
    EXPECT_NEAR(glass.icon->pixel(0, 0).g, 0.4, 0.01);
    // Even with two threads allowed, the first model has to leave the spot before the next one is
    // made.
    EXPECT_LT(steps.find("plain gone"), steps.find("glass made"));
}

TEST_F(IconMaking, WhoThrowsGoesOrWithdrawsEndsOnlyHisOwnRequest) {
    Sitter &withdrawn = Queue("a"), &gone = Queue("b");
    Queue("c").throws = true;
    Queue("d");
    Frame();
    // Withdrawn between posing and the click: the model is still cleared away, but no icon is
    // shown.
    maker->Remove(withdrawn);
    while (!steps.ends_with("b made; ")) Frame();
    // The handler itself disappears in the middle of its request. The maker has to notice that and
    // go on with c and d.
    gone.object().Destroy();
    Pass(0.5);
    EXPECT_TRUE(steps.starts_with("a made; a posed; a gone; b made; ")) << steps;
    EXPECT_TRUE(steps.ends_with("c made; c gone; d made; d posed; d gone; d shown; ")) << steps;
    EXPECT_TRUE(LoggedOnce("he won't sit"));
    // After a removal, a destroyed handler and an exception, the scene's own light must still have
    // been switched on again.
    EXPECT_TRUE(sun.enabled());
}

TEST_F(IconMaking, ARequestThatWasCutOffBeginsAnew) {
    Queue("a");
    Frame();
    // Switching the studio off ends the work in progress, and the model is cleared away. The
    // request isn't lost: when the studio is active again, it starts over with a new model.
    studio.setActive(false);
    studio.setActive(true);
    Pass(0.5);
    EXPECT_EQ(steps, "a made; a gone; a made; a posed; a gone; a shown; ");
}

TEST_F(IconMaking, PausesBetweenIconsOnASlowDevice) {
    maker->frameRate = 21;
    Frames(20, 1.0 / 16);
    // The rest depends on the measured rate of 16 being below the 21 that were asked for, so it is
    // pointless to go on without it.
    ASSERT_EQ(studio.Need<FramePerSecond>().fps(), 16);
    Queue("a");
    Queue("b");
    // Thirteen frames later the diary still ends with the first icon, and the fourteenth frame
    // begins the second.
    Frames(13, 1.0 / 16);
    EXPECT_TRUE(steps.ends_with("a shown; ")) << steps;
    Frames(1, 1.0 / 16);
    EXPECT_TRUE(steps.ends_with("b made; ")) << steps;
}

} // namespace
