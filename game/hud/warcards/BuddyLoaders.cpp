/*
 * Fetches user records from the account service and decodes them. Only a failed call is repeated;
 * an answer that arrived is final, even if its user is unknown or its content can't be read.
 * Decoding errors are logged and become an empty pointer, so they don't reach the routines.
 */
#include "game/hud/warcards/BuddyLoaders.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "framework/io/SaveUtil.h"
#include "game/net/AccountCalls.h"
#include "game/net/RetryDelay.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"

namespace Olvex::Game::BuddyLoaders {

using Zub::Service::PlayerState;

namespace {

template <class Record>
std::shared_ptr<Record> Read(std::span<const uint8_t> content) {
    const auto record = std::make_shared<Record>();
    try {
        Framework::IO::SaveUtil::LoadFromBinaryContent(content, *record);
    } catch (const Engine::Error& error) {
        Engine::Log::Exception(error, "reading a buddy's record");
        return nullptr;
    }
    record->Validate();
    return record;
}

std::shared_ptr<UserData> UserOf(const Zub::Service::PlayerLoadData& answer) {
    if (answer.state == PlayerState::InvalidUser || answer.state == PlayerState::NotFound) return nullptr;
    const auto user = Read<UserData>(answer.data);
    if (user) user->info = Read<UserInfo>(answer.info);
    // A user whose info can't be read counts as not loaded.
    return user && user->info ? user : nullptr;
}

} // namespace

// Takes the id by value, because the routine outlives the caller's string. Both ways out call
// `take` once.
Engine::Routine LoadUser(std::string userId, int tries, void (*take)(std::shared_ptr<UserData>)) {
    for (int tried = 0; tried < tries; ++tried) {
        // The delay comes before a repetition, so three tries wait at most twice and the last
        // failure is reported at once.
        if (tried > 0) co_await Engine::Seconds(ZubClient::RetryDelay);
        ZubClient::GetPlayerData call(userId);
        co_await Answered(call);
        if (call.success()) co_return take(UserOf(call.result()));
    }
    take(nullptr);
}

Engine::Routine LoadInfo(std::shared_ptr<UserData> user) {
    for (int tried = 0; tried < Tries; ++tried) {
        if (tried > 0) co_await Engine::Seconds(ZubClient::RetryDelay);
        ZubClient::GetPlayerInfo call(user->userId());
        co_await Answered(call);
        if (!call.success()) continue;
        user->info = Read<UserInfo>(call.result().info);
        co_return;
    }
}

} // namespace Olvex::Game::BuddyLoaders
