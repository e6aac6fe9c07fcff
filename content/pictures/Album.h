// Registers the pictures under the names that screens and the catalogue use. Only for the files of this folder.
#pragma once

#include <functional>
#include <string>

#include "engine/picture/materials/Sprite.h"
#include "engine/picture/painting/Painting.h"

namespace Olvex::Content::Pictures {

constexpr float Density = 2; // pixels for each unit of the canvas

using PaintJob = std::function<void(Engine::Painting&)>;

// Registers a picture. The size is in units of the canvas; `make` is called when the picture is first drawn. Names()
// doesn't list those of AddVersion.
void Enter(const std::string& name, const Engine::Vector2& size, std::function<Engine::Bitmap()> make);
void AddVersion(const std::string& name, const Engine::Vector2& size, std::function<Engine::Bitmap()> make); // unlisted
void EnterPainted(const std::string& name, const Engine::Vector2& size, PaintJob job);

Engine::Bitmap Painted(const Engine::Vector2& size, const PaintJob& job, float density = Density);

// These register the pictures of one family each.
void EnterIcons();
void EnterBadges();
void EnterCards();
void EnterPhotographs();

} // namespace Olvex::Content::Pictures
