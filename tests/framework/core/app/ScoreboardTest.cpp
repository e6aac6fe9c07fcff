// Tests the requests to the scoreboard's server.
#include "framework/core/app/Scoreboard.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"

using namespace Olvex::Framework;
namespace Http = Engine::Http;

namespace {

// Gathers the board's events in one string, so that the test checks their order as well as their
// contents.
class Board : public Scoreboard {
public:
    std::string seen;

    void Created() override {
        getError.Add(this, &Board::OnError);
        getCompleted.Add(this, &Board::OnGet);
        postCompleted.Add(this, &Board::OnPost);
    }

protected:
    std::string security() const override { return "word"; }
    std::string postUrl() const override { return "http://post"; }
    std::string getUrl() const override { return "http://get"; }

private:
    void OnError(Scoreboard& board) { seen += "error " + board.error() + ", "; }
    // The word busy would turn up here if the board still counted as waiting while it hands over a
    // result.
    void OnGet(Scoreboard& board) { seen += board.isBusy() ? "busy" : "got " + board.getResult(); }
    void OnPost(Scoreboard& board) { seen += "posted " + board.postResult() + ", "; }
};

} // namespace

TEST(Scoreboard, SignsPostsAndTellsOfAnswers) {
    std::string asked;
    // The false server accepts posts and fails gets. It holds a reference to the local string, so
    // it must be taken away before the test ends.
    Http::Replace([&](const Http::Question& question) {
        asked += question.address;
        for (const auto& field : question.form->fields) asked += " " + field.name + "=" + field.value;
        return question.address == "http://post" ? Http::Answer{200, "ok"} : Http::Answer{500, "oh"};
    });
    Board& board = Engine::Object::Make().Add<Board>();
    board.Post({{"name", "Ali"}, {"score", "12", true}, {"level", "3", true}});
    // The post is still under way, so this get is turned away: its address is missing from what
    // was asked.
    board.Get("dropped");
    EXPECT_TRUE(board.isBusy());
    Engine::World::Current().RunFrame(0.1);
    EXPECT_EQ(asked, "http://post name=Ali score=12 level=3 hash=c60d4ea18fce3b4951d300c315ed5ab1");

    asked.clear();
    board.Get("7");
    Engine::World::Current().RunFrame(0.1);
    EXPECT_EQ(asked, "http://get limit=10 id=7");
    // A failed get tells of its error first and is then completed too, with the answer's body as
    // its result.
    EXPECT_EQ(board.seen, "posted ok, error 500 Internal Server Error, got oh");
    Http::Replace(nullptr);
}
