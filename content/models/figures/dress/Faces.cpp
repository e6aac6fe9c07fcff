/*
 * Draws hair, beards, masks and eyewear, each as a function that adds simple shapes to a model in
 * the space of the head, with y up and z forwards. Shared helpers make the back of the hair, the
 * crown, the jaw and round lenses, and the public pieces combine them with their own shapes.
 * Pieces are worn on top of each other and aren't cut to fit, so differences of a few millimetres
 * in size and depth decide which one is seen. Colours come from the wearer's look where the piece
 * is part of him, and from the palette or fixed values otherwise.
 */
#include "content/models/figures/dress/Faces.h"

namespace Olvex::Content::Faces {

namespace {

using namespace Palette;

constexpr Paint Ivory = 0xeee6d2;
constexpr Paint Ember = Paint(0xff7a2a).glowing();

// The part of the hair that is visible below a hat.
void AddBack(Model& m, Paint paint, float down, float grown) {
    m.Open([&] {
        m.Stack({{down, .17f + grown, .08f + grown, -.075f},
                 {.15f, .23f + grown, .1f + grown, -.07f},
                 {.2f, .234f + grown, .2f + grown, -.022f},
                 {.245f, .234f + grown, .2f + grown, -.022f}},
                paint, .2f);
    });
}

// Repeats the back of the hair slightly larger, so that it encloses Nape when both are worn: at y
// .245 it is .246 wide, and Nape .234.
void AddCrown(Model& m, Paint paint, float top, float topWidth) {
    AddBack(m, paint, .07f, .012f);
    m.Stack({{.232f, .246f, .25f, -.004f}, {.272f, .244f, .254f}, {top, topWidth, topWidth + .02f}}, paint, .22f);
    m.Mirror([&] {
        // A slab is an outline in z and y with its thickness along x. This one is .014 thick and
        // .116 from the middle, so it forms a strip down the side of the head.
        m.Slab({{.085f, .24f}, {.062f, .19f}, {.052f, .14f}, {.028f, .14f}, {.02f, .24f}}, .014f, paint, 0, .116f);
    });
}

void AddDome(Model& m, Paint paint) {
    m.Stack({{.243f, .226f, .234f}, {.283f, .19f, .2f}, {.302f, .1f, .11f}}, paint, .22f);
}

// A beard around the jaw, up to a given height.
void AddJaw(Model& m, Paint paint, float top, float grown = 0) {
    // `grown` widens the whole shape and lowers its bottom, to lay cloth over what is beneath.
    // With .012, the bottom moves from -.004 to -.016 and the top ring from .236 to .248 in width.
    m.Stack({{-.004f - grown, .12f + grown, .11f, .062f + grown},
             {.055f, .212f + grown, .19f + grown, .032f},
             {top, .236f + grown, .18f + grown, .036f}},
            paint, .24f);
}

// Only the lowest ring depends on the arguments. Beard ends at -.012, and LongBeard runs down to a
// narrower tip at -.085.
void AddChin(Model& m, Paint paint, float bottom, float width) {
    m.Stack({{bottom, width, .07f, .1f}, {.02f, .19f, .16f, .058f}, {.07f, .222f, .19f, .034f}}, paint, .26f);
    m.Mirror([&] {
        m.Slab({{.0f, .06f}, {.09f, .06f}, {.085f, .1f}, {.05f, .125f}, {.045f, .205f}, {.02f, .205f}}, .022f, paint, 0,
               .105f);
    });
}

// The rim is .008 wider than the glass, which sits on its front. For a z of .138, the glass ends
// at .142 and the decal lies at .1425, just in front of it.
void AddLenses(Model& m, Paint paint, float radius, float z) {
    m.Mirror([&] {
        m.Rod({.052f, .163f, .11f}, {.055f, .163f, z}, radius + .008f, radius + .008f, Steel(.8f));
        m.Rod({.055f, .163f, z}, {.055f, .163f, z + .004f}, radius, radius * .8f, paint);
        // From afar the rods are left out, and only this shows the lenses.
        m.Decal(Oblong({.055f, .163f}, {radius * 1.4f, radius * 1.4f}), z + .0045f, paint);
    });
}

} // namespace

// The innermost layer of hair, with no growth, so that crowns and hats can enclose it.
void Nape(Model& m, const Look& look) { AddBack(m, look.hair, .085f, 0); }

void Bald(Model& m, const Look& look) { AddDome(m, look.skin); }

// Differs from FlatTop only in the last ring: a narrow one at .305 gives a rounded head, and a
// wide one at .34 a flat top.
void Buzz(Model& m, const Look& look) { AddCrown(m, look.hair, .305f, .15f); }

void FlatTop(Model& m, const Look& look) { AddCrown(m, look.hair, .34f, .235f); }

void Quiff(Model& m, const Look& look) {
    AddCrown(m, look.hair, .31f, .17f);
    m.Slab({{-.06f, .3f}, {.06f, .35f}, {.175f, .345f}, {.165f, .28f}, {.12f, .235f}}, .15f, look.hair, .022f, .012f);
}

void Parting(Model& m, const Look& look) {
    AddCrown(m, look.hair, .3f, .17f);
    // Turned by 90 degrees, the outline runs across the head instead of along it, which makes the
    // hair higher on one side.
    m.At({0, 0, .02f}, {0, 90, 0}, [&] {
        m.Slab({{-.05f, .26f}, {-.04f, .325f}, {.06f, .32f}, {.13f, .27f}, {.135f, .205f}, {.06f, .225f}}, .24f,
               look.hair, .014f);
    });
}

void Spikes(Model& m, const Look& look) {
    AddCrown(m, look.hair, .3f, .18f);
    m.Open([&] {
        for (int i = 0; i < 9; ++i) {
            // The nine spikes form a grid of three by three. i / 3 must stay an integer division:
            // i = 5 gives column 1 and row 0, so the root is at x .065 and z 0.
            const Vector3 root(static_cast<float>(i % 3 - 1) * .065f, .27f, static_cast<float>(i / 3 - 1) * .075f);
            m.Rod(root, root + Vector3(root.x * .6f, .115f + .02f * Noise(i), root.z * .5f + .03f), .058f, 0, look.hair,
                  4);
        }
    });
}

void Curls(Model& m, const Look& look) {
    AddCrown(m, look.hair, .31f, .17f);
    // The seven lumps overlap in a ring, and the one below fills its middle.
    Around(m, 7, 0, [&](int i) { m.Lump({0, .275f, .095f}, Vector3::One * .14f, look.hair(.9f + .1f * Noise(i)), i); });
    m.Lump({0, .32f, 0}, {.2f, .12f, .2f}, look.hair, 8);
}

// Draws just the strip, without a crown, so the top of the head has to come from another piece.
// MainChar05 wears it with Bald.
void Mohawk(Model& m, const Look& look) {
    m.Slab({{.125f, .235f},
            {.16f, .36f},
            {.08f, .345f},
            {.05f, .41f},
            {-.01f, .36f},
            {-.07f, .39f},
            {-.1f, .32f},
            {-.18f, .31f},
            {-.15f, .23f},
            {-.17f, .15f},
            {-.11f, .14f},
            {-.1f, .235f}},
           .07f, look.hair, .012f);
}

void TopKnot(Model& m, const Look& look) {
    AddCrown(m, look.hair, .3f, .15f);
    m.Lump({0, .35f, -.07f}, {.12f, .13f, .12f}, look.hair, 2);
}

void Mane(Model& m, const Look& look) {
    AddCrown(m, look.hair, .315f, .17f);
    // The rings move back as they go down, so the face stays free: the front edge is at z .08 at
    // the top, and at -.03 at the bottom.
    m.Stack({{.02f, .29f, .13f, -.095f}, {.12f, .28f, .17f, -.06f}, {.26f, .26f, .22f, -.03f}}, look.hair);
}

void Ponytail(Model& m, const Look& look) {
    AddCrown(m, look.hair, .31f, .16f);
    m.At({0, 0, -.06f}, {0, 48, 0}, [&] {
        m.Slab({{-.02f, .29f}, {-.13f, .33f}, {-.23f, .25f}, {-.23f, .1f}, {-.17f, -.02f}, {-.15f, .2f}, {-.07f, .22f}},
               .085f, look.hair, .02f);
    });
    m.At({0, 0, .118f}, {0, 90, 0}, [&] {
        m.Slab({{-.09f, .26f}, {.085f, .26f}, {.06f, .215f}, {.03f, .235f}, {-.03f, .2f}, {-.085f, .19f}}, .026f,
               look.hair);
    });
}

void Stubble(Model& m, const Look& look) {
    const Paint shadow = Color::Lerp(look.skin, look.hair, .38f);
    m.Stack({{.015f, .128f, .122f, .045f}, {.061f, .203f, .2f, .0165f}, {.102f, .223f, .2f, .0165f}}, shadow, .2f);
}

// Handlebar, Goatee, Beard and LongBeard draw this themselves, so an outfit with one of them
// doesn't list it.
void Moustache(Model& m, const Look& look) {
    m.Mirror([&] {
        m.At({.034f, .094f, .126f}, {0, 8, -14}, [&] { AddPad(m, {}, {.074f, .028f, .026f}, look.hair, .005f); });
    });
}

void Handlebar(Model& m, const Look& look) {
    Moustache(m, look);
    m.Mirror([&] { m.Block({.056f, .056f, .118f}, {.026f, .07f, .026f}, look.hair); });
}

void Goatee(Model& m, const Look& look) {
    Moustache(m, look);
    m.Stack({{-.015f, .04f, .04f, .108f}, {.03f, .09f, .06f, .102f}, {.066f, .08f, .04f, .106f}}, look.hair, 0);
}

void Beard(Model& m, const Look& look) {
    AddChin(m, look.hair, -.012f, .11f);
    Moustache(m, look);
}

void LongBeard(Model& m, const Look& look) {
    AddChin(m, look.hair, -.085f, .07f);
    Moustache(m, look);
}

void Scar(Model& m, const Look&) {
    m.Decal({{.03f, .225f}, {.042f, .225f}, {.064f, .105f}, {.052f, .105f}}, .117f, 0xb8503f);
}

void WarPaint(Model& m, const Look&) {
    m.Mirror([&] {
        // Half a millimetre in front of Scar, which lies at .117. Dervoli2 wears both, and the
        // stripes cross the scar.
        for (const float y : {.132f, .112f}) m.Decal(Oblong({.046f, y}, {.042f, .012f}), .1175f, 0x2c3324);
    });
}

void EyePatch(Model& m, const Look&) {
    AddPad(m, {-.044f, .162f, .122f}, {.062f, .054f, .014f}, Rubber, .008f);
    m.At({0, .192f, 0}, {0, 0, 16},
         [&] { m.Open([&] { m.Stack({{-.007f, .246f, .246f}, {.007f, .246f, .246f}}, Rubber, .2f); }); });
}

void Cigar(Model& m, const Look&) {
    m.Rod({.024f, .08f, .11f}, {.07f, .066f, .2f}, .012f, .014f, Leather(1.3f), 5);
    m.Rod({.07f, .066f, .2f}, {.076f, .064f, .212f}, .014f, .01f, Ember, 5);
}

void Cigarette(Model& m, const Look&) {
    m.Rod({.022f, .078f, .11f}, {.095f, .06f, .205f}, .011f, .011f, Ivory(1.05f), 5);
    m.Rod({.095f, .06f, .205f}, {.107f, .057f, .22f}, .011f, .009f, Ember, 5);
}

void Shades(Model& m, const Look&) {
    m.Open([&] { m.Stack({{.172f, .232f, .19f, .032f}, {.186f, .232f, .19f, .032f}}, Rubber, .2f); });
    m.Mirror([&] {
        AddPad(m, {.049f, .16f, .126f}, {.082f, .056f, .016f}, 0x15181f, .008f);
        m.Decal({{.05f, .176f}, {.066f, .176f}, {.046f, .144f}, {.03f, .144f}}, .135f, 0x4d5f7a);
    });
}

void ShootingFrame(Model& m, const Look&) {
    m.Stack({{.184f, .25f, .21f, .04f}, {.2f, .25f, .21f, .04f}}, Gunmetal, .2f);
    m.Block({0, .172f, .14f}, {.018f, .03f, .012f}, Gunmetal);
}

// Kept apart from the frame because the paint is transparent, and WornModel shows lenses as a mesh
// with its own finish.
void ShootingLenses(Model& m, const Look&) {
    const Paint amber = Color(Paint(0xffc21a)).withAlpha(.62f);
    m.Mirror([&] {
        m.Decal({{.008f, .186f}, {.084f, .186f}, {.084f, .132f}, {.03f, .126f}}, .142f, amber);
        // Starts at the outer edge of the front lens and turns back by 45 degrees, so that the
        // glass continues around the side.
        m.At({.084f, 0, .142f}, {0, 45, 0},
             [&] { m.Decal({{0, .186f}, {.055f, .186f}, {.04f, .146f}, {0, .132f}}, 0, amber); });
    });
}

void GoggleFrame(Model& m, const Look&) {
    m.Open([&] { m.Stack({{.142f, .258f, .27f, -.006f}, {.184f, .258f, .27f, -.006f}}, Rubber(1.3f), .2f); });
    m.Block({0, .198f, .128f}, {.22f, .018f, .06f}, Tan);
    m.Mirror([&] {
        m.Block({.108f, .163f, .12f}, {.02f, .084f, .076f}, Tan);
        m.At({.064f, .128f, .128f}, {0, 0, -8}, [&] { m.Block({}, {.1f, .016f, .06f}, Tan(.9f)); });
    });
}

void GoggleLens(Model& m, const Look&) {
    m.Decal(Oblong({0, .163f}, {.2f, .064f}), .153f, Color(Paint(0x35d0d8)).withAlpha(.5f));
    m.Decal({{.04f, .19f}, {.07f, .19f}, {.045f, .135f}, {.015f, .135f}}, .155f, Color::White.withAlpha(.35f));
}

void Scarf(Model& m, const Look&) { AddJaw(m, Side(.9f), .135f, .012f); }

void Rag(Model& m, const Look& look) {
    AddJaw(m, look.uniform.vest(.7f), .137f, .012f);
    m.Slab({{.06f, .04f}, {.14f, .07f}, {.16f, -.07f}}, .1f, look.uniform.vest(.62f));
}

void Balaclava(Model& m, const Look&) {
    // The jaw ends at .137 and the cap starts at .196, which leaves a slit for the eyes.
    AddJaw(m, Rubber(1.2f), .137f, .008f);
    AddBack(m, Rubber(1.2f), .03f, .034f);
    m.Stack({{.196f, .244f, .256f}, {.27f, .232f, .244f}, {.305f, .13f, .14f}}, Rubber(1.2f), .22f);
}

void Skull(Model& m, const Look&) {
    m.Stack(
        {{.005f, .11f, .1f, .09f}, {.085f, .14f, .11f, .094f}, {.115f, .236f, .15f, .076f}, {.25f, .24f, .15f, .076f}},
        Ivory, .2f);
    // The front of the mask is at .076 + .15 / 2 = .151, so decals at .153 are just clear of it.
    // HockeyMask uses the same depths.
    m.Decal({{-.016f, .112f}, {.016f, .112f}, {0, .146f}}, .153f, Rubber);
    m.Mirror([&] {
        m.Decal({{.02f, .15f}, {.05f, .136f}, {.082f, .156f}, {.08f, .205f}, {.02f, .18f}}, .153f, Rubber(.6f));
        for (const float x : {.011f, .033f}) m.Decal(Oblong({x, .05f}, {.008f, .06f}), .15f, Rubber);
    });
}

void HockeyMask(Model& m, const Look&) {
    m.Stack({{0, .12f, .1f, .1f}, {.08f, .225f, .15f, .076f}, {.22f, .236f, .15f, .076f}, {.28f, .16f, .1f, .07f}},
            Ivory, .26f);
    m.Decal({{-.04f, .218f}, {.04f, .218f}, {0, .185f}}, .153f, Side);
    m.Mirror([&] {
        m.Decal({{.02f, .148f}, {.07f, .148f}, {.072f, .184f}, {.02f, .17f}}, .153f, Rubber(.6f));
        for (const float x : {.014f, .042f}) m.Decal(Oblong({x, .098f}, {.012f, .036f}), .153f, Rubber);
    });
}

void WeldingMask(Model& m, const Look&) {
    m.Stack({{-.02f, .19f, .13f, .1f}, {.06f, .262f, .18f, .07f}, {.225f, .262f, .18f, .07f}}, Rust, .24f);
    m.Stack({{.225f, .272f, .19f, .07f}, {.325f, .2f, .17f, .035f}}, Side, .24f);
    AddPad(m, {0, .168f, .168f}, {.18f, .085f, .024f}, Steel(.8f));
    // The layers build on each other: the mask reaches z .16, the pad .18, and the glowing slit
    // lies at .182.
    m.Decal(Oblong({0, .168f}, {.135f, .036f}), .182f, Paint(0xffb43a).glowing());
}

void GasMask(Model& m, const Look&) {
    AddJaw(m, Rubber(1.15f), .215f, .004f);
    AddLenses(m, 0xb6f0d8, .032f, .138f);
    m.Rod({0, .085f, .11f}, {0, .045f, .205f}, .04f, .054f, Steel, 8);
}

void NightMask(Model& m, const Look&) {
    // Grown more than the other masks, since players can put it on bearded soldiers: the side
    // strips of a beard reach .116 from the middle, and this .121 at y .055.
    AddJaw(m, Rubber(1.2f), .128f, .03f);
    m.Hull({{.13f, .1f, .11f, .065f}, {.185f, .06f, .07f, .055f}}, Gunmetal(1.2f));
    m.Mirror([&] {
        m.Rod({.07f, .06f, .11f}, {.125f, .04f, .165f}, .038f, .042f, Gunmetal);
        m.Rod({.125f, .04f, .165f}, {.129f, .0385f, .169f}, .028f, .022f, Paint(0x86ff6a).glowing());
    });
}

void DustGoggles(Model& m, const Look&) {
    m.Open([&] { m.Stack({{.146f, .24f, .246f}, {.182f, .24f, .246f}}, Leather, .2f); });
    AddLenses(m, 0xffb43a, .03f, .145f);
}

void SteelSkull(Model& m, const Look&) {
    m.Stack({{.196f, .246f, .256f}, {.275f, .236f, .25f}, {.325f, .13f, .16f}}, Steel(1.25f), .24f);
    AddBack(m, Gunmetal, .04f, .02f);
    AddJaw(m, Steel(1.1f), .112f, .008f);
    // The dark band closes most of the gap between jaw and skull. Its front is at .143 at the top,
    // so the glowing visor at .145 stays visible.
    m.Stack({{.14f, .24f, .16f, .058f}, {.196f, .25f, .17f, .058f}}, Rubber, .24f);
    m.Decal({{-.07f, .184f}, {.07f, .184f}, {.055f, .158f}, {-.055f, .158f}}, .145f, Paint(0x7df3ff).glowing());
    m.Slab({{.135f, .21f}, {.1f, .33f}, {-.1f, .37f}, {-.15f, .22f}}, .06f, Side);
    m.Mirror([&] {
        m.Rod({.11f, .16f, -.01f}, {.155f, .16f, -.01f}, .055f, .042f, Side);
        m.Open([&] { m.Rod({.145f, .17f, -.02f}, {.17f, .38f, -.12f}, .016f, .003f, Steel, 4); });
    });
}

} // namespace Olvex::Content::Faces
