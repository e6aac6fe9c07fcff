// All about another player: his visiting card.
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

// What he owns and has done is asked for unless his record has it already.
class UserInfoDialog : public ProfileDialog {
public:
    // ---- Who he is ----

    Engine::Ref<SoldierIconLoader> userImage;
    Engine::Ref<Engine::Label> userName, userId, rankText;
    Engine::Ref<RankIcon> rankIcon;
    Engine::Ref<RegionIcon> regionIcon;
    Engine::Ref<OnlineState> online;
    Engine::Ref<Engine::Object> crown; // of the best of a squad
    Engine::Ref<Engine::Label> crownText;

    // ---- How he stands ----

    Engine::Ref<LeagueIcon> leagueIcon;
    Engine::Ref<LeagueName> leagueName;
    Engine::Ref<Engine::Label> medals, leagueMedals, bestMedals; // of all time, of this season, the most he ever had
    Engine::Ref<Engine::Label> power, battleRatio, battleCount;

    // ---- With what he fights ----

    Engine::Ref<WeaponInfo> primary, special, explosive;
    Engine::Ref<WeaponInfo> favUnit; // without a level
    Engine::Ref<WarcardInfo> favWarcard;
    Engine::Ref<Engine::Label> favWarcardName;
    std::vector<Engine::Ref<ArmyInfo>> armies; // a slot for each unit that he takes along

    // ---- What can be done about him ----

    Engine::Ref<ReportAbuseUserDialog> abuseDialog;
    Engine::Ref<Engine::Button> btnInvite;  // for who is online
    Engine::Ref<Engine::Object> sendButton; // for a squad mate

    void ReportAbuse();
    void Invite() { Close(Framework::DialogResult::Yes); } // to a battle
    void SendGold();                                       // opens the store for him

    void ShowDialog(std::shared_ptr<UserData> user); // nothing while it is open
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
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);

    std::shared_ptr<UserData> data_;
};

} // namespace Olvex::Game
