/*
 * Exchanges the profile and its user id with the cloud service through signed HTTP posts. Each
 * public call checks its conditions and starts a coroutine, which sets a busy flag, awaits the
 * answer, clears the flag and reports through an event. The usual order is RequestId,
 * LoadFromCloudById, LoadGame with the content received, then SaveCloudById, which is refused
 * until a load has brought content. Verifying an e-mail address can exchange the profile's id for
 * another; the old id is then remembered in the preferences until the service has released it.
 */
#include "game/app/cloud/CloudInterface.h"

#include "ads/AppSetting.h"
#include "engine/base/Log.h"
#include "engine/outside/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/ISaveData.h"
#include "framework/io/SaveGame.h"
#include "framework/io/SaveUtil.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "framework/text/Localization.h"
#include "game/app/cloud/SignedForm.h"

namespace Olvex::ServerControl {

using namespace Engine;
using namespace Framework::IO;

namespace {

constexpr std::string_view FreeUserIdKey = "FREEUSERID";
// Stands for "nothing stored yet". It counts as content, so after it gameLoaded_ is true and a new
// player's first save is let through.
constexpr std::string_view NoSave = "empty";
constexpr double ClearlyLonger = 30; // seconds of play

Plugins::GameSecrets& Secrets() { return Plugins::GameSecrets::instance(); }
SaveGame& Saves() { return *Ref(SaveGame::instance()); }

IProfile& Active() {
    IProfile* profile = Saves().activeProfile();
    if (!profile) throw InvalidOperation("the save game is not loaded");
    return *profile;
}

void Refuse(Event<bool>& result, const char* why) {
    Log::Error(why);
    result(false);
}

} // namespace

// ---- The id, and loading ----

void CloudInterface::RequestId() {
    if (isLoading_) return Log::Error("you can't call RequestId while CloudInterface is busy");
    // Answered without asking the service, and before RequestId returns, so listeners must be
    // attached beforehand.
    if (!Active().userId().empty()) return requestIdResult(true, Active().userId());
    Start(AskForId());
}

Routine CloudInterface::AskForId() {
    using namespace Advertisement;
    isLoading_ = true;
    const std::string market(MarketTypeNames[static_cast<size_t>(AppSetting::market())]);
    const Http::Request request = PostSigned(
        Secrets().requestUserIdUrl(), {{"devid", Device::id()}, {"devmodel", Device::model()}, {"market", market}},
        Device::id() + Device::model());
    co_await Answered(request);
    if (const auto id = ValueIn(AnswerTo(request), "RequestId")) {
        Active().userId = std::string(Trim(*id));
        Saves().Save(false);
    }
    // Cleared before the event, so that a listener can call LoadFromCloudById at once; both share
    // this flag.
    isLoading_ = false;
    // The result is read from the profile, not from the answer: a failed request gives false as
    // long as the profile has no id.
    requestIdResult(!Active().userId().empty(), Active().userId());
}

void CloudInterface::LoadFromCloudById() {
    if (isLoading_) return Log::Error("you can't call LoadFromCloudById while CloudInterface is busy");
    if (Active().userId().empty()) {
        return Log::Error("Invalid userId: you have to get valid userId before calling LoadFromCloudById");
    }
    Start(Load(Active().userId()));
}

Routine CloudInterface::Load(std::string userId) {
    isLoading_ = true;
    const Http::Request request = PostSigned(Secrets().loadGameUrl(), {{"userid", userId}}, userId);
    co_await Answered(request);
    std::optional<std::string> content = ValueIn(AnswerTo(request), "LoadFromCloudById");
    if (content) content = std::string(Trim(*content));
    // Blank content counts as none, so it doesn't open the way for saving. An absent value never
    // equals "" and passes through unchanged.
    if (content == "") content.reset();
    isLoading_ = false;
    // Set anew by each load, so a failed one blocks saving again even if an earlier one succeeded.
    gameLoaded_ = content.has_value();
    loadFromCloudByIdResult(content);
}

// Reads the value from an answer of the form "success|value".
std::optional<std::string> CloudInterface::ValueIn(const std::optional<std::string>& answer,
                                                   const std::string& operation) {
    if (answer && IsSuccess(*answer)) {
        const std::vector<std::string> parts = Split(*answer, "|");
        // Exactly two parts are accepted: "success|57" gives "57", while "success" and
        // "success|57|x" are logged and end in ShowError.
        if (parts.size() == 2) return parts[1];
        Log::Plain("invalid " + operation + " result format : " + *answer);
    } else if (answer && !answer->empty()) {
        Log::Plain(*answer);
    }
    ShowError();
    return std::nullopt;
}

// True means that the content was understood, not that it was taken over: the local profile may
// well stay.
bool CloudInterface::LoadGame(std::string_view content) {
    if (content.empty()) {
        Log::Error("Invalid load data");
        return false;
    }
    if (content == NoSave) return true;
    const std::optional<std::string> xml = SecurePlayerPrefs::TryDecrypt(content, Secrets().saveSecretKey());
    if (!xml) return false;
    // The marker is accepted in plain form above and in encrypted form here.
    if (*xml == NoSave) return true;

    // Read into a profile of its own, so that content which breaks off halfway leaves the active
    // one untouched.
    const std::shared_ptr<Profile> cloud = Saves().CreateProfile();
    if (!Log::Contain("reading the cloud's profile", this, [&] { SaveUtil::LoadFromXmlContent(*cloud, *xml); })) {
        return false;
    }
    // With 1000 seconds played locally, a cloud profile of 1030 is ignored and one of 1031 goes to
    // Settle.
    if (cloud->totalPlayTime() > Active().totalPlayTime() + ClearlyLonger) Settle(cloud);
    return true;
}

// Runs only for a cloud profile that is clearly ahead. If ReplaceConflictedProfile keeps the local
// progress, the cloud's id is still taken over, so later saves go to that account.
void CloudInterface::Settle(const std::shared_ptr<Profile>& cloud) {
    if (ReplaceConflictedProfile(Active(), *cloud)) {
        Saves().ReplaceActiveProfile(cloud);
    } else if (!cloud->userId().empty()) {
        Active().userId = cloud->userId();
    }
    Saves().Save(false);
}

// ---- Saving ----

void CloudInterface::SaveCloudById(const Profile& profile) {
    // Saving before a load could overwrite a cloud profile that nobody has looked at yet.
    if (!gameLoaded_ || profile.userId().empty()) return saveCloudByIdResult(false);
    if (isSaving_) return;
    // The text is made before the coroutine starts, so later changes to the profile don't reach
    // the running save.
    const std::string xml = SaveUtil::SaveToXmlContent(profile);
    Start(Save(profile.userId(), SecurePlayerPrefs::Encrypt(xml, Secrets().saveSecretKey())));
}

Routine CloudInterface::Save(std::string userId, std::string content) {
    isSaving_ = true;
    const Http::Request request =
        PostSigned(Secrets().saveGameUrl(), {{"userid", userId}, {"content", content}}, userId);
    co_await Answered(request);
    const std::string answer = AnswerTo(request).value_or("");
    // The whole answer must match here; unlike with IsSuccess, a longer text beginning with
    // "success" counts as a failure.
    const bool isSaved = answer == "success";
    if (!isSaved && !answer.empty()) Log::Plain(answer);
    isSaving_ = false;
    saveCloudByIdResult(isSaved);
}

// ---- The e-mail address ----

void CloudInterface::SendVerification(const std::string& email) {
    if (isVerifing_) return;
    if (!Framework::Utility::IsEmailValid(email)) return Refuse(sendVerificationResult, "invalid email");
    Start(Send(email));
}

Routine CloudInterface::Send(std::string email) {
    using namespace Framework;
    isVerifing_ = true;
    const std::string language = ToLower(LanguageNames[static_cast<size_t>(Localization::selectedLanguage())]);
    const Http::Request request =
        PostSigned(Secrets().requestEmailUrl(), {{"email", email}, {"lang", language}}, email);
    co_await Answered(request);
    isVerifing_ = false;
    const std::optional<std::string> answer = AnswerTo(request);
    if (!answer) co_return sendVerificationResult(false);
    if (answer->empty()) co_return;
    // A refusal is an ordinary answer and isn't logged. Both a refusal and an unknown text are
    // reported as false.
    if (!IsSuccess(*answer) && !IsRefusal(*answer)) Log::Plain(*answer);
    sendVerificationResult(IsSuccess(*answer));
}

void CloudInterface::VerifyCode(const std::string& email, const std::string& code) {
    if (isVerifing_) return;
    if (Active().userId().empty()) return Refuse(verifyCodeResult, "invalid userId");
    if (!Framework::Utility::IsEmailValid(email)) return Refuse(verifyCodeResult, "invalid email");
    if (code.empty()) return Refuse(verifyCodeResult, "invalid code");
    // The id is passed along as it is now, so that Verify can tell afterwards whether Adopt has
    // changed it.
    Start(Verify(email, code, Active().userId()));
}

Routine CloudInterface::Verify(std::string email, std::string code, std::string userId) {
    isVerifing_ = true;
    const Http::Request request = PostSigned(
        Secrets().verifyEmailUrl(), {{"email", email}, {"code", code}, {"userid", userId}, {"devid", Device::id()}},
        email + code + userId);
    co_await Answered(request);
    isVerifing_ = false;
    const std::optional<std::string> answer = AnswerTo(request);
    if (!answer || IsRefusal(*answer)) {
        verifyCodeResult(false);
    } else if (IsSuccess(*answer)) {
        Adopt(*answer, email);
    } else if (!answer->empty()) {
        Log::Plain(*answer);
    }
    // If the profile had id 57 and the address leads to 12, the profile now has 12 and 57 is given
    // back. With the same id nothing is freed.
    if (Active().userId() != userId) Free(userId);
}

void CloudInterface::Adopt(const std::string& answer, const std::string& email) {
    const std::vector<std::string> parts = SplitNonEmpty(answer, "|");
    if (parts.size() != 2) {
        Log::Plain("invalid RequestId result format : " + answer);
        return verifyCodeResult(false);
    }
    Active().userId = std::string(Trim(parts[1]));
    // The field googleId holds the verified e-mail address.
    Active().googleId = std::string(Trim(email));
    Saves().Save(false);
    verifyCodeResult(true);
}

// ---- Ids that are no longer used ----

std::string CloudInterface::userIdToFree() { return Preferences::GetText(FreeUserIdKey); }

void CloudInterface::setUserIdToFree(std::string_view userId) {
    if (userId == userIdToFree()) return;
    Preferences::SetText(FreeUserIdKey, userId);
    // Written out at once, so that the id is still known if the game ends before the service has
    // answered.
    Preferences::Flush();
}

void CloudInterface::Started() {
    if (!userIdToFree().empty()) FreeUserId();
}

void CloudInterface::Free(std::string_view userId) {
    // Stored before the request starts; if the release fails, Started tries again at the next
    // start.
    setUserIdToFree(userId);
    FreeUserId();
}

void CloudInterface::FreeUserId() {
    // An id stored while a release is running stays in the preferences for a later call.
    if (!isFreeing_) Start(Release(userIdToFree()));
}

Routine CloudInterface::Release(std::string userId) {
    isFreeing_ = true;
    const Http::Request request =
        PostSigned(Secrets().freeUserIdUrl(), {{"userid", userId}, {"devid", Device::id()}}, userId);
    co_await Answered(request);
    isFreeing_ = false;
    const std::string answer = AnswerTo(request).value_or("");
    if (IsRefusal(answer)) Log::Plain(answer);
    // If 57 is being released and Free stores 60 during the wait, 60 must not be wiped out by the
    // answer for 57.
    if (IsSuccess(answer) && userIdToFree() == userId) setUserIdToFree(""); // another id may have been set meanwhile
}

} // namespace Olvex::ServerControl
