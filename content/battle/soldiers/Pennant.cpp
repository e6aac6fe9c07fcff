#include "content/battle/soldiers/Pennant.h"

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "game/battle/actors/ActorManager.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The pennant is above the soldier's head, so that it is visible over his cover. It glows, to be as bright in the shade
// as in the sun.
void Shape(Model& m) {
    constexpr float Top = 1.8f, Bottom = 1.25f, Hoist = 0.1f, Fly = 1, Z = -0.3f;
    constexpr Paint Cloth = Palette::Foe.glowing();
    m.Rod({Hoist, 0.15f, -0.22f}, {Hoist, Top + 0.06f, Z}, 0.016f, 0.012f, Palette::Gunmetal, 5);
    m.Sheet({{Hoist, Top, Z}, {Hoist + 0.1f, Top, Z}, {Hoist + 0.1f, Bottom, Z}, {Hoist, Bottom, Z}},
            Paint(0xffffff).glowing());
    m.Sheet({{Hoist + 0.1f, Top, Z}, {Fly, (Top + Bottom) / 2, Z + 0.05f}, {Hoist + 0.1f, Bottom, Z}}, Cloth);
}

class Pennant : public Component {
public:
    Ref<Object> cloth;

    void LateStep() override {
        const Game::Actor* enemy = Game::ActorManager::mainEnemy();
        cloth->setActive(enemy && &enemy->object() == &object());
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
