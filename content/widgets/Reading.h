// How widgets follow the language. Screens are laid out once, from left to right; in a language that reads the other
// way, places, fills and arrows are mirrored, but no plate, icon or model.
#pragma once

#include "content/texts/Fonts.h"
#include "engine/canvas/layout/LineGroup.h"

namespace Olvex::Content::Widgets {

// Nothing on or below its object is mirrored: the battle's controls stay where they are. Add it before the widgets.
class KeepsSides : public Engine::Component {};

bool ReadsBackwards(const Engine::Object& object); // as things are now

class FollowsLanguage : public Engine::Component {
public:
    void Enabled() override;
    void Disabled() override;

private:
    virtual void Follow() = 0; // when it is switched on, and when the language changes
};

// Turns one thing on its object round whenever the direction changes. Add it when that thing has been set up.
class Mirror : public FollowsLanguage {
public:
    enum class Of : uint8_t { Place, Alignment, Fill, Slider, Arrow, Line };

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

// A row that can run from right to left.
class Line : public Engine::RowGroup {
public:
    void TurnRound() { Write(backwards_, !backwards_); }

    void Arrange(Engine::Axis axis) override;

private:
    bool backwards_ = false;
};

} // namespace Olvex::Content::Widgets
