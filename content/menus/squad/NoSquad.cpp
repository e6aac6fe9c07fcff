#include "content/menus/common/Standing.h"
#include "content/menus/profiles/Profiles.h"
#include "content/menus/squad/Parts.h"
#include "framework/text/persian/PersianText.h"
#include "game/menus/account/InvitationDialogs.h"
#include "game/menus/squad/JoinRequestedScreen.h"
#include "game/menus/squad/NoSquadScreen.h"
#include "game/menus/squad/SquadPage.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr TextLook FieldTitle{.style = TextStyle::Value, .color = Hue::Muted, .side = Side::Start};

// ---- The choice ----

struct Hint {
    const char* icon;
    const char* key;
};
struct Way {
    const char* key; // of its title; the button is named so, too
    const char* icon;
    Tone tone;
    int rank;
    void (NoSquadScreen::*start)();
    std::array<Hint, 3> hints;
};
// clang-format off
const Way Ways[] = {
    {"JoinSquad", "Page/Squad", Tone::Go, SquadLeagueLoader::JoinUnlockRank, &NoSquadScreen::StartJoin,
     {{{"Currency/Gold", "SquadHint1"}, {"Page/Warcards", "SquadHint2"}, {"Page/Chat", "SquadHint3"}}}},
    {"CreateSquad", "Value/Crown", Tone::Plain, SquadLeagueLoader::CreateUnlockRank, &NoSquadScreen::StartCreate,
     {{{"Page/Invasion", "SquadHint4"}, {"Page/Missions", "SquadHint5"}, {"Value/SquadPoints", "SquadHint6"}}}},
};
// clang-format on

void AddWay(NoSquadScreen& screen, const Way& way, const Spot& spot) {
    constexpr float PictureSize = 120, HintHeight = 52;
    Object& panel = AddPanel(*screen.title, way.key, spot);
    AddGlow(panel, {Middle(260), Top(-40, 220)}, Hue::Line);
    AddPicture(panel, {Middle(PictureSize), Top(Gap, PictureSize)}, Icon(way.icon));
    float top = PictureSize + 2 * Gap;
    for (const Hint& hint : way.hints) {
        AddPicture(panel, {Start(PanelPadding, 40), Top(top + 6, 40)}, Icon(hint.icon));
        AddText(panel, {Between(PanelPadding + 52, PanelPadding), Top(top, HintHeight)}, Key{hint.key},
                {.side = Side::Start, .wraps = true});
        top += HintHeight + 4;
    }
    const Spot foot{Inside(), Bottom(PanelPadding, LargeButton)};
    Button& button = AddTextButton(panel, way.key, foot, way.tone, Key{way.key});
    LockedUntil(button, way.rank).clicked.Wire(&screen, way.start);
    AddTextOf<SquadUnlockRankText>(
        panel, {Inside(), Bottom(PanelPadding + LargeButton, 34)}, {.style = TextStyle::Small, .color = Hue::Muted},
        [&](SquadUnlockRankText& text) { text.create = way.start == &NoSquadScreen::StartCreate; });
}

void AddInvitation(Object& parent, const Spot& spot, Framework::Dialog& dialog) {
    constexpr float ButtonWidth = 260, RewardWidth = 110;
    Object& strip = AddOfferPanel(parent, "Invitation", spot);
    AddPicture(strip, {Start(PanelPadding, 64), Middle(64)}, Icon("Page/Friends"));
    AddText(strip, {Between(96, ButtonWidth + RewardWidth + 3 * Gap), Inside(6)}, Key{"InviteFriendsDesc"},
            {.side = Side::Start, .wraps = true});
    AddValueOf<InviteFriends>(strip, {End(ButtonWidth + 2 * Gap, RewardWidth)}, Icon("Currency/Gold"));
    const Spot foot{End(Gap, ButtonWidth), Middle(SmallButton)};
    Opens(AddTextButton(strip, "Invite friends", foot, Tone::Buy, Key{"InviteFriends"}), dialog);
}

// ---- The two ways ----

// A panel with a title and the way back to the choice. Gives the rest of it.
Object& AddWayPanel(NoSquadScreen& screen, Ref<Object> NoSquadScreen::*panel, const char* key) {
    Object& box = AddBox(screen.object(), key);
    screen.*panel = &box;
    AddArrowButton(box, "Choose again", {Start(0, 76), Top(0, SmallButton)}, Side::Start)
        .clicked.Wire(&screen, &NoSquadScreen::ShowTitle);
    AddText(box, {Between(76 + PanelPadding, 0), Top(0, SmallButton)}, Key{key},
            {.style = TextStyle::Title, .side = Side::Start, .outlined = true});
    return AddBox(box, "Rest", {{}, Between(SmallButton + Gap, 0)});
}

InputField& AddTitledField(Object& panel, std::string name, float top, const char* key, int limit) {
    AddText(panel, {Inside(), Top(top, 30)}, Key{key}, FieldTitle);
    InputField& field = AddField(panel, std::move(name), {Inside(), Top(top + 32, FieldHeight)}, "");
    field.limit = limit;
    AddTextCounter(panel, {End(PanelPadding, 160), Top(top, 30)}, field);
    return field;
}

void AddFounding(Object& body, SquadPage& page) {
    constexpr int LongestName = 15, LongestMessage = 100, MostDigits = 6;
    constexpr float FormWidth = 560;
    auto& screen = body.Add<CreateSquadScreen>();
    screen.page = &page;

    Object& form = AddPanel(body, "Form", {Start(0, FormWidth)});
    screen.squadName = &AddShaping(AddTitledField(form, "New squad name", Gap, "SquadName", LongestName));
    screen.squadMessage = &AddTitledField(form, "New squad message", 108, "SquadMessage", LongestMessage);
    AddShaping(*screen.squadMessage);

    constexpr Span words = Between(PanelPadding, 190);
    AddText(form, {words, Top(210, FieldHeight)}, Key{"RequiredMinMedalsToJoin"}, FieldTitle);
    screen.minMedal = &AddField(form, "Needed medals", {End(PanelPadding, 150), Top(210, FieldHeight)}, "0");
    screen.minMedal->onlyDigits = true;
    screen.minMedal->limit = MostDigits;
    AddText(form, {words, Top(274, FieldHeight)}, Key{"MembersNeedToBeAccepted"}, FieldTitle);
    screen.memberAccept = &AddSwitch(form, "Ask first", {End(PanelPadding, SwitchWidth), Top(274, FieldHeight)}, false);

    Object& error = AddBox(form, "Error", {Inside(), Bottom(PanelPadding + LargeButton + 4, 40)});
    screen.error = &AddLabel(error, {}, "", {.color = Hue::Danger, .wraps = true});
    AddTextButton(form, "Found", {Inside(), Bottom(PanelPadding, LargeButton)}, Tone::Go, Key{"CreateSquad"})
        .clicked.Wire(&screen, &CreateSquadScreen::Create);

    Object& emblems = AddPanel(body, "Emblems", {Between(FormWidth + Gap, 0)});
    AddText(emblems, {Inside(), Top(Gap, 36)}, Key{"SquadEmblem"}, FieldTitle);
    screen.emblemSelector = &AddEmblemPicker(emblems, "Emblem picker", {Inside(8), Between(52, 8)});
}

} // namespace

Object& AddNoSquadScreen(Object& body, SquadPage& page, Home& home) {
    constexpr float HeadingHeight = 48, StripHeight = 88;
    Object& box = AddBox(body, "No squad");
    auto& screen = box.Add<NoSquadScreen>();
    screen.title = &AddBox(box, "Choice");
    AddText(*screen.title, {{}, Top(0, HeadingHeight)}, Key{"JoinOrCreateMsg"},
            {.style = TextStyle::Button, .outlined = true});
    for (int i = 0; const Way& way : Ways) {
        AddWay(screen, way, {Share(i++, std::ssize(Ways)), Between(HeadingHeight + 4, StripHeight + Gap)});
    }
    AddInvitation(*screen.title, {{}, Bottom(0, StripHeight)},
                  *Ref<Framework::Dialog>(home.menu.object().FindBelow<InviteFriendsDialog>(true)));

    AddSquadSearch(AddWayPanel(screen, &NoSquadScreen::joinSquad, "FindSquad"), *home.menu.squadInfo);
    AddFounding(AddWayPanel(screen, &NoSquadScreen::createSquad, "CreateSquad"), page);
    return box;
}

Object& AddJoinRequestedScreen(Object& body, SquadPage& page) {
    constexpr float Width = 720, Height = 430, PictureSize = 120;
    constexpr Span stateSpan = Top(270, 40);
    Object& box = AddBox(body, "Requested");
    Object& panel = AddPanel(box, "Panel", {Middle(Width), Middle(Height)});
    AddGlow(panel, {Middle(280), Top(-30, 220)}, Hue::Line);
    AddPicture(panel, {Middle(PictureSize), Top(Gap, PictureSize)}, Icon("Page/Squad"));

    auto& screen = box.Add<JoinRequestedScreen>();
    screen.page = &page;
    screen.title = &AddLabel(panel, {Inside(), Top(144, 110)}, "", {.style = TextStyle::Button, .wraps = true});
    screen.loading = &AddSpinner(panel, {Middle(80), Top(250, 80)});
    screen.rejected = &AddBox(panel, "Rejected");
    AddText(*screen.rejected, {Inside(), stateSpan}, Key{"RequestJoinRejected"},
            {.color = Hue::TooDear, .wraps = true});
    screen.waiting = &AddBox(panel, "Waiting");
    Object& line = AddLine(*screen.waiting, {Inside(), stateSpan});
    AddToLine(line, Icon("Value/Time"), 34);
    Keyed(AddToLine(line, "", {.color = Hue::Muted}), Key{"WaitingForAnswer"});

    const Span foot = Bottom(PanelPadding, MediumButton);
    AddTextButton(*screen.waiting, "Cancel request", {Share(0, 2, PanelPadding), foot}, Tone::Quiet,
                  Key{"CancelRequest"})
        .clicked.Wire(&screen, &JoinRequestedScreen::CancelRequest);
    AddTextButton(*screen.waiting, "Wait", {Share(1, 2, PanelPadding), foot}, Tone::Go, Key{"Wait"})
        .clicked.Wire(&screen, &JoinRequestedScreen::Wait);
    AddTextButton(*screen.rejected, "Ok", {Middle(260), foot}, Tone::Go, Key{"Ok"})
        .clicked.Wire(&screen, &JoinRequestedScreen::Wait);
    return box;
}

} // namespace Olvex::Content::Menus
