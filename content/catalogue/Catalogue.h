// The objects that last as long as the game runs, made from the tables in content/catalogue/tables.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Content {

// For the builder of the first scene: the app (see App.h), clock, saving, music, and the database with the catalogue.
// Does nothing if they exist already. SaveGame::LoadDatabase loads the player's economy later, when the clock is
// synchronised.
void BuildLastingObjects();

// Builds only the database. Used as a template, it gives the designer's values to programs that run no game.
void BuildCatalogue();

// The parts of the catalogue. Each adds its items below the database's object.
void BuildWeapons(Engine::Object& database);
void BuildUnits(Engine::Object& database);
void BuildCommanders(Engine::Object& database);
void BuildWarcards(Engine::Object& database);
void BuildEquipment(Engine::Object& database);
void BuildOffers(Engine::Object& database);
void BuildLeagues(Engine::Object& database);
void BuildGoals(Engine::Object& database); // must come last, since it refers to units, weapons, helmets and cards

} // namespace Olvex::Content
