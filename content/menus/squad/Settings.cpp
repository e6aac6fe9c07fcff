#include "content/menus/common/Standing.h"
#include "content/menus/squad/Parts.h"
#include "framework/text/persian/PersianText.h"
#include "game/menus/squad/LoadedSquadScreen.h"
#include "game/menus/squad/SquadSettingsTab.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr int LongestName = 15, LongestMessage = 100, MostDigits = 6; // characters
constexpr float RightsWidth = 420, ChangeWidth = 230;
constexpr TextLook FieldTitle{.style = TextStyle::Value, .color = Hue::Muted, .side = Side::Start};

// A text with its title. Only the leader sees how long it is, what a change costs, and the button for it.
struct Editor {
    Object& box;
    InputField& field;
    Object& counter;
    Object& change;
    Label& price;
};

template <auto Change>
Editor AddEditor(SquadSettingsTab& tab, Object& box, const char* title, const char* change, int limit) {
    constexpr float TitleHeight = 36;
    constexpr Span words = Between(0, ChangeWidth + Gap);
    AddText(box, {words, Top(0, TitleHeight)}, Key{title}, FieldTitle);
    InputField& field = AddField(box, title, {words, Bottom(0, FieldHeight)}, "");
    field.limit = limit;
    Object& counter = AddBox(box, "Counter", {words, Top(0, TitleHeight)});
    AddTextCounter(counter, {}, field);
    AddShaping(field);

    Object& paid = AddBox(box, "Change", {End(0, ChangeWidth)});
    Label& price = AddValue(paid, {{}, Top(0, TitleHeight)}, Icon("Currency/Gold"), "");
    AddTextButton(paid, change, {{}, Bottom(0, FieldHeight)}, Tone::Plain, Key{change}).clicked.Wire(&tab, Change);
    return {box, field, counter, paid, price};
}

Framework::Dialog& AddRightsDialog(Framework::MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<CoLeaderOptionsDialog>(menu, "Co-leaders' rights",
                                                               {Key{"CoLeaderAuthority"}, 4 * (SmallButton + Gap)});
    const struct {
        Ref<Toggle> CoLeaderOptionsDialog::*toggle;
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

} // namespace

void AddSquadEmblems(Object& tab) {
    Object& panel = AddPanel(tab, "Panel", {});
    auto& emblems = tab.Add<SquadEmblemsTab>();
    emblems.content = &AddGrid(panel, "Grid", Inset(8), EmblemCell);
    emblems.prefab = &DressEmblem(AddPattern(panel, "Emblem")).object();
}

void AddSquadSettings(Object& tab, LoadedSquadScreen& screen, Framework::MenuManager& menu) {
    auto& settings = tab.Add<SquadSettingsTab>();
    Object& texts = AddPanel(tab, "Texts", {Between(0, RightsWidth + Gap)});
    const Editor message =
        AddEditor<&SquadSettingsTab::ChangeSquadMessage>(settings, AddBox(texts, "Message", {Inside(), Top(Gap, 96)}),
                                                         "SquadMessage", "ChangeSquadMessage", LongestMessage);
    const Editor name = AddEditor<&SquadSettingsTab::ChangeName>(
        settings, AddBox(texts, "Name", {Inside(), Top(124, 96)}), "SquadName", "ChangeName", LongestName);
    settings.messageField = &message.field;
    settings.nameField = &name.field;
    settings.squadName = name.field.object().Find<Framework::PersianText>();

    Object& noteBox = AddBox(texts, "Note", {Inside(), Top(236, 60)});
    const TextLook noteLook{.style = TextStyle::Small, .color = Hue::Muted, .wraps = true};
    Object& note = AddText(noteBox, {}, Key{"ChangePriceInfo"}, noteLook).object();
    settings.prices = {&name.price, &message.price};
    settings.priceObjects = {name.price.object().parent(), message.price.object().parent(), &note};

    Object& rights = AddPanel(tab, "Rights", {End(0, RightsWidth)});
    constexpr Span words = Between(PanelPadding, 180);
    AddText(rights, {words, Top(Gap, 64)}, Key{"RequiredMinMedalsToJoin"}, {.side = Side::Start, .wraps = true});
    settings.minMedals = &AddField(rights, "Needed medals", {End(PanelPadding, 140), Top(Gap + 4, FieldHeight)}, "0");
    settings.minMedals->onlyDigits = true;
    settings.minMedals->limit = MostDigits;
    AddText(rights, {words, Top(88, 64)}, Key{"MembersNeedToBeAccepted"}, {.side = Side::Start, .wraps = true});
    settings.memberAccept = &AddSwitch(rights, "Ask first", {End(PanelPadding, SwitchWidth), Top(88, 64)}, false);

    const Spot lower{Inside(), Bottom(PanelPadding, MediumButton)};
    const Spot upper{Inside(), Bottom(PanelPadding + MediumButton + Gap, MediumButton)};
    Opens(AddTextButton(rights, "Co-leaders", upper, Tone::Plain, Key{"CoLeaderAuthority"}), AddRightsDialog(menu));
    Button& handOver = AddTextButton(rights, "Hand over", lower, Tone::Quiet, Key{"ChangeLeadership"});
    handOver.clicked.Wire(&screen, &LoadedSquadScreen::ChangeLeadership);
    settings.leaderOptions = {&name.box, &message.counter, &message.change, &noteBox, &handOver.object()};
}

} // namespace Olvex::Content::Menus
