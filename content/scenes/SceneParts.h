// Helpers that several scenes and templates use.
#pragma once

#include "engine/base/Ref.h"
#include "engine/picture/materials/Shader.h"

namespace Engine {
class Camera;
class Canvas;
class Material;
class MeshBuilder;
class MeshRenderer;
class Object;
class Texture;
struct Color;
struct Vector2;
} // namespace Engine

namespace Olvex::Content {

Engine::Camera& MakeMainCamera();
Engine::Canvas& MakeCanvas(const char* name); // 1280 by 720 units; on other screens one side is longer

Engine::MeshRenderer& Show(Engine::Object& object, const Engine::MeshBuilder& shape);

// A sky with the colour `haze` up to the horizon. Above it the colour changes to `above` within `height` degrees.
Engine::Ref<Engine::Material> MakeSky(const Engine::Color& haze, const Engine::Color& above, float height);

Engine::Ref<Engine::Material> MakePlainMaterial(Engine::Shader::Blend blend); // for unlit things

// A white texture. `opacity` tells how opaque each point is; the coordinates are from -1 to 1.
Engine::Ref<Engine::Texture> MakeSpot(int size, float (*opacity)(const Engine::Vector2& point));
float Soft(const Engine::Vector2& point); // for a round spot that fades towards its edge

} // namespace Olvex::Content
