/*
 * Sets up a survival mission on the village map, seen from above, with an automatic gun near the
 * player's first cover and boxes that drop when a key is pressed. The game mode comes first, then
 * the map, and then the extras that are hung on the map's managers or placed beside it. Small
 * components do the rest frame by frame: one compares the cameras with
 * BattleManager::battleEnable, one starts and stops the gun, and one reads the keys.
 */
#include "content/Templates.h"
#include "content/arsenal/WeaponParts.h"
#include "content/battle/maps/Maps.h"
#include "content/battle/units/Medkit.h"
#include "content/battle/weapons/Guns.h"
#include "content/hud/BattleHud.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/effects/Lines.h"
#include "content/showroom/stands/tools/Stands.h"
#include "content/sounds/Sounds.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Random.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/cameras/IsometricPlayerCamera.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/props/DropBox.h"
#include "game/battle/actors/weapons/aids/WeaponTargetPicker.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/presentation/materials/MaterialSwaps.h"
#include "game/presentation/weapons/WeaponEffects.h"

using namespace Engine;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

// ---- The view ----

CameraMode* AddMode(Object& camera, float distance, float ahead, float lookAngle = 48) {
    auto& mode = camera.Add<CameraMode>();
    mode.fov = 45;
    mode.lookAngle = lookAngle;
    // Both zooms get the same distance, so a mode has a single distance whichever of the two is
    // used.
    mode.zoomIn = mode.zoomOut = distance;
    mode.customOffset = {0, 0, ahead};
    return &mode;
}

// Switches to the camera above the player during the battle. The one at his shoulder goes on unseen, since it also
// reads the player's gestures.
class TakesOver : public Component {
public:
    Ref<Camera> shoulder, above;

    void FrameStep() override {
        // The shoulder camera should be on exactly while the battle is off, so differing values
        // mean that there is nothing to do. When a battle starts, both are true: the shoulder
        // camera goes off, the one above goes on, and the next frame returns here. The end of the
        // battle, with both false, switches back in the same way.
        if (shoulder->enabled() != BattleManager::battleEnable) return;
        shoulder->setEnabled(!BattleManager::battleEnable);
        above->object().setActive(BattleManager::battleEnable);
    }
};

void AddView(const BuiltMap& map) {
    Object& object = Object::Make("View from above");
    // Stays off until TakesOver activates it, so that the shoulder camera has the picture to
    // itself before the battle.
    object.setActive(false);
    object.setTag("MainCamera");
    object.place().setPosition({0, 12, -20});
    auto& camera = object.Add<Camera>();
    camera.far = map.camera.far;

    auto& view = object.Add<IsometricPlayerCamera>();
    object.Add<Framework::IsometricCameraMotion>();
    view.target = &map.managers; // until the player has been made
    view.lookAngle = 48;
    view.zoomIn = view.zoomOut = 20;
    view.run = AddMode(object, 17, 3);
    view.vault = AddMode(object, 14, 2);
    CameraMode* behindWall = AddMode(object, 20, 6);
    CameraMode* aiming = AddMode(object, 22, 9, 42);
    // Both kinds of cover share these four entries: two for staying behind the wall and two for
    // aiming. Aiming looks from farther off (22 instead of 20), farther ahead (9 instead of 6) and
    // at an angle of 42 instead of 48.
    view.hiCover = view.loCover = {behindWall, behindWall, aiming, aiming};

    // Sits on the managers and not on the view's own object, because that object starts inactive
    // and is switched by this very component.
    auto& change = map.managers.Add<TakesOver>();
    change.shoulder = &map.camera;
    change.above = &camera;
}

// ---- The gun ----

// Fires as long as it has a target.
class Sentry : public Component {
public:
    void FrameStep() override {
        auto& gun = object().Need<GameWeapon>();
        const bool sees = gun.target && BattleManager::battleEnable;
        // Acts only when the wish and the gun's state differ, so StartFire is not repeated in each
        // frame while the gun is already firing. Losing the target and the end of the battle both
        // stop it.
        if (sees != gun.isFiring()) sees ? gun.StartFire() : gun.StopFire();
    }
};

void ShapePost(Model& m) {
    m.Rod({0, 0, 0}, {0, 1.5f, 0}, 0.09f, 0.06f, 0x8b949e);
    m.Block({0, 0.1f, 0}, {0.9f, 0.2f, 0.9f}, 0xb8a888, 0.04f);
}

// A gun beside the player's first cover. Its post changes to a material that the battle's muzzle flashes can light.
void AddSentry() {
    Object& post = Object::Make("Sentry");
    post.place().setPosition({3, 0, -9});
    Show(post, Model::Shared("Showroom/Post", ShapePost), Finish::Glowing);
    post.Add<LightingMaterialManager>().lightSupportMat = MaterialOf(Finish::Solid);

    const WeaponModel& model = WeaponModel::Of(UnitWeapon::MachineGun);
    Object& object = ChildAt(post, "Gun", Vector3::Up * 1.6f);
    auto& gun = Guns::Make(object, model);
    gun.autoReload = true;
    // A clip of 40 at an interval of 0.15 gives about 6 seconds of fire, followed by 2 seconds for
    // reloading.
    auto& slot = Guns::AddBullets(gun);
    slot.fireInterval = 0.15f;
    slot.clipSize = 40;
    slot.infinitAmmo = true;
    slot.reloadTime = slot.completeReloadTime = 2;
    slot.instantHitDamage = 4;
    // The muzzle is looked up by name and used without a check, so the gun's model has to be in
    // place and must have a part with this name.
    Arsenal::AddFlash(gun, *object.FindNamed("Muzzle"), Arsenal::Flash::Shot);
    Sounds::Of(UnitWeapon::MachineGun).AddTo(object);
    Effects::Add(object, Effect::Shells).place().setLocalPosition(model.shellPort);
    // Finds the effect that was just added by its name, so this must come after Effects::Add.
    object.Child("Shells")->Add<WeaponPookehController>();

    auto& picker = object.Add<WeaponTargetPicker>();
    picker.alwaysAsist = true;
    picker.maxAngle = picker.minAngle = 60;
    picker.maxDistance = 40;
    auto& aim = object.Add<Framework::Weapons::WeaponDirector>();
    aim.weapon = &gun;
    aim.smoothing = 6;

    Object& beam = ChildAt(object, "Beam", model.muzzle);
    LineRenderer& line = Effects::AddLine(beam, Effects::Line::Laser);
    line.setPoint(0, {});
    line.setPoint(1, Vector3::Forward * 8);
    auto& fix = object.Add<FixWeaponBeam>();
    fix.weapon = &gun;
    fix.beam = &beam;
    object.Add<Sentry>();
}

// ---- The boxes ----

class BoxDrop : public Component {
public:
    void FrameStep() override {
        // Drop uses the player without a check, so this test has to stay in front of both keys.
        if (!BattleManager::battleEnable || !GameActorManager::player()) return;
        if (Input::WentDown(KeyCode::F5)) Drop(Medkit::AmmunitionOf(true));
        if (Input::WentDown(KeyCode::F6)) Drop(Medkit::TemplateOf(true));
    }

private:
    // Places a box 5 above the player, 6 to 9 farther along z and up to 3 to either side. The
    // offset follows the world's axes and not the player's heading: from (1, 0, -9), an offset of
    // (2, 5, 7) leads to (3, 5, -2).
    static void Drop(const Object& box) {
        const Vector3 player = GameActorManager::player()->place().position();
        const Vector3 way(Random::Range(-3.0f, 3.0f), 5, Random::Range(6.0f, 9.0f));
        // Only the copy is changed, so the template keeps its own percent for later drops.
        box.Copy(player + way, {}).Need<DropBox>().percent = 0.5f;
    }
};

} // namespace

void BuildFromAbove() {
    // Comes before SetGameMode, so that leaving here also leaves the current game mode alone.
    if (!IsGameLoaded()) return;
    constexpr UnitNames Enemies[] = {UnitNames::DefenderRifleSoldier, UnitNames::RusherShotgun};
    constexpr auto Kind = DailyMissionBattleType::SurviveDuration;
    // Set before BuildMap, so that the mode is already in place when the map and its managers are
    // made.
    BattleManager::SetGameMode(MissionGenerator::GenerateMission(Kind, Enemies, 5, 20, 20, 600), false);
    const BuiltMap map = BuildMap(BattleScene::Village);
    map.managers.FindBelow<BattleManager>()->gunLight = true;
    BuildHud(map);
    AddView(map);
    AddSentry();
    map.managers.Add<BoxDrop>();
    MakeHint("F5 drops ammunition, F6 a medical kit: shoot them open.");
}

} // namespace Olvex::Content
