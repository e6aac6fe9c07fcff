// The colours used by the code of the screens. Texts and bars use an entry's `normal` colour, buttons use all of them.
#pragma once

#include <string_view>
#include <utility>

#include "engine/canvas/controls/Selectable.h"
#include "engine/math/ByteColor.h"

namespace Olvex::Game::Colors {

// Builds the four given colours of a control from numbers of the form 0xRRGGBB. Such a number
// carries no alpha, so the one for the disabled state is a parameter of its own.
constexpr Engine::ControlColors Block(uint32_t normal, uint32_t highlighted, uint32_t pressed, uint32_t disabled,
                                      float multiplier = 1, float disabledAlpha = 1) {
    // Each shift moves one channel to the lowest byte, and the cast cuts off what lies above it:
    // 0x00e1ff becomes 0x00, 0xe1 and 0xff.
    const auto of = [](uint32_t rgb) {
        return Engine::Color(Engine::ByteColor(static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8),
                                               static_cast<uint8_t>(rgb)));
    };
    // The values are matched by position, so their order has to follow ControlColors. The
    // transparent fourth colour and the final 0 are the same for all entries.
    return {of(normal), of(highlighted), of(pressed), {0, 0, 0, 0}, of(disabled).withAlpha(disabledAlpha), multiplier,
            0};
}

// clang-format off
inline constexpr auto HighLightedText = Block(0x00e1ff, 0x54ebff, 0x0097df, 0x818181);
inline constexpr auto SelectedBorder  = Block(0x017fca, 0x54ebff, 0x0097df, 0x818181);
inline constexpr auto BlueButton      = Block(0x00e1ff, 0x1ee5ff, 0x0097c8, 0x9a9a9a);
// The last argument is the multiplier, not an alpha. Only this entry and PowerHeader replace its
// default of 1 with 0.
inline constexpr auto PlusColor       = Block(0x00ffd3, 0x00ffd3, 0x00ffd3, 0x9a9a9a, 0);
inline constexpr auto DeployButton    = Block(0x00fff4, 0x61fff8, 0x007671, 0x747474);
inline constexpr auto PowerHeader     = Block(0x007281, 0x007281, 0x007281, 0x565656, 0);
inline constexpr auto AbilityBorder   = Block(0xff9900, 0xffaa29, 0xa76500, 0x565656);
// Where the first three numbers are equal, as here, the control looks the same whether it is
// normal, highlighted or pressed.
inline constexpr auto AbilityHeader   = Block(0xae681c, 0xae681c, 0xae681c, 0x565656);
inline constexpr auto PlayerColor     = Block(0x00a7ff, 0x00a0ff, 0x0071b4, 0x777777);
inline constexpr auto EnemyColor      = Block(0xff0000, 0xff0000, 0xff0000, 0x777777);
// The multiplier repeats its default only to reach the parameter behind it. This is the one entry
// whose disabled colour is translucent, with an alpha of 0.537.
inline constexpr auto VIP             = Block(0xf4da34, 0xffde25, 0xe0be00, 0xa19345, 1, 0.537f);
inline constexpr auto CountGreen      = Block(0x63ff63, 0x63ff63, 0x63ff63, 0x777777);
inline constexpr auto Gold            = Block(0xffe181, 0xffe181, 0xffe181, 0x777777);
inline constexpr auto Coin            = Block(0x51ff51, 0x51ff51, 0x51ff51, 0x4a4a4a);
inline constexpr auto GrayText        = Block(0x969696, 0x969696, 0x969696, 0x4a4a4a);
inline constexpr auto Power           = Block(0x04ece5, 0x04ece5, 0x04ece5, 0x4a4a4a);
inline constexpr auto Lose            = Block(0xa14a4a, 0xa14a4a, 0xa14a4a, 0x414141);
inline constexpr auto GreenText       = Block(0x47ff85, 0x47ff85, 0x47ff85, 0x414141);
inline constexpr auto RedText         = Block(0xff5252, 0xff5353, 0xff5353, 0x414141);
inline constexpr auto Defender        = Block(0x51b7b5, 0x51b7b5, 0x51b7b5, 0x414141);
inline constexpr auto Rusher          = Block(0x2b5cc1, 0x2b5cc1, 0x2b5cc1, 0x414141);
inline constexpr auto Shooter         = Block(0xd58615, 0xd58615, 0xd58615, 0x414141);
inline constexpr auto Explosion       = Block(0xe2794c, 0xe2794c, 0xe2794c, 0x393939);
// All four numbers are equal, so even the disabled state keeps the colour.
inline constexpr auto LootBox         = Block(0x20dcf4, 0x20dcf4, 0x20dcf4, 0x20dcf4);
inline constexpr auto Squad           = Block(0xeecb38, 0xffa400, 0xffa400, 0xffa400);
inline constexpr auto Warcard         = Block(0xf03ef8, 0xff34e5, 0xb700a0, 0x59084f);

// Pairs each constant above with its name, for code that has the colour as a string. The table
// holds copies of the values, so it has to stand after the constants, and a new constant can be
// found by name only once it has a line here. The names are literals, so the views stay valid for
// the whole run.
inline constexpr std::pair<std::string_view, Engine::ControlColors> ByName[] = {
    {"HighLightedText", HighLightedText}, {"SelectedBorder", SelectedBorder}, {"BlueButton", BlueButton},
    {"PlusColor", PlusColor}, {"DeployButton", DeployButton}, {"PowerHeader", PowerHeader},
    {"AbilityBorder", AbilityBorder}, {"AbilityHeader", AbilityHeader}, {"PlayerColor", PlayerColor},
    {"EnemyColor", EnemyColor}, {"VIP", VIP}, {"CountGreen", CountGreen},
    {"Gold", Gold}, {"Coin", Coin}, {"GrayText", GrayText},
    {"Power", Power}, {"Lose", Lose}, {"GreenText", GreenText},
    {"RedText", RedText}, {"Defender", Defender}, {"Rusher", Rusher},
    {"Shooter", Shooter}, {"Explosion", Explosion}, {"LootBox", LootBox},
    {"Squad", Squad}, {"Warcard", Warcard},
};
// clang-format on

} // namespace Olvex::Game::Colors
