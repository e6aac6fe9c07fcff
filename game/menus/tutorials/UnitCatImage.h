// The pictures of the tutorial about unit categories.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/database/army/UnitCategory.h"

namespace Olvex::Game {

class UnitEntity;

// Shows the units of a category in turn. Needs an Image and a Fading on the same object.
class UnitCatImage : public Engine::Component {
public:
    UnitCategory type = UnitCategory::Shooter;

    void Change(float duration); // fades to the next unit; `duration`: seconds for each half of the fade

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    void ShowUnit();

    std::vector<Engine::Ref<UnitEntity>> entities_;
    size_t index_ = 0;
    Framework::TimeWatch swap_;
};

// Changes the images in turn.
class UnitCatImageAnimation : public Engine::Component {
public:
    float interval = 3; // seconds between two changes
    float fadeTime = 1;
    std::vector<Engine::Ref<UnitCatImage>> images;

    void Started() override { watch_.Begin(interval / 2); }
    void FrameStep() override;

private:
    size_t next_ = 0;
    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
