/*
 * Builds the chats: a scrolling column of messages with a field and a Send button below it, and a
 * sign to show instead while chatting isn't available. AddChat makes the same parts for both
 * chats, and its type parameter decides which handler runs them. The handler gets the template of
 * a message, the places for its content and the two alternatives to switch between.
 */
#include "content/menus/chat/Chat.h"

#include "content/menus/common/Displays.h"
#include "content/menus/common/Scrolling.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "game/menus/account/BannedText.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/chat/ChatMessageItem.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr int LongestMessage = 150; // characters
constexpr float SendWidth = 150;

// Keeps a box out of its parent's line, so that the plate can lie behind the whole row instead of
// taking a place in it.
void IgnoreLayout(Object& box) { box.Add<LayoutElement>().setIgnoresLayout(true); }

Label& AddPart(Object& words, const char* name, const TextLook& look) {
    Label& label = AddPlayerText(words, name, {}, look);
    label.setBestFit(false); // the row becomes higher instead
    return label;
}

// The template of a message. It must be so high that ten of them don't fit into any chat: older messages are only
// loaded when the player scrolls.
ChatMessageItem& AddMessagePattern(Object& chat) {
    Object& row = AddPattern(chat, "Message");
    auto& line = row.Add<Line>();
    // The line doesn't stretch its children. The words get the spare width through their flexible
    // width below, and the button stays small.
    line.fillsWidth = line.fillsHeight = false;
    line.setSpacing(Gap);
    line.setPadding({static_cast<int>(PanelPadding), 8, 8, 8});
    line.setChildAlignment(Alignment::MiddleLeft);
    Mirror::Add(row, Mirror::Of::Group);
    IgnoreLayout(AddRow(row, "Plate", {}));

    Object& words = AddBox(row, "Words");
    auto& column = words.Add<ColumnGroup>();
    column.fillsHeight = false;
    words.Add<LayoutElement>().setFlexibleWidth(1);

    auto& item = row.Add<ChatMessageItem>();
    item.title = &AddPart(words, "Sender", {.style = TextStyle::Small, .side = Side::Start});
    item.text = &AddPart(words, "Said", {.side = Side::Start, .wraps = true});
    Button& remove = AddIconButton(row, "Delete", {}, Tone::Quiet, Icon("Sign/Delete"));
    remove.clicked.Wire(&item, &ChatMessageItem::Delete);
    // The line asks its children for their sizes. The minimum width keeps long words from
    // squeezing the button, and the minimum height makes the row of a short message at least
    // SmallButton plus 16 of padding high.
    auto& size = remove.object().Add<LayoutElement>();
    size.setMinWidth(SmallButton);
    size.setPreferredWidth(SmallButton);
    size.setMinHeight(SmallButton);
    item.del = &remove.object();
    return item;
}

Object& AddClosedSign(Object& chat) {
    Object& sign = AddBox(chat, "Closed", {{}, Middle(200)});
    AddPicture(sign, {{}, Top(0, 90)}, Icon("Page/Chat")).setColor(Hue::Muted);
    AddText(sign, {{}, Top(102, 50)}, Key{"FeatureUnavailable"}, {.wraps = true});
    AddTextOf<BannedText>(sign, {{}, Bottom(0, 40)}, {.color = Hue::Muted});
    return sign;
}

// `Chat` must derive from ChatHandler, whose SendMessage is wired to the button.
template <class Chat>
Chat& AddChat(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Chat", spot);
    auto& chat = box.Add<Chat>();
    chat.itemPrefab = &AddMessagePattern(box);
    Object& open = AddBox(box, "Open");
    Object& rows = AddColumn(open, "Messages", {{}, Between(0, FieldHeight + Gap)});
    chat.content = &rows.Need<LayoutGroup>();
    // AddColumn puts the column into a scroll view, which is therefore found upwards from the
    // rows.
    chat.scrollRect = rows.FindAbove<ScrollView>();

    chat.input = &AddField(open, "Text", {Between(0, SendWidth + Gap), Bottom(0, FieldHeight)}, "");
    chat.input->limit = LongestMessage;
    AddShaping(*chat.input);
    AddTextButton(open, "Send", {End(0, SendWidth), Bottom(0, FieldHeight)}, Tone::Plain, Key{"Send"})
        .clicked.Wire(&chat, &ChatHandler::SendMessage);

    chat.available = &open;
    chat.notAvailable = &AddClosedSign(box);
    chat.loading = &AddSpinner(box, {Middle(100), Top(0, 100)});
    return chat;
}

} // namespace

UserChatHandler& AddUserChat(Object& parent, const Spot& spot) { return AddChat<UserChatHandler>(parent, spot); }

void AddSquadChat(Object& tab) { AddChat<SquadDiscussHandler>(tab, {}); }

} // namespace Olvex::Content::Menus
