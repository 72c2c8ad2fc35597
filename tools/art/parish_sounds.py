"""Weather, stations, meals and people.

`parish_sounds.py <folder>` writes a .wav for each; sounds.sh turns them into what the game loads.
"""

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


def silence(seconds):
    return [0.0] * int(seconds * RATE)


def hiss(track, chance, at, seconds, hertz, volume, narrow=0.9):
    """Adds a swell of noise around this pitch. What reaches past the end goes on at the beginning."""
    first, length = int(at * RATE), int(seconds * RATE)
    pull, last, before = 2 * narrow * math.cos(math.tau * hertz / RATE), 0, 0
    gain = volume * math.sqrt(1 - narrow) * math.sin(math.tau * hertz / RATE)
    for i in range(length):
        last, before = chance.uniform(-1, 1) + pull * last - narrow * narrow * before, last
        track[(first + i) % len(track)] += gain * last * math.sin(math.pi * i / length)


def bubble(track, at, hertz, seconds, volume):
    """Adds a tone that rises as it dies."""
    first, length = int(at * RATE), int(seconds * RATE)
    for i in range(length):
        share = i / length
        tone = math.sin(math.tau * hertz * (1 + 0.5 * share) * i / RATE)
        track[(first + i) % len(track)] += volume * tone * min(1, share * 12) * (1 - share) ** 2


def fire(chance):
    track = silence(4)
    for k in range(8):
        hiss(track, chance, k / 2, 1, 160, 0.3, 0.95)
    for _ in range(46):
        hiss(track, chance, chance.uniform(0, 4), 0.008, chance.uniform(1500, 4500), chance.uniform(0.3, 1.6), 0.7)
    return track


def simmer(chance):
    track = silence(3)
    for _ in range(42):
        bubble(track, chance.uniform(0, 3), chance.uniform(220, 620), chance.uniform(0.04, 0.09), chance.uniform(0.3, 1))
    return track


def strokes(seconds, pitches, narrow, teeth):
    """To and fro, once for each pitch, over so many teeth a second."""
    def make(chance):
        track = silence(seconds * len(pitches))
        for k, hertz in enumerate(pitches):
            hiss(track, chance, k * seconds, seconds * 0.92, hertz, chance.uniform(0.7, 1), narrow)
        return [sample * (1 + 0.6 * math.sin(math.tau * teeth * i / RATE)) for i, sample in enumerate(track)]
    return make


def eat(chance):
    track = silence(0.7)
    for bite, volume in enumerate((1, 0.6, 0.4)):
        ring(track, bite * 0.22, 150, 0.08, volume * 0.5)
        for _ in range(7):
            hiss(track, chance, bite * 0.22 + chance.uniform(0, 0.09), 0.025, chance.uniform(900, 2800), volume, 0.8)
    return track


def drink(chance):
    track = silence(0.75)
    for gulp in range(3):
        bubble(track, gulp * 0.23, 190 + 25 * gulp, 0.13, 1)
        bubble(track, gulp * 0.23 + 0.06, chance.uniform(420, 520), 0.06, 0.35)
    return track


def rustle(chance):
    track = silence(0.35)
    for _ in range(6):
        hiss(track, chance, chance.uniform(0, 0.2), chance.uniform(0.06, 0.14), chance.uniform(1200, 3600), 1, 0.7)
    return track


def rock_fall(chance):
    track = silence(0.9)
    ring(track, 0, 70, 0.4, 1)
    for k in range(16):
        at = 0.7 * (k / 16) ** 1.6
        ring(track, at, chance.uniform(300, 1300), 0.04, 0.5 * (1 - k / 18))
        hiss(track, chance, at, 0.05, chance.uniform(600, 2000), 0.6 * (1 - k / 18), 0.8)
    return track


def sigh(chance):
    track = silence(1.5)
    for k in range(6):
        hiss(track, chance, k * 0.16, 0.65, 820 - 80 * k, 1 - k / 8, 0.992)
    return track


def amen(_):
    """A small organ: the fourth, then home."""
    track = silence(3.4)
    for at, seconds, notes in ((0, 1.4, (-7, 5, 9, 12)), (1.25, 2.1, (-12, 4, 7, 12))):
        for note in notes:
            hertz = 220 * 2 ** (note / 12)
            for i in range(int(seconds * RATE)):
                t = i / RATE
                tone = sum(math.sin(math.tau * hertz * k * t) / k ** 1.5 for k in (1, 2, 4))
                track[int(at * RATE) + i] += tone * min(1, t / 0.15, (seconds - t) / (seconds / 3))
    return track


def chime(*notes):
    """Small bells, one after the other; each note is so many half steps above the A of the tuning fork."""
    def make(_):
        track = silence(0.11 * len(notes) + 0.7)
        for k, note in enumerate(notes):
            for overtone, volume in ((1, 1), (2, 0.3), (3, 0.1)):
                ring(track, 0.11 * k, 440 * 2 ** (note / 12) * overtone, 0.8 / overtone, volume)
        return track
    return make


# With the peak of each. The first five are played in a loop.
SOUNDS = {"fire": (fire, 0.3), "simmer": (simmer, 0.16), "saw": (strokes(0.3, (1500, 1100) * 2, 0.88, 70), 0.22),
          "grind": (strokes(0.3, (520, 420) * 2, 0.85, 30), 0.2), "scribble": (strokes(0.15, (4200, 3400, 4600, 3000) * 2, 0.8, 20), 0.1),
          "eat": (eat, 0.4), "drink": (drink, 0.35), "rock_fall": (rock_fall, 0.6), "sigh": (sigh, 0.3), "amen": (amen, 0.3),
          "task_new": (chime(7, 12), 0.2), "task_done": (chime(0, 4, 7, 12), 0.28)}


def write(path, track, peak):
    gain = 32767 * peak / max(map(abs, track))
    with wave.open(path, "wb") as file:
        file.setparams((1, 2, RATE, 0, "NONE", ""))
        file.writeframes(struct.pack(f"<{len(track)}h", *(round(sample * gain) for sample in track)))


if __name__ == "__main__":
    for variation in range(3):
        write(f"{sys.argv[1]}/rain_{variation}.wav", rain(random.Random(variation)), 0.14)
        write(f"{sys.argv[1]}/rustle_{variation}.wav", rustle(random.Random(variation)), 0.22)
    for name, (make, peak) in SOUNDS.items():
        write(f"{sys.argv[1]}/{name}.wav", make(random.Random(name)), peak)
    write(f"{sys.argv[1]}/cart_creak.wav", cart(random.Random(7)), 0.25)
