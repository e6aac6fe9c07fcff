// Tests the local HTTP server, also with slow, silent and hostile clients.
#include "servers/web/HttpServer.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <list>
#include <optional>

#include "engine/base/Errors.h"

using namespace std::chrono_literals;
using Engine::Http::Answer;
using Engine::Http::Question;
using Olvex::Servers::HttpServer;
using Clock = std::chrono::steady_clock;

namespace {

// A client on a bare socket, so that a test can send broken or half-finished requests and choose
// when each byte leaves. It owns its descriptor and closes it at the end. The lists below
// therefore build their guests in place with emplace_back, since a copy would close the same
// descriptor twice.
class Guest {
public:
    // The socket exists by now, because line_ is initialised before this body runs. A failed
    // connection is reported but doesn't end the test.
    explicit Guest(const HttpServer& server) {
        const sockaddr_in place{AF_INET, htons(server.port()), {htonl(INADDR_LOOPBACK)}};
        const timeval patience{5, 0};
        // After five seconds without data recv returns -1 and Hear gives back what it has, so a
        // server that never closes makes a test fail instead of hang.
        setsockopt(line_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        EXPECT_EQ(connect(line_, reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
    }
    ~Guest() { close(line_); }

    // Without MSG_NOSIGNAL, writing to a connection that the server has closed would raise SIGPIPE
    // and end the whole test program. The first write after such a closing can still succeed,
    // because the system only learns from the reply that nobody is there, so tests that wait for a
    // refusal call this repeatedly.
    bool Say(const std::string& words) const { return send(line_, words.data(), words.size(), MSG_NOSIGNAL) >= 0; }
    std::string Hear() const { // reads until the server closes the connection
        std::string heard;
        char part[4096];
        // Zero means that the server has closed in an orderly way, a negative count means an error
        // or the timeout; both end the loop.
        for (ssize_t count; (count = recv(line_, part, sizeof part, 0)) > 0;) {
            heard.append(part, static_cast<size_t>(count));
        }
        return heard;
    }

private:
    int line_ = socket(AF_INET, SOCK_STREAM, 0);
};

// Sends one request over its own connection and waits until the server closes it. The number
// starts after the nine characters of "HTTP/1.1 ", so "HTTP/1.1 404 ..." gives 404. Silence or
// anything else gives 0, which no test expects.
int StatusOf(const HttpServer& server, const std::string& words) {
    const Guest guest(server);
    guest.Say(words);
    const std::string heard = guest.Hear();
    return heard.starts_with("HTTP/1.1 ") ? std::stoi(heard.substr(9)) : 0;
}

// Shows the tests what the server understood: the file of a form comes back byte by byte, and a
// question without one gets its own address. An address that ends with /throw stands for a handler
// that fails, which has to become status 500.
Answer Echo(const Question& question) {
    if (question.address.ends_with("/throw")) throw std::runtime_error("meant to happen");
    if (!question.form || !question.form->file) return {.content = question.address};
    return {.content = {question.form->file->content.begin(), question.form->file->content.end()}};
}

// How the first line ends, with the one header that no request may lack.
const std::string Version = " HTTP/1.1\r\nHost: here\r\n";

// Counts the length from the content, so a test can spoil or cut off the form while the headers
// stay correct. "--XY\r\n", for example, is announced as 6 bytes. The boundary has to match the
// "--XY" in FormHead and in the tests.
std::string Post(const std::string& content) {
    return "POST /" + Version +
           "Content-Type: multipart/form-data; boundary=XY\r\nContent-Length: " + std::to_string(content.size()) +
           "\r\n\r\n" + content;
}

// Version ends its last header line, so one more line break makes the empty line that ends the
// headers. These constants must stay below Version, since constants of one file are initialised
// from top to bottom.
const std::string Hello = "GET /hello" + Version + "\r\n";
// Opens a form and the headers of its first part; the content follows directly, and the test
// itself adds "\r\n--XY--" to end the form.
const std::string FormHead = "--XY\r\nContent-Disposition: form-data; name=\"a\"\r\n\r\n";

} // namespace

TEST(HttpServer, AnswersWhateverIsSaidToIt) {
    const HttpServer server(&Echo);
    // The length 4194305 is one byte more than 4 MiB and is refused from the header alone, as no
    // content follows. A chunked body gets 411 even when a length stands beside it. The a=b case
    // gets 200 because Echo answers with the address when there is no file.
    const std::pair<std::string, int> cases[] = {
        {Hello, 200},
        {"GET /throw" + Version + "\r\n", 500},
        {"DELETE /" + Version + "\r\n", 405},
        {"GET /" + Version + "no header\r\n\r\n", 400},
        {"POST /" + Version + "\r\n", 411},
        {"POST /" + Version + "Content-Length: 2\r\nTransfer-Encoding: chunked\r\n\r\n", 411},
        {"POST /" + Version + "Content-Length: -1\r\n\r\n", 400},
        {"POST /" + Version + "Content-Length: 4194305\r\n\r\n", 413},
        {"POST /" + Version + "Content-Length: 2\r\n\r\nhi", 400},
        {"POST /" + Version + "Content-Type: application/x-www-form-urlencoded\r\nContent-Length: 3\r\n\r\na=b", 200},
        {"GET /" + Version + "Transfer-Encoding: chunked\r\n\r\n", 411},
        {"GET /" + Version + "Content-Length: 4194305\r\n\r\n", 413},
        {Post("--XY\r\n"), 400},
        {Post(FormHead + "cut off"), 400},
        {Post("--XY\r\n\r\nno name\r\n--XY--"), 400},
        {Post(FormHead + "hi\r\n--XY--"), 200},
    };
    for (const auto& [words, status] : cases) EXPECT_EQ(StatusOf(server, words), status) << words;
}

TEST(HttpServer, TakesALargeFileAsItWasSent) {
    const HttpServer server(&Echo);
    // Each piece begins like the delimiter "\r\n--XY" but has a zero byte in place of the Y, so a
    // reader that decides too early or stops at zero bytes would lose data. The explicit 6 keeps
    // that zero in the string. The size so far follows, 0, then 7, then 14, so that a lost or
    // swapped piece shows too.
    std::string bytes;
    while (bytes.size() < 300'000) bytes += std::string("\r\n--X\0", 6) + std::to_string(bytes.size());
    const Guest guest(server);
    guest.Say(Post(FormHead + bytes + "\r\n--XY--\r\n"));
    EXPECT_TRUE(guest.Hear().ends_with("\r\n\r\n" + bytes));
}

// Also runs with the sanitizer, which would find the memory that the library loses when a form contains another form.
TEST(HttpServer, ReadsOnlyTheFirstPartOfAForm) {
    const HttpServer server(&Echo);
    // A part that is itself a form, with its own boundary IN, and that ends at once.
    const std::string nested = "--XY\r\nContent-Type: multipart/mixed; boundary=IN\r\n\r\n--IN--\r\n";
    const Guest guest(server);
    // The part without a name would bring status 400 if it came first, as in the table above. Here
    // the first part is already complete, so what follows must not change the answer.
    guest.Say(Post(FormHead + "first\r\n" + nested + nested + "--XY\r\n\r\nno name\r\n--XY--\r\n"));
    EXPECT_TRUE(guest.Hear().ends_with("\r\n\r\nfirst"));
}

TEST(HttpServer, WhenPlacesRunOutWhoHasBeenSilentLongestLeaves) {
    constexpr size_t Places = 20;
    // Port 0 lets the system choose a free port. The long patience of 60 seconds makes sure that
    // whoever leaves here does so for want of places and not for being slow.
    const HttpServer server(&Echo, HttpServer::Loopback, 0, 60s, Places);
    const std::string form = Post(FormHead + "from a slow line\r\n--XY--");
    const Guest slow(server);
    // Holds back the last 25 bytes, one for each round of the loop. With ten silent guests a
    // round, 250 of them arrive in total, far more than the 20 places.
    size_t said = form.size() - 25;
    slow.Say(form.substr(0, said));
    std::list<Guest> silent;
    for (; said < form.size(); ++said) {
        // Only half of the places are taken between two bytes of the slow guest. With the one of
        // StatusOf that makes 11 newcomers, so somebody else has always been silent for longer
        // than he has. With 20 or more newcomers he could be the one who leaves.
        for (size_t i = 0; i < Places / 2; ++i) silent.emplace_back(server);
        slow.Say(form.substr(said, 1));
        EXPECT_EQ(StatusOf(server, Hello), 200);
    }
    EXPECT_TRUE(slow.Hear().ends_with("from a slow line"));
    // The first silent guest never asked for anything, so he must not get an answer either.
    EXPECT_EQ(silent.front().Hear(), "");
}

TEST(HttpServer, FormsThatNeverEndTakeNoMoreThanSomeMegabytes) {
    const HttpServer server(&Echo, HttpServer::Loopback, 0, 1h); // nobody leaves because he is slow
    // The announced length is a little over 4,000,000 bytes, still below the limit of 4194304, so
    // the header is accepted. More than 100,000 bytes are missing at the end, so the form stays
    // unfinished.
    const std::string form = Post(std::string(4'000'000, 'x')).substr(0, 3'900'000);
    std::list<Guest> guests;
    // Twelve such forms come to about 47 MB. When six guests have had to go, at most about 23 MB
    // remain.
    for (int i = 0; i < 12; ++i) guests.emplace_back(server).Say(form);
    const auto start = Clock::now();
    // The only way to notice the closing is to write, so every check sends a byte. With a pause of
    // 10 ms there are at most about 6000 rounds in a minute, too few to complete a form by
    // accident.
    const auto hasLeft = [](const Guest& guest) { return !guest.Say("x"); };
    while (std::ranges::count_if(guests, hasLeft) < 6 && Clock::now() - start < 60s) std::this_thread::sleep_for(10ms);
    EXPECT_GE(std::ranges::count_if(guests, hasLeft), 6);
    EXPECT_EQ(StatusOf(server, Hello), 200);
}

TEST(HttpServer, AnswersAndStopsAtOnceWhileGuestsWait) {
    // The optional lets the test destroy the server while all the guests are still connected,
    // which a plain local variable declared before them would not do.
    std::optional<HttpServer> server(std::in_place, &Echo);
    std::list<Guest> guests;
    for (int i = 0; i < 200; ++i) guests.emplace_back(*server);
    // These have begun a request and stop in the middle of its first line, so the server is
    // waiting for the rest when it is asked to stop.
    for (int i = 0; i < 20; ++i) guests.emplace_back(*server).Say("POST / HT");
    const auto before = Clock::now();
    EXPECT_EQ(StatusOf(*server, Hello), 200);
    server.reset();
    EXPECT_LT(Clock::now() - before, 8s); // the guests may stay connected for ten seconds
}

TEST(HttpServer, LosesPatienceWithAGuestWhoTrickles) {
    // The guest sends a byte about every 5 ms and so is never silent for 50 ms. The limit must
    // therefore hold for the request as a whole, or he could keep his place forever.
    const HttpServer server(&Echo, HttpServer::Loopback, 0, 50ms);
    const Guest guest(server);
    guest.Say("GET /");
    // The loop ends either when the server has hung up or after five seconds, and the check below
    // tells the two apart.
    const auto before = Clock::now();
    while (guest.Say("x") && Clock::now() - before < 5s) std::this_thread::sleep_for(5ms);
    EXPECT_LT(Clock::now() - before, 5s);
}

TEST(HttpServer, SaysWhyItCantListen) {
    const HttpServer first(&Echo);
    try {
        // The first server holds its port until the end of the test, so this constructor has to
        // throw. The message must end with the system's own reason.
        const HttpServer second(&Echo, HttpServer::Loopback, first.port());
        FAIL();
    } catch (const Engine::InputOutputError& error) {
        EXPECT_TRUE(std::string_view(error.what()).ends_with("Address already in use")) << error.what();
    }
}
