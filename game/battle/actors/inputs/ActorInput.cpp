/*
 * Keeps the orders of one actor in step between two devices. Setters mark changed orders through
 * Change; at short intervals PhysicsStep gathers the marked ones with GetMessage and hands them to
 * the relay, while ReadFrom passes received ones to the setters. The order table supplied by the
 * subclass does the work for each value. While an input sends, it ignores what it receives.
 */
#include "game/battle/actors/inputs/ActorInput.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/OrderTable.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/Relay.h"
#include "game/wire/relay/MessageEncoder.h"

namespace Olvex::Game {

namespace {

Engine::DeliveryMode ModeOf(const ActorInput::Message& message) {
    return std::visit([](const auto& kind) { return Zub::MPServer::MessageEncoder::ModeOf(kind); }, message);
}

} // namespace

Actor* ActorInput::actor() const { return actor_.get(); }

void ActorInput::FindActor() {
    const std::vector<Actor*> all = object().FindAll<Actor>();
    const auto known =
        std::ranges::find_if(all, [](const Actor* each) { return each->controllerId != 0 && each->isRegistered(); });
    actor_ = known != all.end() ? *known : Find<Actor>();
}

// ---- Changes ----

void ActorInput::ResetParams() {
    for (const OrderTable::Line& line : orderTable().lines) line.reset(*this);
}

void ActorInput::Change(Trigger& trigger, bool active) {
    // Only the step from inactive to active is marked, and switching off leaves the mark, so a
    // request carried out between two messages still goes out.
    if (active && !trigger.isActive) trigger.isChanged = isChanged_ = true;
    trigger.isActive = active;
}

bool ActorInput::isDelayed() const {
    if (!BattleManager::isMultiplayer()) return false;
    return Find<PlayerController>() || (BattleManager::isServer() && !Find<HumanControllerBase>());
}

// ---- The other device ----

void ActorInput::SendToServer() {
    sendToServer_ = true;
    sendWatch_.Begin(SendInterval, true);
}

void ActorInput::DoNotSendToServer() { doNotSendToServer_ = true; }

void ActorInput::ReadFrom(const Message& message) {
    const OrderTable& table = orderTable();
    // The lines take their own kind out of the message with std::get, which throws for another
    // kind.
    if (isSending() || message.index() != table.message.index()) return;
    for (const OrderTable::Line& line : table.lines) line.apply(*this, message);
}

std::optional<ActorInput::Message> ActorInput::GetMessage(bool force) {
    // The exchange comes first so that a forced message clears the flag too.
    if (!std::exchange(isChanged_, false) && !force) return {};
    Message message = orderTable().message;
    for (const OrderTable::Line& line : orderTable().lines) line.write(*this, message, force);
    return message;
}

// The reset is no reason to send a message: its changes go with the next one.
void ActorInput::Enabled() {
    ResetParams();
    if (!sendToServer_ && BattleManager::isMultiplayer() && BattleManager::isServer()) SendToServer();
    isChanged_ = false;
}

void ActorInput::PhysicsStep() {
    if (!isSending() || !BattleManager::battleEnable || !sendWatch_.isOver()) return;
    sendWatch_.Begin(SendInterval, true);
    if (!actor_ || actor_->controllerId == 0) FindActor();
    // Without an id, the actor exists only on this device. If it gets one later, its changes are sent then.
    if (!actor_ || actor_->controllerId == 0 || !Relay::current) return;
    std::optional<Message> message = GetMessage();
    if (message && ModeOf(*message) == Engine::DeliveryMode::Unreliable) {
        // An unreliable message at 1.0 s sets the repeat for 1.3 s, and each later one puts it off
        // again.
        restWatch_.Begin(RestTime, true);
    } else if (!message && restWatch_.isEnabledAndOver()) { // the last message may be lost, and no later one follows
        // The watch ends here, so the full repeat goes out once and is not itself repeated.
        restWatch_.End();
        message = GetMessage(true);
    }
    if (!message) return;
    std::visit([this](Zub::MPServer::InputMSG& kind) { kind.controllerId = actor_->controllerId; }, *message);
    Relay::current->SendInput(*message);
}

} // namespace Olvex::Game
