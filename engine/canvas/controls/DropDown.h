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
    int chosen() const { return chosen_; } // from 0
    void setChosen(int index);             // held to what there is
    Event<int> changed;

    Ref<Label> label; // shows what is chosen

    // An inactive object, of which a copy opens. The first button below it becomes one for each choice, which its label
    // shows; a layout group places them.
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
