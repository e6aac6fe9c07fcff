#include "content/battle/units/MenuUnits.h"

#include "content/Templates.h"
#include "content/battle/soldiers/MenuSoldier.h"
#include "content/battle/units/SoldierUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/dress/Cast.h"
#include "content/models/machines/MachineClips.h"
#include "content/models/machines/Machines.h"
#include "engine/animation/ClipPlayer.h"
#include "game/battle/actors/Sides.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;

namespace Olvex::Content {

using Game::UnitNames;

namespace {

// The space that a soldier needs, in metres. Machines are scaled to fit into it while they turn. So all units can share
// the same turntable, lights and camera.
constexpr float RoomRadius = 1.1f;
constexpr float RoomHeight = 1.9f;
constexpr float LargestScale = 1.3f;
constexpr float MachineTurn = -35; // degrees, since a machine shows little of itself from the front

float ScaleOf(const Box& bounds) {
    const float radius = std::hypot(bounds.extents.x, bounds.extents.z);
    return std::min({RoomRadius / radius, RoomHeight / bounds.size().y, LargestScale});
}

void SeatGunner(Object& seat, UnitNames machine) {
    if (machine == UnitNames::DefenderToyota) { // the gun belongs to the pickup's model
        const Skeleton gunner = FigureModel::Of(UnitNames::DefenderRifleSoldier).Make(seat.MakeChild("Gunner"));
        return TakePose(gunner, Motion::Aim, Stance::Pistol);
    }
    Puppet::Make(seat.MakeChild("Gunner"), FigureModel::Of(UnitNames::HelicopterGunner));
}

void BuildMachine(Object& root, UnitNames id) {
    Object& model = Machines::Add(root, id);
    if (Object* seat = model.FindNamed("Seat")) SeatGunner(*seat, id);
    if (id == UnitNames::ShooterRobot) {
        auto& player = model.Add<ClipPlayer>();
        player.Add("Idle", MakeClip(RobotClip::Idle));
        player.Play("Idle");
    }

    const Box bounds = Machines::BoundsOf(id);
    const float scale = ScaleOf(bounds);
    const bool flies = bounds.min().y < -0.1f; // all others stand on their origin
    const float lift = flies ? MiddleOfPreview - bounds.center.y * scale : 0;
    model.place().setLocalScale(Vector3::One * scale);
    const Quaternion turn = Quaternion::Euler(0, MachineTurn, 0);
    model.place().setLocalRotation(turn);
    model.place().setLocalPosition(turn * Vector3(-bounds.center.x * scale, lift, -bounds.center.z * scale));
    root.Add<Game::PreviewParams>().offsetY = MiddleOfPreview;
}

void BuildFigure(Object& figure, UnitNames id) {
    if (IsInvader(id)) figure.setTag(Game::OpponentTag);
    MakeMenuFigure(figure, FigureModel::Of(id));
    SoldierUnit::AddSkins(figure, id);
}

} // namespace

void RegisterMenuUnits() {
    for (const auto& [id, name] : UnitRows()) {
        const auto build = Machines::Has(id) ? BuildMachine : BuildFigure;
        RegisterTemplate("Units/Menu/" + name, [build, unit = id](Object& root) { build(root, unit); });
    }
}

} // namespace Olvex::Content
