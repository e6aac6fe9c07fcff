#include "game/app/tools/TestDrivers.h"

#include "engine/input/Input.h"
#include "engine/math/Plane.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/ui/FadeScreen.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/Warcards.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float Pause = 2; // seconds between two bursts

void UncoverScreen() {
    if (Framework::FadeScreen* fade = Framework::FadeScreen::instance()) fade->FullyTransparent();
}

// The point that the mouse has just clicked, on the horizontal plane through `level`.
std::optional<Vector3> PressedPoint(const Place& level) {
    const Camera* camera = Camera::Main();
    if (!camera || !Input::WentDown(KeyCode::MouseLeft)) return std::nullopt;
    const Ray ray = camera->ScreenRay(Input::mousePosition());
    const std::optional<float> distance = Plane(Vector3::Up, level.position()).Hit(ray);
    if (!distance) return std::nullopt;
    return ray.at(*distance);
}

} // namespace

void TestFlyLocomotion::Started() { UncoverScreen(); }

void TestFlyLocomotion::FrameStep() {
    if (const auto point = PressedPoint(flyer->place())) flyer->input().setDestination(*point);
}

void TestVehicleLocomotion::Started() { UncoverScreen(); }

void TestVehicleLocomotion::FrameStep() {
    if (const auto point = PressedPoint(vehicle->place())) vehicle->AdPathPoint(*point);
}

void TestGrenadeShower::FrameStep() {
    if (Input::WentDown(KeyCode::F4)) Fire();
}

void TestGrenadeShower::Fire() {
    const Warcards* cards = Warcards::instance();
    if (auto* grenades = cards ? cards->Get<ClusterGrenade>() : nullptr) grenades->ThrowGrenades(true, 5);
}

void WeaponTest::Started() {
    weapon_ = &object().Need<Framework::Weapons::Weapon>();
    waitTW_.Begin(Pause);
}

void WeaponTest::FrameStep() {
    FacePlayer();
    if (waitTW_.isEnabledAndOver()) {
        waitTW_.End();
        weapon_->StartFire();
        shootTW_.Begin(interval);
    } else if (shootTW_.isEnabledAndOver()) {
        shootTW_.End();
        weapon_->StopFire();
        weapon_->RequestReload();
        waitTW_.Begin(Pause);
    }
}

void WeaponTest::FacePlayer() const {
    constexpr float Height = 3, LeastDistance = 10; // metres: the height, and the least distance from the middle line
    const Actor* player = GameActorManager::player();
    if (!player) return;
    const Vector3 target = player->place().position();
    const float z = target.z > 0 ? std::min(-target.z, -LeastDistance) : std::max(-target.z, LeastDistance);
    place().setPosition({target.x, Height, z});
    place().LookAt(target);
}

} // namespace Olvex::Game
