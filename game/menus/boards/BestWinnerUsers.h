// The longest win streaks: of the season, the absolute ones, and those of all times.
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
    Engine::Ref<Framework::TabPanel> tab; // with these three
    Engine::Ref<Framework::DynamicScrollView> memberScrollView, absoluteScrollView, allTimeScrollView;
    Engine::Ref<TimerText> timer; // to the season's end

    static void Invalidate();                                   // a battle has changed them
    static int GetWinStreaksIfExist(const std::string& userId); // of the season; 0 for who is not listed

    void Created() override;

protected:
    std::vector<Framework::DynamicScrollView*> lists() const override;
    size_t shownList() const override;
    float pause() const override { return 20; }
    Engine::Routine Load() override;
    void OnLanguageChanged() override;

private:
    static inline Engine::Ref<BestWinnerUsers> instance_; // the first
};

} // namespace Olvex::Game
