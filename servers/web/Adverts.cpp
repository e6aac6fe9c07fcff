#include "servers/web/Adverts.h"

#include "ads/AppSetting.h"
#include "ads/mediation/InterstitialData.h"
#include "ads/news/NotificationData.h"
#include "ads/promotion/AdvertisementData.h"
#include "ads/videos/CustomInterstitialData.h"
#include "content/catalogue/App.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/Utility.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Servers {

using namespace Advertisement;
using Engine::Http::Answer;
using Engine::Http::Form;
using Framework::Language;
using Framework::IO::SaveUtil;

namespace {

constexpr const char* Folder = "adverts/"; // of addresses, and of the content
constexpr const char* AnyAddress = "{files}/";
constexpr float FilmSeconds = 5;
constexpr int ForACareer = 100'000;

struct Product {
    const char* name; // and that of its files
    const char* identifier;
    const char* line;
    const char* persianLine;
    bool hasTrailer; // on its page in the game
};
constexpr Product Products[] = {
    {"Convoy", "com.example.convoy", "Lead your column through the desert.", "ستون خود را از دل کویر عبور دهید.",
     false},
    {"Frostline", "com.example.frostline", "Hold the pass until the thaw.",
     "گردنه را تا آب شدن برف‌ها نگه دارید.", true},
};

struct News {
    const char* title;
    const char* text;
    const char* button;
};
struct Note {
    const char* picture; // a product's; none: it has none, and no link
    int32_t lines;       // of its row
    News english;        // and of all other languages
    News persian;
};
constexpr Note Notes[] = {
    {nullptr,
     3,
     {"Welcome to the front", "Squads open at rank 5. Find one near you, or found your own at rank 8.", ""},
     {"به جبهه خوش آمدید", "از درجه ۵ عضو یک جوخه شوید و از درجه ۸ جوخه خودتان را بسازید.", ""}},
    {"Frostline",
     5,
     {"Frostline is out", "From the makers of this game: hold a mountain pass with a handful of soldiers.", "See more"},
     {"فراست‌لاین منتشر شد", "از سازندگان همین بازی: با چند سرباز از یک گردنه کوهستانی دفاع کنید.",
      "مشاهده"}},
};

constexpr std::string_view FileNames[] = {
    "Convoy.mp4",    "Convoy.jpg",    "Convoy-portrait.jpg",    "Convoy-small.jpg",
    "Frostline.mp4", "Frostline.jpg", "Frostline-portrait.jpg", "Frostline-small.jpg"};

constexpr const char* Zones[] = {"Golden", "Lootbox", "Warcard", "Dogtag", "Spare", "Upgrade"};

template <class Record>
Record& Append(Framework::IO::Saved<std::vector<std::shared_ptr<Record>>>& list) {
    return *list.Edit().emplace_back(std::make_shared<Record>());
}

// News come ready to be shown.
std::string Shaped(const char* text, Language language) {
    return language == Language::Persian ? Framework::Persian::Convert(text) : text;
}

std::string MakeNews(const std::string& files) {
    NotificationData list;
    int32_t id = 0;
    for (const Note& note : Notes) {
        for (size_t number = 0; number < std::size(Framework::LanguageNames); ++number) {
            const auto language = static_cast<Language>(number);
            const News& news = language == Language::Persian ? note.persian : note.english;
            auto& entry = Append(list.notifications);
            entry.id = ++id;
            entry.appId = Content::AppIdentifier();
            entry.language = language;
            entry.title = Shaped(news.title, language);
            entry.text = Shaped(news.text, language);
            entry.lineCount = note.lines;
            if (!note.picture) continue;
            entry.imageName = std::string(note.picture) + ".jpg";
            entry.imageUrl = files + note.picture + "-small.jpg";
            entry.link = files + note.picture + ".jpg";
            entry.button = Shaped(news.button, language);
        }
    }
    return SaveUtil::SaveToXmlContent(list);
}

std::string MakeApps(const std::string& files) {
    AdvertisementData list;
    auto& media = Append(list.medias);
    media.appId = Content::AppIdentifier();
    media.market = AppSetting::market();
    for (const Product& product : Products) {
        media.appNames.Edit().push_back(product.name);
        auto& app = Append(list.apps);
        app.name = product.name;
        app.checkInstall = true;
        auto& identifier = Append(app.identifiers);
        identifier.id = product.identifier;
        identifier.market = AppSetting::market();
        for (size_t language = 0; language < std::size(Framework::LanguageNames); ++language) {
            auto& description = Append(app.descriptions);
            description.language = static_cast<Language>(language);
            description.title = product.name;
            description.description = description.language() == Language::Persian ? product.persianLine : product.line;
            description.pinglish = true;
            description.webpage = files + product.name + ".jpg";
            description.landscapeImageUrl = files + product.name + ".jpg";
            description.portraitImageUrl = files + product.name + "-portrait.jpg";
            description.smallBannerImageUrl = files + product.name + "-small.jpg";
            if (product.hasTrailer) description.movieUrl = files + product.name + ".mp4";
        }
    }
    return SaveUtil::SaveToXmlContent(list);
}

std::string MakeVideos(const std::string& files, int day) {
    CustomInterstitialData list;
    for (size_t language = 0; language < std::size(Framework::LanguageNames); ++language) {
        for (size_t turn = 0; turn < std::size(Products); ++turn) {
            const size_t index = (turn + static_cast<size_t>(day)) % std::size(Products);
            const std::string name = Products[index].name;
            auto& video = Append(list.videos);
            video.name = name;
            video.id = static_cast<int32_t>(language * std::size(Products) + index) + 1;
            video.enable = true;
            video.language = static_cast<Language>(language);
            video.appIds.Edit().push_back(Content::AppIdentifier());
            video.identifiers.Edit().push_back(Products[index].identifier);
            video.showCount = ForACareer;
            video.duration = FilmSeconds;
            video.videoFileName = name + ".mp4";
            video.videoUrl = files + name + ".mp4";
            video.imageFileName = name + ".jpg";
            video.imageUrl = files + name + ".jpg";
            video.link = files + name + ".jpg";
        }
    }
    return SaveUtil::SaveToXmlContent(list);
}

std::string MakeConfiguration() {
    auto game = std::make_shared<InterstitialData::Game>();
    game->id = Content::AppIdentifier();
    using Service = InterstitialData::Service;
    game->services = {std::make_shared<Service>(Service{"tapsell", 4, false}),
                      std::make_shared<Service>(Service{"adivery", 2, false}),
                      std::make_shared<Service>(Service{"custom", 10, true})};
    for (const char* name : Zones) {
        game->zones.push_back(std::make_shared<InterstitialData::Zone>(InterstitialData::Zone{name, 0, true}));
    }
    return SaveUtil::SaveToXmlContent(InterstitialData{{game}});
}

std::string ValueOf(const Form& form, const char* name) {
    const auto found = std::ranges::find(form.fields, name, &Form::Field::name);
    return found == form.fields.end() ? "" : found->value;
}

} // namespace

// Only the main thread may shape Persian, and questions are answered on another one.
Adverts::Adverts(Database& database, Secrets secrets)
    : database_(database), secrets_(std::move(secrets)), news_(MakeNews(AnyAddress)) {}

void Adverts::Publish(const std::string& address) {
    const int day = static_cast<int>((Engine::DeviceClock::utcNow() - Engine::DateTime::UnixEpoch).totalDays());
    const std::string published = address + std::to_string(day);
    if (std::exchange(published_, published) == published) return;
    const std::string files = address + Folder;
    database_.Run(
        "INSERT OR REPLACE INTO texts VALUES ('4', ?), ('5', ?), ('6', ?), ('7', ?)",
        {Engine::ReplaceAll(news_, AnyAddress, files), MakeApps(files), MakeVideos(files, day), MakeConfiguration()});
}

std::optional<Answer> Adverts::FileAt(const std::string& address) const {
    const auto named = std::ranges::find_if(
        FileNames, [&](std::string_view name) { return address.ends_with(std::string(Folder).append(name)); });
    if (named == std::end(FileNames)) return std::nullopt;
    const std::string file = Engine::Assets::folder() + "/" + Folder + std::string(*named);
    const std::vector<uint8_t> bytes = Engine::Files::ReadBytes(file);
    const char* type = named->ends_with(".mp4") ? "video/mp4" : "image/jpeg";
    return Answer{.content = {bytes.begin(), bytes.end()}, .headers = {{"Content-Type", type}}};
}

Answer Adverts::TakeReport(const Form& form) {
    const std::string video = ValueOf(form, "vidid"), looks = ValueOf(form, "result");
    const std::string signedText = video.empty() ? looks + ValueOf(form, "media") + secrets_.views
                                                 : video + ValueOf(form, "gameid") + secrets_.videos;
    if (Engine::ToLower(Framework::Utility::GenerateMD5(signedText)) != ValueOf(form, "hash")) {
        return {.content = "invalid hash"};
    }
    const auto count = [&](const std::string& name, int32_t times) {
        database_.Run("INSERT INTO advert_views VALUES (?, ?) ON CONFLICT DO UPDATE SET count = count + excluded.count",
                      {name, times});
    };
    if (!video.empty()) {
        count("Video " + video, 1);
        return {.content = "success"};
    }
    const std::vector<std::string> parts = Engine::Split(looks, "|"); // names, each with how often since the first look
    for (size_t i = 0; i + 1 < parts.size(); i += 2) {
        count(parts[i], Engine::NumberText::TryParse<int32_t>(parts[i + 1]).value_or(0));
    }
    return {.content = "success"};
}

} // namespace Olvex::Servers
