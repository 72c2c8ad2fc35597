"""Writes all pictures of the world: python3 tools/art/world.py [part of a name]"""
import sys

import church
import creatures
import graves
import lights
import props
import trees

if __name__ == "__main__":
    wanted = sys.argv[1] if len(sys.argv) > 1 else ""
    for module in (trees, graves, props, church, creatures, lights):
        for name, picture, how in module.make():
            if wanted in name:
                picture.cut(how).save(f"sprites/world/{name}.png")
