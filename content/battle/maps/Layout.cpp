#include "content/battle/maps/Layout.h"

#include "content/models/Rows.h"

namespace Olvex::Content {

namespace {

using enum Game::CoverPosition;
using enum CoverKind;
using enum CoverUser;

Layout Village() {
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
            {19, Front,  Open,    Unit,       {-8,      7}}, // in the enemy's half: there the rushers end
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

} // namespace

const Layout& LayoutOf(Game::BattleScene map) {
    static const Layout layouts[] = {Village()};
    return NeedRow(layouts, map, "layout of a map");
}

} // namespace Olvex::Content
