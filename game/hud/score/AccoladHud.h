// The accolades that the player earns, as he earns them.
#pragma once

#include <array>
#include <cstdint>

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class InOutTransform;
}

namespace Olvex::Game {

class AccoladIcon;
enum class AccoladParameter : int32_t;

class AccoladView : public Engine::Component {
public:
    Engine::Ref<AccoladIcon> icon;
    Engine::Ref<Engine::Label> name;
    Engine::Ref<Engine::Label> value;
    Engine::Ref<Engine::Object> repeats;          // shown from the second of its kind on
    Engine::Ref<Engine::Label> count;             // on that
    Engine::Ref<Framework::InOutTransform> panel; // it has to hide itself

    void SetParameter(AccoladParameter accolade); // and it slides in
    void Repeat();                                // one more of the same, with their sum
    bool Shows(AccoladParameter accolade) const;
    bool isVisible() const;

private:
    void ShowSum();

    AccoladParameter accolade_{};
    int count_ = 0;
};

// Its object lays the views out. Equal accolades share one. While all are in use, others go unseen.
class AccoladHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // a template with an AccoladView

    void Started() override;

private:
    void OnAccolade(bool player, AccoladParameter accolade);
    void OnBattleEnded() { battleEnded_ = true; }
    AccoladView* TakeView(); // or none

    std::array<Engine::Ref<AccoladView>, 9> views_; // each is made when it is first needed
    bool battleEnded_ = false;
};

} // namespace Olvex::Game
