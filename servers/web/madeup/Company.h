// What made-up players do for real ones: they answer messages, join squads of real players, and send invitations and
// gifts. Whenever a request comes in, the service does what was due since the last one. After a long time without
// requests only the latest deeds are done.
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

    void CatchUp(); // does what they would have done since the last request

private:
    void AnswerMessages();
    void Answer(const Database::Row& message);
    void AnswerJoinRequests();
    void AnswerJoinRequest(const Database::Row& request);

    // Visits of made-up players to one who is online.
    void Visit(const Database::Row& player, Span since);
    void JoinSquadOf(const Database::Row& player);
    void JoinFromLonelySquad(const Database::Row& squad, const Database::Row& player);
    void InviteToSquad(const Database::Row& player);
    void AskForFriendship(const Database::Row& player);
    void GiveGold(const Database::Row& player);
    void TakeCard(const Database::Row& player);

    Database::Row AnyMate(const Database::Row& player);                         // a made-up member; else a false row
    bool HasLetter(const Database::Row& player, const Game::GameMessage& like); // one of the same type, unread
    void Send(const std::string& from, const std::string& to, const Game::GameMessage& message);

    Database& database_;
    Squads& squads_;
    Friends& friends_;
    Inbox& inbox_;
};

} // namespace Olvex::Servers
