// The box that the loot box page opens, and what tells the player when he gets his next one.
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
    Engine::Ref<Engine::Object> cube; // its TransformAnimation lets it rise
    Engine::Ref<Engine::SoundClip> upSound, openSound;

    float upDuration() const; // seconds

    void ReUp(); // it comes anew, closed
    void Open();
};

// "2/4 battles to the next loot box", and a mark for each of them.
class LootBoxState : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> text; // may be none
    std::vector<Engine::Ref<Engine::Image>> parts;

    static int battlesFought(); // since the last free box
    static int battlesLeft();

private:
    void Follow() override;
};

// On a label: how many battles are left.
class NextLootBoxText : public Framework::FollowsLanguage {
    void Follow() override;
};

} // namespace Olvex::Game
