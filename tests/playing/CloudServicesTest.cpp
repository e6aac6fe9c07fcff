// Tests the services for gifts, ids and the cloud save.
#include "engine/base/Log.h"
#include "engine/outside/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/GameSecrets.h"
#include "game/app/cloud/CloudInterface.h"
#include "game/app/cloud/GiftChecker.h"
#include "game/app/cloud/UserId.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace ServerControl;
using Game::SaveGame;

namespace {

// Notes the results that it is told.
class Client : public CloudInterface {
public:
    // One word for each result, each followed by a space, in the order in which they came. Heard
    // reads and empties it.
    std::string told;
    // Stays empty until a load has reported its result, and also when that result had no content.
    std::optional<std::string> content;

    void Created() override {
        CloudInterface::Created();
        requestIdResult.Add(this, &Client::OnId);
        loadFromCloudByIdResult.Add(this, &Client::OnContent);
        // These three share one listener, so a "yes" doesn't tell which service it came from. The
        // tests therefore wait for one answer before they ask for the next.
        for (auto* result : {&saveCloudByIdResult, &sendVerificationResult, &verifyCodeResult}) {
            result->Add(this, &Client::OnResult);
        }
    }

private:
    // Replaces the visible error with a word, so that tests can also check whether it came before
    // or after the result.
    void ShowError() override { told += "error "; }
    void OnResult(bool success) { told += success ? "yes " : "no "; }
    void OnId(bool success, const std::string& id) { told += (success ? id : "none") + " "; }
    void OnContent(const std::optional<std::string>& loaded) { content = loaded; }
};

class CloudServicesTest : public GameTest {
protected:
    // Stands for a call that fails on the way. The replaced Http turns it into an error instead of
    // handing it over as content.
    static constexpr const char* BrokenLine = "(broken)";

    // Gives the player the id 42 and each service a short address of its own. All questions then
    // end in the function below, which notes them and replies from the answers map.
    CloudServicesTest() {
        game.Prepare();
        SaveGame::profile().userId = "42";
        auto& secrets = Plugins::GameSecrets::instance();
        secrets.md5 = "salt";
        secrets.giftCheckUrl = "cloud/gift";
        secrets.requestUserIdUrl = "cloud/id";
        secrets.loadGameUrl = "cloud/load";
        secrets.saveGameUrl = "cloud/save";
        secrets.requestEmailUrl = "cloud/send";
        secrets.verifyEmailUrl = "cloud/verify";
        secrets.freeUserIdUrl = "cloud/free";
        Http::Replace([this](const Http::Question& question) -> Http::Answer {
            if (!question.address.starts_with("cloud/")) return {.error = "not here"};
            // Cuts off the six characters of "cloud/", so "cloud/gift" is noted and answered under
            // "gift".
            const std::string call = question.address.substr(6);
            // Counted as soon as it is asked, so calls that fail or are still held back are
            // included.
            ++counts[call];
            // Fields are overwritten one by one, so the map holds the latest value of each field
            // and not a list of calls.
            for (const auto& [name, value] : question.form->fields) sent[call][name] = value;
            // A service without an entry gets an empty one here and so replies with empty content,
            // not with an error.
            if (answers[call] == BrokenLine) return {.error = "broken line"};
            return {.content = answers[call], .ready = [this] { return !holdsBack; }};
        });
    }

    // Does the same as the services expect: the MD5 of the text with the salt behind it, in small
    // letters.
    static std::string Signed(const std::string& text) {
        return ToLower(Framework::Utility::GenerateMD5(text + "salt"));
    }
    // Waits for the answer and empties the notes, so the next call hears only what is new.
    std::string Heard(Client& client) {
        player.Wait(0.1);
        return std::exchange(client.told, "");
    }

    std::map<std::string, std::string> answers;
    std::map<std::string, std::map<std::string, std::string>> sent;
    std::map<std::string, int> counts;
    // While this is true, questions are noted but their answers don't become ready.
    bool holdsBack = false;
};

} // namespace

TEST_F(CloudServicesTest, GiftsAreReadAndOutlastWhatFails) {
    using Gifts = std::optional<std::vector<int32_t>>;
    auto& checker = Object::Make("Gifts").Add<GiftChecker>();
    player.Wait(0.1);
    // The checker has asked by itself once it was made, since Check hasn't been called yet.
    EXPECT_EQ(sent["gift"]["hash"], Signed("42"));
    // The steps build on each other. The first brings id 7 and three gifts, of which the
    // unreadable "abc" becomes 0. An answer without gifts, a refusal and a broken line leave all
    // that as it was. An unreadable id keeps the 7 but takes the gifts away.
    const struct {
        const char* answer;
        int id;
        Gifts gifts;
    } steps[] = {{"success||7|100|abc|250", 7, Gifts({100, 0, 250})},
                 {"success|8", 7, Gifts({100, 0, 250})},
                 {"failed|8|1", 7, Gifts({100, 0, 250})},
                 {BrokenLine, 7, Gifts({100, 0, 250})},
                 {"success|x|1", 7, std::nullopt}};
    for (const auto& [answer, id, gifts] : steps) {
        answers["gift"] = answer;
        checker.Check();
        player.Wait(0.1);
        EXPECT_EQ(checker.giftId(), id) << answer;
        EXPECT_EQ(checker.gifts(), gifts) << answer;
    }
    // The first question stays unanswered, so the second Check must not ask again.
    holdsBack = true;
    counts.clear();
    checker.Check();
    checker.Check();
    EXPECT_EQ(counts["gift"], 1);
}

// 2147483647 is the largest signed 32-bit number, and a negative id gets a code as well. An id
// that is no number is merely put into capitals.
TEST_F(CloudServicesTest, AUserIdBecomesACode) {
    EXPECT_EQ(UserId::Encode("1000001"), "29424K");
    EXPECT_EQ(UserId::Encode("2147483647"), "MXK9FFFF");
    EXPECT_EQ(UserId::Encode("-1703937"), "FFFFFFFF");
    EXPECT_EQ(UserId::Encode("User1"), "USER1");
}

TEST_F(CloudServicesTest, AnIdIsAskedForOnlyWithoutOne) {
    auto& client = Object::Make("Cloud").Add<Client>();
    // With an id in the profile the answer comes from there, and the service isn't asked at all.
    client.RequestId();
    EXPECT_EQ(Heard(client), "42 ");
    EXPECT_EQ(counts["id"], 0);

    SaveGame::profile().userId = "";
    // In each of these cases the error is shown first and then the listeners hear that there is no
    // id. An empty field before the number counts as a failure too.
    for (const char* answer : {BrokenLine, "", "failed", "success||7"}) {
        answers["id"] = answer;
        client.RequestId();
        EXPECT_EQ(Heard(client), "error none ") << answer;
    }
    // Blanks and the line break around the number are cut off.
    answers["id"] = "success| 77\n";
    client.RequestId();
    EXPECT_EQ(Heard(client), "77 ");
    // There is no user id yet that could be signed, so the device's id and model take its place.
    EXPECT_EQ(sent["id"]["hash"], Signed(Device::id() + Device::model()));
}

TEST_F(CloudServicesTest, WhatWasSavedComesBackWhenItWasPlayedClearlyLonger) {
    auto& client = Object::Make("Cloud").Add<Client>();
    // Nothing has been loaded yet, so the client can't know what the cloud holds. It refuses
    // without asking the service.
    client.SaveCloudById(SaveGame::profile());
    EXPECT_EQ(Heard(client), "no ") << "it might overwrite a better one";
    EXPECT_EQ(counts["save"], 0);

    // A cloud that holds no game yet. Loading this counts as a success and opens the way for
    // saving.
    answers = {{"load", "success|empty"}, {"save", "success"}};
    client.LoadFromCloudById();
    player.Wait(0.1);
    EXPECT_TRUE(client.LoadGame(client.content.value()));
    SaveGame::profile().setTotalPlayTime(1'000);
    SaveGame::profile().googleId = "of the cloud";
    client.SaveCloudById(SaveGame::profile());
    EXPECT_EQ(Heard(client), "yes ");
    const std::string content = sent["save"]["content"];
    // The saved content isn't plain text: the id that was just set can't be found in it.
    EXPECT_EQ(content.find("of the cloud"), std::string::npos);

    SaveGame::profile().googleId = "of the device";
    // The cloud's game was played for 1000. Against 980 its lead of 20 is too small and the
    // device's game stays; against 969 the lead of 31 is enough. LoadGame returns true either way,
    // so only the id shows which game was kept.
    for (const auto& [played, kept] : {std::pair(980, "of the device"), std::pair(969, "of the cloud")}) {
        SaveGame::profile().setTotalPlayTime(played);
        EXPECT_TRUE(client.LoadGame(content));
        EXPECT_EQ(SaveGame::profile().googleId(), kept);
    }
    player.ExpectError("Invalid load data");
    EXPECT_FALSE(client.LoadGame(""));
    player.Frame();
}

TEST_F(CloudServicesTest, AVerifiedAddressBringsItsIdAndTheOldOneIsFreedInTheEnd) {
    auto& client = Object::Make("Cloud").Add<Client>();
    for (const auto& [answer, heard] : {std::pair("success", "yes "), {"failed", "no "}, {BrokenLine, "no "}}) {
        answers["send"] = answer;
        client.SendVerification("sara@example.org");
        EXPECT_EQ(Heard(client), heard) << answer;
    }
    EXPECT_EQ(sent["send"]["lang"], "english");

    // Freeing is set to fail in advance, so that the old id is still waiting to be freed after the
    // verification succeeds.
    answers = {{"verify", "failed"}, {"free", BrokenLine}};
    client.VerifyCode("sara@example.org", "1");
    EXPECT_EQ(Heard(client), "no ");
    EXPECT_EQ(counts["free"], 0);
    answers["verify"] = "success||77";
    client.VerifyCode("sara@example.org", "123");
    EXPECT_EQ(Heard(client), "yes ");
    // Signed are the address, the code 123 and the id 42 without anything between them. It is
    // still the old id, because the new one only comes with the answer.
    EXPECT_EQ(sent["verify"]["hash"], Signed("sara@example.org12342"));
    EXPECT_EQ(SaveGame::profile().userId(), "77");

    // Imitates a new start of the game: the client is gone and the preferences are read again, so
    // the id to free must have been stored.
    client.object().Destroy();
    player.Frame();
    Preferences::Reload();
    answers["free"] = "success";
    Object::Make("Cloud").Add<Client>();
    player.Wait(0.1);
    // One call failed right after the verification, and the second was made by the new client on
    // its own.
    EXPECT_EQ(counts["free"], 2);
    EXPECT_EQ(sent["free"]["userid"], "42");
    EXPECT_EQ(CloudInterface::userIdToFree(), "");
}

} // namespace Olvex::Testing
