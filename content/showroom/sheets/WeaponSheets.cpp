/*
 * Lays out weapons and projectiles in grids, each model scaled and centered to fit its cell. The
 * racks for numbered weapons pick them by a range of ids, while the other two sheets walk through
 * an enumeration. All of them get their grid from MakeRack and pass the bounds of each model to
 * Present.
 */
#include "content/models/Materials.h"
#include "content/models/weapons/Projectiles.h"
#include "content/models/weapons/WeaponModel.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Puts the model into the middle of its cell, as large as fits.
void Present(Object& model, const Box& bounds, const Vector2& room) {
    // A model's length runs along z, so z is measured against the cell's width. A weapon 1 long
    // and 0.3 high in a room of 1.25 by 0.54 gets the smaller of 1.25 and 1.8. The limit of 2.2
    // keeps tiny models from being blown up.
    const float scale = std::min({room.x / bounds.size().z, room.y / bounds.size().y, 2.2f});
    model.place().setLocalScale(Vector3::One * scale);
    // The center moves with the scale, so it is scaled too before it is taken back to the origin.
    model.place().setLocalPosition(bounds.center * -scale);
}

void Present(ContactSheet& sheet, const WeaponModel& weapon, const std::string& caption) {
    Box bounds = weapon.body->bounds();
    // The magazine is a mesh of its own, and some weapons may have none.
    if (weapon.magazine) bounds.Encapsulate(weapon.magazine->bounds());
    bounds.Encapsulate(weapon.muzzle);
    Present(weapon.Make(sheet.Next(caption)), bounds, {1.25f, 0.54f});
}

ContactSheet MakeRack(int columns, int rows) {
    ContactSheet sheet(columns, rows, 0.75f);
    sheet.heading = 112;
    sheet.tilt = 10;
    sheet.foot = 0.56f;
    return sheet;
}

// A sheet of the weapons whose ids lie between the first and the last.
Sheet Rack(const char* name, int first, int last, int size) {
    // The lambda copies the range and the size, since it runs after Rack has returned.
    return {name, [=] {
                ContactSheet sheet = MakeRack(size, size);
                for (const Game::WeaponNames id : WeaponModel::Ids()) {
                    const int number = static_cast<int>(id);
                    // Both ends belong to the range. Ids without a weapon leave no gap, as only
                    // existing ones are visited.
                    if (number >= first && number <= last) Present(sheet, WeaponModel::Of(id), std::to_string(number));
                }
            }};
}

void BuildUnitWeapons() {
    ContactSheet sheet = MakeRack(5, 5);
    // Relies on the values running from 0 to Count without gaps.
    for (int id = 0; id < static_cast<int>(UnitWeapon::Count); ++id) {
        Present(sheet, WeaponModel::Of(static_cast<UnitWeapon>(id)), "");
    }
}

void BuildProjectiles() {
    ContactSheet sheet = MakeRack(4, 4);
    for (int id = 0; id <= static_cast<int>(Projectile::Magazine); ++id) {
        const Ref<Mesh> mesh = MeshOf(static_cast<Projectile>(id));
        // The mesh sits on a child, so that Present scales and moves the child and not the cell's
        // own object.
        Present(Show(sheet.Next(mesh->name).MakeChild(), mesh).object(), mesh->bounds(), {1.1f, 0.5f});
    }
}

} // namespace

Sheets WeaponSheets() {
    return {Rack("Weapons", 1, 96, 9),          Rack("PrimaryWeapons", 1, 28, 6),
            Rack("SpecialWeapons", 31, 49, 5),  Rack("ExplosivesAndHandguns", 51, 96, 6),
            {"UnitWeapons", &BuildUnitWeapons}, {"Projectiles", &BuildProjectiles}};
}

} // namespace Olvex::Content
