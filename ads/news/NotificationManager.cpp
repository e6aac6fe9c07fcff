/*
 * Keeps the news list, merges downloads into it and selects the notes that this player may see.
 * Created loads the list kept on the device; Take later replaces it with a downloaded one, carries
 * over the read marks, saves it and starts downloading the pictures. The notes are shared
 * pointers, so a note marked as read by a page changes the list itself, and SaveNotificationList
 * then writes it.
 */
#include "ads/news/NotificationManager.h"

#include "ads/AppSetting.h"
#include "ads/Period.h"
#include "ads/PictureDownload.h"
#include "ads/Utility.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"

namespace Olvex::Advertisement {

namespace Files = Engine::Files;
namespace Log = Engine::Log;
using Framework::IO::SaveUtil;

std::string NotificationManager::notificationListFilePath() { return Utility::GetFilePath("NotificationList.xml"); }

void NotificationManager::Created() {
    if (Claim(*this)) LoadNotificationList();
}

// ---- The notes ----

NotificationManager::Notes NotificationManager::GetNotifications() const {
    const Engine::DateTime now = Now();
    Notes notes;
    for (const auto& note : notificationList_.notifications()) {
        // Notes in other languages stay in the list and are only left out here, so a change of
        // language needs no new download.
        const bool isForPlayer =
            IsForThisApp(note->appId()) && note->language() == Framework::Localization::selectedLanguage();
        if (isForPlayer && IsWithin(note->startDate, note->endDate, now)) notes.push_back(note);
    }
    return notes;
}

int NotificationManager::CountUnread() const {
    // Counts only notes that the player can see now, so the badge doesn't promise hidden ones.
    return static_cast<int>(std::ranges::count_if(GetNotifications(), [](const auto& note) { return !note->read(); }));
}

std::shared_ptr<NotificationData::Notification> NotificationManager::FindForced() const {
    for (const auto& note : GetNotifications()) {
        if (note->forceShow() && !note->read()) return note;
    }
    return nullptr;
}

std::shared_ptr<NotificationData::Notification> NotificationManager::GetNotById(int32_t id) const {
    // Searches the whole list, including notes in other languages or not yet started, because the
    // merge needs their read marks too.
    const Notes& notes = notificationList_.notifications();
    const auto found = std::ranges::find_if(notes, [&](const auto& note) { return note->id() == id; });
    return found == notes.end() ? nullptr : *found;
}

void NotificationManager::OpenLink(const std::shared_ptr<Notification>& note) {
    // The qualified name picks the free function; a plain OpenLink would find this method instead.
    if (note && !note->link().empty()) Advertisement::OpenLink(note->linkType(), note->link(), AppSetting::market());
}

// ---- The list ----

void NotificationManager::Take(const std::string& text) {
    // The text is read into a list of its own, so the current notes stay untouched until the
    // merge.
    NotificationData list;
    SaveUtil::LoadFromXmlContent(list, text);
    list.Validate();
    MergeNotifications(list);
    // Saved before the pictures are loaded, so the list is kept even if the game ends during the
    // downloads.
    SaveNotificationList();
    Start(TryLoadResources());
}

void NotificationManager::MergeNotifications(const NotificationData& list) {
    const Engine::DateTime now = Now();
    Notes notes;
    for (const auto& note : list.notifications()) {
        // Only ended notes are dropped. One that starts in two days and ends in ten is kept now,
        // and GetNotifications offers it once it starts.
        if (!IsForThisApp(note->appId()) || note->endDate().toSystem() <= now) continue;
        // GetNotById still searches the old list here, so this must happen before the list is
        // replaced below. If note 7 was read and is downloaded again, it stays read.
        if (const auto known = GetNotById(note->id())) note->read = known->read();
        notes.push_back(note);
    }
    notificationList_.notifications = notes;
}

// Downloads the notes' pictures. What fails is tried again with the next load of the list.
Engine::Routine NotificationManager::TryLoadResources() {
    const Framework::BusyFlag busy(isServerLoading_);
    // A copy, because another Take may replace the list while this routine waits for a picture.
    const Notes notes = notificationList_.notifications();
    bool isCompleted = true;
    for (const auto& note : notes) {
        if (note->imageName().empty() || note->imageUrl().empty()) continue;
        PictureDownload picture(note->imageUrl(), [&] { return Utility::GetNoteImageFile(note->imageName()); });
        co_await Engine::Until(picture);
        // One failure doesn't stop the others: the results true, false, true load two pictures and
        // still end in a later retry.
        isCompleted &= picture.Save();
    }
    if (!isCompleted) LoadAgainLater();
}

void NotificationManager::LoadNotificationList() {
    if (Files::IsAvailable(notificationListFilePath())) {
        NotificationData kept;
        const auto read = [&] { SaveUtil::LoadFromXmlFile(kept, notificationListFilePath()); };
        // The file is read into a separate list, so a reading that fails halfway leaves
        // notificationList_ as it was.
        if (Log::Contain("reading the kept news", this, read)) notificationList_ = kept;
    }
    notificationList_.Validate();
}

void NotificationManager::SaveNotificationList() {
    // Pages call this whenever they close, so an unchanged list isn't written again.
    if (!notificationList_.isDirty()) return;
    Log::Contain("keeping the news", this, [&] {
        Utility::CreateDirectory(notificationListFilePath());
        SaveUtil::SaveToXmlFile(notificationList_, notificationListFilePath());
        // Comes after the writing: if that throws, the list stays dirty and the next call tries
        // again.
        notificationList_.ClearDirtyAll();
    });
}

} // namespace Olvex::Advertisement
