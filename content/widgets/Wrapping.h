// Breaks Persian and Arabic texts into lines.
#pragma once

#include <string>

#include "engine/canvas/CanvasComponent.h"

namespace Engine {
class Label;
}

namespace Olvex::Content::Widgets {

// Persian and Arabic texts are stored in the order in which they are drawn, so a label would put the first words on the
// last line. This component breaks the label's text instead, before it is drawn, and again after each change of the
// text, the width or the font.
class Wrapping : public Engine::CanvasComponent, public Engine::LayoutController {
public:
    bool holdsSentences = false; // of the game, although the label has no tags: only names in them may be Persian

    void Enabled() override { NoteWishes(); }
    void Arrange(Engine::Axis axis) override;

private:
    std::string Wrap(const Engine::Label& label) const;

    std::string written_; // the label's text without line breaks
    std::string shown_;
};

} // namespace Olvex::Content::Widgets
