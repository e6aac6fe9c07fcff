// Helpers for a screen that calls the web service while the player waits.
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

// Shows the menu's loading dialog until End is called or the object is destroyed. Does nothing outside the menu.
class Waiting {
public:
    explicit Waiting(const std::string& title);
    Waiting(const Waiting&) = delete;
    ~Waiting() { End(); }

    void End();

private:
    bool isShown_ = false;
};

// Asks the player for a Yes or No before a call. Does nothing while another question is open. onYes must capture values
// and Refs only.
void AskBefore(std::string title, std::string question, std::function<void()> onYes,
               Engine::Ref<Engine::Sprite> picture = nullptr);

// Reloads a league table and waits for the answer, for at most `patience` seconds. Afterwards the caller has to check
// whether it is loaded; it may still be the old one.
Engine::Routine LoadAnew(Engine::Ref<LeagueLoaderBase> table, float patience);

// Tells the player that the service can't be reached. The second function tells him instead, during maintenance, that
// the service is being updated.
void TellConnectionError(float delay = 0);
void TellConnectionErrorOrUpdate();

// Tells the player that another device has taken over his account. The menu ends the game once he is on the main page.
void TellOtherDevice();

// Connects to the relay, for chats and battles with friends. Shows an error if there is no connection in the end, also
// when the player has gone on to another page.
void ConnectToRelay();

} // namespace Olvex::Game
