// What made-up players do for real ones. They answer them, and now and then come by themselves: into their squad, with
// a request or with a gift. All of it is made up for when a request comes in, and after a long absence only the latest.
#pragma once

#include <string>

#include "servers/web/Database.h"
#include "servers/web/madeup/Career.h"

namespace Olvex::Game {
class GameMessage;
}

namespace Olvex::Servers {

class Friends;
class Inbox;
class Squads;

class Company {
public:
    Company(Database& database, Squads& squads, Friends& friends, Inbox& inbox)
        : database_(database), squads_(squads), friends_(friends), inbox_(inbox) {}

    void CatchUp(); // until now

private:
    void AnswerMessages();
    void Answer(const Database::Row& message);
    void AnswerJoinRequests();
    void AnswerJoinRequest(const Database::Row& request);

    // Each for a player who is online.
    void Visit(const Database::Row& player, Span since);
    void JoinSquadOf(const Database::Row& player);
    void InviteToSquad(const Database::Row& player);
    void AskForFriendship(const Database::Row& player);
    void GiveGold(const Database::Row& player);
    void TakeCard(const Database::Row& player);

    Database::Row AnyMate(const Database::Row& player);                         // a made-up one; none: a false row
    bool HasLetter(const Database::Row& player, const Game::GameMessage& like); // that he has not read yet
    void Send(const std::string& from, const std::string& to, const Game::GameMessage& message);

    Database& database_;
    Squads& squads_;
    Friends& friends_;
    Inbox& inbox_;
};

} // namespace Olvex::Servers
