// Picks the player's next cover when he swipes to a side.
#pragma once

#include <array>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class Cover;
class GrenadeBullet;
class UnitActor;
enum class UnitCategory : int32_t;

// Belongs on the battle's camera. It avoids rushers and grenades, and now and then goes forward when there is little to
// fear. If the player has switched the option off, it disables itself.
class SmartCover : public Engine::Component {
public:
    void ToLeft() { SelectCover({.middle = 6, .b1 = 5, .f1 = 7}); }
    void ToRight() { SelectCover({.middle = 2, .b1 = 3, .f1 = 1}); }

    bool IsCoverSafe(const Cover& cover) const; // no grenade of the enemy lies near it

    // The living enemies of a category. If sorted, the nearest to the player's commander comes first, and each stores
    // its distance.
    static std::vector<UnitActor*> GetEnemies(UnitCategory type, bool sort);
    static int GetEnemyCount(UnitCategory type);

    void Created() override;
    void FrameStep() override;

private:
    // Sectors of a cover's links.
    struct Ways {
        int middle; // straight to the side
        int b1;     // to the side and back
        int f1;     // to the side and forward
        int b2 = 4; // straight back
        int f2 = 0; // straight forward
    };
    using Order = std::array<int, 5>;

    struct GrenadeInfo {
        Engine::Ref<GrenadeBullet> grenade;
        float time; // when it landed
    };

    void SelectCover(const Ways& ways) const { ChangeCover(ChooseOrder(ways)); }
    static Order ChooseOrder(const Ways& ways);
    void ChangeCover(const Order& order) const;
    void OnGrenadeGrounded(GrenadeBullet& grenade);

    std::vector<GrenadeInfo> grenades_;
};

} // namespace Olvex::Game
