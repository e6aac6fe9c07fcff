// The 3D model of a loot box, and texts that tell when the player gets the next one.
#pragma once

#include "framework/core/battle/AnimatorManager.h"
#include "framework/ui/localized/FollowsLanguage.h"

namespace Engine {
class Image;
class Label;
class SoundClip;
} // namespace Engine

namespace Olvex::Game {

class LootBoxAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::BooleanParameter> isOpen;

    void Open() { isOpen->setValue(true); }
    void Close() { isOpen->setValue(false); }

protected:
    void CreateParameters() override { isOpen = &CreateBooleanParameter("IsOpen"); }
};

class LootBox : public Engine::Component {
public:
    Engine::Ref<Engine::Object> cube; // needs a TransformAnimation that lets the box rise
    Engine::Ref<Engine::SoundClip> upSound, openSound;

    float upDuration() const; // the length of that animation, in seconds

    void ReUp(); // closes the box and lets it rise again
    void Open();
};

// Shows a text such as "2/4 battles to the next loot box", and a mark for each battle.
class LootBoxState : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> text; // may be none
    std::vector<Engine::Ref<Engine::Image>> parts;

    static int battlesFought(); // since the last free box
    static int battlesLeft();

private:
    void Follow() override;
};

// Shows in its object's label how many battles are left.
class NextLootBoxText : public Framework::FollowsLanguage {
    void Follow() override;
};

} // namespace Olvex::Game
