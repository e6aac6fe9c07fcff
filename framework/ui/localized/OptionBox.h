// Lets the player choose one of several texts with a left and a right button.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "framework/text/Language.h"

namespace Engine {
class Label;
}

namespace Olvex::Framework {

class OptionBox : public Engine::Component {
public:
    std::vector<std::string> options;
    Engine::Ref<Engine::Label> optionLabel; // shows the selected option
    bool loop = false;                      // go from the last option to the first, and back
    bool localized = false;                 // options are text keys; without a text the key itself is shown
    int dictionaryIndex = 0;

    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);                // limited to valid indices
    const std::string& selectedOption() const;       // throws IndexError if there is none
    void setSelectedOption(std::string_view option); // throws ArgumentError if it isn't an option
    Engine::Event<> selectionChanged;

    void Left();
    void Right();

    void Enabled() override { UpdateLabel(); }
    void Started() override;

protected:
    virtual void OnSelectionChanged() { selectionChanged(); }
    virtual std::string Name(const std::string& option) const; // the text that the label shows

    int IndexOf(std::string_view option) const; // -1 if it isn't an option

private:
    int lastIndex() const { return static_cast<int>(options.size()) - 1; }
    bool hasSelection() const { return selectedIndex_ >= 0 && selectedIndex_ <= lastIndex(); }
    void UpdateLabel();

    int selectedIndex_ = 0;
};

// Offers the game's languages, unless `options` is set. Each is shown in its own language. When this is enabled,
// it selects the game's language. It doesn't change that language: a handler of selectionChanged must do so.
class LanguageOptionBox : public OptionBox {
public:
    static std::string OwnName(Language language); // prepared for display

    void Enabled() override;

protected:
    std::string Name(const std::string& option) const override;
};

} // namespace Olvex::Framework
