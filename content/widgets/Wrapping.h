// Breaks the lines of Persian texts.
#pragma once

#include <string>

#include "engine/canvas/CanvasComponent.h"

namespace Engine {
class Label;
}

namespace Olvex::Content::Widgets {

// Persian is stored as it is shown, so a label would put its first words on the last line. This breaks the text of the
// label on its object instead, whoever wrote it, before it is drawn, and again for another width or font.
class Wrapping : public Engine::CanvasComponent, public Engine::LayoutController {
public:
    void Enabled() override { NoteWishes(); }
    void Arrange(Engine::Axis axis) override;

private:
    std::string Wrap(const Engine::Label& label) const;

    std::string written_; // as it came
    std::string shown_;
};

} // namespace Olvex::Content::Widgets
