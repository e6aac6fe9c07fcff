// What several scenes and templates are made of.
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
Engine::Canvas& MakeCanvas(const char* name); // 1280 by 720 units, or a little more along one side

Engine::MeshRenderer& Show(Engine::Object& object, const Engine::MeshBuilder& shape);

// Haze up to the horizon; from there it changes to the other colour, over so many degrees.
Engine::Ref<Engine::Material> MakeSky(const Engine::Color& haze, const Engine::Color& above, float height);

Engine::Ref<Engine::Material> MakePlainMaterial(Engine::Shader::Blend blend); // without light

// White, and as opaque at each point as the function says; the point lies in -1..1.
Engine::Ref<Engine::Texture> MakeSpot(int size, float (*opacity)(const Engine::Vector2& point));
float Soft(const Engine::Vector2& point); // round, and fainter towards its edge

} // namespace Olvex::Content
