// Something that the player can own a number of: a weapon, a unit, a ticket, an achievement.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/NumberText.h"
#include "framework/managers/DbItem.h"

namespace Olvex::Framework::Managers {

class EntityUpgrade;

// The upgrades and child entities of an entity are components of its child objects, one on each.
class Entity : public DbItem {
public:
    // The number that the player owns. Without a database the entity stores it itself.
    virtual int count() const;
    virtual void setCount(int count); // in the database, negative numbers count as 0
    virtual void Add(int count);      // may be negative; needs a database

    // Direct children only, in the order of the child objects. Names are compared ignoring case.
    const std::vector<Engine::Ref<Entity>>& GetEntities() const;
    const std::vector<Engine::Ref<EntityUpgrade>>& GetUpgrades() const;
    Entity* GetEntity(std::string_view name) const;
    Entity* GetEntity(int id) const;
    EntityUpgrade* GetUpgrade(std::string_view name) const;
    EntityUpgrade* GetUpgrade(int id) const;

    // These also search deeper levels.
    Entity* GetEntityInChildren(int id) const;
    EntityUpgrade* GetUpgradeInChildren(int id) const;

    // Values that the database stores for the entity as texts. The default is returned if the value is missing, empty
    // or can't be converted. Setting a value doesn't mark the database as changed.
    std::string GetAttributeAsString(std::string_view name, const std::string& defaultValue) const;
    int GetAttributeAsInt(std::string_view name, int defaultValue) const;
    int64_t GetAttributeAsLong(std::string_view name, int64_t defaultValue) const;
    float GetAttributeAsFloat(std::string_view name, float defaultValue) const;
    bool GetAttributeAsBoolean(std::string_view name, bool defaultValue) const;
    void SetAttribute(std::string_view name, const Engine::NumberText::Value& value);

    void SetDatabase(Database* database) override; // also for all items below

    void Created() override;

private:
    // Searched once and then kept.
    mutable std::optional<std::vector<Engine::Ref<Entity>>> myChildEntities_;
    mutable std::optional<std::vector<Engine::Ref<EntityUpgrade>>> myUpgrades_;
    int tempCount_ = 0; // the count if there is no database
};

} // namespace Olvex::Framework::Managers
