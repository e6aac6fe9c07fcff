// The base of all rows that show a player in a list.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class OnlineState;
class RankIcon;
class SoldierIconLoader;
class UserData;

// Derived classes add what their list is about.
class PlayerRow : public Engine::Component {
public:
    Engine::Ref<Engine::Label> name;

    // ---- Each may be none ----

    Engine::Ref<SoldierIconLoader> icon;
    Engine::Ref<RankIcon> rankIcon;
    Engine::Ref<Engine::Label> position; // his place in the list
    Engine::Ref<Engine::Label> rank, power;
    Engine::Ref<OnlineState> online;
    Engine::Ref<Engine::Object> playerBorder; // shown if the row is for the player himself

    const std::shared_ptr<UserData>& user() const { return user_; } // none before it is set
    void SetUser(std::shared_ptr<UserData> user);
    // Sets a player from the service's data. For the player's own id his own record is used. Returns false if the data
    // can't be read; the row is then blank, with an empty record.
    bool SetUser(const std::string& userId, std::span<const uint8_t> data, bool isOnline);
    void ShowPlace(int place, int lastPlace); // counts from 1; places after lastPlace are shown as "+100"

    void UpdateOnlineState(); // shows the state that the record has
    void setOnline(bool online);

    virtual void Click(); // opens the dialog about this player
    void ShowPop();       // makes the menu highlight the row

private:
    std::shared_ptr<UserData> user_;
};

// Scrolls a list to an item and highlights its PlayerRow, which may be created only by the scrolling.
Engine::Routine PointAtRow(Engine::Ref<Framework::DynamicScrollView> list, Framework::RowData item);

} // namespace Olvex::Game
