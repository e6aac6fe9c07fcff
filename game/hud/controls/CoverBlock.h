// The sectors of the wheel that the cover button opens.
#pragma once

#include "engine/math/Color.h"
#include "framework/core/battle/AnimatorManager.h"

namespace Engine {
class Image;
}

namespace Olvex::Game {

// Above the sectors.
class CoverBlockProperties : public Engine::Component {
public:
    Engine::Color iconEmptyCover;
    Engine::Color iconReservedCover;
};

class CoverBlock : public Engine::Component {
public:
    int index = 0; // its sector of a CoverLink
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Image> icon;

    bool hasCover() const; // one that the commander may take lies that way
    void setHasCover(bool has);
    bool emptyCover() const { return emptyCover_; } // nobody holds it
    void setEmptyCover(bool empty);
    bool isHighlighted() const { return isHighlighted_; }
    void setIsHighlighted(bool highlighted);

    void Created() override;

private:
    Engine::Ref<CoverBlockProperties> properties_;
    bool emptyCover_ = false;
    bool isHighlighted_ = false;
};

// For a wheel that an animator opens.
class CoverSelectUIAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::BooleanParameter> show;

protected:
    void CreateParameters() override { show = &CreateBooleanParameter("Show"); }
};

} // namespace Olvex::Game
