"""Rain and the cart. `outdoor_sounds.py <folder>` writes a .wav for each; sounds.sh turns them into what the game loads."""

import math
import random
import struct
import sys
import wave

RATE = 22050


def ring(track, at, hertz, seconds, volume):
    """Adds a short dying tone: a drop, or one slip of wood on wood."""
    first, length = int(at * RATE), int(seconds * RATE)
    for i in range(min(length, len(track) - first)):
        track[first + i] += volume * math.sin(math.tau * hertz * i / RATE) * math.exp(-6 * i / length)


def rain(chance):
    """Three seconds that swell and fade. Begun every second and a half, they add up to an even shower."""
    track, soft = [], 0
    for _ in range(3 * RATE):
        soft += (chance.uniform(-1, 1) - soft) * 0.45
        track.append(soft)
    for _ in range(260):
        ring(track, chance.uniform(0, 3), chance.uniform(1200, 4200), 0.012, chance.uniform(0.1, 0.6))
    return [sample * math.sin(math.pi * i / len(track)) for i, sample in enumerate(track)]


def cart(chance):
    """Five turns of a dry axle, coming and going, over the knocks of the wheels."""
    track = [0.0] * (4 * RATE)
    for turn in range(5):
        start = at = turn * 0.8
        pitch = chance.uniform(520, 640)
        while at < start + 0.42:
            share = (at - start) / 0.42
            for overtone, volume in ((1, 0.5), (2.3, 0.25)):
                ring(track, at, pitch * overtone * (1 + 0.3 * share), 0.02, volume * math.sin(math.pi * share))
            at += chance.uniform(0.9, 1.1) / (55 + 70 * share)
        for knock in (0.5, 0.66):
            ring(track, start + knock, chance.uniform(90, 140), 0.12, 0.6)
    return [sample * math.sqrt(math.sin(math.pi * i / len(track))) for i, sample in enumerate(track)]


def write(path, track, peak):
    gain = 32767 * peak / max(map(abs, track))
    with wave.open(path, "wb") as file:
        file.setparams((1, 2, RATE, 0, "NONE", ""))
        file.writeframes(struct.pack(f"<{len(track)}h", *(round(sample * gain) for sample in track)))


if __name__ == "__main__":
    for variation in range(3):
        write(f"{sys.argv[1]}/rain_{variation}.wav", rain(random.Random(variation)), 0.14)
    write(f"{sys.argv[1]}/cart_creak.wav", cart(random.Random(7)), 0.25)
