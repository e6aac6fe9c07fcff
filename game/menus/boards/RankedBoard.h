// The base of the boards whose order comes from the web service, each with a request of its own.
#pragma once

#include <string>
#include <vector>

#include "framework/core/SafeTimeWatch.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/widgets/leagues/StandingsBoard.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

// Shows one of the records declared in LeaderBoards.h.
class RankedRow : public PlayerRow {
public:
    std::vector<Engine::Ref<Engine::Object>> placeMedals; // for the first places; at most one is shown

    virtual void SetData(const Framework::RowData& data) = 0;

protected:
    void ShowOrder(int order); // 0 is the first place
};

// Requests its tables whenever its object is activated and when the player comes back, but not too often. The old rows
// stay until the answer arrives. If the request fails, an open board repeats it.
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
    virtual float pause() const = 0;    // seconds between two requests
    virtual Engine::Routine Load() = 0; // sends the request and fills the lists
    virtual void OnLanguageChanged();
    void ReloadAfter(float seconds) { pause_.Begin(seconds); } // the earliest time for the next request

    static int IndexOf(const Framework::DynamicScrollView& list, const std::string& userId); // -1 if he is not listed
    template <class Record>
    void Refill(Framework::DynamicScrollView& list, const std::vector<Record>& table) {
        isAnswered_ = true;
        list.Clear();
        for (const Record& row : table) list.Add(std::make_shared<Record>(row));
    }

private:
    Engine::Routine Refresh();
    void LookAgain();
    void OnRowMade(Engine::Object& row, int, const Framework::RowData& data);
    void AskWhoIsOnline() const; // for the players of the first list
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);

    Framework::SafeTimeWatch pause_;
    bool isBusy_ = false;
    bool isAnswered_ = false; // the last request was
};

} // namespace Olvex::Game
