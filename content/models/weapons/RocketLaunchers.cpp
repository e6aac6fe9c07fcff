// The models of rocket launchers, which lie on the shoulder. If the rocket is visible, it is the weapon's magazine.
#include "content/models/weapons/Gunsmith.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Liveries;
using Game::WeaponNames;

namespace {

// The centre line of the barrels, .13 above the origin. The shared grip, the muzzle and the shell
// port in DraftRocketLauncher are all set relative to the same origin, so moving this line moves
// the barrels away from the grip.
constexpr Vector3 Axis(0, .13f, 0);

// Profile points are {radius, z} around Axis, so z is the same here as in the measures of the
// draft.
void AddBarrel(Model& m, const std::vector<Vector2>& profile, Paint paint) { AddTurned(m, Axis, profile, paint, 8); }
void AddRing(Model& m, float from, float to, float radius, Paint paint) {
    AddBarrel(m, {{radius, from}, {radius, to}}, paint);
}
// A dark disc that makes a tube look open. Callers put it at the very end of the barrel with a
// radius smaller than the rim, such as .07 within the pipe's .085, so that the rim stays visible.
void AddMouth(Model& m, float z, float radius) { AddDisc(m, Axis + Vector3(0, 0, z), radius, Hollow, 8); }

void AddFinder(Model& m, const Vector3& center, const Vector3& size, Paint paint) {
    m.Block(center, size, paint);
    // The lens lies on the front face of the box. Its diameter is 76% of the shorter side, so it
    // cannot reach over the edge: for the RPG's box, .045 wide, the radius is about .017.
    AddDisc(m, center + Vector3(0, 0, size.z / 2), std::min(size.x, size.y) * .38f, Amber);
}

void AddRpg(WeaponDraft& draft) {
    Model& m = draft.body;
    AddBarrel(m, {{.088f, -.6f}, {.042f, -.45f}, {.042f, .44f}}, Gunmetal);
    AddBarrel(m, {{.05f, -.32f}, {.064f, -.28f}, {.06f, .1f}}, Wood);
    AddFinder(m, {-.04f, .2f, .14f}, {.045f, .06f, .1f}, Rubber);
    // The rocket goes into the magazine, a mesh of its own, and begins at z .44, just where the
    // launch tube ends. The hazard band after it needs its radius of .089 to show over the
    // warhead's .086.
    AddBarrel(draft.magazine, {{.03f, .44f}, {.086f, .56f}, {.086f, .62f}, {.014f, .82f}}, Olive);
    AddRing(draft.magazine, .575f, .605f, .089f, Hazard);
}

void AddPipe(WeaponDraft& draft) {
    Model& m = draft.body;
    AddBarrel(m, {{.09f, -.66f}, {.06f, -.58f}, {.06f, .56f}, {.085f, .64f}}, Olive);
    AddMouth(m, .64f, .07f);
    for (const float z : {-.36f, .44f}) AddRing(m, z, z + .04f, .066f, Hazard);
    m.Block({-.06f, .17f, .32f}, {.3f, .28f, .018f}, Olive(.78f));
    // The plate is .018 thick around z .32, so its front is at .329; the glass at .33 lies just
    // before it instead of being buried.
    AddDisc(m, {-.14f, .23f, .33f}, .05f, Glass, 4);
    m.Slab({{-.1f, .09f}, {-.24f, .09f}, {-.25f, -.04f}, {-.2f, .04f}, {-.13f, .04f}}, .04f, Wood);
}

void AddCanister(WeaponDraft& draft) {
    Model& m = draft.body;
    AddRing(m, -.42f, .42f, .072f, Tan);
    AddBarrel(m, {{.095f, -.52f}, {.105f, -.44f}, {.075f, -.38f}}, Rubber);
    AddBarrel(m, {{.075f, .36f}, {.105f, .41f}, {.095f, .49f}}, Rubber);
    AddMouth(m, .49f, .07f);
    AddRing(m, .22f, .27f, .075f, Rescue.furniture);
    m.Block({0, .212f, -.04f}, {.04f, .03f, .3f}, Gunmetal);
    m.Slab(Patch({.16f, .24f}, {.02f, .1f}, -.02f), .04f, Gunmetal);
}

void AddShark(WeaponDraft& draft) {
    Model& m = draft.body;
    constexpr Paint Hide = 0x6d8494;
    // Each entry is {z, width, height, height of the centre}. The last one spans .045 to .235 in
    // y, which is where the two jaws begin.
    m.Hull({{-.5f, .07f, .08f, .13f}, {-.1f, .15f, .16f, .13f}, {.3f, .17f, .19f, .14f}}, Hide);
    m.Slab({{.28f, .13f}, {.28f, .235f}, {.5f, .235f}, {.64f, .2f}}, .16f, Hide, .02f);
    m.Slab({{.28f, .12f}, {.56f, .045f}, {.48f, .02f}, {.28f, .045f}}, .14f, Ivory(.9f));
    m.Slab({{-.1f, .2f}, {-.12f, .35f}, {.1f, .21f}}, .024f, Hide(.8f));
    m.Slab({{-.44f, .13f}, {-.62f, .3f}, {-.56f, .13f}, {-.6f, .01f}}, .024f, Hide(.8f));
    for (const float z : {.38f, .45f, .52f}) {
        // Follows the lower edge of the upper jaw, which climbs from .13 at z .28 to .2 at z .64,
        // a slope of about .195. The extra .004 sinks the roots of the teeth into the jaw. At z
        // .38 the gum is at .1535 and the tooth's tip at .1075. If the jaw's outline changes, this
        // line has to follow.
        const float gum = .134f + (z - .28f) * .195f;
        AddMark(m, {{z - .028f, gum}, {z + .028f, gum + .01f}, {z + .004f, gum - .046f}}, .13f, Ivory);
    }
    AddMark(m, {{.36f, .2f}, {.42f, .195f}, {.37f, .178f}}, .16f, Hazard);
    // The hull is between .162 and .166 wide along the gills, so a width of .167 keeps them just
    // outside the skin.
    for (const float z : {.14f, .18f, .22f}) AddMark(m, Patch({z, .14f}, {.012f, .07f}, -.015f), .167f, Hollow);
    AddBarrel(draft.magazine, {{.04f, .3f}, {.042f, .46f}, {.008f, .57f}}, Rescue.furniture);
}

void AddTriple(WeaponDraft& draft) {
    Model& m = draft.body;
    // The tubes end at z .48, where the rockets in the magazine begin, and every tube adds its own
    // muzzle at .5. The rockets share one mesh, so they can only be shown or hidden together. The
    // single muzzle that DraftRocketLauncher sets lies on Axis, between the tubes.
    for (const Vector2& at : {Vector2(0, .21f), {-.05f, .125f}, {.05f, .125f}}) {
        AddTube(m, {at.x, at.y, -.48f}, .96f, .052f, Slate);
        AddTurned(draft.magazine, {at.x, at.y, .48f}, {{.04f, 0}, {.036f, .05f}, {0, .13f}}, Hazard);
        draft.measures.muzzles.push_back({at.x, at.y, .5f});
    }
    // The clamps reach from .052 to .272 in y and .11 to each side, enough to enclose all three
    // tubes.
    for (const float z : {-.42f, .28f}) {
        m.Hull({{z, .22f, .22f, .162f}, {z + .13f, .22f, .22f, .162f}}, Forest.furniture);
    }
    AddFinder(m, {-.11f, .23f, .14f}, {.06f, .06f, .12f}, Rubber);
}

void AddGuided(WeaponDraft& draft) {
    Model& m = draft.body;
    AddRing(m, -.5f, .5f, .076f, Olive(.85f));
    AddBarrel(m, {{.08f, -.62f}, {.125f, -.57f}, {.125f, -.46f}}, Coal);
    AddBarrel(m, {{.08f, .4f}, {.125f, .47f}, {.115f, .6f}}, Coal);
    AddMouth(m, .6f, .085f);
    AddRing(m, .3f, .33f, .079f, Hazard);
    m.Block({-.07f, .2f, .16f}, {.2f, .17f, .17f}, Tan, .02f);
    // The box ends at .16 + .17 / 2 = .245, so this lens is flush with its front.
    AddDisc(m, {-.115f, .22f, .245f}, .042f, Amber);
    m.Rod({.02f, .27f, .11f}, {.02f, .42f, .06f}, .007f, .004f, Rubber, 3);
}

void AddEmitter(WeaponDraft& draft) {
    Model& m = draft.body;
    m.Hull({{-.52f, .1f, .11f, .13f}, {-.4f, .16f, .19f, .14f}, {.16f, .16f, .19f, .14f}, {.26f, .11f, .12f, .13f}},
           Arctic.furniture);
    AddTube(m, Axis, .56f, .034f, Violet);
    for (const float z : {.3f, .4f}) AddTube(m, Axis + Vector3(0, 0, z), .04f, .072f, Coal);
    // AroundBarrel turns things around the z axis of the current frame. Without moving the frame
    // to Axis first, the three prongs would circle the grip instead of the barrel. Inside, the
    // second coordinate of the outline is the distance from the barrel's centre.
    m.At(Axis, {}, [&] {
        AroundBarrel(m, 3, [&] {
            m.Slab({{.2f, .06f}, {.24f, .115f}, {.56f, .1f}, {.72f, .04f}, {.5f, .065f}}, .04f, Arctic.furniture(.9f));
        });
    });
    for (const float z : {-.3f, -.22f, -.14f}) AddMark(m, Patch({z, .14f}, {.04f, .07f}, .03f), .16f, Violet);
    AddTube(draft.magazine, {0, .245f, -.1f}, .2f, .034f, Violet);
}

// The length becomes the z of the muzzle, so it has to be kept in step with the shape: AddPipe
// puts its mouth at .64, and its row says .64. The emitter's .66 lies a little behind the tips of
// its prongs at .72.
constexpr struct {
    WeaponNames id;
    void (*add)(WeaponDraft&);
    float length; // from the grip to the mouth
} Launchers[] = {
    {WeaponNames::RPG, AddRpg, .56f},
    {WeaponNames::RLauncher, AddPipe, .64f},
    {WeaponNames::ATWRocketLauncher, AddCanister, .49f},
    {WeaponNames::Jaw, AddShark, .56f},
    {WeaponNames::Cerberus, AddTriple, .5f},
    {WeaponNames::Javelin, AddGuided, .6f},
    {WeaponNames::Lazooka, AddEmitter, .66f},
};

} // namespace

// Returns false for an id that is not a launcher and leaves the draft untouched, so that the
// caller can try another kind or report the id. What all launchers share is added after the row's
// own function, so hold, foreGrip, muzzle and shellPort set in there would be overwritten.
bool DraftRocketLauncher(WeaponDraft& draft, WeaponNames id) {
    const auto* launcher = FindRow(Launchers, id);
    if (!launcher) return false;
    launcher->add(draft);
    // Raised by .015, the top of the grip is at .075 and reaches into the RPG's wooden sleeve,
    // whose underside is at about .07.
    draft.body.At({0, .015f, 0}, {}, [&] { AddPistolGrip(draft.body, Rubber, Gunmetal); });
    draft.body.Slab(Patch({.21f, .025f}, {.044f, .14f}, .014f), .038f, Rubber);
    draft.measures.hold = WeaponModel::Hold::Launcher;
    // Matches the front handle modelled above at z .21; move both together.
    draft.measures.foreGrip = {-.01f, .01f, .21f};
    draft.measures.muzzle = Axis + Vector3(0, 0, launcher->length);
    draft.measures.shellPort = Axis + Vector3(0, 0, -.55f);
    return true;
}

} // namespace Olvex::Content
