// The picture and texts of a warcard.
#pragma once

#include <memory>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class UserData;
class WarcardEntity;

class WarcardInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Image> icon;        // needs a SoldierIconLoader to show whom the card calls
    Engine::Ref<Engine::Label> name;        // may be none
    Engine::Ref<Engine::Label> description; // if it is set, the large pictures are used, otherwise the small ones

    // Whose card it is, if not the player's: then it may call somebody else. To be set before SetData.
    std::shared_ptr<UserData> holder;

    WarcardEntity* entity() const;             // or none
    virtual void SetData(WarcardEntity* card); // none: shows a question mark

private:
    void ShowIcon(const std::shared_ptr<UserData>& figure);
    void ShowBackground();

    Engine::Ref<WarcardEntity> entity_;
};

} // namespace Olvex::Game
