// Several contents in one place, of which buttons choose one.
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
    std::vector<Engine::Ref<Engine::Object>> tabs; // a tab may have no content
    std::vector<Engine::Ref<TabButton>> buttons;   // unless there is one for each tab, the active ones below it
    int startTab = 0;                              // taken at the first frame, unless one is selected by then

    int selectedTab() const { return selectedTab_; } // or -1
    void setSelectedTab(int tab);
    Engine::Object* selectedTabObject() const; // or none

    Engine::Event<> selectedTabChanged; // also without a change: at its first frame and whenever it is switched on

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

// Stands beside a control, below its panel. Switching the component off shows the tab as out of use.
class TabButton : public StaticBehaviour, public Engine::SelectionTarget {
public:
    int tabIndex = 0;
    Engine::Ref<Engine::Object> deselectedState; // its looks, of which one is shown; each may be none
    Engine::Ref<Engine::Object> selectedState;
    Engine::Ref<Engine::Object> disabledState;
    std::string soundName; // at each press; empty: none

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
