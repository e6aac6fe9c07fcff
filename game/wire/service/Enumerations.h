// Enumerations in the web service's records, each stored in one byte. Leagues and divisions are in LeagueId.h.
#pragma once

#include <cstdint>

namespace Zub::Service {

// The app store for which a build is made.
enum class MarketType : uint8_t { Global, Bazaar, Myket, IranApps, Cando, Jhoobin, GooglePlay, Amazon };

// ---- Accounts ----

enum class PlayerState : uint8_t {
    // Values count up from 0, so MarketIdMismatch is 9. Inserting a state in the middle would
    // shift the later ones and change the meaning of bytes already stored.
    Normal,
    InvalidUser,
    BadNameBanned,
    CheatSoftBanned,
    NotFound,
    BadWordBanned,
    ServerBusy,
    DeviceNoPermission,
    NeedUpdate,
    MarketIdMismatch,
};
enum class RestoreState : uint8_t { Notfound, Found, FoundButDelayed };
enum class SaveOnlineErrorType : uint8_t {
    None,
    InvalidEmailAddress,
    InvalidCode,
    SaveGameNotFound,
    EmailUsedBefore,
    ServerError,
    RestoreDelayed,
};
enum class AbuseType : uint8_t { UnusualName, Cheated, OtherReason = 254 };

// ---- Squads ----

enum class SquadDegree : uint8_t {
    // The number 4 has no name, so these values cannot serve as a gapless index. Comparing them
    // puts Leader (3) below Sergeant (5).
    Private = 0,
    Corporal = 1,
    CoLeader = 2,
    Leader = 3,
    Sergeant = 5,
    SergeantMajor = 6,
    Lieutenant = 7,
    Captain = 8,
    Major = 9,
    Colonel = 10,
    General = 11,
};
enum class CoLeaderAuthority : uint8_t { // flags that can be combined
    None = 0,
    KickMembers = 1,
    RaiseMembers = 2,
    DeleteDiscussMessage = 4,
    AcceptNewMembers = 8,
    // The sum 1 + 2 + 4 + 8. A new flag would need the next free bit, 16, and All would have to
    // grow to 31.
    All = 15,
};
// An enum class has no built-in |, hence the casts. KickMembers | AcceptNewMembers gives 9, which
// has no enumerator but is a valid value of the type.
constexpr CoLeaderAuthority operator|(CoLeaderAuthority a, CoLeaderAuthority b) {
    return static_cast<CoLeaderAuthority>(static_cast<uint8_t>(a) | static_cast<uint8_t>(b));
}
// True only if all the wanted bits are set: with 9, asking for KickMembers | RaiseMembers (3)
// leaves 1, so the answer is false. Asking for None is true for any value.
constexpr bool Has(CoLeaderAuthority all, CoLeaderAuthority wanted) {
    return (static_cast<uint8_t>(all) & static_cast<uint8_t>(wanted)) == static_cast<uint8_t>(wanted);
}
enum class JoinSquadState : uint8_t {
    None,
    Joined,
    Requested,
    Rejected,
    SquadIsFull,
    NotEnoughMedals,
    AlreadyJoined,
    JoinedAnotherSquad,
};
enum class CreateSquadResult : uint8_t {
    Failed,
    NameIsTooShort,
    NameIsTooLong,
    ContainsForbiddenWords,
    NameIsAlreadyTaken,
    Success = 200,
};
// InvasionCostData::costs is indexed by these values, so their order must match that list:
// costs[2] belongs to MachinGunner.
enum class InvadeType : uint8_t { // the figure that attacks the squad
    ShooterRifle,
    Grenadier,
    MachinGunner,
    SniperMan,
    Shotguner,
    RocketMan,
    GrenadeLauncherMan,
    HandGunner,
};

// ---- The inbox ----

enum class MessageType : uint8_t {
    None,
    Notification,
    InvitedToSquad,
    JoinRequestAnswered,
    RequestFriendship,
    FriendshipRequestAnswered,
    FriendshipCanceled,
    SendCurrency,
    LastBattleCanceled,
    FriendshipBlock,
};

} // namespace Zub::Service
