// Hair, beards, masks and other pieces for the head. The face is flat, at z = 0.116, with the eyes at y = 0.16.
#pragma once

#include "content/models/figures/dress/Outfit.h"

namespace Olvex::Content::Faces {

// Hair
void Nape(Model& m, const Look& look); // only the part that is visible below a hat
void Bald(Model& m, const Look& look);
void Buzz(Model& m, const Look& look);
void FlatTop(Model& m, const Look& look);
void Quiff(Model& m, const Look& look);
void Parting(Model& m, const Look& look);
void Spikes(Model& m, const Look& look);
void Curls(Model& m, const Look& look);
void Mohawk(Model& m, const Look& look);
void TopKnot(Model& m, const Look& look);
void Mane(Model& m, const Look& look);
void Ponytail(Model& m, const Look& look);

// Beards
void Stubble(Model& m, const Look& look);
void Moustache(Model& m, const Look& look);
void Handlebar(Model& m, const Look& look);
void Goatee(Model& m, const Look& look);
void Beard(Model& m, const Look& look);
void LongBeard(Model& m, const Look& look);

// Marks
void Scar(Model& m, const Look& look);
void WarPaint(Model& m, const Look& look);
void EyePatch(Model& m, const Look& look);
void Cigar(Model& m, const Look& look);
void Cigarette(Model& m, const Look& look);

// Glasses. Transparent lenses are separate pieces
void Shades(Model& m, const Look& look);
void ShootingFrame(Model& m, const Look& look);
void ShootingLenses(Model& m, const Look& look);
void GoggleFrame(Model& m, const Look& look);
void GoggleLens(Model& m, const Look& look);

// Masks
void Scarf(Model& m, const Look& look); // in the side's colour
void Rag(Model& m, const Look& look);
void Balaclava(Model& m, const Look& look);
void Skull(Model& m, const Look& look);
void HockeyMask(Model& m, const Look& look);
void WeldingMask(Model& m, const Look& look);
void GasMask(Model& m, const Look& look);
void NightMask(Model& m, const Look& look);
void DustGoggles(Model& m, const Look& look);
void SteelSkull(Model& m, const Look& look); // for a man who is half machine

} // namespace Olvex::Content::Faces
