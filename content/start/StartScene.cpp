/*
 * Builds the start page: a stretch of the village with a tank and a soldier, and in front of it a
 * canvas with a top bar, a column of unit rows, a league panel and the buttons that lead on.
 * BuildStart makes one StartPage component and passes it from builder to builder; each stores
 * there the pieces that change later and wires button presses to its methods. Unit rows are the
 * exception, as their buttons call the UnitRow itself. The page, the league panel, the notice and
 * the soldier begin inactive, while the waiting label does not.
 */
#include "content/catalogue/Catalogue.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Scenery.h"
#include "content/scenes/SceneParts.h"
#include "content/scenes/Scenes.h"
#include "content/start/StartPage.h"
#include "content/start/UnitRow.h"
#include "content/widgets/Widgets.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "framework/io/SaveGame.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "game/text/Texts.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Widgets;
using Framework::Localization;
using Game::BattleScene;
using Game::UnitNames;
using State = UnitRow::State;
namespace Texts = Game::Texts;

namespace {

// One row of the page: the unit it stands for, and the colour handed to its portrait.
struct ShownUnit {
    UnitNames id;
    Paint color;
};
// The order here is the order of the rows, and the count sets their height, since BuildUnits
// divides the column by it. One more unit makes all rows lower, while portraits and faces keep
// their fixed heights.
constexpr ShownUnit ShownUnits[] = {
    {UnitNames::DefenderRifleSoldier, Hue::Defender}, {UnitNames::ShooterLMGSoldier, Hue::Shooter},
    {UnitNames::RusherShotgun, Hue::Rusher},          {UnitNames::ExplosiveGrenadeSoldier, Hue::Explosive},
    {UnitNames::DefenderDrone, Hue::Defender},        {UnitNames::ShooterHelicopter, Hue::Shooter},
};

// No other screen will need these words, so the tables of texts don't have them.
std::string Say(const char* english, const char* persian) {
    // The choice hangs on the reading direction, not on the language itself, so a second
    // right-to-left language would get the Persian words too. Only those go through Convert.
    return Localization::isRightToLeft() ? Framework::Persian::Convert(persian) : english;
}

// ---- The village ----

void BuildStage(StartPage& start) {
    constexpr BattleScene map = BattleScene::Village;
    Object& scenery = Scenery::Build(map);
    Scenery::Add(scenery, map, {Props::LowCover, {-2.3f, 0, -2}, -10});

    Object& tank = Object::Make("Tank");
    tank.setTag("Player");
    tank.place().Set({3.3f, 0, 7}, Quaternion::Euler(0, 205, 0));
    Machines::Add(tank, UnitNames::ExplosiveTank);

    // Only tag, place and heading are set here. The figure has no model yet and stays inactive, so
    // whoever shows it through start.figure has to see to both.
    start.figure = &Object::Make("Soldier");
    start.figure->setActive(false);
    start.figure->setTag("Player");
    start.figure->place().Set({0, 0, -14}, Quaternion::Euler(0, 165, 0));

    Camera& camera = MakeMainCamera();
    camera.fieldOfView = 38;
    camera.far = 300;
    // The camera turns instead of the soldier moving. He is 3.9 ahead of it (-14 against -17.9),
    // so at 4.5 degrees the middle of the view passes about 0.3 beside him. The columns are 480
    // and 300 wide, so the gap between them is off the middle, and on the other side when the
    // reading direction changes.
    const float aside = Localization::isRightToLeft() ? 4.5f : -4.5f; // degrees: he stands between the two columns
    camera.place().Set({0, 1.2f, -17.9f}, Quaternion::Euler(2, aside, 0));
}

// ---- The top bar ----

Number& AddGrantingPurse(Object& bar, StartPage& start, const std::string& currency, const Span& across,
                         void (StartPage::*grant)()) {
    // The currency's name also picks the picture: "Cash" loads "Currency/Cash". A further currency
    // needs a picture under the same name.
    const Purse purse = AddPurse(bar, currency, across, Pictures::Icon("Currency/" + currency), "");
    purse.button.clicked.Wire(&start, grant);
    return Number::Add(purse.amount, 0);
}

// The spans are written by hand from both ends, so widening one piece means moving its neighbours.
// From the end, gold covers 76 to 76 + 170 = 246, and cash begins at 258.
void BuildTopBar(Object& bar, StartPage& start) {
    start.portrait = &AddPortrait(bar, {Start(0, 58), Middle(58)}, {});
    start.playerName =
        &AddLabel(bar, {Start(72, 200), Top(8, 32)}, "", {.style = TextStyle::Value, .side = Side::Start});
    start.rank = &AddLabel(bar, {Start(272, 110), Top(8, 32)}, "",
                           {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::End});
    // Lies under both the name and the rank: they cover 72 to 272 and 272 to 382, and the bar
    // covers 72 to 72 + 310 = 382.
    start.experience = &AddBar(bar, {Start(72, 310), Top(44, 16)}, 0, {.color = Hue::Go});
    start.rankBadge = &AddPicture(bar, {Start(390, 60), Middle(60)}, {});

    const TextLook power{.style = TextStyle::Value, .color = Hue::Power};
    start.power = &Number::Add(AddValue(bar, {End(492, 150)}, Pictures::Icon("Value/Power"), "", power), 0);
    start.cash = &AddGrantingPurse(bar, start, "Cash", End(258, 220), &StartPage::GrantCash);
    start.gold = &AddGrantingPurse(bar, start, "Gold", End(76, 170), &StartPage::GrantGold);
    // The button names the other language, the one it leads to: "FA" on the English page and "EN"
    // on the Persian one.
    AddButton(bar, "Language", {End(0, 64), Middle(SmallButton)}, Tone::Quiet, Say("FA", "EN"), TextStyle::Value)
        .clicked.Wire(&start, &StartPage::SwitchLanguage);
}

// ---- The units ----

constexpr Spot FaceSpot{End(10, 140), Middle(MediumButton)};

// A face that can't be pressed. Its button and currency stay empty, and UnitRow::Refresh tests for
// that before it uses them.
UnitRow::Face AddWellFace(UnitRow& row, const char* icon, const Span& down = {}) {
    Object& well = AddWell(row.object(), FaceSpot);
    return {&well,
            {},
            &AddValue(well, {{}, down}, Pictures::Icon(icon), "", {.style = TextStyle::Small, .color = Hue::Muted})};
}

// With a price, that stands below the word.
UnitRow::Face AddButtonFace(UnitRow& row, std::string name, Tone tone, const std::string& text, bool hasPrice) {
    Button& button = AddBareButton(row.object(), std::move(name), FaceSpot, tone);
    // All button faces call the same Press. It works out from the row's state what to do, so a
    // button carries no meaning of its own.
    button.clicked.Wire(&row, &UnitRow::Press);
    const TextLook look = TextOn(tone, TextStyle::Value);
    AddLabel(FaceOf(button), {Inside(6), hasPrice ? Top(2, 30) : Span{}}, text, look);
    // Value and currency stay empty here, which tells Refresh that there is no price to write.
    if (!hasPrice) return {&button.object(), &button};

    Object& line = AddLine(FaceOf(button), {{}, Bottom(1, 30)});
    // Cash is only the first picture; Refresh replaces it according to the currency of the price.
    Image& currency = AddToLine(line, Pictures::Icon("Currency/Cash"), 28);
    return {&button.object(), &button, &AddToLine(line, "", TextOn(tone, TextStyle::Small)), &currency};
}

// Builds the row and all its faces at once. They lie on the same spot, and Refresh later leaves
// one of them active. It reads unitId without a check and Press does the same with page, so both
// are set before anything else.
UnitRow& AddUnitRow(Object& list, StartPage& start, const ShownUnit& unit, const Span& down) {
    Object& box = AddRow(list, "Unit " + std::to_string(static_cast<int>(unit.id)), {{}, down});
    auto& row = box.Add<UnitRow>();
    row.unitId = unit.id;
    row.page = &start;
    AddPortrait(box, {Start(10, 96), Middle(70)}, Pictures::Of(unit.id), unit.color);
    // The face takes the last 10 + 140 = 150 of the row. The title ends 154 before the edge, which
    // leaves 4 between them.
    row.title =
        &AddLabel(box, {Between(118, 154), Middle(32, -16)}, "", {.style = TextStyle::Value, .side = Side::Start});
    row.level = &AddLabel(box, {Start(118, 90), Middle(30, 17)}, "",
                          {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::Start});
    row.power = &AddValue(box, {Start(206, 90), Middle(30, 17)}, Pictures::Icon("Value/Power"), "",
                          {.style = TextStyle::Small, .color = Hue::Power, .side = Side::Start});

    // Each state needs a face here, because Refresh switches all of them on or off without asking
    // whether they exist. A new State therefore needs a line of its own.
    row.face(State::Locked) = AddWellFace(row, "Value/Locked");
    row.face(State::ForSale) = AddButtonFace(row, "Buy", Tone::Buy, Texts::Buy(), true);
    row.face(State::Trainable) = AddButtonFace(row, "Train", Tone::Plain, Texts::Train(), true);
    row.face(State::Training) = AddWellFace(row, "Value/Time", Top(6, 34));
    // The bar hangs in the face made on the line above, so the two can't change places. The time
    // in that face is moved up to leave the foot free for it.
    row.progress = &AddBar(*row.face(State::Training).object, {Inside(Gap), Bottom(Gap, ThinBar)}, 0);
    row.face(State::Trained) = AddButtonFace(row, "Activate", Tone::Buy, Texts::Activate(), false);
    row.face(State::Promotable) = AddButtonFace(row, "Promote", Tone::Buy, Texts::Promote(), false);
    return row;
}

void BuildUnits(Object& list, StartPage& start) {
    for (const ShownUnit& unit : ShownUnits) {
        // The number of rows so far is the index of the next: the first gets Share(0, 6), the last
        // Share(5, 6). This needs an empty start.units at the beginning, and the push after the
        // share.
        const Span down = Share(static_cast<int>(start.units.size()), std::ssize(ShownUnits));
        start.units.push_back(&AddUnitRow(list, start, unit, down));
    }
}

// ---- The league, and the ways on ----

void BuildLeague(Object& panel, StartPage& start) {
    start.league = &panel;
    panel.setActive(false);
    Entrance::Add(panel, Entrance::Kind::Fade);
    // Rays and badge have the same centre: -18 + 230 / 2 = 97 and 22 + 150 / 2 = 97. Move them
    // together.
    AddRays(panel, {Middle(230), Top(-18, 230)}, Hue::Line);
    start.leagueBadge = &AddPicture(panel, {Inside(), Top(22, 150)}, {});
    start.leagueName = &AddLabel(panel, {Inside(), Top(176, 46)}, "", {.style = TextStyle::Title, .outlined = true});
    // Makes one of two wells side by side and returns its value for StartPage to fill.
    const auto addValue = [&](int index, const char* icon) {
        return &AddValue(AddWell(panel, {Share(index, 2, PanelPadding), Top(228, 44)}), {}, Pictures::Icon(icon), "");
    };
    start.leaguePlace = addValue(0, "Value/Place");
    start.medals = addValue(1, "Value/Medals");
    start.leagueGoal = &AddLabel(panel, {Inside(52), Top(278, 60)}, "", {.color = Hue::Muted, .wraps = true});
}

void BuildWays(Object& column, StartPage& start) {
    constexpr float large = 120;
    // The tiles stand one Gap above the range button, whose height is part of the sum, so they
    // follow when it changes.
    constexpr Span tiles = Bottom(large + Gap, 100);
    AddTileButton(column, "Rank", {Share(0, 2), tiles}, Tone::Buy, Pictures::Icon("Value/Level"),
                  Say("Next rank", "درجه بعد"))
        .clicked.Wire(&start, &StartPage::GrantRank);
    AddTileButton(column, "Kit", {Share(1, 2), tiles}, Tone::Quiet, Pictures::Icon("Page/Equipment"),
                  Say("Kit", "نمایشگاه"))
        .clicked.Wire(&start, &StartPage::VisitKit);

    Button& range = AddBareButton(column, "Range", {{}, Bottom(0, large)}, Tone::Go);
    range.clicked.Wire(&start, &StartPage::VisitRange);
    // Asked once, while the page is built. Without a scene of that name the button is shown but
    // can't be pressed.
    range.setInteractable(Scenes::CanLoad("Range"));
    // In a height of 120 the word covers 6 to 80 and the hint 82 to 110, so neither has room to
    // grow.
    AddLabel(FaceOf(range), {{}, Top(6, 74)}, Say("RANGE", "میدان تیر"), TextOn(Tone::Go, TextStyle::Hero));
    AddLabel(FaceOf(range), {{}, Bottom(10, 28)}, Say("Esc leads back", "بازگشت با Esc"),
             TextOn(Tone::Go, TextStyle::Small));
}

void BuildNotice(Object& canvas, StartPage& start) {
    // One dialog serves for every notice, so its title and text are empty here and StartPage gets
    // hold of both.
    const DialogParts dialog = AddDialog(canvas, "Notice", "", 150);
    dialog.root.setActive(false);
    dialog.close.clicked.Wire(&start, &StartPage::CloseNotice);
    start.notice = &dialog.root;
    start.noticeTitle = &dialog.title;
    start.noticeText = &AddLabel(dialog.body, {}, "", {.wraps = true});
}

} // namespace

// The language has to be settled first: Say and the texts are asked once, while the labels are
// made, and BuildStage turns the camera by the reading direction.
void BuildStart() {
    // Whoever has just built the game reads English.
    if (!Framework::IO::SaveGame::IsStored()) Localization::setSelectedLanguage(Framework::Language::English);
    BuildLastingObjects();
    Object& canvas = MakeCanvas("Start").object();
    auto& start = canvas.Add<StartPage>();
    BuildStage(start);

    const TextLook overTheWorld{.style = TextStyle::Button, .outlined = true};
    // Hangs on the canvas and not in the page, so it can be seen while the page is inactive.
    start.waiting = &AddLabel(canvas, {{}, Bottom(Margin, 60)}, Texts::ConnectingToServer(), overTheWorld).object();
    const PageParts page = AddPage(canvas, "Page");
    start.page = &page.root;
    page.root.setActive(false);
    BuildTopBar(AddTopBar(page.root), start);
    BuildUnits(AddBox(page.body, "Units", {Start(0, 480)}), start);
    Object& column = AddBox(page.body, "Column", {End(0, 300)});
    BuildLeague(AddPanel(column, "League", {{}, Top(0, 350)}), start);
    BuildWays(column, start);
    // The notice is also outside the page and doesn't depend on the page being active.
    BuildNotice(canvas, start);
}

} // namespace Olvex::Content
