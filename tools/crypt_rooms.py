"""Writes the rooms of the crypt and their catalogue from the plans below: python3 tools/crypt_rooms.py

A saved level is built again from these files, so a change here changes the levels of existing saves.
"""
import json
import os
import random

ROOMS = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "content", "data", "Dungeon", "Rooms")
BIOME = "Stony"

# Corridors meet a room where its wall is straight. Keep the cells next to the walls free.
STRAIGHT = {"#": "crypt_wall", "t": "crypt_wall_torch", "n": "crypt_wall_niche"}
SCENERY = STRAIGHT | {"+": "crypt_corner", "I": "crypt_pillar", ",": "crypt_bones"}
# Along the southern edge, where a lit face would hang in the dark.
LOW = {"#": "crypt_wall_low", "+": "crypt_corner_low"}
# What can be used or broken, with the chance that it is there.
THINGS = {"D": ("dungeon_exit", 1), "u": ("crypt_urn", 0.7), "b": ("crypt_barrel", 0.8), "C": ("crypt_coffin", 1)}
# Spawners, with the chance that somebody comes out.
SPAWNERS = {"v": ("crypt_vermin", 1), "w": ("crypt_vermin", 0.5), "g": ("crypt_guard", 1), "m": ("crypt_hoard", 1)}
FLOORS = {"crypt_floor": 10, "crypt_floor_worn": 10, "crypt_floor_moss": 3, "crypt_floor_bones": 1}

PLANS = {
    ("stairs", "landing"): """
        +#n#t+++t#n#+
        #.....D.....#
        #...........#
        #..I.....I..#
        #...........#
        #.u.......u.#
        #....,......#
        #...........#
        +###########+""",
    ("hall", "pillars"): """
        +#t#n###n#t#+
        #...........#
        #...........#
        #..I..g..I..#
        #.......,...#
        #.v...C...w.#
        #...........#
        #..I.....I..#
        #.u.,.....u.#
        #...........#
        +###########+""",
    ("hall", "ossuary"): """
        +ntnnnnntn+
        #.........#
        #.,..v..,.#
        #..u...u..#
        #....,....#
        #.w.....g.#
        #...,..u..#
        #.........#
        +#########+""",
    ("hall", "tombs"): """
        +#n#t##t#n#+
        #..........#
        #..........#
        #..C....C..#
        #....g.....#
        #.,......v.#
        #..C....C..#
        #.....w....#
        #..........#
        +##########+""",
    ("store", "cellar"): """
        +##t###t##+
        #.........#
        #.bb...m..#
        #.b.......#
        #....v..u.#
        #.,.....u.#
        #.........#
        +#########+""",
    ("store", "shrine"): """
        +#ntntn#+
        #.......#
        #.I.m.I.#
        #.......#
        #.u.C.u.#
        #.......#
        #..,w...#
        #.......#
        +#######+""",
}


def entry(kind, name, x, y, **more):
    return {"id": name, "obj_type": kind, "coordinates": [x, y], "local_scale": [1, 1, 1]} | more


def objects(cells, dice):
    for (x, y), sign in cells.items():
        yield entry("WSO", dice.choices(list(FLOORS), FLOORS.values())[0], x, y)
        if sign in SCENERY:
            yield entry("WSO", SCENERY[sign] if y else LOW[sign], x, y)
        elif sign in THINGS:
            yield entry("WGO", THINGS[sign][0], x, y, dungeon_object_chance={"chance": THINGS[sign][1]})
        elif sign in SPAWNERS:
            yield entry("MobSpawner", "spawner", x, y, s_params=[SPAWNERS[sign][0]], f_params=[SPAWNERS[sign][1]])


def entrances(cells, width, height, corridor):
    """For the sides left, up, right and down: the first cells of all straight stretches of that length."""
    for side in ([(0, y) for y in range(height)], [(x, height - 1) for x in range(width)],
                 [(width - 1, y) for y in range(height)], [(x, 0) for x in range(width)]):
        yield {"list": [{"x": side[i][0], "y": side[i][1]} for i in range(1, len(side) - corridor)
                        if all(cells[cell] in STRAIGHT for cell in side[i:i + corridor])]}


def write(path, fields, lists):
    lines = [f'    "{name}": {json.dumps(value)}' for name, value in fields.items()]
    lines += [f'    "{name}": [\n' + ",\n".join(" " * 8 + json.dumps(row) for row in rows) + "\n    ]"
              for name, rows in lists.items()]
    path = os.path.join(ROOMS, path + ".json")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w") as file:
        file.write("// Written by tools/crypt_rooms.py.\n{\n" + ",\n".join(lines) + "\n}\n")


def main():
    catalogue = []
    for (kind, name), plan in PLANS.items():
        rows = plan.split()[::-1]
        width, height = len(rows[0]), len(rows)
        cells = {(x, y): rows[y][x] for y in range(height) for x in range(width)}
        size = ("Tiny", "Small", "Medium", "Big", "Huge")[sum(max(width, height) >= n for n in (8, 11, 14, 17))]
        write(f"{BIOME}/{kind}/{size}/{name}",
              {"type": "DungeonRoomInterior", "preset_name": name, "room_width": width, "room_height": height},
              {f"possible_enters_{n}": entrances(cells, width, height, n) for n in (3, 5)}
              | {"interior_objects": objects(cells, random.Random(name))})
        catalogue.append({"biom_type": BIOME, "room_type": kind, "room_size": size, "preset_name": name})
    write("DungeonRoomsContainer", {"type": "DungeonRoomsContainer"}, {"rooms_list": catalogue})


if __name__ == "__main__":
    main()
