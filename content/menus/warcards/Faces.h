// The ways in which the menu shows warcards: in a list, in a slot, and face down.
#pragma once

#include "content/menus/Screens.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Content::Menus {

// ---- Lists ----

// A list of cards with name and description, and below it the switches to filter them. At least 520 high.
void AddCardList(Game::WarcardsView& view, const Widgets::Spot& spot, bool withBuddies);
Game::WarcardItem& DressOfferedCard(Engine::Object& row); // one that can be taken, without a count; 220 wide
// The card of the player's own commander is in a separate row. It also shows the time until he can lend it again.
void AddFigureRow(Game::WarcardsView& view);
// A list that only shows the cards' pictures. 140 high.
void AddCardStrip(Game::WarcardsView& view, Engine::Object& parent, const Widgets::Spot& spot);

// ---- Slots ----

// Calls SlotSelect of the view.
template <class View>
class SlotButton : public Engine::Component {
public:
    Engine::Ref<View> view;
    int index = 0;

    void Click() { view->SlotSelect(index); }
};

Game::WarcardSlot& AddBareSlot(Engine::Object& parent, std::string name, const Widgets::Spot& spot, const char* icon);

// Adds the next slot of the view, as a button named "Slot 1" and so on. The icon is shown while the slot is empty.
template <class View>
Game::WarcardSlot& AddSlot(View& view, Engine::Object& parent, const Widgets::Spot& spot,
                           const char* icon = "Page/Warcards") {
    const int index = static_cast<int>(view.slots.size());
    Game::WarcardSlot& slot = AddBareSlot(parent, "Slot " + std::to_string(index + 1), spot, icon);
    auto& button = slot.object().Add<SlotButton<View>>();
    button.view = &view;
    button.index = index;
    slot.object().Need<Engine::Button>().clicked.Wire(&button, &SlotButton<View>::Click);
    view.slots.emplace_back(&slot);
    return slot;
}

// ---- Face down ----

constexpr Engine::Vector2 NewCardCell{228, 430};
Game::NewWarcard& DressNewCard(Engine::Object& cell);

} // namespace Olvex::Content::Menus
