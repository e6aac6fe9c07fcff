// The face of a warcard.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class WarcardEntity;

class WarcardInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Image> icon;        // with a SoldierIconLoader, it can show a buddy
    Engine::Ref<Engine::Label> name;        // may be none
    Engine::Ref<Engine::Label> description; // with one it is a large card, else a small one

    WarcardEntity* entity() const;             // or none
    virtual void SetData(WarcardEntity* card); // none shows a question mark

private:
    void ShowIcon();
    void ShowBackground();

    Engine::Ref<WarcardEntity> entity_;
};

} // namespace Olvex::Game
