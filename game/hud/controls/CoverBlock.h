// The sectors of the wheel on which the player chooses a cover.
#pragma once

#include "engine/math/Color.h"
#include "framework/core/battle/AnimatorManager.h"

namespace Engine {
class Image;
}

namespace Olvex::Game {

// Colours for all sectors. Belongs on an object above them.
class CoverBlockProperties : public Engine::Component {
public:
    Engine::Color iconEmptyCover;
    Engine::Color iconReservedCover;
};

class CoverBlock : public Engine::Component {
public:
    int index = 0; // the index of its sector in CoverLink
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Image> icon;

    bool hasCover() const; // whether there is a cover in this direction that the commander may take
    void setHasCover(bool has);
    bool emptyCover() const { return emptyCover_; } // whether that cover is free
    void setEmptyCover(bool empty);
    bool isHighlighted() const { return isHighlighted_; }
    void setIsHighlighted(bool highlighted);

    void Created() override;

private:
    Engine::Ref<CoverBlockProperties> properties_;
    bool emptyCover_ = false;
    bool isHighlighted_ = false;
};

// For a wheel that is opened by an animator.
class CoverSelectUIAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::BooleanParameter> show;

protected:
    void CreateParameters() override { show = &CreateBooleanParameter("Show"); }
};

} // namespace Olvex::Game
