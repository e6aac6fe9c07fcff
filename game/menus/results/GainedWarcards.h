// The warcards that the last battle has brought.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class SequenceActive;
class WarcardInfo;

// Lays one after the other over its object, then fades that out by the Fading on it and opens the first tab.
class GainedWarcardAnimation : public Engine::Component {
public:
    Engine::Ref<Framework::TabPanel> nextTab;
    Engine::Ref<Engine::Object> prefab; // with a GainedWarcardAnimItem
    float interval = 2;                 // seconds

    void Started() override { Start(Play()); }

private:
    Engine::Routine Play();
};

class GainedWarcardAnimItem : public Engine::Component {
public:
    Engine::Ref<WarcardInfo> info;
};

// Their number; nothing for none.
class GainedWarcardsIcon : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;

    void Started() override;
};

class WarcardsTab : public Engine::Component {
public:
    Engine::Ref<Engine::Object> gained;  // hidden without any
    Engine::Ref<Engine::Object> prefab;  // with a WarcardInfo
    Engine::Ref<Engine::Object> content; // the parent of its copies
    Engine::Ref<SequenceActive> sequence;

    void Started() override;
};

} // namespace Olvex::Game
