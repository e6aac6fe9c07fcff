/*
 * Builds the vests, sashes, back loads, cloaks and belt pieces that a figure wears. Each public
 * function adds one piece to a Model, with paints from Look, from the palette or fixed in place.
 * They consist mostly of numbers and lean on the helpers in the unnamed namespace for shared
 * shapes such as the cuirass, pouch, sack and sash. Placement works by nesting: At, Mirror,
 * Behind, InARow and AddSash take a callback, and the parts in it use the coordinates of that
 * frame. In the body's own frame x = 0 is the middle, y points up and z points forward.
 */
#include "content/models/figures/dress/Gear.h"

namespace Olvex::Content::Gear {

namespace {

using namespace Palette;

constexpr Paint Linen = 0xe9e0c8;
// Shared by the sticks in Dynamite, the cases in Shells and the grips in Blades, so a new value
// recolours all three.
constexpr Paint Charge = 0xc9622c;
constexpr Paint Spark = Paint(0x7df3ff).glowing();

// Adds parts on the back. In them z points backwards from the middle of the chest.
void Behind(Model& m, const Model::Parts& parts) { m.At({}, {0, 180, 0}, parts); }

void AddPouch(Model& m, const Vector3& at, const Vector2& size, Paint paint) {
    AddPad(m, at, {size.x, size.y, .06f}, paint(1.12f), .008f);
    // The flap is .006 wider than the pouch and its front lies .006 further out, while the backs
    // are level. It covers from .19 to .53 of the height above the centre, so it also rises just
    // over the top edge at .5.
    m.Block(at + Vector3(0, size.y * .36f, .003f), {size.x + .006f, size.y * .34f, .066f}, paint(.8f));
}

void AddShoulderStraps(Model& m, Paint paint) {
    // The outline is a side view, with z as its first coordinate: up the back, over the shoulder
    // at y = .455 and down the chest. The last number moves the strap sideways, and Mirror adds
    // the other one.
    m.Mirror([&] { m.Slab({{-.15f, .33f}, {-.1f, .455f}, {.1f, .455f}, {.155f, .33f}}, .062f, paint, 0, .14f); });
}

void AddCuirass(Model& m, Paint paint) {
    // Each row is height, width and depth, from the bottom up. The front is at half the depth,
    // about .157 at y = .2, and the flat decals and pads of the vests are placed against that
    // surface. Change a depth here and their z values have to follow.
    m.Stack({{.02f, .345f, .275f}, {.2f, .395f, .315f}, {.35f, .38f, .31f}, {.4f, .3f, .24f}}, paint, .22f);
}

// A belt from one shoulder to the opposite hip. `parts` are added on its front, with x along the belt.
void AddSash(Model& m, Paint paint, float roll, const Model::Parts& parts) {
    // The whole frame is rolled, so anything in `parts` tilts with the belt. The sign of the roll
    // picks the shoulder; the callers use 48 and -48.
    m.At({0, .225f, 0}, {0, 0, roll}, [&] {
        m.Stack({{-.034f, .56f, .35f, .01f}, {.034f, .56f, .35f, .01f}}, paint, .3f);
        // The front of the belt is at .35 / 2 + .01 = .185, so the origin for `parts` lies .005 in
        // front of it.
        m.At({0, 0, .19f}, {}, parts);
    });
}

// Repeats the parts next to each other, centred at the origin.
void InARow(Model& m, int count, float distance, const Model::Parts& parts) {
    // Three parts at a distance of .095 land at -.095, 0 and .095. The conversion to float comes
    // before the halving so that even counts stay centred: four parts start at -1.5 distances,
    // where whole numbers would give -1. A count of 0 adds nothing.
    for (int i = 0; i < count; ++i)
        m.At({(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * distance, 0, 0}, {}, parts);
}

void AddSack(Model& m, const Vector3& center, const Vector3& size, Paint paint, Paint lid) {
    m.Block(center, size, paint, .04f);
    // The lid is as deep as the sack but sits .012 further out, and it ends at .52 of the height
    // above the centre, just over the top of the sack. Labels on a lid must lie beyond center.z +
    // size.z / 2 + .012.
    AddPad(m, center + Vector3(0, size.y * .33f, .012f), {size.x + .008f, size.y * .38f, size.z}, lid, .014f);
    m.Mirror([&] {
        // The straps reach .018 beyond the sack, which leaves them .006 in front of the lid they
        // cross.
        m.Block(center + Vector3(size.x * .27f, size.y * .1f, size.z / 2 + .008f), {.028f, size.y * .6f, .02f},
                Leather);
    });
}

void AddRoll(Model& m, float y, float z, Paint paint) { m.Rod({-.23f, y, z}, {.23f, y, z}, .07f, .07f, paint, 7); }

// A ring of pointed strips that hang down.
void AddTatters(Model& m, Paint paint, float y, const Vector2& radius, float length, int count) {
    for (int i = 0; i < count; ++i) {
        // Gives a point on an ellipse around the body. `step` counts in strips from strip i, with
        // angle 0 at the front, and `out` scales the distance from the middle. With 10 strips one
        // step is 36 degrees.
        const auto rim = [&](float step, float out) {
            const float angle =
                (static_cast<float>(i) + step) * 360 / static_cast<float>(count) * Engine::Math::RadiansPerDegree;
            return Vector3(std::sin(angle) * radius.x * out, y, std::cos(angle) * radius.y * out);
        };
        // The tip hangs 1.22 times as far out as the rim, so the strips flare away from the body.
        // The offsets 20 and 40 give tip, length and shade different noise inputs; above 20 strips
        // these inputs would start to repeat between strips.
        const Vector3 tip = rim(.5f + .3f * Noise(i), 1.22f) + Vector3::Down * length * (1 + .35f * Noise(i + 20));
        // Each strip runs from -.15 to 1.15 steps, so neighbours overlap by .3 of a step and the
        // ring has no gaps at the top.
        m.Sheet({rim(-.15f, 1), rim(1.15f, 1), tip}, paint(.92f + .1f * Noise(i + 40)));
    }
}

void AddMantle(Model& m, Paint paint) {
    m.Stack({{.3f, .45f, .35f}, {.41f, .44f, .3f}, {.47f, .26f, .22f}}, paint, .32f);
}

void AddCloak(Model& m, Paint paint, float down) {
    // The fourth number moves a row along z, and it grows more negative towards the hem so that
    // the cloth falls away from the back. `down` is the height of the hem and has to stay below
    // .1, the next row, to keep the rows in order.
    m.Stack({{down, .5f, .06f, -.25f}, {.1f, .48f, .1f, -.17f}, {.38f, .46f, .2f, -.08f}, {.47f, .3f, .22f, -.03f}},
            paint);
}

void AddStar(Model& m, const Vector2& center, float radius, float z, Paint paint) {
    std::vector<Vector2> points;
    // Ten corners, 36 degrees apart, starting at the top. Even ones lie on the full radius and odd
    // ones at .44 of it, which makes five points: a radius of .075 has its inner corners at .033.
    for (int i = 0; i < 10; ++i) {
        const float angle = static_cast<float>(i) * 36 * Engine::Math::RadiansPerDegree;
        points.push_back(center + Vector2(std::sin(angle), std::cos(angle)) * radius * (i % 2 ? .44f : 1));
    }
    m.Decal(points, z, paint);
}

} // namespace

void Vest(Model& m, const Look& look) {
    const Paint vest = look.uniform.vest;
    AddCuirass(m, vest);
    AddShoulderStraps(m, vest(.8f));
    // Pouches .082 wide at a distance of .095 stay .013 apart, or .007 between the flaps. Their
    // backs at z = .14 sink into the cuirass, which is at about .149 there, so no gap shows.
    InARow(m, 3, .095f, [&] { AddPouch(m, {0, .12f, .17f}, {.082f, .135f}, vest); });
    m.Decal(Oblong({.065f, .29f}, {.09f, .05f}), .159f, Side);
}

void FlakVest(Model& m, const Look& look) {
    const Paint vest = look.uniform.vest;
    AddCuirass(m, vest);
    AddShoulderStraps(m, vest(.8f));
    AddPad(m, {0, .27f, .165f}, {.27f, .16f, .03f}, vest(1.15f));
    AddPad(m, {0, .11f, .155f}, {.23f, .13f, .036f}, vest(1.05f));
    // The upper pad ends at z = .165 + .015 = .18, so the label has to be beyond that to be seen.
    m.Decal(Oblong({0, .275f}, {.2f, .05f}), .182f, Side);
}

void Plates(Model& m, const Look&) {
    AddCuirass(m, Armour);
    m.Hull({{.14f, .36f, .24f, .28f}, {.176f, .27f, .17f, .285f}}, Armour(1.2f));
    AddPad(m, {0, .09f, .155f}, {.24f, .11f, .04f}, Armour(1.1f), .018f);
    AddShoulderStraps(m, Brass);
    AddStar(m, {0, .28f}, .075f, .178f, Brass(1.15f));
}

void Harness(Model& m, const Look& look) {
    m.Mirror([&] {
        m.Slab({{-.118f, 0}, {-.138f, .33f}, {-.1f, .452f}, {.1f, .452f}, {.138f, .33f}, {.118f, 0}}, .055f,
               look.uniform.trim, 0, .105f);
        AddPouch(m, {.1f, .1f, .14f}, {.1f, .12f}, look.uniform.vest);
    });
    // Outside Mirror because it crosses the middle. It reaches from -.1 to .1 and so ends inside
    // both shoulder straps.
    m.Block({0, .29f, .13f}, {.2f, .036f, .016f}, look.uniform.trim(.85f));
}

void Jacket(Model& m, const Look& look) {
    const Paint cloth = look.uniform.vest;
    m.Stack({{-.02f, .34f, .245f, -.008f},
             {.14f, .375f, .255f, -.009f},
             {.33f, .455f, .27f, -.009f},
             {.425f, .42f, .215f, -.009f}},
            cloth);
    // The two front panels are separate bodies around x = .1 and leave the middle open. The shirt
    // added last is .1 wide, so its edges disappear behind the panels, and its z of .13 lies
    // between the jacket's body and their fronts.
    m.Mirror([&] {
        m.At({.1f, 0, 0}, {0, 8, 0}, [&] {
            m.Stack({{-.02f, .11f, .05f, .112f}, {.2f, .125f, .05f, .125f}, {.4f, .1f, .05f, .112f}}, cloth, 0);
        });
        m.Decal({{.04f, .17f}, {.15f, .35f}, {.12f, .41f}, {.06f, .4f}}, .16f, cloth(1.17f));
    });
    m.Decal(Oblong({0, .2f}, {.1f, .4f}), .13f, look.uniform.shirt(.9f));
}

void Tunic(Model& m, const Look& look) {
    AddCuirass(m, look.uniform.shirt);
    m.Mirror([&] {
        for (const float y : {.215f, .275f, .335f}) m.Decal(Oblong({.03f, y}, {.022f, .022f}), .16f, Brass(1.1f));
        AddPad(m, {.09f, .11f, .146f}, {.1f, .1f, .03f}, look.uniform.shirt(.85f));
    });
    // The ribbon and the star are outside Mirror, so they appear on one side only. The ribbon ends
    // at y = .314 and the star's top point is at .312, right below it.
    m.Decal(Oblong({-.09f, .325f}, {.06f, .022f}), .16f, Side);
    AddStar(m, {-.09f, .28f}, .032f, .16f, Brass(1.1f));
}

void Poncho(Model& m, const Look& look) {
    const Paint wool = look.uniform.vest;
    m.Stack({{.22f, .44f, .35f}, {.4f, .48f, .3f}, {.475f, .26f, .21f}}, wool, .3f);
    // The same flap is built twice, turned by 0 and 180 degrees, for the chest and the back.
    for (const float turn : {0.f, 180.f}) {
        m.At({0, .36f, 0}, {0, turn, 0}, [&] {
            m.At({0, 0, .165f}, {-7, 0, 0}, [&] {
                m.Sheet({{-.2f, .02f, 0}, {.2f, .02f, 0}, {.2f, -.14f, 0}, {0, -.38f, 0}, {-.2f, -.14f, 0}}, wool);
                // The first entry names std::pair because the element type of the list is deduced
                // from it; the second is then converted to that type.
                for (const auto& [y, paint] : {std::pair(-.1f, Linen), {-.02f, Side}}) {
                    // The stripe follows the pointed hem. It stays on the cloth for y from -.14 to
                    // -.02: at -.02 its ends touch the top edge at .02, and below -.14 they would
                    // leave the sides.
                    m.Decal({{-.2f, y + .04f}, {0, y - .18f}, {.2f, y + .04f}, {.2f, y}, {0, y - .23f}, {-.2f, y}},
                            .003f, paint);
                }
            });
        });
    }
}

void Reactor(Model& m, const Look&) {
    AddCuirass(m, Steel(1.15f));
    for (const float y : {.05f, .11f}) m.Block({0, y, .14f}, {.2f, .034f, .04f}, Gunmetal);
    m.Rod({0, .27f, .14f}, {0, .27f, .18f}, .085f, .07f, Gunmetal, 8);
    // Starts inside the dark ring, which ends at z = .18, and comes out .008 in front of it.
    m.Rod({0, .27f, .17f}, {0, .27f, .188f}, .052f, .04f, Spark, 8);
    Behind(m, [&] {
        AddPad(m, {0, .25f, .19f}, {.26f, .28f, .1f}, Gunmetal, .03f);
        m.Mirror([&] {
            m.Rod({.11f, .3f, .2f}, {.27f, .66f, .22f}, .04f, .055f, Steel(1.1f), 5);
            m.Rod({.27f, .66f, .22f}, {.3f, .73f, .224f}, .04f, .01f, Spark, 5);
        });
        InARow(m, 3, .06f, [&] { m.Decal(Oblong({0, .25f}, {.026f, .17f}), .242f, Spark); });
    });
}

void Rags(Model& m, const Look& look) {
    AddMantle(m, look.uniform.vest);
    // The strips begin at .31, slightly above the mantle's lower edge at .3, so that their tops
    // join the cloth.
    AddTatters(m, look.uniform.vest, .31f, {.21f, .175f}, .16f, 10);
}

void Scrap(Model& m, const Look&) {
    m.At({.01f, .22f, .14f}, {0, 0, 7}, [&] {
        AddPad(m, {}, {.3f, .27f, .06f}, Rust, .02f);
        m.Decal({{-.1f, .09f}, {-.05f, .09f}, {.1f, -.09f}, {.05f, -.09f}}, .032f, Linen);
        // The second stripe lies .001 in front of the first, since two decals at the same depth
        // would flicker where they cross.
        m.Decal({{.1f, .09f}, {.05f, .09f}, {-.1f, -.09f}, {-.05f, -.09f}}, .033f, Linen);
    });
    AddShoulderStraps(m, Leather);
}

void Dynamite(Model& m, const Look&) {
    m.Stack({{.12f, .4f, .3f}, {.18f, .41f, .31f}}, Rubber);
    // The distance is twice the radius of .033, so the sticks stand side by side without space
    // between them.
    InARow(m, 5, .066f, [&] { m.Rod({0, .03f, .17f}, {0, .28f, .175f}, .033f, .033f, Charge, 5); });
    AddPad(m, {0, .16f, .21f}, {.14f, .085f, .04f}, Gunmetal);
    m.Decal(Oblong({0, .16f}, {.09f, .04f}), .232f, Paint(0xffe23a).glowing());
}

void Cartridges(Model& m, const Look&) {
    AddSash(m, Leather(.8f), 48, [&] {
        InARow(m, 7, .048f,
               [&] { m.Stack({{-.055f, .032f, .032f}, {.03f, .032f, .032f}, {.07f, .004f, .004f}}, Brass, 0); });
    });
}

void Shells(Model& m, const Look& look) {
    AddSash(m, look.uniform.trim, -48, [&] {
        InARow(m, 5, .06f, [&] {
            m.Block({0, .012f, .005f}, {.042f, .08f, .04f}, Charge);
            // Slightly wider than the case and a little below its end, so the brass covers the
            // whole lower part of the front. The case ends at z = .025.
            m.Decal(Oblong({0, -.018f}, {.044f, .026f}), .027f, Brass);
        });
    });
}

void Grenades(Model& m, const Look& look) {
    AddSash(m, look.uniform.trim, 48, [&] {
        InARow(m, 3, .115f, [&] {
            m.Lump({0, -.01f, .035f}, {.1f, .12f, .1f}, 0x6f9a3a, 1);
            m.Block({0, .055f, .035f}, {.036f, .03f, .036f}, Hazard);
        });
    });
}

void Knife(Model& m, const Look&) {
    AddSash(m, Leather, -48, [&] {
        // The sheath reaches from x = -.07 to .13 along the belt. The guard closes its end and the
        // handle continues from there, so there is no blade to model.
        AddPad(m, {.03f, 0, .022f}, {.2f, .066f, .04f}, Rubber, .01f);
        m.Block({-.075f, 0, .025f}, {.018f, .1f, .04f}, Steel(1.3f));
        m.Rod({-.08f, 0, .025f}, {-.19f, 0, .025f}, .02f, .025f, Wood);
    });
}

void Rope(Model& m, const Look&) {
    // Uses the height and tilt of AddSash, but builds its own rings because a rope needs a bulge
    // in the middle row. The two coils overlap by .002, as the lower one ends at .002 and the
    // upper one starts at 0.
    m.At({0, .225f, 0}, {0, 0, -48}, [&] {
        for (const float y : {-.04f, .012f})
            m.Stack({{y - .012f, .56f, .35f}, {y + .015f, .61f, .4f}, {y + .042f, .56f, .35f}}, Tan(1.12f + y * 2),
                    .34f);
    });
}

void Keffiyeh(Model& m, const Look&) {
    m.At({0, .43f, .005f}, {12, 0, 0}, [&] {
        m.Lathe({{.15f, -.04f}, {.185f, .015f}, {.165f, .065f}, {.11f, .1f}}, Linen, 9);
        m.Open([&] { m.Lathe({{.188f, .012f}, {.179f, .04f}}, Rubber(1.4f), 9); });
    });
    m.At({0, .4f, .19f}, {-4, 0, 0}, [&] {
        m.Stack({{-.19f, .01f, .02f}, {0, .28f, .05f, -.012f}}, Linen, 0);
        // Rows of three, two and one diamonds, because the cloth narrows to a point at y = -.19.
        // New ones must fit its width at their height, which is about .11 at y = -.12.
        for (const Vector2& at :
             {Vector2(-.055f, -.04f), {0, -.04f}, {.055f, -.04f}, {-.027f, -.08f}, {.027f, -.08f}, {0, -.12f}}) {
            m.Decal({at + Vector2(0, .02f), at + Vector2(.022f, 0), at - Vector2(0, .02f), at - Vector2(.022f, 0)},
                    .015f, Rubber(1.4f));
        }
    });
}

void DesertCloak(Model& m, const Look&) {
    constexpr Paint Clay = 0xa8935a;
    m.Stack({{.3f, .54f, .4f}, {.44f, .54f, .34f}, {.5f, .29f, .25f}}, Clay, .32f);
    // The band is .546 wide over a cloak of .54, which puts it .003 outside the cloth on each
    // side. Both need to change together.
    m.Open([&] { m.Stack({{.315f, .546f, .4f}, {.35f, .546f, .385f}}, Linen, .32f); });
    AddTatters(m, Clay, .31f, {.25f, .2f}, .1f, 12);
    m.Rod({0, .4f, .16f}, {0, .405f, .205f}, .042f, .032f, 0x2a9d9a);
}

void Epaulettes(Model& m, const Look&) {
    m.Mirror([&] {
        m.At({.225f, .465f, 0}, {0, 0, -12},
             [&] { m.Stack({{-.05f, .2f, .19f}, {0, .19f, .17f}, {.022f, .15f, .12f}}, Brass(1.1f), .35f); });
    });
    AddSash(m, 0x7a3fb0, 48, [&] {
        m.Rod({0, 0, -.01f}, {0, 0, .03f}, .062f, .056f, Linen, 8);
        AddStar(m, {}, .075f, .033f, Brass(1.15f));
    });
}

void FurCollar(Model& m, const Look&) {
    Around(m, 6, 20, [&](int i) { m.Lump({0, .44f, .14f}, {.19f, .14f, .14f}, Linen(.88f + .08f * Noise(i)), i); });
}

void Pack(Model& m, const Look& look) {
    Behind(m, [&] {
        AddSack(m, {0, .23f, .23f}, {.33f, .34f, .19f}, look.uniform.vest(1.1f), Side);
        AddRoll(m, .01f, .22f, look.uniform.shirt(.85f));
    });
}

void ScoutPack(Model& m, const Look& look) {
    Behind(m, [&] {
        AddSack(m, {0, .18f, .22f}, {.27f, .27f, .16f}, look.uniform.vest, look.uniform.vest(.8f));
        AddRoll(m, .39f, .23f, 0x2a9d9a);
        // Behind turns the frame by half a circle, so x changes sign as well: .18 here ends up at
        // -.18 on the body. This matters for each piece that is not symmetrical.
        m.Rod({.18f, .06f, .21f}, {.18f, .22f, .21f}, .05f, .045f, Steel);
    });
}

void Rucksack(Model& m, const Look& look) {
    Behind(m, [&] {
        AddSack(m, {0, .22f, .26f}, {.38f, .46f, .24f}, look.uniform.vest, look.uniform.vest(.8f));
        AddRoll(m, .52f, .28f, Tan);
        m.Mirror(
            [&] { m.At({.2f, .14f, .26f}, {0, 90, 0}, [&] { AddPouch(m, {}, {.15f, .18f}, look.uniform.vest); }); });
        m.Open([&] { m.Rod({-.2f, .2f, .3f}, {-.26f, 1.1f, .34f}, .012f, .01f, Wood, 4); });
        // The first and last corners lie on the pole, which leans: at y = .89 it has reached about
        // x = -.25. If the pole moves, these two corners must move with it.
        m.Sheet({{-.26f, 1.09f, .34f}, {-.52f, .99f, .46f}, {-.25f, .89f, .33f}}, Side);
    });
}

void Radio(Model& m, const Look& look) {
    const Paint canvas = look.uniform.vest;
    Behind(m, [&] {
        AddSack(m, {0, .2f, .22f}, {.3f, .34f, .15f}, canvas, canvas(1.12f));
        AddPad(m, {0, .11f, .31f}, {.13f, .11f, .05f}, canvas(.85f));
        // The lid's face is at .22 + .075 + .012 = .307, just behind this label.
        m.Decal(Oblong({0, .315f}, {.09f, .06f}), .309f, Side);
        m.Block({.185f, .26f, .21f}, {.08f, .22f, .11f}, Gunmetal);
        m.Open([&] { m.Rod({.185f, .36f, .21f}, {.22f, .92f, .3f}, .011f, .005f, Rubber, 4); });
        m.Rod({-.19f, .08f, .21f}, {-.19f, .24f, .21f}, .048f, .048f, Olive);
    });
}

void Blades(Model& m, const Look&) {
    Behind(m, [&] {
        m.Mirror([&] {
            // The first turn puts the blade flat against the back, and the second, in a frame of
            // its own, leans it sideways by 32 degrees. Mirror leans the copy the other way, so
            // the two cross, and the leather pad covers the crossing.
            m.At({0, .25f, .19f}, {0, 90, 0}, [&] {
                m.At({}, {32, 0, 0}, [&] {
                    m.Slab({{-.035f, .24f}, {.035f, .24f}, {.06f, -.25f}, {-.035f, -.38f}}, .018f, Steel(1.35f));
                    m.Block({0, .25f, 0}, {.04f, .024f, .12f}, Brass);
                    m.Rod({0, .25f, 0}, {0, .43f, 0}, .022f, .027f, Charge);
                });
            });
        });
        AddPad(m, {0, .24f, .195f}, {.2f, .17f, .08f}, Leather, .02f);
    });
}

void AmmoBox(Model& m, const Look&) {
    Behind(m, [&] {
        m.Block({0, .24f, .25f}, {.38f, .42f, .2f}, Olive(.9f), .025f);
        m.Decal(Oblong({0, .34f}, {.32f, .07f}), .352f, Side);
        // Shares its depth with the label above. That works because they don't overlap: the label
        // ends at y = .305 and the triangle at .25.
        m.Decal({{-.07f, .12f}, {.07f, .12f}, {0, .25f}}, .352f, Hazard);
        for (const float link : {0.f, 1.f, 2.f, 3.f}) {
            // Each link goes further out, down and towards the front, from (-.16, .06, .2) to
            // (-.235, -.06, .095), so the belt hangs out of the box and around the waist.
            m.Block(Vector3(-.16f, .06f, .2f) - Vector3(.025f, .04f, .035f) * link, {.1f, .034f, .034f}, Brass);
        }
    });
}

void Satchel(Model& m, const Look& look) {
    Behind(m, [&] {
        AddPad(m, {0, .17f, .2f}, {.32f, .26f, .15f}, look.uniform.vest(1.1f), .025f);
        m.Decal(Oblong({0, .22f}, {.26f, .08f}), .277f, Side);
        m.Mirror([&] {
            m.Open([&] { m.Rod({.08f, .26f, .2f}, {.17f, .54f, .22f}, .02f, .02f, Wood(1.2f), 4); });
            m.Rod({.165f, .52f, .22f}, {.205f, .65f, .23f}, .052f, .052f, 0x6f9a3a);
        });
    });
}

void Rockets(Model& m, const Look& look) {
    Behind(m, [&] {
        AddPad(m, {0, .18f, .21f}, {.32f, .34f, .15f}, look.uniform.vest(1.1f), .025f);
        m.Decal(Oblong({0, .26f}, {.26f, .08f}), .287f, Side);
        for (const float x : {0.f, 1.f}) {
            // The two rockets fan out with rolls of -6 and -22 degrees. Without Mirror both lean
            // to the same side.
            m.At({x * .11f, .3f, .23f}, {5, 0, -6 - x * 16}, [&] {
                m.Open([&] {
                    m.Lathe({{.026f, 0}, {.026f, .16f}, {.068f, .27f}, {.068f, .33f}, {0, .52f}}, Olive(1.1f), 6);
                });
            });
        }
    });
}

void Radar(Model& m, const Look&) {
    Behind(m, [&] {
        m.Block({0, .22f, .23f}, {.32f, .38f, .17f}, Steel(.9f), .03f);
        m.Decal(Oblong({0, .3f}, {.24f, .08f}), .317f, Side);
        m.Decal(Oblong({0, .16f}, {.14f, .08f}), .317f, Paint(0x86ff6a).glowing());
        m.Open([&] { m.Rod({.12f, .38f, .23f}, {.24f, .74f, .25f}, .016f, .014f, Gunmetal, 4); });
        // The profile goes out to the rim at .15 and then back in at a lower height, which hollows
        // out the dish. The last point makes the spike in its middle.
        m.At({.24f, .76f, .25f}, {-65, -20, 0},
             [&] { m.Lathe({{.03f, -.03f}, {.15f, .04f}, {.02f, .015f}, {.005f, .13f}}, Linen); });
    });
}

void Tanks(Model& m, const Look&) {
    m.Mirror([&] {
        // Placed with a negative z instead of Behind. With a radius of .115 at x = .12 the tanks
        // stay .01 apart.
        m.At({.12f, 0, -.26f}, {}, [&] {
            m.Lathe({{.06f, -.06f}, {.115f, 0}, {.115f, .54f}, {.06f, .63f}}, Hazard);
            m.Open([&] { m.Lathe({{.119f, .38f}, {.119f, .48f}}, Side); });
            m.Block({0, .66f, 0}, {.05f, .08f, .05f}, Steel);
        });
    });
}

void Jets(Model& m, const Look&) {
    AddPad(m, {0, .25f, -.2f}, {.3f, .34f, .14f}, Gunmetal);
    m.Mirror([&] {
        m.At({.2f, .05f, -.25f}, {}, [&] {
            m.Lathe({{.1f, -.12f}, {.06f, -.02f}, {.11f, .05f}, {.11f, .36f}, {.03f, .52f}}, Steel(1.35f), 7);
            // The wing starts .08 from the axis, inside the body's radius of .11, so its root is
            // hidden.
            m.At({0, .2f, 0}, {0, 100, 0},
                 [&] { m.Slab({{.08f, .16f}, {.42f, .02f}, {.44f, -.14f}, {.08f, -.08f}}, .03f, Side); });
        });
    });
}

void Parachute(Model& m, const Look&) {
    Behind(m, [&] {
        AddSack(m, {0, .24f, .26f}, {.44f, .52f, .22f}, Linen(.95f), Side);
        m.Rod({-.33f, .58f, .25f}, {.33f, .58f, .25f}, .105f, .105f, Linen, 7);
        m.Mirror([&] { m.Open([&] { m.Rod({.2f, .58f, .25f}, {.27f, .58f, .25f}, .11f, .11f, Side, 7); }); });
    });
    // Outside Behind, so positive z is the front: this is a smaller roll on the belly, with a band
    // that stands out slightly around it.
    m.Rod({-.16f, .06f, .19f}, {.16f, .06f, .19f}, .075f, .075f, Linen(.95f), 7);
    m.Block({0, .06f, .2f}, {.05f, .155f, .145f}, Side);
}

void Quiver(Model& m, const Look& look) {
    m.At({-.02f, .22f, -.2f}, {0, 0, 26}, [&] {
        m.Lathe({{.055f, -.28f}, {.08f, .24f}}, look.uniform.trim(1.15f), 7);
        m.Open([&] { m.Lathe({{.081f, .14f}, {.085f, .22f}}, Side, 7); });
        for (const float x : {-1.f, 0.f, 1.f}) {
            // The shafts start .02 below the rim of the quiver and fan out by 9 degrees to each
            // side of the middle one.
            m.At({x * .035f, .22f, 0}, {0, 0, x * -9}, [&] {
                m.Open([&] { m.Rod({}, {0, .2f, 0}, .008f, .008f, Tan, 3); });
                m.Stack({{.14f, .01f, .01f}, {.26f, .055f, .04f}}, Linen, 0);
            });
        }
    });
    AddSash(m, look.uniform.trim, -48, [&] { AddPad(m, {}, {.06f, .08f, .02f}, Brass, .006f); });
}

void Ghillie(Model& m, const Look& look) {
    AddCloak(m, look.uniform.vest, -.2f);
    AddMantle(m, look.uniform.vest(.92f));
    AddTatters(m, look.uniform.vest(1.1f), .38f, {.23f, .19f}, .15f, 12);
    m.At({0, 0, -.2f}, {}, [&] {
        // Three rings of strips down the cloak. The lower ones sit further back, from z = -.156 to
        // about -.237, to follow its slope, and get a higher shade factor, from .85 to 1.22.
        for (const float y : {.2f, 0.f, -.17f})
            m.At({0, 0, y * .22f}, {}, [&] { AddTatters(m, look.uniform.vest(1.05f - y), y, {.25f, .065f}, .17f, 8); });
    });
}

void Cape(Model& m, const Look&) { AddCloak(m, Side(.8f), -.3f); }

void Keg(Model& m, const Look&) {
    m.At({0, .3f, -.33f}, {-6, 0, 0}, [&] {
        m.Lathe({{.17f, -.26f}, {.21f, -.08f}, {.21f, .08f}, {.17f, .26f}}, Hazard);
        m.Open([&] {
            m.Lathe({{.214f, -.06f}, {.214f, .06f}}, Rubber);
            m.Rod({0, .25f, 0}, {.06f, .44f, 0}, .014f, .012f, Linen, 4);
        });
        // Sits at the end of the fuse, so it has to move along with the rod's second point.
        m.Lump({.065f, .46f, 0}, Vector3::One * .09f, Paint(0xffb43a).glowing(), 5);
    });
}

void Banner(Model& m, const Look&) {
    m.Open([&] { m.Rod({.1f, 0, -.17f}, {.2f, 1.2f, -.28f}, .016f, .012f, Leather, 4); });
    // The first and last corners follow the leaning pole; the ones between them form the torn
    // edge.
    m.Sheet({{.2f, 1.18f, -.28f},
             {.56f, 1.12f, -.4f},
             {.44f, 1.04f, -.36f},
             {.58f, .96f, -.4f},
             {.4f, .92f, -.35f},
             {.47f, .84f, -.37f},
             {.175f, .86f, -.25f}},
            Side(.85f));
}

void BeltPouches(Model& m, const Look& look) {
    // At 180 degrees a pouch would face straight back; 150 turns it partly to the side, to follow
    // the curve of the hip.
    m.Mirror(
        [&] { m.At({.14f, .02f, -.115f}, {0, 150, 0}, [&] { AddPouch(m, {}, {.11f, .13f}, look.uniform.vest); }); });
}

void Holsters(Model& m, const Look& look) {
    m.Mirror([&] {
        m.Slab({{-.06f, .04f}, {.07f, .04f}, {.03f, -.2f}, {-.04f, -.22f}}, .05f, look.uniform.trim(1.15f), 0, .225f);
    });
    AddPad(m, {0, .058f, .145f}, {.12f, .085f, .02f}, Brass(1.1f), .012f);
}

void CoatTails(Model& m, const Look& look) {
    // The rows shift back towards the hem, where the front edge is at .1 - .11 = -.01, behind the
    // middle of the body. This keeps the front of the legs free.
    m.Stack({{-.3f, .5f, .2f, -.11f}, {-.06f, .43f, .24f, -.04f}, {.04f, .36f, .22f, -.025f}}, look.uniform.vest, .3f);
}

void Apron(Model& m, const Look& look) {
    m.At({0, .03f, .14f}, {-8, 0, 0},
         [&] { m.Stack({{-.2f, .1f, .03f}, {-.12f, .18f, .036f}, {0, .2f, .036f}}, look.uniform.vest(1.1f), 0); });
}

void Tatters(Model& m, const Look& look) { AddTatters(m, look.uniform.vest, .04f, {.195f, .15f}, .24f, 10); }

} // namespace Olvex::Content::Gear
