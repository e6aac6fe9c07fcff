// What the messages of the relay are, and what makes a record one of them.
#pragma once

#include <cstdint>

#include "game/wire/IStreamable.h"

namespace Zub::MPServer {

// The tag under which a message travels. Those without a record of their own are an EmptyMSG.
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

// A record with the type that it travels as.
template <class T>
concept IMessage = ServerEncoding::IStreamable<T> && requires(const T& message) {
    { message.type } -> std::convertible_to<MessageType>;
};

// A message that says all by its type.
struct EmptyMSG {
    MessageType type{};

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::MPServer
