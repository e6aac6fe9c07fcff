// What a player without a squad sees: the choice between joining one and founding his own.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/ui/localized/FollowsLanguage.h"

namespace Engine {
class InputField;
class Label;
class Toggle;
} // namespace Engine
namespace Olvex::Framework {
class PersianText;
}

namespace Olvex::Game {

class SquadEmblemSelector;
class SquadPage;

// Both ways open at a rank of the player.
class NoSquadScreen : public Engine::Component {
public:
    Engine::Ref<Engine::Object> title; // the choice
    Engine::Ref<Engine::Object> joinSquad, createSquad;

    void StartJoin();
    void StartCreate();
    void ShowTitle() { ShowOnly(title); }
    bool GoBack(); // to the choice; false when it is there

    void Enabled() override { ShowTitle(); }

private:
    void ShowOnly(const Engine::Ref<Engine::Object>& panel);
};

class CreateSquadScreen : public Engine::Component {
public:
    Engine::Ref<SquadPage> page;
    Engine::Ref<Framework::PersianText> squadName; // shapes what is typed; so it becomes the name
    Engine::Ref<Engine::InputField> squadMessage;
    Engine::Ref<SquadEmblemSelector> emblemSelector;
    Engine::Ref<Engine::InputField> minMedal;
    Engine::Ref<Engine::Toggle> memberAccept;
    Engine::Ref<Engine::Label> error; // in a box that is hidden while there is none

    static std::string FaultOfName(const std::string& name); // in words; empty for a good one

    void Create(); // for its button

    void Enabled() override { SetError({}); }

private:
    void SetError(const std::string& text);
    Engine::Routine Found(std::string name);
};

// The gold for bringing a friend into the game, on the label of its object.
class InviteFriends : public Framework::FollowsLanguage {
    void Follow() override;
};

} // namespace Olvex::Game
