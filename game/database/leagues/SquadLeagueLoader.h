// The player's squad: its record, its members, and the division in which it competes.
#pragma once

#include "engine/time/DateTime.h"
#include "game/database/Economy.h"
#include "game/database/leagues/LeagueLoader.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/service/SquadInputs.h"

namespace Olvex::Game {

// If an answer does not contain the player's squad, he is no longer a member. Otherwise the buddy cards of those who
// have left the squad are taken from him.
class SquadLeagueLoader : public LeagueLoader<Zub::Service::DivisionData> {
    using Authority = Zub::Service::CoLeaderAuthority;

public:
    // Ranks of the player.
    static constexpr int JoinUnlockRank = 5;
    static constexpr int CreateUnlockRank = 8;
    static constexpr int FrinedBattleUnlockRank = 7;

    struct Squad {
        int points = 0;
        int medals = 0;
        int totalMedals = 0;
        Zub::Service::DivisionSquadData data;
        int order = 0;                       // the place in the division, from 1
        Engine::Ref<Engine::Component> item; // the list item that shows it
    };

    struct SquadUser {
        int points = 0;
        int power = 0;
        std::shared_ptr<UserData> data;     // for the player his own record, not a copy
        Zub::Service::WarcardData warcards; // the cards that he lends to the squad
        Zub::Service::SquadDegree degree = Zub::Service::SquadDegree::Private;
        bool isOnline = false;
        Engine::DateTime lastOnTime;
        int damage = 0;               // his damage to the invader
        bool invasionDisable = false; // he may not fight the invader
        Engine::DateTime hostagedEndTime;
        int order = 0;                       // the place in the squad, from 1
        Engine::Ref<Engine::Component> item; // the list item that shows him

        bool isHostaged() const { return timeLeftToFree() > 0; }
        float timeLeftToFree() const; // seconds
    };

    using SquadGroup = Zub::Service::DivisionDesc::SquadGroup<Squad>;
    using SquadRewardGroup = Zub::Service::DivisionDesc::SquadRewardGroup<SquadUser>;

    LeagueType type() const override { return LeagueType::Squad; }
    bool notFound() const { return notFound_; } // the last answer did not contain the player's squad
    // Call it after a change at the service. A load that is running may bring the old state, so another one follows it.
    void ReloadAfterChange() { Start(LoadAgain()); }

    // ---- The division ----

    Zub::Service::DivisionId divisionId() const { return data_.id; }
    bool isDivisionEnable() const { return timeToEnd() > 0; }
    Engine::DateTime endTime() const; // of the season; the earliest date after its end
    float timeToEnd() const;          // seconds, at least 0

    const Zub::Service::Rows<Squad>& squads() const { return squads_; } // the best first
    const std::vector<SquadGroup>& advancements() const { return advancements_; }
    int playerSquadOrder() const { return playerSquadOrder_; }   // the squad's place; 0 if it is not listed
    int playerSquadReward() const { return playerSquadReward_; } // the reward if the season ended now
    float position() const { return position_; }                 // the squad's place divided by the number of squads

    // ---- The squad ----

    const std::string& squadId() const { return squad().squadId; }
    const std::string& leaderUserId() const { return squad().leaderUserId; }
    Zub::Service::DivisionId division() const { return squad().division; }
    int64_t xp() const { return squad().xp; }
    int rank() const { return Zub::Service::DivisionDesc::GetRank(xp()); }
    int power() const { return squad().power; }
    int medals() const { return squad().medals; }
    int bestMedals() const { return squad().bestMedals; }
    int totalMedals() const { return squad().totalMedals; }
    int points() const { return squad().points; }
    int bestPoints() const { return squad().bestPoints; }
    int wins() const { return squad().wins; }
    int battleWins() const { return squad().battleWins; }
    int battleLosses() const { return squad().battleLosses; }
    int globalPosition() const { return squad().globalPosition; }
    double longitude() const { return squad().longitude; }
    double latitude() const { return squad().latitude; }
    const std::string& bestUser() const { return squad().bestUser; }
    int bestUserPoints() const { return squad().bestUserPoints; }
    const Zub::Service::InvasionData& invasion() const { return squad().invasion; }

    // ---- Its settings. Until SaveSquadSettings sends changes, they stay on this device and outlast loads ----

    const std::string& name() const { return squad().name; }
    void setName(const std::string& name) { data_.playerSquad.name = name; }
    int icon() const { return squad().icon; }
    void setIcon(int icon) { data_.playerSquad.icon = icon; }
    const std::string& message() const { return squad().message; }
    void setMessage(const std::string& message) { data_.playerSquad.message = message; }
    bool memberNeedAccepted() const { return squad().memberNeedAccepted; }
    void setMemberNeedAccepted(bool need) { data_.playerSquad.memberNeedAccepted = need; }
    int minAllTimeMedals() const { return squad().minAllTimeMedals; }
    void setMinAllTimeMedals(int medals) { data_.playerSquad.minAllTimeMedals = medals; }
    uint8_t changeCounter() const { return squad().changeCounter; }
    void setChangeCounter(uint8_t counter) { data_.playerSquad.changeCounter = counter; }
    uint8_t maxChangeNameCounter() const { return squad().maxChangeNameCounter; }

    bool coLeaderCanKickMembers() const { return IsAllowed(Authority::KickMembers); }
    void setCoLeaderCanKickMembers(bool can) { Allow(Authority::KickMembers, can); }
    bool coLeaderCanRaiseMembers() const { return IsAllowed(Authority::RaiseMembers); }
    void setCoLeaderCanRaiseMembers(bool can) { Allow(Authority::RaiseMembers, can); }
    bool coLeaderCanDeleteDiscussMessage() const { return IsAllowed(Authority::DeleteDiscussMessage); }
    void setCoLeaderCanDeleteDiscussMessage(bool can) { Allow(Authority::DeleteDiscussMessage, can); }
    bool coLeaderCanAcceptNewMembers() const { return IsAllowed(Authority::AcceptNewMembers); }
    void setCoLeaderCanAcceptNewMembers(bool can) { Allow(Authority::AcceptNewMembers, can); }

    // What a new name or description costs: more the sooner it follows the last one.
    Price PriceAfter(const Engine::DateTime& lastChange) const;
    bool isSettingsChanged() const { return currentSettings() != squadSetting_; }
    // Sends and pays for the leader's changes, and reloads. If that fails, they still count as changes; what was
    // refused does so only until the next load.
    void SaveSquadSettings();

    // ---- Its members ----

    const Zub::Service::Rows<SquadUser>& users() const { return users_; } // the best first
    const std::shared_ptr<SquadUser>& player() const { return player_; }  // or none
    const std::vector<SquadRewardGroup>& rewards() const { return rewards_; }
    const std::vector<Zub::Service::SquadUserData>& requestedUsers() const { return data_.requestedJoinUsers; }
    int members() const { return static_cast<int>(users_.size()); }
    int onlines() const;

    // If the user is no member, these return none, Private, 0 and no cards.
    std::shared_ptr<UserData> GetUser(const std::string& userId) const;
    Zub::Service::SquadDegree GetUserDegree(const std::string& userId) const;
    int GetUserDamage(const std::string& userId) const;
    Zub::Service::WarcardData GetWarcards(const std::string& userId) const;
    bool IsBuddycardInUse(const std::string& userId) const; // a member has this player's buddy card

    void UpdateMyWarcards(); // asks the service again which cards the player lends
    bool isUpdatingWarcards() const { return isUpdatingWarcards_; }
    void LoadUserInfoes(); // loads the `info` of the members' records, once after each load
    bool isUserInfoLoaded() const { return isUserInfoLoaded_; }

    void UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states) override;
    std::vector<std::string> GetOnlineUsers() const override;

protected:
    float expireDuration() const override { return 20; }
    bool isUpToDate() const override;
    Call GetLoader() override;
    bool LoadData(const Zub::Service::DivisionData& data) override;
    void Process() override;

private:
    using Settings = Zub::Service::ModifySquadInput;

    const Zub::Service::SquadData& squad() const { return data_.playerSquad; }
    const SquadUser* FindUser(const std::string& userId) const;
    bool IsAllowed(Authority right) const { return Has(squad().coAuthority, right); }
    void Allow(Authority right, bool allowed);
    Settings currentSettings() const;

    void TakeSquad(const Zub::Service::DivisionData& data);
    void KeepChanges(const Settings& before, const Settings& edited);
    void LoadSquads();
    void LoadMembers(bool hasSeasonEnded);
    void RankSquads();
    void ValidateBuddyCards() const;
    void NoteOwnDegree() const;

    Engine::Routine SendSettings();
    Engine::Routine LoadAgain();
    Engine::Routine AskForWarcards();
    Engine::Routine AskForUserInfos();

    std::string askedSquadId_; // the squad that the last load asked for
    bool notFound_ = false;
    Zub::Service::DivisionData data_; // the last answer that was accepted
    Engine::DateTime endTime_;
    Settings squadSetting_;           // as last loaded or saved
    std::optional<Settings> refused_; // what the service has refused since then; the next load undoes it

    Zub::Service::Rows<Squad> squads_;
    std::vector<SquadGroup> advancements_;
    int playerSquadOrder_ = 0;
    int playerSquadReward_ = 0;
    float position_ = 0;

    Zub::Service::Rows<SquadUser> users_;
    std::shared_ptr<SquadUser> player_;
    std::vector<SquadRewardGroup> rewards_;

    bool isSaving_ = false;
    bool isUpdatingWarcards_ = false;
    bool isLoadingInfoes_ = false;
    bool isUserInfoLoaded_ = false;
};

} // namespace Olvex::Game
