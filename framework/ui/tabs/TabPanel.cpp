/*
 * Switches between the contents of a panel by buttons. A press reaches the panel through
 * setSelectedTab, and ApplyChanges then activates the matching content, sets the state of the
 * buttons and reports the selection. The panel's selectedTab_ is the source for all of this; a
 * button only copies it, and reads it again when it is enabled.
 */
#include "framework/ui/tabs/TabPanel.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/presentation/audio/SoundManager.h"

namespace Olvex::Framework {

using Engine::Object;

namespace {

constexpr float SoundPause = 0.1f; // seconds

} // namespace

void TabPanel::setSelectedTab(int tab) {
    // The new index is stored before ApplyChanges reads it. Selecting the same tab again raises no
    // event.
    if (std::exchange(selectedTab_, tab) != tab) ApplyChanges();
}

Object* TabPanel::selectedTabObject() const {
    // setSelectedTab takes any number, so an index outside the list has to be caught here.
    // ApplyChanges then finds no match and switches all contents off.
    return selectedTab_ >= 0 && selectedTab_ < std::ssize(tabs) ? tabs[selectedTab_].get() : nullptr;
}

void TabPanel::Created() {
    StaticBehaviour::Created();
    for (const auto& tab : tabs) {
        if (tab) tab->setActive(false);
    }
}

void TabPanel::Enabled() {
    StaticBehaviour::Enabled();
    ApplyChanges();
}

void TabPanel::Started() {
    if (selectedTab_ < 0 && startTab >= 0 && startTab < std::ssize(tabs)) setSelectedTab(startTab);
    ApplyChanges();
}

void TabPanel::ActivateTab(Object& tab, bool active) { tab.setActive(active); }

void TabPanel::ApplyChanges() {
    if (buttons.size() != tabs.size()) {
        const std::vector<TabButton*> found = object().FindAllBelow<TabButton>();
        buttons.assign(found.begin(), found.end());
        // Fills up with empty entries so that the loop below can use one index for both lists:
        // three tabs and two buttons found give three entries, the last one none.
        buttons.resize(std::max(found.size(), tabs.size()));
    }
    for (int i = 0; i < std::ssize(tabs); ++i) {
        if (tabs[i]) ActivateTab(*tabs[i], i == selectedTab_);
        // The button's own tabIndex counts, not its place in the list, so the order in which the
        // buttons were found doesn't matter.
        if (buttons[i]) buttons[i]->SetState(buttons[i]->tabIndex == selectedTab_);
    }
    OnSelectedTabChanged();
}

// ---- TabButton ----

void TabButton::GetReferences() {
    StaticBehaviour::GetReferences();
    panel_ = object().FindAbove<TabPanel>();
    if (!panel_) Engine::Log::Error("TabButton must be a child of TabPanel", this);
}

void TabButton::Enabled() {
    StaticBehaviour::Enabled();
    SetState(panel_ && panel_->selectedTab() == tabIndex); // the tab may have been selected while this was disabled
}

void TabButton::OnSelect() {
    if (!panel_ || !enabled()) return;
    panel_->setSelectedTab(tabIndex);
    // Comes after the selection, so a quick second press still switches the tab but makes no
    // sound.
    if (soundName.empty() || !soundPause_.isOver()) return;
    SoundManager::Play(soundName);
    soundPause_.Begin(SoundPause);
}

void TabButton::SetState(bool selected) {
    isSelected_ = enabled() && selected;
    if (selectedState) selectedState->setActive(isSelected_);
    if (deselectedState) deselectedState->setActive(enabled() && !selected);
    if (disabledState) disabledState->setActive(!enabled());
}

} // namespace Olvex::Framework
