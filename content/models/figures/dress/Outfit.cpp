/*
 * Builds a soldier from bare body parts and the pieces that his outfit lists. AddFigure goes
 * through the bones, and AddPiece attaches each part to its joint and scales it with SizeOn, so
 * the parts themselves are modelled for a normal build. Limbs exist only as right ones; AddPair
 * mirrors them for the left. Sleeves and rank choose colours and extra armour within the body
 * parts. Around, Oblong and AddPad are helpers that the worn pieces use too.
 */
#include "content/models/figures/dress/Outfit.h"

namespace Olvex::Content {

namespace {

using namespace Palette;
using Rank = Look::Rank;
using Sleeves = Look::Sleeves;

constexpr Paint Glove = 0x3a3a42;
constexpr Paint Bandage = 0xd8c9a6;

// All heads have the same size, and all trunks except those of giants the same depth. So everything that can be worn
// fits everybody.
Vector3 SizeOn(Bone bone, const Look& look) {
    // The build is ignored here, so a helmet needs no variants.
    if (bone == Bone::Head) return Vector3::One * 1.16f;
    // Limbs grow in x and z only. Their length along y must stay as it is, because the joints
    // don't move with the build.
    if (bone != Bone::Chest && bone != Bone::Hips) return {look.build, 1, look.build};
    // For a build of 1.42 the chest becomes 1.378 wide and the hips 1.294, both 1.26 deep. Up to
    // 1.16 the depth stays 1, so that whatever lies on the front or back keeps its place.
    return {1 + (look.build - 1) * (bone == Bone::Chest ? 0.9f : 0.7f), 1, 1 + std::max(look.build - 1.16f, 0.0f)};
}

// ---- Head and trunk ----

void AddEye(Model& m, const Look& look) {
    // The face is flat at z = 0.116. The white lies at 0.1175 and the pupil at 0.1185, so that
    // neither is hidden by what is behind it.
    m.Decal({{.02f, .146f}, {.066f, .146f}, {.066f, .178f}, {.02f, .172f}}, .1175f, 0xfaf4ea);
    m.Decal(Oblong({.04f, .16f}, {.022f, .028f}), .1185f, 0x231c1e);
    m.At({.046f, .185f, .117f}, {0, 0, look.frown}, [&] { m.Block({}, {.062f, .018f, .014f}, look.hair); });
}

void AddHead(Model& m, const Look& look) {
    m.Open([&] { m.Rod({0, -.05f, -.005f}, {0, .08f, -.005f}, .072f, .068f, look.skin(.8f)); });
    // The two middle rows have the same front: 0.016 + 0.1 and 0.232 / 2 both give 0.116. Decals
    // on the face rely on this plane from y = 0.062 upwards.
    m.Stack({{.018f, .125f, .12f, .045f}, {.062f, .2f, .2f, .016f}, {.11f, .224f, .232f}, {.245f, .224f, .232f}},
            look.skin, .2f);
    m.Stack({{.104f, .046f, .05f, .121f}, {.122f, .042f, .056f, .123f}, {.172f, .02f, .02f, .11f}}, look.skin(.97f), 0);
    m.Decal({{-.032f, .076f}, {-.024f, .086f}, {.024f, .086f}, {.032f, .076f}}, .1175f, look.skin(.5f));
    // Eye, brow and ear are given for positive x only. The mirror also reverses the slant of the
    // brow, so both frown symmetrically.
    m.Mirror([&] {
        AddEye(m, look);
        m.At({.118f, .148f, 0}, {0, -16, 0}, [&] { m.Block({}, {.022f, .06f, .042f}, look.skin(.9f)); });
    });
}

void AddChest(Model& m, const Look& look) {
    m.Stack({{-.06f, .3f, .21f}, {.14f, .35f, .24f}, {.33f, .44f, .255f}, {.42f, .41f, .2f}, {.46f, .2f, .15f}},
            look.uniform.shirt);
    m.At({0, .43f, .005f}, {10, 0, 0}, [&] { m.Lathe({{.115f, -.015f}, {.138f, .028f}, {.095f, .072f}}, Side(.92f)); });
}

void AddHips(Model& m, const Look& look) {
    m.Stack({{-.14f, .24f, .17f}, {-.05f, .37f, .255f}, {.04f, .345f, .25f}}, look.uniform.trousers(1.06f));
    m.Stack({{.03f, .365f, .27f}, {.095f, .35f, .258f}}, look.uniform.trim);
    // The buckle reaches from z = 0.129 to 0.145 and so is sunk into the belt, whose front is at
    // 0.135 below and 0.129 above.
    AddPad(m, {0, .062f, .137f}, {.078f, .058f, .016f}, look.rank == Rank::Invader ? Steel : Brass, .006f);
}

// ---- Limbs. Those of the right side are modelled, so x points outwards ----

void AddShoulderPad(Model& m, const Look& look) {
    // The pads carry the side's colour for all ranks. Veterans get the large ones with a brass rim
    // and leave here; only invaders go on to the spikes.
    if (look.rank == Rank::Veteran) {
        m.At({.02f, 0, 0}, {0, 0, 8}, [&] {
            m.Stack({{-.075f, .2f, .21f}, {.04f, .19f, .2f}, {.105f, .1f, .12f}}, Side);
            m.Stack({{-.115f, .212f, .222f}, {-.072f, .212f, .222f}}, Brass);
        });
        return;
    }
    m.Stack({{-.105f, .166f, .176f}, {.015f, .168f, .178f}, {.072f, .09f, .11f}}, Side);
    if (look.rank != Rank::Invader) return;
    m.Open([&] {
        for (const float z : {-.04f, .04f}) m.Rod({.04f, .02f, z}, {.16f, .17f, z * 2}, .036f, 0, Steel(1.2f), 4);
    });
}

void AddUpperArm(Model& m, const Look& look) {
    const bool clothed = look.sleeves == Sleeves::Long || look.sleeves == Sleeves::Rolled;
    // Sleeves that are neither clothed nor bare are metal, so a new kind of sleeve would turn to
    // steel here unless it is added.
    const Paint paint = clothed ? look.uniform.shirt : look.sleeves == Sleeves::Bare ? look.skin : Steel;
    m.Open([&] {
        m.Stack({{-.33f, .06f, .06f}, {-.28f, .118f, .124f}, {-.16f, .146f, .158f}, {-.06f, .138f, .148f}}, paint);
    });
    AddShoulderPad(m, look);
}

void AddLowerArm(Model& m, const Look& look) {
    const auto forearm = [&](Paint paint) {
        m.Open([&] {
            m.Stack({{-.2f, .088f, .09f}, {-.06f, .122f, .126f}, {.01f, .114f, .118f}, {.05f, .03f, .03f}}, paint);
        });
    };
    switch (look.sleeves) {
        case Sleeves::Long:
            forearm(look.uniform.shirt(1.06f));
            break;
        case Sleeves::Bare:
            forearm(look.skin);
            break;
        case Sleeves::Rolled:
            m.Stack({{-.075f, .138f, .142f}, {0, .134f, .138f}, {.045f, .07f, .08f}}, look.uniform.shirt(1.15f));
            // The skin begins at -0.07, above the lower edge of the rolled sleeve at -0.075, and
            // is narrower, so no gap shows between them.
            m.Open([&] { m.Stack({{-.2f, .086f, .088f}, {-.07f, .114f, .118f}}, look.skin); });
            break;
        case Sleeves::Metal:
            forearm(Gunmetal);
            m.Block({.056f, -.09f, 0}, {.02f, .09f, .03f}, Paint(0x7df3ff).glowing());
            break;
    }
    const bool plain = look.rank == Rank::Regular;
    // The cuff must be wider than the forearm beneath. That measures about 0.09 at the regular
    // cuff's upper end and 0.11 at the longer one's, against 0.106 and 0.136 here.
    const float wide = plain ? .106f : .136f;
    m.Stack({{-.25f, .088f, .09f}, {plain ? -.19f : -.11f, wide, wide}}, plain                        ? Glove
                                                                         : look.rank == Rank::Veteran ? Armour
                                                                                                      : Bandage);
}

void AddHand(Model& m, const Look& look) {
    const Paint glove = look.sleeves == Sleeves::Metal ? Steel : Glove;
    const Paint fingers = look.sleeves == Sleeves::Rolled || look.sleeves == Sleeves::Bare ? look.skin : glove(1.25f);
    m.Hull({{-.066f, .064f, .07f}, {-.03f, .098f, .11f}, {.026f, .098f, .116f}}, glove, .24f);
    AddPad(m, {-.002f, 0, .044f}, {.088f, .104f, .038f}, fingers, .014f);
    // The thumb is at negative x, the inner side, as x points away from the body.
    m.At({-.04f, .048f, .012f}, {-10, 8, 30}, [&] { m.Block({}, {.036f, .036f, .08f}, fingers(.95f)); });
}

void AddThigh(Model& m, const Look& look) {
    const Uniform& uniform = look.uniform;
    m.Open([&] {
        m.Stack(
            {{-.45f, .07f, .07f}, {-.38f, .158f, .17f}, {-.15f, .205f, .228f}, {.02f, .175f, .2f}, {.07f, .08f, .1f}},
            uniform.trousers);
    });
    // Turned by a quarter about y, so that the front of a pad faces outwards from the thigh.
    m.At({.096f, -.2f, 0}, {0, 90, 0}, [&] {
        if (look.rank == Rank::Veteran) return AddPad(m, {0, .06f, .012f}, {.18f, .24f, .05f}, Armour, .025f);
        AddPad(m, {}, {.125f, .15f, .05f}, look.rank == Rank::Invader ? Rust : uniform.vest);
        // The pad's front is at 0.025, half its thickness; the flap lies at 0.027 to stay visible.
        m.Decal(Oblong({0, .042f}, {.1f, .04f}), .027f, uniform.vest(.75f));
    });
}

void AddShin(Model& m, const Look& look) {
    const Uniform& uniform = look.uniform;
    m.Open([&] {
        m.Stack({{-.235f, .13f, .14f}, {-.19f, .174f, .188f, -.005f}, {0, .154f, .164f}, {.05f, .06f, .06f}},
                uniform.trousers(.97f));
    });
    // Reaches up to -0.225 while the trousers end at -0.235, so the leg is tucked into the boot.
    m.Stack({{-.41f, .124f, .14f}, {-.225f, .146f, .16f}}, look.rank == Rank::Invader ? Bandage(.9f) : uniform.trim);
    if (look.rank == Rank::Veteran) {
        AddPad(m, {0, -.18f, .08f}, {.13f, .24f, .05f}, Armour, .025f);
        return AddPad(m, {0, 0, .085f}, {.14f, .15f, .07f}, Brass, .03f);
    }
    m.Hull({{.055f, .145f, .175f}, {.112f, .1f, .12f}}, look.rank == Rank::Invader ? Rust : Gunmetal(1.1f));
}

void AddFoot(Model& m, const Look& look) {
    m.Slab({{-.08f, -.072f}, {-.072f, .03f}, {.055f, .035f}, {.1f, .005f}, {.17f, -.005f}, {.192f, -.072f}}, .146f,
           look.uniform.trim, .02f);
    // The sole's top is at -0.068, above the lower edge of the boot at -0.072, so that they
    // overlap.
    m.Block({0, -.084f, .057f}, {.152f, .032f, .284f}, Rubber);
}

// The mirror encloses the whole AddPiece, bone included, so both sides come from one model. Pieces
// for limbs must therefore not assume that they are on the right.
void AddPair(Model& model, Bone left, Bone right, Piece piece, const Look& look) {
    AddPiece(model, right, piece, look);
    model.At({}, {}, [&] { AddPiece(model, left, piece, look); }, {-1, 1, 1});
}

} // namespace

void AddFigure(Model& model, const Outfit& outfit) {
    using enum Bone;
    const Look& look = outfit.look;
    // The bare part comes first, then the pieces in the order of the list, all on one bone and in
    // one size.
    const auto dress = [&](Bone bone, Piece bare, const std::vector<Piece>& pieces) {
        AddPiece(model, bone, bare, look);
        for (const Piece piece : pieces) AddPiece(model, bone, piece, look);
    };
    dress(Head, AddHead, outfit.head);
    dress(Chest, AddChest, outfit.chest);
    dress(Hips, AddHips, outfit.hips);

    // Hands and feet are widened less than the limbs. Otherwise the fist would hide the weapon's grip, and the soles
    // would not be at the height that the skeleton expects.
    Look ends = look;
    ends.build = std::sqrt(look.build);
    AddPair(model, LeftUpperArm, RightUpperArm, AddUpperArm, look);
    AddPair(model, LeftLowerArm, RightLowerArm, AddLowerArm, look);
    AddPair(model, LeftHand, RightHand, AddHand, ends);
    Look legs = look;
    // For a build of 1.42 the legs get 1.294, the arms the full 1.42, and hands and feet about
    // 1.19. Only the copies change, so head and trunk keep the original look.
    legs.build = Engine::Math::Lerp(1, look.build, 0.7f);
    AddPair(model, LeftUpperLeg, RightUpperLeg, AddThigh, legs);
    AddPair(model, LeftLowerLeg, RightLowerLeg, AddShin, legs);
    AddPair(model, LeftFoot, RightFoot, AddFoot, ends);
}

// The scaling is inside On, so it happens about the joint and the piece stays attached at any
// build.
void AddPiece(Model& model, Bone bone, Piece piece, const Look& look) {
    model.On(static_cast<int>(Skeleton::IndexOf(bone)),
             [&] { model.At({}, {}, [&] { piece(model, look); }, SizeOn(bone, look)); });
}

// Each thing stands in the middle of its share of the free arc, hence the half step. For 8 things
// without a gap the step is 45 degrees and the first is at 22.5. With a count of 0 nothing is
// called.
void Around(Model& model, int count, float gap, const std::function<void(int)>& thing) {
    const float step = (360 - 2 * gap) / static_cast<float>(count);
    for (int i = 0; i < count; ++i) model.At({}, {0, gap + step * (static_cast<float>(i) + .5f), 0}, [&] { thing(i); });
}

// The corners follow the outline. A centre of (0.04, 0.16) and a size of (0.022, 0.028) reach from
// (0.029, 0.146) to (0.051, 0.174).
std::vector<Vector2> Oblong(const Vector2& center, const Vector2& size) {
    const Vector2 low = center - size / 2;
    const Vector2 high = center + size / 2;
    return {low, {high.x, low.y}, high, {low.x, high.y}};
}

// The slope is taken off on both sides, so it must stay below half of the smaller of width and
// height, or the front would turn inside out. With the default, a width of 0.08 becomes 0.056.
// `center` is the middle of the thickness too.
void AddPad(Model& model, const Vector3& center, const Vector3& size, Paint paint, float slope) {
    model.At(center, {}, [&] {
        model.Hull({{-size.z / 2, size.x, size.y}, {size.z / 2, size.x - 2 * slope, size.y - 2 * slope}}, paint, 0);
    });
}

} // namespace Olvex::Content
