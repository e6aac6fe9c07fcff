// Helmets, hats and hoods: pieces for the head. Each contains the colour of the side.
#pragma once

#include "content/models/figures/dress/Outfit.h"

namespace Olvex::Content::Headgear {

// Helmets
void Helmet(Model& m, const Look& look); // with goggles on it
void SteelPot(Model& m, const Look& look);
void LeafyHelmet(Model& m, const Look& look);
void JumpHelmet(Model& m, const Look& look);
void ScoutHelmet(Model& m, const Look& look);
void NightHelmet(Model& m, const Look& look); // with its night vision tubes folded up
void RiotHelmet(Model& m, const Look& look);
void PilotHelmet(Model& m, const Look& look);
void GuardHelmet(Model& m, const Look& look); // with cheek plates and a comb
void WingedHelmet(Model& m, const Look& look);
void BlastHelmet(Model& m, const Look& look); // closed, with a slit for the eyes
void HornedPot(Model& m, const Look& look);

// Hats
void Beret(Model& m, const Look& look);
void Cap(Model& m, const Look& look);
void TurnedCap(Model& m, const Look& look);
void Beanie(Model& m, const Look& look);
void Boonie(Model& m, const Look& look);
void Stetson(Model& m, const Look& look);
void Headband(Model& m, const Look& look);
void Bandana(Model& m, const Look& look);
void Crest(Model& m, const Look& look); // of coloured hair

// Hoods
void LeafyHood(Model& m, const Look& look);
void FeatheredHood(Model& m, const Look& look);

} // namespace Olvex::Content::Headgear
