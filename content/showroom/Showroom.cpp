#include "content/showroom/Showroom.h"

#include <algorithm>

#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/Families.h"
#include "engine/base/Errors.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"

using namespace Engine;

namespace Olvex::Content::Showroom {

namespace {

std::string chosen; // empty: the list

class WayBack : public Component {
public:
    void FrameStep() override {
        if (!Input::WentDown(KeyCode::Escape)) return;
        Choose("");
        Scenes::Load("Showroom");
    }
};

class ListOfStands : public Component {
public:
    void DeveloperStep() override {
        float top = 20;
        for (const Stand& stand : AllStands()) {
            if (DeveloperControls::Button({20, top, 300, 32}, {stand.name})) {
                Choose(stand.name);
                Scenes::Load("Showroom");
            }
            top += 38;
        }
    }
};

} // namespace

Stands AllStands() {
    Stands all;
    for (const auto family : StandFamilies) std::ranges::move(family(), std::back_inserter(all));
    return all;
}

void Choose(const std::string& name) {
    const Stands all = AllStands();
    if (!name.empty() && std::ranges::find(all, name, &Stand::name) == all.end()) {
        std::string known;
        for (const Stand& stand : all) known += " " + stand.name;
        throw ArgumentError("there is no stand " + name + ", only" + known);
    }
    chosen = name;
}

void Build() {
    const Stands all = AllStands();
    const auto stand = std::ranges::find(all, chosen, &Stand::name);
    if (stand == all.end()) {
        MakeMainCamera();
        Object::Make("Stands").Add<ListOfStands>();
    } else {
        stand->build();
        Object::Make("Way back").Add<WayBack>();
    }
}

} // namespace Olvex::Content::Showroom
