// One step of a tutorial, and the panel for its texts.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/ui/RectTransformData.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Olvex::Framework {

class TutorialInfoPanel : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Label>> texts;

    virtual void Show();
    virtual void Hide();

    void SetText(std::span<const std::string> lines); // clears the remaining labels
    void SetText(int index, std::string_view text, bool wordWrap);
    void Clear() { SetText({}); }
};

// Ends when the target button is pressed. Without a button, ends at a touch in the spotlight, or else after the reading
// time.
class TutorialPage : public Engine::Component {
public:
    struct TextInfo {
        std::string textKey;
        int dictionaryIndex = 0;
        bool wordWrap = false;
    };

    Engine::Ref<Engine::Button> targetButton;
    Engine::Ref<Engine::CanvasRect> targetMask; // shown in the spotlight; none: the screen isn't darkened
    bool hideOnTarget = true;                   // wait for a touch in the spotlight
    float maskAlpha = 0.5f;

    // Reading time in seconds: after minDuration a key or touch ends the step; after maxDuration it ends by itself.
    float minDuration = 0.1f;
    float maxDuration = 5;

    Engine::Ref<TutorialInfoPanel> info; // may be none
    RectTransformData infoTD;            // the panel's layout in this step
    std::vector<TextInfo> texts;         // for the panel's labels, in their order

    bool waitsForTouch() const { return !targetButton && hideOnTarget && targetMask; }

    virtual void OnShow();
    virtual void OnHide();

    void ValuesEdited() override;
};

} // namespace Olvex::Framework
