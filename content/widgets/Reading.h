// How widgets follow the language. Screens are laid out once, from left to right; in a language that reads the other
// way, places, fills and arrows are mirrored, but no plate, icon or model.
#pragma once

#include "content/texts/Fonts.h"
#include "engine/canvas/layout/LineGroup.h"
#include "framework/ui/localized/FollowsLanguage.h"

namespace Olvex::Content::Widgets {

// Nothing on or below its object is mirrored: the battle's controls stay where they are. Add it before the widgets.
class KeepsSides : public Engine::Component {};

bool ReadsBackwards(const Engine::Object& object); // as things are now

using Framework::FollowsLanguage;

// Turns one thing on its object round whenever the direction changes. Add it when that thing has been set up.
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

// Gives the label on its object the face that its style has in the language.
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

// A layout group that can run from right to left.
template <class Group>
class TwoWay : public Group, public Turnable {
public:
    void TurnRound() override { this->Write(backwards_, !backwards_); }

    // A row places its children across only once; other groups do so again when they know the heights.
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
