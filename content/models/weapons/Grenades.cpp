// The models of hand grenades and other thrown weapons. Their origin is in the palm of the hand.
#include "content/models/weapons/Gunsmith.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Liveries;
using Game::WeaponNames;

namespace {

// The top of a grenade with its lever and its ring, for a body of this height and radius.
void AddFuse(Model& m, float top, float radius) {
    // The block runs from 5 mm below top to 37 mm above it, so it sinks into the body. AddBall
    // relies on this and gives a top of .064 for a body that ends at .066.
    m.Block({0, top + .016f, 0}, {.032f, .042f, .036f}, Steel);
    // clang-format off
    m.Slab({{-.02f, top + .046f}, {.026f, top + .046f}, {radius + .016f, top - .03f}, {radius + .016f, top - .11f},
            {radius + .006f, top - .11f}, {radius + .004f, top - .034f}, {.02f, top + .034f}, {-.02f, top + .034f}},
            .022f, Steel(1.15f));
    // clang-format on
    m.At({.012f, top + .012f, -.042f}, {0, 0, 90},
         [&] { m.Lathe({{.019f, 0}, {.027f, 0}, {.023f, .008f}, {.019f, 0}}, Brass, 6); });
}

// The radius has to be larger than the body's at these heights, or the band would lie hidden
// inside it. AddCan puts .056 around a body of .046.
void AddBand(Model& m, float radius, float from, float to, Paint paint) {
    m.Lathe({{radius, from}, {radius, to}}, paint);
}

void AddBall(Model& m) {
    m.Lathe({{.028f, -.068f}, {.062f, -.038f}, {.072f, 0}, {.062f, .038f}, {.028f, .066f}}, Olive);
    // The stripe follows the slope of the body about 1.5 mm outside it: at .02 the body's radius
    // is .0667 and the stripe's .068.
    m.Lathe({{.068f, .02f}, {.064f, .036f}}, Hazard);
    AddFuse(m, .064f, .068f);
}

void AddStick(Model& m) {
    m.Lathe({{.026f, -.13f}, {.018f, -.06f}, {.022f, .1f}}, Birch.furniture);
    // The head starts at .085, below the end of the handle at .1, so that no gap shows between
    // them.
    m.Lathe({{.028f, .085f}, {.052f, .1f}, {.052f, .21f}, {.04f, .22f}}, 0x5a6a58);
    AddBand(m, .054f, .14f, .165f, Ivory);
    AddBand(m, .029f, -.15f, -.125f, Gunmetal);
}

void AddPineapple(Model& m) {
    const float radii[] = {.048f, .062f, .062f, .048f};
    for (int i = 0; i < 4; ++i) {
        // The rings are 4 cm high, with feet at -.085, -.045, -.005 and .035. The last one ends at
        // .075, the top that AddFuse gets below, so a change of the count or the step has to
        // change that too. A foot 12 mm narrower than its ring makes the grooves.
        const float foot = -.085f + i * .04f, radius = radii[i];
        m.Lathe({{radius - .012f, foot}, {radius, foot + .012f}, {radius - .003f, foot + .04f}},
                Forest.furniture(i % 2 ? 1.25f : 1));
    }
    AddFuse(m, .075f, .06f);
}

void AddEgg(Model& m) {
    m.Lathe({{.022f, -.09f}, {.054f, -.065f}, {.066f, -.02f}, {.054f, .04f}, {.024f, .09f}}, Chrome);
    AddBand(m, .072f, -.028f, -.012f, Amber);
    AddFuse(m, .088f, .058f);
}

void AddSticks(Model& m) {
    for (const float turn : {0.0f, 120.0f, 240.0f}) {
        // Each stick stands 3 cm off the axis with a radius of .029, so the three fit just inside
        // the bands of .06.
        m.At({}, {0, turn, 0}, [&] { m.Rod({0, -.11f, .03f}, {0, .11f, .03f}, .029f, .029f, 0xd9622b); });
    }
    for (const float y : {-.07f, .045f}) AddBand(m, .06f, y, y + .025f, Coal);
    m.Rod({0, .1f, 0}, {0, .16f, .012f}, .006f, .006f, Ivory, 4);
    m.Rod({0, .16f, .012f}, {0, .18f, .055f}, .006f, .006f, Ivory, 4);
    m.Lump({0, .183f, .06f}, Vector3::One * .03f, Hazard, 1);
}

void AddCan(Model& m) {
    m.Lathe({{.046f, -.09f}, {.046f, .07f}, {.03f, .085f}}, Coal);
    for (const float y : {-.1f, .052f}) AddBand(m, .056f, y, y + .022f, Slate(1.3f));
    for (const float turn : {0.0f, 90.0f}) {
        m.At({}, {0, turn, 0}, [&] {
            for (const float y : {-.05f, -.014f, .022f}) AddMark(m, Patch({0, y}, {.02f, .02f}), .086f, Lime);
        });
    }
    AddFuse(m, .083f, .052f);
}

void AddCone(Model& m) {
    m.Lathe({{.06f, -.085f}, {.08f, -.07f}, {.08f, -.04f}}, Coal);
    m.Lathe({{.076f, -.04f}, {.03f, .08f}}, Rescue.furniture);
    m.Lathe({{.063f, 0}, {.054f, .024f}}, Hazard);
    AddFuse(m, .078f, .056f);
}

void AddMine(Model& m) {
    m.Lathe({{.085f, -.035f}, {.105f, -.02f}, {.105f, .012f}, {.075f, .035f}}, Tan, 10);
    m.Lathe({{.05f, .03f}, {.044f, .052f}}, Gunmetal);
    m.Lathe({{.018f, .05f}, {.014f, .068f}}, Amber, 6);
    // A bar is centred and longer than the mine is wide, .225 against .21, so two bars show as
    // four lugs.
    for (const float turn : {45.0f, 135.0f})
        m.At({}, {0, turn, 0}, [&] { m.Block({}, {.03f, .05f, .225f}, Gunmetal); });
}

// The builders are named after shapes, not after the ids they serve: FlashGrenade gets
// AddPineapple.
constexpr struct {
    WeaponNames id;
    void (*add)(Model&);
} Grenades[] = {
    {WeaponNames::Grenade, AddBall},
    {WeaponNames::FragGrenade, AddStick},
    {WeaponNames::FlashGrenade, AddPineapple},
    {WeaponNames::IncendiaryGrenade, AddEgg},
    {WeaponNames::SmokeGrenade, AddSticks},
    {WeaponNames::StingGrenade, AddCan},
    {WeaponNames::M34, AddCone},
    {WeaponNames::Minefield, AddMine},
};

} // namespace

bool DraftGrenade(WeaponDraft& draft, WeaponNames id) {
    const auto* grenade = FindRow(Grenades, id);
    if (!grenade) return false;
    // The builders place their shapes around the origin. This offset moves them in the hand, and
    // the muzzle below has to repeat it.
    draft.body.At({0, .02f, .03f}, {}, [&] { grenade->add(draft.body); });
    draft.measures.hold = WeaponModel::Hold::Grenade;
    draft.measures.muzzle = {0, .02f, .03f};
    return true;
}

} // namespace Olvex::Content
