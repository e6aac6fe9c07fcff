// Lets the player move and resize the touch controls.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/developer/DeveloperStyle.h"
#include "engine/math/Rect.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::IO {

class DragGestureDetector;
class GestureDetector;
class JoyElement;
class ScaleGestureDetector;
class TapGestureDetector;
struct DragGestureEventArgs;
struct GestureEventArgs;
struct ScaleGestureEventArgs;
struct TapGestureEventArgs;

// While this is enabled, the controls don't work: a tap selects one, a drag moves it, a pinch resizes it around its
// centre. The result isn't saved. Dragging uses pixels, so the canvas must not be scaled. Resizing changes anchors, so
// controls on a canvas need anchors that span an area.
class JoyElementResizer : public DynamicBehaviour {
public:
    std::vector<Engine::Ref<JoyElement>> elements; // if a tap hits two, the first one is selected
    Engine::DeveloperStyle borderStyle{.normal = {.back = {1, 0.8f, 0.2f, 0.35f}}}; // of the box over the selected one

    JoyElement* selectedElement() const { return selected_.get(); } // or none
    void setSelectedElement(JoyElement* element);

    void Enabled() override;
    void DeveloperStep() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void CreateGustures();
    void SetEditing(bool editing);

    void HandleTap(GestureDetector& sender, const TapGestureEventArgs& args);
    void HandleDrag(GestureDetector& sender, const DragGestureEventArgs& args);
    void HandleScaleStart(GestureDetector& sender, const GestureEventArgs& args);
    void HandleScale(GestureDetector& sender, const ScaleGestureEventArgs& args);

    struct Detectors { // either all exist or none
        std::shared_ptr<ScaleGestureDetector> scale;
        std::shared_ptr<DragGestureDetector> drag;
        std::shared_ptr<TapGestureDetector> tap;
    };
    Engine::Transient<Detectors> detectors_;
    Engine::Ref<JoyElement> selected_;

    // The state at the beginning of a pinch.
    Engine::Ref<JoyElement> scaled_;
    Engine::Rect startPosition_;
    Engine::Rect startAnchors_;
};

} // namespace Olvex::Framework::IO
