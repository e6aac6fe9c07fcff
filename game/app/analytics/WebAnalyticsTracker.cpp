/*
 * Turns usage reports into request URLs and delivers them from a queue that outlasts the program.
 * A Track call lets a TrackingUrlGenerator build the URL; Post hands it to Queue, which appends
 * it, saves the file and starts the timer if nothing is under way. FrameStep waits for the timer
 * and starts Send for the front entry. Send removes the entry once it is settled and sets the
 * timer again while others wait. The timer and isPosting_ together keep requests from overlapping.
 */
#include "game/app/analytics/WebAnalyticsTracker.h"

#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "framework/core/BusyFlag.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::WebAnalytics {

namespace Files = Engine::Files;
namespace Log = Engine::Log;
using Framework::IO::SaveUtil;

namespace {

// Seconds of game time to wait before the next request.
constexpr float FirstPause = 2;
constexpr float NewPause = 1;
constexpr float DeliveredPause = 0.2f;
constexpr float ForeignPause = 0.1f;
constexpr float FailedPause = 10;

// After so many failures in a row the server counts as away.
constexpr int MaxFailures = 20;
// Takes the place of FailedPause from the 20th failure in a row: failures 1 to 19 are each
// followed by 10 seconds, later ones by 120.
constexpr float AwayPause = 120;
constexpr float NewWhileAwayPause = 30;

} // namespace

const Framework::IO::RecordTable& UrlCollection::recordTable() {
    static const Framework::IO::RecordTableOf<UrlCollection> table({
        {"Urls", &UrlCollection::urls},
    });
    return table;
}

// ---- What is reported ----

WebAnalyticsTracker* WebAnalyticsTracker::Need() {
    if (!instance()) Log::Plain("Can not find any instance of WebAnalyticsTracker");
    return instance();
}

std::optional<TrackingUrlGenerator> WebAnalyticsTracker::Create() {
    const WebAnalyticsTracker* tracker = Need();
    if (!tracker) return std::nullopt;
    return TrackingUrlGenerator(tracker->gameId, tracker->trackerBaseUrl);
}

void WebAnalyticsTracker::TrackPageView(const std::string& documentTitle) {
    if (auto request = Create()) Post(request->GetUrlTrackPageView(documentTitle));
}

void WebAnalyticsTracker::TrackEvent(const std::string& category, const std::string& action, const std::string& name,
                                     const std::string& value) {
    if (auto request = Create()) Post(request->GetUrlTrackEvent(category, action, name, value));
}

void WebAnalyticsTracker::TrackAction(const std::string& actionUrl, ActionType actionType) {
    if (auto request = Create()) Post(request->GetUrlTrackAction(actionUrl, actionType));
}

void WebAnalyticsTracker::TrackGoal(int idGoal, float revenue) {
    if (auto request = Create()) Post(request->GetUrlTrackGoal(idGoal, revenue));
}

void WebAnalyticsTracker::TrackSiteSearch(const std::string& keyword, const std::string& category,
                                          std::optional<int> countResults) {
    if (auto request = Create()) Post(request->GetUrlTrackSiteSearch(keyword, category, countResults));
}

void WebAnalyticsTracker::TrackContentImpression(const std::string& contentName, const std::string& contentPiece,
                                                 const std::string& contentTarget) {
    if (auto request = Create()) {
        Post(request->GetUrlTrackContentImpression(contentName, contentPiece, contentTarget));
    }
}

void WebAnalyticsTracker::TrackContentInteraction(const std::string& interaction, const std::string& contentName,
                                                  const std::string& contentPiece, const std::string& contentTarget) {
    if (auto request = Create()) {
        Post(request->GetUrlTrackContentInteraction(interaction, contentName, contentPiece, contentTarget));
    }
}

// ---- The queue ----

void WebAnalyticsTracker::Post(const std::string& url) {
    if (WebAnalyticsTracker* tracker = Need()) tracker->Queue(url);
}

void WebAnalyticsTracker::Queue(const std::string& url) {
    urls_.push_back(url);
    // Saved before the pause begins, so the report isn't lost if the game ends before it is sent.
    SavePosts();
    // While a pause or a request is running the report just waits in the list, because Send sets
    // the timer itself when entries are left.
    if (!post_.isEnabled() && !isPosting_) post_.Begin(failCount_ < MaxFailures ? NewPause : NewWhileAwayPause);
}

std::string WebAnalyticsTracker::postFilename() { return Files::persistentFolder() + "/analytics.txt"; }

void WebAnalyticsTracker::LoadPosts() {
    if (!Files::IsAvailable(postFilename())) return;
    Log::Contain("reading the reports that wait", this, [&] {
        UrlCollection kept;
        SaveUtil::LoadFromXmlFile(kept, postFilename());
        // Assigned only after the file has been read, so a failure while reading leaves the queue
        // as it was.
        urls_ = kept.urls();
    });
}

void WebAnalyticsTracker::SavePosts() const {
    Log::Contain("keeping the reports that wait", nullptr, [&] {
        UrlCollection kept;
        // The newest entries are kept. With 130 waiting and a maxMemory of 100 the copy begins at
        // index 30, while the list in memory stays complete.
        const auto count = std::min<std::ptrdiff_t>(std::ssize(urls_), maxMemory);
        kept.urls = std::vector(urls_.end() - count, urls_.end());
        SaveUtil::SaveToXmlFile(kept, postFilename());
    });
}

void WebAnalyticsTracker::DropFirst() {
    if (!urls_.empty()) urls_.erase(urls_.begin());
}

void WebAnalyticsTracker::Created() {
    if (!Claim(*this)) return;
    LoadPosts();
    if (!urls_.empty()) post_.Begin(FirstPause);
}

void WebAnalyticsTracker::FrameStep() {
    if (isPosting_ || !post_.isEnabledAndOver()) return;
    // Stops the used-up pause, so that FrameStep doesn't act on it again and Queue can start a new
    // one after the list has run empty.
    post_.End();
    if (urls_.empty()) return;
    if (urls_.front().starts_with(trackerBaseUrl)) {
        Start(Send(urls_.front()));
    } else { // a request made for an earlier server address
        DropFirst();
        post_.Begin(ForeignPause);
    }
}

// Takes its own copy of the URL, since urls_ may grow and move its strings during the wait. Queue
// adds at the end only, so the front entry is still the one sent when DropFirst runs.
Engine::Routine WebAnalyticsTracker::Send(std::string url) {
    const Framework::BusyFlag busy(isPosting_);
    const Engine::Http::Request request = Engine::Http::Get(url);
    co_await Answered(request);

    const std::string& error = request.error();
    const bool isDone = error.empty() || error.find("Bad Request") != std::string::npos; // it would be refused for ever
    if (isDone) {
        DropFirst();
        // Without this a restart would send the settled request once more.
        SavePosts();
        failCount_ = 0;
    } else {
        Log::Plain(error, this);
        ++failCount_;
    }
    if (urls_.empty()) co_return;
    const float pause = isDone ? DeliveredPause : FailedPause;
    post_.Begin(failCount_ < MaxFailures ? pause : AwayPause);
}

} // namespace Olvex::WebAnalytics
