// Parts that several machines have in common, and the functions that build each machine. Only for this folder: others
// use Machines.h.
#pragma once

#include "content/models/Metalwork.h"
#include "content/models/Palette.h"
#include "content/models/machines/Rig.h"

namespace Olvex::Content {

using Role = Rig::Role;

namespace Palette {
constexpr Paint Headlight = Paint(0xfff2c4).glowing();
constexpr Paint Blinker = Paint(0xffa030).glowing();
constexpr Paint Sensor = Paint(0x7ff0e0).glowing();
constexpr Paint Canopy = 0x4a9cc4;
constexpr Paint Enamel = 0xece6d8;
constexpr Paint Canvas = 0xa8905e;
} // namespace Palette

// Wheels and tracks. An axle has two wheels, each `track` metres from the middle, that stand on the ground.
void AddWheels(Rig& rig, float z, float track, float radius, float width, Paint hub);
void AddRoadWheels(Rig& rig, const Vector3& right, float radius, Paint paint);           // within tracks
void AddTracks(Rig& rig, const std::vector<Vector2>& outline, float track, float width); // clockwise from the right
void AddFender(Model& model, const Vector3& hub, float radius, float width, Paint paint);

// Rotors turn about the y axis. `way` is their direction, 1 or -1.
void AddRotor(Rig& rig, const Vector3& hub, float radius, int blades, float way = 1);
void AddFan(Rig& rig, const Vector3& hub, float radius, Paint duct, float way);

// These point along z. Guns are about `length` long, begin at `at` and include their muzzles; pods and boxes don't.
void AddMachineGun(Rig& rig, const Vector3& at, float length);
void AddRotaryGun(Rig& rig, const Vector3& at, float length, Paint housing);
void AddPod(Model& model, const Vector3& center, float radius, float length, Paint paint);
void AddRocketBox(Model& model, const Vector3& center, const Vector3& size, int columns, int rows, Paint paint);

// Small things. If they have a front, it is along z.
void AddLamp(Model& model, const Vector3& at, float radius);
void AddAerial(Model& model, const Vector3& foot, float height);
void AddCan(Model& model, const Vector3& foot, Paint paint);
void AddWarningStripes(Model& model, const Vector3& center, const Vector2& size);
void AddGrille(Model& model, const Vector3& center, const Vector2& size, int bars, Paint paint);

void RigPickup(Rig& rig);
void RigArmouredCar(Rig& rig);
void RigGunCar(Rig& rig);
void RigWheely(Rig& rig);
void RigRocketTruck(Rig& rig);
void RigMissileCarrier(Rig& rig);
void RigTank(Rig& rig);
void RigAttackHelicopter(Rig& rig);
void RigTransportHelicopter(Rig& rig);
void RigDrone(Rig& rig);
void RigHeavyDrone(Rig& rig);
void RigTurret(Rig& rig);
void RigHeavyTurret(Rig& rig);
void RigRocketTurret(Rig& rig);
void RigRobot(Rig& rig);

} // namespace Olvex::Content
