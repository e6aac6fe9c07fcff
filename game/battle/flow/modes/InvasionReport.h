// Tells the web service how much damage the player has done to an invader.
#pragma once

#include "engine/objects/Routine.h"
#include "engine/outside/Http.h"

namespace Olvex::Game::InvasionReport {

// The service adds up what it is told, so it must be told of each fight exactly once. A report is noted until it is
// answered, and the note outlives the game. It is sent with the same number then, by which the service knows it again.

bool isOpen(); // a report wasn't answered yet
// Repeats an open report. Tries once.
Engine::Routine Settle(float patience = Engine::Http::UsualPatience);

// ---- At the end of a fight ----

bool isDone(); // whether the service knows all damage of the last fight
Engine::Routine Send(float patience = Engine::Http::UsualPatience); // what it doesn't know yet; tries once
// The same as soon as the battle has ended, since the player may close the game at its banner.
Engine::Routine SendAtOnce();

} // namespace Olvex::Game::InvasionReport
