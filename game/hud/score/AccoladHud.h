// Shows the accolades that the player earns.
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
    Engine::Ref<Engine::Object> repeats;          // shown from the second accolade of the same kind on
    Engine::Ref<Engine::Label> count;             // how often it was earned
    Engine::Ref<Framework::InOutTransform> panel; // must deactivate itself after a while

    void SetParameter(AccoladParameter accolade); // shows a new accolade and slides in
    void Repeat();                                // counts one more of the same kind and shows their sum
    bool Shows(AccoladParameter accolade) const;
    bool isVisible() const;

private:
    void ShowSum();

    AccoladParameter accolade_{};
    int count_ = 0;
};

// Shows accolades in up to nine views; equal ones share a view. While all views are in use, further accolades are not
// shown. Its object has to arrange the views.
class AccoladHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // a template with an AccoladView

    void Started() override;

private:
    void OnAccolade(bool player, AccoladParameter accolade);
    void OnBattleEnded() { battleEnded_ = true; }
    AccoladView* TakeView(); // or none

    std::array<Engine::Ref<AccoladView>, 9> views_; // created on demand
    bool battleEnded_ = false;
};

} // namespace Olvex::Game
