/*
 * Answers the HTTP questions of the game. A question without a form gets an advertisement's file
 * or the time, a form without a file is a report about an advertisement, and a form with a file is
 * a request of the game. Read checks the marker and key of such a request, `methodNames`
 * translates its method name, and `methods` holds the code that carries it out. Before that code
 * runs, invasions, seasons, made-up players and the company catch up with the clock, so their
 * progress is driven by requests. Parts owns all components, and the order of its members matters,
 * since later ones refer to earlier ones.
 */
#include "servers/web/WebService.h"

#include <random>

#include "content/catalogue/App.h"
#include "engine/storage/Assets.h"
#include "engine/storage/TextTable.h"
#include "engine/text/NumberText.h"
#include "engine/time/DeviceClock.h"
#include "framework/io/Encoding.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/remote/PriceManager.h"
#include "game/wire/DBinaryReader.h"
#include "servers/web/Accounts.h"
#include "servers/web/Adverts.h"
#include "servers/web/Battles.h"
#include "servers/web/ClockWatch.h"
#include "servers/web/Database.h"
#include "servers/web/Friends.h"
#include "servers/web/Inbox.h"
#include "servers/web/Invasions.h"
#include "servers/web/Leagues.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"
#include "servers/web/Schema.h"
#include "servers/web/Seasons.h"
#include "servers/web/Squads.h"
#include "servers/web/madeup/Company.h"
#include "servers/web/madeup/MadeUpPlayers.h"

namespace Olvex::Servers {

using Engine::DateTime;
using Engine::Http::Question;

namespace {

struct Request {
    std::string method;
    Bytes content;
};

// The body consists of the marker, the key, the method's name and the method's content, in this
// order. Status 400 means it can't be read, 403 that the marker or key doesn't match.
Request Read(std::span<const uint8_t> body, const WebService::Sign& sign) {
    try {
        const size_t length = sign.marker.size();
        // Must come before std::equal, which reads as many bytes of the body as the marker has and
        // would run past the end of a shorter one.
        if (body.size() < length) throw Refusal(400, "the request is too short");
        if (!std::equal(sign.marker.begin(), sign.marker.end(), body.begin())) throw Refusal(403, "a foreign marker");
        ServerEncoding::DBinaryReader reader(body.subspan(length));
        if (reader.ReadString() != sign.key) throw Refusal(403, "a foreign key");
        std::string method = reader.ReadString();
        return {std::move(method), reader.ReadBytes()};
    } catch (const Engine::InputOutputError& error) {
        throw Refusal(400, error.what());
    }
}

// Content and header are made from one reading of the clock, so they name the same moment.
Engine::Http::Answer TellTime() {
    const DateTime now = Engine::DeviceClock::utcNow();
    const auto milliseconds = static_cast<int64_t>((now - DateTime::UnixEpoch).totalMilliseconds());
    return {.content = Engine::NumberText::Format("<timestamp time=\"{0}\"/>", milliseconds),
            .headers = {{"Date", now.ToText(DateTime::HttpPattern)}}};
}

constexpr int64_t MemoryForDeals = 90 * Engine::TimeSpan::TicksPerDay; // who has a deal open comes back by then

// The beginning of an address, up to the path: "http://localhost:80/".
std::string HostOf(const std::string& address) {
    const size_t host = address.find("://");
    const size_t path = host == std::string::npos ? host : address.find('/', host + 3);
    return address.substr(0, path) + "/";
}

// Stores the catalogue's prices at each start, since a database would otherwise keep those of an older catalogue.
void Publish(Database& database) {
    database.Run("INSERT OR REPLACE INTO texts VALUES (?, ?), (?, ?)",
                 {std::to_string(ServerControl::MyAppVersionManager::InfoId), Content::MakeVersionTable(),
                  std::to_string(ServerControl::MyPriceManager::InfoId), Content::MakePriceTable()});
}

} // namespace

// Members are built in the order of their declaration and destroyed in reverse, so a component
// must stand below those it refers to. All their constructors run before SetUpTables and so can't
// rely on the tables. Since the members refer to each other, a Parts object must stay where it was
// built.
struct WebService::Parts {
    Parts(const std::string& file, Sign sign) : sign(std::move(sign)), database(file) {
        SetUpTables(database);
        database.Together([this] {
            MadeUpPlayers::Settle(database);
            seasons.Begin();
            Publish(database);
            // Runs only at the start, so a service that keeps running also keeps older deals. Once
            // a row is gone, a request with its number would be carried out anew.
            database.Run("DELETE FROM deals WHERE time < ?", {Players::now() - MemoryForDeals});
        });
        accounts.Offer(methods);
        battles.Offer(methods);
        leagues.Offer(methods);
        rewards.Offer(methods);
        squads.Offer(methods);
        invasions.Offer(methods);
        friends.Offer(methods);
        inbox.Offer(methods);
        // Passes through Answer below like the other methods. For a known number Answer returns
        // what the deal itself stored. For an unknown one it stores the result of SettleDeal, so
        // if the deal with this number arrives later, it only gets that result and isn't carried
        // out.
        methods.Add("SettleDeal", *this, &Parts::SettleDeal);

        const auto names = Engine::Assets::Load<Engine::TextTable>("ZbMethods");
        if (!names) throw Engine::InvalidOperation("the settings ZbMethods are missing");
        // The first text is the name used in requests, the key is the name given to methods.Add.
        // If a name occurs twice, the later row counts.
        for (const Engine::TextTable::Row& row : names->rows) methodNames[row.texts[0]] = row.key;
    }

    // Carries out a request. If it has a number that is known, only repeats the answer.
    Bytes Answer(const Methods::Method& method, const Request& request) {
        int64_t deal = 0;
        // Reads only the number from the content, which the method then gets whole. Empty content
        // or the number 0 means that the request isn't remembered and runs each time it arrives.
        if (!request.content.empty()) deal = Methods::Read<ServerEncoding::DealNumber>(request.content).value;
        if (deal == 0) return method(request.content);
        const Database::Row known = database.AskOne("SELECT answer FROM deals WHERE number = ?", {deal});
        if (known) return known["answer"];
        // If the method throws, nothing is stored, so the same number can be tried again.
        const Bytes answer = method(request.content);
        const Bytes done = ServerEncoding::Encoder::Encode(ServerEncoding::BooleanData{true});
        // An empty answer is stored as true, because SettleDeal may return these bytes and its
        // caller expects a yes or no. The first caller still gets the empty answer.
        database.Run("INSERT INTO deals VALUES (?, ?, ?)", {deal, answer.empty() ? done : answer, Players::now()});
        return answer;
    }
    // Is only called if the deal with this number wasn't carried out. From then on it is refused.
    bool SettleDeal() { return false; }

    // Stands first because the initializer of `adverts` reads the two secrets from it.
    Sign sign;
    std::map<std::string, std::string> methodNames; // from the names in requests to those in `methods`
    Methods methods;
    Database database;
    ClockWatch clock{database};
    Players players{database};
    Rewards rewards{database, players};
    Seasons seasons{database, rewards};
    Accounts accounts{database, players};
    Battles battles{database, players};
    Leagues leagues{database, players, seasons};
    Invasions invasions{database, players, rewards};
    Squads squads{database, players, seasons, invasions};
    Friends friends{database, players, rewards};
    Inbox inbox{database, players, friends};
    Company company{database, squads, friends, inbox};
    Adverts adverts{database, {sign.viewSecret, sign.videoSecret}};
};

std::string WebService::MakeKey() {
    std::random_device chance; // a key must not be guessable, so it doesn't come from the game's own random numbers
    Bytes key(16);
    // Each byte keeps the lowest eight bits of a draw of its own. The 16 bytes become hexadecimal
    // text, as Sign::key is a string.
    for (uint8_t& byte : key) byte = static_cast<uint8_t>(chance());
    return Framework::IO::ToHex(key);
}

WebService::WebService(const std::string& databaseFile, Sign sign)
    : parts_(std::make_unique<Parts>(databaseFile, std::move(sign))) {}

// Defined here because unique_ptr can only delete Parts where its definition is known.
WebService::~WebService() = default;

void WebService::TakeBack(const std::function<std::shared_ptr<Game::Profile>()>& findProfile) {
    parts_->accounts.TakeBack(findProfile);
}

Engine::Http::Answer WebService::Answer(const Question& question) {
    if (!question.form) return parts_->adverts.FileAt(question.address).value_or(TellTime());
    try {
        if (!question.form->file) return parts_->adverts.TakeReport(*question.form);
        const Request request = Read(question.form->file->content, parts_->sign);
        const auto name = parts_->methodNames.find(request.method);
        if (name == parts_->methodNames.end()) throw Refusal(404, "an unknown method");
        // Two different failures: 404 if ZbMethods doesn't have the name, 501 if it does but no
        // component has offered the method behind it.
        const Methods::Method* method = parts_->methods.Find(name->second);
        if (!method) throw Refusal(501, "this service does not know " + name->second);

        Bytes answer;
        parts_->clock.Check();
        // The catching up comes before the method, so that the request meets the state of the
        // present moment. It also happens when the deal is known and only its answer is repeated.
        parts_->database.Together([&] {
            parts_->invasions.CatchUp(); // first, since hostages earn no points
            parts_->seasons.EndThoseOver();
            MadeUpPlayers::CatchUp(parts_->database);
            parts_->company.CatchUp();
            parts_->adverts.Publish(HostOf(question.address));
            answer = parts_->Answer(*method, request);
        });
        return {.content = Framework::IO::ToBase64(answer)};
    } catch (const Refusal& refusal) {
        // Only a Refusal becomes an answer, with its text as the content. Other exceptions go on
        // to the caller.
        return {refusal.status, refusal.what()};
    }
}

} // namespace Olvex::Servers
