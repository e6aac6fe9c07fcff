// The player's dogtags as a row of icons, of which one breaks when it is spent.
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

// Its object has a sound source, and an animation that plays whenever it is switched on.
class DogtagBreakAnimation : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root; // it plays in front of all that stands below this
    Engine::Ref<Engine::SoundClip> breakSound;
    std::vector<Engine::Ref<Engine::Image>> images;

    void Show(const Engine::Color& color, const Engine::CanvasRect& tag); // of a sibling

    // ---- Called by the animation ----

    void PlaySound();
    void Finish();

private:
    Engine::Ref<Engine::Object> savedParent_; // while it plays
};

// The tags stand below it, in the order of their names. It fans them out.
class DogtagRow : public Engine::Component {
public:
    float width = 0.3f;   // of a tag, as a share of the row
    float offset = 0.02f; // from one to the next
    Engine::Ref<DogtagBreakAnimation> animation;

    void Use(); // spends one
    virtual void SetCount(int count);

    void Created() override;
    void Enabled() override;
    void Started() override;

protected:
    virtual DogtagCounter* counter() const = 0; // none without an economy

    std::vector<Engine::Ref<DogTagUI>> tags_;

private:
    void CollectTags();
    void ShowCount();
    void OnEntityCountChanged(Framework::Managers::Database&, int entityId);
    void OnVIPStateChanged();
};

// Its last two tags are seen only by a VIP.
class DogTagsUIPanel : public DogtagRow {
public:
    static DogTagsUIPanel* instance() { return instance_.get(); } // the newest, or none

    void SetCount(int count) override;

    void Created() override;

private:
    DogtagCounter* counter() const override;

    static inline Engine::Ref<DogTagsUIPanel> instance_;
};

class InvasionDogTagsUIPanel : public DogtagRow {
public:
    static InvasionDogTagsUIPanel* instance() { return instance_.get(); } // the newest, or none

    void Created() override;

private:
    DogtagCounter* counter() const override;

    static inline Engine::Ref<InvasionDogTagsUIPanel> instance_;
};

} // namespace Olvex::Game
