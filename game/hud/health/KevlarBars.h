// The bars of the kevlar, shown only while the actor has some.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
}
namespace Olvex::Framework {
class Health;
}

namespace Olvex::Game {

// Kevlar has no maximum. A full bar stands for the most that the actor has had since he last had none.
class KevlarBar : public Engine::Component {
public:
    Engine::Ref<Engine::Object> panel; // must not be the component's own object
    Engine::Ref<Engine::Image> fill;

    void Created() override { Show(0); }
    void FrameStep() override;

protected:
    virtual Framework::Health* health() const = 0; // or none

private:
    void Show(float kevlar);

    float maxKevlar_ = 0;
};

class PlayerKevlarBar : public KevlarBar {
    Framework::Health* health() const override;
};

class OpponentKevlarBar : public KevlarBar {
    Framework::Health* health() const override;
};

class UnitKevlarBar : public KevlarBar {
public:
    void SetHealth(Framework::Health& health);

private:
    Framework::Health* health() const override;

    Engine::Ref<Framework::Health> health_;
};

} // namespace Olvex::Game
