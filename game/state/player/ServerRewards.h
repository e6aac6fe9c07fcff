// Rewards that the service has given while the player was away. They are kept until he takes them.
#pragma once

#include <memory>
#include <string>

#include "game/state/StateRecord.h"

namespace Zub::Service {
enum class DivisionId : uint8_t;
enum class InvadeType : uint8_t;
enum class LeagueId : uint8_t;
struct DieHardRewardData;
struct InvasionRewardData;
} // namespace Zub::Service

namespace Olvex::Game {

// The reward for a finished season in the league.
class LeagueFinish : public SavedRecord<LeagueFinish> {
public:
    Saved<Zub::Service::LeagueId> league;
    Saved<int32_t> cash;
    Saved<int32_t> place;
    Saved<bool> isValid; // a reward that isn't valid is treated like none; also in the classes below

    static const RecordTable& recordTable();
};

// The reward for the squad's finished season.
class DivisionFinish : public SavedRecord<DivisionFinish> {
public:
    Saved<std::string> squadId;
    Saved<std::string> squadName;
    Saved<int32_t> squadIcon;
    Saved<int32_t> squadPlace;
    Saved<int32_t> squadGoldReward;
    Saved<Zub::Service::DivisionId> newDivision;
    Saved<Zub::Service::DivisionId> preDivision; // the squad's division before this season
    Saved<int32_t> playerGoldReward;
    Saved<int32_t> playerSquadPoints;
    Saved<bool> isValid;

    static const RecordTable& recordTable();
};

class InvasionFinish : public SavedRecord<InvasionFinish> {
public:
    Saved<std::string> invasionId;
    Saved<Zub::Service::InvadeType> invadeType;
    Saved<std::string> senderSquadId;
    Saved<std::string> senderSquadName;
    Saved<int32_t> senderSquadIcon;
    Saved<int32_t> place;
    Saved<int32_t> reward;
    Saved<bool> isValid;

    static const RecordTable& recordTable();
};

// The reward for one of the longest winning streaks.
class DieHardFinish : public SavedRecord<DieHardFinish> {
public:
    static constexpr int MaxGolds = 1000;
    static constexpr int LastRewardedPlace = 9;

    Saved<int32_t> golds;
    Saved<int32_t> place; // counts from 1
    Saved<int32_t> winstreak;
    Saved<bool> isValid;

    bool isCredible() const { return isValid() && golds() <= MaxGolds; }
    // Whether the reward is shown to the player. Others stay in the record without being shown.
    bool isTold() const { return golds() < MaxGolds && winstreak() > 1; }

    static const RecordTable& recordTable();
};

class ServerRewards : public SavedRecord<ServerRewards> {
public:
    // The reward for inviting friends. Outside this class the name belongs to a widget.
    class InviteFriends : public SavedRecord<InviteFriends> {
    public:
        Saved<int32_t> count;
        Saved<bool> isValid;

        static const RecordTable& recordTable();
    };

    Saved<std::shared_ptr<LeagueFinish>> league;
    Saved<std::shared_ptr<DivisionFinish>> division;
    Saved<std::shared_ptr<InviteFriends>> invite;
    Saved<std::shared_ptr<InvasionFinish>> invasion;
    Saved<std::shared_ptr<DieHardFinish>> dieHard;

    // ---- Storing a reward; it replaces a waiting one of the same kind ----

    void SetLeagueReward(Zub::Service::LeagueId leagueId, int cash, int place);
    void SetDivisionReward(const std::string& squadId, Zub::Service::DivisionId newDivision,
                           Zub::Service::DivisionId preDivision, int squadPlace, int squadReward, int playerReward,
                           int playerSquadPoints, const std::string& squadName, int squadIcon);
    void SetInviteReward(int count);
    void SetInvasionReward(const Zub::Service::InvasionRewardData& reward);
    // Stores the rewards for the two rankings of winning streaks, if the player's places are rewarded. The one for
    // absolute streaks goes into UserInfo::absDieHard.
    void SetDieHardReward(const Zub::Service::DieHardRewardData& reward);

    // ---- Removing a reward that the player has taken ----

    void ClearLeagueReward();
    void ClearDivisionReward();
    void ClearInviteReward();
    void ClearInvasionReward();
    void ClearDieHardReward(bool abs); // saves and uploads at once; abs: the one for absolute streaks

    void Validate(); // removes rewards that aren't valid

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
