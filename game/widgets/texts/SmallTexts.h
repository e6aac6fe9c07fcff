// Labels that say more than their key. Each works on the label of its object.
#pragma once

#include <optional>

#include "framework/ui/localized/FollowsLanguage.h"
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
class TextCounter : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> text;
    int maxCharacter = 100;

    void FrameStep() override;

private:
    void Follow() override { preText_.reset(); }

    std::optional<std::string> preText_;
};

// "(max. 20 characters)".
class MaxCharTitle : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::InputField> field;

private:
    void Follow() override;
};

} // namespace Olvex::Game
