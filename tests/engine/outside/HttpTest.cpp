// Tests requests over HTTP: forms, files, redirects, failures and downloads.
#include "engine/outside/Http.h"

#include <gtest/gtest.h>

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "tests/engine/outside/LocalServer.h"

using namespace Engine;

namespace {

std::string Said(const std::string& status, const std::string& content, const std::string& headers = "") {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(content.size()) + "\r\n" + headers + "\r\n" +
           content;
}

class HttpTest : public testing::Test {
protected:
    // Servers on this machine must not be called through the proxy.
    HttpTest() { setenv("http_proxy", "http://127.0.0.1:1", 1); }

    // Runs frames until the condition is true, for ten seconds at most.
    bool Reach(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            server.Step();
            Http::Poll();
        }
        return true;
    }
    // Returns false if the request isn't done in time, so tests wrap it in ASSERT_TRUE before they
    // read the result.
    bool Finish(const Http::Request& request) {
        return Reach([&] { return request.done(); });
    }

    LocalServer server;
};

} // namespace

TEST_F(HttpTest, SendsFieldsInOrderAsPlainForm) {
    server.answer = [](const auto&) { return Said("200 OK", "success", "Date: Tue, 05 Mar 2024 10:11:12 GMT\r\n"); };
    const Http::Request request =
        Http::Post(server.address("/report"), {{{"version", "12"}, {"condition", "a&b = ü +\n"}, {"device", ""}}, {}});
    ASSERT_TRUE(Finish(request));
    EXPECT_EQ(request.error(), "");
    EXPECT_EQ(request.text(), "success");
    EXPECT_EQ(request.header("date"), "Tue, 05 Mar 2024 10:11:12 GMT");
    // A space becomes %20 and not a plus sign, a real plus becomes %2B, ü becomes its two UTF-8
    // bytes, and an empty value keeps its name.
    EXPECT_EQ(server.visits[0].content, "version=12&condition=a%26b%20%3D%20%C3%BC%20%2B%0A&device=");
}

TEST_F(HttpTest, SendsFileOfAnySizeWithoutAskingFirst) {
    // The length is given because the text begins with a zero byte, at which a plain literal would
    // end.
    server.answer = [](const auto&) { return Said("200 OK", std::string("\0\x1f", 2)); };
    Http::Form form{{{"id", "7"}}, Http::Form::File{"bytes", "bytes.dat", "application/octet-stream", {}}};
    form.file->content.assign(3'000'000, 0);
    form.file->content.back() = 0xff;
    const Http::Request request = Http::Post(server.address("/"), form);
    ASSERT_TRUE(Finish(request));
    EXPECT_EQ(request.bytes().size(), 2u);

    const LocalServer::Visit& visit = server.visits[0];
    // With an Expect header the client would first ask the server for leave to send the content.
    EXPECT_EQ(visit.head.find("Expect"), std::string::npos);
    const size_t field = visit.content.find("name=\"id\"\r\n\r\n7\r\n");
    const size_t file =
        visit.content.find("name=\"bytes\"; filename=\"bytes.dat\"\r\nContent-Type: application/octet-stream\r\n\r\n" +
                           std::string(2'999'999, '\0') + "\xff\r\n");
    // A missing field gives npos, the largest value, and fails here; a missing file would pass, so
    // it needs the check below.
    EXPECT_LT(field, file);
    EXPECT_NE(file, std::string::npos);
}

TEST_F(HttpTest, RunsManyAtOnceAndEndsThoseLetGo) {
    std::string open = "/c";
    server.answer = [&](const LocalServer::Visit& visit) {
        // Only the path in open gets its answer. The lambda holds open by reference, so changing
        // it later releases another request.
        return visit.head.starts_with("GET " + open) ? Said("200 OK", open) : std::string();
    };
    Http::Request a = Http::Get(server.address("/a"));
    const Http::Request b = Http::Get(server.address("/b"));
    const Http::Request c = Http::Get(server.address("/c"));
    ASSERT_TRUE(Finish(c));
    EXPECT_FALSE(a.done() || b.done());
    // Dropping the last handle must close the connection, which the server notes as left.
    a = {};
    ASSERT_TRUE(Reach([&] {
        return std::any_of(server.visits.begin(), server.visits.end(),
                           [](const auto& visit) { return visit.left && visit.head.starts_with("GET /a"); });
    }));
    open = "/b";
    ASSERT_TRUE(Finish(b));
    EXPECT_EQ(b.text(), "/b");
}

TEST_F(HttpTest, FailsWithReasonButWithoutAddress) {
    // The reason is expected in standard words and not in those of the server: "400 no way"
    // becomes "400 Bad Request", and the unknown 599 is named after its class. An empty reason
    // only demands that there is some error.
    const struct {
        const char* path;
        std::string said;
        const char* reason;
    } cases[] = {
        {"/", Said("400 no way", "bad"), "400 Bad Request"},
        {"/", Said("404 Not Found", "<html>"), "404 Not Found"},
        {"/", Said("599 Odd", ""), "599 Server Error"},
        {"/", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", ""},
        {"/", "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n", ""},
        {"/", "no answer at all", ""},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.said);
        server.answer = [&](const auto&) { return each.said; };
        const Http::Request request = Http::Get(server.address(each.path));
        ASSERT_TRUE(Finish(request));
        EXPECT_NE(request.error(), "");
        EXPECT_NE(request.error().find(each.reason), std::string::npos);
        EXPECT_EQ(request.error().find("127.0.0.1"), std::string::npos);
    }
    // None of these gets an answer, so the status stays 0, and the failure is reported by the
    // request instead of an exception.
    for (const char* address : {"", "http://", "file:///etc/passwd", "ftp://127.0.0.1/x", "http://127.0.0.1:1/x"}) {
        SCOPED_TRACE(address);
        const Http::Request request = Http::Get(address);
        ASSERT_TRUE(Finish(request));
        EXPECT_EQ(request.status(), 0);
        EXPECT_EQ(request.text(), "");
        EXPECT_NE(request.error(), "");
        EXPECT_EQ(request.error().find("127.0.0.1"), std::string::npos);
    }
}

TEST_F(HttpTest, FollowsRedirectsAndMendsAddresses) {
    server.answer = [](const LocalServer::Visit& visit) {
        if (visit.head.starts_with("GET /new ")) return Said("200 OK", "here");
        // The date belongs to the redirect only; the final answer has none, so header("Date") must
        // be empty in the end.
        return Said("301 Moved", "elsewhere", "Location: /new\r\nDate: yesterday\r\n");
    };
    // The space, the ü and the line break must be encoded while the existing %20 stays as it is.
    // An unencoded line break would start a header of its own.
    const Http::Request request = Http::Get(server.address("/old?name=Main menü%20\r\nX-Extra: 1"));
    ASSERT_TRUE(Finish(request));
    EXPECT_EQ(request.text(), "here");
    EXPECT_EQ(request.header("Date"), "");
    EXPECT_EQ(server.visits[0].head.substr(0, server.visits[0].head.find(" HTTP")),
              "GET /old?name=Main%20men%C3%BC%20%0D%0AX-Extra:%201");
}

TEST_F(HttpTest, ASilentLineIsGivenUpButNotASlowOne) {
    server.answer = [](const auto&) { return ""; };
    const Http::Request slow = Http::Get(server.address("/slow"));
    const Http::Request silent = Http::Get(server.address("/silent"));
    const auto arrived = [&] { return server.visits.size() == 2 && !server.visits[1].head.empty(); };
    ASSERT_TRUE(Reach([&] { return arrived() && !slow.done(15) && !silent.done(15); }));
    // The two connections may arrive in either order, so the path decides which is which: first is
    // the slow one, second the silent one.
    const LocalServer::Visit& first = server.visits[server.visits[0].head.starts_with("GET /silent") ? 1 : 0];
    const LocalServer::Visit& second = server.visits[&first == &server.visits[0] ? 1 : 0];

    for (const std::string part : {"HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\n", "a", "b", "c"}) {
        // Silence is measured in the time of frames, so no real waiting is needed. The slow line
        // gets a part every 10 seconds, below the limit of 15; the silent one is past it after the
        // second round, at 20.
        World::Current().RunFrame(10);
        EXPECT_FALSE(slow.done(15));
        // Without MSG_NOSIGNAL, sending to a closed connection would end the whole process with a
        // signal instead of failing here.
        send(first.socket, part.data(), part.size(), MSG_NOSIGNAL);
        // A short real pause lets the part pass through the socket before the next round moves the
        // time on.
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        silent.done(15);
    }
    EXPECT_TRUE(slow.done(15));
    EXPECT_EQ(slow.text(), "abc");
    EXPECT_TRUE(silent.done());
    EXPECT_EQ(silent.error(), "no answer");

    // The connection was reset, so data that was still waiting can't arrive any more.
    char byte = 0;
    EXPECT_EQ(recv(second.socket, &byte, 1, MSG_DONTWAIT), -1);
    EXPECT_EQ(errno, ECONNRESET);
}

TEST_F(HttpTest, DownloadedFileAppearsOnlyWhole) {
    const std::string folder = Files::persistentFolder();
    const std::string file = folder + "/new/video.mp4";
    const auto files = [&] { return std::distance(std::filesystem::directory_iterator(folder + "/new"), {}); };
    Files::CreateFolder(folder + "/new");
    // A partial file left by an earlier run; the count of files at the end shows that it has to be
    // removed.
    Files::Replace(file + "_Tmp9", std::string_view("of a game that was killed"));

    server.answer = [](const auto&) { return std::string(); };
    Http::Request request = Http::Download(server.address("/"), file);
    // Two downloads to the same file must not disturb each other's unfinished data; both have to
    // succeed.
    const Http::Request twin = Http::Download(server.address("/"), file);
    ASSERT_TRUE(Reach([&] { return server.visits.size() == 2; }));
    EXPECT_FALSE(Files::Exists(file));
    server.answer = [](const auto&) { return Said("200 OK", "first"); };
    ASSERT_TRUE(Finish(request));
    ASSERT_TRUE(Finish(twin));
    EXPECT_EQ(request.error() + twin.error(), "");
    EXPECT_EQ(Files::ReadText(file), "first");

    // One answer breaks off after 4 of 9 bytes, the other is an error page. Neither may replace
    // the file that is already there.
    for (const char* said :
         {"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", "HTTP/1.1 404 Not Found\r\n\r\nlost"}) {
        server.answer = [&](const auto&) { return said; };
        request = Http::Download(server.address("/"), file);
        ASSERT_TRUE(Finish(request));
        EXPECT_NE(request.error(), "");
    }
    request = Http::Download(server.address("/"), file); // dropping the request ends it
    request = {};
    EXPECT_EQ(Files::ReadText(file), "first");
    // Just video.mp4 is left: no partial file of the failed, dropped or earlier downloads.
    EXPECT_EQ(files(), 1);

    // The folder would have to lie inside a file, so it can't be made; this too must show up as an
    // error of the request.
    request = Http::Download(server.address("/"), file + "/below-a-file");
    ASSERT_TRUE(Finish(request));
    EXPECT_NE(request.error(), "");
}

TEST(Http, StandInAnswersInPlaceOfNetwork) {
    std::vector<std::string> asked;
    bool arrived = false;
    Http::Replace([&](const Http::Question& question) {
        asked.push_back(question.address + (question.form ? question.form->fields[0].value : ""));
        // The answer counts as arrived once ready returns true; until then done() is false and
        // there is no error.
        return Http::Answer{.status = 503, .content = "later", .ready = [&] { return arrived; }};
    });
    const Http::Request request = Http::Post("https://game.example/", {{{"id", "5"}}, {}});
    EXPECT_FALSE(request.done());
    EXPECT_EQ(request.error(), "");
    arrived = true;
    EXPECT_TRUE(request.done());
    EXPECT_EQ(request.error(), "503 Service Unavailable");
    // A status that counts as an error still leaves the content readable.
    EXPECT_EQ(request.text(), "later");
    // One entry shows that asking done() repeatedly doesn't send the question again.
    EXPECT_EQ(asked, std::vector<std::string>{"https://game.example/5"});
}
