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
    Engine::Ref<Framework::InOutTransform> panel; // it has to hide itself

    void SetParameter(AccoladParameter accolade) const; // and it slides in
    bool isVisible() const;
};

// Its object lays the views out. While all of them are in use, further accolades go unseen.
class AccoladHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // a template with an AccoladView

    void Started() override;

private:
    void OnAccolad(bool player, AccoladParameter accolade);
    void OnBattleEnded() { battleEnded_ = true; }
    AccoladView* TakeView(); // or none

    std::array<Engine::Ref<AccoladView>, 9> views_; // each is made when it is first needed
    bool battleEnded_ = false;
};

} // namespace Olvex::Game
