// Shows a text that others write into a hidden label, shaped where it is Persian or Arabic.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Framework {

class PersianText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> source;    // written by others, never seen
    Engine::Ref<Engine::Label> converted; // shown in its place, in the same colour
    Engine::Ref<Engine::Label> wordWrap;  // how wide lines may be; none: as they come

    void UpdateText(); // for those who don't wait for the next frame

    void Enabled() override;
    void FrameStep() override;

private:
    std::string sourceText_; // converted last
};

} // namespace Olvex::Framework
