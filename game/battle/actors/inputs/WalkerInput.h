// The orders of a figure on foot.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "game/battle/actors/covers/Posture.h"
#include "game/battle/actors/inputs/ActorInput.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {

class Cover;

// A dead figure takes no orders but for its weapon, its pause and its posture.
class WalkerInput : public ActorInput {
public:
    Engine::Ref<Engine::Object> aimTarget; // where the body aims: it is kept at the target, lifted for a lob

    Engine::Event<bool> wpLaser;
    Engine::Event<WeaponClassType> weaponChanged;
    Engine::Event<bool> pause;

    // ---- Moving ----
    Cover* changeCover() const; // where it is to go, or none
    void setChangeCover(Cover* cover);
    bool runMode() const; // else it walks
    void setRunMode(bool run);
    bool isPaused() const; // it holds still
    void setIsPaused(bool paused);
    Posture forcePosture() const; // Unknown: that of its cover
    void setForcePosture(Posture posture);

    // ---- Aiming ----
    bool isAim() const;
    void setIsAim(bool aim); // a commander needs ammunition for it
    Engine::Vector3 target() const;
    void setTarget(const Engine::Vector3& point);
    Engine::Vector3 aimDirection() const;
    void setAimDirection(const Engine::Vector3& direction);
    float aimH() const; // degrees to the right of where its cover faces
    void setAimH(float degrees);
    float aimV() const;
    void setAimV(float degrees);
    int zoomLevel() const; // from 2 on through the scope; it is never sent
    void setZoomLevel(int level);

    // ---- The weapon ----
    bool isFiring() const;
    void setIsFiring(bool firing);
    float fireElapsedTime() const; // seconds since it began to fire; 0 again after 10
    bool reload() const;           // asked for and not yet begun
    void setReload(bool reload);
    bool weaponLaser() const;
    void setWeaponLaser(bool on);
    WeaponClassType selectedWeapon() const;
    void setSelectedWeapon(WeaponClassType type);

    void ResetParams() override; // raises no event
    void ReadFrom(const Zub::MPServer::AnyInputMSG& message) override;
    std::optional<Zub::MPServer::AnyInputMSG> GetMessage() override;
};

} // namespace Olvex::Game
