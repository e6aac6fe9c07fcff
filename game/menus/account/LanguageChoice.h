// A button for one language in the dialog that offers all of them.
#pragma once

#include "engine/objects/Component.h"
#include "framework/text/Language.h"

namespace Olvex::Framework {
class OptionBox;
}

namespace Olvex::Game {

class LanguageChoice : public Engine::Component {
public:
    Framework::Language language{};
    Engine::Ref<Framework::OptionBox> box; // gets the chosen language
    Engine::Ref<Engine::Object> mark;      // shown on the selected language

    void Choose();

    void Enabled() override;
};

} // namespace Olvex::Game
