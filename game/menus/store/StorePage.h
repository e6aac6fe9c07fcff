// The page of the store.
#pragma once

#include "game/database/Economy.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

// The offers refresh themselves. If the store is opened to buy something for a squad mate, it shows only what can be
// sent.
class StorePage : public FadePage {
public:
    enum Tab { GoldTab, CashTab, LootBoxTab, CardPackTab, BlackMarketTab, ValuePackTab };

    // The user id of a squad mate for whom the store is to open; empty for the player himself.
    static inline std::string targetUser;
    static inline bool sendG = false; // whether the service allows players to send packages
    static bool IsForAnother();
    static bool CanSendTo(const std::string& userId);

    // Sends a bought package to the squad mate. False if the store is open for the player himself, who then gets it.
    static bool SendPackage(CurrencyType currency, int count);

    Engine::Ref<Framework::TabPanel> tabs;
    Engine::Ref<Engine::Object> sendPackageObject;
    Engine::Ref<Engine::Label> sendPackageTitle;
    // When buying for a squad mate, shown only if he has no subscription, or one that ends soon.
    Engine::Ref<Engine::Object> subscriptionButton;
    std::vector<Engine::Ref<Engine::Object>> noSendPackages;

    bool sendGoldEnable() const { return sendGoldEnable_; }
    const std::string& sendPlayerName() const { return sendPlayerName_; }

    void SetTab(CurrencyType type); // opens the tab that sells this currency, if there is one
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
