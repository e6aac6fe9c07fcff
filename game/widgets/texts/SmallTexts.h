// Labels that say more than their key. Each works on the label of its object.
#pragma once

#include <optional>

#include "framework/ui/localized/LocalizedText.h"

namespace Engine {
class InputField;
class Label;
} // namespace Engine

namespace Olvex::Game {

// Fills the colour of highlights into "{0}".
class HighlitedLocalizedText : public Framework::LocalizedText {
public:
    std::string GetText() const override;
};

// "(12/100)": how long another label's text is.
class TextCounter : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    int maxCharacter = 100;

    void FrameStep() override;

private:
    std::optional<std::string> preText_;
};

// "(max. 20 characters)".
class MaxCharTitle : public Engine::Component {
public:
    Engine::Ref<Engine::InputField> field;

    void Enabled() override;
};

} // namespace Olvex::Game
