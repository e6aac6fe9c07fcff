/*
 * Builds what players without a squad see: the choice between joining and creating one, the two
 * screens that follow, and the screen that waits for the answer to a request. The choice comes
 * from the table Ways, and AddWay turns an entry into a panel whose button calls a method of
 * NoSquadScreen. That component holds the choice and the two following panels, which start hidden.
 * While one of them is open, NamesThePage puts its name into the page's title.
 */
#include "content/menus/common/Standing.h"
#include "content/menus/profiles/Profiles.h"
#include "content/menus/squad/Parts.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/localized/LocalizedText.h"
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

// ---- The choice: join or create a squad ----

struct Hint {
    const char* icon;
    const char* key;
};
// One panel of the choice. The method is stored as a pointer to a member, so the table needs no
// screen object; AddWay supplies it when it wires the click.
struct Way {
    const char* key; // of the title; also the button's name
    const char* icon;
    Tone tone;
    // The button stays locked until the player has this rank.
    int rank;
    void (NoSquadScreen::*start)();
    // Give three hints in each entry. Missing ones would be null pointers, which AddWay passes on
    // as icon and key.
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
    // The first hint starts below the picture with a gap on both sides of it, and the next ones
    // follow in steps of 52 + 4 = 56. The icon of 40 is centred in its row by the 6 above and
    // below it.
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
    // Stands directly above the button. Whether the text is about creating or joining is read from
    // the method pointer, so the table needs no further field for it.
    AddTextOf<SquadUnlockRankText>(
        panel, {Inside(), Bottom(PanelPadding + LargeButton, 34)}, {.style = TextStyle::Small, .color = Hue::Muted},
        [&](SquadUnlockRankText& text) { text.create = way.start == &NoSquadScreen::StartCreate; });
}

void AddInvitation(Object& parent, const Spot& spot, Framework::Dialog& dialog) {
    constexpr float ButtonWidth = 260, RewardWidth = 110;
    Object& strip = AddOfferPanel(parent, "Invitation", spot);
    AddPicture(strip, {Start(PanelPadding, 64), Middle(64)}, Icon("Page/Friends"));
    // The margin at the end is made of the button, the reward and three gaps: one at the edge, one
    // between the two, and one beside the text.
    AddText(strip, {Between(96, ButtonWidth + RewardWidth + 3 * Gap), Inside(6)}, Key{"InviteFriendsDesc"},
            {.side = Side::Start, .wraps = true});
    AddValueOf<InviteFriends>(strip, {End(ButtonWidth + 2 * Gap, RewardWidth)}, Icon("Currency/Gold"));
    const Spot foot{End(Gap, ButtonWidth), Middle(SmallButton)};
    Opens(AddTextButton(strip, "Invite friends", foot, Tone::Buy, Key{"InviteFriends"}), dialog);
}

// ---- The two following screens ----

// Sets the page's title to the screen that the player has chosen.
class NamesThePage : public Component {
public:
    Ref<Framework::LocalizedText> head;
    std::string key;

    // Needs the title and the key to be set already. AddWayPanel ensures this by adding the
    // component to a box that is still inactive.
    void Enabled() override { Name(key); }
    // Puts the page's usual title back. This can also run while the page is being torn down, when
    // the title may already be gone, hence the check.
    void Disabled() override {
        if (head) Name("Squad");
    }

private:
    void Name(const std::string& name) {
        // The key is a plain field, so assigning it doesn't change the visible text. That takes
        // the call after it.
        head->key = name;
        head->UpdateText();
    }
};

// The member pointer lets the caller say which field of the screen receives the box, joinSquad or
// createSquad. The key serves both as the object's name and as the page's title.
Object& AddWayPanel(NoSquadScreen& screen, Framework::LocalizedText& head, Ref<Object> NoSquadScreen::* panel,
                    const char* key) {
    Object& box = AddBox(screen.object(), key);
    screen.*panel = &box;
    // Must come before the component is added, so that Enabled can't run while head and key are
    // still unset.
    box.setActive(false);
    auto& title = box.Add<NamesThePage>();
    title.head = &head;
    title.key = key;
    return box;
}

// The title takes the upper 32 and the field the bottom, so the spot should be at least 32 +
// FieldHeight high. The counter shares the title's row at its end.
InputField& AddTitledField(Object& parent, std::string name, const Spot& spot, const char* key, int limit) {
    Object& box = AddBox(parent, "Titled", spot);
    AddText(box, {{}, Top(0, 32)}, Key{key}, FieldTitle);
    InputField& field = AddField(box, std::move(name), {{}, Bottom(0, FieldHeight)}, "");
    field.limit = limit;
    AddTextCounter(box, {End(0, 160), Top(0, 32)}, field);
    return field;
}

// Copies the selected emblem to the icon on the same object in each LateStep, so the preview
// follows the picker without any event. Both the SquadIcon and the selector must be there before
// the first step.
class ChosenEmblem : public Component {
public:
    Ref<SquadEmblemSelector> selector;

    void LateStep() override { object().Need<SquadIcon>().setEmblem(selector->selectedEmblem()); }
};

void AddFounding(Object& body, SquadPage& page) {
    constexpr int LongestName = 15, LongestMessage = 100, MostDigits = 6;
    constexpr float FormWidth = 560, EmblemSize = 112, FieldBox = 32 + FieldHeight;
    auto& screen = body.Add<CreateSquadScreen>();
    screen.page = &page;

    // The picker stands after the form on the page but is built first, because the emblem in the
    // form needs screen.emblemSelector.
    Object& emblems = AddPanel(body, "Emblems", {Between(FormWidth + Gap, 0)});
    AddText(emblems, {Inside(), Top(Gap, 36)}, Key{"SquadEmblem"}, FieldTitle);
    screen.emblemSelector = &AddEmblemPicker(emblems, "Emblem picker", {Inside(8), Between(52, 8)});

    Object& form = AddPanel(body, "Form", {Start(0, FormWidth)});
    Object& emblem = AddBox(form, "Emblem", {Start(PanelPadding, EmblemSize), Top(PanelPadding, EmblemSize)});
    // The glow reaches a quarter of the size beyond each side, so it covers 168 around an emblem
    // of 112.
    AddGlow(emblem, {{-0.25f, 1.25f}, {-0.25f, 1.25f}}, Hue::Plain.withAlpha(0.6f));
    AddIconOf<SquadIcon>(emblem, {}).object().Add<ChosenEmblem>().selector = screen.emblemSelector;
    screen.squadName = &AddShaping(
        AddTitledField(form, "New squad name",
                       {Between(EmblemSize + 2 * PanelPadding, PanelPadding), Top(PanelPadding + 12, FieldBox)},
                       "SquadName", LongestName));
    screen.squadMessage =
        &AddTitledField(form, "New squad message", {Inside(), Top(148, FieldBox)}, "SquadMessage", LongestMessage);
    AddShaping(*screen.squadMessage);

    constexpr Span words = Between(PanelPadding, 190);
    AddText(form, {words, Top(256, FieldHeight)}, Key{"RequiredMinMedalsToJoin"}, FieldTitle);
    // Begins with "0", so the field holds a number even if the player leaves it alone. With digits
    // only and six at most, the largest value is 999999, which fits an int.
    screen.minMedal = &AddField(form, "Needed medals", {End(PanelPadding, 150), Top(256, FieldHeight)}, "0");
    screen.minMedal->onlyDigits = true;
    screen.minMedal->limit = MostDigits;
    AddText(form, {words, Top(324, FieldHeight)}, Key{"MembersNeedToBeAccepted"}, FieldTitle);
    screen.memberAccept = &AddSwitch(form, "Ask first", {End(PanelPadding, SwitchWidth), Top(324, FieldHeight)}, false);

    // The message has its own place just above the button, so the form doesn't shift when an error
    // appears.
    Object& error = AddBox(form, "Error", {Inside(), Bottom(PanelPadding + LargeButton + 4, 40)});
    screen.error = &AddLabel(error, {}, "", {.color = Hue::TooDear, .wraps = true});
    AddTextButton(form, "Found", {Inside(), Bottom(PanelPadding, LargeButton)}, Tone::Go, Key{"CreateSquad"})
        .clicked.Wire(&screen, &CreateSquadScreen::Create);
}

} // namespace

Object& AddNoSquadScreen(Object& body, SquadPage& page, Home& home) {
    constexpr float HeadingHeight = 48, StripHeight = 88;
    auto& head = *Ref(page.object().FindBelow<Framework::LocalizedText>(true)); // there is no other text yet
    Object& box = AddBox(body, "No squad");
    auto& screen = box.Add<NoSquadScreen>();
    // Holds the whole choice, including the invitation, so it can be hidden as one. The two
    // following panels are its siblings and stay independent of it.
    screen.title = &AddBox(box, "Choice");
    AddText(*screen.title, {{}, Top(0, HeadingHeight)}, Key{"JoinOrCreateMsg"},
            {.style = TextStyle::Button, .outlined = true});
    // The width is divided by the number of entries, so two ways get a half each, and a third one
    // would fit in without changes here.
    for (int i = 0; const Way& way : Ways) {
        AddWay(screen, way, {Share(i++, std::ssize(Ways)), Between(HeadingHeight + 4, StripHeight + Gap)});
    }
    AddInvitation(*screen.title, {{}, Bottom(0, StripHeight)},
                  *Ref<Framework::Dialog>(home.menu.object().FindBelow<InviteFriendsDialog>(true)));

    AddSquadSearch(AddWayPanel(screen, head, &NoSquadScreen::joinSquad, "FindSquad"), *home.menu.squadInfo);
    AddFounding(AddWayPanel(screen, head, &NoSquadScreen::createSquad, "CreateSquad"), page);
    return box;
}

Object& AddJoinRequestedScreen(Object& body, SquadPage& page) {
    constexpr float Width = 720, Height = 430, PictureSize = 120;
    // The rejection and the waiting line use the same span, 270 to 310, and the spinner covers it
    // from 250 to 330. So the three are states that replace each other.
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
    // The two buttons belong to this box and "Ok" to the rejected one, so switching the state also
    // switches the buttons.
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
    // Calls the same method as the button "Wait", so a change to Wait affects both states.
    AddTextButton(*screen.rejected, "Ok", {Middle(260), foot}, Tone::Go, Key{"Ok"})
        .clicked.Wire(&screen, &JoinRequestedScreen::Wait);
    return box;
}

} // namespace Olvex::Content::Menus
