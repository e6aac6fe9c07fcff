// Adapts widgets to the direction of reading. Screens are designed from left to right. For languages that are read from
// right to left, positions, fillings and arrows are mirrored, but not plates, icons and models.
#pragma once

#include "content/texts/Fonts.h"
#include "engine/canvas/layout/LineGroup.h"
#include "framework/ui/localized/FollowsLanguage.h"

namespace Olvex::Content::Widgets {

// Prevents mirroring on its object and everything below it, as for the battle's controls. Add it before any widgets.
class KeepsSides : public Engine::Component {};

bool ReadsBackwards(const Engine::Object& object); // in the current language

using Framework::FollowsLanguage;

// Mirrors one property of its object whenever the direction of reading changes. Add it after that property was set.
class Mirror : public FollowsLanguage {
public:
    enum class Of : uint8_t { Place, Alignment, Fill, Slider, Arrow, Group };

    static void Add(Engine::Object& object, Of what);

private:
    void Follow() override;
    void TurnRound();

    Of what_ = Of::Place;
    bool turned_ = false;
};

// Sets the font of the label on its object, for its style and the current language.
class Lettering : public FollowsLanguage {
public:
    TextStyle style = TextStyle::Body;

private:
    void Follow() override;
};

class Turnable {
public:
    virtual void TurnRound() = 0;

protected:
    ~Turnable() = default;

    static void MirrorChildren(const Engine::Object& group);
};

// A layout group whose direction can be reversed.
template <class Group>
class TwoWay : public Group, public Turnable {
public:
    void TurnRound() override { this->Write(backwards_, !backwards_); }

    // Mirrors the children whenever the group has placed them horizontally. A row does that once. All other groups do
    // it again when they place their children vertically.
    void Arrange(Engine::Axis axis) override {
        Group::Arrange(axis);
        const bool hasPlaced = axis == Engine::Axis::Horizontal || !std::derived_from<Group, Engine::RowGroup>;
        if (backwards_ && hasPlaced) MirrorChildren(this->object());
    }

private:
    bool backwards_ = false;
};

using Line = TwoWay<Engine::RowGroup>;

} // namespace Olvex::Content::Widgets
