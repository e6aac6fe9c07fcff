/*
 * Builds two tabs of the own squad: the grid of emblems, and the settings with texts on one panel
 * and the conditions for joining on another. AddSquadSettings puts a SquadSettingsTab on the tab
 * first, and the helpers then create the widgets and store references to them in it. The order
 * counts: AddTexts assigns the whole list leaderOptions, and AddSquadSettings appends the button
 * for handing over the leadership afterwards. Clicks go straight to methods of SquadSettingsTab,
 * or of LoadedSquadScreen for the leadership.
 */
#include "content/menus/common/Standing.h"
#include "content/menus/squad/Parts.h"
#include "engine/canvas/CanvasGroup.h"
#include "framework/text/persian/Persian.h"
#include "framework/text/persian/PersianText.h"
#include "game/menus/squad/LoadedSquadScreen.h"
#include "game/menus/squad/SquadSettingsTab.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Framework::Persian;
using Pictures::Icon;

constexpr int LongestName = 15, LongestMessage = 100, MostDigits = 6; // characters
constexpr float ConditionsWidth = 420, ChangeWidth = 290, TitleHeight = 36;
constexpr float MessageHeight = 88; // three lines
constexpr TextLook FieldTitle{.style = TextStyle::Value, .color = Hue::Muted, .side = Side::Start};

// A text with a title. Only the leader also sees the text's length, the price of a change, and the button for it.
struct Editor {
    Object& box;
    InputField& field;
    Object& counter;
    Object& change;
    Label& price;
};

// The method to call is a template argument, so one layout serves both the message and the name
// while each wires its button to its own method. Title, counter and field leave ChangeWidth + Gap
// free at the end, where the price and the button stand.
template <auto Change>
Editor AddEditor(SquadSettingsTab& tab, Object& box, const char* title, const char* change, int limit) {
    constexpr Span words = Between(0, ChangeWidth + Gap);
    AddText(box, {words, Top(0, TitleHeight)}, Key{title}, FieldTitle);
    InputField& field = AddField(box, title, {words, Between(TitleHeight, 0)}, "");
    field.limit = limit;
    Object& counter = AddBox(box, "Counter", {words, Top(0, TitleHeight)});
    AddTextCounter(counter, {}, field);
    AddShaping(field);

    Object& paid = AddBox(box, "Change", {End(0, ChangeWidth)});
    Label& price = AddValue(paid, {{}, Top(0, TitleHeight)}, Icon("Currency/Gold"), "");
    AddTextButton(paid, change, {{}, Bottom(0, FieldHeight)}, Tone::Plain, Key{change}).clicked.Wire(&tab, Change);
    return {box, field, counter, paid, price};
}

// An input field only shows one line. So until the player edits it, this shows the whole text in its place.
class WholeText : public Component {
public:
    Ref<InputField> field;
    Ref<Object> line;
    Ref<Label> whole;

    void LateStep() override {
        line->setActive(field->editing());
        whole->object().setActive(!field->editing());
        // std::exchange stores the new text and returns the old one. If "Hi" becomes "Hi all", the
        // old "Hi" differs and the new text is converted; in later steps both are equal and the
        // conversion is skipped. As shown_ begins empty, an empty field leaves the label
        // untouched.
        if (std::exchange(shown_, field->text()) == field->text()) return;
        whole->setText(Persian::ConvertTyped(shown_, whole));
    }

private:
    std::string shown_;
};

// For members who can't edit the text, but want to read it.
void ShowWhole(const Editor& editor) {
    auto& text = editor.box.Add<WholeText>();
    text.field = &editor.field;
    text.line = editor.field.label->object().parent();
    // This is the field's own area, drawn in by PanelPadding at the sides and by 2 above and
    // below. It has to follow AddEditor when the layout there changes.
    text.whole = &AddPlayerText(editor.box, "Whole",
                                {Between(PanelPadding, ChangeWidth + Gap + PanelPadding), Between(TitleHeight + 2, 2)},
                                {.side = Side::Start, .wraps = true});
}

void AddStatistics(Object& box) {
    using enum SquadStatsMode;
    constexpr std::array modes{BattlesPlayed, WinLossRatio, SquadWarWins, SquadPointBest, Power, AllTimeSquadMedals};
    for (int i = 0; const SquadStatsMode mode : modes) {
        // Three columns and two rows: Power has i = 4 and gets column 4 % 3 = 1 and row 4 / 3 = 1,
        // both counted from 0. A seventh mode would need a third row.
        AddOwnSquadStatistic(box, {Share(i % 3, 3, 0, 8), Share(i / 3, 2, 0, 6)}, mode);
        ++i;
    }
}

void AddTexts(SquadSettingsTab& tab, Object& panel) {
    const Editor message = AddEditor<&SquadSettingsTab::ChangeSquadMessage>(
        tab, AddBox(panel, "Message", {Inside(), Top(8, TitleHeight + MessageHeight)}), "SquadMessage",
        "ChangeSquadMessage", LongestMessage);
    ShowWhole(message);
    constexpr float nameHeight = TitleHeight + FieldHeight, noteHeight = 36;
    AddStatistics(AddBox(panel, "Statistics",
                         {Inside(), Between(TitleHeight + MessageHeight + 18, nameHeight + noteHeight + 4)}));
    const Editor name = AddEditor<&SquadSettingsTab::ChangeName>(
        tab, AddBox(panel, "Name", {Inside(), Bottom(noteHeight, nameHeight)}), "SquadName", "ChangeName", LongestName);
    tab.messageField = &message.field;
    tab.nameField = &name.field;
    tab.squadName = name.field.object().Find<Framework::PersianText>();

    Object& noteBox = AddBox(panel, "Note", {Inside(), Bottom(3, 30)});
    Object& note =
        AddText(noteBox, {}, Key{"ChangePriceInfo"}, {.style = TextStyle::Small, .color = Hue::Muted}).object();
    // Name comes first and message second in both lists, so equal positions belong together. The
    // note is third in priceObjects and has no price label.
    tab.prices = {&name.price, &message.price};
    tab.priceObjects = {name.price.object().parent(), message.price.object().parent(), &note};
    // The name is listed with its whole box, but of the message only the counter and the change,
    // so other members can still read it. The note's text is in priceObjects and its box is here,
    // so each list has an object of its own to switch.
    tab.leaderOptions = {&name.box, &message.counter, &message.change, &noteBox};
}

Framework::Dialog& AddRightsDialog(Framework::MenuManager& menu) {
    // The height is four rows, one for each right below. Another right needs another row here too.
    auto [dialog, body] = AddMenuDialog<CoLeaderOptionsDialog>(menu, "Co-leaders' rights",
                                                               {Key{"CoLeaderAuthority"}, 4 * (SmallButton + Gap)});
    // Pointers to members let one loop fill four different fields of the dialog: for the first
    // row, dialog.*toggle is dialog.canAcceptNewMembers. The key names the switch and also its
    // text.
    const struct {
        Ref<Toggle> CoLeaderOptionsDialog::* toggle;
        const char* key;
    } rights[] = {{&CoLeaderOptionsDialog::canAcceptNewMembers, "CoAuthority_AcceptNews"},
                  {&CoLeaderOptionsDialog::canKick, "CoAuthority_Kick"},
                  {&CoLeaderOptionsDialog::canRaise, "CoAuthority_Raise"},
                  {&CoLeaderOptionsDialog::canDeleteMsg, "CoAuthority_DelMsg"}};
    for (float top = 0; const auto& [toggle, key] : rights) {
        const Span down = Top(top, SmallButton);
        AddText(body, {Between(Gap, SwitchWidth + 2 * Gap), down}, Key{key}, {.side = Side::Start, .wraps = true});
        dialog.*toggle = &AddSwitch(body, key, {End(Gap, SwitchWidth), down}, false);
        top += SmallButton + Gap;
    }
    return dialog;
}

// The conditions for joining the squad, and the rights of co-leaders.
void AddConditions(SquadSettingsTab& tab, Object& panel) {
    constexpr Span words = Between(PanelPadding, 180);
    const TextLook look{.side = Side::Start, .wraps = true};
    AddText(panel, {words, Top(Gap, 64)}, Key{"RequiredMinMedalsToJoin"}, look);
    tab.minMedals = &AddField(panel, "Needed medals", {End(PanelPadding, 140), Top(Gap + 4, FieldHeight)}, "0");
    tab.minMedals->onlyDigits = true;
    // Only digits, and at most MostDigits of them, so the highest number is 999999.
    tab.minMedals->limit = MostDigits;
    AddText(panel, {words, Top(88, 64)}, Key{"MembersNeedToBeAccepted"}, look);
    tab.memberAccept = &AddSwitch(panel, "Ask first", {End(PanelPadding, SwitchWidth), Top(88, 64)}, false);
}

} // namespace

void AddSquadEmblems(Object& tab) {
    Object& panel = AddPanel(tab, "Panel", {});
    auto& emblems = tab.Add<SquadEmblemsTab>();
    emblems.content = &AddGrid(panel, "Grid", Inset(8), EmblemCell);
    emblems.content->Add<CanvasGroup>();
    emblems.prefab = &DressEmblem(AddPattern(panel, "Emblem")).object();
}

void AddSquadSettings(Object& tab, LoadedSquadScreen& screen, Framework::MenuManager& menu) {
    auto& settings = tab.Add<SquadSettingsTab>();
    AddTexts(settings, AddPanel(tab, "Texts", {Between(0, ConditionsWidth + Gap)}));
    Object& conditions = AddPanel(tab, "Conditions", {End(0, ConditionsWidth)});
    AddConditions(settings, conditions);

    const Spot lower{Inside(), Bottom(PanelPadding, MediumButton)};
    const Spot upper{Inside(), Bottom(PanelPadding + MediumButton + Gap, MediumButton)};
    Opens(AddTextButton(conditions, "Co-leaders", upper, Tone::Plain, Key{"CoLeaderAuthority"}), AddRightsDialog(menu));
    Button& handOver = AddTextButton(conditions, "Hand over", lower, Tone::Quiet, Key{"ChangeLeadership"});
    // This goes to the screen and not to the settings, because the screen holds the dialog for
    // choosing a new leader.
    handOver.clicked.Wire(&screen, &LoadedSquadScreen::ChangeLeadership);
    settings.leaderOptions.emplace_back(&handOver.object());
}

} // namespace Olvex::Content::Menus
