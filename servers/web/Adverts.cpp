/*
 * Builds the lists of news, apps, films and advert settings as XML, stores them in the texts
 * table, hands out the pictures and films they link to, and counts reported looks. The constructor
 * makes what needs assets once, with a placeholder where the address of the files belongs. Publish
 * fills in the address, adds the film list of the day and writes all four rows. FileAt answers
 * requests for the linked files, and TakeReport checks the hash of a report before it counts
 * anything.
 */
#include "servers/web/Adverts.h"

#include "ads/AppSetting.h"
#include "ads/mediation/InterstitialData.h"
#include "ads/news/NotificationData.h"
#include "ads/promotion/AdvertisementData.h"
#include "ads/videos/CustomInterstitialData.h"
#include "content/catalogue/App.h"
#include "content/texts/Texts.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/TextTable.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/Utility.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::Servers {

using namespace Advertisement;
using Engine::TextTable;
using Engine::Http::Answer;
using Engine::Http::Form;
using Framework::Language;
using Framework::IO::SaveUtil;

namespace {

constexpr const char* Folder = "adverts/"; // both in the files' addresses and in the game's content
// Publish replaces this with the asked address and Folder. The slash is part of it because Folder
// ends in one too.
constexpr const char* AnyAddress = "{files}/";
constexpr float FilmSeconds = 5;
constexpr int ForACareer = 100'000;

// The columns of content/adverts/Texts.tsv. Each of its rows is a language.
enum Words : size_t { ConvoyLine, FrostlineLine, WelcomeTitle, WelcomeText, ReleaseTitle, ReleaseText, SeeMore };

struct Product {
    const char* name; // also the name of its files
    const char* identifier;
    Words line;
    bool hasTrailer; // whether its page in the game shows one
};
// The place of a product counts: MakeVideos derives film ids and the daily order from it. A new
// product also needs its four files in FileNames.
constexpr Product Products[] = {{"Convoy", "com.example.convoy", ConvoyLine, false},
                                {"Frostline", "com.example.frostline", FrostlineLine, true}};

struct Note {
    const char* picture; // name of the product whose picture and link it has, or none
    int32_t lines;       // the height of its entry
    Words title;
    Words text;
};
constexpr Note Notes[] = {{nullptr, 3, WelcomeTitle, WelcomeText}, {"Frostline", 5, ReleaseTitle, ReleaseText}};

// FileAt takes the name to read from this list and not from the requested address, so files
// outside the list can't be read through it.
constexpr std::string_view FileNames[] = {
    "Convoy.mp4",    "Convoy.jpg",    "Convoy-portrait.jpg",    "Convoy-small.jpg",
    "Frostline.mp4", "Frostline.jpg", "Frostline-portrait.jpg", "Frostline-small.jpg"};

constexpr const char* Zones[] = {"Golden", "Lootbox", "Warcard", "Dogtag", "Spare", "Upgrade"};

// The list holds pointers, so the returned reference stays valid when later records make the list
// grow.
template <class Record>
Record& Append(Framework::IO::Saved<std::vector<std::shared_ptr<Record>>>& list) {
    return *list.Edit().emplace_back(std::make_shared<Record>());
}

// The rows must stand in the order of Language and the columns in that of Words: language 0 with
// ReleaseTitle reads row 1, column 4.
const std::string& TextOf(const TextTable& texts, Language language, Words words) {
    return texts.rows.at(1 + static_cast<size_t>(language)).texts.at(words); // row 0 has the titles of the columns
}

// The texts of news are converted for display here, since the game shows them as they come.
std::string MakeNews(const TextTable& texts) {
    NotificationData list;
    int32_t id = 0;
    for (const Note& note : Notes) {
        for (size_t number = 0; number < std::size(Framework::LanguageNames); ++number) {
            const auto language = static_cast<Language>(number);
            const auto say = [&](Words words) { return Content::ForDisplay(TextOf(texts, language, words), language); };
            auto& entry = Append(list.notifications);
            // Ids run on across notes and languages: with n languages the first note has 1 to n
            // and the second n + 1 to 2n. So a new language or a note put in front changes later
            // ids.
            entry.id = ++id;
            entry.appId = Content::AppIdentifier();
            entry.language = language;
            entry.title = say(note.title);
            entry.text = say(note.text);
            entry.lineCount = note.lines;
            if (!note.picture) continue;
            entry.imageName = std::string(note.picture) + ".jpg";
            entry.imageUrl = std::string(AnyAddress) + note.picture + "-small.jpg";
            entry.link = std::string(AnyAddress) + note.picture + ".jpg";
            entry.button = say(SeeMore);
        }
    }
    return SaveUtil::SaveToXmlContent(list);
}

std::string MakeApps(const TextTable& texts) {
    AdvertisementData list;
    auto& media = Append(list.medias);
    media.appId = Content::AppIdentifier();
    media.market = AppSetting::market();
    for (const Product& product : Products) {
        const std::string files = std::string(AnyAddress) + product.name;
        media.appNames.Edit().push_back(product.name);
        auto& app = Append(list.apps);
        app.name = product.name;
        app.checkInstall = true;
        auto& identifier = Append(app.identifiers);
        identifier.id = product.identifier;
        identifier.market = AppSetting::market();
        for (size_t number = 0; number < std::size(Framework::LanguageNames); ++number) {
            const auto language = static_cast<Language>(number);
            const bool isPersian =
                language == Language::Persian; // the game itself joins the letters of Persian adverts
            const std::string& line = TextOf(texts, language, product.line);
            auto& description = Append(app.descriptions);
            description.language = language;
            description.title = product.name;
            // Persian stays as it is in the table, marked by pinglish, because ForDisplay would
            // shape letters that the game shapes again.
            description.description = isPersian ? line : Content::ForDisplay(line, language);
            description.pinglish = isPersian;
            description.webpage = files + ".jpg";
            description.landscapeImageUrl = files + ".jpg";
            description.portraitImageUrl = files + "-portrait.jpg";
            description.smallBannerImageUrl = files + "-small.jpg";
            // Convoy.mp4 is needed although Convoy has no trailer here, because MakeVideos links
            // to a film of each product.
            if (product.hasTrailer) description.movieUrl = files + ".mp4";
        }
    }
    return SaveUtil::SaveToXmlContent(list);
}

// Depends on the day, so Publish makes this list anew instead of filling in a placeholder.
std::string MakeVideos(const std::string& appId, const std::string& files, int day) {
    CustomInterstitialData list;
    for (size_t language = 0; language < std::size(Framework::LanguageNames); ++language) {
        for (size_t turn = 0; turn < std::size(Products); ++turn) {
            // Turns the order by one product a day: on day 20001 turn 0 gives (0 + 20001) % 2 = 1,
            // Frostline, and turn 1 gives Convoy. On the next day Convoy comes first.
            const size_t index = (turn + static_cast<size_t>(day)) % std::size(Products);
            const std::string name = Products[index].name;
            auto& video = Append(list.videos);
            video.name = name;
            // Made from index and not from turn, so that a film keeps its id whatever the day.
            // Language 1 with index 0 gets 1 * 2 + 0 + 1 = 3.
            video.id = static_cast<int32_t>(language * std::size(Products) + index) + 1;
            video.enable = true;
            video.language = static_cast<Language>(language);
            video.appIds.Edit().push_back(appId);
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

// Takes the first field of this name. A missing field gives an empty text, so callers can't tell
// it from an empty one.
std::string ValueOf(const Form& form, const char* name) {
    const auto found = std::ranges::find(form.fields, name, &Form::Field::name);
    return found == form.fields.end() ? "" : found->value;
}

} // namespace

// Makes all texts in advance, because only the main thread may use assets and shape texts, while requests are answered
// on another thread.
Adverts::Adverts(Database& database, Secrets secrets) : database_(database), secrets_(std::move(secrets)) {
    const Engine::Ref<TextTable> texts = Engine::Assets::Load<TextTable>("adverts/Texts");
    if (!texts) throw Engine::FileNotFound("adverts/Texts.tsv");
    news_ = MakeNews(*texts);
    apps_ = MakeApps(*texts);
    configuration_ = MakeConfiguration();
    appId_ = Content::AppIdentifier();
    filesFolder_ = Engine::Assets::folder() + "/" + Folder;
    // Must come last: the lists made above are texts of their own, but making them reads the
    // table.
    Engine::Assets::Unload(texts);
}

// The address must end in a slash, as Folder is appended to it directly. Days are counted in UTC,
// so the films change places with the first call after midnight UTC. A call with the same address
// and day as the last one leaves the database alone.
void Adverts::Publish(const std::string& address) {
    const int day = static_cast<int>((Engine::DeviceClock::utcNow() - Engine::DateTime::UnixEpoch).totalDays());
    const std::string published = address + std::to_string(day);
    if (std::exchange(published_, published) == published) return;
    const std::string files = address + Folder;
    // One statement writes all four rows, so readers see either the old lists or the new ones. Row
    // 4 is the news, 5 the apps, 6 the films and 7 the configuration, which contains no address.
    database_.Run("INSERT OR REPLACE INTO texts VALUES ('4', ?), ('5', ?), ('6', ?), ('7', ?)",
                  {Engine::ReplaceAll(news_, AnyAddress, files), Engine::ReplaceAll(apps_, AnyAddress, files),
                   MakeVideos(appId_, files, day), configuration_});
}

std::optional<Answer> Adverts::FileAt(const std::string& address) const {
    // Compares only the end of the address. Because Folder stands right before the name,
    // adverts/Convoy-small.jpg can't be mistaken for Convoy.jpg.
    const auto named = std::ranges::find_if(
        FileNames, [&](std::string_view name) { return address.ends_with(std::string(Folder).append(name)); });
    if (named == std::end(FileNames)) return std::nullopt;
    const std::vector<uint8_t> bytes = Engine::Files::ReadBytes(filesFolder_ + std::string(*named));
    const char* type = named->ends_with(".mp4") ? "video/mp4" : "image/jpeg";
    return Answer{.content = {bytes.begin(), bytes.end()}, .headers = {{"Content-Type", type}}};
}

// A report with a vidid is one look at a film; without it, result lists looks at apps. Each kind
// is signed with its own key.
Answer Adverts::TakeReport(const Form& form) {
    const std::string video = ValueOf(form, "vidid"), looks = ValueOf(form, "result");
    // The hash depends on this order and on the lack of separators: for film 12 and game g the
    // text is 12g followed by the key.
    const std::string signedText = video.empty() ? looks + ValueOf(form, "media") + secrets_.views
                                                 : video + ValueOf(form, "gameid") + secrets_.videos;
    // Only the computed hash is converted, so the one in the report must already be in lower case.
    if (Engine::ToLower(Framework::Utility::GenerateMD5(signedText)) != ValueOf(form, "hash")) {
        return {.content = "invalid hash"};
    }
    const auto count = [&](const std::string& name, int32_t times) {
        // The first look at something adds its row, and later ones add to it; excluded.count is
        // the number that this insert brought.
        database_.Run("INSERT INTO advert_views VALUES (?, ?) ON CONFLICT DO UPDATE SET count = count + excluded.count",
                      {name, times});
    };
    if (!video.empty()) {
        count("Video " + video, 1);
        return {.content = "success"};
    }
    const std::vector<std::string> parts = Engine::Split(looks, "|"); // pairs of a name and the number of looks
    // Convoy|3|Frostline|1 adds 3 and 1. A last name without a number is left out.
    for (size_t i = 0; i + 1 < parts.size(); i += 2) {
        // A text that isn't a number counts as 0, so the other pairs still count.
        count(parts[i], Engine::NumberText::TryParse<int32_t>(parts[i + 1]).value_or(0));
    }
    return {.content = "success"};
}

} // namespace Olvex::Servers
