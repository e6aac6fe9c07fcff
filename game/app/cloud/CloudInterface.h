// The client of the cloud-account service. It gives the device a user id, stores the profile under it, and lets an
// e-mail address lead back to it. The player's record itself is stored by the web service instead.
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

// Works on the active profile of the save. Loading, saving, verifying and freeing each run one call at a time; further
// calls are refused meanwhile.
class CloudInterface : public Engine::Component, public Framework::Singleton<CloudInterface> {
public:
    using Profile = Framework::IO::IProfile;

    // ---- The id, and loading ----

    void RequestId(); // asks the service for a user id if the profile has none
    Engine::Event<bool, const std::string&> requestIdResult;
    void LoadFromCloudById();
    Engine::Event<const std::optional<std::string>&> loadFromCloudByIdResult; // the content, to be passed to LoadGame
    bool isLoading() const { return isLoading_; }
    bool gameLoaded() const { return gameLoaded_; } // whether the last load brought content

    // Takes the cloud's profile if its play time is clearly longer than the local one. False if the content can't be
    // read.
    bool LoadGame(std::string_view content);

    // ---- Saving ----

    void SaveCloudById(const Profile& profile); // refused unless gameLoaded()
    Engine::Event<bool> saveCloudByIdResult;
    bool isSaving() const { return isSaving_; }

    // ---- The e-mail address ----

    void SendVerification(const std::string& email);
    Engine::Event<bool> sendVerificationResult;
    // On success the profile gets that address's user id.
    void VerifyCode(const std::string& email, const std::string& code);
    Engine::Event<bool> verifyCodeResult;
    bool isVerifing() const { return isVerifing_; }

    // ---- Ids no longer in use. One id is remembered, also over restarts, until the service has freed it ----

    static std::string userIdToFree();
    static void setUserIdToFree(std::string_view userId);
    void FreeUserId();
    void Free(std::string_view userId);

    void Created() override { Claim(*this); }
    void Started() override;

protected:
    virtual void ShowError() {} // called when no id or no content was received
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
