// Small widgets that write special texts into the label of their object.
#pragma once

#include <optional>

#include "framework/ui/localized/FollowsLanguage.h"
#include "framework/ui/localized/LocalizedText.h"

namespace Engine {
class InputField;
class Label;
} // namespace Engine

namespace Olvex::Game {

// Replaces "{0}" by the colour for highlighted words.
class HighlitedLocalizedText : public Framework::LocalizedText {
public:
    std::string GetText() const override;
};

// Shows the length of another label's text and its limit, such as "(12/100)".
class TextCounter : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> text;
    int maxCharacter = 100;

    void FrameStep() override;

private:
    void Follow() override { preText_.reset(); }

    std::optional<std::string> preText_;
};

// Shows the limit of an input field, such as "(max. 20 characters)".
class MaxCharTitle : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::InputField> field;

private:
    void Follow() override;
};

} // namespace Olvex::Game
