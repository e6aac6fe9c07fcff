// What the store's packages cost today.
#pragma once

#include "engine/time/DateTime.h"
#include "framework/core/Singleton.h"
#include "game/app/remote/PriceCollection.h"
#include "game/app/remote/RemoteTable.h"

namespace Olvex::ServerControl {

// The table is loaded three seconds after the start, and the device keeps it. Discounts are looked for at the start and
// with each new table: one that begins in between waits until then.
class PriceManager : public RemoteTable, public Framework::Singleton<PriceManager> {
public:
    float interval = 600; // seconds of real time between two downloads from the url

    // ---- Prices. 0 and none where the table does not say: the package's own values hold then ----

    static const BuyPackage* GetPackage(const std::string& productId); // until the next table comes
    static int32_t GetPrice(const std::string& productId, bool checkForOff);

    // ---- The discount. Only these three notice that it has ended ----

    static bool HasOff();
    static bool HasOff(const std::string& productId) { return HasOff() && GetOffPercent(productId) > 0; }
    static float TimeUntilEndOfCurrentOff(); // seconds

    static int32_t GetOffPercent(const std::string& productId);
    static std::string GetOffDescription();    // in the selected language
    static Engine::DateTime startCurrentOff(); // the earliest date without one
    static Engine::DateTime endCurrentOff();

    // ---- The table ----

    static void LoadServer();

    const PriceCollection& collection() const { return collection_; }
    const PriceCollection::Game* GetGame() const { return OwnEntry(collection_.games()); }
    static Engine::DateTime GetNow(); // the server's time; without that clock, the device's local time
    void FindActiveOff();

    // The device's copy.
    using RemoteTable::Load;
    void Load();
    void Save() const;

    void Created() override;
    void Started() override;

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

// The game's own, which asks the web service, once in a run.
class MyPriceManager : public PriceManager {
public:
    static constexpr int32_t InfoId = 2;

protected:
    void LoadServerData() override { Start(AskWebService(InfoId)); }
};

} // namespace Olvex::ServerControl
