// The orders by which a figure or a machine is steered.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/wire/relay/InputMessages.h"

namespace Olvex::Game {

class Actor;
struct OrderTable;

// The player's controls, a unit's behaviour tree or the other device set them. The components that move and fire read
// only this. In a battle of two devices, changes are sent to the same actor on the other one. The host sends for all
// actors but those that the other device steers.
class ActorInput : public Engine::Component {
public:
    using Message = Zub::MPServer::AnyInputMSG;

    // Seconds of real time.
    static constexpr float SendInterval = 0.05f;
    static constexpr float RestTime = 0.3f; // after this time without a change, all values are sent once more

    Actor* actor() const; // the one that takes these orders, or none
    void FindActor();     // the first on its object that is registered under an id, else the first

    virtual void ResetParams(); // raises no event

    // ---- The other device ----
    void SendToServer();
    void DoNotSendToServer();              // for good: the other device steers this actor
    void ReadFrom(const Message& message); // calls the setters; ignored while sending, and for other kinds' messages
    // The values that have changed since the last message, or none. With `force`, all values.
    std::optional<Message> GetMessage(bool force = false);

    void Enabled() override;
    void Started() override { FindActor(); }
    void PhysicsStep() override;

protected:
    // A value that is sent once after each change, as it is at the time of sending.
    template <class T>
    struct PropertyChange {
        T value{};
        bool isChanged = false;
    };
    // A request that is sent even if it has been carried out before the next message.
    struct Trigger {
        bool isActive = false;
        bool isChanged = false;
    };
    // A value that takes effect later on this device, so that both devices show it at the same time.
    template <class T>
    struct DelayedPropertyChange : PropertyChange<T> {
        T preValue{};
        Framework::TimeWatch delay;

        const T& delayedValue() const { return delay.isOver() ? this->value : preValue; }
    };

    // These return whether the value has changed.
    template <class T>
    bool Change(PropertyChange<T>& property, const std::type_identity_t<T>& value);
    template <class T>
    bool Change(DelayedPropertyChange<T>& property, const std::type_identity_t<T>& value);
    void Change(Trigger& trigger, bool active);

    virtual const OrderTable& orderTable() const = 0;

private:
    friend struct OrderTable;

    bool isSending() const { return sendToServer_ && !doNotSendToServer_; }
    bool isDelayed() const;

    Engine::Ref<Actor> actor_;
    bool sendToServer_ = false;
    bool doNotSendToServer_ = false;
    Framework::TimeWatch sendWatch_;
    Framework::TimeWatch restWatch_; // since the last message that may have been lost
    bool isChanged_ = false;         // there is a reason to send
};

template <class T>
bool ActorInput::Change(PropertyChange<T>& property, const std::type_identity_t<T>& value) {
    if (property.value == value) return false;
    property = {value, true};
    return isChanged_ = true;
}

template <class T>
bool ActorInput::Change(DelayedPropertyChange<T>& property, const std::type_identity_t<T>& value) {
    const T before = property.value;
    if (!Change(static_cast<PropertyChange<T>&>(property), value)) return false;
    property.preValue = before;
    if (isDelayed()) property.delay.Begin(0.1f);
    return true;
}

} // namespace Olvex::Game
