// What the service has decided while the player was away, until the player takes it.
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

// Of a finished week in the league.
class LeagueFinish : public SavedRecord<LeagueFinish> {
public:
    Saved<Zub::Service::LeagueId> league;
    Saved<int32_t> cash;
    Saved<int32_t> place;
    Saved<bool> isValid; // a reward that is not counts as none, here and below

    static const RecordTable& recordTable();
};

// Of the squad's finished season.
class DivisionFinish : public SavedRecord<DivisionFinish> {
public:
    Saved<std::string> squadId;
    Saved<std::string> squadName;
    Saved<int32_t> squadIcon;
    Saved<int32_t> squadPlace;
    Saved<int32_t> squadGoldReward;
    Saved<Zub::Service::DivisionId> newDivision;
    Saved<Zub::Service::DivisionId> preDivision; // before it
    Saved<int32_t> playerGoldReward;
    Saved<int32_t> playerSquadPoints;
    Saved<bool> isValid;

    static const RecordTable& recordTable();
};

// For friends that the player has invited.
class InviteFriends : public SavedRecord<InviteFriends> {
public:
    Saved<int32_t> count;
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

// For a place among the longest win streaks.
class DieHardFinish : public SavedRecord<DieHardFinish> {
public:
    static constexpr int MaxGolds = 1000;
    static constexpr int LastRewardedPlace = 9;

    Saved<int32_t> golds;
    Saved<int32_t> place; // from 1
    Saved<int32_t> winstreak;
    Saved<bool> isValid;

    bool isCredible() const { return isValid() && golds() <= MaxGolds; }
    bool isTold() const { return golds() < MaxGolds && winstreak() > 1; } // another stays in the record, unseen

    static const RecordTable& recordTable();
};

class ServerRewards : public SavedRecord<ServerRewards> {
public:
    Saved<std::shared_ptr<LeagueFinish>> league;
    Saved<std::shared_ptr<DivisionFinish>> division;
    Saved<std::shared_ptr<InviteFriends>> invite;
    Saved<std::shared_ptr<InvasionFinish>> invasion;
    Saved<std::shared_ptr<DieHardFinish>> dieHard;

    // ---- What the service reports; it takes the place of one of its kind that still waits ----

    void SetLeagueReward(Zub::Service::LeagueId leagueId, int cash, int place);
    void SetDivisionReward(const std::string& squadId, Zub::Service::DivisionId newDivision,
                           Zub::Service::DivisionId preDivision, int squadPlace, int squadReward, int playerReward,
                           int playerSquadPoints, const std::string& squadName, int squadIcon);
    void SetInviteReward(int count);
    void SetInvasionReward(const Zub::Service::InvasionRewardData& reward);
    // Of its two rankings, those in which the place is rewarded. That of all times goes to the player's `absDieHard`.
    void SetDieHardReward(const Zub::Service::DieHardRewardData& reward);

    // ---- The player has taken it ----

    void ClearLeagueReward();
    void ClearDivisionReward();
    void ClearInviteReward();
    void ClearInvasionReward();
    void ClearDieHardReward(bool abs); // of all times, or the other; saves and uploads at once

    void Validate(); // drops what counts as none

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
