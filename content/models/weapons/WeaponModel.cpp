/*
 * Turns a weapon's id into finished meshes and measures, and places them in the scene. Of lets the
 * draft functions fill a WeaponDraft, Complete builds its models into meshes, and the result is
 * kept, so each weapon is drafted once. Most weapons of units are passed on to the commander's
 * weapon they look like; the rest have drafts of their own. Make then hangs the meshes under a
 * parent object, and for a bow it adds a string that follows its nock.
 */
#include "content/models/weapons/WeaponModel.h"

#include "content/catalogue/Table.h"
#include "content/models/Materials.h"
#include "content/models/weapons/Gunsmith.h"
#include "engine/picture/renderers/LineRenderer.h"

using namespace Engine;

namespace Olvex::Content {

using Game::WeaponNames;

namespace {

// Most weapons of units look like one of the commanders' weapons.
constexpr struct {
    UnitWeapon id;
    WeaponNames same;
} Issued[] = {
    {UnitWeapon::Rifle, WeaponNames::Ak47},
    {UnitWeapon::Carbine, WeaponNames::M4},
    {UnitWeapon::Smg, WeaponNames::MP7},
    {UnitWeapon::MachineGun, WeaponNames::M240},
    {UnitWeapon::Minigun, WeaponNames::Heavy},
    {UnitWeapon::SniperRifle, WeaponNames::M24},
    {UnitWeapon::BeamRifle, WeaponNames::DragonFly},
    {UnitWeapon::Shotgun, WeaponNames::W97},
    {UnitWeapon::DrumShotgun, WeaponNames::Marshall},
    {UnitWeapon::Grenade, WeaponNames::Grenade},
    {UnitWeapon::GrenadeLauncher, WeaponNames::M320},
    {UnitWeapon::Rpg, WeaponNames::RPG},
    {UnitWeapon::GuidedLauncher, WeaponNames::Javelin},
    {UnitWeapon::Revolver, WeaponNames::Rovelver},
};

// Consulted only when Issued has no row for the id, so a weapon listed in both would take the
// commander's look.
constexpr struct {
    UnitWeapon id;
    void (*draft)(WeaponDraft&);
} Special[] = {
    {UnitWeapon::Bow, DraftBow},
    {UnitWeapon::FlameThrower, DraftFlameThrower},
    {UnitWeapon::Shield, DraftShield},
    {UnitWeapon::Charge, DraftCharge},
};

// Bends a bow's string: its middle follows the nock.
class BowString : public Component {
public:
    Ref<LineRenderer> line;
    Ref<Object> nock;

    // Point 1 is the middle of the three that AddString sets; the ends stay at the limbs' tips.
    // The nock and the line are both children of the bow, so the nock's local position fits as a
    // point only while the String object itself is not moved.
    void LateStep() override { line->setPoint(1, nock->place().localPosition()); }
};

// The nock starts at rest, the same point as the middle of the line, so the string is undrawn
// until something moves the nock.
void AddString(Object& bow, const Vector3& rest) {
    Object& nock = bow.MakeChild("L1");
    nock.place().setLocalPosition(rest);
    auto& line = bow.MakeChild("String").Add<LineRenderer>();
    line.setPoints(std::array{BowTip, rest, Vector3(0, -BowTip.y, BowTip.z)});
    line.startWidth = line.endWidth = 0.012f;
    line.startColor = line.endColor = Liveries::Ivory;
    line.setMaterial(MaterialOf(Finish::Glowing));
    // Both references have to be filled in here, because LateStep uses them without a check.
    line.object().Add<BowString>([&](BowString& string) {
        string.line = &line;
        string.nock = &nock;
    });
}

// A part without triangles becomes an empty Ref instead of an empty mesh, and Make relies on that
// to leave out the magazine or the barrels. The measures are copied first and the meshes are then
// set on the copy.
WeaponModel Complete(const WeaponDraft& draft) {
    const auto build = [](const Model& model) { return model.triangleCount() > 0 ? model.Build() : Ref<Mesh>(); };
    WeaponModel model = draft.measures;
    model.body = build(draft.body);
    model.magazine = build(draft.magazine);
    model.barrels = build(draft.barrels);
    return model;
}

} // namespace

std::vector<WeaponNames> WeaponModel::Ids() {
    std::vector<WeaponNames> ids;
    for (const Table::Row& row : Table("Weapons")) ids.push_back(WeaponNames{row.Get<uint8_t>("Id")});
    return ids;
}

// The drafts are tried in turn, and the first that knows the id ends the search. An unknown id
// throws before anything is stored. References stay valid as more weapons are added, since a
// std::map does not move its elements.
const WeaponModel& WeaponModel::Of(WeaponNames id) {
    static std::map<WeaponNames, WeaponModel> made;
    if (const auto found = made.find(id); found != made.end()) return found->second;
    WeaponDraft draft;
    const bool known =
        DraftLongGun(draft, id) || DraftHandgun(draft, id) || DraftGrenade(draft, id) || DraftRocketLauncher(draft, id);
    if (!known) ThrowUnknown("weapon", id);
    return made[id] = Complete(draft);
}

const WeaponModel& WeaponModel::Of(UnitWeapon id) {
    // An issued weapon shares the commander's model itself: Rifle and Ak47 return the same object,
    // and no second set of meshes is built.
    if (const auto* issued = FindRow(Issued, id)) return Of(issued->same);
    static std::map<UnitWeapon, WeaponModel> made;
    if (const auto found = made.find(id); found != made.end()) return found->second;
    WeaponDraft draft;
    NeedRow(Special, id, "unit weapon").draft(draft);
    return made[id] = Complete(draft);
}

// The body is shown in any case, the other parts only if they have a mesh. Magazine, barrels and
// string are children of the body's object, so they move along with it.
Object& WeaponModel::Make(Object& parent) const {
    const auto show = [](Object& object, const Ref<Mesh>& mesh) -> Object& {
        return Show(object, mesh, Finish::Solid, Renderer::Shadow::Moving).object();
    };
    Object& model = show(parent.MakeChild("Model"), body);
    if (magazine) show(model.MakeChild("Magazine"), magazine);
    // The barrels' mesh is moved to the muzzle, so a draft has to model them around that point and
    // not around the grip.
    if (barrels) show(model.MakeChild("Barrels"), barrels).place().setLocalPosition(muzzle);
    if (hold == Hold::Bow) AddString(model, foreGrip);
    return model;
}

// Outlines are {z, y}: the grip leans back, from a top between -.022 and .04 to a foot between
// -.058 and .01, and the guard curves up in front of it to z .09. The top is at y .06, so a body
// has to reach down at least that far to meet it.
void AddPistolGrip(Model& model, Paint grip, Paint guard) {
    model.Slab({{-.022f, .06f}, {.04f, .06f}, {.01f, -.07f}, {-.058f, -.06f}}, .042f, grip);
    model.Slab({{.02f, -.012f}, {.078f, -.008f}, {.09f, .05f}, {.068f, .004f}}, .016f, guard);
}

} // namespace Olvex::Content
