// Keeps the makers' news for this app.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ads/ListManager.h"
#include "ads/news/NotificationData.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

// The list is fetched once in a run, with its pictures; what the player has read stays read.
class NotificationManager : public ListManager, public Framework::Singleton<NotificationManager> {
public:
    using Notification = NotificationData::Notification;
    using Notes = std::vector<std::shared_ptr<Notification>>;

    // For this app, language and moment. Whoever shows one sets its `read`, and saves the list later.
    Notes GetNotifications() const;
    std::shared_ptr<Notification> GetNotById(int32_t id) const; // or none
    int CountUnread() const;
    std::shared_ptr<Notification> FindForced() const; // the first unread one that opens the inbox by itself, or none
    void SaveNotificationList();                      // if it has changed

    static void OpenLink(const std::shared_ptr<Notification>& note); // nothing for none, or one without a link

    static std::string notificationListFilePath();

    void Created() override;

protected:
    const char* listName() const override { return "notification"; }
    void Take(const std::string& text) override;

private:
    void LoadNotificationList();
    void MergeNotifications(const NotificationData& list);
    Engine::Routine TryLoadResources();

    NotificationData notificationList_;
};

} // namespace Olvex::Advertisement
