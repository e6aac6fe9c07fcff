// Toggle buttons and groups of them.
#pragma once

#include <vector>

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework::GUI {

// The interface of buttons that a group can contain.
class IToggleButton {
public:
    Engine::Event<IToggleButton&> checked, unchecked;

    virtual bool isChecked() const = 0;
    virtual void setChecked(bool checked) = 0;

protected:
    virtual ~IToggleButton() = default;
};

// Only one button of a group is checked. It can only be unchecked by checking another.
class ToggleButtonGroup final : public Engine::Tracked {
public:
    std::string name;
    bool forceChecked = true; // free for the application

    ToggleButtonGroup() : Tracked(Engine::Slots::Take(this)) {}
    ~ToggleButtonGroup() override { Engine::Slots::Release(slot()); }

    void Add(IToggleButton& button);
    bool Remove(IToggleButton& button); // whether it was in the group

private:
    void HandleChecked(IToggleButton& button);
    void HandleUnchecked(IToggleButton& button);

    std::vector<Engine::Ref<IToggleButton>> buttons_;
    bool isInChange_ = false;
};

class ToggleButton : public FocusableControl, public IToggleButton {
public:
    Engine::DeveloperContent content;
    Engine::Event<BaseControl&> changed; // after `checked` or `unchecked`

    bool isChecked() const override { return isChecked_; }
    void setChecked(bool checked) override;
    const std::shared_ptr<ToggleButtonGroup>& group() const { return group_; }
    void setGroup(std::shared_ptr<ToggleButtonGroup> group);
    bool HandleCommand(const UICommand& command) override;

protected:
    void Render() override;
    virtual void OnChecked() { checked(*this); }
    virtual void OnUnchecked() { unchecked(*this); }
    virtual void OnChanged() { changed(*this); }

private:
    std::shared_ptr<ToggleButtonGroup> group_;
    bool isChecked_ = false;
};

} // namespace Olvex::Framework::GUI
