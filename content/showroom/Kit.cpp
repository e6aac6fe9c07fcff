/*
 * Shows one sheet of models at a time and leafs through them by loading the scene again. The
 * choice is kept in two variables outside the scene, which is how it outlives the reload: Choose
 * or the arrow keys set it, and Build reads it. Leafing sits in the built scene, where it handles
 * the keys and blackens the models if asked to.
 */
#include "content/showroom/Kit.h"

#include "content/models/Materials.h"
#include "content/showroom/sheets/Families.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content::Kit {

namespace {

constexpr std::string_view BlackEnding = "/Black";

size_t chosen = 0;
bool black = false;

// The ink is made once, from a copy, so the glowing material itself keeps its colour. Each
// renderer gets as many inks as it had materials, so that no part of a mesh is left out.
void Blacken() {
    static Ref<Material> ink;
    if (!ink) {
        ink = Assets::Create<Material>(*MaterialOf(Finish::Glowing));
        ink->setColor(Color::Black);
    }
    for (MeshRenderer* each : World::Current().FindAll<MeshRenderer>()) {
        each->setMaterials(std::vector(each->materials().size(), ink));
    }
}

class Leafing : public Component {
public:
    void Started() override {
        // Reaches the renderers that exist at this moment, so the sheet has to be built by now.
        if (black) Blacken();
    }

    void FrameStep() override {
        const bool back = Input::WentDown(KeyCode::Left);
        if (!back && !Input::WentDown(KeyCode::Right)) return;
        const size_t count = AllSheets().size();
        // Adding count - 1 steps back without taking the unsigned index below zero: with 5 sheets,
        // 0 becomes 4 % 5 = 4.
        chosen = (chosen + (back ? count - 1 : 1)) % count;
        Scenes::Load("Kit");
    }
};

} // namespace

Sheets AllSheets() {
    Sheets all;
    for (const auto family : Families) std::ranges::move(family(), std::back_inserter(all));
    return all;
}

void Choose(const std::string& name) {
    const bool asShapes = name.ends_with(BlackEnding);
    const std::string plain = name.substr(0, name.size() - (asShapes ? BlackEnding.size() : 0));
    const Sheets all = AllSheets();
    const auto found = std::ranges::find(all, plain, &Sheet::name);
    if (found == all.end()) {
        std::string known;
        for (const Sheet& each : all) known += " " + each.name;
        throw ArgumentError("there is no sheet " + plain + ", only" + known);
    }
    // Set only after the name was found, so an unknown name leaves the earlier choice as it was.
    chosen = static_cast<size_t>(found - all.begin());
    black = asShapes;
}

void Build() {
    Display::quality().shadows = Quality::Shadows::All;
    Display::quality().antiAliasing = 4;
    Object::Make("Leafing").Add<Leafing>();
    AllSheets()[chosen].build();
}

} // namespace Olvex::Content::Kit
