/*
 * Registers two templates for each row of the weapons table, one for battle and one for the menu.
 * The two build functions serve all rows: each learns from the name of its scene which weapon to
 * build, and gets the row, id and model from that. For battle, the row's type and action choose an
 * entry in a table of builders, whose function makes the weapon with its slots and parts; shake,
 * magazine and sounds are then added to the result. For the menu, the bare model is scaled, turned
 * and placed above a crate.
 */
#include "content/battle/weapons/CommanderWeapons.h"

#include "content/arsenal/Noise.h"
#include "content/battle/weapons/Guns.h"
#include "content/battle/weapons/Scope.h"
#include "content/catalogue/Table.h"
#include "content/models/Materials.h"
#include "content/models/machines/BattleProps.h"
#include "content/sounds/Sounds.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Mesh.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/presentation/audio/UserVolume.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/weapons/WeaponKinds.h"
#include "game/battle/actors/weapons/aids/MovingParts.h"
#include "game/battle/flow/BattleManager.h"
#include "game/widgets/icons/PreviewParams.h"

namespace Olvex::Content {

using namespace Engine;

using Game::GameWeapon;
using Game::WeaponNames;

namespace {

constexpr std::string_view GameFolder = "Weapons/Game/";
constexpr std::string_view MenuFolder = "Weapons/Menu/";
constexpr float LastFuse = 0.6f; // the fuse time at the last level, as a share of that at the first

// In the menu all weapons are scaled to about the same size, and shown above a crate. In metres and degrees.
constexpr float LengthInMenu = 1.4f, HeightInMenu = 0.5f;
constexpr Vector3 TurnInMenu{-20, -115, 0};
constexpr float BoxInMenu = 0.8f; // the crate's scale
constexpr float MiddleInMenu = 0.88f;
constexpr float ViewInMenu = 2.6f, ViewMiddle = 0.51f; // the height that the preview shows, and its centre

// What the builders need to know about a weapon.
struct Draft {
    Object& object;
    // Refers to the static table behind Rows(), so it stays valid after BeginDraft has returned.
    const Table::Row& row;
    WeaponNames id;
    const WeaponModel& model;
};

const Table& Rows() {
    static const Table table("Weapons");
    return table;
}

// The scene in which a template is built has the template's name.
Draft BeginDraft(std::string_view folder) {
    Object& object = Object::Make();
    // Cuts off the folder: "Weapons/Game/" has 13 characters, so the name starts at the
    // fourteenth. The folder passed in must therefore be the one under which the template was
    // registered.
    object.name = object.scene().name().substr(folder.size());
    const auto nameOf = [](const Table::Row& row) { return row.Get<std::string>("Name"); };
    // The templates are registered from these same rows, so the name is found. If two rows shared
    // a name, the first would count.
    const Table::Row& row = *std::ranges::find(Rows(), object.name, nameOf);
    const auto id = static_cast<WeaponNames>(row.Get<uint8_t>("Id"));
    return {object, row, id, WeaponModel::Of(id)};
}

// ---- Magazines ----

void BuildDroppedMagazine(const Ref<Mesh>& mesh) {
    Object& object = Object::Make("Magazine");
    object.setLayer(Game::Layer::Weapons);
    Show(object, mesh);
    auto& box = object.Add<BoxCollider>();
    box.setCenter(mesh->bounds().center);
    box.setSize(mesh->bounds().size());
    // Keeps a fast fall from carrying the box through thin ground between two physics steps.
    object.Add<Body>().setDetection(Detection::Continuous);
    Arsenal::AddKnock(object, "Hit/Casing");
    object.Add<Framework::CacheLifeTime>().lifeTime = 4;
}

void AddMagazine(const Draft& draft) {
    auto& magazine = draft.object.Add<Game::WeaponReloadMagazine>();
    // This child belongs to the model, so the builder that calls Guns::Make has to run before this
    // function.
    magazine.clipRenderer = &draft.object.FindPath("Model/Magazine")->Need<Renderer>();
    magazine.delayRender = 0.9f;
    magazine.disableOnShoot = draft.model.hold == WeaponModel::Hold::Launcher; // the magazine is the rocket itself
    // A launcher's rocket flies away when it is fired, so there is no empty magazine to drop and
    // clipPrefab stays unset.
    if (!magazine.disableOnShoot) {
        magazine.clipPrefab = &Templates::Make([&] { BuildDroppedMagazine(draft.model.magazine); });
    }
}

// ---- Changing weapons ----

// Plays a sound when a commander changes to this weapon, but not for the one that he has at the start.
class SwitchSound : public Component {
public:
    // Relies on the item that Guns::Make adds along with the weapon.
    void Created() override { object().Need<Framework::Weapons::WeaponItem>().equipped.Add(this, &SwitchSound::Play); }

private:
    void Play(Framework::Managers::InventoryItem&) {
        // The weapon at the start is told apart by time alone: whatever is equipped while the
        // battle is not enabled stays silent.
        if (!Game::BattleManager::battleEnable) return;
        Framework::PlayOneShot(Find<SoundSource>(), Sounds::Of("Reload/Switch"), Framework::SoundCategory::FX);
    }
};

// ---- The builders ----

template <class Kind = GameWeapon, Effect shells = Effect::Shells>
GameWeapon& MakeFirearm(const Draft& draft) {
    // One function serves rifles, SMGs, LMGs and handguns. Kind and shells differ from their
    // defaults just for the minigun and for the shotgun without a pump.
    auto& weapon = Guns::Make<Kind>(draft.object, draft.model);
    Guns::AddBullets(weapon);
    Guns::AddFirearmParts(weapon, draft.model, shells);
    return weapon;
}

GameWeapon& MakeBeamRifle(const Draft& draft) {
    // The beam's template brings its own sparks, so this rifle gets neither a muzzle flash nor
    // cartridge cases.
    auto& weapon = Guns::Make(draft.object, draft.model);
    Guns::AddRay(weapon, Round::ElectricBeam);
    return weapon;
}

GameWeapon& MakePumpGun(const Draft& draft) {
    auto& weapon = Guns::Make<Game::ShotgunGameWeapon>(draft.object, draft.model);
    Guns::AddBullets(weapon);
    // Takes the place of AddFirearmParts, since it adds a flash and shells of its own. With both,
    // the gun would have each twice.
    Guns::AddPumpParts(weapon, draft.model);
    return weapon;
}

GameWeapon& MakeSniperRifle(const Draft& draft) {
    auto& weapon = Guns::Make(draft.object, draft.model);
    // AddRay leaves this value alone, so the single shot for each pull of the trigger is set here.
    Guns::AddRay(weapon, Round::SniperLine).automatic = 1;
    Guns::AddFirearmParts(weapon, draft.model);
    Guns::AddLaser(weapon);
    weapon.scope = ScopePicture();
    return weapon;
}

GameWeapon& MakeGrenade(const Draft& draft) {
    auto& weapon = Guns::Make<Game::GrenadeWeapon>(draft.object, draft.model);
    Guns::AddGrenades(weapon, Rounds::GrenadeOf(draft.id));
    Guns::AddThrow(weapon);
    Guns::AddArc(weapon);
    const auto fuse = draft.row.Get<float>("Fuse");
    // The smaller value comes first, though it belongs to the last level: a Fuse of 5 gives {3,
    // 5}.
    weapon.fuseTime = {LastFuse * fuse, fuse};
    return weapon;
}

// Kind and round are template arguments, so that each pair becomes a plain function whose address
// fits into Builders.
template <class Kind, Round round>
GameWeapon& MakeLobber(const Draft& draft) {
    auto& weapon = Guns::Make<Kind>(draft.object, draft.model);
    Guns::AddGrenades(weapon, Rounds::TemplateOf(round));
    Guns::AddLauncherParts(weapon, draft.model);
    Guns::AddArc(weapon);
    weapon.aimOffsetFactor = Guns::LobAim;
    return weapon;
}

// A weapon that fires in an arc marks the place of impact. One that fires straight has a laser sight.
template <class Kind, Round round>
GameWeapon& MakeLauncher(const Draft& draft) {
    auto& weapon = Guns::Make<Kind>(draft.object, draft.model);
    Guns::AddRockets(weapon, round);
    Guns::AddLauncherParts(weapon, draft.model);
    // Round::Rocket alone counts as flying straight. Another round that does so has to be added to
    // this test, or it gets the marker for the place of impact.
    round == Round::Rocket ? Guns::AddLaser(weapon) : Guns::AddRocketSight(weapon);
    return weapon;
}

// Leads from the catalogue's columns "Type" and "Action" to the function that builds such a
// weapon.
struct Builder {
    std::string_view type;
    std::string_view action;
    float shake; // of the camera; 1 is a rifle's
    GameWeapon& (*make)(const Draft&);
};

// clang-format off
constexpr Builder Builders[] = {
    {"AssaultRifle",    "",         1,    MakeFirearm},
    {"AssaultRifle",    "Beam",     0.5f, MakeBeamRifle},
    {"SMG",             "",         0.7f, MakeFirearm},
    {"LMG",             "",         1.2f, MakeFirearm},
    {"Minigun",         "",         0.8f, MakeFirearm<Game::DelayedGameWeapon>},
    {"Handgun",         "",         1.5f, MakeFirearm},
    {"Handgun",         "Revolver", 1.5f, MakeFirearm}, // only its sound differs
    {"SniperRifle",     "",         4,    MakeSniperRifle},
    {"Shotgun",         "",         3.5f, MakeFirearm<Game::ShotgunGameWeapon, Effect::ShotgunShells>},
    {"Shotgun",         "Pump",     4,    MakePumpGun},
    {"Grenade",         "",         0,    MakeGrenade},
    {"GrenadeLauncher", "",         3,    MakeLobber<GameWeapon, Round::LauncherGrenade>},
    {"GrenadeLauncher", "Triple",   4,    MakeLobber<Game::TitanTriple, Round::Bomblet>},
    {"RocketLauncher",  "",         5,    MakeLauncher<Game::RpgWeapon, Round::Rocket>},
    {"RocketLauncher",  "TwoStage", 4,    MakeLauncher<Game::CerberusWeapon, Round::TwoStageRocket>},
    {"RocketLauncher",  "Guided",   4,    MakeLauncher<Game::JavelinWeapon, Round::GuidedMissile>},
};
// clang-format on

const Builder& BuilderOf(const Table::Row& row) {
    // A row without an action counts as having an empty one, which selects the plain builder of
    // its type.
    const std::string action = row.Find<std::string>("Action").value_or("");
    for (const Builder& builder : Builders) {
        if (builder.type == row.Get<std::string>("Type") && builder.action == action) return builder;
    }
    // Type and action must both match. An SMG with the action "Pump" ends here instead of being
    // built as a plain SMG.
    row.Refuse("Action", "no weapon of this type works so");
}

void BuildForBattle() {
    const Draft draft = BeginDraft(GameFolder);
    // The beam rifle shares its type with other rifles, so its sound is chosen further down by
    // comparing this entry's function. A second function for beam weapons would have to join that
    // comparison.
    const Builder& builder = BuilderOf(draft.row);
    GameWeapon& weapon = builder.make(draft);
    // Grenades have a shake of 0 and get no shaking at all.
    if (builder.shake > 0) Arsenal::AddShake(weapon, builder.shake);
    if (draft.model.magazine) AddMagazine(draft);
    (builder.make == MakeBeamRifle ? Sounds::Of(UnitWeapon::BeamRifle) : Sounds::Of(draft.id)).AddTo(draft.object);
    draft.object.Add<SwitchSound>();
}

// The weapon turns about its middle with its muzzle raised, and fills the space between the menu's panels.
void BuildForMenu() {
    const Draft draft = BeginDraft(MenuFolder);
    // Works on a copy that also takes in the magazine and the muzzle, so that the scale and the
    // centre are those of the whole weapon.
    Box bounds = draft.model.body->bounds();
    if (draft.model.magazine) bounds.Encapsulate(draft.model.magazine->bounds());
    bounds.Encapsulate(draft.model.muzzle);

    const Vector3 size = bounds.size();
    // The tighter of the two limits wins. A weapon 0.7 long and 0.2 high gets min(2, 2.5) = 2; one
    // 0.2 long and 0.2 high gets min(7, 2.5) = 2.5, so that it doesn't become too tall.
    const float scale = std::min(LengthInMenu / std::hypot(size.x, size.z), HeightInMenu / size.y);
    const Quaternion turn = Quaternion::Euler(TurnInMenu);
    Place& weapon = draft.model.Make(draft.object).place();
    weapon.setLocalRotation(turn);
    weapon.setLocalScale(Vector3::One * scale);
    // Scaling and turning go about the model's origin, which moves its centre away. With the
    // centre at (0, 0, 0.5) and a scale of 2 it ends up 1 from the origin, and the second term
    // takes back just that, turned likewise. The centre then lies at the height of 0.88.
    weapon.setLocalPosition(Vector3::Up * MiddleInMenu + turn * -bounds.center * scale);
    BattleProps::Add(draft.object, BattleProp::AmmoBox).place().setLocalScale(Vector3::One * BoxInMenu);

    auto& view = draft.object.Add<Game::PreviewParams>();
    // Around the centre of 0.51 this shows the heights from -0.79 to 1.81.
    view.size = ViewInMenu;
    view.offsetY = ViewMiddle;
}

} // namespace

void RegisterCommanderWeapons() {
    for (const Table::Row& row : Rows()) {
        // All rows share the same two functions, and the template's name is all that tells them
        // apart. It must stay the folder followed by the row's name.
        Templates::Register(std::string(GameFolder) + row.Get<std::string>("Name"), BuildForBattle);
        Templates::Register(std::string(MenuFolder) + row.Get<std::string>("Name"), BuildForMenu);
    }
}

} // namespace Olvex::Content
