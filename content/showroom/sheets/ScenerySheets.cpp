/*
 * Shows each battle map from several viewpoints and its props on a contact sheet. The views build
 * the field through MockBattle and then place a camera, and BuildView also posts a commander and
 * two opponents. ScenerySheets makes the same set of sheets for every map, named after the map
 * with a suffix for the view.
 */
#include "content/models/figures/Puppet.h"
#include "content/models/scenery/Scenery.h"
#include "content/showroom/MockBattle.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"
#include "engine/picture/renderers/MeshRenderer.h"

using namespace Engine;
using Olvex::Game::BattleScene;
using Olvex::Game::UnitNames;

namespace Olvex::Content {

namespace {

// A view over the shoulder of the commander, who stands at a cover at one end of the map.
struct View {
    // Suffix to the name of the map. The empty one gives the plain view the map's own name.
    const char* name;
    float end;    // the end of the map, as the heading away from it: 0 or 180
    float coverX; // x of the commander's cover
    // How far the commander and the camera turn from the straight view along the map, in degrees;
    // negative is to the left.
    float yaw;
};

constexpr View Views[] = {
    {"", 0, 0.5f, 0},        {"/Back", 180, 0.5f, 0},       {"/Left", 0, -4.5f, -62},
    {"/Right", 0, 5.5f, 62}, {"/BackLeft", 180, 5.5f, -35}, {"/BackRight", 180, -4.5f, 35},
};

void Post(const FigureModel& model, const char* tag, const Vector3& position, float heading) {
    Object& figure = Object::Make(model.name);
    figure.setTag(tag);
    figure.place().Set(position, Quaternion::Euler(0, heading, 0));
    Puppet::Make(figure, model).Play(Motion::Aim, 0);
}

void BuildView(BattleScene map, const View& view) {
    Scenery::TurnSun(MockBattle::BuildField(map), view.end != 0);
    const Quaternion end = Quaternion::Euler(0, view.end, 0);
    // Places are given as seen from end 0 and turned for the other one: a cover at x 0.5 becomes
    // (-0.5, 0, 11) at end 180. The opponents below are turned in the same way, so they always
    // face the commander's end.
    const Vector3 commander = end * Vector3(view.coverX, 0, -11);
    Post(FigureModel::Of(Game::SoldierNames::Tolvaren), "Player", commander, view.end + view.yaw);
    Post(FigureModel::Of(UnitNames::DefenderRifleSoldier), "Opponent", end * Vector3(4.5f, 0, 5), view.end + 190);
    Post(FigureModel::Of(UnitNames::ShooterLMGSoldier), "Opponent", end * Vector3(-0.5f, 0, 11), view.end + 180);

    const Quaternion look = Quaternion::Euler(1, view.end + view.yaw, 0);
    // The offset is turned with the view, so at any yaw the camera stays behind the commander,
    // above him and a little to his right.
    MockBattle::MakeCamera().place().Set(commander + look * Vector3(0.9f, 2.1f, -3.8f), look);
}

void BuildOverview(BattleScene map) {
    MockBattle::BuildField(map);
    Place& eye = MockBattle::MakeCamera().place();
    eye.setPosition({-20, 38, -48});
    eye.LookAt({0, 0, -2});
}

// Each prop is as large as its cell allows.
void BuildProps(BattleScene map) {
    constexpr int columns = 8;
    const std::vector<std::string_view> names = Scenery::PropsOf(map);
    ContactSheet sheet(columns, ContactSheet::RowsFor(names.size(), columns), 1);
    sheet.heading = 150;
    sheet.tilt = 14;
    sheet.foot = 0.24f;
    for (const std::string_view name : names) {
        Object& prop = Scenery::Add(sheet.Next(std::string(name)), map, {name});
        const Vector3 size = prop.Find<MeshRenderer>()->bounds()->size();
        // Only width and height count, since depth hardly shows from the front. With the foot at
        // 0.24, a height of 0.76 reaches the top of the cell; a prop 3 metres wide and 2 high is
        // scaled by about 0.25.
        prop.place().setLocalScale(Vector3::One * (0.76f / std::max(size.x, size.y)));
    }
}

} // namespace

Sheets ScenerySheets() {
    Sheets sheets = {{"Battle", [] { MockBattle::Build(BattleScene::Village); }}};
    for (const BattleScene map : Scenery::Maps()) {
        const std::string name(Game::BattleSceneNames[static_cast<size_t>(map)]);
        // The lambdas copy the map and the view, because they run after these loops have ended.
        for (const View& view : Views) sheets.push_back({name + view.name, [=] { BuildView(map, view); }});
        sheets.push_back({name + "/Above", [=] { BuildOverview(map); }});
        sheets.push_back({name + "/Props", [=] { BuildProps(map); }});
    }
    return sheets;
}

} // namespace Olvex::Content
