// The base class of everything in the catalogue.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Managers {

class Database;

// The catalogue is a tree of objects below the database. Its items contain the values that designers set. The database
// stores the player's state for each item's id.
class DbItem : public Engine::Component {
public:
    int id = -1; // key in the database; unique among all entities or among all upgrades

    const Engine::Ref<Database>& database() const { return database_; } // none until the database is created
    virtual void SetDatabase(Database* database);

    static std::string GetPath(const DbItem* item); // such as "Database/Weapons/Rifle"; "" for a null pointer

private:
    Engine::Ref<Database> database_;
};

// Sorts pointers or Refs to items.
struct DbItemIdComparer {
    bool descending = false;

    template <class Item>
    bool operator()(const Item& a, const Item& b) const {
        return descending ? b->id < a->id : a->id < b->id;
    }
};

} // namespace Olvex::Framework::Managers
