// A page with the titles of all notes on one side, and the chosen note on the other.
#pragma once

#include <optional>
#include <vector>

#include "ads/ShownPicture.h"
#include "ads/news/BaseNotificationPage.h"
#include "engine/base/Transient.h"
#include "engine/math/Color.h"
#include "framework/ui/lists/RowData.h"

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class DynamicScrollView;
}

namespace Olvex::Advertisement {

class NotificationPage;

// A row with the title of a note. Choosing it marks the note as read.
class NotificationItem : public Engine::Component {
public:
    using Notification = NotificationManager::Notification;

    Engine::Ref<Engine::Image> back;
    Engine::Ref<Engine::Label> text;
    Engine::Color defaultBackColor{0, 0, 0, 0};
    Engine::Color selectedBackColor{1, 0, 0, 1};
    Engine::Color defaultTextColor{1, 1, 1, 1};
    Engine::Color selectedTextColor{0, 0, 0, 1};

    Engine::Ref<NotificationPage> listView; // the page that contains this row

    const std::shared_ptr<Notification>& notification() const { return notification_; }
    void setNotification(const std::shared_ptr<Notification>& note);
    bool isSelected() const { return isSelected_; }
    void setSelected(bool on);
    void UpdateText(); // the title is bold while the note is unread

    void LoadTexture();
    const Engine::Ref<Engine::Sprite>& sprite() const { return picture_->sprite(); } // the note's picture, if loaded

    void Select(); // called by a tap on the row

private:
    std::shared_ptr<Notification> notification_;
    bool isSelected_ = false;
    Engine::Transient<ShownPicture> picture_;
};

// The part of the page that shows the chosen note.
class NotificationItemView : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, body;
    Engine::Ref<Engine::Image> image;
    Engine::Ref<Engine::Button> button; // opens the note's link; hidden without one

    void Show(NotificationItem* item); // none clears the view
    void OpenLink();

    void Started() override { Show(notificationItem_.get()); }

private:
    Engine::Ref<NotificationItem> notificationItem_;
};

class NotificationPage : public BaseNotificationPage {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView; // the rows' template has a NotificationItem
    Engine::Ref<NotificationItemView> itemView;

    void Reload(); // fills the list once there are notes, and chooses the last one
    void Select(NotificationItem* item);
    void Select(int32_t noteId) override { nextNotificationIdToShow_ = noteId; } // chosen once its row exists

    void Created() override;
    void Enabled() override { Reload(); }
    void Started() override { Reload(); }
    void FrameStep() override;

private:
    void InitializeNotification(Engine::Object& row, int index, const Framework::RowData& note);
    std::vector<NotificationItem*> items() const;

    std::optional<int32_t> nextNotificationIdToShow_;
};

} // namespace Olvex::Advertisement
