#include "content/models/Materials.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/WornModel.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Game::SoldierNames;
using Game::UnitNames;
using Kind = WornModel::Kind;

constexpr int StripLength = 8;
constexpr float Facing = 192; // the viewer and the sun

Skeleton Stand(Object& stand, const FigureModel& model, bool enemy = false, Motion motion = Motion::Stand) {
    if (enemy) stand.setTag("Opponent");
    Puppet::Make(stand, model).Freeze(motion);
    return Skeleton(stand);
}

void WearSkin(Object& figure, const Ref<Texture>& skin) {
    figure.Child("Body")->Need<MeshRenderer>().OwnMaterial().setTexture(skin);
}

// The enemy's are in the skin that he mostly wears.
void BuildUnits(bool enemy, float heading) {
    ContactSheet sheet(10, 3, 2.45f);
    sheet.heading = heading;
    sheet.foot = 0.1f;
    for (const UnitNames id : FigureModel::UnitIds()) {
        const FigureModel& model = FigureModel::Of(id);
        Object& figure = Stand(sheet.Next(model.name), model, enemy).figure();
        if (enemy && !model.skins.empty()) WearSkin(figure, model.skins[1]);
    }
}

void BuildSkins() {
    ContactSheet sheet(13, 3, 2.8f);
    sheet.heading = Facing;
    for (const UnitNames id : FigureModel::UnitIds()) {
        const FigureModel& model = FigureModel::Of(id);
        for (const Ref<Texture>& skin : model.skins) WearSkin(Stand(sheet.Next(model.name), model).figure(), skin);
    }
}

void BuildSoldiers() {
    ContactSheet sheet(10, 2, 3.2f);
    sheet.heading = Facing;
    for (const SoldierNames id : FigureModel::SoldierIds()) {
        const FigureModel& model = FigureModel::Of(id);
        Stand(sheet.Next(model.name), model, !model.hair);
    }
}

std::vector<SoldierNames> Commanders() {
    std::vector<SoldierNames> ids = FigureModel::SoldierIds();
    std::erase_if(ids, [](SoldierNames id) { return id >= SoldierNames::IVShooterRifle; });
    return ids;
}

// From the chest up: the rest is shrunk away.
Skeleton MakeBust(Object& stand, SoldierNames id) {
    constexpr float Tiny = 0.01f;
    const Skeleton bust = FigureModel::Of(id).Make(stand);
    for (const Bone bone : {Bone::Hips, Bone::LeftLowerArm, Bone::RightLowerArm}) {
        bust[bone].place().setLocalScale(Vector3::One * Tiny);
    }
    bust[Bone::Hips].place().setLocalPosition({});
    bust[Bone::Chest].place().setLocalScale(Vector3::One / Tiny);
    return bust;
}

// Each item on another soldier. Those for the back are seen from behind.
void BuildWorn() {
    constexpr int ForTheBack[] = {3, 4, 6, 9};
    const std::vector<SoldierNames> soldiers = Commanders();
    ContactSheet sheet(8, 3, 1.35f);
    sheet.foot = 0.15f;
    size_t count = 0;
    for (const Kind kind : {Kind::Helmet, Kind::Glasses, Kind::Accessory}) {
        for (const int id : WornModel::Ids(kind)) {
            const WornModel& worn = WornModel::Of(kind, id);
            sheet.heading = kind == Kind::Accessory && std::ranges::count(ForTheBack, id) ? 35 : 205;
            worn.PutOn(MakeBust(sheet.Next(worn.name), soldiers[count++ % soldiers.size()]));
        }
    }
}

// All soldiers that can wear things, with as many as fit.
void BuildDressed() {
    constexpr int OnTheFace[] = {0, 1, 0, 7}, OnTheChest[] = {2, 0, 5, 8, 10}, OnTheBack[] = {3, 4, 6, 9};
    ContactSheet sheet(6, 2, 2.5f);
    sheet.foot = 0.08f;
    sheet.heading = Facing;
    int count = 0;
    for (const SoldierNames id : Commanders()) {
        const FigureModel& model = FigureModel::Of(id);
        const Skeleton skeleton = Stand(sheet.Next(model.name), model);
        const auto wear = [&](Kind kind, int item) {
            if (item != 0) WornModel::Of(kind, item).PutOn(skeleton);
        };
        wear(Kind::Helmet, (count + 4) % 11);
        wear(Kind::Glasses, count % 4);
        for (const int item : {OnTheFace[count % 4], OnTheChest[count % 5], OnTheBack[count % 4]})
            wear(Kind::Accessory, item);
        ++count;
    }
}

// As the player sees his commander for most of a battle.
void BuildOverTheShoulder() {
    constexpr Motion Motions[] = {Motion::Duck, Motion::Stand,    Motion::AimLeft,
                                  Motion::Aim,  Motion::AimKneel, Motion::AimRight};
    ContactSheet sheet(2 * std::size(Motions), 2, 3.4f);
    sheet.heading = 24;
    sheet.tilt = 14;
    for (const UnitWeapon weapon : {UnitWeapon::Carbine, UnitWeapon::Revolver, UnitWeapon::Rpg, UnitWeapon::Grenade}) {
        for (const Motion motion : Motions) {
            Object& figure = sheet.Next(std::string(NameOf(motion))).MakeChild("Figure");
            Puppet::Make(figure, FigureModel::Of(SoldierNames::Tolvaren), WeaponModel::Of(weapon))
                .Freeze(motion, Moments::Throw);
            const Skeleton skeleton(figure);
            WornModel::Of(Kind::Helmet, 4).PutOn(skeleton);
            WornModel::Of(Kind::Accessory, 3).PutOn(skeleton);
            figure.place().setLocalPosition(Vector3::Left * skeleton[Bone::Hips].place().localPosition().x);
        }
    }
}

// ---- Clips ----

void AddStrip(ContactSheet& sheet, Motion motion, Stance stance) {
    constexpr UnitNames Bearers[] = {UnitNames::DefenderRifleSoldier, UnitNames::RusherShotgun,
                                     UnitNames::ExplosiveRpgSoldier,  UnitNames::ExplosiveGrenadeSoldier,
                                     UnitNames::RusherShield,         UnitNames::DefenderArcher,
                                     UnitNames::RusherDoubleRevolver};
    const FigureModel& model = FigureModel::Of(Bearers[static_cast<size_t>(stance)]);
    const Clip& clip = *ClipOf(motion, stance);
    for (int moment = 0; moment < StripLength; ++moment) {
        Object& stand = sheet.Next(moment == 0 ? clip.name : "");
        Puppet& puppet = stance == Stance::Pistol ? Puppet::Make(stand, model, WeaponModel::Of(UnitWeapon::Revolver))
                                                  : Puppet::Make(stand, model);
        puppet.Freeze(motion,
                      clip.length() * static_cast<float>(moment) / (clip.loops ? StripLength : StripLength - 1));
    }
}

void BuildMotion(Motion motion) {
    ContactSheet sheet(2 * StripLength, 4, motion == Motion::Vault || motion == Motion::Dead ? 3.6f : 3);
    sheet.heading = motion == Motion::Dead ? 140 : 125;
    for (size_t stance = 0; stance < StanceCount; ++stance) AddStrip(sheet, motion, static_cast<Stance>(stance));
}

} // namespace

Sheets FigureSheets() {
    Sheets sheets = {{"Units", std::bind_front(BuildUnits, false, Facing)},
                     {"EnemyUnits", std::bind_front(BuildUnits, true, 165)},
                     {"UnitsFromBehind", std::bind_front(BuildUnits, false, 25)},
                     {"Skins", BuildSkins},
                     {"Soldiers", BuildSoldiers},
                     {"Worn", BuildWorn},
                     {"Dressed", BuildDressed},
                     {"OverTheShoulder", BuildOverTheShoulder}};
    for (size_t i = 0; i < MotionCount; ++i) {
        const auto motion = static_cast<Motion>(i);
        sheets.push_back({"Clip" + std::string(NameOf(motion)), std::bind_front(BuildMotion, motion)});
    }
    return sheets;
}

} // namespace Olvex::Content
