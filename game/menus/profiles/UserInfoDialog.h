// The dialog about a player.
#pragma once

#include <memory>
#include <vector>

#include "game/menus/profiles/ProfileDialog.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Olvex::Game {

class ArmyInfo;
class LeagueIcon;
class LeagueName;
class OnlineState;
class RankIcon;
class RegionIcon;
class ReportAbuseUserDialog;
class SoldierIconLoader;
class UserData;
class WarcardInfo;
class WeaponInfo;

// If the player's record lacks the details, they are loaded from the service. A squad mate's follow the squad's loads.
class UserInfoDialog : public ProfileDialog {
public:
    // ---- Identity ----

    Engine::Ref<SoldierIconLoader> userImage;
    Engine::Ref<Engine::Label> userName, userId, rankText;
    Engine::Ref<RankIcon> rankIcon;
    Engine::Ref<RegionIcon> regionIcon;
    Engine::Ref<OnlineState> online;
    Engine::Ref<Engine::Object> crown; // shown for the best player of the squad and the best of the division
    Engine::Ref<Engine::Label> crownText;

    // ---- Standing ----

    Engine::Ref<LeagueIcon> leagueIcon;
    Engine::Ref<LeagueName> leagueName;
    // The medals of his whole career, of this season, and the most that he ever had.
    Engine::Ref<Engine::Label> medals, leagueMedals, bestMedals;
    Engine::Ref<Engine::Label> power, battleRatio, battleCount;

    // ---- Weapons, units and cards ----

    Engine::Ref<WeaponInfo> primary, special, explosive;
    Engine::Ref<WeaponInfo> favUnit; // shown without a level
    Engine::Ref<WarcardInfo> favWarcard;
    Engine::Ref<Engine::Label> favWarcardName;
    std::vector<Engine::Ref<ArmyInfo>> armies; // one for each of his selected units

    // ---- Actions ----

    Engine::Ref<ReportAbuseUserDialog> abuseDialog;
    Engine::Ref<Engine::Button> btnInvite;  // enabled while he is online
    Engine::Ref<Engine::Object> sendButton; // shown for squad mates

    void ReportAbuse();
    void Invite() { Close(Framework::DialogResult::Yes); } // invites him to a battle
    void SendGold();                                       // opens the store to buy gold for him

    void ShowDialog(std::shared_ptr<UserData> user); // does nothing if the dialog is already open
    void RefreshParameters();

    void Created() override;
    void Show(bool wasInStack) override;

private:
    Engine::Routine LoadInfo(std::shared_ptr<UserData> user);
    void UpdateInfo(const WeaponInfo& slot, uint8_t weaponId) const;
    void ShowFavorites() const;
    void ShowArmy() const;
    void UpdateOnlineState() const;
    void OnAnswered(Framework::DialogResult answer);
    void OnSquadLoaded();
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);

    std::shared_ptr<UserData> data_;
};

} // namespace Olvex::Game
