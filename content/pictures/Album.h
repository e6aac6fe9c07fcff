// How the families of pictures enter theirs under the names that screens and the catalogue know.
#pragma once

#include <functional>
#include <string>

#include "engine/picture/materials/Sprite.h"
#include "engine/picture/painting/Painting.h"

namespace Olvex::Content::Pictures {

constexpr float Density = 2; // pixels to a unit of the canvas

using PaintJob = std::function<void(Engine::Painting&)>;

// Sizes are in units of the canvas. The function runs when the picture is first drawn.
void Enter(const std::string& name, const Engine::Vector2& size, std::function<Engine::Bitmap()> make);
void AddVersion(const std::string& name, const Engine::Vector2& size, std::function<Engine::Bitmap()> make); // unlisted
void EnterPainted(const std::string& name, const Engine::Vector2& size, PaintJob job);

Engine::Bitmap Painted(const Engine::Vector2& size, const PaintJob& job, float density = Density);

// Each in a file of its own.
void EnterIcons();
void EnterBadges();
void EnterCards();
void EnterPhotographs();

} // namespace Olvex::Content::Pictures
