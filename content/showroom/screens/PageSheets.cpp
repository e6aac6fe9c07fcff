// Sheets that show the widgets together, as pages with made-up values.
#include "content/models/Daylight.h"
#include "content/models/figures/Puppet.h"
#include "content/showroom/screens/ScreenSheet.h"
#include "content/showroom/sheets/Families.h"
#include "engine/canvas/Canvas.h"
#include "engine/picture/Camera.h"
#include "framework/text/Format.h"
#include "game/text/Texts.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Widgets;
using namespace Game;
using namespace Framework::Format;
using Framework::Localization;
using Pictures::Icon;

namespace {

constexpr TextLook Caption{.color = Hue::Muted};
constexpr TextLook Heading{.style = TextStyle::Title, .outlined = true};

// Item names come from the ItemTexts table, not from Texts. The keys used here are built from unit
// names, such as "Unit_ShooterLMGSoldier".
const std::string& ItemText(const std::string& key) { return Localization::GetText(key, Localization::ItemTexts); }

// The entries at the end are placed by hand, as a distance from the end edge and a width. Gold
// takes 76 to 230, Cash begins 14 further on at 244 and ends at 442, Dogtags begins at 456 and
// Power at 630. Widening one means moving those beyond it, and the title's end inset of 780 must
// stay clear of Power, which ends at 770.
void AddHead(Object& canvas, std::string_view title) {
    Object& bar = AddTopBar(canvas);
    AddArrowButton(bar, "Back", {Start(0, 76), Middle(SmallButton)}, Side::Start);
    AddLabel(bar, {Between(94, 780)}, title, {.style = TextStyle::Title, .side = Side::Start, .outlined = true});
    AddPrice(bar, {End(630, 140)}, Icon("Value/Power"), 4270, {.style = TextStyle::Value, .color = Hue::Power});
    AddPurse(bar, "Dogtags", End(456, 160), Icon("Value/Dogtag"), Convert("5/7"));
    AddPurse(bar, "Cash", End(244, 198), Icon("Currency/Cash"), Number::TextOf(24'860));
    AddPurse(bar, "Gold", End(76, 154), Icon("Currency/Gold"), Number::TextOf(385));
    AddIconButton(bar, "Settings", {End(0, 60), Middle(SmallButton)}, Tone::Quiet, Icon("Page/Settings"));
}

// ---- The army ----

void AddTier(Object& list, float top, int tier, int locked,
             std::array<std::tuple<const char*, UnitNames, UnitCategory>, 4> units) {
    Object& head = AddLine(list, {Inside(), Top(top, 30)}, Side::Start);
    AddToLine(head, Texts::Tier(), {.style = TextStyle::Small, .color = Hue::Muted});
    AddToLine(head, Convert(tier), {.style = TextStyle::Small, .color = Hue::Muted});
    AddStars(list, {Start(92, 120), Top(top, 30)}, tier, tier, Side::Start);
    // The dividing line begins after the stars, 22 further along for each one: at 170 for tier 3
    // and at 192 for tier 4.
    AddPlate(list, {Between(104 + 22 * static_cast<float>(tier), 18), Top(top + 14, 2)}, Plates::Solid(), Hue::Line);
    for (int i = 0; i < 4; ++i) {
        const auto [name, id, category] = units[static_cast<size_t>(i)];
        // Two columns and two rows. The row is an integer division made before the cast, so cards
        // 0 and 1 share a row. Rows are 158 apart and 146 high, so a tier ends 38 + 158 + 146 =
        // 342 below its top. The tier after it must start beyond that, as 364 does after 12.
        const Spot spot{Share(i % 2, 2, 18), Top(top + 38 + 158 * static_cast<float>(i / 2), 146)};
        ItemCard& card = AddItemCard(list, name, spot,
                                     UnitLook(category, Pictures::Of(id), ItemText(std::string("Unit_") + name), tier));
        // Locks the last `locked` cards: with 3, those from index 1 on, which leaves the first one
        // open. With 0 the limit is 4, which no index reaches.
        card.setLocked(i >= 4 - locked);
        // The chosen card is the unit that AddModel puts on the pedestal and AddDetails describes.
        // Another choice has to be changed in all three.
        card.setChosen(id == UnitNames::ShooterLMGSoldier);
    }
}

// Rows are 62 apart and 54 high, so index 0 starts at 154 and index 3 ends at 394. The filled
// share is passed separately and isn't worked out from `value`. A gain of zero leaves out the gain
// label and lets the value move from 44 to the very end of the row.
void AddStat(Object& panel, int index, const char* icon, std::string_view title, int value, int gain, float share,
             const Color& color) {
    Object& stat = AddBox(panel, icon, {Inside(), Top(154 + 62 * static_cast<float>(index), 54)});
    AddPicture(stat, {Start(-2, 40), Middle(40)}, Icon(icon));
    AddLabel(stat, {Between(48, 100), Top(0, 30)}, title, {.side = Side::Start});
    AddLabel(stat, {End(gain ? 44 : 0, 60), Top(0, 30)}, Convert(value),
             {.style = TextStyle::Value, .side = Side::End});
    if (gain)
        AddLabel(stat, {End(0, 40), Top(0, 30)}, ConvertSigned(gain),
                 {.style = TextStyle::Small, .color = Hue::Gain, .side = Side::End});
    // The gain on the bar has a fixed length of 0.06, whatever the number beside it, so +1 and +6
    // look alike here.
    AddBar(stat, {Between(48, 2), Top(36, ThinBar)}, share, {.color = color}).setGain(gain ? 0.06f : 0);
}

// The kind, the power and the stats are placed from the top down, the costs and the button from
// the bottom up. Nothing keeps the two groups apart, so the panel must be tall enough for the
// stats, which end at 394, and for the costs, which reach 192 above the bottom.
void AddDetails(Object& panel) {
    Object& kind = AddWell(panel, {Inside(), Top(16, 66)});
    AddPortrait(kind, {Start(8, 50), Middle(50)}, Icon("Category/Shooter"), Hue::Shooter)
        .rect()
        .setAnchoredSize({-12, -12});
    AddLabel(kind, {Between(70, 60)}, Texts::Shooter(), {.style = TextStyle::Button, .side = Side::Start});
    AddIconButton(kind, "Info", {End(8, 44), Middle(44)}, Tone::Quiet, Icon("Sign/Info"));

    Object& power = AddBox(panel, "Power", {Inside(), Top(96, 48)});
    AddPicture(power, {Start(-2, 44)}, Icon("Value/Power"));
    AddLabel(power, {Between(52, 120)}, Texts::UnitPW(),
             {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::Start});
    AddLabel(power, {End(44, 76)}, Convert(148), {.style = TextStyle::Title, .color = Hue::Power, .side = Side::End});
    AddLabel(power, {End(0, 40)}, ConvertSigned(3), {.style = TextStyle::Small, .color = Hue::Gain, .side = Side::End});

    AddStat(panel, 0, "Value/Level", Texts::UnitLevel(), 24, 1, 0.72f, Hue::Go);
    AddStat(panel, 1, "Value/Attack", Texts::UnitAttack(), 128, 4, 0.5f, Hue::Chosen);
    AddStat(panel, 2, "Value/Health", Texts::UnitHealth(), 203, 6, 0.58f, Hue::Chosen);
    AddStat(panel, 3, "Ability/1", ItemText("Abi_ShooterLMGSoldier"), 18, 0, 0.3f, Hue::Bronze);

    const std::tuple<std::string, const char*, std::string> costs[] = {
        {Texts::EnergyCost(), "Value/Energy", Convert(2)}, {Texts::Cooldown(), "Value/Time", TimeSeconds(3)}};
    for (int i = 0; i < 2; ++i) {
        const auto& [title, icon, value] = costs[i];
        // The wells start 120 above the bottom to leave room for the button, so PanelPadding and
        // LargeButton together must not exceed that.
        Object& well = AddWell(panel, {Share(i, 2, PanelPadding), Bottom(120, 72)});
        AddLabel(well, {Inside(4), Top(4, 30)}, title, Caption);
        AddValue(well, {{}, Bottom(6, 32)}, Icon(icon), value);
    }
    AddPriceButton(panel, "Train", {Inside(), Bottom(PanelPadding, LargeButton)}, Tone::Go, Texts::Train(),
                   Icon("Currency/Cash"), 3590);
}

// Puts the model between the two panels. Their widths differ, so that isn't the middle of the screen.
void AddModel(const ScreenSheet& sheet, Object& middle) {
    // The list is 440 wide and the details are 360, with the same gap beside both, so the middle
    // of the free space lies (440 - 360) / 2 = 40 from the middle of the body. It has to follow
    // the widths in BuildArmyPage.
    constexpr float shift = 40;
    // The glow and the pedestal go on the canvas behind, because the model has to stand in front
    // of them. The name and the button go on the front canvas, in a box that already lies between
    // the panels and so needs no shift.
    AddGlow(sheet.behind, {Middle(900, shift), Middle(900, 30)}, Hue::Plain.withAlpha(0.55f));
    AddPicture(sheet.behind, {Middle(376, shift), Middle(112, 250)}, Plates::Pedestal());
    AddLabel(middle, {{}, Top(0, 46)}, ItemText("Unit_ShooterLMGSoldier"), Heading);
    AddButton(middle, "ActiveUnits", {Middle(230), Bottom(-6, SmallButton)}, Tone::Quiet, Texts::ActiveUnits(),
              TextStyle::Value);

    MakeDaylight({.sunHeading = 32, .sun = 0xffe9c4, .fromAbove = 0xa3b1d6, .fogEnd = 0});
    Camera& camera = *sheet.behind.Need<Canvas>().camera;
    camera.fieldOfView = 22;
    // The figure isn't moved; the camera goes the other way instead, 40 * 0.0041 = 0.164 to the
    // left, which makes the figure appear to the right. In a right-to-left language the panels
    // change sides, and so does the sign. The factor turns canvas units into world units for this
    // field of view and distance, so it must change with either.
    camera.place().Set({(Localization::isRightToLeft() ? shift : -shift) * 0.0041f, 2.05f, -7.5f},
                       Quaternion::Euler(8, 0, 0));
    Object& figure = Object::Make("Model");
    figure.place().setEulerAngles({0, 160, 0});
    Puppet::Make(figure, FigureModel::Of(UnitNames::ShooterLMGSoldier));
}

void BuildArmyPage() {
    using enum UnitNames;
    using enum UnitCategory;
    const ScreenSheet sheet;
    Object& body = AddPage(sheet.canvas, "Army").body;
    // The negative inset lets the panel run 140 past the bottom of the body. The second tier
    // starts at 364 and needs 342, so the list takes 706 in all.
    Object& list = AddPanel(body, "Units", {Start(0, 440), Between(0, -140)});
    AddTier(list, 12, 3, 0,
            {{{"ShooterLMGSoldier", ShooterLMGSoldier, Shooter},
              {"ExplosiveRpgSoldier", ExplosiveRpgSoldier, Explosive},
              {"RusherShield", RusherShield, Rusher},
              {"DefenderDrone", DefenderDrone, Defender}}});
    AddTier(list, 364, 4, 3,
            {{{"RusherFlamer", RusherFlamer, Rusher},
              {"DefenderToyota", DefenderToyota, Defender},
              {"ShooterHelicopter", ShooterHelicopter, Shooter},
              {"ExplosiveTank", ExplosiveTank, Explosive}}});
    AddModel(sheet, AddBox(body, "Middle", {Between(440 + Gap, 360 + Gap)}));
    AddDetails(AddPanel(body, "Details", {End(0, 360)}));
    AddHead(sheet.canvas, Texts::Units());
}

// ---- The league ----

void AddRival(Object& body, int index) {
    // `index` must stay below seven, the number of names, and SoldierIds must have as many
    // entries. The values fall with the place: from index 0 to 6 the rank goes from 38 to 8, the
    // power from 5120 to 3830 and the medals from 486 to 204.
    constexpr const char* names[] = {"Arash", "Rostam", "Sohrab", "Kaveh", "Bahram", "Dariush", "Farhad"};
    constexpr Color colors[] = {Hue::Plain, Hue::Shooter, Hue::Defender, Hue::Explosive};
    Object& row = AddRow(body, names[index], {{}, Top(70 + 76 * static_cast<float>(index), RowHeight)}, index == 3);
    AddPlace(row, {Start(14, 52), Middle(52)}, index + 1);
    AddPortrait(row, {Start(80, 48), Middle(48)}, Pictures::Of(FigureModel::SoldierIds()[static_cast<size_t>(index)]),
                colors[index % 4]);
    AddPicture(row, {Start(140, 48), Middle(48)}, Pictures::Rank(38 - 5 * index));
    AddLabel(row, {Between(200, 360)}, names[index], {.side = Side::Start});
    AddPrice(row, {End(190, 140)}, Icon("Value/Power"), 5120 - 215 * index,
             {.style = TextStyle::Value, .color = Hue::Power, .side = Side::Start});
    AddPrice(AddWell(row, {End(14, 136), Middle(44)}), {}, Icon("Value/Medals"), 486 - 47 * index);
}

void AddLeagueDialog(Object& canvas) {
    Object& body = AddDialog(canvas, "LeagueFinished", Texts::LeagueFinished(), 420).body;
    // Centres the rays on the emblem: -92 + 380 / 2 = 98, which is half of the emblem's height of
    // 196.
    AddRays(body, {Middle(380), Top(-92, 380)});
    AddPicture(body, {{}, Top(0, 196)}, Pictures::Of(Zub::Service::LeagueId::Gold1, Pictures::Size::Large));
    AddLabel(body, {{}, Top(196, 46)}, Texts::Gold1(),
             {.style = TextStyle::Title, .color = Hue::Gold, .outlined = true});
    const std::tuple<std::string, const char*, int> gains[] = {{Texts::LeagueBounce(), "Currency/Cash", 900},
                                                               {Texts::SquadPoints(), "Value/SquadPoints", 12}};
    for (int i = 0; i < 2; ++i) {
        const auto& [title, icon, amount] = gains[i];
        // The offset lifts the wells above the button, which stands at the bottom, with one
        // padding between them.
        Object& well = AddWell(body, {Share(i, 2), Bottom(MediumButton + PanelPadding, 80)});
        AddLabel(well, {Inside(4), Top(6, 30)}, title, Caption);
        AddPrice(well, {{}, Bottom(6, 36)}, Icon(icon), amount);
    }
    AddButton(body, "Continue", {Middle(260), Bottom(0, MediumButton)}, Tone::Go, Texts::Continue());
}

void BuildLeaguePage() {
    const ScreenSheet sheet;
    Object& body = AddPage(sheet.canvas, "League").body;
    AddTabs(body, {{}, Top(0, SmallButton)},
            {{"Leagues", Texts::PlayerLeagues()},
             {"SquadWar", Texts::SquadWar()},
             {"Squad", Texts::Squad()},
             {"AllTime", Texts::AllTime()}});
    // Seven rows, as many as AddRival has names for. The last one starts at 70 + 76 * 6 = 526.
    for (int index = 0; index < 7; ++index) AddRival(body, index);
    AddHead(sheet.canvas, Texts::League());
    AddLeagueDialog(sheet.canvas);
}

} // namespace

// Two pages in two languages make four sheets. The builders are passed as plain function pointers
// and run when a sheet is built, not here.
Sheets PageSheets() {
    Sheets sheets;
    AddInBothLanguages(sheets, "ArmyPage", &BuildArmyPage);
    AddInBothLanguages(sheets, "LeaguePage", &BuildLeaguePage);
    return sheets;
}

} // namespace Olvex::Content
