/*
 * Builds the page with the player's messages and the shortcut that opens it and counts the unread
 * ones. For each type of message a copy of the list's bare row is dressed as a template and put
 * into the page's prefabs. The answer buttons call methods of the row's own item, so a new type of
 * message needs an item class and a template here, but no new wiring on the page. The switch for
 * invitations, in contrast, reports to the page itself.
 */
#include "content/menus/inbox/Inbox.h"

#include "content/menus/common/Displays.h"
#include "content/widgets/Wrapping.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/menus/inbox/MessageButton.h"
#include "game/menus/inbox/MessagePage.h"
#include "game/menus/inbox/NotificationMessageItem.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float RowLength = 84;
constexpr float IconSize = 60;
constexpr float ButtonWidth = 150;

// Shows a sign while the list is empty.
class EmptySign : public Component {
public:
    Ref<Framework::DynamicScrollView> list;
    Ref<Object> sign;

    void FrameStep() override { sign->setActive(list->count() == 0); }
};

// The templates of the rows for all types of messages. Each gets the common parts, and then its buttons.
class Rows {
public:
    // The page is held by reference and must outlive this object, while the list is copied.
    // AddRows uses it only as a local helper.
    Rows(MessagePage& page, const List& list) : page_(page), list_(list) {}

    // The number of buttons only reserves space; the caller adds the icon and the buttons
    // afterwards. It must therefore match the number of AddAnswer calls, or buttons and text no
    // longer fit together.
    template <class Item>
    Item& Add(const char* name, int buttons) {
        Object& row = list_.row.Copy(*list_.row.parent());
        row.name = name;
        auto& item = row.Add<Item>();
        // The last button needs no gap after it, hence the subtraction: two buttons take 2 * (150
        // + Gap) - Gap, which is 300 + Gap.
        item.buttons = &AddBox(row, "Buttons", {End(Gap, static_cast<float>(buttons) * (ButtonWidth + Gap) - Gap)});
        const float before = PanelPadding + IconSize + PanelPadding;
        // The box with the buttons begins n * (150 + Gap) from the row's end, and the text stops 2
        // * Gap before it. With one button that is 150 + 3 * Gap.
        const float after = 2 * Gap + static_cast<float>(buttons) * (ButtonWidth + Gap);
        item.message =
            &AddPlayerText(row, "Text", {Between(before, after), Inside(8)}, {.side = Side::Start, .wraps = true});
        item.message->object().template Need<Wrapping>().holdsSentences = true;
        page_.prefabs.emplace_back(&item);
        return item;
    }

private:
    MessagePage& page_;
    List list_;
};

constexpr Spot IconSpot{Start(PanelPadding, IconSize), Middle(IconSize)};

// Adds a button to the row. Place 0 is at the row's end, the others follow towards the start.
template <class Item, class Class>
void AddAnswer(Item& item, int place, const char* key, Tone tone, void (Class::*operation)()) {
    // The offset counts from the end of the box: place 0 is at 0, place 1 at 150 + Gap. The key
    // serves both as the button's name and as its text. Class is deduced apart from Item, so the
    // operation may also come from a base class of the item.
    const Spot spot{End(static_cast<float>(place) * (ButtonWidth + Gap), ButtonWidth), Middle(SmallButton)};
    AddTextButton(*item.buttons, key, spot, tone, Key{key}).clicked.Wire(&item, operation);
}

// For messages that can only be confirmed, so the item must have an Ok method. Passing null for
// the icon leaves IconSpot free, and the caller can put a picture there that depends on the
// message.
template <class Item>
Item& AddNotice(Rows& rows, const char* name, const char* icon) {
    Item& item = rows.Add<Item>(name, 1);
    if (icon) AddPicture(item.object(), IconSpot, Icon(icon));
    AddAnswer(item, 0, "Ok", Tone::Plain, &Item::Ok);
    return item;
}

// News does not go through Rows, since DressNote brings its own texts, picture and button. The row
// then has two components, and the outer one refers to the inner one through `item`.
void AddNews(MessagePage& page, const List& list) {
    Object& row = list.row.Copy(*list.row.parent());
    row.name = "News";
    auto& news = row.Add<NotificationMessageItem>();
    news.item = &DressNote(row);
    page.prefabs.emplace_back(&news);
}

void AddRows(MessagePage& page, const List& list) {
    AddNews(page, list);
    Rows rows(page, list);

    auto& invitation = rows.Add<InvitedToSquadMessageItem>("Squad invitation", 2);
    invitation.icon = &AddIconOf<SquadIcon>(invitation.object(), IconSpot);
    AddAnswer(invitation, 1, "Reject", Tone::Quiet, &InvitedToSquadMessageItem::Reject);
    AddAnswer(invitation, 0, "Accept", Tone::Buy, &InvitedToSquadMessageItem::Accept);

    auto& joining = AddNotice<JoinRequestAnsweredMessageItem>(rows, "Squad answer", nullptr);
    // The notice was made without a picture, so the squad's icon takes the free place.
    joining.icon = &AddIconOf<SquadIcon>(joining.object(), IconSpot);

    // With three buttons the text stops 450 + 5 * Gap before the row's end, the narrowest text of
    // these templates. Accept has place 0 here too, as in the other rows that offer it.
    auto& request = rows.Add<RequestFriendshipMessageItem>("Friend request", 3);
    AddPicture(request.object(), IconSpot, Icon("Page/Friends"));
    AddAnswer(request, 2, "RejectForever", Tone::Quiet, &RequestFriendshipMessageItem::RejectForever);
    AddAnswer(request, 1, "Reject", Tone::Quiet, &RequestFriendshipMessageItem::Reject);
    AddAnswer(request, 0, "Accept", Tone::Buy, &RequestFriendshipMessageItem::Accept);

    auto& gift = rows.Add<SendGoldMessageItem>("Gift", 1);
    gift.icon = &AddIconOf<CurrencyIcon>(gift.object(), IconSpot);
    AddAnswer(gift, 0, "Accept", Tone::Buy, &SendGoldMessageItem::Accept);

    AddNotice<FriendshipRequestAnsweredMessageItem>(rows, "Friend answer", "Page/Friends");
    AddNotice<FriendshipCanceledMessageItem>(rows, "Friend gone", "Sign/Leave");
    AddNotice<LastBattleCanceledMessageItem>(rows, "Last battle gone", "Sign/Leave");
    AddNotice<FriendshipBlockMessageItem>(rows, "Friend blocked", "Value/Locked");
}

void AddMessageButton(Home& home, MessagePage& page) {
    Button& button = AddShortcut(home, Shortcut::Inbox);
    auto& messages = button.object().Add<MessageButton>();
    messages.page = &page;
    messages.unreadText = &AddCountBadge(button.object(), "");
    // The label's parent is the whole badge, so hiding `unread` hides the number together with its
    // background.
    messages.unread = messages.unreadText->object().parent();
    button.clicked.Wire(&messages, &MessageButton::Click);
    home.menu.messages = &messages;
}

} // namespace

// The note's picture is between its text and its button.
Advertisement::MessageItem& DressNote(Object& row) {
    constexpr float PictureWidth = 210;
    // Counted from the row's end, the button ends at 150 + Gap, the picture covers 150 + 3 * Gap
    // to 360 + 3 * Gap, and the texts stop at 360 + 4 * Gap, one gap before the picture.
    constexpr Span Across = Between(PanelPadding + IconSize + PanelPadding, PictureWidth + ButtonWidth + 4 * Gap);
    AddPicture(row, IconSpot, Icon("Page/News"));
    auto& item = row.Add<Advertisement::MessageItem>();
    // Title and text meet at 46 percent of the height, and each keeps 10 units from the outer edge
    // on its side.
    item.title = &AddLabel(row, {Across, {0, 0.46f, 10, 0}}, "", {TextStyle::Value, Hue::Gold, Side::Start});
    item.text = &AddLabel(row, {Across, {0.46f, 1, 0, -10}}, "", {.side = Side::Start, .wraps = true});
    // The transparent picture keeps the place empty to the eye until the item sets another one.
    item.icon = &AddPicture(row, {End(ButtonWidth + 3 * Gap, PictureWidth), Inside(8)}, Icon("Transparent"));
    item.linkButton = &AddButton(row, "More", {End(Gap, ButtonWidth), Middle(SmallButton)}, Tone::Plain, "");
    item.linkButton->clicked.Wire(&item, &Advertisement::MessageItem::OpenLink);
    // The button was made with an empty text, so its label is looked up to let the item fill it
    // in.
    item.linkText = item.linkButton->object().FindBelow<Label>(true);
    return item;
}

void AddInbox(Home& home) {
    // The manager gets an object of its own and is not part of the page.
    Object::Make("Messages").Add<MessageManager>();

    auto [page, body] = AddMenuPage<MessagePage>(home.menu, "Inbox page");
    AddHead(page, Key{"Inbox"});
    AddMessageButton(home, page);

    constexpr float SwitchSpace = SwitchWidth + PanelPadding;
    Object& choice = AddPanel(body, "Choice", {{}, Top(0, 64)});
    AddPicture(choice, {Start(PanelPadding, 44), Middle(44)}, Icon("Page/Squad"));
    AddText(choice, {Between(76, SwitchSpace + Gap)}, Key{"InviteMessages"}, {.side = Side::Start});
    page.tglInviteMessages = &AddSwitch(choice, "Invitations", {End(PanelPadding, SwitchWidth), {}}, true);
    // The handler is wired after the switch has got its starting value, so that value does not
    // count as a change by the player.
    page.tglInviteMessages->changed.Wire(&page, &MessagePage::InviteMessagesChanged);

    // The list starts one gap below the choice panel, which is 64 high; both numbers must change
    // together.
    const List list = AddList(body, "Messages", {{}, Between(64 + Gap, 0)}, RowLength);
    page.scrollView = &list.view;
    AddRows(page, list);

    Object& sign = AddBox(body, "Nothing", {{}, Middle(160, 30)});
    AddPicture(sign, {{}, Top(0, 100)}, Icon("Page/Inbox")).setColor(Hue::Line);
    AddText(sign, {{}, Bottom(0, 40)}, Key{"Empty"}, {.color = Hue::Muted});
    // As the component is on the body, it keeps running while the sign is hidden and can bring it
    // back.
    auto& empty = body.Add<EmptySign>();
    empty.list = &list.view;
    empty.sign = &sign;
}

} // namespace Olvex::Content::Menus
