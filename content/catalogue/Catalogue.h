// The objects that last as long as the game runs, made from the tables in content/catalogue/tables.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Content {

// For the builder of the first scene: the app (see App.h), clock, save, music, and the database with the catalogue.
// Does nothing when they are there already. The player's economy is loaded by SaveGame::LoadDatabase, once the clock is
// synchronised.
void BuildLastingObjects();

// The database alone. As a template it tells the designer's values to those who run no game.
void BuildCatalogue();

// Its parts, each in a file of its own. They put their items below the database's object.
void BuildWeapons(Engine::Object& database);
void BuildUnits(Engine::Object& database);
void BuildCommanders(Engine::Object& database);
void BuildWarcards(Engine::Object& database);
void BuildEquipment(Engine::Object& database);
void BuildOffers(Engine::Object& database);
void BuildLeagues(Engine::Object& database);
void BuildGoals(Engine::Object& database); // names units, weapons, helmets and cards

} // namespace Olvex::Content
