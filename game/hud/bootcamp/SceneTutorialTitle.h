// The line that names the task of a lesson.
#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Label;
class SoundClip;
} // namespace Engine

namespace Olvex::Game {

class SceneTutorialTitleCheckbox : public Engine::Component {
public:
    Engine::Ref<Engine::Object> check;

    bool isChecked() const;
    void setIsChecked(bool checked);
};

// Needs a Fading and a SoundSource on the same object.
class SceneTutorialTitle : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<SceneTutorialTitleCheckbox> box1;
    Engine::Ref<SceneTutorialTitleCheckbox> box2;
    Engine::Ref<Engine::SoundClip> checkSound;

    void Show(std::string_view task, int boxes); // with up to two unticked check boxes
    void SetChecked(int count);
    void Hide() { hide_ = true; } // one second after the last change

    void FrameStep() override;

private:
    void Tick(int count);

    bool hide_ = false;
    Framework::TimeWatch hideDelayWatch_;
    Framework::TimeWatch deactiveWatch_;
};

} // namespace Olvex::Game
