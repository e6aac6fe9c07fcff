// Knows today's prices of the store's packages.
#pragma once

#include "engine/time/DateTime.h"
#include "framework/core/Singleton.h"
#include "game/app/remote/PriceCollection.h"
#include "game/app/remote/RemoteTable.h"

namespace Olvex::ServerControl {

// The table is loaded three seconds after the start and stored on the device. A running discount is searched for only
// at the start and with each new table, so one that begins in between shows later.
class PriceManager : public RemoteTable, public Framework::Singleton<PriceManager> {
public:
    float interval = 600; // seconds of real time between two downloads from the url

    // ---- Prices. 0 or none if the table lacks them: then the package's own values apply ----

    static const BuyPackage* GetPackage(const std::string& productId); // valid until the next table arrives
    static int32_t GetPrice(const std::string& productId, bool checkForOff);

    // ---- The running discount ----

    // These three notice at once that it has ended; the others answer for it until the next frame.

    static bool HasOff();
    static bool HasOff(const std::string& productId) { return HasOff() && GetOffPercent(productId) > 0; }
    static float TimeUntilEndOfCurrentOff(); // seconds

    static int32_t GetOffPercent(const std::string& productId);
    static std::string GetOffDescription();    // in the selected language
    static Engine::DateTime startCurrentOff(); // the earliest date if there is no discount
    static Engine::DateTime endCurrentOff();

    // ---- The table ----

    static void LoadServer();

    const PriceCollection& collection() const { return collection_; }
    const PriceCollection::Game* GetGame() const { return OwnEntry(collection_.games()); }
    static Engine::DateTime GetNow(); // the server's time, or the device's local time while that is unknown
    void FindActiveOff();

    // The copy stored on the device.
    using RemoteTable::Load;
    void Load();
    void Save() const;

    void Created() override;
    void Started() override;
    void FrameStep() override; // tells the open screens when the discount has ended

protected:
    void Take(const std::string& text) override;
    void LoadServerData() override;
    void Downloaded(bool done) override;

private:
    static const OffPrice* activeOff() { return instance() ? instance()->activeOff_.get() : nullptr; }
    static const OffPackage* FindOffPackage(const std::string& productId);
    void Parse(const std::string& text);

    PriceCollection collection_;
    std::shared_ptr<OffPrice> activeOff_;
};

// The manager that the game uses: it loads the table from the web service, once in a run.
class MyPriceManager : public PriceManager {
public:
    static constexpr int32_t InfoId = 2;

protected:
    void LoadServerData() override { Start(AskWebService(InfoId)); }
};

} // namespace Olvex::ServerControl
