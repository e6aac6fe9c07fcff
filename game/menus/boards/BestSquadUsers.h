// The board of the best players in the squad's division.
#pragma once

#include "game/menus/boards/RankedBoard.h"

namespace Olvex::Game {

class SquadIcon;

class BestSquadUserItem : public RankedRow {
public:
    Engine::Ref<Engine::Label> desc; // the player's degree in his squad, such as "Leader"
    Engine::Ref<Engine::Label> squadPoints, squadName;
    Engine::Ref<SquadIcon> squadIcon;

    void SetData(const Framework::RowData& data) override;
    void SquadClick(); // opens the dialog about his squad

private:
    std::string squadId_;
};

// The player himself is always listed; if he isn't one of the best, he comes last.
class BestSquadUsers : public RankedBoard {
public:
    Engine::Ref<Framework::DynamicScrollView> memberScrollView;

    static int GetPointsIfExist(const std::string& userId); // 0 for players who are not listed
    bool playerOutOfTable() const;

    void Created() override;
    void FrameStep() override; // loads the board once the player has a squad, and again when he changes it

protected:
    std::vector<Framework::DynamicScrollView*> lists() const override { return {memberScrollView.get()}; }
    bool canLoad() const override;
    float pause() const override { return 360; }
    Engine::Routine Load() override;

private:
    void AddPlayer();

    std::string askedFor_;                               // the squad for which the board was last loaded
    static inline Engine::Ref<BestSquadUsers> instance_; // the one created first
};

} // namespace Olvex::Game
