// The best players of the squad's division.
#pragma once

#include "game/menus/boards/RankedBoard.h"

namespace Olvex::Game {

class SquadIcon;

class BestSquadUserItem : public RankedRow {
public:
    Engine::Ref<Engine::Label> desc; // his degree
    Engine::Ref<Engine::Label> squadPoints, squadName;
    Engine::Ref<SquadIcon> squadIcon;

    void SetData(const Framework::RowData& data) override;
    void SquadClick(); // shows all about his squad

private:
    std::string squadId_;
};

// The player stands there in any case: behind the others, if he is none of the best.
class BestSquadUsers : public RankedBoard {
public:
    Engine::Ref<Framework::DynamicScrollView> memberScrollView;

    static int GetPointsIfExist(const std::string& userId); // 0 for who is not listed
    bool playerOutOfTable() const;

    void Created() override;
    void FrameStep() override; // asks as soon as there is a squad, and again when it is another one

protected:
    std::vector<Framework::DynamicScrollView*> lists() const override { return {memberScrollView.get()}; }
    bool canLoad() const override;
    float pause() const override { return 360; }
    Engine::Routine Load() override;

private:
    void AddPlayer();

    std::string askedFor_;                               // the squad
    static inline Engine::Ref<BestSquadUsers> instance_; // the first
};

} // namespace Olvex::Game
