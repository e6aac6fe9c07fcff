// Boards of players whom the service ranks itself, each with a call of its own.
#pragma once

#include <string>
#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/widgets/leagues/StandingsBoard.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

// It shows one of the records of LeaderBoards.h.
class RankedRow : public PlayerRow {
public:
    std::vector<Engine::Ref<Engine::Object>> placeMedals; // of the first places; one is seen at most

    virtual void SetData(const Framework::RowData& data) = 0;

protected:
    void ShowOrder(int order); // from 0
};

// Whenever it is switched on it asks for its tables, but not again too soon. What is listed stays until the answer is
// there, and through a failure.
class RankedBoard : public Engine::Component, public IPlayerBoard {
public:
    Engine::Ref<Engine::Object> loading;

    void Reload();
    void FindPlayer() override;

    void Created() override;
    void Enabled() override;

protected:
    virtual std::vector<Framework::DynamicScrollView*> lists() const = 0;
    virtual size_t shownList() const { return 0; }
    virtual bool canLoad() const { return true; }
    virtual float pause() const = 0;    // seconds between two loads
    virtual Engine::Routine Load() = 0; // asks, and fills the lists
    virtual void OnLanguageChanged();
    void ReloadAfter(float seconds) { pause_.Begin(seconds); } // at the earliest

    static int IndexOf(const Framework::DynamicScrollView& list, const std::string& userId); // or -1
    template <class Record>
    static void Refill(Framework::DynamicScrollView& list, const std::vector<Record>& table) {
        list.Clear();
        for (const Record& row : table) list.Add(std::make_shared<Record>(row));
    }

private:
    Engine::Routine Refresh();
    void OnRowMade(Engine::Object& row, int, const Framework::RowData& data);
    void AskWhoIsOnline() const; // of the first list
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);

    Framework::TimeWatch pause_;
    bool isBusy_ = false;
};

} // namespace Olvex::Game
