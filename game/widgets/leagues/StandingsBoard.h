// The base of boards that list a league table.
#pragma once

#include "game/widgets/leagues/PlayerLeague.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class IPlayerBoard {
public:
    virtual void FindPlayer() = 0; // scrolls to the player's row and highlights it

protected:
    ~IPlayerBoard() = default;
};

// Needs a LeagueListener for its table on the same object. While the table loads, the waiting sign is shown instead of
// the rows. An open board that is only read keeps them, and its place.
class StandingsBoard : public LeagueContent, public IPlayerBoard {
public:
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Framework::DynamicScrollView> scrollView;

    void UpdateContent() override;
    void Clear();
    void FindPlayer() override;

    void Created() override;
    void Enabled() override; // loads a missing or old table
    void LateStep() override;

protected:
    bool isFilled() const { return isFilled_; }

    virtual LeagueLoaderBase* loader() const = 0; // or none
    virtual std::vector<Framework::DynamicScrollView*> lists() const;
    virtual bool Fill() = 0; // fills the empty lists; false if there is no data yet
    virtual void FillRow(Engine::Object& row, const Framework::RowData& data) = 0;
    virtual bool IsOwn(const Framework::RowData& data) const = 0; // whether this is the player's row
    virtual bool findsPlayer() const { return true; }             // a board to read, which opens at the player's row

private:
    void OnRowMade(Engine::Object& row, int, const Framework::RowData& data) { FillRow(row, data); }
    void OnOnlineStateUpdated();

    bool isFilled_ = false;
    bool isOpening_ = false; // until the player has its rows before him
};

} // namespace Olvex::Game
