/*
 * Builds a menu whose first page has two buttons, each leading to its own kind of news page. One
 * page shows all notes in a scrolling column, the other a list of titles beside the chosen note.
 * Each button carries a badge for the unread news, and a small component on the first page has it
 * refreshed when their number changes.
 */
#include "ads/news/MessageItem.h"
#include "ads/news/MessagePage.h"
#include "ads/news/NotificationButton.h"
#include "ads/news/NotificationPage.h"
#include "content/menus/common/Chrome.h"
#include "content/menus/common/Displays.h"
#include "content/menus/inbox/Inbox.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/adverts/Stands.h"
#include "content/startup/StartUp.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/picture/Camera.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Advertisement;
using namespace Menus;
using namespace Widgets;
using Framework::MainMenu;

namespace {

// Counts the unread news anew, since on a first visit they arrive while the page is already open.
class CountsAgain : public Component {
public:
    Ref<NotificationButton> button;

    void FrameStep() override {
        const int unread = NotificationManager::instance()->CountUnread();
        // The exchange stores the new number and returns the old one, so the button is refreshed
        // only when the number has changed. As the count begins at 0, nothing happens while there
        // is no unread news.
        if (std::exchange(unread_, unread) != unread) button->CheckUnread();
    }

private:
    int unread_ = 0;
};

// Adds one of two buttons that share the page's width, with `index` 0 or 1. The news page must
// exist already, since the button keeps its address.
void AddWay(Object& body, int index, const char* name, BaseNotificationPage& page) {
    Button& way = AddButton(body, name, {Share(index, 2), Middle(LargeButton)}, Tone::Plain, name);
    // Inside the callback, `button` is the parameter. The outer variable of the same name gets its
    // value only when Add returns.
    auto& button = way.object().Add<NotificationButton>([&](NotificationButton& button) {
        button.notificationPage = &page;
        button.unreadText = &AddCountBadge(way.object(), "");
        // The parent of the text is the badge itself, so the button holds the whole badge and not
        // only its number.
        button.unread = button.unreadText->object().parent();
    });
    way.clicked.Wire(&button, &NotificationButton::Click);
    // Each call adds another counter to the same body, so each button has its own.
    body.Add<CountsAgain>().button = &button;
}

BaseNotificationPage& AddAllNews(MainMenu& menu) {
    auto [page, body] = AddMenuPage(menu, "All news page");
    AddHead(page, Key{"Inbox"});
    Object& notes = AddColumns(body, "Notes", {}, 1, 140);
    return page.object().Add<MessagePage>([&](MessagePage& news) {
        news.content = &notes;
        // AddColumns returns the object that holds the notes, and the view that scrolls it is
        // found above it.
        news.scrollView = notes.FindAbove<ScrollView>();
        // The note is made once as a pattern, dressed by the two calls below, for the page to use
        // for its items.
        news.itemPrefab = &AddPattern(body, "Note");
        AddRow(*news.itemPrefab, "Plate", {});
        DressNote(*news.itemPrefab);
    });
}

// Makes a row that can be chosen: a plate and a text, the colors they take when selected, and a
// click that selects the item.
void DressTitle(Object& row) {
    auto& item = row.Add<NotificationItem>();
    item.back = &AddPlate(row, Inset(4), Plates::Flat(10));
    item.text = &AddLabel(row, {Inside(), {}}, "", {.side = Side::Start});
    item.selectedBackColor = Hue::Gold;
    item.selectedTextColor = Hue::Ink;
    CatchTouches(row);
    row.Add<Button>().clicked.Wire(&item, &NotificationItem::Select);
}

NotificationItemView& AddChosenNote(Object& body) {
    // Begins one gap to the right of the list of titles, which is 400 wide in AddChosenNews. Both
    // numbers must change together.
    Object& panel = AddPanel(body, "Note", {Between(400 + Gap, 0), {}});
    auto& view = panel.Add<NotificationItemView>();
    view.title = &AddLabel(panel, {Inside(), Top(Gap, 50)}, "", {TextStyle::Title, Hue::Gold});
    view.body = &AddLabel(panel, {Inside(24), Top(70, 90)}, "", {.wraps = true});
    // Begins with a transparent picture. The space kept free below holds the button with a gap
    // under and over it.
    view.image = &AddPicture(panel, {Inside(), Between(170, LargeButton + 2 * Gap)}, Pictures::Icon("Transparent"));
    view.button = &AddTextButton(panel, "More", {Middle(300), Bottom(Gap, LargeButton)}, Tone::Go, Key{"MoreDetails"});
    view.button->clicked.Wire(&view, &NotificationItemView::OpenLink);
    return view;
}

BaseNotificationPage& AddChosenNews(MainMenu& menu) {
    auto [page, body] = AddMenuPage(menu, "Chosen news page");
    AddHead(page, Key{"Inbox"});
    // Only a single row is dressed here; the page gets the list's view to work with.
    const List titles = AddList(body, "Titles", {Start(0, 400), {}});
    DressTitle(titles.row);
    return page.object().Add<NotificationPage>([&](NotificationPage& news) {
        news.scrollView = &titles.view;
        news.itemView = &AddChosenNote(body);
    });
}

} // namespace

void BuildNews() {
    BuildApplication();
    MakeMainCamera();
    auto& menu = MakeMenu<MainMenu>("Menu");
    AddMenuBackground(menu.object());
    auto [page, body] = AddMenuPage(menu, "News");
    // The menu opens with this page, though the two news pages are added to the same menu after
    // it.
    menu.startPage = &page;
    // The argument is evaluated first, so the news page is complete before its button is made.
    AddWay(body, 0, "All", AddAllNews(menu));
    AddWay(body, 1, "One by one", AddChosenNews(menu));
}

} // namespace Olvex::Content
