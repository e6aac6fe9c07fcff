// Wrecked and parked vehicles, and containers. They are built along z.
#pragma once

#include "content/models/Model.h"

namespace Olvex::Content {

constexpr Vector3 CarSize{1.9f, 1.5f, 4.3f};
constexpr Vector3 LorrySize{2.5f, 3.2f, 8};
constexpr Vector3 CoachSize{2.5f, 3.1f, 10};
constexpr Vector3 ContainerSize{2.5f, 2.6f, 6.2f};

void AddCar(Model& m, Paint paint);
void AddTanker(Model& m, Paint cab, Paint tank);
void AddLorry(Model& m, Paint cab, Paint tilt);
void AddCoach(Model& m, Paint below, Paint above); // a bus or a tram
void AddContainer(Model& m, Paint paint);

} // namespace Olvex::Content
