// The root class of everything in the economy's catalogue.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Managers {

class Database;

// The catalogue is a tree of objects below the database. Its items hold what a designer sets; what the player has of
// them is kept by the database, under their ids.
class DbItem : public Engine::Component {
public:
    int id = -1; // the key in the database: no other entity has it, or no other upgrade

    const Engine::Ref<Database>& database() const { return database_; } // none before the database is created
    virtual void SetDatabase(Database* database);

    static std::string GetPath(const DbItem* item); // "Database/Weapons/Rifle"; "" for none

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
