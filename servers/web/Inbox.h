// Messages between players, and players' reports of abuse and errors.
#pragma once

#include <string>

#include "game/wire/service/MessageRecords.h"
#include "game/wire/service/ReportRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Friends;
class Methods;
class Players;

// Holds references and copies nothing, so the database, players and friends passed in must outlive
// it.
class Inbox {
public:
    Inbox(Database& database, Players& players, Friends& friends)
        : database_(database), players_(players), friends_(friends) {}

    void Offer(Methods& methods);

    // Public, so that other parts of the server can send a message too. The private handlers below
    // can be named only from inside the class, as Offer can when it registers them.
    void SendMessage(const Zub::Service::MessageData& request);

private:
    Zub::Service::MessageCollectionData GetMessages(const std::string& userId);
    void ReadMessages(const Zub::Service::ReadMessageInput& request);

    void ReportAbuseUser(const Zub::Service::AbuseUserData& request);
    void ReportError(const Zub::Service::ErrorData& request);

    Database& database_;
    Players& players_;
    Friends& friends_;
};

} // namespace Olvex::Servers
