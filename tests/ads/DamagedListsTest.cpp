// Damaged lists of advertisements: none may cause a crash, an exception that leaves the frame, or files outside the
// folder for advertisements.
#include <cstdlib>
#include <filesystem>

#include "ads/Utility.h"
#include "ads/news/NotificationManager.h"
#include "ads/promotion/AdvertisementManager.h"
#include "ads/videos/CustomInterstitialBannerView.h"
#include "ads/videos/CustomInterstitialManager.h"
#include "ads/videos/FileDownloader.h"
#include "engine/canvas/Image.h"
#include "engine/outside/Http.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Advertisement;
using namespace Rehearsal;
using Engine::Random;
using Olvex::Framework::Localization;
using Olvex::Framework::IO::SaveUtil;

namespace {

// Hands randomly damaged lists and pictures to the managers of advertisements and lets some frames
// pass. A whole list of each kind is built once as XML, a damaged copy goes to a fresh manager in
// each round, and the manager is destroyed again before the next one. The number of the round is
// the seed of the damage, and downloads are answered by a function of the test. At the end the
// files outside the folder for advertisements must be the same as before the rounds. These scraps
// replace single values: paths that lead upwards, numbers too large or of the wrong kind, and
// names that the lists use themselves.
const char* const Scraps[] = {"",   "..",  "../../game", "/", "\\",  "99999999999", "-1",
                              "13", "1e9", "True",       "é", "{0}", "us",          "Alpha"};

// Gives an index of an existing letter, as the upper bound of Range isn't reached. The text must
// not be empty, which Damage checks before each change.
size_t PlaceIn(const std::string& text) { return static_cast<size_t>(Random::Range(0, static_cast<int>(text.size()))); }

// Changes single letters, and removes or repeats pieces of the text. The result can hardly ever be read.
void Break(std::string& text) {
    const size_t at = PlaceIn(text);
    const auto length = static_cast<size_t>(Random::Range(0, 40));
    switch (Random::Range(0, 3)) {
        case 0:
            text[at] = static_cast<char>(Random::Range(0, 256));
            break;
        case 1:
            // A length that goes beyond the end takes only what is left.
            text.erase(at, length);
            break;
        default:
            // The piece is copied by substr first, so the text can be inserted into itself.
            text.insert(at, text.substr(PlaceIn(text), length));
    }
}

// Changes a value, or removes or repeats an element. The result can still be read.
void Twist(std::string& text) {
    const size_t at = text.find('<', PlaceIn(text));
    if (at == std::string::npos) return;
    // The name ends at a blank, a slash or the bracket. A closing tag such as </Id> therefore
    // gives an empty name, which is refused below.
    const std::string name = text.substr(at + 1, text.find_first_of(" />", at + 1) - at - 1);
    const size_t head = text.find('>', at), closing = text.find("</" + name, at);
    const std::string scrap = Scraps[Random::Range(0, static_cast<int>(std::size(Scraps)))];
    // Closing tags, the XML declaration and the root stay as they are, because the text couldn't
    // be read without them.
    if (name.empty() || name[0] == '?' || name == "Root" || head == std::string::npos) return;
    if (text[head - 1] == '/') { // <Id V="1" />
        const size_t value = text.find('"', at);
        // The quotation mark must lie inside this tag. If there is none at all, npos is greater
        // than head and nothing changes.
        if (value < head) text.replace(value + 1, text.find('"', value + 1) - value - 1, scrap);
    } else if (closing != std::string::npos) {
        const size_t end = text.find('>', closing) + 1;
        // True if no child lies between the tags: <AppId>us</AppId> gets another text, while an
        // element with children is removed or repeated as a whole.
        const bool isText = text.find('<', head) == closing;
        if (isText) {
            text.replace(head + 1, closing - head - 1, scrap);
        } else if (Random::Range(0, 2) == 0) {
            text.erase(at, end - at);
        } else {
            text.insert(end, text.substr(at, end - at));
        }
    }
}

std::string Damage(std::string text) {
    // About one text in five is broken, the others are twisted and so get past the XML reader. All
    // changes to one text are of the same kind.
    const auto change = Random::Range(0, 5) == 0 ? Break : Twist;
    // One to seven changes, fewer if the text becomes empty on the way.
    for (int i = Random::Range(1, 8); i > 0 && !text.empty(); --i) change(text);
    return text;
}

// The notes carry the same "us" that Take sets as mediaId, and the selected language, so that they
// concern this app.
std::string MakeNews() {
    NotificationData list;
    for (int32_t id = 0; id < 3; ++id) {
        auto& note = *list.notifications.Edit().emplace_back(std::make_shared<NotificationData::Notification>());
        note.id = id;
        note.appId = "us";
        note.language = Localization::selectedLanguage();
        note.imageName = "picture" + std::to_string(id);
        note.imageUrl = "http://maker/picture";
        note.link = "http://maker";
    }
    return SaveUtil::SaveToXmlContent(list);
}

// The medium refers to its apps by name. A twist of a name on either side leaves a reference
// without an app, or an app without a reference.
std::string MakeApps() {
    AdvertisementData list;
    auto& media = *list.medias.Edit().emplace_back(std::make_shared<AdvertisementData::Media>());
    media.appId = "us";
    for (const std::string name : {"Alpha", "Beta"}) {
        media.appNames.Edit().push_back(name);
        auto& app = *list.apps.Edit().emplace_back(std::make_shared<AdvertisementData::App>());
        app.name = name;
        app.identifiers.Edit().emplace_back(std::make_shared<AdvertisementData::Identifier>())->id = "app";
        auto& text = *app.descriptions.Edit().emplace_back(std::make_shared<AdvertisementData::AppDescription>());
        text.language = Localization::selectedLanguage();
        text.landscapeImageUrl = text.smallBannerImageUrl = text.movieUrl = "http://maker/picture";
    }
    return SaveUtil::SaveToXmlContent(list);
}

std::string MakeVideos() {
    CustomInterstitialData list;
    for (int32_t id = 1; id <= 3; ++id) {
        auto& video = *list.videos.Edit().emplace_back(std::make_shared<CustomInterstitialData::InterstitialVideo>());
        video.id = id;
        video.enable = true;
        video.language = Localization::selectedLanguage();
        video.appIds.Edit().push_back("us");
        video.showCount = 9;
        video.videoFileName = "film" + std::to_string(id);
        video.imageFileName = "card" + std::to_string(id);
        video.videoUrl = video.imageUrl = "http://maker/picture";
    }
    // Refers to the first video by its id, so a twist can leave it pointing to a video that isn't
    // in the list.
    list.successVidoeIds.Edit().push_back(1);
    return SaveUtil::SaveToXmlContent(list);
}

std::string MakeDownloads() {
    DownloadListData list;
    for (const std::string name : {"film", "card"}) {
        auto& file = list.files.Edit().emplace_back();
        file.fileName = name;
        file.url = "http://maker/picture";
        file.savePath = Utility::GetFilePath(name);
    }
    return SaveUtil::SaveToXmlContent(list);
}

class Videos : public CustomInterstitialManager {
public:
    // The card and its image are made before the base class's Created() runs, so it finds
    // bannerView already set.
    void Created() override {
        Engine::Object& card = Engine::Object::Make("Card");
        card.setParent(&object());
        bannerView = &card.Add<CustomInterstitialBannerView>();
        bannerView->banner = &card.Add<Engine::Image>();
        CustomInterstitialManager::Created();
    }

private:
    std::string security() const override { return ""; }
};

// Walks through the given folder with all its subfolders and joins the paths of the files that
// aren't in the folder for advertisements. Two results can be compared as text.
std::string FilesBesides(const std::string& folder) {
    std::string found;
    const std::filesystem::path root = Engine::Files::persistentFolder();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string path = entry.path().string();
        if (entry.is_regular_file() && !path.starts_with((root / "Ad").string())) found += path + " ";
    }
    return found;
}

// Gives one manager a whole life: a frame to start, the text, three frames to work on it, the use,
// and a last frame after Destroy() before the next manager is made.
template <class Manager>
void Take(const std::string& text, const std::function<void(Manager&)>& use) {
    auto& manager = Engine::Object::Make().Add<Manager>();
    manager.mediaId = "us";
    Frame(0.1);
    manager.EndLoadServerData(text);
    Frames(3, 0.1);
    use(manager);
    manager.object().Destroy();
    Frame(0.1);
}

TEST(DamagedLists, DoNoHarm) {
    Engine::Log::setEcho(false);
    const std::string folder = Engine::Files::persistentFolder();
    // Two levels deeper than the folder that is searched, so that a file written through a path
    // like "../../game" is still found.
    Engine::Files::setPersistentFolder(folder + "/phone/game");
    const std::vector<uint8_t> picture = Engine::Texture(4, 4).EncodeJpeg();
    const std::string whole(picture.begin(), picture.end());
    // About seven of ten downloads bring the whole picture. The function refers to local
    // variables, so it's taken out again at the end of the test.
    Engine::Http::Replace(
        [&](const auto&) { return Engine::Http::Answer{.content = Random::value() < 0.7f ? whole : Damage(whole)}; });
    Take<AdvertisementManager>("", [](auto&) {}); // the first start creates the preferences
    const std::string before = FilesBesides(folder);
    const std::string news = MakeNews(), apps = MakeApps(), videos = MakeVideos(), downloads = MakeDownloads();
    const int count = std::getenv("OLVEX_SWEEP") ? 50'000 : 150; // of each kind
    for (int i = 0; i < count; ++i) {
        SCOPED_TRACE(i);
        // Makes the damage of a round depend on its number alone, which the trace shows when a
        // check fails.
        Random::Seed(static_cast<uint64_t>(i));
        Take<NotificationManager>(Damage(news), [](NotificationManager& manager) {
            for (const auto& note : manager.GetNotifications()) note->read = true;
            manager.SaveNotificationList();
        });
        Take<AdvertisementManager>(Damage(apps), [](AdvertisementManager& manager) {
            manager.Next();
            if (const auto shown = manager.GetAppImage()) Engine::Assets::Unload(shown);
            manager.OpenPage();
        });
        // The downloads are read from a file and not handed over as text, so it's written before
        // the manager is made.
        Engine::Files::Write(FileDownloader::downloadListFilePath(), Damage(downloads));
        Take<Videos>(Damage(videos), [](Videos& manager) {
            manager.LoadVideo();
            Frames(40, 0.1);
            manager.IsVideoReadyToShow();
        });
    }
    EXPECT_EQ(FilesBesides(folder), before);
    Engine::Http::Replace({});
}

} // namespace
