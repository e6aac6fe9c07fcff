/*
 * Links between the levels are looked up on demand and then kept, upwards from the parent and
 * downwards in lists. Created calls the list getters just to fill them. A path is built by asking
 * the level above, so a missing level makes it empty.
 */
#include "framework/presentation/roads/RoadCatalogue.h"

namespace Olvex::Framework::Roads {

namespace {

// Searches the parent object until the component is found, then keeps it.
template <class Item>
Item* FindOnParent(Engine::Ref<Item>& item, const Engine::Object& object) {
    // A found component stays, even if the object gets another parent later.
    if (!item && object.parent()) item = object.parent()->Find<Item>();
    return item.get();
}

} // namespace

RoadGroup* RoadPart::group() const { return FindOnParent(group_, object()); }
RoadCat* RoadGroup::cat() const { return FindOnParent(cat_, object()); }
RoadField* RoadCat::field() const { return FindOnParent(field_, object()); }

bool RoadPart::CanConnectTo(const RoadPart* part) const {
    return part && std::ranges::find(nexts, part, &Engine::Ref<RoadPart>::get) != nexts.end();
}

std::string RoadCat::prefabPath() const { return field() ? field()->prefabPath() + "/" + object().name : ""; }

std::string RoadGroup::prefabPath() const {
    const std::string above = cat() ? cat()->prefabPath() : "";
    // A Turn group in a RoadCat object named "Desert" yields "Roads/Desert/Turn" with the default
    // folder. The enum value is the index, so both lists need the same order.
    return above.empty() ? "" : above + "/" + std::string(RoadGroupTypeNames[static_cast<size_t>(groupType)]);
}

void RoadGroup::Created() {
    Entity::Created();
    parts();
}

void RoadCat::Created() {
    Entity::Created();
    groups();
}

void DecorationGroup::Created() {
    Entity::Created();
    decorations();
}

void RoadField::Created() {
    Database::Created();
    cats();
}

} // namespace Olvex::Framework::Roads
