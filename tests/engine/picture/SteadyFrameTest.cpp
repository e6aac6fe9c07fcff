// Tests that a frame without new content allocates no memory, whatever is drawn.
#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/text/Label.h"
#include "engine/drawing/OffScreen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/picture/renderers/TrailRenderer.h"
#include "engine/storage/Assets.h"
#include "tests/Allocations.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Fills a scene with moving and resting cubes, particles, trails, lines and labels and compares
// the count of allocations before and after a run of frames. Mover shifts its object in each frame
// step, so that the renderers have changing positions to deal with though no content is added. The
// scene first runs for a while, so that storage that grows at the start has reached its size
// before the count is taken.
class Mover : public Component {
public:
    void FrameStep() override { place().Move({0.1f, 0, 0}); }
};

TEST(SteadyFrameTest, AllocatesNothing) {
    Display::SetSize(160, 100);
    // The device needs a name: a temporary would be destroyed at the end of this line, before a
    // frame is drawn.
    const OffScreen device;
    const Ref<Mesh> cube = Assets::Create<Mesh>();
    MeshBuilder builder;
    builder.AddBox(Vector3::One);
    builder.Build(*cube);
    for (int i = 0; i < 100; ++i) {
        Object& object = Object::Make();
        object.place().setPosition({static_cast<float>(i % 10), 0, static_cast<float>(i)});
        object.Add<MeshRenderer>().setMesh(cube);
        // Odd cubes move. The trails below sit on odd ones (1, 11, 21 and so on) and therefore
        // have a path to draw, while particles and lines sit on even ones that rest.
        if (i % 2) object.Add<Mover>();
        if (i % 10 == 0) object.Add<ParticleSystem>().rate = 100;
        if (i % 10 == 1) object.Add<TrailRenderer>();
        if (i % 10 == 2) object.Add<LineRenderer>();
    }
    Object::Make().Add<Camera>();
    auto& canvas = Object::Make().Add<Canvas>();
    for (int i = 0; i < 50; ++i) canvas.object().MakeChild().Add<Label>().setText("text");
    RunFrames(200);
    // The count is read after the 200 frames of warming up; nothing but the 50 measured frames may
    // come between the two readings.
    const size_t before = allocations();
    RunFrames(50);
    EXPECT_EQ(allocations(), before);
    World::Current().End();
}

} // namespace
