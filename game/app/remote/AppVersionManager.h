// Knows whether there is a newer version of the game, and whether this one may still run.
#pragma once

#include "framework/core/Singleton.h"
#include "game/app/remote/AppVersionData.h"
#include "game/app/remote/RemoteTable.h"

namespace Olvex::ServerControl {

// The table is loaded once in a run, two seconds after the start. The device stores it if it offers a newer version.
class AppVersionManager : public RemoteTable, public Framework::Singleton<AppVersionManager> {
public:
    struct VersionDescription {
        std::string version;
        std::string description;
    };

    int32_t versionCode = 1; // of this build

    // ---- Questions. Without a manager the version is 1, and there is no newer one ----

    static int32_t currentVersion();
    static int32_t lastVersion();
    static int32_t minVersion();
    static bool HasNewVersion() { return currentVersion() < lastVersion(); }
    static bool ForceUpgradeToThisVersion() { return currentVersion() < minVersion(); }
    static VersionDescription GetDescription(); // of this build in the selected language, or empty

    // ---- The table ----

    static void LoadServer();
    static bool isServerLoading() { return instance() && instance()->isLoading(); }
    // In this run; true without a manager.
    static bool isServerLoaded() { return !instance() || instance()->isServerLoaded_; }

    const AppVersionData& data() const { return data_; }
    const AppVersionData::App* GetApp() const { return OwnEntry(data_.apps()); }

    // The copy stored on the device.
    void LoadData();
    void SaveData() const;

    void Created() override;
    void Started() override { Retry(2); }

protected:
    void Take(const std::string& text) override;
    void LoadServerData() override;

private:
    static const AppVersionData::App* ownApp() { return instance() ? instance()->GetApp() : nullptr; }
    void Parse(const std::string& text);

    AppVersionData data_;
    bool isServerLoaded_ = false;
};

// The manager that the game uses: it loads the table from the web service.
class MyAppVersionManager : public AppVersionManager {
public:
    static constexpr int32_t InfoId = 1;

protected:
    void LoadServerData() override { Start(AskWebService(InfoId)); }
};

} // namespace Olvex::ServerControl
