#include "content/battle/units/MenuUnits.h"

#include "content/Templates.h"
#include "content/battle/soldiers/MenuSoldier.h"
#include "content/battle/units/SoldierUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/models/Spinner.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/dress/Cast.h"
#include "content/models/machines/MachineClips.h"
#include "content/models/machines/Machines.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "game/battle/actors/Sides.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;

namespace Olvex::Content {

using Game::UnitNames;

namespace {

// The space between the menu's panels, in metres. Machines are scaled to fit into it while they turn. So all units can
// share the same turntable, lights and camera.
constexpr float RoomRadius = 0.82f;
constexpr float RoomHeight = 1.9f;
constexpr float LowestView = 0.8f;    // the height at which the camera looks, for flat machines
constexpr float MiddleOfUnit = 0.96f; // the same for soldiers, whose headgear stays below their name
constexpr float LargestScale = 1.3f;
constexpr float MachineTurn = -35; // degrees, since a machine shows little of itself from the front

// How much the preview shows, in metres. Whoever reaches out farther than others is shown smaller, so that he can turn
// between the panels, and an archer's arrows stay below his name.
float ViewOf(UnitNames id) {
    if (id == UnitNames::ExplosiveRpgSoldier) return 3.8f;
    if (id == UnitNames::DefenderArcher) return 3.5f;
    constexpr UnitNames wide[] = {UnitNames::ShooterSniperSoldier, UnitNames::ExplosiveRocketSoldier};
    return std::ranges::count(wide, id) > 0 ? 3.35f : 3;
}

float Across(const Vector3& a, const Vector3& b) { return std::hypot(a.x - b.x, a.z - b.z); }

// How far the machine extends from an upright axis, with its rotors in all directions. It stands at the origin.
float ReachOf(const Object& model, const Vector3& axis) {
    const auto& body = *model.FindBelow<SkinnedRenderer>();
    Mesh posed;
    body.Bake(posed);
    float reach = 0;
    for (size_t i = 0; i < posed.vertices().size(); ++i) {
        const Vector3 point = body.place().position() + body.place().DirectionToWorld(posed.vertices()[i]);
        const Object& part = *body.bones.at(body.mesh()->carriers()[i].bones[0]);
        const Vector3 hub = part.Find<Spinner>() ? part.place().position() : axis;
        reach = std::max(reach, Across(point, hub) + Across(hub, axis));
    }
    return reach;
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
    const float scale =
        std::min({RoomRadius / ReachOf(model, bounds.center), RoomHeight / bounds.size().y, LargestScale});
    const bool flies = bounds.min().y < -0.1f; // all others stand on their origin
    const float middle = flies ? MiddleOfPreview : std::max(bounds.center.y * scale, LowestView);
    const float lift = flies ? middle - bounds.center.y * scale : 0;
    model.place().setLocalScale(Vector3::One * scale);
    const Quaternion turn = Quaternion::Euler(0, MachineTurn, 0);
    model.place().setLocalRotation(turn);
    model.place().setLocalPosition(turn * Vector3(-bounds.center.x * scale, lift, -bounds.center.z * scale));
    auto& view = root.Add<Game::PreviewParams>();
    view.size = ViewOf(id);
    view.offsetY = middle;
}

void BuildFigure(Object& figure, UnitNames id) {
    if (IsInvader(id)) figure.setTag(Game::OpponentTag);
    MakeMenuFigure(figure, FigureModel::Of(id));
    auto& view = figure.Need<Game::PreviewParams>();
    view.size = ViewOf(id);
    view.offsetY = MiddleOfUnit;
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
