// Plants and stones.
#pragma once

#include "content/models/Model.h"

namespace Olvex::Content {

void AddPalm(Model& m, float height, int seed);
void AddTree(Model& m, float height, Paint leaves, int seed);
void AddDeadTree(Model& m, float height, Paint bark, int seed);
void AddFir(Model& m, float height, Paint needles, Paint snow);
// Flat trees that are only seen from the front. From afar nobody can tell them from full models.
void AddFlatPalm(Model& m, float height, int seed);
void AddFlatFir(Model& m, float height, Paint needles, Paint snow);

void AddCactus(Model& m, float height);
void AddBush(Model& m, Paint leaves, int seed);
void AddTuft(Model& m, Paint grass, int seed);

void AddPebble(Model& m, Paint paint, int seed);
void AddBoulders(Model& m, float size, Paint paint, int seed);

} // namespace Olvex::Content
