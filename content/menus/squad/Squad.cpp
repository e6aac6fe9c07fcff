/*
 * Builds the squad page: three screens share one body, and SquadPage holds a reference to each, so
 * that one of them can be shown at a time. The screen of the own squad centres on a
 * LoadedSquadScreen, which is created first; the head then stores its widgets in it and wires its
 * buttons to it. That component and page.tabs must both exist before the tabs are filled, as some
 * of the tabs take the screen too.
 */
#include "content/menus/squad/Squad.h"

#include "content/menus/boards/Boards.h"
#include "content/menus/cardpool/CardPool.h"
#include "content/menus/chat/Chat.h"
#include "content/menus/common/Standing.h"
#include "content/menus/invasions/Invasions.h"
#include "content/menus/profiles/Profiles.h"
#include "content/menus/squad/Parts.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/menus/squad/LoadedSquadScreen.h"
#include "game/menus/squad/SelectLeadershipDialog.h"
#include "game/menus/squad/SquadPage.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr float HeadHeight = 76;

Button& AddHeadButton(Object& line, const char* key, Tone tone) {
    return AddLineButton(line, key, 160, tone, Key{key});
}

// The page's head: emblem, name and rank of the squad, numbers of members, and the buttons to invite and to leave.
void AddSquadHead(Object& head, LoadedSquadScreen& screen) {
    constexpr float NameStart = HeadHeight + Gap, NameWidth = 400, WellWidth = 180;
    // The columns follow one another from the start: the emblem is 76 wide, so the members begin
    // at 76 + 400 + 3 * Gap, and the online count another 180 + Gap after that.
    constexpr float MembersStart = NameStart + NameWidth + 2 * Gap, OnlineStart = MembersStart + WellWidth + Gap;
    screen.squadIcon = &AddIconOf<SquadIcon>(head, {Start(0, HeadHeight)});
    screen.squadName = &AddPlayerText(head, "Squad name", {Start(NameStart, NameWidth), Top(0, 42)},
                                      {.style = TextStyle::Title, .side = Side::Start, .outlined = true});
    constexpr Span rankSpan = Bottom(2, 30);
    AddPlate(head, {Start(NameStart, 44), rankSpan}, Plates::Badge(Hue::Plain));
    AddTextOf<SquadRankText>(head, {Start(NameStart, 44), rankSpan}, {.style = TextStyle::Small});
    // Badge, Gap and bar together are as wide as the name above them: 44 + Gap + (400 - 44 - Gap)
    // = 400.
    AddOwnSquadRankBar(head, {Start(NameStart + 44 + Gap, NameWidth - 44 - Gap), rankSpan});

    Object& members = AddWell(head, {Start(MembersStart, WellWidth)});
    AddText(members, {Inside(6), Top(4, 30)}, Key{"Members"}, {.color = Hue::Muted});
    AddOwnSquadMembers(members, {{}, Between(34, 4)});
    screen.onlineCount = &AddCaptioned(head, Start(OnlineStart, WellWidth), "Online", "Sign/Check");
    screen.loading = &AddSpinner(head, {Start(OnlineStart + WellWidth + Gap, 60), Middle(60)});

    // The space is just enough for two buttons of 160 with a Gap between them. The objects of both
    // are kept below, so that either can be hidden.
    Object& buttons = AddLine(head, {End(0, 320 + Gap), Middle(MediumButton)}, Side::End, Gap);
    Button& invite = AddHeadButton(buttons, "Invite", Tone::Buy);
    invite.clicked.Wire(&screen, &LoadedSquadScreen::Invite);
    screen.inviteButton = &invite.object();
    Button& leave = AddHeadButton(buttons, "Leave", Tone::Quiet);
    leave.clicked.Wire(&screen, &LoadedSquadScreen::LeaveSquad);
    screen.leaveButton = &leave.object();
}

Object& AddLoadedScreen(Object& body, SquadPage& page, Home& home) {
    Object& box = AddBox(body, "Own squad");
    auto& screen = box.Add<LoadedSquadScreen>();
    box.Add<LeagueListener>().leagueType = LeagueType::Squad;
    screen.page = &page;
    screen.inviteDialog = &AddPlayerSearch(home.menu, "Invite player");
    screen.leadershipDialog = &AddLeadershipDialog(home.menu);
    AddSquadHead(AddBox(box, "Head", {{}, Top(0, HeadHeight)}), screen);

    page.tabs =
        &AddTabPanel(box, {{}, Between(HeadHeight + Gap, 0)},
                     {{"Members"}, {"Discuss"}, {"CardPool"}, {"Best"}, {"Emblem"}, {"Settings"}, {"Invasion"}});
    // The numbers follow the order of the captions above, from 0 for Members to 6 for Invasion. If
    // a caption moves, the indices here and the constants CardPoolTab and InvasionTab have to move
    // with it.
    const std::vector<Ref<Object>>& tabs = page.tabs->tabs;
    AddSquadMembers(*tabs[0], screen);
    AddSquadChat(*tabs[1]);
    AddCardPool(*tabs[SquadPage::CardPoolTab], page);
    AddSquadBests(*tabs[3]);
    AddSquadEmblems(*tabs[4]);
    AddSquadSettings(*tabs[5], screen, home.menu);
    AddSquadInvasion(*tabs[SquadPage::InvasionTab], home.menu);
    return box;
}

} // namespace

Button& AddLineButton(Object& line, std::string name, float width, Tone tone, const Key& key) {
    Button& button = AddTextButton(line, std::move(name), {}, tone, key);
    // The spot above is empty because the line places its children, so the width must come from
    // here. Minimum and preferred are the same, which keeps the button from being squeezed when
    // the line gets narrow.
    auto& element = button.object().Add<LayoutElement>();
    element.setMinWidth(width);
    element.setPreferredWidth(width);
    return button;
}

void AddSquadPage(Home& home) {
    auto [page, body] = AddMenuPage<SquadPage>(home.menu, "Squad page");
    home.menu.squad = &page;
    AddHead(page, Key{"Squad"});
    Opens(AddTile(home, Tile::Squad), page);

    page.noSquad = &AddNoSquadScreen(body, page, home);
    page.joinRequested = &AddJoinRequestedScreen(body, page);
    page.loaded = &AddLoadedScreen(body, page, home);
    // All three are built first and then hidden, so no screen is shown until one of them is
    // activated.
    for (const auto& screen : {page.noSquad, page.joinRequested, page.loaded}) screen->setActive(false);
}

} // namespace Olvex::Content::Menus
