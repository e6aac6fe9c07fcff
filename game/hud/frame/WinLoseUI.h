// The banner over the last seconds of a battle: who has won, and who dealt the final hit.
#pragma once

#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
class SoundClip;
class SoundSource;
} // namespace Engine
namespace Olvex::Framework {
class HitEventArgs;
}

namespace Olvex::Game {

class Actor;
class UnitEntity;
class UserData;

class WinLoseUI : public Engine::Component {
public:
    using Words = std::vector<Engine::Ref<Engine::Label>>; // each label needs an outline

    static WinLoseUI* instance() { return instance_.get(); } // of the loaded battle, or none

    static Actor* FindFinalHit();                             // the actor who killed the fallen commander, or none
    static inline Engine::Ref<Actor> finalActorForceByServer; // on a guest's device: the actor whom the host has named

    Engine::Ref<Engine::Object> panel;
    Words leftTexts, rightTexts;
    Engine::Color winColor, loseColor; // for the outlines of the words

    Engine::Ref<Engine::Object> finalHit;
    Engine::Ref<Engine::Image> finalHitImage; // needs a SoldierIconLoader on the same object
    Engine::Ref<Engine::Label> finalHitName;

    Engine::Ref<Engine::SoundSource> sound; // gets the clip of the outcome, but isn't started here
    Engine::Ref<Engine::SoundClip> winSound, lostSound;

    void Show();

    void Created() override;

private:
    void WriteOutcome(bool won) const;
    void ShowFinalHit(bool won);
    bool NameHitter(const Framework::HitEventArgs* hit) const; // false if the hit can't be traced to anybody
    bool Name(const Actor& hitter) const;
    void NameWinner(bool won) const;
    bool Name(const std::shared_ptr<UserData>& commander) const;
    bool Name(const UnitEntity* unit) const;
    Engine::Routine RevealPicture();

    static inline Engine::Ref<WinLoseUI> instance_;
};

} // namespace Olvex::Game
