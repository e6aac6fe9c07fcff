/*
 * Builds each vehicle around the origin in metres, from side outlines, boxes and thin panels laid
 * just in front of a surface. The lorry and the tanker start from a common chassis and add a load
 * behind its cab; the car, the coach and the container have bodies of their own. Coach and
 * container details are placed through OnWalls, so they are written once in wall coordinates.
 * Nothing is kept between calls except what goes into the model.
 */
#include "content/models/scenery/shapes/Hulks.h"

#include "content/models/Metalwork.h"
#include "content/models/Palette.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/models/scenery/shapes/Supplies.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

constexpr Paint Pane = 0x3a4a52;
constexpr Paint Lamp = 0xf2e6c0;

// The hub axle is 0.04 longer than the tyre axle, so it shows by 0.02 on either side. Placing the
// middle at 0.9 of the radius sinks the tyres slightly: with 0.56 they reach 0.056 below the
// ground.
void AddWheels(Model& m, float track, float radius, std::initializer_list<float> axles) {
    for (const float z : axles) {
        AddAxle(m, {0, radius * 0.9f, z}, track, radius, Rubber);
        AddAxle(m, {0, radius * 0.9f, z}, track + 0.04f, radius * 0.5f, Steel, 6);
    }
}

// The front of a vehicle: a radiator between two lamps, and a bumper.
void AddNose(Model& m, float width, float y, float z) {
    AddPanel(m, {0, y}, {width * 0.45f, 0.26f}, z + 0.01f, Gloom);
    m.Mirror([&] { AddPanel(m, {width * 0.36f, y}, {0.26f, 0.2f}, z + 0.01f, Lamp); });
    m.Block({0, y - 0.3f, z}, {width, 0.16f, 0.2f}, Steel);
}

// A lorry without its load.
void AddChassis(Model& m, Paint cab) {
    AddWheels(m, 2.44f, 0.56f, {2.8f, -1.7f, -2.9f});
    AddBox(m, {0, 0.7f, -0.2f}, {2.1f, 0.4f, 7.4f}, Gunmetal);
    // Slab outlines are seen from the side: the first number is z, the second is y, and the depth
    // runs along x.
    m.Slab({{1.5f, 0.8f}, {1.5f, 2.75f}, {2.6f, 2.75f}, {2.9f, 1.9f}, {3.9f, 1.75f}, {3.9f, 0.8f}}, 2.3f, cab, 0.08f);
    AddMark(m, {{1.8f, 1.95f}, {1.8f, 2.55f}, {2.48f, 2.55f}, {2.68f, 1.95f}}, 2.3f, Pane);
    // The windscreen lies on the sloping edge of the cab from (2.6, 2.75) to (2.9, 1.9). The
    // middle of that edge is at z 2.75, and its lean is atan(0.3 / 0.85), or 19.4 degrees. Move
    // the outline and this transform together.
    m.At({0, 2.33f, 2.75f}, {-19.4f, 0, 0},
         [&] { m.Mirror([&] { AddPanel(m, {0.5f, 0}, {0.92f, 0.64f}, 0.015f, Pane); }); });
    AddNose(m, 2.3f, 1.25f, 3.9f);
}

} // namespace

void AddCar(Model& m, Paint paint) {
    AddWheels(m, 1.86f, 0.36f, {1.3f, -1.3f});
    m.Slab({{-2.05f, 0.3f}, {-2.05f, 0.9f}, {-1.4f, 0.96f}, {0.9f, 0.96f}, {2.05f, 0.82f}, {2.05f, 0.3f}}, 1.76f, paint,
           0.06f);
    m.Stack({{0.96f, 1.6f, 2.3f, -0.25f}, {1.42f, 1.36f, 1.4f, -0.35f}}, Pane, 0);
    AddBox(m, {0, 1.41f, -0.35f}, {1.46f, 0.08f, 1.5f}, paint);
    m.Mirror([&] {
        // Each pair holds the z of a pillar's foot and the z of its top. The outer pillars follow
        // the ends of the glass, which runs from -1.4 to 0.9 below and from -1.05 to 0.35 above.
        for (const Vector2& pillar : {Vector2(0.88f, 0.34f), Vector2(-0.3f, -0.35f), Vector2(-1.38f, -1.04f)}) {
            AddBeam(m, {0.79f, 0.94f, pillar.x}, {0.67f, 1.43f, pillar.y}, 0.09f, paint);
        }
    });
    // The bonnet turns about its rear edge, because the block's middle is half its length in front
    // of the pivot. The tilt lifts the front edge by about 0.42.
    m.At({0, 0.97f, 0.95f}, {-24, 0, 4},
         [&] { m.Block({0, 0, 0.52f}, {1.5f, 0.05f, 1.04f}, Color::Lerp(paint, Rust, 0.6f)); });
    AddMark(m, {{-0.8f, 0.38f}, {-0.6f, 0.7f}, {-0.1f, 0.58f}, {0.3f, 0.76f}, {0.7f, 0.38f}}, 1.76f, Rust);
    Around(m, 2, [&] { AddNose(m, 1.76f, 0.64f, 2.05f); });
}

void AddTanker(Model& m, Paint cab, Paint tank) {
    AddChassis(m, cab);
    AddTurned(m, {0, 2.05f, -4}, {{0.6f, 0}, {1.12f, 0.35f}, {1.12f, 4.95f}, {0.6f, 5.3f}}, tank, 10);
    m.Open([&] {
        // The bands are 0.03 wider in radius than the tank, which keeps them visible around it.
        for (const float z : {-3.0f, 0.0f}) AddTurned(m, {0, 2.05f, z}, {{1.15f, 0}, {1.15f, 0.4f}}, cab, 10);
    });
    m.Rod({0, 3, -1.3f}, {0, 3.3f, -1.3f}, 0.35f, 0.35f, Steel);
}

void AddLorry(Model& m, Paint cab, Paint tilt) {
    AddChassis(m, cab);
    AddBox(m, {0, 1.1f, -1.3f}, {2.44f, 0.7f, 5.3f}, cab(0.9f));
    // OnWalls works around the origin, so the origin is first moved to the middle of the load. The
    // 2.36 and 5.2 below must match the width and depth of this outline.
    m.At({0, 0, -1.3f}, {}, [&] {
        AddProfile(m, {{-1.18f, 1.8f}, {-1.18f, 2.8f}, {-0.7f, 3.2f}, {0.7f, 3.2f}, {1.18f, 2.8f}, {1.18f, 1.8f}}, 5.2f,
                   tilt, 0.06f);
        OnWalls(m, {2.36f, 0, 5.2f}, [&](const Wall& wall) {
            AddRibs(m, {0, 2.3f}, {wall.length - 0.3f, 0.9f}, wall.bays(0.5f), tilt(0.82f));
        });
    });
}

void AddCoach(Model& m, Paint below, Paint above) {
    constexpr Vector3 body(2.4f, 0, 9.8f);
    AddWheels(m, 2.46f, 0.46f, {3.1f, -3.1f});
    AddBox(m, {0, 0.35f, 0}, {body.x + 0.06f, 1.15f, body.z + 0.06f}, below, 0.1f);
    AddBox(m, {0, 1.4f, 0}, {body.x, 1.45f, body.z}, above, 0.1f);
    m.Stack({{2.8f, 2.3f, 9.7f}, {3.1f, 1.6f, 9}}, Steel(1.15f), 0.1f);
    OnWalls(m, body, [&](const Wall& wall) {
        const int bays = wall.bays(1.15f);
        for (const float x : Spread(bays, wall.length - 0.3f)) {
            // The tint depends only on x along the wall, so both long sides show the same pattern
            // when each is faced.
            AddPanel(m, {x, 2.1f}, {(wall.length - 0.3f) / bays - 0.14f, 0.95f}, 0.012f,
                     Noise(x * 9) > 0.2f ? Gloom : Pane(1.4f));
        }
        AddPanel(m, {0, 1.2f}, {wall.length - 0.3f, 0.12f}, 0.04f, above);
        // Even sides are the two ends, which get a nose and no door. The lower body is 0.06 larger
        // than `body`, so its surface is 0.03 in front of the wall, where the nose has to start.
        if (wall.side % 2 == 0) return AddNose(m, body.x, 0.85f, 0.03f);
        AddWindow(m, {1.8f, 1.55f}, {1.1f, 2}, above(0.8f), Pane, 2, 2);
    });
}

void AddContainer(Model& m, Paint paint) {
    // The margin is for the corner posts: a post of 0.18, set in by 0.03, stands out 0.06 on each
    // side and so fills ContainerSize again.
    constexpr Vector3 body = ContainerSize - Vector3(0.12f, 0.04f, 0.12f);
    AddBox(m, {}, body, paint);
    OnWalls(m, body, [&](const Wall& wall) {
        const float half = wall.length / 2;
        // Each wall adds the post at one of its ends, which gives four corners with one post each.
        AddBeam(m, {half - 0.03f, 0, -0.03f}, {half - 0.03f, ContainerSize.y, -0.03f}, 0.18f, paint(0.8f));
        for (const float y : {0.08f, body.y - 0.08f}) AddPanel(m, {0, y}, {wall.length, 0.16f}, 0.03f, paint(0.75f));
        if (wall.isFront()) {
            for (const float x : Spread(4, wall.length - 0.2f))
                AddPanel(m, {x, body.y / 2}, {0.05f, body.y}, 0.045f, Steel(1.4f));
            return AddPanel(m, {0, body.y / 2}, {0.05f, body.y}, 0.015f, paint(0.4f));
        }
        AddRibs(m, {0, body.y / 2}, {wall.length - 0.3f, body.y - 0.4f}, wall.bays(0.42f), paint(0.76f));
        if (wall.side == 2) return;
        // The back has already returned, so only the long sides are marked. At 0.03 the marks
        // clear the ribs, which are at 0.012.
        m.Decal({{-2.3f, 1.6f}, {-1.9f, 2.05f}, {-1.5f, 1.6f}, {-1.9f, 1.15f}}, 0.03f, Lamp);
        AddPanel(m, {-0.3f, 1.6f}, {2, 0.3f}, 0.03f, Lamp);
    });
}

} // namespace Olvex::Content
