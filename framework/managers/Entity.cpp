/*
 * Combines two sources for one catalogue entity: the child objects, which give its child entities
 * and upgrades, and the database, which holds counts and attributes under the entity's id. Both
 * child lists are built on first use through FindOnce and then shared by the lookups and by
 * SetDatabase. The attribute methods need a database to be set first, whereas count and setCount
 * also work without one.
 */
#include "framework/managers/Entity.h"

#include "engine/objects/Object.h"
#include "engine/text/Text.h"
#include "framework/managers/Database.h"
#include "framework/managers/EntityUpgrade.h"

namespace Olvex::Framework::Managers {

using Engine::Ref;

namespace {

template <class Item>
const std::vector<Ref<Item>>& FindOnce(std::optional<std::vector<Ref<Item>>>& items, const Engine::Object& object) {
    // An unset optional means not searched yet, and an empty vector means searched without a
    // result, so an entity without children isn't searched again. Child objects added after the
    // first call aren't noticed.
    if (!items) {
        items.emplace();
        for (const Engine::Object* child : object.children()) {
            if (Item* item = child->Find<Item>()) items->push_back(item);
        }
    }
    return *items;
}

// If an id occurs twice, the first in child order wins. Entries that read as null are skipped.
template <class Item>
Item* FindIn(const std::vector<Ref<Item>>& items, int id) {
    for (const Ref<Item>& item : items) {
        if (item && item->id == id) return item.get();
    }
    return nullptr;
}

template <class Item>
Item* FindIn(const std::vector<Ref<Item>>& items, std::string_view name) {
    for (const Ref<Item>& item : items) {
        if (item && Engine::EqualIgnoringCase(item->object().name, name)) return item.get();
    }
    return nullptr;
}

} // namespace

void Entity::Created() {
    GetUpgrades();
    GetEntities();
}

// Child entities pass the pointer on in turn, so one call on the top entity reaches the tree below
// it.
void Entity::SetDatabase(Database* database) {
    DbItem::SetDatabase(database);
    for (const Ref<Entity>& entity : GetEntities()) {
        if (entity) entity->SetDatabase(database);
    }
    for (const Ref<EntityUpgrade>& upgrade : GetUpgrades()) {
        if (upgrade) upgrade->SetDatabase(database);
    }
}

int Entity::count() const { return database() ? database()->GetEntityCount(id) : tempCount_; }

void Entity::setCount(int count) {
    if (database()) database()->SetEntityCount(id, std::max(count, 0));
    // Keeps the number as given: setCount(-3) writes 0 to the database, but count() returns -3 for
    // an entity without one.
    tempCount_ = count;
}

void Entity::Add(int count) {
    if (database()) database()->AddEntity(id, count);
}

const std::vector<Ref<Entity>>& Entity::GetEntities() const { return FindOnce(myChildEntities_, object()); }
const std::vector<Ref<EntityUpgrade>>& Entity::GetUpgrades() const { return FindOnce(myUpgrades_, object()); }

Entity* Entity::GetEntity(std::string_view name) const { return FindIn(GetEntities(), name); }
Entity* Entity::GetEntity(int id) const { return FindIn(GetEntities(), id); }
EntityUpgrade* Entity::GetUpgrade(std::string_view name) const { return FindIn(GetUpgrades(), name); }
EntityUpgrade* Entity::GetUpgrade(int id) const { return FindIn(GetUpgrades(), id); }

// Checks the direct children first, then searches the subtree of one child after another. If an id
// occurs twice further down, a deep match under the first child therefore wins over a match
// directly under the second.
Entity* Entity::GetEntityInChildren(int id) const {
    if (Entity* own = GetEntity(id)) return own;
    for (const Ref<Entity>& entity : GetEntities()) {
        Entity* found = entity ? entity->GetEntityInChildren(id) : nullptr;
        if (found) return found;
    }
    return nullptr;
}

EntityUpgrade* Entity::GetUpgradeInChildren(int id) const {
    if (EntityUpgrade* own = GetUpgrade(id)) return own;
    for (const Ref<Entity>& entity : GetEntities()) {
        EntityUpgrade* found = entity ? entity->GetUpgradeInChildren(id) : nullptr;
        if (found) return found;
    }
    return nullptr;
}

std::string Entity::GetAttributeAsString(std::string_view name, const std::string& defaultValue) const {
    return database()->GetAttributeAsString(id, name, defaultValue);
}
int Entity::GetAttributeAsInt(std::string_view name, int defaultValue) const {
    return database()->GetAttributeAsInt(id, name, defaultValue);
}
int64_t Entity::GetAttributeAsLong(std::string_view name, int64_t defaultValue) const {
    return database()->GetAttributeAsLong(id, name, defaultValue);
}
float Entity::GetAttributeAsFloat(std::string_view name, float defaultValue) const {
    return database()->GetAttributeAsFloat(id, name, defaultValue);
}
bool Entity::GetAttributeAsBoolean(std::string_view name, bool defaultValue) const {
    return database()->GetAttributeAsBoolean(id, name, defaultValue);
}
void Entity::SetAttribute(std::string_view name, const Engine::NumberText::Value& value) {
    database()->SetAttribute(id, name, value);
}

} // namespace Olvex::Framework::Managers
