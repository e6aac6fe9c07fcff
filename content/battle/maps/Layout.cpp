/*
 * Holds one half of each of six maps as a plain table and hands out the table that belongs to a
 * map. Whatever is listed gets built twice, once as written and once turned by 180 degrees, so a
 * point (x, z) also stands for (-x, -z). Ids must be unique within a map, because they become the
 * keys of its covers, and both start ids must name covers of the same table. Barrels are bare
 * points without a tie to a cover, so they stay behind when a cover is moved.
 */
#include "content/battle/maps/Layout.h"

#include "content/models/Rows.h"

namespace Olvex::Content {

namespace {

using enum Game::CoverPosition;
using enum CoverKind;
using enum CoverUser;

// A square with two straight lines of walls.
Layout Village() {
    // The barrels stand 1.6 m in front of covers 6 and 8, past the near face of their walls, which
    // is 0.6 m ahead. Whoever moves one of these covers has to move its barrel as well. Spots 19
    // to 22 have to fit between the opponent's walls: covers 8 and 9 reappear over there at x =
    // -5.5 and x = -10.5, and spot 19 lies midway at x = -8. This map leaves out the obstacles,
    // which then default to none.
    return {
        .id = Game::BattleScene::Village,
        // clang-format off
        .covers = {
            { 1, Back,   High,    Commander,  {-9.5f, -11}},
            { 2, Back,   Low,     Commander,  {-4.5f, -11}},
            { 3, Back,   Long,    Commander,  { 0.5f, -11}},
            { 4, Back,   Low,     Commander,  { 5.5f, -11}},
            { 5, Back,   High,    Commander,  {10.5f, -11}},
            { 6, Middle, Low,     Commander,  {-9.5f,  -5}},
            { 7, Middle, Low,     Commander,  {-4.5f,  -5}},
            { 8, Middle, Low,     Commander,  { 5.5f,  -5}},
            { 9, Middle, Low,     Commander,  {10.5f,  -5}},
            {10, Front,  Long,    Unit,       {-4,     -1.5f}},
            {11, Front,  Low,     Unit,       {10,     -1.5f}},
            {12, Back,   Terrace, Sniper,     { 4,    -17.4f}},
            {13, Back,   Open,    Unit,       {-7,    -14}},
            {14, Back,   Open,    Unit,       { 8,    -14}},
            {15, Middle, Open,    Unit,       {-7.3f,  -3}},
            {16, Middle, Open,    Unit,       {-1.5f,  -3}},
            {17, Middle, Open,    Unit,       { 2.8f,  -3}},
            {18, Middle, Open,    Unit,       { 8,     -3}},
            {19, Front,  Open,    Unit,       {-8,      7}}, // 19 to 22: in the enemy's half, where rushers go
            {20, Front,  Open,    Unit,       {-3,      7}},
            {21, Front,  Open,    Unit,       { 2,      7}},
            {22, Front,  Open,    Unit,       { 7,      7}},
            {23, Middle, Open,    Helicopter, {-7,     -8.5f}},
            {24, Middle, Open,    Helicopter, { 8,     -8.5f}},
            {25, Back,   Open,    Invader,    {-2,    -14.5f}},
        },
        // clang-format on
        .start = 3,
        .friendsStart = 4,
        .barrels = {{-9.5f, -3.4f}, {5.5f, -3.4f}},
    };
}

// Containers in staggered rows: every step to the side also leads forwards or back.
Layout Port() {
    // The back row alternates between z = -9 and z = -12, so the way from cover 3 to cover 4 leads
    // 4.5 m to the right and 3 m back, about 5.4 m in all. The crate and the tyres stand 1 m apart
    // and act as one obstacle near x = 6.5; the half turn puts a second pair near x = -6.5. The
    // barrels are again 1.6 m in front of covers, here 7 and 9.
    return {
        .id = Game::BattleScene::Port,
        // clang-format off
        .covers = {
            { 1, Back,   High,    Commander,  {-10,     -9}},
            { 2, Back,   Low,     Commander,  { -5.5f, -12}},
            { 3, Back,   Long,    Commander,  { -1.5f,  -9}},
            { 4, Back,   Low,     Commander,  {  3,    -12}},
            { 5, Back,   Low,     Commander,  {  6.5f,  -9}},
            { 6, Back,   High,    Commander,  { 10.4f, -12}},
            { 7, Middle, Low,     Commander,  { -6.5f,  -5}},
            { 8, Middle, Long,    Commander,  {  3,     -5}},
            { 9, Middle, Low,     Commander,  { 10,     -5}},
            {10, Front,  Low,     Unit,       {-10.3f,  -1.6f}},
            {11, Front,  Low,     Unit,       { -2.5f,  -1.6f}},
            {12, Back,   Terrace, Sniper,     {  4.5f, -17.6f}},
            {13, Back,   Open,    Unit,       { -8.5f, -14}},
            {14, Back,   Open,    Unit,       {  7,    -14}},
            {15, Middle, Open,    Unit,       { -9.5f,  -5}},
            {16, Middle, Open,    Unit,       { -2.5f,  -4.5f}},
            {17, Middle, Open,    Unit,       {  1,     -1.5f}},
            {18, Middle, Open,    Unit,       {  6.5f,  -3.5f}},
            {19, Front,  Open,    Unit,       { -8.5f,   6.5f}},
            {20, Front,  Open,    Unit,       { -4.5f,   6.5f}},
            {21, Front,  Open,    Unit,       {  0.5f,   5.5f}},
            {22, Front,  Open,    Unit,       {  5,      7.5f}},
            {23, Middle, Open,    Helicopter, { -7,     -8.5f}},
            {24, Middle, Open,    Helicopter, {  2.5f,  -9}},
            {25, Back,   Open,    Invader,    { -2,    -14}},
        },
        // clang-format on
        .start = 3,
        .friendsStart = 5,
        .barrels = {{-6.5f, -3.4f}, {10, -3.4f}},
        .obstacles = {{Props::Crate, {6.4f, 0, 0.4f}}, {"Tyres", {6.5f, 0, -0.6f}}},
    };
}

// A roadblock on each lane. The covers at the sides are further forward, so there are long shots down the middle.
Layout Road() {
    // The ranges follow from the half turn. Cover 3 at (-0.5, -12) faces its own twin at (0.5,
    // 12), 24 m further on, while cover 1 at (-10.2, -9) faces the twin of cover 5 at (-10.2, 9),
    // only 18 m away. The guard rail is 0.15 m off the centre, so the middles of its two copies
    // are 0.3 m apart instead of in the same place.
    return {
        .id = Game::BattleScene::Road,
        // clang-format off
        .covers = {
            { 1, Back,   High,    Commander,  {-10.2f,  -9}},
            { 2, Back,   Low,     Commander,  { -5.7f, -11}},
            { 3, Back,   Long,    Commander,  { -0.5f, -12}},
            { 4, Back,   Low,     Commander,  {  4.8f, -11}},
            { 5, Back,   High,    Commander,  { 10.2f,  -9}},
            { 6, Middle, Low,     Commander,  {-10.2f,  -4.5f}},
            { 7, Middle, Low,     Commander,  { -5.2f,  -6.5f}},
            { 8, Middle, Long,    Commander,  {  5.6f,  -6.5f}},
            { 9, Middle, Low,     Commander,  { 10.4f,  -4}},
            {10, Front,  Long,    Unit,       { -5.4f,  -2.4f}},
            {11, Front,  Low,     Unit,       {  4.6f,  -2.6f}},
            {12, Back,   Terrace, Sniper,     {  4,    -17.4f}},
            {13, Back,   Open,    Unit,       { -8,    -14}},
            {14, Back,   Open,    Unit,       {  8,    -13.5f}},
            {15, Middle, Open,    Unit,       { -7.5f,  -3.5f}},
            {16, Middle, Open,    Unit,       { -2,     -4.5f}},
            {17, Middle, Open,    Unit,       {  2,     -4.5f}},
            {18, Middle, Open,    Unit,       {  8,     -2}},
            {19, Front,  Open,    Unit,       { -7.5f,   7.5f}},
            {20, Front,  Open,    Unit,       { -2,      8}},
            {21, Front,  Open,    Unit,       {  2,      8}},
            {22, Front,  Open,    Unit,       {  8,      6}},
            {23, Middle, Open,    Helicopter, { -4,     -8.5f}},
            {24, Middle, Open,    Helicopter, {  7.5f, -11}},
            {25, Back,   Open,    Invader,    { -3,    -14.5f}},
        },
        // clang-format on
        .start = 3,
        .friendsStart = 4,
        .barrels = {{-5.2f, -4.9f}, {10.4f, -2.4f}},
        .obstacles = {{"GuardRail", {0.15f, 0, 0}, 90}, {"Tyres", {-3.1f, 0, -1.5f}}},
    };
}

// A slanting front across the tram lines: close combat on the left, long shots on the right.
Layout BrokenCity() {
    // A half turn keeps the slant, so the two fronts run parallel: cover 6 at (-9.8, -3) looks at
    // the twin of cover 9 at (-9.8, 7.4). Spots 19 to 22 follow the same slant, from z = 8.5 on
    // the left to z = 4 on the right, which keeps them beyond the opponent's middle row. A change
    // to one end of the front therefore also changes what the other end faces. The hedgehog at x =
    // 0.75 gets its copy 1.5 m away, on the other side of the centre.
    return {
        .id = Game::BattleScene::BrokenCity,
        // clang-format off
        .covers = {
            { 1, Back,   High,    Commander,  {-10.2f,  -7.5f}},
            { 2, Back,   Low,     Commander,  { -5.6f,  -8.8f}},
            { 3, Back,   Long,    Commander,  { -0.4f, -10}},
            { 4, Back,   Low,     Commander,  {  4.8f, -11}},
            { 5, Back,   High,    Commander,  { 10,    -12}},
            { 6, Middle, Low,     Commander,  { -9.8f,  -3}},
            { 7, Middle, Low,     Commander,  { -4.8f,  -4.2f}},
            { 8, Middle, Low,     Commander,  {  4.6f,  -6.4f}},
            { 9, Middle, Long,    Commander,  {  9.8f,  -7.4f}},
            {10, Front,  Low,     Unit,       { -7.2f,  -0.3f}},
            {11, Front,  Low,     Unit,       {  0.4f,  -4.1f}},
            {12, Back,   Terrace, Sniper,     {  3,    -17.6f}},
            {13, Back,   Open,    Unit,       { -7,    -12.5f}},
            {14, Back,   Open,    Unit,       {  7.5f, -14.5f}},
            {15, Middle, Open,    Unit,       { -7.5f,  -6}},
            {16, Middle, Open,    Unit,       { -2,     -2}},
            {17, Middle, Open,    Unit,       {  4,     -3}},
            {18, Middle, Open,    Unit,       { 10.5f,  -3.5f}},
            {19, Front,  Open,    Unit,       { -7,      8.5f}},
            {20, Front,  Open,    Unit,       { -2,      7}},
            {21, Front,  Open,    Unit,       {  2.5f,   6}},
            {22, Front,  Open,    Unit,       {  8,      4}},
            {23, Middle, Open,    Helicopter, { -3.5f, -12}},
            {24, Middle, Open,    Helicopter, {  7.5f, -10.5f}},
            {25, Back,   Open,    Invader,    { -1.5f, -14}},
        },
        // clang-format on
        .start = 3,
        .friendsStart = 2,
        .barrels = {{-4.8f, -2.6f}, {9.8f, -5.8f}},
        .obstacles = {{"Rubble", {-7.5f, 0, -16.5f}, 20, 0.8f}, {"Hedgehog", {0.75f, 0, 0}}},
    };
}

// Two lines of log walls face each other across open snow. The sniper's post is at the side.
Layout SnowField() {
    // The high walls are in different rows here, cover 4 at the back on the right and cover 5 in
    // the middle on the left. Both still lean inwards, because the direction comes from the sign
    // of x and not from the row. The barrels stand in front of long walls, between the two lanes
    // for vaulting: cover 8 is vaulted at x = 6.6 and x = 9.4, landing at z = -5.1, and its barrel
    // is at (8, -5.4). Moved sideways by 1.4 m, it would stand in a lane.
    return {
        .id = Game::BattleScene::SnowField,
        // clang-format off
        .covers = {
            { 1, Back,   Low,     Commander,  { -6.6f, -11.5f}},
            { 2, Back,   Long,    Commander,  { -1.4f, -11.5f}},
            { 3, Back,   Long,    Commander,  {  4.6f, -11.5f}},
            { 4, Back,   High,    Commander,  { 10.2f, -11.5f}},
            { 5, Middle, High,    Commander,  {-10.4f,  -7}},
            { 6, Middle, Long,    Commander,  { -4.6f,  -7}},
            { 7, Middle, Low,     Commander,  {  1.8f,  -7}},
            { 8, Middle, Long,    Commander,  {  8,     -7}},
            { 9, Front,  Low,     Unit,       { -8.4f,  -2.8f}},
            {10, Front,  Low,     Unit,       { -0.8f,  -3}},
            {11, Front,  Low,     Unit,       {  5.4f,  -3}},
            {12, Back,   Terrace, Sniper,     {-10.4f, -15.4f}},
            {13, Back,   Open,    Unit,       { -4.5f, -14}},
            {14, Back,   Open,    Unit,       {  8,    -14}},
            {15, Middle, Open,    Unit,       { -6.5f,  -4}},
            {16, Middle, Open,    Unit,       { -3.5f,  -2.5f}},
            {17, Middle, Open,    Unit,       {  2.5f,  -3.5f}},
            {18, Middle, Open,    Unit,       {  8.5f,  -3}},
            {19, Front,  Open,    Unit,       { -7.5f,   9}},
            {20, Front,  Open,    Unit,       { -4.5f,   7}},
            {21, Front,  Open,    Unit,       {  1,      8}},
            {22, Front,  Open,    Unit,       {  8,      7}},
            {23, Middle, Open,    Helicopter, { -8.5f,  -9}},
            {24, Middle, Open,    Helicopter, {  9.5f,  -8.5f}},
            {25, Back,   Open,    Invader,    {  2,    -14.5f}},
        },
        // clang-format on
        .start = 2,
        .friendsStart = 3,
        .barrels = {{-4.6f, -5.4f}, {8, -5.4f}},
        .obstacles = {{"Rock", {11.2f, 0, -1.4f}, 0, 0.65f}},
    };
}

// The covers form an arrowhead with its tip near the enemy's. There are fuel barrels all over the yard.
Layout Factory() {
    // Covers 7 and 8 at z = -5 form the tip, and their twins stand at z = 5, 10 m away. The four
    // barrels make eight on the whole field, twice as many as on the other maps. Three of them are
    // 1.6 m straight ahead of covers 7, 9 and 10; the fourth is as far ahead of cover 6 but 1 m
    // further left. The crate and its copy leave 4.4 m between their middles, at x = 2.2 and x =
    // -2.2.
    return {
        .id = Game::BattleScene::Factory,
        // clang-format off
        .covers = {
            { 1, Back,   High,    Commander,  {-10,    -12}},
            { 2, Back,   Low,     Commander,  { -5.4f, -11}},
            { 3, Back,   Long,    Commander,  {  0,     -9.5f}},
            { 4, Back,   Low,     Commander,  {  5.4f, -11}},
            { 5, Back,   High,    Commander,  { 10,    -12}},
            { 6, Middle, Long,    Commander,  { -8.6f,  -7}},
            { 7, Middle, Low,     Commander,  { -3,     -5}},
            { 8, Middle, Low,     Commander,  {  3,     -5}},
            { 9, Middle, Long,    Commander,  {  8.6f,  -7}},
            {10, Front,  Low,     Unit,       { -7,     -2.4f}},
            {11, Front,  Low,     Unit,       { 10.6f,  -2.2f}},
            {12, Back,   Terrace, Sniper,     {  5,    -17.4f}},
            {13, Back,   Open,    Unit,       { -7,    -14}},
            {14, Back,   Open,    Unit,       {  8,    -14.5f}},
            {15, Middle, Open,    Unit,       {-10.5f,  -3}},
            {16, Middle, Open,    Unit,       {  0,     -3}},
            {17, Middle, Open,    Unit,       {  5,     -2}},
            {18, Middle, Open,    Unit,       {  7.5f,  -3}},
            {19, Front,  Open,    Unit,       { -6,      8}},
            {20, Front,  Open,    Unit,       { -3.5f,   7.5f}},
            {21, Front,  Open,    Unit,       {  0,      6}},
            {22, Front,  Open,    Unit,       {  6,      8}},
            {23, Middle, Open,    Helicopter, { -3,    -12}},
            {24, Middle, Open,    Helicopter, { 11,     -9}},
            {25, Back,   Open,    Invader,    { -1,    -14.5f}},
        },
        // clang-format on
        .start = 3,
        .friendsStart = 2,
        .barrels = {{-3, -3.4f}, {8.6f, -5.4f}, {-7, -0.8f}, {-9.6f, -5.4f}},
        .obstacles = {{Props::Crate, {2.2f, 0, 0}}, {"Coal", {-8, 0, -17}, 0, 0.65f}},
    };
}

} // namespace

const Layout& LayoutOf(Game::BattleScene map) {
    // All six layouts are built together at the first call and last until the program ends, so a
    // caller may keep the reference. A new map needs a function above and an entry here. Without
    // the entry its scene can still be registered, and fails only when it is built.
    static const Layout layouts[] = {Village(), Port(), Road(), BrokenCity(), SnowField(), Factory()};
    // None of the rows stands for the random map, so a random choice has to be settled before this
    // call.
    return NeedRow(layouts, map, "layout of a map");
}

} // namespace Olvex::Content
