// A player in a list: what all such rows show, and what they do.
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

// A list's row derives from it, and adds what that list is about.
class PlayerRow : public Engine::Component {
public:
    Engine::Ref<Engine::Label> name;

    // ---- Each may be none ----

    Engine::Ref<SoldierIconLoader> icon;
    Engine::Ref<RankIcon> rankIcon;
    Engine::Ref<Engine::Label> position; // his place, which the list knows
    Engine::Ref<Engine::Label> rank, power;
    Engine::Ref<OnlineState> online;
    Engine::Ref<Engine::Object> playerBorder; // shown in the player's own row

    const std::shared_ptr<UserData>& user() const { return user_; } // none before it is set
    void SetUser(std::shared_ptr<UserData> user);
    // One whom the service names. His own id means the player's own record. With data that can't be read the row stays
    // blank, and gets an empty record: false.
    bool SetUser(const std::string& userId, std::span<const uint8_t> data, bool isOnline);
    void ShowPlace(int place, int lastPlace); // from 1; behind the last it is "+100"

    void UpdateOnlineState(); // from the record
    void setOnline(bool online);

    virtual void Click(); // shows all about him
    void ShowPop();       // has the menu point at the row

    void Destroyed() override;

private:
    std::shared_ptr<UserData> user_;
    bool isOwnCopy_ = false; // the record was made for this row: its portraits go with it
};

// Scrolls a list to an item and has the menu point at its PlayerRow, which may only come into being by that.
Engine::Routine PointAtRow(Engine::Ref<Framework::DynamicScrollView> list, Framework::RowData item);

} // namespace Olvex::Game
