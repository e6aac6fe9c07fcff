// Tests which of the own videos is shown next, when it counts as watched, and what is reported.
#include "ads/videos/CustomInterstitialManager.h"

#include <gtest/gtest.h>

#include "ads/BannerAdManager.h"
#include "ads/Utility.h"
#include "ads/videos/CustomInterstitialBannerView.h"
#include "ads/videos/FileDownloader.h"
#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/picture/MovieScreen.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"
#include "tests/engine/picture/MovieFile.h"

using namespace Engine;
using namespace Olvex::Advertisement;
using Olvex::Framework::Language;
using Olvex::Framework::IO::SaveUtil;

namespace {

// Run(FilmSeconds + 1) therefore ends just after the film, when its card is open.
constexpr double FilmSeconds = 90; // the length of the film in MovieFile.h
using Video = CustomInterstitialData::InterstitialVideo;

// Gives the secret that goes into the hash of a report, so that a test can work out the same hash.
class Manager : public CustomInterstitialManager {
    std::string security() const override { return "secret"; }
};

// Runs a CustomInterstitialManager against a server that exists only in the Http handler: it gives
// out the list, the film and the card and collects the reports. A test changes list, film or
// answer and then lets time pass with Run. Videos go through the same steps as in the game: Fetch
// brings them in, ShowVideo plays the film, and closing the card ends the showing.
class OwnVideos : public testing::Test {
protected:
    OwnVideos() {
        Log::setEcho(false);
        Olvex::Framework::Localization::setSelectedLanguage(Language::English);
        Http::Replace([this](const Http::Question& question) { return Answer(question); });
        Files::CreateFolder(Utility::rooPath());
        MakeManager();
        Run(0.1);
    }
    ~OwnVideos() override { World::Current().End(); }

    void MakeManager() {
        Object& root = Object::Make("Own videos");
        // The manager is wired up while its object is inactive, so that it doesn't start before
        // bannerView, mediaId and the addresses are set.
        root.setActive(false);
        Object& card = Object::Make("Card");
        card.setParent(&root);
        auto& view = card.Add<CustomInterstitialBannerView>();
        view.banner = &card.Add<Image>();
        auto& made = root.Add<Manager>();
        made.bannerView = &view;
        made.mediaId = "game";
        made.url = "list";
        made.postUrl = "report";
        root.setActive(true);
    }
    void StartAnew() {
        manager().object().Destroy();
        Run(0.1);
        MakeManager();
    }
    static CustomInterstitialManager& manager() { return *CustomInterstitialManager::instance(); }

    // A form is a report. Of the other requests, addresses beginning with "list" get the list in
    // its present state, "film" gets the current film, and the rest get a stand-alone text as the
    // card's picture.
    Http::Answer Answer(const Http::Question& question) {
        if (question.form) {
            std::string report;
            for (const auto& field : question.form->fields) report += field.value + " ";
            reports.push_back(report);
            return {.content = answer};
        }
        if (question.address.starts_with("list")) return {.content = SaveUtil::SaveToXmlContent(list)};
        return {.content = question.address == "film" ? film : "picture"};
    }

    void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) {
            clock.Advance(0.05);
            // While a film is on the screen the game stands still, so only the clock goes on. The
            // manager's own frames resume when the film is over.
            if (!MovieScreen::showing()) World::Current().RunFrame(0.05);
        }
    }

    // Unchanged, such a video may be shown once: it is enabled, in the selected language and meant
    // for "game". The reference stays valid when more videos are added, because the list holds
    // shared pointers.
    Video& AddVideo(int id) {
        auto& video = *list.videos.Edit().emplace_back(std::make_shared<Video>());
        video.id = id;
        video.enable = true;
        video.language = Language::English;
        video.appIds = std::vector<std::string>{"other", "game"};
        video.showCount = 1;
        video.duration = static_cast<float>(FilmSeconds);
        video.videoFileName = "film.mp4";
        video.videoUrl = "film";
        video.imageFileName = "card.jpg";
        video.imageUrl = "card";
        return video;
    }
    // The manager requests the list by itself; the two runs leave time for that and then for film
    // and card. A failed ASSERT leaves only this method, not the calling test.
    void Fetch() {
        Run(4);
        manager().LoadVideo();
        Run(3);
        ASSERT_TRUE(manager().IsVideoReadyToShow());
    }
    int next() { // the id of the next video, or 0
        const auto video = manager().SelectVideoToShow();
        return video ? video->id() : 0;
    }

    ManualClock clock;
    CustomInterstitialData list; // the list on the server
    std::string film = MovieFile();
    std::string answer = "success"; // the server's answer to reports
    std::vector<std::string> reports;
};

} // namespace

TEST_F(OwnVideos, TheFirstThatMayBeShownIsNext) {
    struct Case {
        const char* what;
        std::function<void(Video&)> change;
        bool isShown = false;
    };
    const Case cases[] = {
        {"as it is", [](Video&) {}, true},
        {"switched off", [](Video& video) { video.enable = false; }},
        {"in another language", [](Video& video) { video.language = Language::Persian; }},
        {"never to be shown", [](Video& video) { video.showCount = 0; }},
        {"with one that is not there", [](Video& video) { video.relateTo = 7; }},
        {"with one that is never shown", [](Video& video) { video.relateTo = 3; }},
        {"with one that is", [](Video& video) { video.relateTo = 2; }, true},
        {"for a game in one store", [](Video& video) { video.appIds = std::vector<std::string>{"gameMyket"}; }, true},
        {"for other games", [](Video& video) { video.appIds = std::vector<std::string>{"games"}; }},
        {"for none", [](Video& video) { video.appIds = std::vector<std::string>{}; }},
        {"not on a date", [](Video& video) { video.lastViewTime.Edit().month = 77; }, true},
        {"with a film outside", [](Video& video) { video.videoFileName = "../save"; }},
        {"with an absolute card", [](Video& video) { video.imageFileName = "/card.jpg"; }},
        {"over a list", [](Video& video) { video.imageFileName = "adv.xml"; }},
        {"without a film", [](Video& video) { video.videoFileName = ""; }},
    };
    for (const Case& each : cases) {
        list = {};
        // Video 1 stands first and is the only one changed. Video 2 is always fit and takes its
        // place if it isn't, while video 3 exists but may never be shown. So relateTo = 2 is
        // fulfilled, but 3 and 7 are not.
        each.change(AddVideo(1));
        AddVideo(2);
        AddVideo(3).showCount = 0;
        // No frame runs before the question, so nothing has been downloaded and the choice rests
        // on the list alone.
        manager().EndLoadServerData(SaveUtil::SaveToXmlContent(list));
        EXPECT_EQ(next(), each.isShown ? 1 : 2) << each.what;
    }
}

TEST_F(OwnVideos, OneThatWasSeenWhileTheClockWasAheadWaitsNoLongerThanUsual) {
    constexpr double Day = 86'400;
    Video& video = AddVideo(1);
    video.dayInterval = 2;
    // Taken literally, this would keep the video back for 367 days.
    video.lastViewTime = Olvex::Framework::IO::DateTime(clock.utc + Engine::TimeSpan::FromDays(365));
    manager().EndLoadServerData(SaveUtil::SaveToXmlContent(list));
    Run(0.1);
    clock.Advance(Day);
    StartAnew();
    Run(0.1);
    EXPECT_EQ(next(), 0);
    clock.Advance(Day);
    // The two days count from the arrival of the list. The restart after the first day doesn't
    // begin them anew, or the video would still have to wait here.
    EXPECT_EQ(next(), 1);
}

TEST_F(OwnVideos, OneCountsWhenAlmostAllOfItWasSeenAndPaysWhenItsCardIsClosed) {
    AddVideo(1).showCount = 2;
    list.videos()[0]->dayInterval = 1;
    Fetch();
    BannerAdManager::EnableBanner();
    // Differs from the usual volume of 1, so the check below shows that the former value is
    // restored and not just a full one.
    Sound::setVolume(0.5f);
    std::string answers;
    const auto note = [&](bool watched) { answers += watched ? "yes " : "no "; };

    manager().ShowVideo(note);
    // The first film is still running, so this call is answered with "no" at once and the first
    // call's answer stays open.
    manager().ShowVideo(note);
    EXPECT_EQ(answers, "no ") << "one at a time";
    Run(FilmSeconds + 1);
    EXPECT_EQ(answers, "no ");
    // Neither value is negative, so a sum of 0 means that the game is both halted and silent while
    // the card is open.
    EXPECT_EQ(Time::scale() + Sound::volume(), 0);
    EXPECT_FALSE(BannerAdManager::isBannerEnable());
    manager().bannerView->Close();
    EXPECT_EQ(answers, "no yes ");
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(Sound::volume(), 0.5f);
    EXPECT_TRUE(BannerAdManager::isBannerEnable());

    Run(1);
    // The hash is taken from the video's id, the app id with its store, and the secret.
    const std::string hash = ToLower(Olvex::Framework::Utility::GenerateMD5("1gameMyketsecret"));
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_TRUE(reports[0].starts_with("1 ") && reports[0].ends_with(" gameMyket " + hash + " ")) << reports[0];

    EXPECT_EQ(next(), 0);
    // The interval is one day and showCount is 2, so after a day the second showing is due.
    clock.Advance(24 * 3600);
    EXPECT_EQ(next(), 1);
    list.videos()[0]->successCount = 0; // the server's list can't reset it
    manager().EndLoadServerData(SaveUtil::SaveToXmlContent(list));
    StartAnew();
    EXPECT_EQ(manager().data().videos()[0]->successCount(), 1);
}

TEST_F(OwnVideos, AFilmThatIsNoneIsFetchedAnew) {
    std::string endless = MovieFile();
    endless[endless.size() - 4] = 0x7F; // damages the stated length, which becomes several days
    for (const std::string& damaged : {std::string("404 Not Found"), MovieFile().substr(0, 40), endless}) {
        list = {};
        // The refusal has to come from the film itself, not from too short a time of watching.
        AddVideo(1).duration = 0; // so that any watching time would be enough
        film = damaged;
        Fetch();
        // Starts as true, so that the test also fails if the manager never answers.
        bool wasWatched = true;
        manager().ShowVideo([&](bool watched) { wasWatched = watched; });
        Run(1);
        // Fetch had found the video ready, because the file was there. Only the attempt to play it
        // shows the damage, and from then on the video isn't ready until it has been downloaded
        // again.
        EXPECT_FALSE(wasWatched || manager().IsVideoReadyToShow());
        EXPECT_EQ(Time::scale(), 1);
    }
    film = MovieFile();
    Fetch();
}

// The list may name any folder of the phone's public storage, so it must not replace the player's own files there.
TEST_F(OwnVideos, APlayersOwnFileStaysWhateverAListCallsIt) {
    Utility::publicStorages = {Files::persistentFolder() + "/sdcard"};
    // The second name merely begins like the first. A clean-up that looked at beginnings alone
    // would take this file along.
    const std::string photo = Utility::publicStorages[0] + "/DCIM/film.mp4", twin = photo + "_Tmp holiday";
    Files::CreateFolder(Utility::publicStorages[0] + "/DCIM");
    Files::Write(photo, "a photo");
    Files::Write(twin, "another one");
    // Its film would have to be stored exactly where the photo lies. Video 2 has a folder to
    // itself.
    AddVideo(1).directory = "DCIM";
    AddVideo(2).directory = "Films";
    Fetch();
    manager().ShowVideo(nullptr);
    Run(1);
    EXPECT_EQ(Files::ReadText(photo), "a photo");
    EXPECT_EQ(next(), 2) << "no other film has to wait for it";

    film = "404 Not Found"; // files that the game has downloaded are downloaded again, also by the next run
    Fetch();
    // Forgets what is held in memory, as a new run would. Which files are the game's own must then
    // be known from what was stored.
    Preferences::Reload();
    manager().ShowVideo(nullptr);
    Run(1);
    film = MovieFile();
    Fetch();
    manager().ShowVideo(nullptr);
    Run(FilmSeconds + 1);
    // The attempts with the photo and with the damaged download have left no trace here; only the
    // film that ran to its end counts.
    EXPECT_EQ(manager().data().successVidoeIds(), std::vector<int32_t>{2});
    manager().bannerView->Close();

    Files::Delete(photo); // then the film of the list is stored there
    manager().EndLoadServerData(SaveUtil::SaveToXmlContent(list));
    Fetch();
    EXPECT_EQ(Files::ReadText(photo), film);
    EXPECT_EQ(Files::ReadText(twin), "another one");
}

TEST_F(OwnVideos, TheGameGoesOnWhenAllOfItEndsInBetween) {
    for (const double moment : {1.0, FilmSeconds + 1}) { // while the film runs, and while its card is shown
        list = {};
        // Enough showings for both rounds, whether or not the first one is counted.
        AddVideo(1).showCount = 9;
        Fetch();
        manager().ShowVideo(nullptr);
        Run(moment);
        manager().object().Destroy();
        // Goes past the end of the film, so that anything still left of the showing would have its
        // chance to stop the game again.
        Run(FilmSeconds + 1);
        EXPECT_EQ(Time::scale(), 1);
        EXPECT_EQ(Sound::volume(), 1);
        MakeManager();
    }
}

TEST_F(OwnVideos, NoneBeginsWhileACardIsOpen) {
    AddVideo(1).showCount = 2;
    Fetch();
    // In the second round the card of the first is still open, so ShowVideo must not start another
    // film. A single Close is then enough to set time going.
    for (int i = 0; i < 2; ++i) {
        manager().ShowVideo(nullptr);
        Run(FilmSeconds + 1);
    }
    manager().bannerView->Close();
    EXPECT_EQ(Time::scale(), 1);
    clock.utc -= TimeSpan::FromHours(1); // as at the end of summer time
    // The last showing now lies an hour ahead of the clock, which must not block the video. Of its
    // two showings one is left, so the refused call wasn't counted either.
    EXPECT_EQ(next(), 1);
}

TEST_F(OwnVideos, AnAnswerThatCannotBeReadIsNotAskedForAllTheTime) {
    AddVideo(1);
    Fetch();
    answer = "\x1F\x8B damaged";
    manager().ShowVideo(nullptr);
    Run(FilmSeconds + 1);
    manager().bannerView->Close();
    // The answer neither confirms nor plainly refuses the report. Repeating it at once would send
    // one after another during these 200 seconds.
    Run(200);
    EXPECT_EQ(reports.size(), 1u);
}

TEST_F(OwnVideos, HalfOfWhatWaitsIsReportedAtATime) {
    // Three ids wait, so the first round reports two of them, half rounded up, beginning at the
    // front. The last one, 6, follows about 300 seconds later: it is still missing after 295 and
    // there after 315.
    list.successVidoeIds = std::vector<int32_t>{4, 5, 6};
    SaveUtil::SaveToXmlFile(list, CustomInterstitialManager::customInterstitialListFilePath());
    StartAnew();
    Run(5);
    EXPECT_EQ(reports.size(), 2u);
    Run(290);
    EXPECT_EQ(reports.size(), 2u);
    Run(20);
    ASSERT_EQ(reports.size(), 3u);
    EXPECT_TRUE(reports[2].starts_with("6 "));
}

TEST_F(OwnVideos, AMissingListIsAskedForAgainAndADamagedCopyIsLeftBehind) {
    // A list that breaks off in the middle of a tag must not keep the manager from starting.
    Files::Write(CustomInterstitialManager::customInterstitialListFilePath(), "<Root><Videos");
    StartAnew();
    AddVideo(1);
    manager().url = "";
    Run(0.1);
    // An error page in place of the list counts as a failed download and brings no videos.
    manager().EndLoadServerData("<html>404</html>");
    EXPECT_EQ(next(), 0);
    manager().url = "list";
    // The next request comes about 200 seconds after the failure: not yet within these 198, but
    // within the 4 that follow.
    Run(198);
    EXPECT_EQ(next(), 0);
    Run(4);
    EXPECT_EQ(next(), 1);
}
