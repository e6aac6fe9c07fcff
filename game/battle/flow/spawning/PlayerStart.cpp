#include "game/battle/flow/spawning/PlayerStart.h"

#include "engine/objects/Object.h"
#include "framework/core/markers/GizmosHelper.h"

namespace Olvex::Game {

using Engine::Color;
using Engine::Vector3;

namespace {

void Mark(const Engine::Ref<Cover>& start, const Color& color) {
    if (!start) return;
    const Vector3 point = start->place().position();
    Engine::Markers::setColor(color);
    Engine::Markers::DrawSphere(point, 0.2f);
    Framework::GizmosHelper::DrawArrow(point, point + Vector3::Up * 2, color, 0.2f, 8);
}

} // namespace

Vector3 PlayerStart::center() const { return (player->place().position() + opponent->place().position()) * 0.5f; }

void PlayerStart::SwitchSide() {
    std::swap(player, opponent);
    std::swap(playerFriend, opponentFriend);
    std::swap(playerInvader, opponentInvader);
}

void PlayerStart::DrawMarkers() {
    Mark(player, Color::Blue);
    Mark(playerFriend, Color::Blue);
    Mark(opponent, Color::Red);
    Mark(opponentFriend, Color::Red);
}

} // namespace Olvex::Game
