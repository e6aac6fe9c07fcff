// Draws into a small screen without a display, and reads its pixels.
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"

// A black screen of 160 by 100 pixels, and a camera that looks along the z axis.
class Screen : public testing::Test {
protected:
    Screen() { camera.background = Engine::Color::Black; }
    ~Screen() override { Engine::World::Current().End(); }

    void Draw() { // draws a frame
        Engine::World::Current().RunFrame(0.01);
        device.painter().ReadScreen(pixels);
    }
    Engine::Color At(float x, float y) const {
        return Engine::Color(pixels[static_cast<size_t>(y) * 160 + static_cast<size_t>(x)]);
    }
    Engine::Color At(const Engine::Vector3& point) const { // the pixel at a point of the world
        const Engine::Vector3 place = camera.ToScreen(point);
        return At(place.x, place.y);
    }

    // An unlit material.
    static Engine::Ref<Engine::Material> Paint(const Engine::Color& color,
                                               Engine::Shader::Blend blend = Engine::Shader::Blend::Opaque) {
        const auto shader = Engine::Assets::Create<Engine::Shader>();
        shader->lit = false;
        shader->blend = blend;
        const auto material = Engine::Assets::Create<Engine::Material>(shader);
        material->setColor(color);
        return material;
    }
    static Engine::MeshRenderer& Show(const Engine::MeshBuilder& shape, const Engine::Ref<Engine::Material>& material,
                                      const Engine::Vector3& position) {
        const auto mesh = Engine::Assets::Create<Engine::Mesh>();
        shape.Build(*mesh);
        auto& renderer = Engine::Object::Make().Add<Engine::MeshRenderer>();
        renderer.setMesh(mesh);
        renderer.setMaterial(material);
        renderer.place().setPosition(position);
        return renderer;
    }
    static Engine::MeshRenderer& ShowBox(const Engine::Vector3& size, const Engine::Ref<Engine::Material>& material,
                                         const Engine::Vector3& position) {
        Engine::MeshBuilder shape;
        shape.AddBox(size);
        return Show(shape, material, position);
    }

private:
    struct Sized {
        Sized() { Engine::Display::SetSize(160, 100); }
    };
    const Sized sized_; // declared first, so that the screen has its size before the device is created

protected:
    const Engine::OffScreen device;
    Engine::Camera& camera = Engine::Object::Make("camera").Add<Engine::Camera>();
    std::vector<Engine::ByteColor> pixels = std::vector<Engine::ByteColor>(160 * 100);
};
