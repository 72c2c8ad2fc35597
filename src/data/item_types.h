/*
 * Names the kinds of items and the toolbelt slots by fixed numbers. Since these numbers are
 * stored, an existing one must keep its meaning, and a new kind needs a number that is still free.
 * The gaps between groups are therefore no mistake.
 */
#pragma once

#include "engine/core/enum.h"

// What kind of thing an item is. Definitions and saves hold the numbers.
enum class ItemType : int {
    PseudoitemFirst = -1,
    None = 0,
    Axe = 1,
    Pickaxe = 2,
    Shovel = 3,
    Sword = 4,
    Hammer = 5,
    FishingRod = 6,
    Torch = 9,
    Hand = 10,
    Item = 11,
    HeadArmor = 12,
    BodyArmor = 13,
    Preach = 20,
    Bait = 31,
    Crate = 50,
    GraveStone = 101,
    GraveFence = 102,
    GraveCover = 103,
    Body = 200,
    BodyHead = 201,
    BodyBody = 202,
    BodyArmR = 203,
    BodyArmL = 204,
    BodyLegR = 205,
    BodyLegL = 206,
    BodyHeadPart = 210,
    BodyBodyPart = 220,
    BodyArmPart = 230,
    BodyLegPart = 250,
    BodyUniversalPart = 270,
    ZombieWorker = 300,
    // Each of these three is the matching grave part plus 10000: 101 becomes 10101.
    GraveStoneReq = 10101,
    GraveFenceReq = 10102,
    GraveCoverReq = 10103,
    PseudoitemLast = 100000
};
ENUM(ItemType, PseudoitemFirst, None, Axe, Pickaxe, Shovel, Sword, Hammer, FishingRod, Torch, Hand, Item,
     HeadArmor, BodyArmor, Preach, Bait, Crate, GraveStone, GraveFence, GraveCover, Body, BodyHead, BodyBody,
     BodyArmR, BodyArmL, BodyLegR, BodyLegL, BodyHeadPart, BodyBodyPart, BodyArmPart, BodyLegPart,
     BodyUniversalPart, ZombieWorker, GraveStoneReq, GraveFenceReq, GraveCoverReq, PseudoitemLast);

// The slot of the toolbelt that an item is worn in.
enum class EquipmentType : int {
    // The numbers agree with the ItemType of the same name, which is why they jump from 6 to 12.
    // Torch and Hand have no slot here.
    None = 0,
    Axe = 1,
    Pickaxe = 2,
    Shovel = 3,
    Sword = 4,
    Hammer = 5,
    FishingRod = 6,
    HeadArmor = 12,
    BodyArmor = 13
};
ENUM(EquipmentType, None, Axe, Pickaxe, Shovel, Sword, Hammer, FishingRod, HeadArmor, BodyArmor);
