// What the database, the battle and the relay's client need of the main menu.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/managers/Price.h"

namespace Zub::MPServer {
struct InviteToBattleMSG;
}

namespace Olvex::Game {

class WarcardEntity;

// The component that draws the menu derives from this class and sets itself as `current` when it is created. It only
// shows things: whatever it is told to show has been given to the player already, even if there is no menu.
class MainMenu {
public:
    enum class Page { Start, Store, Other };
    enum class StartUpPage { Main, Results, DailyMissions, FriendBattle, Invasion };

    static inline Engine::Ref<MainMenu> current;               // none outside the menu's scene
    static inline StartUpPage startUpPage = StartUpPage::Main; // the page with which the next menu opens
    static inline bool playerAlreadyConnected = false;         // another device uses the account

    virtual Page topPageKind() const = 0;
    virtual bool isDialogOpen() const = 0;

    // Shows money that the player has received. Without a caption the dialog uses its own.
    virtual void ShowTransaction(Framework::Managers::CurrencyType currency, int count,
                                 const std::optional<std::string>& caption) = 0;
    // Shows the cards of a pack, which the player turns over one by one.
    virtual void ShowCardpack(const std::string& title, const std::vector<Engine::Ref<WarcardEntity>>& cards) = 0;
    virtual void ShowInfo(const std::string& title, const std::string& text) = 0;
    virtual void ShowLoading(const std::string& title) = 0;
    virtual void CloseLoading() = 0;

    // Invitations to battles. The player is told only about those that he can accept.
    virtual bool CanAcceptaBattle() const { return false; }
    virtual bool isOccupied() const { return false; } // by another battle, or something else that he can't leave now
    virtual void NotifyYouInvited(const Zub::MPServer::InviteToBattleMSG&) {}

    // These two end the game without saving: the first at once, the second after telling the player that another device
    // uses his account.
    virtual void FastQuit() = 0;
    virtual void ShowPlayerAlreadyConnected() = 0;

protected:
    ~MainMenu() = default;
};

} // namespace Olvex::Game
