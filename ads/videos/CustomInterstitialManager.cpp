/*
 * Keeps a list of video adverts on the device, picks the first that fits, has its film and picture
 * downloaded and plays it. The list is read from the kept file at the start; Take replaces its
 * videos with those from the server. A film that was watched far enough puts its id into a queue
 * in the same stored data, which FrameStep has reported bit by bit. No choice is remembered:
 * checking, loading and playing each select anew, so a new list or another language in between can
 * change the video.
 */
#include "ads/videos/CustomInterstitialManager.h"

#include "ads/BannerAdManager.h"
#include "ads/Transfers.h"
#include "ads/Utility.h"
#include "ads/videos/CustomInterstitialBannerView.h"
#include "ads/videos/FileDownloader.h"
#include "ads/videos/StillGame.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "engine/outside/Http.h"
#include "engine/picture/MovieScreen.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/AndroidUtil.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"

namespace Olvex::Advertisement {

namespace Files = Engine::Files;
namespace Log = Engine::Log;
using Engine::DeviceClock;
using Framework::IO::SaveUtil;

namespace {

// A video counts as watched even if this much of its end was skipped.
constexpr float MissablePart = 0.05f;
constexpr float MissableSeconds = 1.5f;

// In seconds of game time.
constexpr float ReportPause = 0.2f;
constexpr float LaterReportPause = 300;

std::string VideoPath(const CustomInterstitialData::InterstitialVideo& video) {
    return Utility::GetRootPath(video.directory(), video.videoFileName());
}
std::string ImagePath(const CustomInterstitialData::InterstitialVideo& video) {
    return Utility::GetRootPath("", video.imageFileName());
}

// Checks the paths, since the names come from a server.
bool HasAllowedFiles(const CustomInterstitialData::InterstitialVideo& video) {
    return Log::Contain("naming the files of a video", nullptr, [&] {
        Utility::RefuseForeignPath(VideoPath(video));
        Utility::RefuseForeignPath(ImagePath(video));
    });
}

} // namespace

// ---- Start and frames ----

std::string CustomInterstitialManager::customInterstitialListFilePath() {
    return Utility::GetFilePath("custominterstitial.xml");
}

void CustomInterstitialManager::Created() {
    if (!Claim(*this)) return;
    LoadData();
    if (!bannerView) throw Engine::NullReference("BannerView is not valid");
    // ShowVideo takes an active card for a running advert, so it would refuse videos if the card
    // began active.
    bannerView->object().setActive(false);
}

void CustomInterstitialManager::Started() {
    ListManager::Started();
    if (!FileDownloader::instance()) object().Add<FileDownloader>();
}

void CustomInterstitialManager::FrameStep() {
    ListManager::FrameStep();
    CorrectViewTimes();
    // Report holds the loading flag while it runs, so no second report begins beside it and sends
    // the same id.
    if (isServerLoading() || waitsToLoad() || !retryPost_.isOver()) return;
    if (!data_.successVidoeIds().empty()) PostSuccess();
}

// ---- The next video ----

std::shared_ptr<CustomInterstitialData::InterstitialVideo> CustomInterstitialManager::FindVideo(int32_t id) const {
    const auto found = std::ranges::find_if(data_.videos(), [&](const auto& each) { return each->id() == id; });
    return found == data_.videos().end() ? nullptr : *found;
}

// A video that was seen while the device's clock was ahead would stay away until then. So it counts as seen now.
void CustomInterstitialManager::CorrectViewTimes() {
    const Engine::DateTime now = DeviceClock::localNow();
    for (const auto& video : data_.videos()) {
        if (video->lastViewTime().toSystem() <= now) continue;
        video->lastViewTime = Framework::IO::DateTime(now);
        SaveData();
    }
}

// A `showCount` of 0 rules a video out from the start. The related video only has to be in the
// list with a `showCount` of at least 1; whether it is enabled or was watched doesn't matter.
bool CustomInterstitialManager::IsEligible(const InterstitialVideo& video) const {
    if (!video.enable() || video.successCount() >= video.showCount()) return false;
    if (video.language() != Framework::Localization::selectedLanguage()) return false;
    if (video.relateTo() >= 1) {
        const auto other = FindVideo(video.relateTo());
        if (!other || other->showCount() < 1) return false;
    }
    // Parts of days count: with an interval of 2, a video seen 47 hours ago gives about 1.96 and
    // is still blocked.
    const double days = (DeviceClock::localNow() - video.lastViewTime().toSystem()).totalDays();
    if (video.dayInterval() > 0 && days < video.dayInterval()) return false; // 0 never blocks, whatever the clock says
    return !Plugins::AndroidUtil::AnyPackageExists(video.identifiers());
}

std::shared_ptr<CustomInterstitialData::InterstitialVideo> CustomInterstitialManager::SelectVideoToShow() const {
    const auto found = std::ranges::find_if(data_.videos(), [&](const auto& each) { return IsEligible(*each); });
    return found == data_.videos().end() ? nullptr : *found;
}

// Looks only at the selected video. A later one with complete files doesn't count while this one
// lacks a file.
bool CustomInterstitialManager::IsVideoReadyToShow() const {
    const auto video = SelectVideoToShow();
    return video && Files::IsAvailable(VideoPath(*video)) && Files::IsAvailable(ImagePath(*video));
}

// True means that there is a video, even if both files are present and nothing was queued.
bool CustomInterstitialManager::LoadVideo() {
    const auto video = SelectVideoToShow();
    if (!video) return false;
    const std::string film = VideoPath(*video), card = ImagePath(*video);
    if (!Files::IsAvailable(film)) FileDownloader::AddFile(video->videoFileName(), video->videoUrl(), film);
    if (!Files::IsAvailable(card)) FileDownloader::AddFile(video->imageFileName(), video->imageUrl(), card);
    return true;
}

void CustomInterstitialManager::WaitForLoadVideo(float maxDuration, Callback ready) {
    Start(Wait(maxDuration, std::move(ready)));
}

// Looks once a second and calls `ready` exactly once, after success or when the time is up, so it
// must not be empty. A `maxDuration` of 7 gives up to seven waits, 2.5 gives three, and 0 answers
// without waiting.
Engine::Routine CustomInterstitialManager::Wait(float maxDuration, Callback ready) {
    for (float passed = 0; passed < maxDuration; ++passed) {
        co_await Engine::Seconds(1);
        if (IsVideoReadyToShow()) break;
    }
    ready(IsVideoReadyToShow());
}

// ---- Showing a video ----

void CustomInterstitialManager::ShowVideo(Callback watched) {
    // Both are checked, because `isShowingVideo_` is reset when Play ends, while the card stays
    // open after that.
    const bool isCardOpen = bannerView->object().active();
    if (!isShowingVideo_ && !isCardOpen) {
        Start(Play(std::move(watched)));
    } else if (watched) {
        watched(false);
    }
}

// Measures the time watched with the device's clock, since game time stands still during a film.
Engine::Routine CustomInterstitialManager::Play(Callback watched) {
    const Framework::BusyFlag busy(isShowingVideo_);
    const auto video = SelectVideoToShow();
    if (!video) {
        if (watched) watched(false);
        co_return;
    }
    // Read before the banners are disabled, so that they return only if they were on. After a
    // watched film, the card takes over this duty.
    const bool bannerEnable = BannerAdManager::isBannerEnable();
    BannerAdManager::DisableBanner();
    const double start = DeviceClock::running();
    StillGame still;
    const bool isFilm = Engine::MovieScreen::Show(VideoPath(*video), false);
    co_await Engine::RealSeconds(0.1f);
    // Ended here, since it would otherwise last until the routine ends, through the callback and
    // the opening of the card, which holds the game itself.
    still.End();
    const auto elapsed = static_cast<float>(DeviceClock::running() - start);

    if (!isFilm) DropDamagedFilm(*video);
    if (isFilm && !video->directory().empty()) {
        Plugins::AndroidUtil::AddVideoToGallery(VideoPath(*video), "video/mp4");
    }
    // The larger allowance applies. A film of 60 seconds may miss 3 and counts after more than 57;
    // one of 10 seconds may miss 1.5 and counts after more than 8.5. With a duration of 0 the
    // limit is negative, so any film that was played counts.
    const float missable = std::max(video->duration() * MissablePart, MissableSeconds);
    if (isFilm && elapsed > video->duration() - missable) {
        // Stored before the card opens, so the view is kept even if the game ends while the card
        // is shown.
        Success(*video);
        bannerView->Show(video, bannerEnable, std::move(watched));
        co_return;
    }
    if (bannerEnable) BannerAdManager::EnableBanner();
    if (watched) watched(false);
}

// After a deletion, LoadVideo finds the film missing and queues it again. A disabled video is
// passed over by SelectVideoToShow, which goes on to the next.
void CustomInterstitialManager::DropDamagedFilm(InterstitialVideo& video) {
    if (FileDownloader::HasFetched(VideoPath(video))) {
        Files::Delete(VideoPath(video)); // otherwise the download would consider it done and never replace it
    } else {
        video.enable = false; // until the next list: the file belongs to the player and must stay
    }
}

void CustomInterstitialManager::Success(InterstitialVideo& video) {
    video.successCount = video.successCount() + 1;
    video.lastViewTime = Framework::IO::DateTime(DeviceClock::localNow());
    // An id is queued for every view, so the same one can wait several times.
    std::vector<int32_t> ids = data_.successVidoeIds();
    ids.push_back(video.id());
    data_.successVidoeIds = ids;
    SaveData();
    retryPost_.Begin(ReportPause);
}

// ---- The list ----

void CustomInterstitialManager::Take(const std::string& text) {
    CustomInterstitialData list;
    // Read into a separate list, so `data_` stays as it is until the text was read. Only the
    // videos are merged; the ids that wait for their report are kept.
    SaveUtil::LoadFromXmlContent(list, text);
    list.Validate();
    MergeInterstitials(list);
    SaveData();
}

// Keeps the counts and dates that this device has stored for a video.
void CustomInterstitialManager::MergeInterstitials(const CustomInterstitialData& list) {
    std::vector<std::shared_ptr<InterstitialVideo>> videos;
    for (const auto& video : list.videos()) {
        const auto isOurs = [&](const std::string& id) { return IsForThisApp(id); };
        // A video without any `appIds` is dropped too, as none of them is ours.
        if (std::ranges::none_of(video->appIds(), isOurs) || !HasAllowedFiles(*video)) continue;
        // If a video was shown twice and the new list allows three shows, one is left. The counts
        // of videos that are absent from the new list are lost.
        if (const auto known = FindVideo(video->id())) {
            video->successCount = known->successCount();
            video->lastViewTime = known->lastViewTime();
        }
        videos.push_back(video);
    }
    data_.videos = videos;
}

void CustomInterstitialManager::LoadData() {
    if (Files::IsAvailable(customInterstitialListFilePath())) {
        CustomInterstitialData kept;
        const auto read = [&] { SaveUtil::LoadFromXmlFile(kept, customInterstitialListFilePath()); };
        if (Log::Contain("reading the kept list of videos", this, read)) data_ = kept;
    }
    // Must precede the check of the files, which dereferences every entry.
    data_.Validate();
    std::erase_if(data_.videos.Edit(), [](const auto& video) { return !HasAllowedFiles(*video); });
}

void CustomInterstitialManager::SaveData() {
    if (!data_.isDirty()) return;
    Log::Contain("keeping the list of videos", this, [&] {
        Utility::CreateDirectory(customInterstitialListFilePath());
        SaveUtil::SaveToXmlFile(data_, customInterstitialListFilePath());
        // Reached only after the file was written, so a failed save is tried again at the next
        // call.
        data_.ClearDirtyAll();
    });
}

// ---- Reports ----

void CustomInterstitialManager::PostSuccess() {
    retryPost_.Begin(LaterReportPause); // begun before the request, so that it also runs after an unreadable answer
    // Checked after the pause has begun, so the error isn't logged in every frame.
    if (mediaId.empty()) return Log::Error("MediaId is invalid", this);
    Start(Report());
}

// Reports at most half of the waiting videos, since the list shrinks while `sent` grows.
Engine::Routine CustomInterstitialManager::Report() {
    const Framework::BusyFlag busy(isServerLoading_);
    // Of four waiting ids two are sent: the size falls to 3, then to 2, which `sent` has reached.
    // Of five, three are sent. If all requests fail, the size stays and the oldest id is tried
    // four or five times.
    for (size_t sent = 0; sent < data_.successVidoeIds().size(); ++sent) {
        const std::string id = std::to_string(data_.successVidoeIds().front());
        // The key goes into the hash but not into the form. The order of the three parts and the
        // lower case belong to what the server receives as the signature.
        const std::string hash = Engine::ToLower(Framework::Utility::GenerateMD5(id + marketMediaId() + security()));
        const Engine::Http::Form form{
            {{"vidid", id}, {"devid", Engine::Device::id()}, {"gameid", marketMediaId()}, {"hash", hash}}, {}};
        const Engine::Http::Request request = Engine::Http::Post(postUrl, form);
        co_await Answered(request, TransferPatience);
        if (!request.error().empty()) {
            Log::Error(request.error(), this);
            continue;
        }
        const std::string answer = Framework::Utility::GetText(request);
        if (answer.empty()) continue;
        if (!answer.starts_with("success")) {
            Log::Plain("failed to post video is success viewed", this);
            break;
        }
        // Copied only after the answer, since Success may have added ids during the wait. It adds
        // them at the end, so the first is still the one just sent. Saving each time keeps it from
        // being sent again after a restart.
        std::vector<int32_t> ids = data_.successVidoeIds();
        ids.erase(ids.begin());
        data_.successVidoeIds = ids;
        SaveData();
    }
    if (!data_.successVidoeIds().empty()) retryPost_.Begin(LaterReportPause);
}

} // namespace Olvex::Advertisement
