/*
 * Builds the pieces that machines have in common, from wheels and tracks to rotors, guns and small
 * details. What has to move or needs its own material is added through the Rig as a separate
 * piece; the rest is drawn straight into a Model. AddWheels and AddRoadWheels both go through
 * AddPair and leave their radius in rig.wheelRadius, where the last call wins.
 */
#include "content/models/machines/Fittings.h"

#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

// Adds a wheel on each side. `shapes` model it with its outer side along z.
void AddPair(Rig& rig, const Vector3& right, const Model::Parts& shapes) {
    // Each wheel is turned by a quarter towards its side instead of being mirrored, so the z axis
    // of its shapes ends up pointing away from the machine. The shapes are called once per side,
    // the left one first.
    for (const float side : {-1.0f, 1.0f}) {
        rig.Part(Role::Wheel, rig.Numbered("Wheel"), {right.x * side, right.y, right.z},
                 [&] { rig.model.At({}, {0, 90 * side, 0}, shapes); });
    }
}

Ref<Material> TreadMaterial() {
    static Ref<Material> material;
    // Made at the first call and then kept by the static reference, so the tracks of different
    // machines share one material. The four pixels make up one link.
    if (material) return material;
    const Ref<Texture> link = Assets::Create<Texture>(4, 1);
    link->SetPixels(std::vector<Color>{Hollow, Rubber(1.5f), Steel(.72f), Rubber(1.5f)});
    link->smooth = false;
    material = Assets::Create<Material>();
    material->name = "Tread";
    material->setTexture(link);
    return material;
}

// The surface of both tracks. The texture's x coordinate increases by 1 with each link.
Ref<Mesh> MakeTreads(const std::vector<Vector2>& outline, float track, float width) {
    // Covers each edge of the outline, whose points are z and y, with one face per track; the
    // modulo closes the loop. The faces are lifted along the edge's normal, because AddTracks
    // draws a slab from the same outline and the two would flicker. The normal points outwards
    // only if the outline runs forwards along its top.
    constexpr float LinkLength = 0.24f, Lift = 0.012f;
    Model model;
    std::vector<Vector2> uvs;
    for (const float x : {-track, track}) {
        float links = 0;
        for (size_t i = 0; i < outline.size(); ++i) {
            const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
            const Vector3 out = Vector3(0, b.x - a.x, a.y - b.y).normalized() * Lift, half(width / 2, 0, 0);
            const Vector3 from = Vector3(x, a.y, a.x) + out, to = Vector3(x, b.y, b.x) + out;
            const float next = links + (b - a).length() / LinkLength;
            model.Face({from - half, to - half, to + half, from + half}, 0xffffff);
            // In the order of the corners given to Face. An edge .6 long adds 2.5 links, and the
            // next edge goes on from there, so the pattern isn't broken at the corner between
            // them.
            uvs.insert(uvs.end(), {{links, 0}, {next, 0}, {next, 1}, {links, 1}});
            links = next;
        }
    }
    const Ref<Mesh> mesh = model.Build();
    mesh->setUvs(uvs);
    return mesh;
}

// A transparent disc that represents fast blades.
Ref<Mesh> MakeBlur(float radius) {
    constexpr int Sides = 20;
    Model model;
    const auto at = [&](int i, float share) {
        return Quaternion::Euler(0, 360.0f * i / Sides, 0) * Vector3(0, 0, radius * share);
    };
    for (int i = 0; i < Sides; ++i) {
        // The opacity climbs in five steps from .04 to .18 and then starts again, which makes four
        // streaks round the disc. Sides has to stay a multiple of 5 for the pattern to close
        // evenly.
        const float trail = .04f + .035f * static_cast<float>(i % 5);
        model.Sheet({at(i, .45f), at(i, .9f), at(i + 1, .9f), at(i + 1, .45f)}, Rubber.withAlpha(trail));
        model.Sheet({at(i, .9f), at(i, 1), at(i + 1, 1), at(i + 1, .9f)}, Hazard.withAlpha(trail * 1.6f));
    }
    return model.Build();
}

void AddWarhead(Model& m, const Vector3& at, float radius) {
    AddDisc(m, at, radius * 1.25f, Hollow);
    AddTurned(m, at, {{radius, 0}, {0, radius * 2.2f}}, Hazard, 5);
}

} // namespace

// ---- Running gear ----

void AddWheels(Rig& rig, float z, float track, float radius, float width, Paint hub) {
    Model& m = rig.model;
    const float r = radius, h = width / 2;
    rig.wheelRadius = radius;
    AddPair(rig, {track, radius, z}, [&] {
        AddTurned(m, {}, {{r * .96f, -h}, {r * .96f, h * .7f}, {r * .8f, h}}, Rubber, 10);
        // Each bar goes right through the wheel, so five of them give ten lugs. They reach the
        // full radius, while the tyre itself ends at .96 of it.
        AroundBarrel(m, 5, [&] {
            m.Block({}, {r * .3f, r * 2, width * .76f}, Rubber(1.3f));
            AddDisc(m, {0, r * .36f, h * 1.08f}, r * .1f, Hollow, 4);
        });
        AddTurned(m, {}, {{r * .58f, h}, {r * .52f, h * 1.08f}}, hub, 10);
        AddTurned(m, {}, {{r * .18f, h}, {r * .12f, h * 1.25f}}, Gunmetal, 5);
    });
}

void AddRoadWheels(Rig& rig, const Vector3& right, float radius, Paint paint) {
    Model& m = rig.model;
    rig.wheelRadius = radius;
    AddPair(rig, right, [&] {
        AddTurned(m, {}, {{radius, -.05f}, {radius * .88f, .06f}}, paint(.85f), 10);
        AddTurned(m, {}, {{radius * .3f, .06f}, {radius * .2f, .13f}}, Gunmetal, 5);
        AroundBarrel(m, 4, [&] { AddDisc(m, {0, radius * .56f, .06f}, radius * .16f, Hollow, 4); });
    });
}

void AddTracks(Rig& rig, const std::vector<Vector2>& outline, float track, float width) {
    rig.model.Mirror([&] { rig.model.Slab(outline, width, Rubber, 0, track); });
    rig.Loose("Tracks", {}, MakeTreads(outline, track, width + .02f)).material = TreadMaterial();
}

void AddFender(Model& m, const Vector3& hub, float radius, float width, Paint paint) {
    // The inner corners of the arch are cut, so it comes nearer to the hub than the radius: for
    // .52 as near as .496, which still clears the pickup's wheels of .46.
    const float outer = radius + .09f;
    std::vector<Vector2> arch = {{-outer, .05f}, {-outer * .62f, outer}, {outer * .62f, outer},   {outer, .05f},
                                 {radius, .05f}, {radius * .6f, radius}, {-radius * .6f, radius}, {-radius, .05f}};
    m.At(hub, {}, [&] { m.Slab(arch, width, paint); });
}

// ---- Rotors ----

void AddRotor(Rig& rig, const Vector3& hub, float radius, int blades, float way) {
    Model& m = rig.model;
    m.Rod(hub - Vector3(0, .5f, 0), hub, .1f, .08f, Gunmetal);
    // The sign of way sets both the direction of turning and the tilt of the blades, so the two
    // fit each other.
    rig.Rotor(rig.Numbered("Rotor"), hub, {0, 830 * way, 0}, [&] {
        m.Lathe({{.28f, -.06f}, {.28f, .05f}, {.08f, .17f}}, Gunmetal);
        for (int i = 0; i < blades; ++i) {
            m.At({}, {0, 360.0f * i / blades, 8 * way}, [&] {
                m.Block({0, 0, .35f}, {.1f, .07f, .4f}, Steel);
                // The blade starts .5 from the hub and ends at .9 of the radius, where the
                // coloured tip takes over. For a radius of 2 that is from .5 to 1.8. MakeBlur
                // changes its colour at the same share.
                m.Block({0, 0, radius * .45f + .25f}, {.3f, .04f, radius * .9f - .5f}, Rubber);
                m.Block({0, 0, radius * .95f}, {.3f, .04f, radius * .1f}, Hazard);
            });
        }
        rig.Loose(rig.Numbered("Blur"), {}, MakeBlur(radius)).material = MaterialOf(Finish::Veil);
    });
}

void AddFan(Rig& rig, const Vector3& hub, float radius, Paint duct, float way) {
    Model& m = rig.model;
    const float r = radius;
    m.At(hub, {}, [&] {
        // The profile returns to its first point, which closes the duct to a hollow ring. The
        // blades end at .96 of its inner radius.
        m.Lathe({{r, -r * .18f}, {r * 1.14f, -r * .18f}, {r * 1.2f, r * .2f}, {r * 1.04f, r * .2f}, {r, -r * .18f}},
                duct, 10);
        m.Lathe({{r * .12f, -r * .45f}, {r * .22f, -r * .25f}, {r * .22f, r * .05f}}, Gunmetal, 6);
    });
    rig.Rotor(rig.Numbered("Rotor"), hub, {0, 1450 * way, 0}, [&] {
        m.Lathe({{r * .18f, 0}, {0, r * .4f}}, Steel, 5);
        for (const float turn : {0.0f, 120.0f, 240.0f}) {
            m.At({0, r * .1f, 0}, {0, turn, 14 * way}, [&] {
                m.Sheet({{0, 0, 0}, {-r * .17f, 0, r * .8f}, {0, 0, r * .96f}, {r * .17f, 0, r * .8f}}, Enamel);
            });
        }
    });
}

// ---- Guns ----

void AddMachineGun(Rig& rig, const Vector3& at, float length) {
    Model& m = rig.model;
    m.At(
        at, {},
        [&] {
            m.Block({0, 0, .04f}, {.11f, .13f, .42f}, Gunmetal);
            m.Block({0, .072f, .1f}, {.09f, .025f, .22f}, Gunmetal(1.5f));
            AddTube(m, {0, 0, .25f}, .28f, .048f, Steel(.7f));
            AddTube(m, {0, 0, .53f}, .22f, .025f, Gunmetal);
            AddTurned(m, {}, {{.03f, .7f}, {.046f, .73f}, {.046f, .82f}}, Rubber);
            AddDisc(m, {0, 0, .82f}, .028f, Hollow);
        },
        Vector3::One * length);
    // Despite its name, length is a factor for the whole gun, whose barrel ends at .82 before
    // scaling. This call is outside the scaled one and has to multiply by itself: for 1.7 the
    // muzzle lies 1.394 in front of the origin.
    rig.Muzzle(at + Vector3(0, 0, .82f * length));
}

void AddRotaryGun(Rig& rig, const Vector3& at, float length, Paint housing) {
    Model& m = rig.model;
    const Vector3 scale = Vector3::One * length;
    m.At(
        at, {},
        [&] {
            AddTurned(m, {}, {{.07f, -.16f}, {.115f, -.1f}, {.115f, .22f}}, housing, 8);
            AddTurned(m, {}, {{.12f, .22f}, {.12f, .28f}, {.09f, .32f}}, Hazard, 8);
        },
        scale);
    // The barrels are a part with its origin on the gun's axis, so they can spin about z without
    // the housing. The scale has to be given again for their shapes.
    rig.Part(Role::Plain, rig.Numbered("Barrels"), at, [&] {
        m.At(
            {}, {},
            [&] {
                AroundBarrel(m, 5, [&] { AddTube(m, {0, .054f, .3f}, .56f, .024f, Steel(.85f), 4); });
                AddTube(m, {0, 0, .73f}, .06f, .09f, Rubber, 8);
            },
            scale);
    });
    rig.Muzzle(at + Vector3(0, 0, .86f * length));
}

void AddPod(Model& m, const Vector3& center, float radius, float length, Paint paint) {
    m.At(center, {}, [&] {
        AddTurned(m, {}, {{radius * .6f, -length / 2}, {radius, -length * .32f}, {radius, length / 2}}, paint, 8);
        AddTube(m, {0, 0, length * .2f}, length * .14f, radius * 1.04f, Side, 8);
        AroundBarrel(m, 5, [&] { AddWarhead(m, {0, radius * .56f, length / 2}, radius * .24f); });
    });
}

void AddRocketBox(Model& m, const Vector3& center, const Vector3& size, int columns, int rows, Paint paint) {
    const Vector2 cell(size.x * .88f / columns, size.y * .88f / rows);
    m.At(center, {}, [&] {
        m.Block({}, size, paint, .04f);
        m.Block({0, 0, size.z * .2f}, {size.x + .03f, size.y + .03f, size.z * .22f}, Side, .02f);
        m.Block({0, 0, -size.z / 2}, {size.x * .72f, size.y * .78f, .05f}, Gunmetal);
        for (int i = 0; i < columns * rows; ++i) {
            // Places count from the middle: three columns give -1, 0 and 1, two rows -.5 and .5.
            // Dividing by 2.0f keeps the halves. A warhead's dark disc has .45 of the cell's
            // smaller side as its radius, so neighbours stay apart.
            const Vector2 place(i % columns - (columns - 1) / 2.0f, i / columns - (rows - 1) / 2.0f);
            AddWarhead(m, Vector3(Vector2::Scale(place, cell), size.z / 2), std::min(cell.x, cell.y) * .36f);
        }
    });
}

// ---- Small things ----

void AddLamp(Model& m, const Vector3& at, float radius) {
    AddTurned(m, at, {{radius * .7f, -radius * 1.1f}, {radius * 1.15f, 0}}, Gunmetal, 8);
    AddDisc(m, at, radius * .92f, Headlight, 8);
}

void AddAerial(Model& m, const Vector3& foot, float height) {
    m.Rod(foot, foot + Vector3(0, height * .12f, 0), .035f, .025f, Gunmetal, 4);
    m.Rod(foot, foot + Vector3(0, height, -height * .12f), .018f, .008f, Rubber, 3);
}

void AddCan(Model& m, const Vector3& foot, Paint paint) {
    m.At(foot, {}, [&] {
        m.Slab({{-.18f, 0}, {-.18f, .44f}, {.08f, .44f}, {.18f, .34f}, {.18f, 0}}, .17f, paint, .025f);
        m.Block({0, .47f, -.05f}, {.05f, .06f, .2f}, paint(.7f));
    });
}

void AddWarningStripes(Model& m, const Vector3& center, const Vector2& size) {
    // Rounded down, so the pitch is at least 1.3 times the height unless the minimum of 2 applies.
    // A plate of .76 by .13 gets 4 stripes with a pitch of .19.
    const int count = std::max(2, static_cast<int>(size.x / size.y / 1.3f));
    const float pitch = size.x / count, y = size.y / 2;
    m.Block(center, Vector3(size, .03f), Hazard);
    for (int i = 0; i < count; ++i) {
        const Vector3 left = center + Vector3(i * pitch - size.x / 2, 0, .018f);
        m.Sheet({left + Vector3(0, -y, 0), left + Vector3(pitch * .45f, y, 0), left + Vector3(pitch * .95f, y, 0),
                 left + Vector3(pitch * .5f, -y, 0)},
                Rubber);
    }
}

void AddGrille(Model& m, const Vector3& center, const Vector2& size, int bars, Paint paint) {
    m.Block(center, Vector3(size, .04f), Hollow);
    for (int i = 0; i < bars; ++i) {
        // Bars sit in the middle of equal fields: five of them are at -.4, -.2, 0, .2 and .4 of
        // the width. The .5f also keeps this from being a whole division.
        const Vector3 at = center + Vector3(((i + .5f) / bars - .5f) * size.x, 0, .015f);
        m.Block(at, {size.x / bars * .45f, size.y, .04f}, paint);
    }
}

} // namespace Olvex::Content
