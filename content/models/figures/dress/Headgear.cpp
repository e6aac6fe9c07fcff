/*
 * Models what is worn on the head, as functions with the signature of Piece, so that an outfit can
 * list them. Helpers supply shells, bands, straps and hoods, and the public pieces combine these
 * with shapes of their own. Round shells, and whatever must follow their curve, go through Fitted
 * and so share one scale and tilt; goggles, visors and decals are placed directly in the
 * coordinates of the head. There the face lies at z = 0.116 and the sides at x = 0.112, before
 * AddPiece enlarges the whole by 1.16.
 */
#include "content/models/figures/dress/Headgear.h"

namespace Olvex::Content::Headgear {

namespace {

using namespace Palette;

constexpr Paint Amber = 0xffc45e;
constexpr Paint SkyGlass = 0x62c6e8;
constexpr Paint Leaf = 0x7da53f;

// Fits round things to the head, which is longer than wide, and tilts them back a little.
void Fitted(Model& m, const Model::Parts& parts) { m.At({0, 0, .022f}, {-7, 0, 0}, parts, {1.02f, 1, 1.1f}); }

// `down` is the height at which the neck guard ends. It has to stay below 0.21, the guard's upper
// row, or the Stack would no longer rise; the callers use 0.04 to 0.14. The guard is inside Fitted
// too, so that it tilts with the dome.
void AddShell(Model& m, Paint paint, float down = .1f) {
    Fitted(m, [&] {
        m.Lathe({{.16f, .198f}, {.149f, .218f}, {.147f, .27f}, {.118f, .333f}, {.06f, .364f}}, paint, 10);
        m.Stack({{down, .275f, .15f, -.07f}, {.21f, .288f, .2f, -.05f}}, paint(.88f), .4f);
    });
}

// The radius of 0.154 leaves 0.005 to the shell, which measures 0.149 at y = 0.218. Further down
// the shell flares to 0.16, so below about y = 0.21 a band disappears in it.
void AddBand(Model& m, Paint paint, float from = .232f, float to = .266f) {
    Fitted(m, [&] { m.Open([&] { m.Lathe({{.154f, from}, {.152f, to}}, paint, 10); }); });
}

// Runs under the chin and up both cheeks. Each row is a little wider than the head: at the top
// 0.238 against 0.224, so 0.007 shows on either side.
void AddChinStrap(Model& m, Paint paint) {
    m.Stack({{.008f, .135f, .03f, .05f},
             {.06f, .212f, .028f, .04f},
             {.11f, .234f, .026f, .035f},
             {.215f, .238f, .026f, .035f}},
            paint, 0);
}

// The rods start at x = 0.11, just inside the head's half width of 0.112, so no gap opens behind
// the cups.
void AddEarCups(Model& m, Paint paint, float radius) {
    m.Mirror([&] { m.Rod({.11f, .15f, -.005f}, {.168f, .15f, -.005f}, radius, radius * .75f, paint); });
}

// The boom is on one side only and starts at x = -0.15, within an ear cup. Callers therefore add
// the cups as well. It ends in front of the mouth, slightly to the side.
void AddMicrophone(Model& m) {
    m.Open([&] { m.Rod({-.15f, .13f, .02f}, {-.07f, .075f, .15f}, .007f, .007f, Rubber, 4); });
    m.Block({-.056f, .073f, .152f}, {.04f, .024f, .024f}, Rubber);
}

// Around turns each leaf to its angle, then At moves it out by `radius`. Height, tilt and shade
// take Noise at different offsets of the index, so that they don't vary in step. With 5 leaves and
// a gap of 60 the angles are 84, 132, 180, 228 and 276 degrees, which keeps the face free.
void AddLeaves(Model& m, Paint paint, int count, float radius, float y, float gap) {
    Around(m, count, gap, [&](int i) {
        m.At({0, y + .015f * Noise(i + 5), radius}, {-24 + 22 * Noise(i), 0, 30 * Noise(i + 3)}, [&] {
            m.Sheet({{0, .06f, -.01f}, {.042f, 0, .012f}, {0, -.08f, .02f}, {-.042f, 0, .012f}},
                    paint(1 + .15f * Noise(i + 9)));
        });
    });
}

void AddCowl(Model& m, Paint paint) {
    // Half the depth plus the offset gives the front: 0.135 - 0.045 = 0.09 at y = 0.1, behind the
    // face at 0.116, but 0.15 - 0.025 = 0.125 at y = 0.225. So the face looks out below the brow.
    m.Stack({{-.01f, .27f, .24f, -.04f}, {.1f, .31f, .27f, -.045f}, {.225f, .3f, .3f, -.025f}}, paint);
    m.Stack({{.22f, .3f, .34f}, {.3f, .25f, .33f, -.01f}, {.375f, .08f, .2f, -.07f}}, paint);
    // Slightly wider and deeper than the hood at this height, 0.316 against 0.3, so that the rim
    // lies outside it.
    m.Stack({{.205f, .316f, .366f, -.006f}, {.255f, .296f, .358f, -.008f}}, Side);
}

} // namespace

void Helmet(Model& m, const Look&) {
    AddShell(m, Side);
    AddBand(m, Rubber);
    AddPad(m, {0, .28f, .15f}, {.195f, .076f, .05f}, Rubber);
    // The pad's front is at 0.15 + 0.025 = 0.175, so the lenses at 0.177 lie just before it. Move
    // both together.
    m.Mirror([&] { m.Decal(Oblong({.043f, .28f}, {.066f, .04f}), .177f, Amber); });
}

void SteelPot(Model& m, const Look& look) {
    Fitted(m, [&] { m.Lathe({{.215f, .2f}, {.15f, .24f}, {.135f, .305f}, {.07f, .352f}}, Side, 10); });
    AddChinStrap(m, look.uniform.trim);
}

void LeafyHelmet(Model& m, const Look& look) {
    AddShell(m, look.uniform.vest, .14f);
    AddBand(m, Side, .222f, .268f);
    Around(m, 5, 0, [&](int i) { m.Lump({0, .325f, .095f}, {.16f, .09f, .14f}, Leaf(.9f + .16f * Noise(i)), i); });
    AddLeaves(m, Leaf, 5, .175f, .26f, 60);
    AddChinStrap(m, look.uniform.trim);
}

void JumpHelmet(Model& m, const Look&) {
    AddShell(m, Side, .07f);
    Fitted(m, [&] {
        // The outline repeats the profile of the shell a little further out, for example 0.372
        // against 0.364 at the top. It needs the same Fitted, or the stripe would sink into the
        // shell at one end.
        m.Slab({{.15f, .2f},
                {.148f, .275f},
                {.12f, .34f},
                {.06f, .372f},
                {-.06f, .372f},
                {-.12f, .34f},
                {-.148f, .275f},
                {-.15f, .2f}},
               .07f, 0xf2ecdc);
    });
    AddEarCups(m, Tan, .055f);
    AddChinStrap(m, Tan);
    m.Block({0, .016f, .085f}, {.1f, .045f, .07f}, Tan(.85f));
}

void ScoutHelmet(Model& m, const Look& look) {
    Fitted(m, [&] { m.Lathe({{.15f, .208f}, {.145f, .265f}, {.115f, .322f}, {.055f, .348f}}, look.uniform.vest, 10); });
    AddBand(m, Side, .21f, .25f);
    AddEarCups(m, Gunmetal, .058f);
    AddMicrophone(m);
    m.Open([&] { m.Rod({.16f, .18f, -.02f}, {.18f, .48f, -.08f}, .008f, .004f, Rubber, 4); });
}

void NightHelmet(Model& m, const Look& look) {
    AddShell(m, look.uniform.vest, .13f);
    AddBand(m, Side, .218f, .272f);
    m.Block({0, .31f, .15f}, {.08f, .09f, .05f}, Gunmetal);
    for (const float x : {-.075f, 0.f, .075f}) {
        // Spreads the tubes like a fan and follows the curve of the brow: the outer ones end at x
        // = 0.0975 and z = 0.2, the middle one at x = 0 and z = 0.215.
        const Vector3 end(x * 1.3f, .385f, .215f - std::abs(x) * .2f);
        m.Open([&] { m.Rod({x * .6f, .335f, .12f}, end, .026f, .03f, Rubber, 5); });
        m.Rod(end - Vector3(0, .004f, .008f), end + Vector3(0, .003f, .006f), .03f, .022f, Paint(0x86ff6a).glowing(),
              5);
    }
}

void RiotHelmet(Model& m, const Look& look) {
    AddShell(m, look.uniform.vest, .06f);
    m.Stack({{.085f, .23f, .16f, .08f}, {.215f, .285f, .2f, .078f}}, SkyGlass, .4f);
    // A streak of brighter glass. The visor's front reaches 0.178 only at its upper edge, so at
    // this depth the streak stays before it.
    m.Decal({{.0f, .205f}, {.03f, .205f}, {.0f, .1f}, {-.03f, .1f}}, .178f, SkyGlass(1.45f));
    m.Slab({{.17f, .225f}, {.15f, .335f}, {.07f, .4f}, {-.1f, .39f}, {-.19f, .26f}}, .09f, Side);
}

void PilotHelmet(Model& m, const Look&) {
    AddShell(m, Side, .06f);
    AddEarCups(m, 0xf2ecdc, .07f);
    m.Stack({{.128f, .225f, .15f, .078f}, {.225f, .28f, .19f, .075f}}, 0x1d2433, .4f);
    AddMicrophone(m);
}

void GuardHelmet(Model& m, const Look&) {
    AddShell(m, Steel(1.1f), .04f);
    AddBand(m, Gunmetal, .2f, .235f);
    m.Mirror([&] {
        // The front edge lies behind the face at the height of the eyes and comes forward to z =
        // 0.15 at the jaw. So the eyes stay free.
        m.Slab({{-.02f, .22f}, {.1f, .22f}, {.085f, .12f}, {.15f, .07f}, {.13f, -.005f}, {-.02f, .04f}}, .026f, Steel,
               0, .132f);
    });
    m.Slab({{.165f, .22f}, {.17f, .36f}, {.08f, .45f}, {-.1f, .45f}, {-.23f, .33f}, {-.24f, .16f}, {-.15f, .22f}},
           .055f, Side, .012f);
}

void WingedHelmet(Model& m, const Look&) {
    AddShell(m, Brass(1.1f), .08f);
    AddBand(m, Side, .218f, .268f);
    // The roll of 45 degrees makes a diamond of the square. A slope of 0.03 leaves 0.075 - 0.06 =
    // 0.015 of its width in front, almost a point.
    m.At({0, .29f, .165f}, {-16, 0, 45}, [&] { AddPad(m, {}, {.075f, .075f, .03f}, 0xfff3c4, .03f); });
    m.Mirror([&] {
        m.At({.15f, .24f, .02f}, {0, -22, -16}, [&] {
            m.Slab({{.06f, -.02f},
                    {.05f, .1f},
                    {-.08f, .27f},
                    {-.07f, .17f},
                    {-.15f, .19f},
                    {-.1f, .1f},
                    {-.17f, .08f},
                    {-.06f, -.02f}},
                   .024f, 0xf8f2e2);
        });
    });
}

void BlastHelmet(Model& m, const Look&) {
    // Encloses the face as well, with its front at about 0.17, so it doesn't build on AddShell.
    // The pad, the slit and the slots below are each set slightly further forward than what they
    // lie on.
    m.Stack({{-.01f, .24f, .25f, .02f}, {.09f, .31f, .33f, .008f}, {.26f, .3f, .32f, .008f}}, Gunmetal(1.35f));
    m.Stack({{.215f, .322f, .35f, .008f}, {.3f, .29f, .31f}, {.36f, .15f, .18f}}, Side);
    AddPad(m, {0, .166f, .174f}, {.2f, .076f, .02f}, Brass, .008f);
    m.Decal(Oblong({0, .166f}, {.16f, .034f}), .186f, Amber.glowing());
    for (const float x : {-.04f, 0.f, .04f}) m.Decal(Oblong({x, .096f}, {.016f, .04f}), .175f, Rubber);
}

void HornedPot(Model& m, const Look&) {
    Fitted(m, [&] { m.Lathe({{.156f, .205f}, {.145f, .28f}, {.07f, .35f}}, Side); });
    m.Mirror([&] {
        m.Open([&] {
            m.Rod({.11f, .28f, 0}, {.23f, .32f, .01f}, .045f, .036f, 0xe6dcc2, 5);
            // Begins before the first rod ends, at x = 0.215 instead of 0.23, so that the bend has
            // no gap.
            m.Rod({.215f, .3f, .01f}, {.26f, .47f, .04f}, .038f, 0, 0xe6dcc2, 5);
        });
    });
}

void Beret(Model& m, const Look& look) {
    m.Open([&] { m.Stack({{.215f, .24f, .248f}, {.275f, .225f, .235f}}, look.hair, .22f); });
    m.At({0, .255f, 0}, {-6, 0, -13}, [&] {
        m.Lathe({{.137f, -.005f}, {.137f, .022f}}, Rubber, 10);
        // The shift makes the crown hang over on one side: it reaches 0.203 there and 0.153 on the
        // other, while the band stays centred.
        m.At({.025f, 0, 0}, {},
             [&] { m.Lathe({{.125f, .018f}, {.178f, .048f}, {.14f, .09f}, {.04f, .105f}}, Side, 10); });
        AddPad(m, {-.05f, .052f, .148f}, {.04f, .05f, .02f}, Brass, .008f);
    });
}

void Cap(Model& m, const Look&) {
    m.Stack({{.215f, .25f, .26f}, {.33f, .228f, .24f, .005f}}, Side, .24f);
    m.At({0, .222f, .11f}, {10, 0, 0},
         [&] { m.Hull({{0, .22f, .024f}, {.085f, .2f, .02f}, {.125f, .12f, .016f}}, Side(.66f), 0); });
    AddPad(m, {0, .278f, .13f}, {.05f, .046f, .012f}, Brass, .006f);
}

void TurnedCap(Model& m, const Look& look) {
    Fitted(m, [&] { m.Lathe({{.146f, .212f}, {.136f, .285f}, {.075f, .33f}}, Side, 10); });
    // The half turn about y makes the peak, which is modelled towards +z, point backwards.
    m.At({0, .21f, -.13f}, {8, 180, 0},
         [&] { m.Hull({{0, .21f, .024f}, {.1f, .19f, .02f}, {.145f, .11f, .016f}}, Side(.66f), 0); });
    m.Decal(Oblong({0, .246f}, {.07f, .028f}), .125f, look.hair);
}

void Beanie(Model& m, const Look& look) {
    Fitted(m, [&] {
        m.Lathe({{.152f, .2f}, {.152f, .258f}}, Side, 10);
        // Starts at 0.255, below the cuff's upper edge at 0.258, and is narrower, so the seam is
        // hidden in the cuff.
        m.Lathe({{.141f, .255f}, {.125f, .32f}, {.06f, .37f}}, look.uniform.vest, 10);
        m.Lump({0, .39f, 0}, Vector3::One * .08f, Side, 3);
    });
}

void Boonie(Model& m, const Look& look) {
    Fitted(m, [&] {
        m.Lathe({{.235f, .185f}, {.145f, .235f}, {.128f, .335f}, {.08f, .345f}}, look.uniform.shirt(1.1f), 10);
        m.Open([&] { m.Lathe({{.151f, .232f}, {.142f, .285f}}, Side, 10); });
    });
}

void Stetson(Model& m, const Look& look) {
    const Paint felt = look.uniform.trim(1.15f);
    m.Mirror([&] {
        // A Slab is an upright outline with its thickness along x. The quarter turn lays it flat,
        // so that its y runs outwards and makes one half of the brim.
        m.At({0, .228f, 0}, {0, 0, 90}, [&] {
            m.Slab({{-.25f, 0}, {-.2f, -.15f}, {.21f, -.15f}, {.27f, 0}}, .02f, felt);
            // The curled edge starts at 0.145, within the flat part that ends at 0.15, so that the
            // two overlap at the fold.
            m.At({0, -.145f, 0}, {0, 0, 34},
                 [&] { m.Slab({{-.2f, 0}, {-.1f, -.12f}, {.1f, -.12f}, {.21f, 0}}, .02f, felt); });
        });
    });
    m.Stack({{.23f, .25f, .27f}, {.37f, .2f, .24f}, {.395f, .1f, .17f}}, felt);
    m.Open([&] { m.Stack({{.238f, .26f, .28f}, {.305f, .236f, .266f}}, Side); });
}

void Headband(Model& m, const Look&) {
    m.Stack({{.205f, .258f, .268f}, {.258f, .254f, .266f}}, Side, .22f);
    m.Mirror([&] {
        m.At({0, 0, -.125f}, {0, -24, 0},
             [&] { m.Slab({{0, .25f}, {-.11f, .21f}, {-.14f, .07f}, {-.06f, .17f}, {0, .21f}}, .02f, Side(.85f)); });
    });
}

void Bandana(Model& m, const Look&) {
    m.Stack({{.2f, .252f, .262f}, {.275f, .24f, .25f}, {.318f, .13f, .15f}}, Side, .24f);
    m.Slab({{-.11f, .25f}, {-.22f, .2f}, {-.25f, .04f}, {-.17f, .12f}, {-.15f, .05f}, {-.11f, .19f}}, .07f, Side(.8f));
}

void Crest(Model& m, const Look& look) {
    // Covers the top of the head in skin colour, 0.226 wide over 0.224, so that the ridge stands
    // on a shaved scalp.
    m.Stack({{.243f, .226f, .234f}, {.283f, .19f, .2f}, {.302f, .1f, .11f}}, look.skin, .22f);
    m.Slab({{.12f, .25f},
            {.2f, .42f},
            {.08f, .37f},
            {.06f, .5f},
            {-.02f, .39f},
            {-.11f, .47f},
            {-.11f, .34f},
            {-.24f, .35f},
            {-.15f, .24f},
            {-.11f, .15f}},
           .07f, Side);
}

void LeafyHood(Model& m, const Look& look) {
    AddCowl(m, look.uniform.vest);
    AddLeaves(m, look.uniform.vest, 8, .14f, .31f, 0);
    // The upper ring goes all the way round above the brow. This one hangs at the height of the
    // face and needs the gap of 66 degrees, which puts its first leaf at about 82 degrees.
    AddLeaves(m, look.uniform.vest, 7, .18f, .14f, 66);
}

void FeatheredHood(Model& m, const Look& look) {
    AddCowl(m, look.uniform.vest);
    m.At({-.14f, .27f, 0}, {0, 0, 14},
         [&] { m.Slab({{.05f, 0}, {-.01f, .11f}, {-.2f, .19f}, {-.1f, .04f}}, .02f, Side); });
}

} // namespace Olvex::Content::Headgear
