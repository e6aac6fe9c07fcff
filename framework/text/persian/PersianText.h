// Shows a text that others write into a hidden label, shaped where it is Persian or Arabic.
#pragma once

#include <string>

#include "engine/canvas/controls/InputField.h"

namespace Olvex::Framework {

class PersianText : public Engine::Component, public Engine::CaretGuide {
public:
    Engine::Ref<Engine::Label> source;    // written by others, never seen
    Engine::Ref<Engine::Label> converted; // shown in its place, in the same colour
    Engine::Ref<Engine::Label> wordWrap;  // how wide lines may be; none: as they come

    void UpdateText(); // for those who don't wait for the next frame

    // For a field of one line.
    Engine::Label* seenLabel() const override { return converted.get(); }
    std::vector<float> CaretPlaces() const override;
    bool isRightToLeft() const override;

    void Enabled() override;
    void FrameStep() override;

private:
    std::string sourceText_; // converted last
};

} // namespace Olvex::Framework
