// Small widgets that tell whether the player already has warcards, and how many cards of squad mates.
#pragma once

#include "framework/ui/localized/FollowsLanguage.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework::Managers {
class Database;
}

namespace Olvex::Game {

// Shows the deck, or why there is none in this battle. This and the next two are refreshed when their object is
// activated.
class MyWarcardsPanel : public Engine::Component {
public:
    Engine::Ref<Engine::Object> unlocked;
    Engine::Ref<Engine::Object> locked;
    // Hidden in missions and invasions, where a higher rank wouldn't unlock the cards.
    std::vector<Engine::Ref<Engine::Object>> texts;

    void Enabled() override;
};

class WarcardsButton : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Label> unlock;

private:
    void Follow() override;
};

// These two write into the label of their object.
class WarcardLockTitle : public Framework::FollowsLanguage {
    void Follow() override;
};

class BuddyCardsCountText : public Framework::FollowsLanguage {
public:
    void Started() override;

private:
    void Follow() override;
    void OnCountChanged(Framework::Managers::Database&, int entityId);
};

} // namespace Olvex::Game
