// The types of the relay's messages.
#pragma once

#include <cstdint>

#include "game/wire/IStreamable.h"

namespace Zub::MPServer {

// The tag with which a message is sent. Messages without a record of their own are sent as EmptyMSG.
enum class MessageType : uint16_t {
    PlayerInfo,
    PlayersState,
    PlayerDisconnected,
    InviteToBattle,
    InviteBattleAnswer,
    CancelInvitation,
    LeaveBattle,
    PrepareForBattle,
    ReadyToLoadBattleScene,
    LoadBattleScene,
    BattleSceneLoaded,
    StartBattle,
    NPCSpawned,
    ClientSpawnNPC,
    UnitKilled,
    HealthChanged,
    WalkerInput,
    FlyerInput,
    VehicleInput,
    GunnerInput,
    ScoreBoxSpawned,
    ClientSpawnScoreBox,
    WarcardExecuted,
    ClientExecuteWarcard,
    SpawnSubunit,
    GetTextMessages,
    TextMessage,
    TextMessageCollection,
    RequestDailyMissionData,
    DailyMissionData,
    Damage,
    BulletDead,
    EndBattle,
    FeatureState,
    DeleteMessage,
    RoomList,
    Banned,
    PlayerAlreadyConnected,
    ShooterRobotInput,
    FinalHit,
    RecentBattleDeleted,
    GetReadyOpponent,
    ReadyOpponentResult,
    RemovePlayerReady,
    StoreState,
};

// The requirement for messages: a record with a `type`.
template <class T>
concept IMessage = ServerEncoding::IStreamable<T> && requires(const T& message) {
    { message.type } -> std::convertible_to<MessageType>;
};

// A message without content besides its type.
struct EmptyMSG {
    MessageType type{};

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::MPServer
