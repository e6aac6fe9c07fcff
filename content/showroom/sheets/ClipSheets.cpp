/*
 * Shows the figures' motions as strips of still moments on contact sheets. Most sheets show one
 * motion in all stances: AddStrips makes a figure for each moment and a callback poses it. Two
 * sheets differ, one blending two clips and one showing the commander with his whole arsenal.
 * ClipSheets lists these two first and then goes through all motions, so a new motion gets its
 * sheet without a change here.
 */
#include "content/models/figures/Puppet.h"
#include "content/models/figures/WornModel.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"
#include "engine/animation/AnimatedPose.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Game::UnitNames;

constexpr int StripLength = 8;

// Adds a unit that holds its weapon in this way.
Puppet& MakeBearer(Object& stand, Stance stance) {
    using enum UnitNames;
    // Indexed by stance, so the order must be that of Stance, with one unit for each. The pistol
    // has no unit of its own here, and its bearer is given a revolver instead of the usual weapon.
    constexpr UnitNames Bearers[] = {DefenderRifleSoldier, RusherShotgun,  ExplosiveRpgSoldier, ExplosiveGrenadeSoldier,
                                     RusherShield,         DefenderArcher, RusherDoubleRevolver};
    const FigureModel& model = FigureModel::Of(Bearers[static_cast<size_t>(stance)]);
    return stance == Stance::Pistol ? Puppet::Make(stand, model, WeaponModel::Of(UnitWeapon::Revolver))
                                    : Puppet::Make(stand, model);
}

// Shows a strip of moments for each stance. `pose` poses the figure for the moment with this index.
void AddStrips(float cellHeight, float heading, const std::function<void(Puppet&, float moment)>& pose) {
    // Two strips of eight side by side in four rows leave room for eight stances.
    ContactSheet sheet(2 * StripLength, 4, cellHeight);
    sheet.heading = heading;
    for (size_t i = 0; i < StanceCount; ++i) {
        const auto stance = static_cast<Stance>(i);
        for (int moment = 0; moment < StripLength; ++moment) {
            pose(MakeBearer(sheet.Next(std::string(moment == 0 ? NameOf(stance) : "")), stance),
                 static_cast<float>(moment));
        }
    }
}

void BuildMotion(Motion motion) {
    const bool roomy = motion == Motion::Vault || motion == Motion::Dead;
    // Relies on the order of Motion: LookAround and all that follow it count as motions for the
    // menus.
    const bool inMenus = motion >= Motion::LookAround;
    AddStrips(roomy ? 3.6f : 3,
              inMenus ? 185
              : roomy ? 150
                      : 125,
              [&](Puppet& puppet, float moment) {
                  const Clip& clip = *ClipOf(motion, puppet.stance());
                  // A looping clip ends where it begins, so its length is divided by 8 and the end
                  // is left out. Others are divided by 7, so the last moment is the end. For two
                  // seconds, the last moment is at 1.75 or at 2.
                  puppet.Freeze(motion, clip.length() * moment / (clip.loops ? StripLength : StripLength - 1));
                  if (motion != Motion::Hang && motion != Motion::BindPose) return;
                  for (const Bone holder : {Bone::Hold, Bone::LeftProp})
                      Skeleton(puppet.object())[holder].setActive(false);
              });
}

// The moment that a battle shows most often and that no clip has: the blending from the crouch behind cover into
// aiming.
void BuildRising() {
    AddStrips(3, 125, [](Puppet& puppet, float moment) {
        // The crouch is written first as the pose to blend from. Aiming is then mixed in with a
        // weight that rises from 0 to 7 / 7 = 1, always at the clip's time 0.
        puppet.Freeze(Motion::Duck);
        const Clip& aim = *ClipOf(Motion::Aim, puppet.stance());
        AnimatedPose pose;
        pose.Bind(puppet.object(), aim);
        pose.Begin();
        pose.Mix(aim, 0, moment / (StripLength - 1));
        pose.EndLayer(1);
        pose.Write();
    });
}

// The commander from behind, as the player sees him, with the weapons that are not in his hands on his back and hips.
void BuildOverTheShoulder() {
    constexpr Motion Motions[] = {Motion::Duck, Motion::Stand,    Motion::AimLeft,
                                  Motion::Aim,  Motion::AimKneel, Motion::AimRight};
    constexpr std::pair<UnitWeapon, Bone> Arsenal[] = {{UnitWeapon::Carbine, Bone::Back1},
                                                       {UnitWeapon::Revolver, Bone::Hip1},
                                                       {UnitWeapon::Rpg, Bone::Back2},
                                                       {UnitWeapon::Grenade, Bone::Hip2}};
    // Six motions for each of four weapons make 24 figures, which fill the 12 columns and 2 rows.
    ContactSheet sheet(2 * std::size(Motions), 2, 3.8f);
    sheet.heading = 24;
    sheet.tilt = 14;
    for (const auto& [inUse, _] : Arsenal) {
        for (const Motion motion : Motions) {
            Object& figure = sheet.Next(std::string(NameOf(motion))).MakeChild("Figure");
            Puppet::Make(figure, FigureModel::Of(Game::SoldierNames::Tolvaren), WeaponModel::Of(inUse))
                .Freeze(motion, Moments::Throw);
            const Skeleton skeleton(figure);
            WornModel::Of(WornModel::Kind::Helmet, 4).PutOn(skeleton);
            WornModel::Of(WornModel::Kind::Accessory, 3).PutOn(skeleton);
            for (const auto& [weapon, slot] : Arsenal) {
                // The weapon in use is already in his hands, so its place on the body stays empty.
                if (weapon != inUse) WeaponModel::Of(weapon).Make(skeleton[slot]);
            }
            // Moves the figure sideways until its hips are in the middle of the cell. This has to
            // follow Freeze, because the pose decides where the hips are.
            figure.place().setLocalPosition(Vector3::Left * skeleton[Bone::Hips].place().localPosition().x);
        }
    }
}

} // namespace

Sheets ClipSheets() {
    Sheets sheets = {{"OverTheShoulder", BuildOverTheShoulder}, {"Rising", BuildRising}};
    for (size_t i = 0; i < MotionCount; ++i) {
        const auto motion = static_cast<Motion>(i);
        sheets.push_back({"Clip" + std::string(NameOf(motion)), std::bind_front(BuildMotion, motion)});
    }
    return sheets;
}

} // namespace Olvex::Content
