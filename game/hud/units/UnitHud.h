// A card in the bar of units, and the caption that appears beside the chosen card.
#pragma once

#include <optional>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/battle/flow/spawning/UnitCandidator.h"
#include "game/database/army/UnitCategory.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class ComponentAnimation;
class ImageFillTimer;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

class UnitSpawnerHud;
class UnitTypeIcon;

class SelectedUnitTypeHud : public Engine::Component {
public:
    Engine::Ref<Engine::Label> header;
    Engine::Ref<UnitTypeIcon> icon;
    Engine::Ref<Framework::ImageFillTimer> fillTimer; // uncovers the caption's background

    void Show(UnitCategory category);
    void Hide(); // covers it again; the object stays active
};

// A card for a group of units that the player can deploy. The chosen card deploys its units and slides aside, if its
// object has an InOutTransform.
class UnitHud : public Engine::Component {
public:
    using Animation = Engine::Ref<Framework::ComponentAnimation>; // must run from time 0 to 1

    static constexpr Engine::Color EnableColor{1, 1, 1, 1};
    static constexpr Engine::Color DisableColor{1, 1, 1, 0.35f};

    Engine::Ref<Engine::Image> iconBackground;
    Engine::Ref<Engine::Image> icon; // blinks if its object has a colour animation
    Engine::Ref<Engine::Object> selectedBorder;
    Engine::Ref<Engine::Label> xCount;
    std::vector<Engine::Ref<Engine::Object>> energyHeads; // as many are shown as the group costs energy
    Engine::Ref<UnitTypeIcon> unitType;
    Engine::Ref<Engine::Object> button;  // shown while the card can be chosen; must call Click
    Engine::Ref<Engine::Object> refusal; // shown instead of the button while there is too little energy
    Engine::Ref<Framework::ImageFillTimer> spawnTimer;
    Engine::Ref<SelectedUnitTypeHud> selectedUnitType;

    Animation iconInOut; // the end of these three animations hides their part
    Animation energyInOut;
    Animation unitTypeOut;
    Animation spawnTimeIn; // must be on the object that holds the timer

    void Join(UnitSpawnerHud& bar, int index); // makes this the bar's card number `index`, hidden until SetData
    void SetData(const UnitCandidate& candidate);
    void UpdateSelectibility(bool isSelectable); // no effect once the offer is over
    void SetBlink(bool on);                      // marks the card that will be chosen automatically
    void Select(bool chosen);
    void ResetAll();

    void Click();

private:
    Engine::Routine ShowSpawning(UnitCandidate group);
    void ShowEnergy(int points);
    void ShowButton(std::optional<bool> isSelectable); // none: the card is no longer on offer, so both are hidden
    void Paint(const Engine::Color& color);

    Engine::Ref<UnitSpawnerHud> spawnerHud_;
    int index_ = 0;
    std::optional<UnitCandidate> candidate_; // none when the offer is over
    Engine::Ref<Framework::InOutTransform> inOut_;
    Animation blinkAnimation_;
};

} // namespace Olvex::Game
