// Widgets that show the player's squad once it is loaded, in the label or image of their object.
#pragma once

#include <optional>

#include "framework/ui/localized/FollowsLanguage.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/player/PlayerRow.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// Needs a SquadIcon on the same object.
class PlayerSquadIcon : public Engine::Component {
public:
    void FrameStep() override;
};

class SquadName : public Engine::Component {
public:
    void Created() override;
    void Enabled() override;
};

class SquadXpFollower : public Framework::FollowsLanguage {
public:
    void FrameStep() override;

private:
    virtual void Show(int64_t xp) = 0; // called first, and whenever the squad's experience has changed
    void Follow() override { preXP_.reset(); }

    std::optional<int64_t> preXP_;
};

class SquadRankBar : public SquadXpFollower {
public:
    Engine::Ref<Engine::Label> text; // may be none

private:
    void Show(int64_t xp) override;
};

class SquadRankText : public SquadXpFollower {
    void Show(int64_t xp) override;
};

// Shows the number of members and the maximum, such as "12 / 15".
class SquadMemberText : public Framework::FollowsLanguage {
public:
    void UpdateText();

    void FrameStep() override;

private:
    void Follow() override { UpdateText(); }

    int preMembers_ = -1;
};

enum class SquadStatsMode : int32_t {
    BattlesPlayed = 1,
    BattleWins,
    BattleLosses,
    WinLossRatio,
    SquadWarWins,
    SquadPointBest,
    Power,
    AllTimeSquadMedals,
};

class SquadStatsItem : public Framework::FollowsLanguage {
public:
    SquadStatsMode mode{};
    Engine::Ref<Engine::Label> title, value;

    void UpdateText(); // does nothing if the mode is invalid

    void Created() override;

private:
    void Follow() override { UpdateText(); }
};

// Shows the rank that the player needs, or nothing if he has reached it.
class SquadUnlockRankText : public Framework::FollowsLanguage {
public:
    bool create = false; // the rank to create a squad, not to join one

private:
    void Follow() override;
};

// A row for one of the players who have damaged the invader most.
class TopDamageMemberItem : public PlayerRow {
public:
    using Member = std::shared_ptr<SquadLeagueLoader::SquadUser>;

    Engine::Ref<Engine::Label> damages;

    void SetData(const Member& member, int place);
};

} // namespace Olvex::Game
