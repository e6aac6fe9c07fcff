// Tests which objects the cameras see, and the events about this.
#include <gtest/gtest.h>

#include "engine/picture/Camera.h"
#include "engine/picture/ImageEffect.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/Painter.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Checks what cameras see by letting components and a painter write words into one shared trace,
// which the tests take and compare after running frames. Witness notes when its object comes into
// view or leaves it, Shake moves its camera's object around the drawing, Ending notes the end of
// the frame and Notebook writes down what it is asked to draw. Because they share the trace, its
// text also proves the order of the calls. The trace must be taken between steps, or words of an
// earlier frame remain in it.
class Witness : public Component {
public:
    void BecameVisible() override { trace += "seen "; }
    void BecameInvisible() override { trace += "lost "; }
};

class Shake : public Component, public ImageEffect {
public:
    // Stays null until a test sets it; then no effect is passed to the painter.
    Ref<Material> blur;

    void BeforeDrawing(Camera&) override {
        trace += "before ";
        // The shift happens before the camera looks for what it sees, so it sees other objects
        // while it draws. AfterDrawing must take back exactly the same distance, or the camera
        // would drift away frame by frame.
        place().Move({100, 0, 0});
    }
    void AfterDrawing(Camera&) override {
        trace += "after ";
        place().Move({-100, 0, 0});
    }
    Ref<Material> ImageMaterial() override { return blur; }
};

class Ending : public Component {
public:
    void FrameDrawn() override { trace += "drawn "; }
};

// Records what it should draw.
class Notebook : public Painter {
public:
    // The painter puts itself into use and takes itself out in its destructor, so that no camera
    // draws with a painter that is gone.
    Notebook() { Use(this); }
    ~Notebook() override { Use(nullptr); }

    void Draw(const Camera& camera, std::span<const Renderer* const> seen,
              std::span<const Material* const> effects) override {
        trace += camera.object().name + ":";
        for (const Renderer* each : seen) trace += " " + each->object().name;
        for (const Material* each : effects) trace += " through " + each->name;
        trace += "; ";
    }
    void Finish() override { trace += "finish "; }
    void Read(const RenderTarget&, std::span<ByteColor>) const override {}
    bool Supports(const Shader&) const override { return true; }
};

// Sets up a camera at the origin, looking along positive z, and a unit cube that the shown objects
// share. A change to the cube therefore changes them all.
class VisibilityTest : public testing::Test {
protected:
    VisibilityTest() : cube(Assets::Create<Mesh>()), camera(Object::Make("camera").Add<Camera>()) {
        MeshBuilder builder;
        builder.AddBox(Vector3::One);
        builder.Build(*cube);
    }
    ~VisibilityTest() override { World::Current().End(); }

    MeshRenderer& Show(const char* name, const Vector3& position) {
        Object& object = Object::Make(name);
        object.place().setPosition(position);
        auto& renderer = object.Add<MeshRenderer>();
        renderer.setMesh(cube);
        return renderer;
    }

    Ref<Mesh> cube;
    // The camera belongs to its object in the world, so this reference must not be used after the
    // world has ended.
    Camera& camera;
};

TEST_F(VisibilityTest, ObjectsAreToldWhenAnyCameraBeginsOrCeasesToSeeThem) {
    MeshRenderer& box = Show("box", {0, 0, -10});
    box.object().Add<Witness>().setEnabled(false); // disabled components are told, too
    // Runs one frame and returns the events of just this frame, followed by the state after it.
    const auto frame = [&] {
        RunFrames(1);
        return TakeTrace() + (box.visible() ? "visible" : "hidden");
    };
    // At z = -10 the box is behind the camera, and what was not seen before is not reported as
    // lost.
    EXPECT_EQ(frame(), "hidden");
    box.place().setPosition({0, 0, 10});
    EXPECT_EQ(frame(), "seen visible");
    EXPECT_EQ(frame(), "visible");

    Camera& second = Object::Make("second").Add<Camera>();
    // The first camera turns away, but the second sees the box from the same place, so no event is
    // due.
    camera.place().Turn({0, 180, 0});
    EXPECT_EQ(frame(), "visible");
    box.object().setLayer(5);
    // Now neither camera sees the box: one looks away, the other leaves out its layer.
    second.layers = ~LayerMask::Of(5);
    EXPECT_EQ(frame(), "lost hidden");
    second.layers = LayerMask::All;
    EXPECT_EQ(frame(), "seen visible");

    // The number of vertices stays the same, so the triangles still fit.
    const std::vector<Vector3> faraway(cube->vertices().size(), Vector3(0, 500, 0));
    cube->setVertices(faraway);
    EXPECT_EQ(frame(), "visible"); // changed bounds count only after MeasureBounds
    cube->MeasureBounds();
    EXPECT_EQ(frame(), "lost hidden");
}

TEST_F(VisibilityTest, WhatIsSwitchedOffIsLostAndAnObjectLearnsItWhenItRunsAgain) {
    MeshRenderer& box = Show("box", {0, 0, 10});
    box.object().Add<Witness>();
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "seen ");
    box.setEnabled(false);
    // Two frames, but one event: the loss is told once.
    RunFrames(2);
    EXPECT_EQ(TakeTrace(), "lost ");
    box.setEnabled(true);
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "seen ");

    box.object().setActive(false);
    // While its object is switched off, the box goes behind the camera. It counts as hidden at
    // once, but the witness hears of it only in the first frame after the object is switched on.
    box.place().setPosition({0, 0, -10});
    RunFrames(1);
    EXPECT_FALSE(box.visible());
    EXPECT_EQ(TakeTrace(), "");
    box.object().setActive(true);
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "lost ");
}

TEST_F(VisibilityTest, CamerasDrawInOrderWithTheirObjectToldBeforeAndAfter) {
    Show("near", {0, 0, 10});
    Show("right", {100, 0, 10});
    Object::Make("other").Add<Ending>();
    auto& shake = camera.object().Add<Shake>();
    Camera& first = Object::Make("first").Add<Camera>();
    // The lower depth makes this camera draw before the older one.
    first.depth = -1;
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "before after drawn "); // without a painter nothing is drawn, but the events are sent

    shake.blur = Assets::Create<Material>();
    shake.blur->name = "blur";
    Notebook notebook;
    RunFrames(1);
    // The first camera stands at x = 0 and sees the near box. The other is shifted to x = 100 by
    // then and sees the right one. Finish follows after both cameras, and the event for the drawn
    // frame comes last.
    EXPECT_EQ(TakeTrace(), "first: near; before camera: right through blur; after finish drawn ");

    camera.setEnabled(false);
    shake.setEnabled(false);
    // A direct call draws even with a disabled camera. The disabled effect neither moves it nor
    // writes to the trace, so it sees the near box again.
    camera.Draw();
    EXPECT_EQ(TakeTrace(), "camera: near; ");
}

} // namespace
