// Lets the player choose one of several texts from a list that opens.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"

namespace Engine {

class Label;

class DropDown : public Selectable {
public:
    const std::vector<std::string>& choices() const { return choices_; }
    void setChoices(std::vector<std::string> choices);
    int chosen() const { return chosen_; } // index in `choices`
    void setChosen(int index);             // clamped to the choices
    Event<int> changed;

    Ref<Label> label; // shows what is chosen

    // An inactive template: Open shows a copy of it. Its first button is copied for each choice, whose text goes into
    // the button's label; a layout group has to place the buttons.
    Ref<Object> list;

    bool opened() const { return static_cast<bool>(*opened_); }
    void Open();
    void Close(); // as a tap beside the list does

    void Enabled() override;
    void Disabled() override;
    void Clicked(const Pointer& pointer) override;

private:
    void ShowChosen() const;

    std::vector<std::string> choices_;
    int chosen_ = 0;
    Transient<Ref<Object>> opened_; // lies over the whole canvas and holds the list
};

} // namespace Engine
