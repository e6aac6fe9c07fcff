// The tab of the result page that compares the accolades of both sides.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/battle/flow/results/AccoladParameter.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class ImageFillLinearValue;
class LinearText;
} // namespace Olvex::Framework

namespace Olvex::Game {

class AccoladIcon;
class AccoladsState;
class SoldierIconLoader;

// Needs a SequenceActive on the same object, which shows the portraits, the sum and the accolades one after the other.
class AccoladsTab : public Engine::Component {
public:
    Engine::Ref<Engine::Object> characterInfo; // the parent of the portraits
    Engine::Ref<SoldierIconLoader> playerIcon, enemyIcon;
    Engine::Ref<Engine::Object> items;  // the parent of the accolades' rows
    Engine::Ref<Engine::Object> prefab; // a template with an AccoladResultItem

    void Started() override;

private:
    Engine::Object& MakeItem(AccoladParameter accolade) const;
};

class AccoladResultItem : public Engine::Component {
public:
    AccoladParameter parameter{};
    Engine::Ref<AccoladIcon> icon;
    Engine::Ref<Engine::Label> title;

    Engine::Ref<Framework::LinearText> playerXValue, opponentXValue; // how often the accolade was earned
    Engine::Ref<Framework::LinearText> playerValue, opponentValue;   // the points for it
    // The player's share of the points; the white bar moves first.
    Engine::Ref<Framework::ImageFillLinearValue> whiteBar, blueBar;
    Engine::Ref<Engine::Object> playerBest, opponentBest;

    void Enabled() override;

private:
    Engine::Routine Play();
    void Reset() const;
    int CountOf(const AccoladsState& side) const;
    int PointsOf(const AccoladsState& side) const;

    bool isComplete_ = false; // false: if the player leaves the tab, the counting begins again
};

} // namespace Olvex::Game
