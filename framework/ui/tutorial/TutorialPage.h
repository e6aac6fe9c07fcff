// One step of a tutorial, and the panel that shows its texts.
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

    void SetText(std::span<const std::string> lines); // labels that are left over are emptied
    void SetText(int index, std::string_view text, bool wordWrap);
    void Clear() { SetText({}); }
};

// It ends with a press of its button; without one, with a touch in the spotlight; failing that, when it has been read.
class TutorialPage : public Engine::Component {
public:
    struct TextInfo {
        std::string textKey;
        int dictionaryIndex = 0;
        bool wordWrap = false;
    };

    Engine::Ref<Engine::Button> targetButton;
    Engine::Ref<Engine::CanvasRect> targetMask; // in the spotlight; none: nothing is darkened
    bool hideOnTarget = true;                   // whether a touch in the spotlight is waited for
    float maskAlpha = 0.5f;

    // Seconds of reading: a key or a touch ends it after the first, and it ends by itself after the second.
    float minDuration = 0.1f;
    float maxDuration = 5;

    Engine::Ref<TutorialInfoPanel> info; // or none
    RectTransformData infoTD;            // where the panel lies for this step
    std::vector<TextInfo> texts;         // for its labels, in their order

    bool waitsForTouch() const { return !targetButton && hideOnTarget && targetMask; }

    virtual void OnShow();
    virtual void OnHide();

    void ValuesEdited() override;
};

} // namespace Olvex::Framework
