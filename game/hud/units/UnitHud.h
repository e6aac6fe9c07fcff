// A card of the bar of units, and the caption beside the one that was chosen.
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
    Engine::Ref<Framework::ImageFillTimer> fillTimer; // unrolls what the caption stands on

    void Show(UnitCategory category);
    void Hide(); // rolls it up; the object stays active
};

// The chosen one moves aside, by the InOutTransform on its object if there is one, and has its units brought.
class UnitHud : public Engine::Component {
public:
    using Animation = Engine::Ref<Framework::ComponentAnimation>; // over the times 0 to 1

    static constexpr Engine::Color EnableColor{1, 1, 1, 1};
    static constexpr Engine::Color DisableColor{1, 1, 1, 0.35f};

    Engine::Ref<Engine::Image> iconBackground;
    Engine::Ref<Engine::Image> icon; // an animation of colour on its object is the blink
    Engine::Ref<Engine::Object> selectedBorder;
    Engine::Ref<Engine::Label> xCount;
    std::vector<Engine::Ref<Engine::Object>> energyHeads; // one is shown for each point that the group costs
    Engine::Ref<UnitTypeIcon> unitType;
    Engine::Ref<Engine::Object> button;  // shown while it can be chosen; it calls Click
    Engine::Ref<Engine::Object> refusal; // in its place while the group is too dear
    Engine::Ref<Framework::ImageFillTimer> spawnTimer;
    Engine::Ref<SelectedUnitTypeHud> selectedUnitType;

    Animation iconInOut; // these three are out at their ends
    Animation energyInOut;
    Animation unitTypeOut;
    Animation spawnTimeIn; // its object holds the timer

    void Join(UnitSpawnerHud& bar, int index); // as the card of that candidate; it is put away until it gets one
    void SetData(const UnitCandidate& candidate);
    void UpdateSelectibility(bool isSelectable); // only until the choice
    void SetBlink(bool on);                      // chance is going to choose this one
    void Select(bool chosen);
    void ResetAll();

    void Click();

private:
    Engine::Routine ShowSpawning(UnitCandidate group);
    void ShowEnergy(int points);
    void ShowButton(std::optional<bool> isSelectable); // none: it is no longer on offer
    void Paint(const Engine::Color& color);

    Engine::Ref<UnitSpawnerHud> spawnerHud_;
    int index_ = 0;
    std::optional<UnitCandidate> candidate_; // while it is on offer
    Engine::Ref<Framework::InOutTransform> inOut_;
    Animation blinkAnimation_;
};

} // namespace Olvex::Game
