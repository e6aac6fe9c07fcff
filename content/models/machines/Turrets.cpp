// The turrets, which drop from the sky and unfold. All have the same kind of base.
#include "content/models/machines/Fittings.h"
#include "content/models/machines/MachineClips.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

constexpr int LegCount = 4;
// Shared by the rig and the clips, which set the absolute height of the mast.
constexpr float MastHeight = 1.05f;

// The legs point between the axes: at 45, 135, 225 and 315 degrees.
float HeadingOf(int leg) { return 45 + 90.0f * leg; }

// `head` adds the part that turns on top of the mast.
void AddBase(Rig& rig, Paint paint, float bulk, const Model::Parts& head) {
    // `bulk` scales radii and widths only. Heights and the reach of the legs are the same for all
    // turrets, so that one pair of clips fits them all.
    Model& m = rig.model;
    m.Lathe({{.24f * bulk, .1f}, {.33f * bulk, .24f}, {.33f * bulk, .42f}}, paint);
    m.Lathe({{.34f * bulk, .42f}, {.32f * bulk, .56f}, {.22f * bulk, .64f}}, Side);
    for (int leg = 0; leg < LegCount; ++leg) {
        const Vector3 angles(0, HeadingOf(leg), 0);
        // The hinge is .26 from the middle in the direction of the leg; at 45 degrees that is .18
        // along both x and z. The leg turns by the same heading, so its own z points outwards and
        // it folds about its x. The names become "Leg", "Leg2" and so on, as `PoseTurret` expects.
        rig.Part(Role::Limb, rig.Numbered("Leg"), Quaternion::Euler(angles) * Vector3(0, .34f, .26f), angles, [&] {
            AddAxle(m, {}, .24f * bulk, .11f, Gunmetal, 6);
            m.Slab({{0, -.08f}, {0, .1f}, {.36f, .14f}, {.66f, -.28f}, {.52f, -.28f}, {.3f, -.04f}}, .17f * bulk, paint,
                   .02f);
            m.At({0, -.06f, .52f}, {54, 0, 0}, [&] { m.Block({}, {.12f * bulk, .03f, .26f}, Hazard); });
            // The bottom of this pad is .34 below the hinge, which is .34 above the ground.
            m.Block({0, -.3f, .6f}, {.24f * bulk, .08f, .28f}, Gunmetal, .02f);
        });
    }
    rig.Part(Role::Plain, "Mast", {0, MastHeight, 0}, [&] {
        // Reaches down to .5, well inside the base, which ends at .64. Even when the mast
        // overshoots by .08 while it opens, no gap appears.
        m.Lathe({{.11f * bulk, -.55f}, {.11f * bulk, -.1f}}, Steel, 6);
        m.Lathe({{.13f * bulk, -.14f}, {.24f * bulk, -.06f}, {.24f * bulk, 0}}, Gunmetal);
        rig.Part(Role::Turret, "Turret", {}, head);
    });
}

// The x of each fold and drop is its time. The y of a fold is the angle of the legs, and the y of
// a drop is how far the mast is below its full height.
void PoseTurret(Clip& clip, const std::vector<Vector2>& folds, const std::vector<Vector2>& drops) {
    for (int leg = 0; leg < LegCount; ++leg) {
        std::vector<ClipKey> keys;
        // A key holds all three angles, so each leg must be given its heading again, or else all
        // would point the same way.
        for (const Vector2& fold : folds) keys.push_back({fold.x, {fold.y, HeadingOf(leg), 0}});
        clip.Turn(leg == 0 ? "Body/Leg" : "Body/Leg" + std::to_string(leg + 1), keys);
    }
    std::vector<ClipKey> keys;
    for (const Vector2& drop : drops) keys.push_back({drop.x, {0, MastHeight - drop.y, 0}});
    clip.Move("Body/Mast", keys);
}

} // namespace

void RigTurret(Rig& rig) {
    constexpr Paint Khaki = 0xb9a878;
    Model& m = rig.model;
    AddBase(rig, Khaki, .9f, [&] {
        m.Mirror([&] { m.Slab({{-.2f, 0}, {-.1f, .42f}, {.1f, .42f}, {.2f, 0}}, .07f, Khaki(.85f), 0, .18f); });
        rig.Part(Role::Gun, "Gun", {0, .36f, 0}, [&] {
            m.Hull({{-.45f, .2f, .2f}, {-.3f, .3f, .3f}, {.25f, .3f, .3f}}, Khaki);
            AddMachineGun(rig, {0, 0, .05f}, 1.3f);
            AddAxle(m, {-.34f, -.04f, -.1f}, .22f, .2f, Olive);
            m.Block({.1f, .23f, -.02f}, {.18f, .16f, .3f}, Gunmetal, .02f);
            AddDisc(m, {.1f, .23f, .13f}, .058f, Sensor);
            m.Mirror([&] {
                m.At({.27f, 0, .28f}, {-8, 24, 0},
                     [&] { m.Stack({{-.28f, .26f, .05f}, {-.16f, .38f, .05f}, {.2f, .38f, .05f}}, Side); });
            });
        });
    });
}

void RigHeavyTurret(Rig& rig) {
    constexpr Paint Plate = 0x626a72;
    Model& m = rig.model;
    AddBase(rig, Plate, 1.25f, [&] {
        m.Stack({{0, .6f, .7f}, {.2f, .84f, 1.05f}, {.5f, .8f, 1, -.02f}}, Plate);
        m.Stack({{.5f, .8f, 1, -.02f}, {.76f, .54f, .66f, -.1f}}, Side);
        m.Block({0, .38f, .5f}, {.4f, .16f, .06f}, Hollow);
        m.Block({0, .38f, .52f}, {.32f, .07f, .04f}, Blinker);
        m.Block({0, .34f, -.62f}, {.7f, .44f, .32f}, Olive, .04f);
        AddAerial(m, {.18f, .72f, -.3f}, .6f);
        rig.Part(Role::Gun, "Gun", {0, .36f, 0}, [&] {
            for (const float x : {-.58f, .58f}) AddRotaryGun(rig, {x, 0, -.1f}, 1.45f, Gunmetal(1.3f));
            m.Mirror([&] {
                m.Slab({{-.4f, -.12f}, {-.32f, .22f}, {.12f, .22f}, {.26f, -.02f}, {.1f, -.2f}}, .09f, Side, .02f,
                       .77f);
            });
        });
    });
}

void RigRocketTurret(Rig& rig) {
    Model& m = rig.model;
    AddBase(rig, Olive, 1.05f, [&] {
        m.Stack({{0, .44f, .5f}, {.5f, .36f, .56f}, {.68f, .28f, .36f, -.04f}}, Olive);
        AddDisc(m, {0, .42f, .28f}, .09f, Sensor);
        rig.Rotor("Radar", {0, .68f, -.05f}, {0, 160, 0}, [&] {
            m.Rod({}, {0, .36f, 0}, .035f, .03f, Gunmetal, 4);
            m.At({0, .42f, 0}, {-20, 0, 0},
                 [&] { AddTurned(m, {}, {{.04f, -.06f}, {.22f, .05f}, {.04f, 0}, {0, .16f}}, Enamel, 8); });
        });
        rig.Part(Role::Gun, "Gun", {0, .42f, 0}, {-12, 0, 0}, [&] {
            AddAxle(m, {}, .6f, .1f, Gunmetal);
            // A loop instead of `Mirror`, within which no parts may be added. The muzzles become
            // "Muzzle" on the left and "Muzzle2" on the right.
            for (const float x : {-.48f, .48f}) {
                AddRocketBox(m, {x, 0, .05f}, {.48f, .66f, 1.05f}, 2, 3, Olive(1.1f));
                rig.Muzzle({x, 0, .7f});
            }
        });
    });
}

Ref<Clip> MakeClip(TurretClip id) {
    // A fold of -72 degrees points the legs steeply upwards. The sunk mast puts the turret at .67,
    // just above the top of the base.
    constexpr float Folded = -72, Sunk = .38f;
    const Ref<Clip> clip = Assets::Create<Clip>(id == TurretClip::Open ? 2.4f : 1, id == TurretClip::Closed);
    if (id == TurretClip::Closed) {
        // A single key for each part holds the pose for the whole clip.
        PoseTurret(*clip, {{0, Folded}}, {{0, Sunk}});
    } else {
        // Starts in the closed pose. The legs come down until .8, bounce by 7 degrees and rest at
        // 1.1; only then does the mast rise, overshoot and settle.
        PoseTurret(*clip, {{0, Folded}, {.3f, Folded}, {.8f, 0}, {.95f, -7}, {1.1f, 0}},
                   {{0, Sunk}, {1.2f, Sunk}, {2, -.08f}, {2.4f, 0}});
    }
    return clip;
}

} // namespace Olvex::Content
