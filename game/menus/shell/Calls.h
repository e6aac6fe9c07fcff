// What a screen does around a call to the web service for which the player waits.
//
//     Routine SquadPage::Leave() {
//         Waiting waiting(Texts::LeaveSquad2());
//         ZubClient::LeaveSquad call(squadId);
//         co_await Answered(call);
//         waiting.End();
//         if (!call.success()) co_return TellConnectionError();
//     }
#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Game {

class LeagueLoaderBase;

// The menu's loading dialog, until it is ended or goes. Without a menu nothing is shown.
class Waiting {
public:
    explicit Waiting(const std::string& title);
    Waiting(const Waiting&) = delete;
    ~Waiting() { End(); }

    void End();

private:
    bool isShown_ = false;
};

// Before it: Yes or No, in the menu's wider dialog. Nothing happens while another question is open there. The function
// holds values and Refs.
void AskBefore(std::string title, std::string question, std::function<void()> onYes,
               Engine::Ref<Engine::Sprite> picture = nullptr);

// Asks for the newest standings, and waits so many seconds at most: then see whether they are loaded.
Engine::Routine LoadAnew(Engine::Ref<LeagueLoaderBase> table, float patience);

// "Connection error": the service can't be reached. During its maintenance the player is told of that, if it is asked
// for.
void TellConnectionError(float delay = 0);
void TellConnectionErrorOrUpdate();

// To talk and to meet friends. The player is told when that fails, but nothing when it is done or under way.
void ConnectToRelay();

} // namespace Olvex::Game
