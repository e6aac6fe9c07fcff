// One of the languages in the dialog that offers them all.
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
    Engine::Ref<Framework::OptionBox> box; // which holds the selected one
    Engine::Ref<Engine::Object> mark;      // seen on that

    void Choose();

    void Enabled() override;
};

} // namespace Olvex::Game
