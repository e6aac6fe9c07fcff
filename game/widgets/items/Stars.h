// Rows of stars that show the tiers of units.
#pragma once

#include <optional>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
}
namespace Olvex::Framework {
class SequentialLayoutGroup;
}

namespace Olvex::Game {

// Makes the image of its object grey while it is off.
class OnOffStar : public Engine::Component {
public:
    void SetOn(bool on);
};

class StarBar : public Engine::Component {
public:
    Engine::Ref<Engine::Object> content; // the parent of all visible parts
    Engine::Ref<Engine::Image> fill;
};

// Puts stars into the SequentialLayoutGroup on its object. Sizes are multiples of the group's reference length.
class StarRow : public Engine::Component {
public:
    Engine::Ref<Engine::Object> starPrefab; // a template with an OnOffStar
    float starSize = 1;

    void Created() override;

protected:
    bool CheckCreated();
    void AddStar(bool on);

    Engine::Ref<Framework::SequentialLayoutGroup> content_;
};

class StarContainer : public StarRow {
public:
    int count() const { return count_; }
    void SetCount(int count);

private:
    int count_ = 0;
};

// Shows a star for each tier: first the ones not reached yet, then a bar with the progress, and then the lit ones.
class StarContainerWithBar : public StarRow {
public:
    Engine::Ref<Engine::Object> barPrefab; // a template with a StarBar
    float barSize = 2;
    Engine::Ref<Framework::SequentialLayoutGroup> barContent; // shows the bar in a separate row; may be none

    int count() const { return count_.value_or(0); }
    void SetCount(int count, float progress); // when the last tier is complete, all stars are lit and there is no bar

private:
    void Rebuild();
    void AddStars(int count, bool on);
    StarBar& AddBar(Framework::SequentialLayoutGroup& row);

    std::optional<int> count_;
    bool isComplete_ = false;
    std::vector<Engine::Ref<StarBar>> bars_;
};

} // namespace Olvex::Game
