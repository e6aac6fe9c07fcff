/*
 * Shows the widgets side by side in their various states, and one hint in all the game's
 * languages. BuildWidgets splits the screen into bands and hands each part to a helper. Some
 * states need input, so the helpers leave references to those controls in a shared Demonstrator,
 * which acts on them once it has started. Both sheets are made in English and in Persian.
 */
#include "content/showroom/screens/ScreenSheet.h"
#include "content/showroom/sheets/Families.h"
#include "engine/storage/Assets.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/text/Texts.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Widgets;
using namespace Game;
using Framework::Format::Convert;
using Pictures::Icon;

namespace {

// Puts controls into states that otherwise only the player's input brings about.
class Demonstrator : public Component {
public:
    std::vector<Ref<Button>> pressed;
    // This and `hit` are used without a check, so AddInputs and AddBars must have set them before
    // the component starts.
    Ref<InputField> typedIn;
    Ref<Bar> hit;

    void Started() override {
        for (const Ref<Button>& button : pressed) {
            // The pointer has to come before the press, as it would with a real player. No release
            // follows, so the button stays held.
            button->PointerCame();
            button->Pressed({});
        }
        typedIn->Edit();
        // The bar was made at 0.6, so the run to 0.45 is a loss of 0.15.
        hit->RunTo(0.45f);
        hit->setEnabled(false); // so that the lost part stays visible
    }
};

// Each tone is shown twice, resting above and pressed below. Columns are 166 apart and 154 wide,
// so the five tones take up 0 to 818 and the buttons that are off stand in a sixth column at 5 *
// 166 = 830. Another tone would run into them.
void AddButtons(Object& body, Demonstrator& demonstrator) {
    const std::pair<Tone, std::string> buttons[] = {{Tone::Go, Texts::Continue()},
                                                    {Tone::Buy, Texts::Buy()},
                                                    {Tone::Plain, Texts::Equip()},
                                                    {Tone::Quiet, Texts::Cancel()},
                                                    {Tone::Danger, Texts::Leave()}};
    int column = 0;
    for (const auto& [tone, text] : buttons) {
        const Span across = Start(166 * static_cast<float>(column++), 154);
        AddButton(body, "Resting", {across, Top(0, SmallButton)}, tone, text);
        demonstrator.pressed.push_back(&AddButton(body, "Pressed", {across, Top(70, SmallButton)}, tone, text));
    }
    AddButton(body, "Off", {Start(830, 154), Top(0, SmallButton)}, Tone::Plain, Texts::Equip()).setInteractable(false);
    AddButton(body, "Off", {Start(830, 154), Top(70, SmallButton)}, Tone::Go, Texts::Train()).setInteractable(false);
    AddArrowButton(body, "Back", {End(160, 72), Top(0, SmallButton)}, Side::Start);
    AddArrowButton(body, "Next", {End(160, 72), Top(70, SmallButton)}, Side::End);
    Button& tile =
        AddTileButton(body, "Units", {End(0, 146), Top(0, 126)}, Tone::Quiet, Icon("Page/Units"), Texts::Units());
    AddCountBadge(tile.object(), Convert(3));

    const Picture cash = Icon("Currency/Cash");
    AddPriceButton(body, "Train", {Start(0, 320), Top(140, LargeButton)}, Tone::Go, Texts::Train(), cash, 3590);
    AddPriceButton(body, "Buy", {Start(332, 154), Top(150, MediumButton)}, Tone::Buy, "", Icon("Currency/Gold"), 250);
    // The button itself has no state for a price the player can't pay, so the colour is set on the
    // label of the amount.
    AddPriceButton(body, "Dear", {Start(498, 180), Top(150, MediumButton)}, Tone::Quiet, "", cash, 48'000)
        .price.amount->Find<Label>()
        ->setColor(Hue::TooDear);
    AddTabs(body, {Start(690, 350), Top(156, SmallButton)},
            {{"Weapons", Texts::Weapons()}, {"Soldiers", Texts::Soldiers()}});
    AddPurse(AddBox(body, "Purse", {End(0, 180), Top(156, SmallButton)}), "Gold", {}, Icon("Currency/Gold"),
             Convert(385));
}

void AddInputs(Object& panel, Demonstrator& demonstrator) {
    demonstrator.typedIn = &AddField(panel, "Name", {Inside(), Top(16, FieldHeight)}, Texts::SquadName());
    demonstrator.typedIn->setText("Desert Foxes");
    AddField(panel, "Search", {Inside(), Top(84, FieldHeight)}, Texts::SearchForSquad());
    for (int i = 0; i < 3; ++i) {
        const Spot spot{Start(16 + 102 * static_cast<float>(i), SwitchWidth), Top(148, 56)};
        // Shows three states: on, off, and on but not to be changed.
        AddSwitch(panel, "Switch", spot, i != 1).setInteractable(i < 2);
    }
    AddSlider(panel, "Music", {Inside(), Top(204, 56)}, 0.6f);
}

void AddBars(Object& panel, Demonstrator& demonstrator) {
    AddBar(panel, {Inside(20), Top(22, ThinBar)}, 0.55f).setGain(0.1f);
    AddBar(panel, {Inside(20), Top(48, ThickBar)}, 0.75f, {.color = Hue::Plain});
    demonstrator.hit = &AddBar(panel, {Inside(20), Top(84, ThickBar)}, 0.6f, {.color = Hue::Danger, .from = Side::End});
    // Seven of twelve steps. The share is a multiple of 1/12, so the fill ends exactly at a step.
    AddBar(panel, {Inside(20), Top(120, ThickBar)}, 7.0f / 12, {.color = Hue::Power, .steps = 12});
    AddStars(panel, {Start(16, 150), Top(158, 30)}, 4, 6, Side::Start);
    AddWordBadge(panel, {End(20, 96), Top(159, 28)}, Texts::Free());
    AddValue(AddWell(panel, {Share(0, 2, 16), Bottom(16, 48)}), {}, Icon("Value/Medals"), Convert(312));
    AddPrice(AddWell(panel, {Share(1, 2, 16), Bottom(16, 48)}), {}, Icon("Currency/Cash"), 900);
}

// Item cards are placed from the start and the rest from the end. The four cards are 208 apart and
// 196 wide, so they reach 3 * 208 + 196 = 820.
void AddCards(Object& body) {
    const auto cardAt = [&](int column, const ItemLook& look) -> ItemCard& {
        return AddItemCard(body, "Card", {Start(208 * static_cast<float>(column), 196), Bottom(0, 146)}, look);
    };
    const auto unit = [](UnitCategory category, UnitNames id, const std::string& title) {
        return UnitLook(category, Pictures::Of(id), title, 3);
    };
    cardAt(0, unit(UnitCategory::Shooter, UnitNames::ShooterSniperSoldier, Texts::Shooter())).setChosen(true);
    cardAt(1, unit(UnitCategory::Explosive, UnitNames::ExplosiveTank, Texts::Explosive()));
    cardAt(2, unit(UnitCategory::Rusher, UnitNames::RusherFlamer, Texts::Locked())).setLocked(true);
    cardAt(3, {Pictures::Of(WeaponNames::Ak47), Texts::Weapons()});
    AddWarcard(body, {End(280, 114), Bottom(-4, 152)}, Pictures::Of(WarcardNames::Airstrike), WarcardType::Gold);
    AddWarcard(body, {End(160, 114), Bottom(-4, 152)}, Pictures::Of(WarcardNames::Medikit), WarcardType::Silver);
    AddPortrait(body, {End(0, 146), Bottom(0, 146)}, Pictures::Of(SoldierNames::Tolvaren));
}

void BuildWidgets() {
    // The temporary ScreenSheet holds nothing but references, so the canvases outlive it.
    Object& body = AddWithinMargins(ScreenSheet().canvas, "Widgets");
    // Added before there are any controls, because the helpers fill it in. It must not start until
    // AddInputs and AddBars have run.
    auto& demonstrator = body.Add<Demonstrator>();
    AddButtons(body, demonstrator);
    // One band for the three middle parts, from 242 to 512. The inputs end at 320, the bars go
    // from 332 to 678 and the rest begins at 690, which leaves 12 between them.
    const Span middle = Top(242, 270);
    AddInputs(AddPanel(body, "Inputs", {Start(0, 320), middle}), demonstrator);
    AddBars(AddPanel(body, "Bars", {Start(332, 346), middle}), demonstrator);

    Object& rest = AddBox(body, "Rest", {Between(690, 0), middle});
    for (int i = 0; i < 2; ++i) {
        Object& row = AddRow(rest, "Row", {Share(i, 2), Top(0, RowHeight)}, i == 1);
        AddPicture(row, {Start(8, 52), Middle(52)}, Pictures::Emblem(2 + 103 * i));
        AddLabel(row, {Between(68, 12)}, i == 1 ? Texts::Player() : Texts::Squad(), {.side = Side::Start});
    }
    Object& offer = AddOfferPanel(rest, "Offer", {{}, Between(RowHeight + Gap, 0)});
    const char* rewards[] = {"Pack/Gold3", "GoldPack", "BigVIP"};
    // The multiplication binds tighter than the shift, so the amounts are 200, 200 >> 3 = 25 and
    // 200 >> 6 = 3: one each of three, two and one digits.
    for (int i = 0; i < 3; ++i)
        AddReward(offer, {Share(i, 3, 30, 24), Between(36, 22)}, Icon(rewards[i]), Convert(200 >> 3 * i), i);
    AddCards(body);
}

// The same text in each of the game's languages.
void BuildLanguages() {
    // Takes the hint straight from each language's own dictionary instead of asking for the
    // selected language's text. The lines are therefore the same in both versions of the sheet.
    Object& panel = AddPanel(ScreenSheet().canvas, "Languages", Inset(Gap));
    panel.Add<KeepsSides>();
    const auto& languages = Framework::Localization::Instance().languages;
    const int count = static_cast<int>(languages.size());
    // The index serves both the list of languages and LanguageNames, so the two must have the same
    // order.
    for (int i = 0; i < count; ++i) {
        const std::string& hints = languages[i].dictionaries[Framework::Localization::HintTexts];
        const std::string& line = Assets::Load<Framework::Dictionary>(hints)->GetValue("Hint6");
        const Span down = Share(i, count, Gap, 0);
        AddLabel(panel, {Start(24, 200), down}, Framework::LanguageNames[i],
                 {.color = Hue::Muted, .side = Side::Start});
        // Each line appears twice, in the plain style and as an outlined button text, to show both
        // in every script.
        AddLabel(panel, {Start(230, 460), down}, line, {.side = Side::Start});
        AddLabel(panel, {Between(700, 16), down}, line,
                 {.style = TextStyle::Button, .side = Side::Start, .outlined = true});
    }
}

} // namespace

Sheets WidgetSheets() {
    Sheets sheets;
    AddInBothLanguages(sheets, "Widgets", &BuildWidgets);
    AddInBothLanguages(sheets, "Languages", &BuildLanguages);
    return sheets;
}

} // namespace Olvex::Content
