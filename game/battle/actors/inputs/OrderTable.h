// How to describe the orders of an input
//
// Each kind of input has one static table with a line for each order. The table resets the orders, writes them into the
// messages to the other device, and applies received messages, in the order of its lines:
//
//     const OrderTable& GunnerInput::orderTable() const {
//         static const OrderTableOf<GunnerInputMSG> table({
//             {&GunnerInput::isFiring_, &GunnerInputMSG::isFiring, &GunnerInput::setIsFiring},
//             {&GunnerInput::aimWeight_, &GunnerInputMSG::aimWeight, &GunnerInput::setAimWeight},
//         });
//         return table;
//     }
//
// A line contains, in this order:
// - the member that keeps the order: a PropertyChange or a Trigger;
// - the field of the message that carries it. A cover travels as its id;
// - the setter that is called with a received value;
// - the field or getter with the value after a reset. Without it, that is false, zero or none.
#pragma once

#include <functional>
#include <vector>

#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/ActorInput.h"

namespace Olvex::Game {

struct OrderTable {
    using Message = ActorInput::Message;

    struct Line {
        std::function<void(ActorInput& input)> reset;
        std::function<void(ActorInput& input, Message& message, bool force)> write;
        std::function<void(ActorInput& input, const Message& message)> apply;

        template <class Order, class Input, class Field, class Kind, class SetterInput, class Value>
        Line(Order Input::* order, ServerEncoding::Changing<Field> Kind::* field, void (SetterInput::*set)(Value))
            : reset([=](ActorInput& input) { input.Change(static_cast<Input&>(input).*order, {}); }),
              write([=](ActorInput& input, Message& message, bool force) {
                  Write(static_cast<Input&>(input).*order, std::get<Kind>(message).*field, force);
              }),
              apply([=](ActorInput& input, const Message& message) {
                  const ServerEncoding::Changing<Field>& received = std::get<Kind>(message).*field;
                  if (!received.isChanged) return;
                  (static_cast<SetterInput&>(input).*set)(Converted<std::decay_t<Value>>(received.value()));
              }) {}
        template <class Order, class Input, class Field, class Setter, class First>
        Line(Order Input::* order, Field field, Setter set, First Input::* first) : Line(order, field, set) {
            reset = [=](ActorInput& base) {
                Input& input = static_cast<Input&>(base);
                base.Change(input.*order, std::invoke(first, input));
            };
        }

    private:
        template <class Order, class Field>
        static void Write(Order& order, ServerEncoding::Changing<Field>& field, bool force) {
            const bool isChanged = std::exchange(order.isChanged, false);
            if constexpr (std::is_same_v<Order, ActorInput::Trigger>) {
                if (isChanged) field = true;
            } else if (isChanged || force) {
                field = Converted<Field>(order.value);
            }
        }
        template <class To, class From>
        static To Converted(const From& value) {
            if constexpr (std::is_same_v<From, Engine::Ref<Cover>>) {
                return value ? value->coverId : 0;
            } else if constexpr (std::is_same_v<To, Cover*>) {
                return CoverHost::GetCover(value);
            } else {
                return static_cast<To>(value);
            }
        }
    };

    Message message; // an empty one of this kind
    std::vector<Line> lines;
};

template <class Kind>
struct OrderTableOf : OrderTable {
    OrderTableOf(std::vector<Line> lines) : OrderTable{Kind(), std::move(lines)} {}
};

} // namespace Olvex::Game
