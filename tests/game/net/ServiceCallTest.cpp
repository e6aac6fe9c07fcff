// Tests how calls to the web service are sent, waited for and given up.
#include "game/net/ServiceCall.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"
#include "engine/storage/TextTable.h"
#include "framework/core/plugins/SettingsManager.h"
#include "tests/game/net/WebService.h"

using namespace ZubClient;
using Olvex::Game::GameSettings;
using ServerEncoding::IntData;

namespace {

// Adds to the recorded web service what a request needs besides address and key: a table of method
// names and the marker that opens each body. A call sends nothing when it is created; the first
// done() sends it and later ones look for the answer, so the tests steer the sending by when they
// ask. Afterwards they check the recorded questions, the result and the log.
class ServiceCallTest : public WebService {
protected:
    ServiceCallTest() {
        // Maps the name used in the code to the one that is sent, such as "Ping" to "p". Rename
        // and Unknown have no row on purpose.
        Engine::Assets::Register<Engine::TextTable>(
            "ZbMethods", [](Engine::TextTable& methods) { methods.rows = {{"GetCost", {"cost/2"}}, {"Ping", {"p"}}}; });
        // Hexadecimal digits in mixed case, which become the four bytes 01 02 0a ff at the start
        // of a body.
        Olvex::Plugins::SettingsManager::instance().Set("GGS_MARKER", "01020aFF");
    }
};

class GetCost : public ServiceCall<TextData, int32_t> {
public:
    explicit GetCost(std::string id) : ServiceCall("GetCost", {std::move(id)}) {}
};

class Ping : public ServiceCall<Nothing, Nothing> {
public:
    Ping() : ServiceCall("Ping") {}
};

// Has no row of its own in the table, so the third argument names the row to use instead. Without
// it the call would fail like Unknown below.
class Rename : public ServiceCall<TextData, std::string> {
public:
    Rename() : ServiceCall("Rename", {}, "Ping") {}
};

std::string LastLog() { return Engine::Log::recent().empty() ? "" : Engine::Log::recent().back().message; }

} // namespace

TEST_F(ServiceCallTest, RequestHoldsMarkerKeyMethodAndRecord) {
    // Long enough for its length to need two bytes. 300 is 2 * 128 + 44, so the low seven bits
    // with the continuation bit give ac, and 02 follows.
    GameSettings::instance().serverKey = std::string(300, 'k');
    Ping ping;
    EXPECT_TRUE(questions.empty()); // nothing is sent before the call is waited for
    EXPECT_TRUE(ping.done());
    EXPECT_TRUE(ping.success());
    ASSERT_EQ(questions.size(), 1u);
    EXPECT_EQ(questions[0].address, "http://service/");
    EXPECT_TRUE(questions[0].form->fields.empty());
    EXPECT_EQ(questions[0].form->file->name, "bytes");
    EXPECT_EQ(questions[0].form->file->fileName, "bytes.dat");
    EXPECT_EQ(questions[0].form->file->type, "application/octet-stream");
    // The parts are the marker, the key with its length, the method with its length, and four zero
    // bytes as the length of an empty record. The zeros are built with a count because a literal
    // would end at the first of them.
    EXPECT_EQ(Olvex::Framework::IO::TextOf(body()),
              "\x01\x02\x0a\xff\xac\x02" + std::string(300, 'k') + "\x01p" + std::string(4, '\0'));

    // Negative and too large for 16 bits, so a lost sign or a shortened number would show.
    Answer(IntData{-70'000});
    GetCost cost("x");
    cost.request.text = "user 7";
    EXPECT_TRUE(cost.done());
    EXPECT_EQ(method(), "cost/2");
    EXPECT_EQ(Sent<TextData>().text, "user 7");
    EXPECT_EQ(cost.result(), -70'000);
    // Asking again after the end must not send again: the count stays at two, one for each call.
    EXPECT_TRUE(cost.done());
    EXPECT_EQ(questions.size(), 2u);
}

TEST_F(ServiceCallTest, RoutineWaitsForAnswer) {
    class Shop : public Engine::Component {
    public:
        Engine::Routine Ask() {
            GetCost call("7");
            co_await Engine::Until(call);
            cost = call.result();
        }
        int cost = 0;
    };
    Answer(IntData{12});
    bool isThere = false;
    // The service hands out copies of the answer, but the lambda refers to the variable, so
    // setting isThere later also releases a call that is already under way.
    answer.ready = [&] { return isThere; };
    Shop& shop = Engine::Object::Make().Add<Shop>();
    Engine::World& world = Engine::World::Current();
    world.RunFrame(0.1f);
    shop.Start(shop.Ask());
    // This frame sends the question and leaves the routine waiting, so the cost is still 0.
    world.RunFrame(0.1f);
    EXPECT_EQ(questions.size(), 1u);
    EXPECT_EQ(shop.cost, 0);
    isThere = true;
    world.RunFrame(0.1f);
    EXPECT_EQ(shop.cost, 12);
}

TEST_F(ServiceCallTest, OnlyWhoWaitsWithPatienceGivesASilentServiceUp) {
    answer.ready = [] { return false; };
    Ping endless;
    Ping call;
    // The first done() sends both calls, and the time of waiting starts here.
    EXPECT_FALSE(endless.done());
    EXPECT_FALSE(call.done());
    for (int seconds = 0; seconds < 20; ++seconds) {
        Engine::World::Current().RunFrame(1);
        EXPECT_FALSE(endless.done());
    }
    // Twenty seconds have passed, and it is the awaiter that gives the call up, not done(). It is
    // asked directly, so no routine is needed. The other call was polled all the time and is still
    // open.
    Answered(call).await_ready();
    EXPECT_TRUE(call.done());
    EXPECT_FALSE(call.success());
    EXPECT_EQ(LastLog(), "error at Ping: no answer");
}

TEST_F(ServiceCallTest, AnswersMayBeQuotedOrEmpty) {
    Answer(TextData{"success"});
    // Two quotes in front and one behind, so the quotes at the ends are removed without having to
    // match.
    answer.content = "\"\"" + answer.content + "\"";
    Rename quoted;
    EXPECT_TRUE(quoted.done());
    EXPECT_EQ(quoted.result(), "success");

    // Nothing at all is a valid text, the empty one, but it is no valid number. The same content
    // therefore succeeds for Rename and fails for GetCost.
    for (const char* content : {"", "\"\""}) {
        answer.content = content;
        Rename text;
        EXPECT_TRUE(text.done());
        EXPECT_TRUE(text.success()) << content;
        GetCost number("7");
        EXPECT_TRUE(number.done());
        EXPECT_FALSE(number.success()) << content;
    }
}

TEST_F(ServiceCallTest, FailuresEndTheCallAndAreLogged) {
    Answer(IntData{5});
    // Kept so that the first two cases fail by status or error alone, although their content could
    // be read.
    const std::string sound = answer.content;
    struct {
        Engine::Http::Answer answer;
        const char* log;
    } const cases[] = {
        {{.status = 503, .content = sound}, "error at GetCost: 503"},
        {{.content = sound, .error = "broken line"}, "error at GetCost: broken line"},
        {{.content = sound.substr(0, 4) + '"' + sound.substr(4)}, ""},
        {{.content = "AAAA"}, ""},
    };
    for (const auto& [given, log] : cases) {
        // Each case starts with an empty log, so exactly one message can be demanded of it.
        Engine::Log::Forget();
        answer = given;
        GetCost call("7");
        EXPECT_TRUE(call.done());
        EXPECT_FALSE(call.success()) << given.content;
        EXPECT_EQ(call.result(), 0);
        ASSERT_EQ(Engine::Log::recent().size(), 1u);
        EXPECT_TRUE(LastLog().starts_with(log)) << LastLog();
    }
}

TEST_F(ServiceCallTest, NothingIsSentWithIncompleteSettings) {
    // Neither has a row in the table nor names another one, so there is no method to send.
    class Unknown : public ServiceCall<Nothing, Nothing> {
    public:
        Unknown() : ServiceCall("Unknown") {}
    };
    Unknown unknown;
    EXPECT_TRUE(unknown.done());
    EXPECT_FALSE(unknown.success());

    GameSettings::instance().serverKey = "";
    Ping withoutKey;
    EXPECT_TRUE(withoutKey.done());

    // The key is restored before the marker is cut to two bytes, so each of the three calls fails
    // for one reason only and adds one message.
    GameSettings::instance().serverKey = "key";
    Olvex::Plugins::SettingsManager::instance().Set("GGS_MARKER", "0102");
    Ping withoutMarker;
    EXPECT_TRUE(withoutMarker.done());

    EXPECT_EQ(Engine::Log::recent().size(), 3u);
    EXPECT_TRUE(questions.empty());
}

TEST_F(ServiceCallTest, AddressOfServiceLasts) {
    // Keep also stores the address beyond the run, unlike the plain assignment in WebService.
    GameSettings::instance().serverAddress.Keep("https://other/");
    Ping ping;
    EXPECT_TRUE(ping.done());
    EXPECT_EQ(questions[0].address, "https://other/");

    Engine::Assets::Unload(&Olvex::Plugins::SettingsManager::instance()); // as if the program had been restarted
    // A new object is used because the shared instance still holds the address in memory, which
    // would prove nothing about storage.
    GameSettings next;
    EXPECT_EQ(next.serverAddress(), "https://other/");
}
