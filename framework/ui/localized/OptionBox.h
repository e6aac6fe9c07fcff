// A choice among a few texts, stepped through with a left and a right button.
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
    Engine::Ref<Engine::Label> optionLabel; // shows the selected one
    bool loop = false;                      // the first follows the last
    bool localized = false;                 // the options are keys; one without a text is shown as it is
    int dictionaryIndex = 0;

    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);                // held to the options
    const std::string& selectedOption() const;       // IndexError when there is none
    void setSelectedOption(std::string_view option); // ArgumentError when it is none of them
    Engine::Event<> selectionChanged;

    void Left();
    void Right();

    void Enabled() override { UpdateLabel(); }
    void Started() override;
    void Destroyed() override;

protected:
    virtual void OnSelectionChanged() { selectionChanged(); }
    virtual std::string Name(const std::string& option) const; // as the label shows it

    int IndexOf(std::string_view option) const; // -1 when it is none of them

private:
    int lastIndex() const { return static_cast<int>(options.size()) - 1; }
    bool hasSelection() const { return selectedIndex_ >= 0 && selectedIndex_ <= lastIndex(); }
    void UpdateLabel();

    int selectedIndex_ = 0;
};

// Offers the game's languages, unless it is given options, and stands on the selected one when it is switched on. Each
// is shown as it calls itself. It does not switch the language: whoever hears of a new selection does.
class LanguageOptionBox : public OptionBox {
public:
    static std::string OwnName(Language language); // ready for display

    void Enabled() override;

protected:
    std::string Name(const std::string& option) const override;
};

} // namespace Olvex::Framework
