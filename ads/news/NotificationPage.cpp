/*
 * Fills a scrolling list with the notes from NotificationManager and shows the chosen one beside
 * it. A tap and a stored id both end in Select, which recolours the rows and hands the chosen one
 * to the item view. Choosing by id takes two steps: the id is only stored at first, and FrameStep
 * acts on it once the list has rows.
 */
#include "ads/news/NotificationPage.h"

#include "ads/news/MessageItem.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "framework/ui/lists/DynamicScrollView.h"

namespace Olvex::Advertisement {

using Framework::RowData;

// ---- A row ----

void NotificationItem::setNotification(const std::shared_ptr<Notification>& note) {
    // A row that is given its present note again keeps its text, so a change of the read mark
    // elsewhere shows only after UpdateText.
    if (note == notification_) return;
    notification_ = note;
    UpdateText();
}

void NotificationItem::setSelected(bool on) {
    isSelected_ = on;
    back->setColor(on ? selectedBackColor : defaultBackColor);
    text->setColor(on ? selectedTextColor : defaultTextColor);
    if (!on || !notification_) return;
    // Being selected is what marks a note as read. The text is rebuilt afterwards so that the bold
    // goes away at once; nothing is saved here.
    notification_->read = true;
    UpdateText();
}

void NotificationItem::UpdateText() {
    const std::string title = notification_ ? notification_->title() : "";
    text->setText(notification_ && !notification_->read() ? InBold(title) : title);
}

void NotificationItem::LoadTexture() {
    if (notification_ && !picture_->sprite()) picture_->Take(LoadPictureOf(*notification_));
}

void NotificationItem::Select() {
    if (listView) listView->Select(this);
}

// ---- The chosen note ----

void NotificationItemView::Show(NotificationItem* item) {
    notificationItem_ = item;
    const auto note = item ? item->notification() : nullptr;
    title->setText(note ? note->title() : "");
    body->setText(note ? note->text() : "");
    button->object().setActive(note && !note->link().empty());
    // Must come before sprite() is asked, because a row loads its picture only when it is shown
    // here.
    if (item) item->LoadTexture();
    image->setSprite(item ? item->sprite() : nullptr);
    image->object().setActive(image->sprite() != nullptr);
}

void NotificationItemView::OpenLink() {
    if (notificationItem_) NotificationManager::OpenLink(notificationItem_->notification());
}

// ---- The page ----

void NotificationPage::Created() { scrollView->initialize.Add(this, &NotificationPage::InitializeNotification); }

void NotificationPage::Reload() {
    const auto* manager = NotificationManager::instance();
    // Enabled and Started both call this, so a filled list is left alone, while an empty one is
    // tried again at the next call.
    if (scrollView->count() > 0 || !manager) return;
    for (const auto& note : manager->GetNotifications()) {
        scrollView->Add(note);
        // Each pass overwrites the id: notes 4, 7 and 9 leave 9 to be chosen.
        nextNotificationIdToShow_ = note->id();
    }
}

void NotificationPage::InitializeNotification(Engine::Object& row, int, const RowData& note) {
    auto* item = row.Find<NotificationItem>();
    if (!item) return;
    item->listView = this;
    item->setNotification(note.As<NotificationManager::Notification>());
    item->setSelected(false);
}

std::vector<NotificationItem*> NotificationPage::items() const {
    std::vector<NotificationItem*> all;
    for (const Engine::Object* row : scrollView->Items()) {
        if (auto* item = row ? row->Find<NotificationItem>() : nullptr) all.push_back(item);
    }
    return all;
}

void NotificationPage::FrameStep() {
    if (!nextNotificationIdToShow_) return;
    const std::vector<NotificationItem*> rows = items();
    if (rows.empty()) return;
    // The id is cleared before the search, so one without a row is dropped instead of being looked
    // for in every frame.
    const int32_t id = *std::exchange(nextNotificationIdToShow_, std::nullopt);
    const auto found = std::ranges::find_if(
        rows, [=](const auto* row) { return row->notification() && row->notification()->id() == id; });
    if (found != rows.end()) Select(*found);
}

void NotificationPage::Select(NotificationItem* item) {
    // With no item every row is unselected, but the view keeps what it showed.
    for (NotificationItem* each : items()) each->setSelected(each == item);
    if (item) itemView->Show(item);
}

} // namespace Olvex::Advertisement
