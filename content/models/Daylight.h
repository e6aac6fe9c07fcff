// The light of a scene: the sun, ambient light from above and from below, fog and sky.
#pragma once

#include "content/models/Paint.h"
#include "engine/math/Box.h"

namespace Engine {
class Environment;
}

namespace Olvex::Content {

// The default values are those of a warm afternoon.
struct Daylight {
    float sunHeight = 36;  // degrees above the horizon
    float sunHeading = 52; // direction of its rays, in degrees from z towards x
    Paint sun = 0xffcc80;
    float sunIntensity = 0.78f;
    Paint fromAbove = 0x8fa1cc;
    Paint fromBelow = 0x8f7870;

    Paint fog = 0xd3d6d6;
    float fogStart = 18; // metres
    float fogEnd = 470;

    // The colours of the sky, from the horizon upwards.
    Paint haze = 0xf3dfc0;   // up to 3 degrees
    Paint lowSky = 0xc2dcea; // at 9 degrees
    Paint sky = 0x7dbbec;    // at 17 degrees
    Paint zenith = 0x3f8fd8; // at 32 degrees; darker above that
};

// Makes an Environment with the sun as its child. Shadows are only cast within the given area.
Engine::Environment& MakeDaylight(const Daylight& light, const Engine::Box& shadowArea = {});

} // namespace Olvex::Content
