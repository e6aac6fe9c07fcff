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

// The menu is this: a component that sets itself as the current one when it is created. It only shows: what it is told
// of has been granted already, and is granted also when there is no menu.
class MainMenu {
public:
    enum class Page { Start, Store, Other };
    enum class StartUpPage { Main, Results, DailyMissions, FriendBattle, Invasion };

    static inline Engine::Ref<MainMenu> current;               // none outside the menu's scene
    static inline StartUpPage startUpPage = StartUpPage::Main; // with which the next one opens
    static inline bool playerAlreadyConnected = false;         // says the relay: another device has the account

    virtual Page topPageKind() const = 0;
    virtual bool isDialogOpen() const = 0;

    // Money that the player has got. Without a caption the dialog has its own.
    virtual void ShowTransaction(Framework::Managers::CurrencyType currency, int count,
                                 const std::optional<std::string>& caption) = 0;
    // The cards of a pack, which the player turns over.
    virtual void ShowCardpack(const std::string& title, const std::vector<Engine::Ref<WarcardEntity>>& cards) = 0;
    virtual void ShowInfo(const std::string& title, const std::string& text) = 0;
    virtual void ShowLoading(const std::string& title) = 0;
    virtual void CloseLoading() = 0;

    // Invitations to battles. The player is told only of those that he could accept.
    virtual bool CanAcceptaBattle() const { return false; }
    virtual void NotifyYouInvited(const Zub::MPServer::InviteToBattleMSG&) {}

    // The game ends without saving: at once, or when the player has been told that another device has his account.
    virtual void FastQuit() = 0;
    virtual void ShowPlayerAlreadyConnected() = 0;

protected:
    ~MainMenu() = default;
};

} // namespace Olvex::Game
