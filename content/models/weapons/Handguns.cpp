// The models of pistols and revolvers.
#include "content/models/weapons/Gunsmith.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Liveries;
using Game::WeaponNames;

namespace {

enum Action { Slide, Cylinder };
enum Fitting { Nothing, OpenBarrel, Silencer, Scope, Compensator };

struct Handgun {
    WeaponNames id;
    Action action;
    Fitting fitting;
    float length; // from the grip to the end of the slide or barrel
    // Scales widths, radii and the height of the slide, but not the length.
    float bulk;
    Livery livery;
};

// clang-format off
constexpr Handgun Handguns[] = {
    {WeaponNames::PM,       Slide,    Nothing,     .15f, .95f,  Timber},
    {WeaponNames::Rovelver, Cylinder, Nothing,     .26f, 1,     {Steel, Wood, Brass}},
    {WeaponNames::Beretta,  Slide,    OpenBarrel,  .20f, 1,     Army},
    {WeaponNames::Nova,     Slide,    Silencer,    .18f, 1.05f, Night},
    {WeaponNames::Magnum,   Cylinder, Scope,       .32f, 1.2f,  Silver},
    {WeaponNames::Glock,    Slide,    Compensator, .22f, 1.25f, Royal},
};
// clang-format on

constexpr float Axis = 0.09f;

// The slide and the frame go into the body, the magazine into a model of its own. The points of a
// profile are distances forward and up, and the width is across.
void AddSlide(WeaponDraft& draft, const Handgun& gun) {
    Model& m = draft.body;
    const float width = .046f * gun.bulk, top = Axis + .028f * gun.bulk, end = gun.length;
    m.Slab({{-.075f, .062f}, {-.062f, top}, {end, top}, {end, .062f}}, width, gun.livery.metal(1.15f), .008f);
    m.Slab({{-.085f, .066f}, {end - .015f, .066f}, {end - .03f, .036f}, {-.04f, .036f}}, width * .9f, Coal);
    for (const float z : {-.045f, -.028f, -.011f}) AddMark(m, Patch({z, Axis}, {.007f, .032f}, .006f), width, Hollow);
    AddMark(m, Patch({.055f, Axis + .008f}, {.045f, .018f}), width, gun.livery.accent);
    for (const float z : {-.05f, end - .018f}) m.Block({0, top + .005f, z}, {.014f, .014f, .016f}, Coal);
    AddDisc(m, {0, Axis, end}, .012f, Hollow);

    // The bottom of the magazine shifts back in proportion to its depth. At -.088 its rear edge
    // moves from -.05 to about -.068, and at -.15 to -.08, so a longer magazine keeps the same
    // slant.
    const float depth = gun.fitting == Compensator ? -.15f : -.088f;
    draft.magazine.Slab({{-.05f, -.05f}, {.005f, -.05f}, {.005f + depth * .12f, depth}, {-.05f + depth * .2f, depth}},
                        .036f, gun.livery.metal);
}

// Leaves the magazine's model empty, since the drum is part of the body.
void AddCylinder(Model& m, const Handgun& gun) {
    const Paint metal = gun.livery.metal;
    const float drum = .04f * gun.bulk, bore = .016f * gun.bulk, end = gun.length;
    m.Slab({{-.05f, .04f}, {-.02f, .118f}, {.13f, .118f}, {.13f, .045f}, {.1f, .022f}}, .03f, metal(.85f), .006f);
    m.Slab({{-.02f, .09f}, {-.07f, .135f}, {-.045f, .135f}, {0, .11f}}, .014f, Coal);
    AddTube(m, {0, .072f, .025f}, .08f, drum, metal);
    AddMark(m, Patch({.075f, .072f}, {.05f, .014f}), drum * 1.75f, Hollow);
    AddTube(m, {0, Axis, .12f}, end - .12f, bore * 1.15f, metal);
    // The tube under the barrel is as long as the barrel if there is a scope, otherwise .6 of it.
    // For a gun of .26 the barrel measures .14 and this tube .084.
    AddTube(m, {0, .062f, .12f}, (end - .12f) * (gun.fitting == Scope ? 1 : .6f), bore * .9f, metal(.8f), 4);
    m.Slab({{end - .045f, Axis}, {end - .012f, Axis + .04f}, {end - .004f, Axis}}, .008f, gun.livery.accent);
    AddDisc(m, {0, Axis, end}, bore * .75f, Hollow);
}

// Returns how much the fitting adds to the gun's length.
float AddFitting(Model& m, const Handgun& gun) {
    // Continues the gun from its end and gives back the added length, so that a case can return it
    // directly. The new disc takes the place of the one at gun.length, which the tube now covers.
    const auto extend = [&](float length, float radius, Paint paint, int sides) {
        AddTube(m, {0, Axis, gun.length}, length, radius, paint, sides);
        AddDisc(m, {0, Axis, gun.length + length}, .01f, Hollow);
        return length;
    };
    switch (gun.fitting) {
        case Nothing:
            return 0;
        case OpenBarrel:
            return extend(.035f, .015f, Steel, 6);
        case Silencer:
            m.Block({0, .024f, .125f}, {.03f, .03f, .06f}, gun.livery.accent);
            return extend(.15f, .028f, gun.livery.furniture, 8);
        // The scope sits above the barrel and ends at .19, behind the muzzle, so it adds nothing
        // to the length.
        case Scope:
            m.Block({0, .126f, .1f}, {.014f, .03f, .06f}, Coal);
            AddTurned(m, {0, .155f, .01f}, {{.023f, 0}, {.015f, .04f}, {.015f, .13f}, {.025f, .18f}}, Coal);
            return 0;
        case Compensator:
            m.Slab(Patch({-.02f, .145f}, {.05f, .04f}, .014f), .036f, Coal);
            return extend(.06f, .04f, Coal, 4);
    }
    // Reached only with a value outside the enum, as every fitting above returns.
    return 0;
}

} // namespace

// Looks for the row first, and leaves the draft untouched if there is none.
bool DraftHandgun(WeaponDraft& draft, WeaponNames id) {
    const Handgun* gun = FindRow(Handguns, id);
    if (!gun) return false;
    AddPistolGrip(draft.body, gun->livery.furniture, Coal);
    if (gun->action == Slide) {
        AddSlide(draft, *gun);
    } else {
        AddCylinder(draft.body, *gun);
    }
    draft.measures.hold = WeaponModel::Hold::Pistol;
    // AddFitting builds the fitting as well as telling its length, so it has to be called exactly
    // once. For Nova the muzzle comes to .18 + .15 = .33.
    draft.measures.muzzle = {0, Axis, gun->length + AddFitting(draft.body, *gun)};
    draft.measures.foreGrip = {-.04f, -.035f, .01f};
    draft.measures.shellPort = {.025f, Axis + .015f, .055f};
    return true;
}

} // namespace Olvex::Content
