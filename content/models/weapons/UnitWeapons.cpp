// The models of weapons that only units carry.
#include "content/models/weapons/Gunsmith.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Liveries;

// The nozzle widens to its end at z .7, and the mouth disc and the muzzle use that same z. Hold is
// not set here, so it keeps the value that a fresh draft has.
void DraftFlameThrower(WeaponDraft& draft) {
    constexpr Vector3 Axis(0, .09f, 0);
    Model& m = draft.body;
    AddPistolGrip(m, Rubber, Gunmetal);
    m.Slab({{-.12f, .045f}, {-.09f, .14f}, {.2f, .14f}, {.22f, .03f}}, .08f, Gunmetal, .012f);
    AddTube(m, Axis + Vector3(0, 0, .2f), .36f, .028f, Steel);
    AddTurned(m, Axis, {{.04f, .4f}, {.062f, .44f}, {.062f, .62f}, {.08f, .7f}}, 0x6e6259, 8);
    for (const float z : {.48f, .53f, .58f}) AddMark(m, Patch({z, Axis.y}, {.026f, .03f}), .115f, Amber);
    AddDisc(m, Axis + Vector3(0, 0, .7f), .062f, Hollow, 8);
    m.Slab(Patch({.27f, .01f}, {.044f, .14f}, -.014f), .038f, Rubber);
    m.Rod({0, .02f, .45f}, {0, .01f, .72f}, .012f, .012f, Brass, 4);
    // The pilot flame: it starts where the brass pipe ends, tapers to nothing and rises to z .8,
    // in front of the mouth.
    m.Rod({0, .01f, .72f}, {0, .05f, .8f}, .018f, 0, Paint(0xffd35a).glowing(), 4);
    m.Rod({0, .08f, -.1f}, {.02f, -.06f, -.22f}, .022f, .022f, Rubber, 4);
    // The tank's underside is at .185 - .052 = .133, slightly below the body's top at .14, so it
    // rests on the body without a gap.
    AddTurned(draft.magazine, {0, .185f, 0}, {{.02f, -.04f}, {.052f, 0}, {.052f, .24f}, {.02f, .28f}}, Hazard, 8);
    draft.measures.foreGrip = {-.01f, .02f, .26f};
    draft.measures.muzzle = Axis + Vector3(0, 0, .7f);
}

void DraftBow(WeaponDraft& draft) {
    Model& m = draft.body;
    m.Slab(
        {{-.02f, -.2f}, {-.03f, 0}, {-.02f, .2f}, {.035f, .2f}, {.06f, .1f}, {.025f, 0}, {.06f, -.1f}, {.035f, -.2f}},
        .04f, Gunmetal, .008f);
    // Only the upper limb is modelled. The second pass mirrors it with a y scale of -1, so both
    // limbs stay alike and the lower axle lands at -BowTip.y, where AddString ends the string.
    for (const float up : {-1.0f, 1.0f}) {
        m.At({}, {},
             [&] {
                 // clang-format off
                 m.Slab({{-.012f, .17f}, {-.05f, .36f}, {-.185f, .56f}, {-.15f, .68f}, {-.145f, .57f}, {-.01f, .38f},
                         {.04f, .17f}}, .05f, Birch.furniture);
                 // clang-format on
                 m.Block({0, .2f, .008f}, {.06f, .045f, .07f}, Lime);
                 AddAxle(m, {0, BowTip.y, BowTip.z}, .06f, .034f, Gunmetal, 6);
             },
             {1, up, 1});
    }
    m.Rod({0, -.09f, .04f}, {0, -.09f, .26f}, .01f, .02f, Rubber, 4);
    draft.measures.hold = WeaponModel::Hold::Bow;
    // For a bow this is also the resting point of the string's middle, which WeaponModel::Make
    // hands to AddString. Its z has to be that of BowTip, or the string would be bent at rest.
    draft.measures.foreGrip = {0, .07f, BowTip.z};
    draft.measures.muzzle = {0, .07f, .08f};
}

void DraftShield(WeaponDraft& draft) {
    Model& m = draft.body;
    m.Block({}, {.04f, .16f, .04f}, Rubber);
    m.Block({0, 0, .04f}, {.03f, .14f, .06f}, Gunmetal);
    // The plate and all that is on it are placed relative to a point .1 in front of the handle, so
    // the shield can be moved as one. The origin stays in the grip.
    m.At({0, 0, .1f}, {}, [&] {
        m.Stack({{-.8f, .46f, .05f}, {-.7f, .64f, .07f}, {.33f, .64f, .07f}, {.45f, .44f, .05f}}, Gunmetal);
        m.Stack(
            {{-.75f, .42f, .05f, .03f}, {-.67f, .55f, .06f, .03f}, {.3f, .55f, .06f, .03f}, {.4f, .39f, .05f, .03f}},
            Slate(1.35f));
        m.Block({0, .22f, .05f}, {.36f, .14f, .04f}, Gunmetal);
        m.Block({0, .22f, .06f}, {.3f, .085f, .03f}, 0x62c6e8);
        for (const float y : {-.12f, -.33f}) {
            // Slabs are outlined in z and y and get their thickness along x. The turn by 90
            // degrees lays the chevron across the plate, and its .014 becomes the depth. It
            // reaches .24 to each side, within the inner plate's half width of .275.
            m.At({0, y, .062f}, {0, 90, 0}, [&] {
                m.Slab({{0, -.11f}, {-.24f, 0}, {-.24f, .11f}, {0, 0}, {.24f, .11f}, {.24f, 0}}, .014f, Side);
            });
        }
        for (const float x : {-.15f, 0.0f, .15f}) {
            m.At({x, -.6f, .06f}, {0, 0, -25}, [&] { m.Block({}, {.07f, .1f, .01f}, Hazard); });
        }
    });
    draft.measures.hold = WeaponModel::Hold::Shield;
}

void DraftCharge(WeaponDraft& draft) {
    Model& m = draft.body;
    m.Block({}, {.03f, .03f, .16f}, Rubber);
    for (const float y : {-.07f, -.15f}) {
        // Starting at -.17 with a length of .34, the four tubes are centred on the handle.
        for (const float x : {-.04f, .04f}) AddTube(m, {x, y, -.17f}, .34f, .045f, 0xd9622b);
    }
    // The straps reach from y -.2 up to 0, so they hold the tubes together and also join them to
    // the handle, which otherwise would float above the bundle.
    for (const float z : {-.09f, .09f}) m.Block({0, -.1f, z}, {.18f, .2f, .035f}, Coal);
    m.Block({0, -.11f, 0}, {.2f, .09f, .12f}, Gunmetal);
    AddMark(m, Patch({0, -.11f}, {.09f, .05f}), .2f, Lime.glowing());
    draft.measures.hold = WeaponModel::Hold::Grenade;
    draft.measures.muzzle = {0, -.11f, 0};
}

} // namespace Olvex::Content
