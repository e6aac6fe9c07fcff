// Widgets to choose a squad's emblem.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class SquadIcon;

// What a SquadEmblemItem needs of the component that lists it.
class ISquadEmblemView {
public:
    virtual void Select(int id) = 0;
    virtual int selectedEmblem() const = 0;

protected:
    ~ISquadEmblemView() = default;
};

class SquadEmblemItem : public Engine::Component {
public:
    Engine::Ref<SquadIcon> icon;
    Engine::Ref<Engine::Object> selected, lock;
    Engine::Ref<Engine::Label> unlockRank;

    int emblem() const;
    void SetData(ISquadEmblemView& owner, int id);
    void RefreshSelected();
    void Select(); // called by the button; does nothing for a locked emblem

private:
    Engine::Ref<ISquadEmblemView> owner_;
    bool isLocked_ = false;
};

// Offers all unlocked emblems and selects the first one.
class SquadEmblemSelector : public Engine::Component, public ISquadEmblemView {
public:
    Engine::Ref<Engine::Object> prefab; // a template with a SquadEmblemItem
    Engine::Ref<Engine::Object> content;

    void Select(int id) override;
    int selectedEmblem() const override { return selectedEmblem_; }

    void Started() override;

private:
    std::vector<Engine::Ref<SquadEmblemItem>> items_;
    int selectedEmblem_ = -1;
};

} // namespace Olvex::Game
