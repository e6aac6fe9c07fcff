#include "content/battle/soldiers/Pennant.h"

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The pole leans to the side, so that the cloth is above the soldier's head. There it is visible over his cover, and
// within reach of a tap that is to pick him. The cloth glows, to be as bright in the shade as in the sun.
void Shape(Model& m) {
    constexpr Vector3 Foot{0.1f, 0.15f, -0.22f}, Tip{-0.5f, 1.86f, -0.3f}, Strip{0.1f, 0, 0};
    constexpr Paint Cloth = Palette::Foe.glowing();
    constexpr float Top = 0.96f, Bottom = 0.64f; // of the cloth, as shares of the pole's length
    const Vector3 top = Vector3::Lerp(Foot, Tip, Top), bottom = Vector3::Lerp(Foot, Tip, Bottom);
    m.Rod(Foot, Tip, 0.016f, 0.012f, Palette::Gunmetal, 5);
    m.Sheet({top, top + Strip, bottom + Strip, bottom}, Paint(0xffffff).glowing());
    m.Sheet({top + Strip, {0.4f, 1.52f, -0.25f}, bottom + Strip}, Cloth);
}

// Appears when the battle begins: before that he stands upright, and it would be cut off by the edge of the screen.
class Pennant : public Component {
public:
    Ref<Object> cloth;

    void LateStep() override {
        const Game::Actor* enemy = Game::ActorManager::mainEnemy();
        const bool hasBegun = cloth->active() || Game::BattleManager::battleEnable;
        cloth->setActive(hasBegun && enemy && &enemy->object() == &object());
    }
};

} // namespace

void AddPennant(const Skeleton& skeleton) {
    Object& cloth = skeleton[Bone::Chest].MakeChild("Pennant");
    cloth.setActive(false);
    Show(cloth, Model::Shared("Pennant", &Shape));
    skeleton.figure().Add<Pennant>().cloth = &cloth;
}

} // namespace Olvex::Content
