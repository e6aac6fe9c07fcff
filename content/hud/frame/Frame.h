// The parts of the HUD that show the state of the battle, and those for intro, pause and end.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Game {
class BattleDisplay;
class BattleTimer;
class HudHealthBar;
} // namespace Olvex::Game

namespace Olvex::Content::Huds {

// ---- TopRow.cpp ----

// The clock, the player, and opposite him the opponent or the state of the mission.
void AddTopRow(const HudLayers& layers, Game::BattleTimer& timer, Game::BattleDisplay& display);

// ---- Modes.cpp ----

void AddMission(const HudLayers& layers, Engine::Object& place, Game::BattleDisplay& display);
void AddInvasion(const HudLayers& layers);

// ---- Points.cpp ----

void RegisterPoints();
void AddPoints(const HudLayers& layers); // the points for the next crate, accolades, and rising numbers

// ---- Flashes.cpp ----

void RegisterFlashes();
void AddDamageFlashes(const HudLayers& layers);
void AddSwipeFlashes(const HudLayers& layers);

// ---- Captions.cpp ----

void AddIntro(const HudLayers& layers, Game::BattleDisplay& display);
void AddWinLoseBanner(const HudLayers& layers);

// ---- Pause.cpp ----

void AddPauseMenu(const HudLayers& layers); // includes the pause button

// ---- Helpers for all of them: Frame.cpp ----

constexpr Engine::Color OwnSide = Paint(0x00a7ff);
constexpr Engine::Color OtherSide = Paint(0xff3b30);
constexpr Widgets::Span ClockPlace = Widgets::Middle(120, -32);
constexpr Widgets::Span PausePlace = Widgets::Middle(58, 64);
constexpr float ClockHeight = 60;

constexpr Widgets::TextLook OverWorld(TextStyle style, Widgets::Side side = Widgets::Side::Middle,
                                      const Engine::Color& color = Hue::White) {
    return {.style = style, .color = color, .side = side, .outlined = true};
}

// A text that is larger than any of the styles.
Engine::Label& AddHugeText(Engine::Object& parent, const Widgets::Spot& spot, int size,
                           Widgets::Side side = Widgets::Side::Middle);
Engine::Object& AddShade(Engine::Object& parent, std::string name, const Widgets::Spot& spot); // dark, behind texts
// A dark area across the whole screen, between two lines.
Engine::Object& AddRibbon(Engine::Object& parent, std::string name, const Widgets::Span& down);

// The empty background of a bar. Put whatever fills the bar into the returned box.
Engine::Object& AddTrack(Engine::Object& parent, std::string name, const Widgets::Spot& spot);
Engine::Object& AddStrip(Engine::Object& parent, std::string name, const Engine::Color& color);

} // namespace Olvex::Content::Huds
