// For tests of interfaces that are drawn anew in each frame and used with a mouse.
#pragma once

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"

// A screen of 400 by 300, and a mouse whose positions count from the top left.
class DeveloperTest : public testing::Test {
protected:
    DeveloperTest() { Engine::Display::SetSize(400, 300); }

    static void RunFrame() { Engine::World::Current().RunFrame(0.02); }
    static void MoveMouse(float x, float y) {
        Engine::Input::MoveMouse({x, 300 - y});
        RunFrame();
    }
    static void Click(float x, float y, int framesHeld = 1) {
        MoveMouse(x, y);
        Engine::Input::Press(Engine::KeyCode::MouseLeft);
        for (; framesHeld > 0; --framesHeld) RunFrame();
        Engine::Input::Release(Engine::KeyCode::MouseLeft);
        RunFrame();
    }
    static void Drag(const Engine::Vector2& from, const Engine::Vector2& to) {
        MoveMouse(from.x, from.y);
        Engine::Input::Press(Engine::KeyCode::MouseLeft);
        RunFrame();
        MoveMouse(to.x, to.y);
        Engine::Input::Release(Engine::KeyCode::MouseLeft);
        RunFrame();
    }
};
