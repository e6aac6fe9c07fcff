// Covers, terraces and supplies, whose colours each map chooses.
#pragma once

#include "content/models/Model.h"

namespace Olvex::Content {

constexpr Paint Timber = 0x7d5334;
constexpr Paint Deal = 0xc08a4c; // of crates and pallets
constexpr Paint Concrete = 0xc9c8c2;
constexpr Paint Rust = 0x9a5a34;

// Covers. Each fills a box of the given size.
void AddSandbags(Model& m, const Vector3& size, Paint paint);
void AddBarrier(Model& m, const Vector3& size, Paint paint, Paint stripes);
void AddBlastWall(Model& m, const Vector3& size, Paint paint, Paint stripes);
void AddBrickwork(Model& m, const Vector3& size, Paint bricks, Paint mortar); // with an irregular top
void AddCases(Model& m, const Vector3& size, Paint one, Paint other);         // stacked
void AddPlating(Model& m, const Vector3& size, Paint plates, Paint frame);

// A raised place for a sniper, and the ramp that leads up to it.
void AddTerrace(Model& m, Paint walls, Paint frame);
void AddRamp(Model& m, Paint walls, Paint planks);

void AddCrate(Model& m, Paint paint);
void AddBarrel(Model& m, Paint paint);
void AddTyres(Model& m, int count);
void AddPallet(Model& m);
void AddStores(Model& m, Paint crates, Paint barrels); // a heap of both, 3.2 by 1.3 m
constexpr Vector3 StoresSize{3.2f, 1.6f, 1.3f};

void AddLampPost(Model& m, Paint post, Paint lamp);

} // namespace Olvex::Content
