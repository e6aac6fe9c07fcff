/*
 * Builds the settings dialog: a panel with four tabs, and a row of three buttons below it. The
 * first three tabs are filled through a Sheet, which places titled controls line by line and
 * returns each control, so that it can be stored in the SettingsPage. The language line is
 * special, as its button opens a second dialog that is created along with it. The credits tab is
 * laid out by hand. The cloud save dialog must exist beforehand, because one of the lower buttons
 * keeps a pointer to it.
 */
#include "content/menus/account/AccountDialogs.h"
#include "content/menus/common/Displays.h"
#include "game/app/LegalButtons.h"
#include "game/menus/account/CloudSaveDialog.h"
#include "game/menus/account/LanguageChoice.h"
#include "game/menus/account/SettingsPage.h"
#include "game/widgets/MenuChrome.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::OptionBox;

namespace Olvex::Content::Menus {

namespace {

// Lines repeat every 60 + 6 = 66, so the fifth one ends at 4 * 66 + 60 = 324.
constexpr float LineHeight = 60, LineGap = 6;
constexpr float ControlWidth = 380;
constexpr float IconSize = 36;
constexpr Spot ControlSpot{End(6, ControlWidth), Middle(SmallButton)};

// A tab with five lines, filled from the top. The name of a control is the key of its title.
class Sheet {
public:
    // A sheet holds just a reference to its tab and a position, so it can be a temporary that is
    // passed by value. Every new sheet starts at the top again, so use one per tab.
    explicit Sheet(Object& tab) : tab_(tab) {}

    // The key serves both as the slider's name and as its title. The slider is 20 narrower than
    // the space which the title leaves free.
    Slider* Range(const char* key, const char* icon) {
        return &AddSlider(AddTitled(key, icon, {}, ControlWidth), key, {End(PanelPadding, ControlWidth - 20)}, 0);
    }
    OptionBox* Choice(const char* key, const char* icon, std::vector<std::string> options) {
        return &AddOptionBox(AddTitled(key, icon, {}, ControlWidth), key, ControlSpot, std::move(options));
    }
    // Takes half a line, so two switches share one.
    Toggle* Switch(const char* key, const char* icon) {
        // The first switch of a pair gets half 0 and takes a new line. The second gets half 1 and
        // steps back onto that line: with lines_ at 4 after the first, it returns to 3 and leaves
        // 4 again. Both switches of a pair must be added directly after one another, since a
        // slider or choice in between would be the line stepped back onto.
        const int half = std::exchange(hasHalfLine_, !hasHalfLine_) ? 1 : 0;
        lines_ -= half;
        Object& line = AddTitled(key, icon, Share(half, 2, 0, LineGap), SwitchWidth);
        return &AddSwitch(line, key, {End(PanelPadding, SwitchWidth)}, false);
    }
    // Each call uses up one line, even when the control covers half of it. The title runs from
    // behind the icon to 2 * Gap before the control, so controlWidth has to match the control that
    // the caller adds.
    Object& AddTitled(const char* key, const char* icon, const Span& across, float controlWidth) {
        Object& line = AddWell(tab_, {across, NextLine()});
        AddPicture(line, {Start(Gap, IconSize), Middle(IconSize)}, Pictures::Icon(icon));
        AddText(line, {Between(IconSize + 2 * Gap, controlWidth + 2 * Gap)}, Key{key}, {.side = Side::Start});
        return line;
    }

private:
    // Returns the current line and then advances, so the line with index 3 starts at 3 * 66 = 198.
    Span NextLine() { return Top(static_cast<float>(lines_++) * (LineHeight + LineGap), LineHeight); }

    Object& tab_;
    int lines_ = 0;
    // True while the right half of the latest switch line is still free.
    bool hasHalfLine_ = false;
};

// There are too many languages for a box with arrows. So a button shows the selected one, and opens a dialog with all
// of them.
OptionBox& AddLanguageButton(Framework::MenuManager& menu, Object& line) {
    // The dialog's height is computed from Rows, while the loop below runs over all names. These
    // numbers have room for 16 languages, and more would need another row or column.
    constexpr int Columns = 4, Rows = 4;
    constexpr float Height = MediumButton;
    auto [dialog, body] =
        AddMenuDialog(menu, "Languages", {Key{"Language"}, Rows * (Height + Gap) - Gap, DialogWidth::Wide});
    Button& button = Opens(AddButton(line, "Language", ControlSpot, Tone::Plain, ""), dialog);
    auto& selected = button.object().Add<Framework::LanguageOptionBox>(
        [&](Framework::LanguageOptionBox& box) { box.optionLabel = button.object().FindBelow<Label>(true); });
    for (int i = 0; i < static_cast<int>(std::size(Framework::LanguageNames)); ++i) {
        // The index becomes the enumerator, so LanguageNames has to be in the order of the
        // enumeration, starting at zero.
        const auto language = static_cast<Framework::Language>(i);
        // Fills row by row: index 6 goes to column 6 % 4 = 2 in row 6 / 4 = 1.
        const Spot spot{Share(i % Columns, Columns), Top(static_cast<float>(i / Columns) * (Height + Gap), Height)};
        Button& each = AddButton(body, std::string(Framework::LanguageNames[static_cast<size_t>(i)]), spot, Tone::Quiet,
                                 Framework::LanguageOptionBox::OwnName(language));
        auto& choice = each.object().Add<LanguageChoice>([&](LanguageChoice& made) {
            made.language = language;
            // All choices point to the one option box on the button in the settings, which is how
            // a tap in this dialog reaches it.
            made.box = &selected;
            made.mark = &AddPlate(each.object(), {}, Plates::Frame(12, 3), Hue::Chosen).object();
        });
        each.clicked.Wire(&choice, &LanguageChoice::Choose);
        // The same button also answers the dialog with OK, so one tap both chooses the language
        // and confirms.
        each.object().Add<Framework::DialogButton>().result = Framework::DialogResult::OK;
    }
    return selected;
}

void AddGeneral(SettingsPage& dialog, Framework::MenuManager& menu, Sheet sheet) {
    // The language needs its own kind of button, so it takes a bare titled line instead of a
    // slider or choice. With the two sliders and two pairs of switches, the tab's five lines are
    // full.
    dialog.language = &AddLanguageButton(menu, sheet.AddTitled("Language", "Setting/Language", {}, ControlWidth));
    dialog.musicVolume = sheet.Range("Music", "Setting/Music");
    dialog.soundVolume = sheet.Range("Sound", "Setting/Sound");
    dialog.unitSpeech = sheet.Switch("UnitSpeech", "Page/Chat");
    dialog.vibration = sheet.Switch("Vibration", "Setting/Vibration");
    dialog.googleAutoLogin = sheet.Switch("StoreSignIn", "Setting/StoreAccount");
    dialog.lootbox = sheet.Switch("LootBoxes", "Page/LootBoxes");
}

void AddControls(SettingsPage& dialog, Sheet sheet) {
    dialog.aimMode = sheet.Choice("AimingMode", "Setting/Aiming", {"Standard", "Advanced"});
    dialog.aimAsist = sheet.Range("AimAsist", "Value/Accuracy");
    dialog.sensitivity = sheet.Range("Sensitivity", "Sign/Hand");
    dialog.coverMode = sheet.Choice("CoverMode", "Value/Cover", {"Smart", "Static"});
    // A single switch fills the first half of the fifth line, and a second one would still fit
    // beside it.
    dialog.autoAimDown = sheet.Switch("AutoAimDown", "Arrow/Down");
}

void AddGraphics(SettingsPage& dialog, Sheet sheet) {
    dialog.gameQuality = sheet.Choice("GameQuality", "Setting/Quality", {"Low", "Medium", "High", "VeryHigh"});
    dialog.screenQuality = sheet.Choice("ScreenQuality", "Sign/Picture", {"Low", "Medium", "High"});
    dialog.opponentHealthbar = sheet.Switch("EnemyUnitsHealthbar", "Value/Health");
    dialog.playerHealthbar = sheet.Switch("MyUnitsHealthbar", "Value/Health");
    dialog.blood = sheet.Switch("Blood", "Setting/Blood");
}

// Legal has to be a component derived from LegalButton, because its inherited Click is what gets
// wired. It is added to the button's own object, so the two live and go together.
template <class Legal>
void AddLegalButton(Object& tab, int index, const char* key) {
    Button& button = AddTextButton(tab, key, {Share(index, 2), Bottom(0, SmallButton)}, Tone::Quiet, Key{key});
    button.clicked.Wire(&button.object().Add<Legal>(), &LegalButton::Click);
}

void AddCredits(Object& tab) {
    AddText(tab, {{}, Top(0, 50)}, Key{"GameTitle"}, {.style = TextStyle::Title, .outlined = true});
    AddTextOf<GameVersionText>(tab, {{}, Top(50, 28)}, {TextStyle::Small, Hue::Muted});
    // The four lines in the well end at 124 + 32 = 156, inside its height of 170.
    Object& well = AddWell(tab, {{}, Top(86, 170)});
    AddText(well, {Inside(), Top(8, 34)}, Key{"IconsBy"}, {.color = Hue::Muted});
    // The icons' licence demands that their authors are named.
    AddLabel(well, {Inside(), Top(44, 40)}, "Lorc, Delapouite et al. (game-icons.net)");
    AddLabel(well, {Inside(), Top(86, 32)}, "CC BY 3.0: creativecommons.org/licenses/by/3.0", {TextStyle::Small})
        .setTags(false); // keeps its digits in Persian
    AddText(well, {Inside(), Top(124, 32)}, Key{"IconsChanged"}, {TextStyle::Small, Hue::Muted});
    AddLegalButton<PrivacyButton>(tab, 0, "SPLASH_SCREEN_PRIVACY_POLICY");
    AddLegalButton<TermsButton>(tab, 1, "SPLASH_SCREEN_TERMS");
}

void AddFoot(SettingsPage& dialog, Object& body, Framework::Dialog& cloudSave) {
    const auto add = [&](int index, const char* name, Tone tone, const char* key) -> Button& {
        return AddTextButton(body, name, {Share(index, 3), Bottom(0, MediumButton)}, tone, Key{key});
    };
    add(0, "Defaults", Tone::Quiet, "Defaults").clicked.Wire(&dialog, &SettingsPage::DefaultSettings);
    Button& cloud = add(1, "Cloud save", Tone::Plain, "CloudSave");
    // The click goes through this component, which holds the dialog, instead of opening the dialog
    // directly.
    auto& entry = cloud.object().Add<GooglePlayButton>();
    entry.dialog = &cloudSave;
    cloud.clicked.Wire(&entry, &GooglePlayButton::Click);
    add(2, "Done", Tone::Go, "Ok").object().Add<Framework::DialogButton>().result = Framework::DialogResult::OK;
}

} // namespace

Framework::Dialog& AddSettingsDialog(Framework::MenuManager& menu, Framework::Dialog& cloudSave) {
    auto [dialog, body] =
        AddMenuDialog<SettingsPage>(menu, "Settings dialog", {Key{"Settings"}, 476, DialogWidth::Wide});
    // AddTabPanel returns a reference, so this refers to the list inside the living panel and not
    // to a temporary. Its order is that of the titles, and the indices below rely on it.
    const auto& tabs = AddTabPanel(body, {{}, Between(0, MediumButton + PanelPadding)},
                                   {Key{"General"}, Key{"Controls"}, Key{"Graphics"}, Key{"Credits"}})
                           .tabs;
    AddGeneral(dialog, menu, Sheet(*tabs[0]));
    AddControls(dialog, Sheet(*tabs[1]));
    AddGraphics(dialog, Sheet(*tabs[2]));
    AddCredits(*tabs[3]);
    AddFoot(dialog, body, cloudSave);
    return dialog;
}

} // namespace Olvex::Content::Menus
