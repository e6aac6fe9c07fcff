// The store.
#pragma once

#include "game/database/Economy.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

// Its offers look after themselves. Opened for a member of the player's squad, it shows only what can be sent to him.
class StorePage : public FadePage {
public:
    enum Tab { GoldTab, CashTab, LootBoxTab, CardPackTab, BlackMarketTab, ValuePackTab };

    static inline std::string targetUser; // for whom it is to open; empty: for the player himself
    static inline bool sendG = false;     // the service lets the player send packages
    static bool IsForAnother();
    static bool CanSendTo(const std::string& userId);

    // To the member for whom the store is open. False when that is the player himself: then it is for him.
    static bool SendPackage(CurrencyType currency, int count);

    Engine::Ref<Framework::TabPanel> tabs;
    Engine::Ref<Engine::Object> sendPackageObject;
    Engine::Ref<Engine::Label> sendPackageTitle;
    Engine::Ref<Engine::Object> subscriptionButton; // for a member only when his own is about to end
    std::vector<Engine::Ref<Engine::Object>> noSendPackages;

    bool sendGoldEnable() const { return sendGoldEnable_; }
    const std::string& sendPlayerName() const { return sendPlayerName_; }

    void SetTab(CurrencyType type); // where that is sold; one that is not changes nothing
    void SetTab(int index);

    void Show(bool wasInStack) override;
    bool AllowBack() override;

    void Created() override;

private:
    void ChooseMode();
    void OnStoreState(const std::string& userId, int subscriptionDays);
    void StopSending();

    bool sendGoldEnable_ = false;
    std::string sendPlayerName_;
};

} // namespace Olvex::Game
