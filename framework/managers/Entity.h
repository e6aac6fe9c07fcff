// Something that the player can have in a number: a weapon, a unit, a ticket, an achievement.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/NumberText.h"
#include "framework/managers/DbItem.h"

namespace Olvex::Framework::Managers {

class EntityUpgrade;

// Its upgrades and the entities below it stand on its child objects, one on each.
class Entity : public DbItem {
public:
    // How many the player has. Without a database it is a plain value of the entity's own.
    virtual int count() const;
    virtual void setCount(int count); // below 0 counts as 0
    virtual void Add(int count);      // may be negative; does nothing without a database

    // Of the entity itself, in the order of the child objects. Names are compared without case.
    const std::vector<Engine::Ref<Entity>>& GetEntities() const;
    const std::vector<Engine::Ref<EntityUpgrade>>& GetUpgrades() const;
    Entity* GetEntity(std::string_view name) const;
    Entity* GetEntity(int id) const;
    EntityUpgrade* GetUpgrade(std::string_view name) const;
    EntityUpgrade* GetUpgrade(int id) const;

    // Anywhere below, too.
    Entity* GetEntityInChildren(int id) const;
    EntityUpgrade* GetUpgradeInChildren(int id) const;

    // Values that the database keeps with the entity, as texts. The default stands for one that is missing, is empty or
    // does not read as asked. Setting one does not mark the database as changed.
    std::string GetAttributeAsString(std::string_view name, const std::string& defaultValue) const;
    int GetAttributeAsInt(std::string_view name, int defaultValue) const;
    int64_t GetAttributeAsLong(std::string_view name, int64_t defaultValue) const;
    float GetAttributeAsFloat(std::string_view name, float defaultValue) const;
    bool GetAttributeAsBoolean(std::string_view name, bool defaultValue) const;
    void SetAttribute(std::string_view name, const Engine::NumberText::Value& value);

    void SetDatabase(Database* database) override; // for all that is below it, too

    void Created() override;

private:
    // Found once.
    mutable std::optional<std::vector<Engine::Ref<Entity>>> myChildEntities_;
    mutable std::optional<std::vector<Engine::Ref<EntityUpgrade>>> myUpgrades_;
    int tempCount_ = 0; // without a database
};

} // namespace Olvex::Framework::Managers
