// Small helpers for people who build scenes.
#pragma once

#include <string>

#include "engine/developer/Markers.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
class CanvasRect;
class ScrollView;
} // namespace Engine

namespace Olvex::Game {

// Numbers the children of its object: "Cover_001", "Cover_002"...
class AutoName : public Engine::Component {
public:
    std::string nameStart; // empty: becomes the name of its object

    void AutoNameChilds(); // renames the children without a valid name; each gets the lowest free number
    void FullRenameChilds();
    bool IsValidName(const std::string& name) const;
    std::string GetName(int number) const;

    void ValuesEdited() override;
};

// Logs and removes rigid bodies that lie far outside the level.
class RigidbodyChecker : public Engine::Component {
public:
    void Created() override;
};

// Uncovers the screen when the scene starts.
class SceneFadeIn : public Engine::Component {
public:
    void Started() override;
};

class GetDirection : public Engine::Component {
public:
    Engine::Ref<Engine::Object> from, to;
    Engine::Vector3 direction;

    void Calc();
};

// Draws a square that faces along the object's z axis.
class DrawPlane : public Engine::Component, public Engine::IMarked {
public:
    float distance = 1; // the length of a side

    void DrawMarkers() override;
};

// ---- Values only to be looked at in the editor ----

// How far the surrounding scroll view is scrolled, 0 to 1.
class ShowScrollPosition : public Engine::Component {
public:
    float positionH = 0, positionV = 0;

    void Started() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::ScrollView> scrollView_;
};

// The offsets of the object's rectangle.
class OffsetView : public Engine::Component {
public:
    Engine::Vector2 offsetMin, offsetMax;

    void ValuesEdited() override;
};

class DeviceId : public Engine::Component {
public:
    std::string id;

    void ValuesEdited() override; // sets the id only if it is empty
};

// The code points that the game's fonts must have for Persian and Arabic.
class PersianRange : public Engine::Component {
public:
    std::string chars =
        "060C,061B,061F,0621,0622,0623,0624,0625,0626,0627,0628,0629,062A,062B,062C,062D,062E,062F,0630,0631,0632,0633,"
        "0634,0635,0636,0637,0638,0639,063A,0640,0641,0642,0643,0644,0645,0646,0647,0648,0649,064A,067E,0686,0698,06A9,"
        "06AF,06CC,FB56,FB57,FB58,FB59,FB7A,FB7B,FB7C,FB7D,FB8A,FB8B,FB8C,FB8D,FB92,FB93,FB94,FB95,FB8E,FB8F,FB90,FB91,"
        "FBFC - FBFF,FE70 - FEFF,064b - 065f,0670,FC5E - FC63,0660 - 0669,06F0 - 06F9";
};

class ResetGameTime : public Engine::Component {}; // does nothing, but scenes still contain it

} // namespace Olvex::Game
