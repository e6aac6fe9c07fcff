// Shows one of several contents, which the player selects with buttons.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selection.h"
#include "framework/core/StaticBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class TabButton;

class TabPanel : public StaticBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> tabs; // one for each tab; may be none
    std::vector<Engine::Ref<TabButton>> buttons;   // if not one for each tab, replaced by the active ones below
    int startTab = 0;                              // selected at the start unless another tab was selected before

    int selectedTab() const { return selectedTab_; } // -1 if none is selected
    void setSelectedTab(int tab);
    Engine::Object* selectedTabObject() const; // may be none

    Engine::Event<> selectedTabChanged; // also raised at the start and whenever this is enabled, even without a change

    void Created() override;
    void Enabled() override;
    void Started() override;

protected:
    virtual void OnSelectedTabChanged() { selectedTabChanged(); }
    virtual void ActivateTab(Engine::Object& tab, bool active);

private:
    void ApplyChanges();

    int selectedTab_ = -1;
};

// Belongs beside a control, below the TabPanel. Disabling this component shows the tab as disabled.
class TabButton : public StaticBehaviour, public Engine::SelectionTarget {
public:
    int tabIndex = 0;
    Engine::Ref<Engine::Object> deselectedState; // one of these is active, depending on the state; each may be none
    Engine::Ref<Engine::Object> selectedState;
    Engine::Ref<Engine::Object> disabledState;
    std::string soundName; // played at each press; empty: none

    bool isSelected() const { return isSelected_; }
    virtual void OnSelect();
    virtual void SetState(bool selected);

    void Selected() final { OnSelect(); }
    void Enabled() override;
    void Disabled() override { SetState(isSelected_); }

protected:
    void GetReferences() override;

private:
    Engine::Ref<TabPanel> panel_;
    TimeWatch soundPause_;
    bool isSelected_ = false;
};

} // namespace Olvex::Framework
