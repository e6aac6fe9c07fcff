// Shows the player's dogtags as a row of icons. An icon breaks when its dogtag is spent.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class CanvasRect;
class Image;
class SoundClip;
} // namespace Engine
namespace Olvex::Framework::Managers {
class Database;
}

namespace Olvex::Game {

class DogtagCounter;

// Colours the image of its object.
class DogTagUI : public Engine::Component {
public:
    Engine::Color enableColor;
    Engine::Color disableColor;

    void SetEnable(bool enabled);
};

// Needs a sound source on the same object, and an animation that starts when the object is activated.
class DogtagBreakAnimation : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root; // while it plays, the animation is drawn in front of this object's other children
    Engine::Ref<Engine::SoundClip> breakSound;
    std::vector<Engine::Ref<Engine::Image>> images;

    // `tag`: the icon to replace, which must be a sibling.
    void Show(const Engine::Color& color, const Engine::CanvasRect& tag);

    // ---- Called by the animation's events ----

    void PlaySound();
    void Finish();

private:
    Engine::Ref<Engine::Object> savedParent_; // set while the animation plays
};

// Places the icons below its object in a row, in the order of their names. They may overlap.
class DogtagRow : public Engine::Component {
public:
    float width = 0.3f;   // of an icon, as a share of the row's width
    float offset = 0.02f; // from the start of one icon to the start of the next, as a share of the row's width
    Engine::Ref<DogtagBreakAnimation> animation;

    void Use(); // spends a dogtag and shows how it breaks
    virtual void SetCount(int count);

    void Created() override;
    void Enabled() override;
    void Started() override;

protected:
    virtual DogtagCounter* counter() const = 0; // none while there is no database

    std::vector<Engine::Ref<DogTagUI>> tags_;

private:
    void CollectTags();
    void ShowCount();
    void OnEntityCountChanged(Framework::Managers::Database&, int entityId);
    void OnVIPStateChanged();
};

// The last two icons are shown only to VIPs.
class DogTagsUIPanel : public DogtagRow {
public:
    static DogTagsUIPanel* instance() { return instance_.get(); } // the one created last, or none

    void SetCount(int count) override;

    void Created() override;

private:
    DogtagCounter* counter() const override;

    static inline Engine::Ref<DogTagsUIPanel> instance_;
};

class InvasionDogTagsUIPanel : public DogtagRow {
public:
    static InvasionDogTagsUIPanel* instance() { return instance_.get(); } // the one created last, or none

    void Created() override;

private:
    DogtagCounter* counter() const override;

    static inline Engine::Ref<InvasionDogTagsUIPanel> instance_;
};

} // namespace Olvex::Game
