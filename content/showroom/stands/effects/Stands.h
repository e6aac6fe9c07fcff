// The stands of water, blasts and weather.
#pragma once

namespace Olvex::Content {

void BuildWater();
void BuildBlast();
void BuildCloak();
void BuildRain();
void BuildSnow();
void BuildBackdrops();

} // namespace Olvex::Content
