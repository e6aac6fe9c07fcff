// The pictures of the tutorial on unit categories.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/database/army/UnitCategory.h"

namespace Olvex::Game {

class UnitEntity;

// Shows the units of a category, one after the other. Its object has an Image and a Fading.
class UnitCatImage : public Engine::Component {
public:
    UnitCategory type = UnitCategory::Shooter;

    void Change(float duration); // it fades out in so many seconds, and the next one in

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    void ShowUnit();

    std::vector<Engine::Ref<UnitEntity>> entities_;
    size_t index_ = 0;
    Framework::TimeWatch swap_;
};

// Changes its pictures in turn.
class UnitCatImageAnimation : public Engine::Component {
public:
    float interval = 3; // seconds
    float fadeTime = 1;
    std::vector<Engine::Ref<UnitCatImage>> images;

    void Started() override { watch_.Begin(interval / 2); }
    void FrameStep() override;

private:
    size_t next_ = 0;
    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
