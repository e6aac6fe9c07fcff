// Cards for units, weapons and warcards, and portraits.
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
    Picture kind; // shown in the corner; may be missing
    int stars = 0;
};

// A photograph on a coloured background, above a dark strip with the name. The card is a button.
class ItemCard : public Engine::Component {
public:
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Image> photograph;
    Engine::Ref<Engine::Label> title;

    void setChosen(bool on); // adds a cyan frame
    void setLocked(bool on); // makes it grey, with a lock instead of the stars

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

// Aligns a photograph with the lower edge of its place, since people are only shown from the chest up.
void StandOnFoot(Engine::Image& photograph);

// The card has a shape of three by four, and is as large as its spot allows.
Engine::Object& AddWarcard(Engine::Object& parent, const Spot& spot, const Picture& face, Game::WarcardType tier);

// A square portrait. Returns the image with the photograph.
Engine::Image& AddPortrait(Engine::Object& parent, const Spot& spot, const Picture& photograph,
                           const Engine::Color& color = Hue::Plain);

} // namespace Olvex::Content::Widgets
