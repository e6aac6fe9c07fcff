/*
 * Sets up the app's identity and settings, and writes the version and price tables for the web
 * service. The names and versions come from the tables App and Versions, and ReadReleases checks
 * them for both uses, so the game and the service can't disagree about the newest version. The
 * prices are read from a catalogue that is built for the purpose.
 */
#include "content/catalogue/App.h"

#include "ads/AppSetting.h"
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Table.h"
#include "content/texts/Texts.h"
#include "engine/objects/Scene.h"
#include "engine/outside/Device.h"
#include "framework/core/app/AppInfo.h"
#include "framework/io/SaveUtil.h"
#include "game/app/GameCaller.h"
#include "game/app/GlobalSettings.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/remote/PriceManager.h"
#include "game/database/offers/MyIAPMarketDefinition.h"

namespace Olvex::Content {

using namespace ServerControl;
using Engine::Object;
using Framework::Language;
using Framework::IO::SaveUtil;
using AppVersion = AppVersionData::AppVersion;

namespace {

// The reference is to the record and not to its place in the list, so it stays valid when the list
// grows.
template <class Record>
Record& Append(Saved<std::vector<std::shared_ptr<Record>>>& list) {
    return *list.Edit().emplace_back(std::make_shared<Record>());
}

// Adds a description for each language, since the game shows only the one in its own language, and as it stands.
void Describe(AppVersion& version, const Table::Row& release) {
    // The index serves as the Language value and also selects the column, so LanguageNames must be
    // in the order of that enum.
    for (size_t i = 0; i < std::size(Framework::LanguageNames); ++i) {
        auto& description = Append(version.descriptions);
        description.language = static_cast<Language>(i);
        description.description =
            ForDisplay(release.Get<std::string>(Framework::LanguageNames[i]), description.language());
    }
}

// This game's entry in the table of versions. The newest version comes last.
AppVersionData::App ReadReleases(const Table& app) {
    AppVersionData::App entry;
    entry.id = app.Value<std::string>("Identifier");
    entry.minVersion = app.Value<int>("MinVersion");
    int lastCode = 0;
    for (const Table::Row& row : Table("Versions")) {
        const int code = row.Get<int>("Code");
        // The exchange stores the new code and compares it with the one before: after 3, both 3
        // and 2 are refused. Since lastCode starts at 0, the first code must be at least 1.
        if (code <= std::exchange(lastCode, code)) row.Refuse("Code", "codes must ascend");
        AppVersion& version = Append(entry.versions);
        version.versionCode = code;
        version.version = row.Get<std::string>("Name");
        Describe(version, row);
    }
    // Because codes ascend, the last one is the highest, and a minimum of 5 is refused if the list
    // ends at 4. The 1 catches an empty list even when the minimum is 0, so that BuildApp can rely
    // on a last version.
    if (lastCode < std::max(entry.minVersion(), 1)) app.at("MinVersion").Refuse("Value", "no such version is listed");
    return entry;
}

void AddNames(Object& object, const Table& app, const AppVersion& version) {
    const auto identifier = app.Value<std::string>("Identifier");
    Engine::Device::setApp({app.Value<std::string>("Title"), version.version(), identifier});

    auto& info = object.Add<Framework::AppInfo>();
    info.applicationIdentifier = identifier;
    info.bundleVersion = version.version();
    info.androidBundleVersionCode = version.versionCode();

    auto& setting = object.Add<Advertisement::AppSetting>();
    setting.appId = identifier;
    setting.developerName = app.Value<std::string>("Developer");
}

void BuildSettings(const Table& app) {
    Object& object = Object::Make("Settings");
    auto& settings = object.Add<Game::GlobalSettings>();
    // A row without a value gives an empty address.
    settings.privacyUrl = app.at("PrivacyUrl").Find<std::string>("Value").value_or("");
    settings.termsUrl = app.at("TermsUrl").Find<std::string>("Value").value_or("");
    settings.wpDisarmSlot = &object.MakeChild("Disarmed weapons");
    settings.wpDisarmSlot->place().setLocalPosition({0, -1000, 0}); // far below the scene, out of all cameras' view
}

} // namespace

void BuildApp() {
    const Table app("App");
    // The shared pointer is copied, which keeps the version alive after the temporary entry is
    // gone.
    const std::shared_ptr<AppVersion> version = ReadReleases(app).versions().back();
    BuildSettings(app);
    Object& object = Object::Make("App");
    AddNames(object, app, *version);
    object.Add<Game::GameCaller>();
    object.Add<MyAppVersionManager>().versionCode = version->versionCode();
    object.Add<MyPriceManager>();
}

std::string AppIdentifier() { return Table("App").Value<std::string>("Identifier"); }

std::string MakeVersionTable() {
    AppVersionData table;
    Append(table.apps) = ReadReleases(Table("App"));
    return SaveUtil::SaveToXmlContent(table);
}

std::string MakePriceTable() {
    const Table app("App");
    PriceCollection table;
    PriceCollection::Game& game = Append(table.games);
    game.name = app.Value<std::string>("Title");
    game.id = app.Value<std::string>("Identifier");

    // The whole catalogue is built just to read its packages, so that the service lists the same
    // offers as the game. The definition must exist below the database's object, as the result is
    // used unchecked.
    Object& catalogue = Engine::Templates::Make(&BuildCatalogue);
    for (const auto& offer : catalogue.FindBelow<Game::MyIAPMarketDefinition>()->packages) {
        BuyPackage& package = Append(game.packages);
        package.id = offer.productId;
        package.credits = offer.credits;
        package.extra = offer.extra;
        package.price = offer.price;
    }
    return SaveUtil::SaveToXmlContent(table);
}

} // namespace Olvex::Content
