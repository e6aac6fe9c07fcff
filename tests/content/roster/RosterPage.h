// A list of soldiers, and the dialog that dismisses one.
#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"

namespace Engine {
class CanvasGroup;
class Label;
} // namespace Engine

namespace Olvex::Content {

class RosterRow;

void BuildRoster(); // a scene with the page

class RosterPage : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> list; // can't be used while the dialog is open
    Engine::Ref<Engine::Object> dialog;
    Engine::Ref<Engine::Label> question;

    void Ask(RosterRow& row);
    void Dismiss(); // the soldier that was asked for
    void Close();   // the dialog

private:
    Engine::Ref<RosterRow> chosen_;
};

class RosterRow : public Engine::Component {
public:
    Engine::Ref<RosterPage> page;
    std::string soldier;

    void Ask() { page->Ask(*this); }
};

} // namespace Olvex::Content
