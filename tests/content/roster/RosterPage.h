// A small page for tests: a list of soldiers, and a dialog to dismiss one of them.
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

void BuildRoster(); // builds a scene with the page

class RosterPage : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> list; // disabled while the dialog is open
    Engine::Ref<Engine::Object> dialog;
    Engine::Ref<Engine::Label> question;

    void Ask(RosterRow& row);
    void Dismiss(); // dismisses the soldier for whom the dialog was opened
    void Close();   // closes the dialog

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
