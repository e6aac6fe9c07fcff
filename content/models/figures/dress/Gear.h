// Pieces for the trunk. The chest reaches from y = 0 to 0.46; the front of a vest is at z = 0.16.
#pragma once

#include "content/models/figures/dress/Outfit.h"

namespace Olvex::Content::Gear {

// Over the shirt
void Vest(Model& m, const Look& look); // with pouches
void FlakVest(Model& m, const Look& look);
void Plates(Model& m, const Look& look); // for veterans
void Harness(Model& m, const Look& look);
void Jacket(Model& m, const Look& look); // open, with lapels
void Tunic(Model& m, const Look& look);  // an officer's, with buttons and ribbons
void Poncho(Model& m, const Look& look);
void Reactor(Model& m, const Look& look);
void Rags(Model& m, const Look& look);
void Scrap(Model& m, const Look& look); // made of metal plates from a wreck
void Dynamite(Model& m, const Look& look);

// Across the chest
void Cartridges(Model& m, const Look& look);
void Shells(Model& m, const Look& look);
void Grenades(Model& m, const Look& look);
void Knife(Model& m, const Look& look);
void Rope(Model& m, const Look& look);

// Round the neck
void Keffiyeh(Model& m, const Look& look);
void DesertCloak(Model& m, const Look& look);
void Epaulettes(Model& m, const Look& look); // also a sash and a medal
void FurCollar(Model& m, const Look& look);

// On the back
void Pack(Model& m, const Look& look);
void ScoutPack(Model& m, const Look& look);
void Rucksack(Model& m, const Look& look); // with a pennant
void Radio(Model& m, const Look& look);
void Blades(Model& m, const Look& look); // two machetes, crossed
void AmmoBox(Model& m, const Look& look);
void Satchel(Model& m, const Look& look); // with stick grenades
void Rockets(Model& m, const Look& look);
void Radar(Model& m, const Look& look);
void Tanks(Model& m, const Look& look);
void Jets(Model& m, const Look& look);
void Parachute(Model& m, const Look& look); // packed, with a reserve in front
void Quiver(Model& m, const Look& look);
void Ghillie(Model& m, const Look& look);
void Cape(Model& m, const Look& look);
void Keg(Model& m, const Look& look);    // with gunpowder
void Banner(Model& m, const Look& look); // torn, on a pole

// On the hips
void BeltPouches(Model& m, const Look& look);
void Holsters(Model& m, const Look& look);
void CoatTails(Model& m, const Look& look);
void Apron(Model& m, const Look& look); // made of armour
void Tatters(Model& m, const Look& look);

} // namespace Olvex::Content::Gear
