/*
 * Shows units and soldiers in their skins, with hair and worn items, and in motion. Whole figures
 * on contact sheets come from Stand, which takes the next cell and makes a puppet in it; sheets
 * about hair and single items use MakeBust instead, to bring the head closer. BuildFromAfar does
 * without a contact sheet and sets up a camera with perspective. Builders that change a sheet's
 * heading must do so before they ask for the next cell.
 */
#include "content/models/Daylight.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/WornModel.h"
#include "content/models/figures/dress/Cast.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Game::SoldierNames;
using Game::UnitNames;
using Kind = WornModel::Kind;

constexpr float Facing = 192; // towards the viewer and the sun

void WearSkin(Puppet& figure, const Ref<Texture>& skin) {
    // The skin goes onto a material of the figure's own, since BuildSkins shows the same model
    // several times, each time in another skin.
    figure.object().Child("Body")->Need<MeshRenderer>().OwnMaterial().setTexture(skin);
}

// Adds the figure in the skin that the enemy wears most often.
Puppet& StandAsEnemy(Object& stand, const FigureModel& model) {
    // The tag is set first, so that it is already there while the puppet is being made.
    stand.setTag("Opponent");
    Puppet& figure = Puppet::Make(stand, model);
    // A model without skins keeps the look with which it was made.
    if (!model.skins.empty()) WearSkin(figure, model.skins[1]);
    return figure;
}

Puppet& Stand(ContactSheet& sheet, const FigureModel& model, bool enemy = false) {
    Object& stand = sheet.Next(model.name);
    return enemy ? StandAsEnemy(stand, model) : Puppet::Make(stand, model);
}

void BuildUnits(bool enemy, float heading) {
    constexpr int Columns = 10;
    const std::vector<UnitNames> units = FigureModel::UnitIds();
    // The number of rows is rounded up: 23 units in 10 columns make 3 rows, the last of them
    // partly empty.
    ContactSheet sheet(Columns, ContactSheet::RowsFor(units.size(), Columns), 2.45f);
    sheet.heading = heading;
    sheet.foot = 0.1f;
    for (const UnitNames id : units) Stand(sheet, FigureModel::Of(id), enemy);
}

void BuildSkins() {
    // Holds 39 skins. Each skin takes a cell, so a model's name appears once for each of its
    // skins, and a model without skins doesn't appear.
    ContactSheet sheet(13, 3, 2.8f);
    sheet.heading = Facing;
    for (const UnitNames id : FigureModel::UnitIds()) {
        const FigureModel& model = FigureModel::Of(id);
        for (const Ref<Texture>& skin : model.skins) WearSkin(Stand(sheet, model), skin);
    }
}

void BuildSoldiers() {
    ContactSheet sheet(7, 3, 2.7f);
    sheet.heading = Facing;
    for (const SoldierNames id : FigureModel::SoldierIds()) {
        Stand(sheet, FigureModel::Of(id), IsInvader(id));
    }
}

// The soldiers that aren't invaders. The sheets with hair and worn items use only these.
std::vector<SoldierNames> Commanders() {
    std::vector<SoldierNames> ids = FigureModel::SoldierIds();
    std::erase_if(ids, [](SoldierNames id) { return IsInvader(id); });
    return ids;
}

// Makes a figure that is visible only from the chest up. The rest is scaled down until it can't be seen.
Skeleton MakeBust(Object& stand, SoldierNames id) {
    constexpr float Tiny = 0.01f;
    const Skeleton bust = FigureModel::Of(id).Make(stand);
    // The lower arms hang from the part that is enlarged again below, so they have to be shrunk
    // separately.
    for (const Bone bone : {Bone::Hips, Bone::LeftLowerArm, Bone::RightLowerArm}) {
        bust[bone].place().setLocalScale(Vector3::One * Tiny);
    }
    // With the hips at the origin and the distance from them to the chest shrunk too, the bust
    // sits right at the foot of its cell.
    bust[Bone::Hips].place().setLocalPosition({});
    // Cancels the scale inherited from the hips: 0.01 times 100 is 1, so chest and head have their
    // normal size.
    bust[Bone::Chest].place().setLocalScale(Vector3::One / Tiny);
    return bust;
}

// All items that soldiers can wear, each on the next soldier. Items for the back are seen from behind.
void BuildWorn() {
    constexpr int ForTheBack[] = {3, 4, 6, 9};
    const std::vector<SoldierNames> soldiers = Commanders();
    ContactSheet sheet(8, 3, 1.35f);
    sheet.foot = 0.15f;
    size_t count = 0;
    for (const Kind kind : {Kind::Helmet, Kind::Glasses, Kind::Accessory}) {
        for (const int id : WornModel::Ids(kind)) {
            const WornModel& worn = WornModel::Of(kind, id);
            // Next turns the stand by the heading it finds, so this has to come before it. 35
            // shows the back, 205 the front.
            sheet.heading = kind == Kind::Accessory && std::ranges::count(ForTheBack, id) ? 35 : 205;
            // The soldiers take turns: with 7 of them, the eighth item is on the first soldier
            // again.
            worn.PutOn(MakeBust(sheet.Next(worn.name), soldiers[count++ % soldiers.size()]));
        }
    }
}

// All soldiers that can wear items, each with as many items as fit together.
void BuildDressed() {
    // Lists of accessories by the part of the body they cover. A 0 stands for no item, so that
    // some soldiers go without.
    constexpr int OnTheFace[] = {0, 1, 0, 7}, OnTheChest[] = {2, 0, 5, 8, 10}, OnTheBack[] = {3, 4, 6, 9};
    ContactSheet sheet(6, 2, 2.5f);
    sheet.foot = 0.08f;
    sheet.heading = Facing;
    int count = 0;
    for (const SoldierNames id : Commanders()) {
        const Skeleton skeleton(Stand(sheet, FigureModel::Of(id)).object());
        const auto wear = [&](Kind kind, int item) {
            if (item != 0) WornModel::Of(kind, item).PutOn(skeleton);
        };
        // The remainders mix the items without any randomness. The soldier with count 1 gets
        // helmet 5, glasses 1 and the accessories 1 and 4, with nothing on the chest; the one with
        // count 7 gets no helmet, as 11 % 11 is 0.
        wear(Kind::Helmet, (count + 4) % 11);
        wear(Kind::Glasses, count % 4);
        for (const int item : {OnTheFace[count % 4], OnTheChest[count % 5], OnTheBack[count % 4]})
            wear(Kind::Accessory, item);
        ++count;
    }
}

// Hair in the soldier's own colour and in dyed ones.
void BuildHair() {
    const std::vector<SoldierNames> soldiers = Commanders();
    // An empty optional means the soldier's own colour, since 0 is itself a dye, namely black.
    const std::optional<Paint> dyes[] = {std::nullopt, 0x000000, 0xd4b239, 0xb92eb6};
    // A column for each soldier and a row for each dye. The loops below must keep this nesting,
    // because cells are filled row by row.
    ContactSheet sheet(static_cast<int>(soldiers.size()), std::size(dyes), 1.25f);
    sheet.heading = 200;
    for (const std::optional<Paint>& dye : dyes) {
        for (const SoldierNames id : soldiers) {
            Object& hair = *MakeBust(sheet.Next(), id)[Bone::Head].Child("Hair");
            if (dye) hair.Need<MeshRenderer>().OwnMaterial().setColor("_BlendColor", *dye);
        }
        // Each row is turned further, from 200 through 214 and 228 to 242 degrees, so the hair is
        // seen from several sides.
        sheet.heading += 14;
    }
}

// The enemy's units in motion, at the distance and with the field of view of a player who aims.
void BuildFromAfar(Quality::Shadows shadows) {
    // This setting belongs to the display and not to the scene, so it is set for both variants,
    // even where all shadows are wanted.
    Display::quality().shadows = shadows;
    Camera& camera = MakeMainCamera();
    camera.fieldOfView = 34;
    camera.place().setPosition({0, 7, -24});
    camera.place().LookAt({0, 0.5f, 1});
    MakeDaylight({}, {{0, 2, 0}, {26, 4, 20}});
    const auto ground = [](Model& model) { model.Block({0, -0.5f, 0}, {200, 1, 200}, 0xd9b47e); };
    Show(Object::Make("Ground"), Model::Shared("Kit/Sand", ground), Finish::Ground);

    constexpr Motion Motions[] = {Motion::Run, Motion::Aim, Motion::Walk};
    int count = 0;
    for (const UnitNames id : FigureModel::UnitIds()) {
        const Vector2 cell(static_cast<float>(count % 10), static_cast<float>(count / 10));
        Object& figure = Object::Make("Figure");
        // Ten figures to a row, 2 metres apart and centred on x 0; each further row is 7 metres
        // closer to the camera. Figure 23 stands at x -3, z -5.
        figure.place().Set({cell.x * 2 - 9, 0, 9 - cell.y * 7}, Quaternion::Euler(0, 180, 0));
        // Because 10 isn't a multiple of 3, neighbours differ in their motion both along a row and
        // from one row to the next.
        StandAsEnemy(figure, FigureModel::Of(id)).Play(Motions[count++ % std::size(Motions)], 0);
    }
}

} // namespace

Sheets FigureSheets() {
    // The bound arguments turn one builder into several sheets. The two sheets from afar differ
    // only in their shadows, so they can be compared directly.
    return {{"Units", std::bind_front(BuildUnits, false, Facing)},
            {"EnemyUnits", std::bind_front(BuildUnits, true, 165)},
            {"UnitsFromBehind", std::bind_front(BuildUnits, false, 25)},
            {"UnitsFromAfar", std::bind_front(BuildFromAfar, Quality::Shadows::All)},
            {"UnitsAtLowQuality", std::bind_front(BuildFromAfar, Quality::Shadows::None)},
            {"Skins", BuildSkins},
            {"Soldiers", BuildSoldiers},
            {"Hair", BuildHair},
            {"Worn", BuildWorn},
            {"Dressed", BuildDressed}};
}

} // namespace Olvex::Content
