"""Draws every picture of the game: python3 tools/art/draw.py [part of a name or folder]"""
import sys

import blows
import buffs
import building
import church
import colours
import crafting
import creatures
import details
import fishing
import font
import graves
import ground
import gui
import houses
import hud
import icons
import items
import keeper
import lights
import mobs
import people
import plans
import portraits
import props
import rooms
import screens
import stations
import trees

FOLDERS = {"world": (trees, graves, props, church, creatures, lights, blows), "people": (people, keeper, portraits), "mobs": (mobs,),
           "houses": (houses,), "stations": (stations,), "rooms": (rooms,), "fishing": (fishing,), "items": (items, plans),
           "building": (building,), "buffs": (buffs,), "crafting": (crafting,), "icons": (icons,), "screens": (screens,), "gui": (gui, hud)}

if __name__ == "__main__":
    wanted = sys.argv[1] if len(sys.argv) > 1 else ""
    for folder, modules in FOLDERS.items():
        for module in modules if wanted in folder or wanted not in FOLDERS else ():
            for name, picture, how in module.make():
                if wanted in f"{folder}/{name}":
                    picture.cut(how).save(f"sprites/{folder}/{name}.png")
    if wanted in "maps/ground":
        ground.write()
    if wanted in "maps/details":
        details.write()
    if wanted in "textures":
        colours.write()
    if wanted in "fonts":
        font.write_all()
