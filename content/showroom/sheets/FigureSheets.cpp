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

constexpr int Moments = 8; // of a strip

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
    for (const UnitNames id : FigureModel::UnitIds()) {
        const FigureModel& model = FigureModel::Of(id);
        for (const Ref<Texture>& skin : model.skins) WearSkin(Stand(sheet.Next(model.name), model).figure(), skin);
    }
}

void BuildSoldiers() {
    ContactSheet sheet(10, 2, 3.2f);
    for (const SoldierNames id : FigureModel::SoldierIds()) {
        const FigureModel& model = FigureModel::Of(id);
        Stand(sheet.Next(model.name), model, !model.hair);
    }
}

// Each item on another soldier. Those for the back are seen from behind.
void BuildWorn() {
    constexpr int ForTheBack[] = {3, 4, 6, 9};
    std::vector<SoldierNames> soldiers = FigureModel::SoldierIds();
    std::erase_if(soldiers, [](SoldierNames id) { return !FigureModel::Of(id).hair; });
    ContactSheet sheet(8, 3, 1.4f);
    sheet.foot = -0.55f;
    size_t count = 0;
    for (const Kind kind : {Kind::Helmet, Kind::Glasses, Kind::Accessory}) {
        for (const int id : WornModel::Ids(kind)) {
            const WornModel& worn = WornModel::Of(kind, id);
            sheet.heading = kind == Kind::Accessory && std::ranges::count(ForTheBack, id) ? 35 : 155;
            const Skeleton bust = FigureModel::Of(soldiers[count++ % soldiers.size()]).Make(sheet.Next(worn.name));
            for (const Bone limb : {Bone::LeftUpperLeg, Bone::RightUpperLeg, Bone::LeftLowerArm, Bone::RightLowerArm}) {
                bust[limb].place().setLocalScale(Vector3::One * 0.001f);
            }
            worn.PutOn(bust);
        }
    }
}

// All soldiers that can wear things, with as many as fit.
void BuildDressed() {
    constexpr int OnTheFace[] = {0, 1, 0, 7}, OnTheChest[] = {2, 0, 5, 8, 10}, OnTheBack[] = {3, 4, 6, 9};
    ContactSheet sheet(6, 2, 2.5f);
    sheet.foot = 0.08f;
    int count = 0;
    for (const SoldierNames id : FigureModel::SoldierIds()) {
        const FigureModel& model = FigureModel::Of(id);
        if (!model.hair) continue;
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

// ---- Clips ----

void AddStrip(ContactSheet& sheet, Motion motion, Stance stance) {
    constexpr UnitNames Bearers[] = {UnitNames::DefenderRifleSoldier, UnitNames::RusherShotgun,
                                     UnitNames::ExplosiveRpgSoldier,  UnitNames::ExplosiveGrenadeSoldier,
                                     UnitNames::RusherShield,         UnitNames::DefenderArcher,
                                     UnitNames::RusherDoubleRevolver};
    const FigureModel& model = FigureModel::Of(Bearers[static_cast<size_t>(stance)]);
    const Clip& clip = *ClipOf(motion, stance);
    for (int moment = 0; moment < Moments; ++moment) {
        Object& stand = sheet.Next(moment == 0 ? clip.name : "");
        Puppet& puppet = stance == Stance::Pistol ? Puppet::Make(stand, model, WeaponModel::Of(UnitWeapon::Revolver))
                                                  : Puppet::Make(stand, model);
        puppet.Freeze(motion, clip.length() * static_cast<float>(moment) / (clip.loops ? Moments : Moments - 1));
    }
}

void BuildMotion(Motion motion) {
    ContactSheet sheet(2 * Moments, 4, motion == Motion::Vault || motion == Motion::Dead ? 3.6f : 3);
    sheet.heading = motion == Motion::Dead ? 140 : 125;
    for (size_t stance = 0; stance < StanceCount; ++stance) AddStrip(sheet, motion, static_cast<Stance>(stance));
}

} // namespace

Sheets FigureSheets() {
    Sheets sheets = {{"Units", std::bind_front(BuildUnits, false, 160)},
                     {"EnemyUnits", std::bind_front(BuildUnits, true, 205)},
                     {"UnitsFromBehind", std::bind_front(BuildUnits, false, 25)},
                     {"Skins", BuildSkins},
                     {"Soldiers", BuildSoldiers},
                     {"Worn", BuildWorn},
                     {"Dressed", BuildDressed}};
    for (size_t i = 0; i < MotionCount; ++i) {
        const auto motion = static_cast<Motion>(i);
        sheets.push_back({"Clip" + std::string(NameOf(motion)), std::bind_front(BuildMotion, motion)});
    }
    return sheets;
}

} // namespace Olvex::Content
