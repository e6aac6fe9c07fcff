// The client of the cloud-account service: a user id for the device, the profile stored under it, and an e-mail address
// that leads back to it. The game's own copy of the player goes to the web service instead.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"

namespace Olvex::Framework::IO {
class IProfile;
}

namespace Olvex::ServerControl {

// It works on the save game's active profile. Each group of operations does one thing at a time, and refuses more.
class CloudInterface : public Engine::Component, public Framework::Singleton<CloudInterface> {
public:
    using Profile = Framework::IO::IProfile;

    // ---- The id, and loading ----

    void RequestId(); // unless the profile has one
    Engine::Event<bool, const std::string&> requestIdResult;
    void LoadFromCloudById();
    Engine::Event<const std::optional<std::string>&> loadFromCloudByIdResult; // for LoadGame
    bool isLoading() const { return isLoading_; }
    bool gameLoaded() const { return gameLoaded_; } // the last load brought content

    // The cloud's profile counts when it was played clearly longer. False for content that can't be read.
    bool LoadGame(std::string_view content);

    // ---- Saving ----

    void SaveCloudById(const Profile& profile); // refused until the game is loaded
    Engine::Event<bool> saveCloudByIdResult;
    bool isSaving() const { return isSaving_; }

    // ---- The address ----

    void SendVerification(const std::string& email);
    Engine::Event<bool> sendVerificationResult;
    void VerifyCode(const std::string& email, const std::string& code); // the profile takes that address's id
    Engine::Event<bool> verifyCodeResult;
    bool isVerifing() const { return isVerifing_; }

    // ---- Ids that are no longer used. One waits, also over restarts, until the service has it ----

    static std::string userIdToFree();
    static void setUserIdToFree(std::string_view userId);
    void FreeUserId();
    void Free(std::string_view userId);

    void Created() override { Claim(*this); }
    void Started() override;

protected:
    virtual void ShowError() {} // no id or no content came
    virtual bool ReplaceConflictedProfile(const Profile& /*local*/, const Profile& /*cloud*/) { return true; }

private:
    Engine::Routine AskForId();
    Engine::Routine Load(std::string userId);
    std::optional<std::string> ValueIn(const std::optional<std::string>& answer, const std::string& operation);
    void Settle(const std::shared_ptr<Profile>& cloud);
    Engine::Routine Save(std::string userId, std::string content);
    Engine::Routine Send(std::string email);
    Engine::Routine Verify(std::string email, std::string code, std::string userId);
    void Adopt(const std::string& answer, const std::string& email);
    Engine::Routine Release(std::string userId);

    bool isLoading_ = false;
    bool gameLoaded_ = false;
    bool isSaving_ = false;
    bool isVerifing_ = false;
    bool isFreeing_ = false;
};

} // namespace Olvex::ServerControl
