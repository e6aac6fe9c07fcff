// Reports how the game is used to a web-analytics server.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/core/Singleton.h"
#include "framework/core/TimeWatch.h"
#include "framework/io/SavedRecord.h"
#include "game/app/analytics/TrackingUrlGenerator.h"

namespace Olvex::WebAnalytics {

struct UrlCollection : Framework::IO::SavedRecord<UrlCollection> {
    Framework::IO::Saved<std::vector<std::string>> urls;

    static const Framework::IO::RecordTable& recordTable();
};

// Requests are kept in a file until the server has received them. They are sent one at a time, the oldest first, and
// less and less often while the server can't be reached. Without a tracker in the scene calls are only logged.
class WebAnalyticsTracker : public Engine::Component, public Framework::Singleton<WebAnalyticsTracker> {
public:
    int maxMemory = 100; // the most requests kept in the file; older ones are dropped
    int gameId = 0;      // the game's id at the server
    std::string trackerBaseUrl;

    static void TrackPageView(const std::string& documentTitle);
    static void TrackEvent(const std::string& category, const std::string& action, const std::string& name,
                           const std::string& value);
    static void TrackAction(const std::string& actionUrl, ActionType actionType);
    static void TrackGoal(int idGoal, float revenue);
    static void TrackSiteSearch(const std::string& keyword, const std::string& category,
                                std::optional<int> countResults);
    static void TrackContentImpression(const std::string& contentName, const std::string& contentPiece,
                                       const std::string& contentTarget);
    static void TrackContentInteraction(const std::string& interaction, const std::string& contentName,
                                        const std::string& contentPiece, const std::string& contentTarget);

    static void Post(const std::string& url);            // `url`: a complete request
    static std::optional<TrackingUrlGenerator> Create(); // a generator for this game and server

    static std::string postFilename();

    void Created() override;
    void FrameStep() override;

private:
    static WebAnalyticsTracker* Need(); // the instance; logs when there is none
    void Queue(const std::string& url);
    void LoadPosts();
    void SavePosts() const;
    void DropFirst();
    Engine::Routine Send(std::string url);

    std::vector<std::string> urls_; // the oldest first
    Framework::TimeWatch post_;     // runs until the next request may be sent
    bool isPosting_ = false;
    int failCount_ = 0; // in a row
};

} // namespace Olvex::WebAnalytics
