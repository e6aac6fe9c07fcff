// Shows the warcards won in the last battle.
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

// Shows the cards one after the other on its object. Then the object fades out, for which it needs a Fading, and the
// first tab is opened.
class GainedWarcardAnimation : public Engine::Component {
public:
    Engine::Ref<Framework::TabPanel> nextTab;
    Engine::Ref<Engine::Object> prefab; // a template with a GainedWarcardAnimItem
    float interval = 2;                 // seconds for each card

    void Started() override { Start(Play()); }

private:
    Engine::Routine Play();
};

class GainedWarcardAnimItem : public Engine::Component {
public:
    Engine::Ref<WarcardInfo> info;
};

// Shows how many cards were won, and nothing if there are none.
class GainedWarcardsIcon : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> badge; // hidden if there are no cards

    void Started() override;
};

class WarcardsTab : public Engine::Component {
public:
    Engine::Ref<Engine::Object> gained;  // hidden if there are no cards
    Engine::Ref<Engine::Object> prefab;  // a template with a WarcardInfo
    Engine::Ref<Engine::Object> content; // the parent of the cards
    Engine::Ref<SequenceActive> sequence;

    void Started() override;
};

} // namespace Olvex::Game
