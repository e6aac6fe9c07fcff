// The range's on-screen stick and fire button, its gestures and its keys.
#pragma once

#include "content/showroom/range/Hud.h"
#include "framework/gameplay/input/Move.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/gameplay/input/controls/JoyElementResizer.h"
#include "framework/gameplay/input/controls/JoyStick.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"
#include "framework/gameplay/input/gestures/HoldGestureDetector.h"
#include "framework/gameplay/input/gestures/RotationGestureDetector.h"
#include "framework/gameplay/input/gestures/ScaleGestureDetector.h"
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"
#include "framework/gameplay/input/gestures/TapGestureDetector.h"

namespace Olvex::Content::Range {

// One finger is enough for everything but pinching and twisting: the finger that holds the fire button also aims. The
// stick, the fire button and the gestures are off during the cut-scene and while the layout editor is on.
class Controls : public Engine::Component {
public:
    static Controls& Make(Shooter& shooter, Cameras& cameras, Hud& hud);

    void Started() override;
    void FrameStep() override;

private:
    using Detector = Framework::IO::GestureDetector;
    using Detectors = std::vector<std::shared_ptr<Detector>>;

    void AddGestures();
    void AddKeys();
    void PlaceGestures(bool working);
    void ShowControls() const;

    void HandleDrag(Detector&, const Framework::IO::DragGestureEventArgs& args);
    void HandleTap(Detector&, const Framework::IO::TapGestureEventArgs& args);
    void HandleDoubleTap(Detector&, const Framework::IO::TapGestureEventArgs&) { cameras_->ToggleSights(); }
    void HandleHold(Detector&, const Framework::IO::HoldGestureEventArgs& args);
    void HandleSecondFinger(Detector&, const Framework::IO::GestureEventArgs&);
    void HandlePinch(Detector&, const Framework::IO::ScaleGestureEventArgs& args);
    void HandleTurn(Detector&, const Framework::IO::RotationGestureEventArgs& args);
    void HandleSwipe(Detector&, const Framework::IO::SwipeGestureEventArgs& args);
    void HandleCardTap(Detector&, const Framework::IO::TapGestureEventArgs&) { shooter_->ChangeSlot(); }
    void HandleFireKey(Framework::IO::Move&) { firesByKey_ = true; }
    void HandleReloadKey(Framework::IO::Move&) { shooter_->gun()->RequestReload(); }
    void HandleDashKeys(Framework::IO::Move&);

    Engine::Ref<Shooter> shooter_;
    Engine::Ref<Cameras> cameras_;
    Engine::Ref<Hud> hud_;
    Engine::Ref<Framework::IO::JoyStick> stick_;
    Engine::Ref<Engine::Image> knob_;
    Engine::Ref<Framework::IO::JoyButton> fire_;
    Engine::Ref<Framework::IO::JoyElementResizer> editor_;

    Engine::Transient<Detectors> oneFinger_; // on the scene, not on a control
    Engine::Transient<Detectors> twoFingers_;
    Engine::Transient<Detectors> onCard_;
    float pinch_ = 1; // the scale as last reported
    bool firesByKey_ = false;
};

} // namespace Olvex::Content::Range
