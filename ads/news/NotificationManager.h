// Downloads the developers' news and keeps those for this app.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ads/ListManager.h"
#include "ads/news/NotificationData.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

// The list and its pictures are downloaded once in a run. What was read stays marked as read when a new list comes.
class NotificationManager : public ListManager, public Framework::Singleton<NotificationManager> {
public:
    using Notification = NotificationData::Notification;
    using Notes = std::vector<std::shared_ptr<Notification>>;

    // The notes for this app, language and moment. To mark one as read, set its `read` and save the list.
    Notes GetNotifications() const;
    std::shared_ptr<Notification> GetNotById(int32_t id) const; // none if no note has this id
    int CountUnread() const;
    std::shared_ptr<Notification> FindForced() const; // the first unread note that opens the inbox by itself
    void SaveNotificationList();                      // only writes the file after a change

    static void OpenLink(const std::shared_ptr<Notification>& note); // does nothing for a missing note or link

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
