/*
 * Builds the page for friends and recent opponents, its dialogs, and the button on the main page
 * that leads there. The page object ties all of it together: the builders store their widgets in
 * its fields and wire clicks to its methods, or to those of a row's item. Two small components
 * read the page's state on every frame and adjust the notes for empty lists and the head of the
 * chat, so a change of the selection or of a list needs no extra call to them.
 */
#include "content/menus/friends/Friends.h"

#include "content/menus/chat/Chat.h"
#include "content/menus/common/PlayerRows.h"
#include "content/menus/profiles/Profiles.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/ui/localized/LocalizedText.h"
#include "game/app/FeatureObjects.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/friends/BattleInvitation.h"
#include "game/menus/friends/FriendItem.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/presentation/behaviours/ControlDelays.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float ListWidth = 640;
// Shared by the friendship question and the battle invitation. Its result is Ignore, so a refusal
// for good can be told apart from a plain No.
constexpr Answer Block{DialogResult::Ignore, "RejectForever", Tone::Danger};

// ---- The lists ----

void DressFriendRow(Object& row) {
    // The two values take 0 to 152 of the 284 units, counted from the start. The buttons are
    // placed from the other end, first Remove and then, 8 units further in, Play.
    constexpr float ValuesWidth = 284, ValueWidth = 76;
    auto& item = row.Add<FriendItem>();
    Object& values = DressPlayerRow(item, ValuesWidth, false);
    item.wins = &AddValue(values, {Start(0, ValueWidth)}, Icon("Page/Achievements"), "");
    item.loses = &AddValue(values, {Start(ValueWidth, ValueWidth)}, Icon("Value/Kills"), "");
    item.wins->object().name = "Wins";
    item.loses->object().name = "Losses";

    constexpr Span middle = Middle(SmallButton);
    Button& remove = AddIconButton(values, "Remove", {End(0, SmallButton), middle}, Tone::Quiet, Icon("Sign/Delete"));
    remove.clicked.Wire(&item, &FriendItem::CancelFriendship);
    const Spot beside{End(SmallButton + 8, SmallButton), middle};
    item.btnPlay = &AddIconButton(values, "Play", beside, Tone::Buy, Icon("Page/Invasion"));
    item.btnPlay->clicked.Wire(&item, &FriendItem::Play);

    item.selectedBorder = &AddPlate(row, Inset(1), Plates::Frame(11, 4), Hue::Chosen).object();
    item.selectedBorder->name = "Selected";
}

// Shows a text instead of an empty list. That he has no friends is only known once the service has said so.
class EmptyNote : public Component {
public:
    Ref<PlayWithFriendsPage> page;
    Ref<Framework::DynamicScrollView> list;
    Ref<Object> note;
    Ref<Framework::LocalizedText> text;
    std::string key;

    void FrameStep() override {
        // Only the list of friends has to wait for the service. For the list of battles the first
        // comparison is already true, so its own key is used at once.
        const bool isKnown = list != page->friends || page->areFriendsKnown();
        const std::string wanted = isKnown ? key : "FailedCServer";
        // The exchange stores the wanted key and returns the former one, so the text is only
        // updated on a frame where the key really changes.
        if (std::exchange(text->key, wanted) != wanted) text->UpdateText();
        // An empty list does not bring up the note while the page is loading, so the note and the
        // loading box are not shown together.
        note->setActive(list->count() == 0 && !page->loading->active());
    }
};

Framework::DynamicScrollView& AddFriendList(PlayWithFriendsPage& page, Object& tab, const char* emptyKey) {
    auto [list, row] = AddList(tab, "List", {});
    DressFriendRow(row);
    // The component sits on the tab and not on the note, so hiding the note does not switch off
    // the component that has to show it again.
    auto& empty = tab.Add<EmptyNote>();
    empty.page = &page;
    empty.list = &list;
    empty.note = &AddBox(tab, "Empty");
    AddPicture(*empty.note, {Middle(140), Middle(140, -70)}, Icon("Page/Friends")).setColor(Hue::Line);
    // The key is kept here as well as in the text, because the text's own key is overwritten while
    // the friends are not known and must be restored afterwards.
    empty.key = emptyKey;
    empty.text =
        &AddText(*empty.note, {Middle(460), Middle(90, 60)}, Key{emptyKey}, {.color = Hue::Muted, .wraps = true})
             .object()
             .Need<Framework::LocalizedText>();
    return list;
}

// The search button leaves MediumButton + Gap free at its end, and the square refresh button fills
// that place up to the gap.
void AddFoot(PlayWithFriendsPage& page, Object& column) {
    AddTextButton(column, "Find a friend", {Between(0, MediumButton + Gap), Bottom(0, MediumButton)}, Tone::Go,
                  Key{"SearchForPlayer"})
        .clicked.Wire(&page, &PlayWithFriendsPage::InviteFriend);

    Button& refresh = AddIconButton(column, "Refresh", {End(0, MediumButton), Bottom(0, MediumButton)}, Tone::Plain,
                                    Icon("Sign/Loading"));
    refresh.clicked.Wire(&page, &PlayWithFriendsPage::Refresh);
    page.refreshDelay = &refresh.object().Add<ButtonRepeatDelay>();
    page.refreshDelay->button = &refresh;
    // This takes the first child of the face to be the icon. The label for the delay is added
    // afterwards and so comes behind it; anything put before the icon would be taken for it.
    page.refreshDelay->icon = FaceOf(refresh).children().front();
    page.refreshDelay->text = &AddLabel(FaceOf(refresh), {}, "", {.style = TextStyle::Button, .outlined = true});
}

// Shows the name of the friend with whom the player chats. Without one nothing can be written.
class Partner : public Component {
public:
    Ref<PlayWithFriendsPage> page;
    Ref<Label> name;
    Ref<CanvasGroup> talk;

    void FrameStep() override {
        // The selection is read again on each frame. Having no partner is a normal state, in which
        // the head shows the general title from Texts::Discuss.
        const std::shared_ptr<FriendEntry>& partner = page->selectedFriend();
        name->setText(partner ? partner->user->shownName() : Texts::Discuss());
        talk->setInteractable(bool(partner));
    }
};

// The panel takes the width that the lists leave free. The head ends at Gap + 40 and the chat
// starts at 40 + 2 * Gap, so one gap lies between them.
void AddTalk(PlayWithFriendsPage& page, Object& body) {
    constexpr float HeadHeight = 40;
    Object& panel = AddPanel(body, "Talk", {Between(ListWidth + Gap, 0)});
    Object& head = AddBox(panel, "Head", {Inside(), Top(Gap, HeadHeight)});
    AddPicture(head, {Start(0, HeadHeight)}, Icon("Page/Chat"));
    auto& partner = head.Add<Partner>();
    partner.page = &page;
    partner.name = &AddPlayerText(head, "Partner", {Between(HeadHeight + Gap, 0)},
                                  {.style = TextStyle::Button, .side = Side::Start, .outlined = true});
    page.chat = &AddUserChat(panel, {Inside(), Between(HeadHeight + 2 * Gap, PanelPadding)});
    // The group is on the chat and not on the panel, so only the chat is blocked without a
    // partner. The chat must exist before the group can be added to it.
    partner.talk = &page.chat->object().Add<CanvasGroup>();
}

// ---- The dialogs ----

// The buttons share the whole width, even if one of them is hidden.
Object& AddInvitationAnswers(Object& body) {
    Object& line = AddLine(body, {{}, Bottom(0, MediumButton)}, Side::Start, Gap);
    AddAnswers(line, {{DialogResult::No, "Reject", Tone::Quiet}, Block, {DialogResult::Yes, "Accept", Tone::Go}});
    // Equal flexible widths make the remaining buttons share the freed space evenly when one is
    // hidden.
    for (Object* answer : line.children()) answer->Add<LayoutElement>().setFlexibleWidth(1);
    // The button is looked up by name, so this string has to stay the same as the key in Block.
    // The result becomes the dialog's ignoreButton.
    return *line.Child("RejectForever");
}

// Of the 400 units of height the portrait takes 190. The settings follow after a gap and take 104,
// which leaves 106 less that gap for the answers at the bottom. Leaving the dialog counts as No,
// not as Ignore, so it does not refuse for good.
InvitePlayerBattleDialog& AddInvitationDialog(GameMainMenu& menu) {
    constexpr float PortraitSize = 190, SettingsHeight = 104;
    constexpr Span beside = Between(PortraitSize + Margin, 0);
    auto [dialog, body] = AddMenuDialog<InvitePlayerBattleDialog>(
        menu, "Battle invitation",
        {.title = {}, .bodyHeight = 400, .width = DialogWidth::Wide, .leaving = DialogResult::No});
    dialog.soldierIcon = &AddSoldierPortrait(body, {Start(0, PortraitSize), Top(0, PortraitSize)});
    dialog.message =
        &AddLabel(body, {beside, Top(0, 112)}, "", {.style = TextStyle::Button, .side = Side::Start, .wraps = true});
    dialog.message->object().name = "Message";
    // The figures run from 114 to 190 and so end level with the portrait, 2 units below the
    // message's 112.
    Object& figures = AddBox(body, "Figures", {beside, Top(114, 76)});
    dialog.power = &AddCaptioned(figures, Share(0, 2), "Power", "Value/Power");
    dialog.medals = &AddCaptioned(figures, Share(1, 2), "AllTimeMedals", "Value/Medals");

    Object& well = AddWell(body, {{}, Top(PortraitSize + Gap, SettingsHeight)});
    well.name = "Settings";
    dialog.settings = &well;
    // The switch lies one PanelPadding from the end of the well, and the texts stop another
    // PanelPadding before it.
    constexpr Span beforeSwitch = Between(PanelPadding, SwitchWidth + 2 * PanelPadding);
    AddText(well, {beforeSwitch, Top(4, 32)}, Key{"EqualSettings"}, {.style = TextStyle::Value, .side = Side::Start});
    AddText(well, {beforeSwitch, Bottom(4, 62)}, Key{"EqualSettingsDesc"},
            {.color = Hue::Muted, .side = Side::Start, .wraps = true});
    dialog.equality = &AddSwitch(well, "Equality", {End(PanelPadding, SwitchWidth)}, true);
    dialog.ignoreButton = &AddInvitationAnswers(body);
    return dialog;
}

WaitingForAnswerDialog& AddWaitingDialog(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<WaitingForAnswerDialog>(menu, "Waiting for an answer",
                                                                {.bodyHeight = 250, .leaving = DialogResult::None});
    AddSpinner(body, {Middle(170), Top(-26, 170)});
    // The timer has the same spot as the spinner, so its bare number stands in the middle of it.
    dialog.timer = &AddTextOf<TimerText>(body, {Middle(170), Top(-26, 170)}, {.style = TextStyle::Title});
    dialog.timer->justNumber = true;
    dialog.message = &AddLabel(body, {{}, Top(132, 40)}, "");
    AddAnswers(body, {Answers::Cancel});
    return dialog;
}

// ---- On the main page ----

void AddWayToFriends(Home& home, PlayWithFriendsPage& page) {
    Button& button = AddShortcut(home, Shortcut::Friends);
    button.object().Add<PlayWithFriendsObject>();
    auto& way = button.object().Add<PlayWithFriendsButton>();
    way.page = &page;
    way.button = &AddBox(button.object(), "Open"); // an empty box, since the icon is the same with and without the lock
    // The negative start puts the lock outside the button: it reaches from -162 to -6, which
    // leaves 6 units between the two.
    way.lock = &AddBox(button.object(), "Lock", {Start(-162, 156), Inside(2)});
    AddPlate(*way.lock, {}, Plates::Flat(10), Hue::Night.withAlpha(0.85f));
    way.lockTitle = &AddLabel(*way.lock, Inset(4), "", {.style = TextStyle::Small, .color = Hue::Muted, .wraps = true});
    button.clicked.Wire(&way, &PlayWithFriendsButton::Click);
}

} // namespace

void AddFriendsPage(Home& home) {
    auto [page, body] = AddMenuPage<PlayWithFriendsPage>(home.menu, "Friends page");
    AddHead(page, Key{"PlayWithFriends"});
    page.searchDialog = &AddPlayerSearch(home.menu, "Friend search");
    page.askCancelDialog =
        &AddQuestion(home.menu, "Friendship question", {Answers::No, Block, Answers::Yes}, DialogWidth::Wide);
    page.invitationDialog = &AddInvitationDialog(home.menu);
    page.waitDialog = &AddWaitingDialog(home.menu);

    Object& column = AddBox(body, "Players", {Start(0, ListWidth)});
    page.loading = &AddBox(column, "Loading", {{}, Between(SmallButton, MediumButton)});
    page.tabs = &AddTabPanel(column, {{}, Between(0, MediumButton + Gap)}, {Key{"Friends"}, Key{"LastBattles"}});
    // The constants FriendsTab and BattlesTab are used as indices, so they must agree with the
    // order of the keys given to AddTabPanel.
    page.friends = &AddFriendList(page, *page.tabs->tabs[PlayWithFriendsPage::FriendsTab], "NoFriendsYet");
    page.battles = &AddFriendList(page, *page.tabs->tabs[PlayWithFriendsPage::BattlesTab], "NoLastBattlesYet");
    // The loading box was made before the tabs. Moved to the end of the column, it is drawn over
    // the lists instead of under them.
    page.loading->MoveLast();
    AddSpinner(*page.loading, {});
    AddFoot(page, column);

    AddTalk(page, body);
    home.menu.playWithFriends = &page;
    AddWayToFriends(home, page);
}

} // namespace Olvex::Content::Menus
