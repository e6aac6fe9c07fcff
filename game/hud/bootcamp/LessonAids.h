// Small helpers of the lessons' panels and hands.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/ui/tutorial/TutorialPage.h"

namespace Olvex::Framework {
class Fading;
}
namespace Olvex::Framework::Modules {
class ScreenQualityCamera;
}

namespace Olvex::Game {

class Actor;
class CoverSelectPlayerInput;

// The panel of a tutorial page that fades before it goes.
class InfoPanel : public Framework::TutorialInfoPanel {
public:
    Engine::Ref<Framework::Fading> fading; // that of its own object, unless another one is set

    void Show() override;
    void Hide() override;

    void Created() override;
    void FrameStep() override;

private:
    Framework::TimeWatch disableWatch_;
};

// Lays a hand on an enemy: its fingertip is on its left edge, three fifths up.
class PlaceHandOnTarget : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasRect> targetUI; // in a parent that fills the screen
    Engine::Ref<Framework::Modules::ScreenQualityCamera> qualityCamera;

    void Place(); // on the same one each time, as long as he lives

private:
    Engine::Ref<Actor> enemy_;
};

// Lets a hand open and close the cover wheel. With smart cover there is none.
class ChangeCoverTutorial : public Engine::Component {
public:
    Engine::Ref<CoverSelectPlayerInput> coverSelect;

    void OpenCovers();
    void CloseCovers();
};

} // namespace Olvex::Game
