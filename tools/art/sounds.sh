#!/bin/sh
# Writes content/sounds. Needs a C++ compiler, Python 3 and oggenc (package vorbis-tools).
set -e
cd "$(dirname "$0")/../.."
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT
c++ -std=c++20 -O2 tools/art/sounds.cpp -o "$work/sounds"
"$work/sounds" "$work"
python3 tools/art/parish_sounds.py "$work"
mkdir -p content/sounds
for file in "$work"/*.wav; do
    oggenc --quiet --quality 2 --serial 1 --output "content/sounds/$(basename "$file" .wav).ogg" "$file"
done
