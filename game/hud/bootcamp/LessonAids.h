// Small components for the panels and the pointing hands of the lessons.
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

// The info panel of a tutorial page. It fades out before it is deactivated.
class InfoPanel : public Framework::TutorialInfoPanel {
public:
    Engine::Ref<Framework::Fading> fading; // by default the one on the same object

    void Show() override;
    void Hide() override;

    void Created() override;
    void FrameStep() override;

private:
    Framework::TimeWatch disableWatch_;
};

// Lays a pointing hand on an enemy, and knows where the player has to turn to see him. In the hand's picture the
// fingertip is at the left edge, three fifths up.
class PlaceHandOnTarget : public Engine::Component {
public:
    enum class Way : uint8_t { Left, Right, Up, Down };
    // Out of reach: in view, but so near the edge that no tap picks him. Hidden: in reach, but behind his cover.
    enum class Sight : uint8_t { OutOfView, OutOfReach, Hidden, Seen };

    Engine::Ref<Engine::CanvasRect> targetUI; // the hand; its parent has to fill the screen
    Engine::Ref<Framework::Modules::ScreenQualityCamera> qualityCamera;

    void Place(); // keeps to the same enemy as long as he lives

    // As of the last call of Place.
    Way way() const { return way_; }
    Sight sight() const { return sight_; }

private:
    void PointAt(const Engine::Vector3& point);

    Engine::Ref<Actor> enemy_;
    Way way_ = Way::Right;
    Sight sight_ = Sight::OutOfView;
};

// Lets an animated hand open and close the wheel of covers. With smart cover there is no wheel, and nothing happens.
class ChangeCoverTutorial : public Engine::Component {
public:
    Engine::Ref<CoverSelectPlayerInput> coverSelect;

    void OpenCovers();
    void CloseCovers();
};

} // namespace Olvex::Game
