/*
 * Builds the squad search with its three tabs and the dialog that searches for players. In both, a
 * list is made with one row, and the row is dressed with an item component whose fields point at
 * its texts and icons. The tab component is given the list and a spinner and, where one can type,
 * the shaped input. Taps go from the row's buttons to the item, and from the search button to the
 * tab. A tab has to exist before its search line, which is built on the tab's object.
 */
#include "content/menus/common/PlayerRows.h"
#include "content/menus/profiles/Profiles.h"
#include "content/widgets/Signals.h"
#include "framework/text/persian/PersianText.h"
#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/profiles/SquadSearch.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float ButtonWidth = 160, MedalsWidth = 190;
// A squad's row ends in two medal columns of 190, each followed by a gap, and the button of 160.
// The second column thus starts at 190 + Gap. The same spans place the headings above the rows, so
// a change here moves both.
constexpr float ValuesWidth = ButtonWidth + 2 * (MedalsWidth + Gap); // for the row of a squad
constexpr Span MedalsSpan = Start(0, MedalsWidth), NeededSpan = Start(MedalsWidth + Gap, MedalsWidth);

// An input field with a search button, at the top of a tab.
template <class Tab>
Framework::PersianText& AddSearchLine(Tab& tab, const Key& hint) {
    Object& line = AddBox(tab.object(), "Search line", {{}, Top(0, FieldHeight)});
    InputField& field = Keyed(AddField(line, "Wanted", {Between(0, ButtonWidth + Gap)}, ""), hint);
    field.limit = 20;
    AddTextButton(line, "Search", {End(0, ButtonWidth)}, Tone::Plain, Key{"Search"}).clicked.Wire(&tab, &Tab::Search);
    // The caller gets the shaping component made for the field, not the field itself, and that is
    // what the tabs store.
    return AddShaping(field);
}

// ---- Squads ----

void DressSquad(Object& row) {
    constexpr float emblemSize = 56, nameStart = emblemSize + 2 * Gap;
    auto& item = row.Add<SquadSearchItem>();
    MakeTappable(row).clicked.Wire(&item, &SquadSearchItem::ShowInfo);
    item.icon = &AddIconOf<SquadIcon>(row, {Start(Gap, emblemSize), Middle(emblemSize)});

    // The values box begins ValuesWidth + Gap from the row's end, so ending the words at
    // ValuesWidth + 2 * Gap leaves one gap between them.
    Object& words = AddBox(row, "Words", {Between(nameStart, ValuesWidth + 2 * Gap)});
    item.name = &AddPlayerText(words, "Squad", {{}, Top(6, 34)}, {.style = TextStyle::Value, .side = Side::Start});
    Object& line = AddLine(words, {{}, Bottom(6, 28)}, Side::Start, Gap);
    AddToLine(line, Icon("Value/Level"), 20);
    item.rank = &AddToLine(line, "", CaptionLook);
    AddToLine(line, Icon("Page/Friends"), 24);
    item.members = &AddToLine(line, "", CaptionLook);

    Object& values = AddBox(row, "Values", {End(Gap, ValuesWidth)});
    item.medals = &AddValue(values, {MedalsSpan}, Icon("Value/Medals"), "");
    item.requiredMedals = &AddValue(values, {NeededSpan}, Icon("Value/Locked"), "");
    item.join = &AddTextButton(values, "Join", {End(0, ButtonWidth), Middle(SmallButton)}, Tone::Buy, Key{"Join"});
    item.join->clicked.Wire(&item, &SquadSearchItem::Join);
}

template <class Tab>
Tab& FillSquadTab(Object& box, SquadInfoDialog& info, float top) {
    return box.Add<Tab>([&](Tab& tab) {
        tab.infoDialog = &info;
        const Span heading = Top(top, HeadingsHeight);
        tab.header = &AddLabel(box, {Between(PanelPadding, ValuesWidth + 2 * Gap), heading}, "",
                               {.color = Hue::Muted, .side = Side::Start, .wraps = true});
        AddHeadings(box, heading, ValuesWidth, {{MedalsSpan, "SeasonMedals"}, {NeededSpan, "RequiredMinMedalsToJoin"}});
        const Span rest = Between(top + HeadingsHeight, 0);
        auto [view, row] = AddList(box, "Squads", {{}, rest}, TallRowHeight);
        DressSquad(row);
        tab.scrollView = &view;
        // The spinner's box takes the same span as the list, so it turns over the middle of the
        // list and not of the whole tab with its headings.
        tab.loading = &AddSpinner(AddBox(box, "Waiting", {{}, rest}), {Middle(160), Middle(160)});
    });
}

// ---- Players ----

void DressPlayer(Object& row) {
    auto& item = row.Add<PlayerSearchItem>();
    Object& values = DressPlayerRow(item, ButtonWidth, false);
    item.id = &AddLabel(AddBelowName(item), {}, "", {TextStyle::Small, Hue::Muted, Side::Start});
    Button& invite =
        AddTextButton(values, "Invite", {End(0, ButtonWidth), Middle(SmallButton)}, Tone::Buy, Key{"Invite"});
    invite.clicked.Wire(&item, &PlayerSearchItem::Invite);
    item.inviteButton = &invite;
}

} // namespace

void AddSquadSearch(Object& panel, SquadInfoDialog& info) {
    const auto& tabs = AddTabPanel(panel, {}, {{"Nearby"}, {"Worldwide"}, {"ByName"}}).tabs;
    // Nearby and worldwide use the same tab type and differ here only in this flag.
    FillSquadTab<LGSquadSearchTab>(*tabs[0], info, 0).local = true;
    FillSquadTab<LGSquadSearchTab>(*tabs[1], info, 0);
    // The search line takes the top FieldHeight of this tab, so the headings start 4 below it. The
    // other two tabs have no such line and start at 0.
    auto& byName = FillSquadTab<NameSquadSearchTab>(*tabs[2], info, FieldHeight + 4);
    byName.squadName = &AddSearchLine(byName, Key{"SearchForSquad"});
}

SearchPlayerDialog& AddPlayerSearch(Framework::MenuManager& menu, std::string name) {
    constexpr Span rest = Between(FieldHeight + Gap, 0);
    auto [dialog, body] =
        AddMenuDialog<SearchPlayerDialog>(menu, std::move(name), {.bodyHeight = 470, .width = DialogWidth::Wide});
    auto& tab = AddBox(body, "By name").Add<NamePlayerSearchTab>([&](NamePlayerSearchTab& each) {
        Object& box = each.object();
        auto [view, row] = AddList(box, "Players", {{}, rest}, TallRowHeight);
        DressPlayer(row);
        each.scrollView = &view;
        each.loading = &AddSpinner(AddBox(box, "Waiting", {{}, rest}), {Middle(160), Middle(160)});
        each.info = &AddBox(box, "Hint", {{}, rest});
        AddPicture(*each.info, {Middle(110), Middle(110, -50)}, Icon("Page/Search"))
            .setColor(Hue::White.withAlpha(0.4f));
        each.infoText = &AddLabel(*each.info, {Inside(), Middle(40, 40)}, "", {.color = Hue::Muted});
    });
    tab.playerName = &AddSearchLine(tab, Key{"SearchForPlayer"});
    dialog.tabs = {&tab};
    return dialog;
}

} // namespace Olvex::Content::Menus
