// Displays the text of a hidden label and converts it if it is Persian or Arabic.
#pragma once

#include <string>

#include "engine/canvas/controls/InputField.h"

namespace Olvex::Framework {

class PersianText : public Engine::Component, public Engine::CaretGuide {
public:
    Engine::Ref<Engine::Label> source;    // other code sets its text; it isn't visible
    Engine::Ref<Engine::Label> converted; // shows the converted text in the colour of `source`
    Engine::Ref<Engine::Label> wordWrap;  // defines the width of lines; none: lines aren't broken

    void UpdateText();  // updates at once instead of in the next frame
    std::string Read(); // what was typed by now, converted and without blanks around it

    // For text fields with one line.
    Engine::Label* seenLabel() const override { return converted.get(); }
    std::vector<float> CaretPlaces() const override;
    bool isRightToLeft() const override;

    void Enabled() override;
    void FrameStep() override;

private:
    std::string sourceText_; // the text that was converted last
};

} // namespace Olvex::Framework
