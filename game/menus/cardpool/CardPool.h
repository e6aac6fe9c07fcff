// The warcards that the members of the player's squad lend each other.
#pragma once

#include <vector>

#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/leagues/StandingsBoard.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

class CardPool;
class DonateWarcads;
class TimerText;
class WarcardSlot;
class WithdrawWarcads;

using PoolMember = std::shared_ptr<SquadLeagueLoader::SquadUser>;

// A member, and what he lends. A tap on it opens the panel for that.
class CardPoolMemberItem : public PlayerRow {
public:
    Engine::Ref<Engine::Object> donateButton, withdrawButton;
    Engine::Ref<Engine::Object> notDonated, donated; // one of them is shown
    Engine::Ref<Engine::Object> figure;              // his own, if he lends that
    Engine::Ref<SoldierIconLoader> buddyCard;        // its portrait
    std::vector<Engine::Ref<WarcardSlot>> cards;

    void SetData(CardPool& owner, PoolMember member);
    void Refresh();

    void Click() override;

private:
    PoolMember member_;
    Engine::Ref<CardPool> owner_;
};

class CardPool : public StandingsBoard {
public:
    Engine::Ref<DonateWarcads> donate;
    Engine::Ref<WithdrawWarcads> withdraw;
    Engine::Ref<Engine::Object> notifyTime; // a notice that nothing can be taken now; it moves when it is switched on

    void Select(PoolMember member);
    void DonateCards(); // with what the service knows of the player's donation now

    void Enabled() override;
    void FrameStep() override;

protected:
    LeagueLoaderBase* loader() const override;
    bool Fill() override;
    void FillRow(Engine::Object& row, const Framework::RowData& data) override;
    bool IsOwn(const Framework::RowData& data) const override;
    bool findsPlayer() const override { return false; }

private:
    Engine::Routine PrepareDonation();

    bool pendRefresh_ = false; // of the rows, once both panels are closed
    bool isPreparing_ = false;
};

// One card can be taken every few hours.
class CardPoolWithdrawTimer : public Engine::Component {
public:
    Engine::Ref<Engine::Object> panel; // shown until then; may be none
    Engine::Ref<TimerText> timer;

    static bool isAvailable();
    void CheckAvailability();

    void Started() override { CheckAvailability(); }
    void Enabled() override { CheckAvailability(); }
    void FrameStep() override;

private:
    static float timeLeft(); // seconds

    bool wasAvailable_ = false;
};

} // namespace Olvex::Game
