#pragma once

#include "engine/core/enum.h"

// clang-format off
// What the player can ask for, whatever device it comes from.
enum class GameKey : int {
    None,
    LeftClick, RightClick, DoubleClick,
    Attack, Dash, Dash2, Interaction, Work, Action,
    GameGUI, IngameMenu,
    Toolbar1, Toolbar2, Toolbar3, Toolbar4,
    Left, Right, Up, Down,
    Select, Back, Option1, Option2, SliderDec, SliderInc,
    PrevTab, NextTab, PrevSubTab, NextSubTub,
    RotateLeft, RotateRight,
    MoveAllStack,  // Shift held with a click
    ShowWGOQualities, MiniGameAction, Map,
    Move, AnyQuickslot,  // these two only stand in prompts
    Inventory, Techs, KnownNPCs,
    Slider  // both keys of one, in prompts
};
ENUM(GameKey, None, LeftClick, RightClick, DoubleClick, Attack, Dash, Dash2, Interaction, Work, Action, GameGUI,
     IngameMenu, Toolbar1, Toolbar2, Toolbar3, Toolbar4, Left, Right, Up, Down, Select, Back, Option1, Option2,
     SliderDec, SliderInc, PrevTab, NextTab, PrevSubTab, NextSubTub, RotateLeft, RotateRight, MoveAllStack,
     ShowWGOQualities, MiniGameAction, Map, Move, AnyQuickslot, Inventory, Techs, KnownNPCs, Slider);

// The buttons of a gamepad, by the names that prompts show.
enum class GamePadButton : int {
    None = 0,
    B = 1, A = 2, X = 4, Y = 8,
    Left = 16, Right = 32, Up = 64, Down = 128,  // the stick
    LB = 256, RB = 512, Back = 1024, Start = 2048,
    DUp = 4096, DDown = 8192, DLeft = 16384, DRight = 32768,  // the pad
    LT = 65536, RT = 131072
};
ENUM(GamePadButton, None, B, A, X, Y, Left, Right, Up, Down, LB, RB, Back, Start, DUp, DDown, DLeft, DRight, LT, RT);
// clang-format on
