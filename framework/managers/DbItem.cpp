/*
 * Links an item to its database and builds its path by climbing the object tree.
 */
#include "framework/managers/DbItem.h"

#include "engine/objects/Object.h"
#include "framework/managers/Database.h"

namespace Olvex::Framework::Managers {

void DbItem::SetDatabase(Database* database) { database_ = database; }

std::string DbItem::GetPath(const DbItem* item) {
    if (!item) return "";
    // The recursion ends at a parent without a DbItem, whose own name is left out.
    const Engine::Object* parent = item->object().parent();
    const DbItem* above = parent ? parent->Find<DbItem>() : nullptr;
    return above ? GetPath(above) + "/" + item->object().name : item->object().name;
}

} // namespace Olvex::Framework::Managers
