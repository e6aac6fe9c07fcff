// Cards of units and weapons, warcards, and portraits.
#pragma once

#include "content/widgets/Basics.h"
#include "engine/canvas/controls/Button.h"
#include "game/database/army/UnitCategory.h"
#include "game/state/WarcardNames.h"

namespace Olvex::Content::Widgets {

struct ItemLook {
    Picture photograph;
    std::string title;
    Engine::Color color = Hue::Neutral;
    Picture kind; // the icon in its corner, or none
    int stars = 0;
};

// A photograph on a colour, above a dark foot with the name. It is a button.
class ItemCard : public Engine::Component {
public:
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Image> photograph;
    Engine::Ref<Engine::Label> title;

    void setChosen(bool on); // a cyan frame
    void setLocked(bool on); // grey, with a lock in place of the stars

private:
    friend ItemCard& AddItemCard(Engine::Object&, std::string, const Spot&, const ItemLook&);

    void Show();

    Engine::Color color_;
    bool chosen_ = false;
    bool locked_ = false;
    Engine::Ref<Engine::Image> back_;
    Engine::Ref<Engine::Image> frame_;
    Engine::Ref<Engine::Object> halo_;
    Engine::Ref<Engine::Object> stars_;
    Engine::Ref<Engine::Object> lock_;
};

ItemLook UnitLook(Game::UnitCategory category, const Picture& photograph, std::string title, int stars = 0);
ItemCard& AddItemCard(Engine::Object& parent, std::string name, const Spot& spot, const ItemLook& look);

// People are photographed from the chest up, so a photograph keeps to the foot of its place.
void StandOnFoot(Engine::Image& photograph);

// Of three by four, as large as fits.
Engine::Object& AddWarcard(Engine::Object& parent, const Spot& spot, const Picture& face, Game::WarcardType tier);

// Square. Gives the image that shows the photograph.
Engine::Image& AddPortrait(Engine::Object& parent, const Spot& spot, const Picture& photograph,
                           const Engine::Color& color = Hue::Plain);

} // namespace Olvex::Content::Widgets
