// The board of the longest winning streaks: the season's continuous ones, which a defeat shortens, the season's
// absolute ones, which it ends, and the best of all time.
#pragma once

#include "game/menus/boards/RankedBoard.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class TimerText;

class BestWinnerUserItem : public RankedRow {
public:
    Engine::Ref<Engine::Label> winStreaks;

    void SetData(const Framework::RowData& data) override;
};

class AllTimeWinnerUserItem : public RankedRow {
public:
    Engine::Ref<Engine::Label> winStreaks, absStreaks, medals;

    void SetData(const Framework::RowData& data) override;
};

class BestWinnerUsers : public RankedBoard {
public:
    Engine::Ref<Framework::TabPanel> tab; // with a tab for each of the three lists
    Engine::Ref<Framework::DynamicScrollView> memberScrollView, absoluteScrollView, allTimeScrollView;
    Engine::Ref<TimerText> timer; // counts down to the end of the season

    static void Invalidate(); // call it after a battle: the board reloads when it is opened next
    static int GetWinStreaksIfExist(const std::string& userId); // in this season; 0 for players who are not listed

    void Created() override;
    void FrameStep() override;

protected:
    std::vector<Framework::DynamicScrollView*> lists() const override;
    size_t shownList() const override;
    float pause() const override { return 20; }
    Engine::Routine Load() override;
    void OnLanguageChanged() override;

private:
    static inline Engine::Ref<BestWinnerUsers> instance_; // the one created first
};

} // namespace Olvex::Game
