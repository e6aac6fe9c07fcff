/*
 * Answers questions about versions from a table of apps, which starts as the stored copy and is
 * replaced when the server's text arrives. Both texts go through Parse. The static questions look
 * up this app's entry anew at each call, so a new table changes their answers at once.
 */
#include "game/app/remote/AppVersionManager.h"

#include "ads/AppSetting.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"

namespace Olvex::ServerControl {

using Framework::IO::SaveUtil;

namespace {

constexpr std::string_view CacheKey = "APPVSKS";

} // namespace

// ---- Questions ----

int32_t AppVersionManager::currentVersion() { return instance() ? instance()->versionCode : 1; }

int32_t AppVersionManager::lastVersion() {
    if (!Advertisement::AppSetting::instance()) return 1;
    // Starting from the build's own code keeps the result from falling below it: build 5 with
    // listed codes 3 and 7 gives 7, with 3 and 4 it stays 5.
    int32_t last = currentVersion();
    if (const AppVersionData::App* app = ownApp()) {
        for (const auto& version : app->versions()) {
            if (version) last = std::max(last, version->versionCode());
        }
    }
    return last;
}

int32_t AppVersionManager::minVersion() {
    const AppVersionData::App* app = ownApp();
    return app ? app->minVersion() : 0;
}

AppVersionManager::VersionDescription AppVersionManager::GetDescription() {
    const AppVersionData::App* app = ownApp();
    if (!app) return {};
    const auto* version = First(app->versions(), &AppVersionData::AppVersion::versionCode, currentVersion());
    if (!version) return {};
    const auto* text = First(version->descriptions(), &AppVersionData::VersionDescription::language,
                             Framework::Localization::selectedLanguage());
    return {version->version(), text ? text->description() : ""};
}

// ---- The table ----

void AppVersionManager::Created() {
    if (Claim(*this)) LoadData();
}

void AppVersionManager::LoadServer() {
    if (instance()) instance()->LoadSoon();
}

void AppVersionManager::LoadServerData() {
    if (url.empty()) return Engine::Log::Warning("Invalid appversion address", this);
    Start(Download());
}

void AppVersionManager::Take(const std::string& text) {
    Parse(text);
    // HasNewVersion already asks the table just parsed. Without a newer version, the earlier copy
    // stays on the device.
    if (HasNewVersion()) SaveData();
    isServerLoaded_ = true;
}

void AppVersionManager::Parse(const std::string& text) {
    AppVersionData data;
    // Reads into a local table first: if this throws, data_ keeps its old content.
    SaveUtil::LoadFromXmlContent(data, text);
    data_ = data;
    data_.ClearDirtyAll();
}

void AppVersionManager::LoadData() {
    if (!Engine::Preferences::Has(CacheKey)) return;
    Engine::Log::Contain("reading the kept versions", this, [&] { Parse(Engine::Preferences::GetText(CacheKey)); });
}

void AppVersionManager::SaveData() const { SaveUtil::SaveXmlToPlayerPrefs(data_, CacheKey); }

} // namespace Olvex::ServerControl
