// Controls that let the user choose one of several buttons.
#pragma once

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework::GUI {

// One of the options.
class Choice {
public:
    Engine::DeveloperContent content;
    std::string name;
    std::any userData;
    Engine::Event<Choice&> selected, unselected;

    virtual ~Choice() = default;

    int index() const { return index_; } // -1 if it isn't in a collection
    bool isSelected() const { return isSelected_; }
    void setSelected(bool selected);

protected:
    virtual void OnSelected() { selected(*this); }
    virtual void OnUnselected() { unselected(*this); }

private:
    friend class ChoiceCollection;

    int index_ = -1;
    bool isSelected_ = false;
};

class SelectionGridItem : public Choice {
public:
    explicit SelectionGridItem(const std::string& text) { content.text = text; }
};

class ToolbarButton : public Choice {
public:
    ToolbarButton() { name = "ToolbarButton"; }
};

// An option can only be in one collection. Adding or removing it ends its selection.
class ChoiceCollection {
public:
    explicit ChoiceCollection(const char* kind) : kind_(kind) {}
    ChoiceCollection(const ChoiceCollection&) = delete;
    ~ChoiceCollection();

    template <class T, class... Args>
    T& Add(Args&&... args) {
        const auto made = std::make_shared<T>(std::forward<Args>(args)...);
        Add(made);
        return *made;
    }
    void Add(std::shared_ptr<Choice> choice);
    bool Remove(const Choice& choice); // whether it was there
    void Clear();

    int count() const { return static_cast<int>(choices_.size()); }
    Choice& operator[](int index) const { return *choices_.at(static_cast<size_t>(index)); }
    Choice* Find(int index) const { return index >= 0 && index < count() ? &(*this)[index] : nullptr; }
    int IndexOf(const Choice& choice) const { return Contains(choice) ? choice.index() : -1; }
    bool Contains(const Choice& choice) const { return Find(choice.index()) == &choice; }
    std::span<const Engine::DeveloperContent> contents() const; // the present ones; valid until the next call

private:
    const char* kind_; // the name of its options in error messages
    std::vector<std::shared_ptr<Choice>> choices_;
    mutable std::vector<Engine::DeveloperContent> contents_;
};

// The base class of the two controls below.
class Chooser : public Control {
public:
    ChoiceCollection items;

    // Doesn't change with the list of items, so it may refer to none.
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);
    Choice* selectedOption() const { return items.Find(selectedIndex_); }
    void setSelectedOption(const Choice* option) { setSelectedIndex(option ? items.IndexOf(*option) : 0); }

protected:
    explicit Chooser(const char* kind) : items(kind) {}

    void DrawChoices(int columns);
    virtual void OnSelectedChanged() {}

private:
    int selectedIndex_ = -1;
};

class SelectionGrid : public Chooser {
public:
    int xCount = 2; // buttons in each row
    Engine::Event<BaseControl&> selectedChanged;

    SelectionGrid() : Chooser("SelectionGridItem") {}

protected:
    void Render() override { DrawChoices(xCount); }
    void OnSelectedChanged() override { selectedChanged(*this); }
};

// Shows all buttons in one row.
class Toolbar : public Chooser {
public:
    Toolbar() : Chooser("ToolbarButton") {}

protected:
    void Render() override { DrawChoices(items.count()); }
};

} // namespace Olvex::Framework::GUI
