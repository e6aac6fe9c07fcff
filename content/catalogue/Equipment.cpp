/*
 * Adds the helmets, glasses and accessories, each group below its own container entity. AddWorn
 * fills what all three have in common, and the caller sets the rest through the reference it
 * returns.
 */
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "game/database/offers/ValuePackItems.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;

namespace {

template <class Item>
Item& AddWorn(Entity& container, Kind kind, const Table::Row& row) {
    const auto id = row.Get<uint8_t>("Id");
    // Helmet 3 gets the id 6003, which cannot meet the container's own id, 6.
    Item& item = AddItem<Item>(container.object(), row.Get<std::string>("Name"), DatabaseId(kind, id));
    item.localId = id;
    item.type = row.OneOf<MultipartType>("Type", MultipartTypeNames);
    item.icon = IconOf(kind, id);
    return item;
}

} // namespace

void BuildEquipment(Object& database) {
    auto& helmets = AddItem<Helmets>(database, "Helmets", DatabaseId(Single::Helmets));
    for (const Table::Row& row : Table("Helmets")) {
        // The class must be known before the object is made, so this cell is read ahead of the
        // others. Helmets that are not from a value pack keep their default currency.
        if (row.Get<bool>("ValuePack")) {
            AddWorn<ValuePackHelmetEntity>(helmets, Kind::Helmet, row).currency = CurrencyType::ValuePack;
        } else {
            AddWorn<HelmetEntity>(helmets, Kind::Helmet, row);
        }
    }

    auto& glasses = AddItem<Glasses>(database, "Glasses", DatabaseId(Single::Glasses));
    for (const Table::Row& row : Table("Glasses")) {
        AddWorn<GlassesEntity>(glasses, Kind::Glasses, row).hasTransparency = row.Get<bool>("Transparent");
    }

    auto& accessories = AddItem<Accessories>(database, "Accessories", DatabaseId(Single::Accessories));
    for (const Table::Row& row : Table("Accessories")) {
        AddWorn<AccessoryEntity>(accessories, Kind::Accessory, row).wearingSlot = row.Get<int>("Slot");
    }
}

} // namespace Olvex::Content
