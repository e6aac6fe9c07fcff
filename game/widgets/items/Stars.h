// The tiers of units, as rows of stars.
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

// The image on its object is grey while it is off.
class OnOffStar : public Engine::Component {
public:
    void SetOn(bool on);
};

class StarBar : public Engine::Component {
public:
    Engine::Ref<Engine::Object> content; // all that is seen of it
    Engine::Ref<Engine::Image> fill;
};

// Fills the SequentialLayoutGroup on its object, once it has been created. Sizes are factors of that group.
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

// A star for each tier, those still to come first; between them and the lit ones a bar for the way to the next.
class StarContainerWithBar : public StarRow {
public:
    Engine::Ref<Engine::Object> barPrefab; // a template with a StarBar
    float barSize = 2;
    Engine::Ref<Framework::SequentialLayoutGroup> barContent; // shows the bar in a row of its own; may be none

    int count() const { return count_.value_or(0); }
    void SetCount(int count, float progress); // at the end of the last tier all stars are lit, and there is no bar

private:
    void Rebuild();
    void AddStars(int count, bool on);
    StarBar& AddBar(Framework::SequentialLayoutGroup& row);

    std::optional<int> count_;
    bool isComplete_ = false;
    std::vector<Engine::Ref<StarBar>> bars_;
};

} // namespace Olvex::Game
