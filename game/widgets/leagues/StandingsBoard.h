// A list on a screen that shows a table of standings.
#pragma once

#include "game/widgets/leagues/PlayerLeague.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class IPlayerBoard {
public:
    virtual void FindPlayer() = 0; // scrolls to the player's row, and points at it

protected:
    ~IPlayerBoard() = default;
};

// It stands beside a LeagueListener of its table. While that loads the list is empty and the spinner turns; after a
// failure so it stays until the board is switched on again.
class StandingsBoard : public LeagueContent, public IPlayerBoard {
public:
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Framework::DynamicScrollView> scrollView;

    void UpdateContent() override;
    void Clear();
    void FindPlayer() override;

    void Created() override;
    void Enabled() override; // asks for a table that is missing or old
    void FrameStep() override;

protected:
    virtual LeagueLoaderBase* loader() const = 0; // or none
    virtual std::vector<Framework::DynamicScrollView*> lists() const;
    virtual bool Fill() = 0; // the lists, which are empty; false: there is nothing to show yet
    virtual void FillRow(Engine::Object& row, const Framework::RowData& data) = 0;
    virtual bool IsOwn(const Framework::RowData& data) const = 0; // the player's row
    virtual bool findsPlayer() const { return true; }             // whenever it has been filled

private:
    void OnRowMade(Engine::Object& row, int, const Framework::RowData& data) { FillRow(row, data); }
    void OnOnlineStateUpdated();
    void OnLanguageChanged();

    bool isFilled_ = false;
};

} // namespace Olvex::Game
