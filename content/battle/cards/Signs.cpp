/*
 * Builds a template for each sign in the table Rows, which shows on a bearer what a card does.
 * Register passes a row to Build, which adds a CardSign and then whichever of glyphs, sound and
 * extra the row names. Glyph functions draw a flat mesh in x and y, which a particle system then
 * scatters around the bearer. Extras add effects or objects; those made by MakeLasting are known
 * to the CardSign through its pointer.
 */
#include "content/battle/cards/Signs.h"

#include "content/Templates.h"
#include "content/arsenal/Noise.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/SideColor.h"
#include "content/models/Spinner.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "game/battle/flow/cards/CardSign.h"

namespace Olvex::Content {

using namespace Engine;

using Game::CardSign;

namespace {

using Outline = std::vector<Vector2>;

// A point on a circle around the vertical axis, starting on the z axis: 0 degrees and radius 2
// give (0, height, 2), and 90 degrees give (2, height, 0).
Vector3 Around(float degrees, float radius, float height = 0) {
    return Quaternion::Euler(0, degrees, 0) * Vector3(0, height, radius);
}

// ---- Glyphs: flat, about 1 m wide, and made of convex pieces ----

void AddPiece(Model& m, const Outline& outline, Paint paint) {
    Model::Ring corners;
    for (const Vector2& corner : outline) corners.push_back({corner.x, corner.y, 0});
    m.Sheet(corners, paint);
}

// The bar lies along y and is then turned about the glyph's center. So `from` and `to` are
// distances from the center: a positive `from` leaves the middle open, and a negative one carries
// the bar through it.
void AddBar(Model& m, float degrees, float from, float to, float width, Paint paint) {
    const float half = width / 2;
    m.At({}, {0, 0, degrees}, [&] { AddPiece(m, {{-half, from}, {-half, to}, {half, to}, {half, from}}, paint); });
}

void AddRing(Model& m, float radius, float width, Paint paint) {
    constexpr int Sides = 12;
    // Half a side of a regular polygon whose sides are `radius` away from the center, so that the
    // outer edges of neighbouring bars just meet. For a radius of .5 this is about .134. Further
    // in, the bars overlap.
    const float half = radius * std::tan(Math::Pi / Sides);
    for (int i = 0; i < Sides; ++i) AddBar(m, 360.0f * i / Sides, radius - width, radius, 2 * half, paint);
}

void AddCross(Model& m, Paint paint) {
    for (const float degrees : {0.0f, 90.0f}) AddBar(m, degrees, -.5f, .5f, .34f, paint);
}

void AddShield(Model& m, Paint paint) {
    AddPiece(m, {{0, .5f}, {.42f, .36f}, {.36f, -.16f}, {0, -.55f}}, paint);
    AddPiece(m, {{0, .5f}, {-.42f, .36f}, {-.36f, -.16f}, {0, -.55f}}, Color::Lerp(paint, Color::White, .5f));
}

void AddCartridge(Model& m, Paint paint) {
    // The case ends at .12 and the bullet starts at .16, which leaves a thin gap between them.
    AddBar(m, 0, -.55f, .12f, .36f, paint);
    AddPiece(m, {{-.15f, .16f}, {-.12f, .38f}, {0, .6f}, {.12f, .38f}, {.15f, .16f}}, 0xe8743c);
}

void AddBurst(Model& m, Paint paint) {
    for (int i = 0; i < 8; ++i) {
        // Long and short spikes alternate. Their bases all pass through the center, and so they
        // fill the middle together.
        m.At({}, {0, 0, 45.0f * i}, [&] { AddPiece(m, {{-.22f, 0}, {0, i % 2 ? .45f : .65f}, {.22f, 0}}, paint); });
    }
}

void AddBan(Model& m, Paint paint) {
    AddRing(m, .5f, .15f, paint);
    // The ring covers .35 to .5, so the ends of the bar at .45 disappear in it.
    AddBar(m, 45, -.45f, .45f, .15f, paint);
}

void AddFlake(Model& m, Paint paint) {
    // Three bars make six arms, because each runs through the center to both sides.
    for (const float degrees : {0.0f, 60.0f, 120.0f}) AddBar(m, degrees, -.55f, .55f, .13f, paint);
    AddRing(m, .33f, .09f, paint);
}

void AddReticle(Model& m, Paint paint) {
    AddRing(m, .42f, .1f, paint);
    for (int i = 0; i < 4; ++i) AddBar(m, 90.0f * i, .16f, .6f, .1f, paint);
}

void AddChevrons(Model& m, Paint paint) {
    // Each pass draws one chevron, half of it mirrored. In the middle the upper one reaches from
    // .5 down to .25 and the lower one starts at .05, so a gap of .2 separates them.
    for (const float top : {.5f, .05f}) {
        m.Mirror([&] { AddPiece(m, {{0, top}, {.45f, top - .35f}, {.45f, top - .6f}, {0, top - .25f}}, paint); });
    }
}

void AddFlash(Model& m, Paint paint) {
    // The two triangles overlap between -.08 and .12, which joins them into one zigzag.
    AddPiece(m, {{.22f, .65f}, {.08f, -.08f}, {-.36f, -.08f}}, paint);
    AddPiece(m, {{-.22f, -.65f}, {-.08f, .12f}, {.36f, .12f}}, paint);
}

void AddDrop(Model& m, Paint paint) {
    AddPiece(m, {{0, .6f}, {.34f, -.05f}, {.32f, -.3f}, {.14f, -.48f}, {-.14f, -.48f}, {-.32f, -.3f}, {-.34f, -.05f}},
             paint);
}

// ---- Additions to some signs ----

Object& MakeLasting(CardSign& sign) {
    // Call this at most once for a sign: it holds one pointer, and a second call would make it
    // forget the first object.
    sign.lasting = &sign.object().MakeChild("Lasting");
    return *sign.lasting;
}

// Adds a prop that turns above the bearer's head.
template <BattleProp Prop>
void AddGift(CardSign& sign) {
    Object& gift = MakeLasting(sign);
    gift.place().setLocalPosition(Vector3::Up * 1.95f);
    // Brings each prop to a width of 0.45, whatever its own size. One that is 0.9 wide is scaled
    // by 0.5.
    gift.place().setLocalScale(Vector3::One * (0.45f / BattleProps::BoundsOf(Prop).size().x));
    gift.Add<Spinner>().speed = {0, 200, 0};
    BattleProps::Add(gift, Prop);
}

void AddIce(CardSign& sign) {
    const auto crystals = [](Model& m) {
        for (int i = 0; i < 11; ++i) {
            // Steps of 33 degrees spread 11 crystals almost evenly: the last stands at 330, which
            // leaves 30 to the first.
            const float degrees = 33.0f * i, height = .55f + .22f * Noise(i);
            // Each crystal leans outwards, from .3 at the ground to .62 at its tip, and 10 degrees
            // sideways.
            m.Rod(Around(degrees, .3f), Around(degrees + 10, .62f, height), .15f, 0, i % 2 ? 0xc8f4ff : 0x7fd4f5, 4);
        }
    };
    Show(MakeLasting(sign), Model::Shared("Signs/Ice", crystals), Finish::Glowing);
}

void AddDome(CardSign& sign) {
    const auto dome = [](Model& m) {
        m.grain = .45f;
        // Pairs of radius and height. The last radius of 0 closes the dome at the top.
        m.Lathe({{.75f, 0}, {.95f, .55f}, {.95f, 1.15f}, {.72f, 1.7f}, {.38f, 2.02f}, {0, 2.12f}},
                Paint(0xffc83c).withAlpha(.2f), 10);
    };
    Object& object = MakeLasting(sign);
    object.Add<Spinner>().speed = {0, 50, 0};
    // The mesh can't be called "Signs/Dome", since AddGlyphs uses that name for the shield of the
    // same sign.
    Show(object, Model::Shared("Signs/Bubble", dome), Finish::Light);
}

void AddArcs(CardSign& sign) {
    Object& sparks = Effects::Add(sign.object(), Effect::BeamSparks);
    sparks.place().Set(Vector3::Up, Quaternion::LookRotation(Vector3::Up, Vector3::Back));
}

void AddSlash(CardSign& sign) { Effects::Add(sign.object(), Effect::HitBody, 3).place().setLocalPosition(Vector3::Up); }

void AddDust(CardSign& sign) { Effects::Add(sign.object(), Effect::Dust, 0.5f); }

// ---- The jets of an airstrike ----

// Moves the jets across the field from behind the commander, and up at the end.
class Flyover : public Component {
public:
    void Enabled() override {
        // The start is remembered in world space, so the flight doesn't follow the bearer
        // afterwards.
        overhead_ = place().position() + Vector3::Up * 7;
        overhead_.x = 0;
        // The jets head for the other side of the field: from a negative z towards positive z,
        // otherwise the other way.
        place().setEulerAngles({0, overhead_.z < 0 ? 0.0f : 180.0f, 0});
        watch_.Begin(0);
        // Puts the jets in their place at once, so that no picture shows them where the sign
        // stands.
        LateStep();
    }

    void LateStep() override {
        constexpr float Speed = 34, Approach = 0.9f, Climb = 1.6f;
        const float time = watch_.elapsedTime() - Approach;
        // The time is negative during the approach. At -0.9 the jets are 30.6 m behind the start
        // and 1.3 m above their lowest height, at 0 they are right over it, and at 1 they are 34 m
        // ahead and 1.6 m higher. The square makes them sink before that point and climb after it.
        place().setPosition(overhead_ + place().forward() * (Speed * time) + Vector3::Up * (Climb * time * time));
    }

private:
    Vector3 overhead_;
    Framework::TimeWatch watch_;
};

// The nose points along z, the direction in which Flyover moves. The nozzle ends at -2.9, and
// AddJets places the trail just behind it.
void ModelJet(Model& m) {
    using namespace Palette;
    m.Hull({{-2.6f, .6f, .5f}, {-1, 1, .75f}, {1, .75f, .7f}, {2.3f, .4f, .38f, -.06f}, {3.3f, .03f, .03f, -.12f}},
           Steel);
    m.Hull({{.4f, .2f, .1f, .35f}, {1.1f, .46f, .44f, .38f}, {2, .16f, .08f, .2f}}, Glass);
    m.Rod({0, 0, -2.9f}, {0, 0, -2.5f}, .22f, .3f, Gunmetal);
    m.Mirror([&] {
        // The quarter turn lays the slabs flat as wing and tailplane; the fins below stay nearly
        // upright.
        m.At({}, {0, 0, -90}, [&] {
            m.Slab({{1, .3f}, {-1, 2}, {-1.65f, 2}, {-1.5f, .3f}}, .1f, Steel);
            m.Slab({{-1, 2}, {-1.45f, 2.6f}, {-1.75f, 2.6f}, {-1.65f, 2}}, .1f, Side);
            m.Slab({{-1.7f, .3f}, {-2.5f, 1.25f}, {-2.85f, 1.25f}, {-2.6f, .3f}}, .08f, Steel);
        });
        m.At({.3f, 0, 0}, {0, 0, -14},
             [&] { m.Slab({{-1.2f, .2f}, {-2.2f, 1.4f}, {-2.6f, 1.4f}, {-2.4f, .2f}}, .08f, Side); });
        m.Rod({1.2f, -.22f, -1.1f}, {1.2f, -.22f, .3f}, .14f, .09f, Olive);
    });
}

void AddJets(CardSign& sign) {
    // Replaces the value that Build has set before; fadeTime keeps its 1.3.
    sign.moment = 5;
    Object& flight = MakeLasting(sign);
    flight.Add<Flyover>();
    flight.Add<SideColor>();
    // The leader flies in front, and the other two 6 m behind, 6 m to either side and slightly
    // higher.
    for (const Vector3& position : {Vector3(0, 0, 0), Vector3(-6, .8f, -6), Vector3(6, .8f, -6)}) {
        Object& jet = flight.MakeChild("Jet");
        jet.place().setLocalPosition(position);
        Show(jet, Model::Shared("Signs/Jet", ModelJet), Finish::Solid, Renderer::Shadow::Moving);
        Effects::Add(jet, Effect::RocketTrail, 2).place().setLocalPosition({0, 0, -3});
    }
}

// ---- The signs ----

struct Row {
    const char* name;
    void (*glyph)(Model&, Paint); // none: the sign has no glyphs
    Paint paint;
    const char* sound;
    // Runs last in Build, on a sign whose default times are already set; null adds nothing.
    void (*extra)(CardSign&);
};

// clang-format off
constexpr Row Rows[] = {
    {"Heal",      AddCross,     0x3ee86a, "Hud/Heal",        nullptr},
    {"Medikit",   AddCross,     0x3ee86a, "Hud/Heal",        AddGift<BattleProp::MedicalKit>},
    {"Armour",    AddShield,    0x4cb4ff, "Hit/Shield",      nullptr},
    {"Ammo",      AddCartridge, 0xffd23c, "Reload/Belt",     AddGift<BattleProp::AmmoBox>},
    {"Explosive", AddBurst,     0xff8a1e, "Reload/Launcher", nullptr},
    {"Jam",       AddBan,       0xff3c30, "Reload/Empty",    nullptr},
    {"Frost",     AddFlake,     0xd8f8ff, "Hit/Splinter",    AddIce},
    {"Aim",       AddReticle,   0xffe25a, "Reload/Bolt",     nullptr},
    {"Haste",     AddChevrons,  0xffb02a, "Reload/Rifle",    nullptr},
    {"Dome",      AddShield,    0xffc83c, "Machine/Waking",  AddDome},
    {"Shock",     AddFlash,     0xfff04c, "Blast/Shock",     AddArcs},
    {"Poison",    AddDrop,      0xb44cf0, "Blast/Smoke",     nullptr},
    {"Stab",      nullptr,      0,        "Shot/Bash",       AddSlash},
    {"Arrival",   nullptr,      0,        "Step/Land",       AddDust},
    {"Jets",      nullptr,      0,        nullptr,           AddJets},
};
// clang-format on

// Many glyphs rise around the bearer at first, and then a few for as long as the sign lasts.
void AddGlyphs(Object& object, const Row& row) {
    Object& source = object.MakeChild("Glyphs");
    // Turns the z axis of the source upwards. Therefore the origin below lies 1 m above the
    // ground, and the third number of the area is its height.
    source.place().setLocalRotation(Quaternion::LookRotation(Vector3::Up, Vector3::Back));
    auto& glyphs = source.Add<ParticleSystem>();
    glyphs.shapes = {Model::Shared(std::string("Signs/") + row.name, [&](Model& m) {
        m.shade = m.grain = 0;
        row.glyph(m, row.paint);
    })};
    glyphs.setMaterial(MaterialOf(Finish::Glowing));
    glyphs.facing = ParticleSystem::Facing::Camera;
    glyphs.loops = true;
    glyphs.opening = 7;
    // With a life of about 1 s, some three glyphs are in the air once the opening ones are gone.
    glyphs.rate = 3;
    glyphs.lifeTime = {.8f, 1.2f};
    glyphs.origin = {0, 0, 1};
    glyphs.area = {1.1f, 1.1f, .9f};
    glyphs.angle = 10;
    glyphs.speed = {.6f, 1.3f};
    glyphs.size = {.24f, .36f};
    // A glyph grows during the first fifth of its life, keeps its size up to three quarters, and
    // then shrinks to nothing.
    glyphs.sizeOverLife = {{0, .2f, 6, 6}, {.2f, 1}, {.75f, 1}, {1, 0, -6, -6}};
    glyphs.rotation = {-12, 12};
}

void Build(Object& object, const Row& row) {
    auto& sign = object.Add<CardSign>();
    sign.moment = sign.fadeTime = 1.3f;
    if (row.glyph) AddGlyphs(object, row);
    if (row.sound) Arsenal::AddNoise(object, row.sound);
    if (row.extra) row.extra(sign);
}

} // namespace

bool Signs::Has(std::string_view name) {
    // Compares the characters, since one side is a string_view. The case of letters counts.
    return std::ranges::any_of(Rows, [name](const Row& row) { return row.name == name; });
}

std::string Signs::TemplateOf(std::string_view name) { return "Cards/Signs/" + std::string(name); }

void Signs::Register() {
    // The function may keep a reference to the row because Rows is a constant that lasts as long
    // as the program. A local table would need a copy.
    for (const Row& row : Rows) RegisterTemplate(TemplateOf(row.name), [&row](Object& object) { Build(object, row); });
}

} // namespace Olvex::Content
