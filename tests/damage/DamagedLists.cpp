/*
 * Feeds damaged XML lists of videos and downloads to a running advertisement manager and checks
 * that nothing is written beside its folder. Two sound lists are built once, and a seeded
 * generator makes a newly damaged copy for each use. The first of each hundred cases stores such
 * copies as files and starts a new manager on them; each case then hands the current manager
 * another damaged list, as if it came from the server. The answers to requests and the clock are
 * replaced. The persistent folder must be set before, since its content is what gets checked.
 */
#include "tests/damage/DamagedLists.h"

#include <filesystem>
#include <random>
#include <stdexcept>

#include "ads/Utility.h"
#include "ads/videos/CustomInterstitialBannerView.h"
#include "ads/videos/CustomInterstitialManager.h"
#include "ads/videos/FileDownloader.h"
#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"

using namespace Engine;

namespace Olvex::Testing {

using namespace Advertisement;
using Framework::Language;
using Framework::IO::SaveUtil;

namespace {

// Values that are awkward for a path, a number, a bool, XML or a format string. Some leave the
// folder, one uses a file as a folder, 2147483648 is one more than an int32_t holds, and \xFF\xFE
// is not valid UTF-8.
constexpr const char* Hostile[] = {"../outside",
                                   "/etc/outside",
                                   "..\\outside",
                                   "adv.xml",
                                   "DownloadList.xml/x",
                                   "a/./b//c",
                                   "",
                                   "-1",
                                   "2147483648",
                                   "1e999",
                                   "NaN",
                                   "True",
                                   "&#0;",
                                   "&lt;",
                                   "\xFF\xFE",
                                   "%s%n"};

// The damage depends only on the seed and the order of the calls, because they all draw from one
// generator. An additional draw anywhere changes the cases that follow for the same seed.
class Damager {
public:
    explicit Damager(uint32_t seed) : random_(seed) {}

    // Gives 0 to limit - 1. The limit must not be 0, as the remainder would be undefined.
    size_t Below(size_t limit) { return random_() % limit; }

    std::string Damage(std::string text) {
        // Hurts the copy one to four times, but stops once two or fewer characters are left, so
        // Hurt never gets an empty text.
        for (size_t times = Below(4) + 1; times > 0 && text.size() > 2; --times) Hurt(text);
        return text;
    }

private:
    void Hurt(std::string& text) {
        // The position lies within the text, so at least one character follows and the second
        // limit is not 0. With 100 characters and position 90 the length is 0 to 9; it never
        // exceeds 59.
        const size_t at = Below(text.size()), length = Below(std::min<size_t>(text.size() - at, 60));
        // Four of the eight draws reach the default, so about half of the damage leaves the XML
        // readable and spoils a value, which gets further than broken markup.
        switch (Below(8)) {
            case 0:
                text[at] = static_cast<char>(random_());
                break;
            case 1:
                text.erase(at, length);
                break;
            case 2:
                text.insert(at, text.substr(Below(text.size()), length));
                break;
            case 3:
                text.resize(at);
                break;
            default:
                ReplaceValue(text, at);
        }
    }

    // What stands between two quotes or two tags.
    void ReplaceValue(std::string& text, size_t at) {
        const size_t begin = text.find_first_of("\">", at);
        // If nothing was found, the search starts at npos and fails as well. Adding 1 would wrap
        // around to 0 and search from the beginning.
        const size_t end = text.find_first_of("\"<", begin == std::string::npos ? begin : begin + 1);
        // In "<id>7</id>" from position 0, begin is 3 and end is 5, so just the 7 is replaced.
        // Without an end the text stays as it is.
        if (end != std::string::npos) text.replace(begin + 1, end - begin - 1, Hostile[Below(std::size(Hostile))]);
    }

    std::mt19937 random_;
};

class Manager : public CustomInterstitialManager {
    std::string security() const override { return ""; }
};

// The language and the app id equal those that the test selects and gives to its manager, so the
// undamaged videos fit it. Two of the three ids are also listed as successful, which leaves one
// that is not.
std::string SoundVideos() {
    CustomInterstitialData list;
    for (int32_t id = 1; id <= 3; ++id) {
        auto& video = *list.videos.Edit().emplace_back(std::make_shared<CustomInterstitialData::InterstitialVideo>());
        const std::string name = "film" + std::to_string(id);
        video.id = id;
        video.enable = true;
        video.language = Language::English;
        video.appIds = std::vector<std::string>{"game"};
        video.showCount = 9;
        video.videoFileName = name + ".mp4";
        video.videoUrl = name;
        video.imageFileName = name + ".jpg";
        video.imageUrl = name;
        video.directory = "folder";
        video.identifiers = std::vector<std::string>{"app"};
        video.markets = std::vector<MarketType>{MarketType::Myket};
    }
    list.successVidoeIds = std::vector<int32_t>{1, 2};
    return SaveUtil::SaveToXmlContent(list);
}

std::string SoundDownloads() {
    DownloadListData list;
    for (const char* name : {"a.mp4", "b.jpg"}) {
        auto& file = list.files.Edit().emplace_back();
        file.fileName = file.url = name;
        file.savePath = Utility::GetFilePath(name);
    }
    return SaveUtil::SaveToXmlContent(list);
}

void MakeManager() {
    Object& root = Object::Make("Own videos");
    // The root stays inactive until the manager has its view, media id and address. Activating it
    // comes last, so that what waits for this does not meet empty fields.
    root.setActive(false);
    Object& card = Object::Make("Card");
    card.setParent(&root);
    auto& view = card.Add<CustomInterstitialBannerView>();
    view.banner = &card.Add<Image>();
    auto& manager = root.Add<Manager>();
    manager.bannerView = &view;
    manager.mediaId = "game";
    manager.url = "list";
    root.setActive(true);
}

void DemandNothingOutside() {
    // Looks at the direct entries of the persistent folder, where only these two names may stand.
    // The exception ends the whole run.
    for (const auto& entry : std::filesystem::directory_iterator(Files::persistentFolder())) {
        const std::string name = entry.path().filename();
        if (name != "Ad" && name != "preferences") throw std::logic_error("written outside: " + name);
    }
}

} // namespace

void TakeDamagedLists(uint32_t seed, int count) {
    constexpr int Restart = 100; // cases: the stored lists are damaged, too
    Log::setEcho(false);
    Framework::Localization::setSelectedLanguage(Language::English);
    // Each request gets the same answer without a network, also for addresses that the damage made
    // up.
    Http::Replace([](const Http::Question&) { return Http::Answer{.content = "from outside"}; });
    ManualClock clock;
    Damager damager(seed);
    const std::string videos = SoundVideos(), downloads = SoundDownloads();
    // Moves the clock and the world by the same time, so that both agree on how much has passed.
    const auto run = [&](double seconds) {
        clock.Advance(seconds);
        World::Current().RunFrame(seconds);
    };

    for (int i = 0; i < count; ++i) {
        // Also true for case 0, so there is a manager before the first use below. With 250 cases
        // it happens at 0, 100 and 200.
        if (i % Restart == 0) {
            // The old manager goes first, followed by a frame, before the files are replaced and a
            // new one is made.
            if (auto* old = CustomInterstitialManager::instance()) old->object().Destroy();
            run(0.1);
            Files::CreateFolder(Utility::rooPath());
            Files::Write(FileDownloader::downloadListFilePath(), damager.Damage(downloads));
            Files::Write(CustomInterstitialManager::customInterstitialListFilePath(), damager.Damage(videos));
            // Must follow the writing, so that the new manager starts with the damaged files in
            // place. The 20 frames then give it ten seconds.
            MakeManager();
            for (int frame = 0; frame < 20; ++frame) run(0.5);
            DemandNothingOutside();
        }
        CustomInterstitialManager& manager = *CustomInterstitialManager::instance();
        // The manager is kept until the next restart, so each list meets the state that the
        // earlier ones left behind.
        manager.EndLoadServerData(damager.Damage(videos));
        manager.IsVideoReadyToShow();
        manager.LoadVideo();
        Log::Forget();
    }
    // The world ends while the replaced answers and the clock are still there; only then is the
    // replacement taken back.
    World::Current().End();
    Http::Replace({});
}

} // namespace Olvex::Testing
