// The list of warcards that the members of the player's squad lend to each other.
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

// A squad member and the cards that he lends. A tap opens the panel to lend or to take cards.
class CardPoolMemberItem : public PlayerRow {
public:
    Engine::Ref<Engine::Object> donateButton, withdrawButton;
    Engine::Ref<Engine::Object> notDonated, donated; // one of them is shown
    Engine::Ref<Engine::Object> figure;              // the member's own figure, if he lends it
    Engine::Ref<SoldierIconLoader> buddyCard;        // the figure's portrait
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
    Engine::Ref<Engine::Object> notifyTime; // tells that no card can be taken now; animated when it is activated

    void Select(PoolMember member);
    void DonateCards(); // opens the panel after asking the service for the player's present donation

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

    bool pendRefresh_ = false;   // refresh the rows when both panels are closed
    bool couldWithdraw_ = false; // in the last frame
    bool isPreparing_ = false;
};

// Shows when the player may take the next card. There are some hours between two cards.
class CardPoolWithdrawTimer : public Engine::Component {
public:
    Engine::Ref<Engine::Object> panel; // shown while he has to wait; may be none
    Engine::Ref<TimerText> timer;

    static bool isAvailable();
    void CheckAvailability();

    void Created() override;
    void Started() override { CheckAvailability(); }
    void Enabled() override { CheckAvailability(); }
    void FrameStep() override;

private:
    static float timeLeft(); // seconds

    bool wasAvailable_ = false;
};

} // namespace Olvex::Game
