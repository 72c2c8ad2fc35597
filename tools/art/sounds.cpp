// Makes every sound of the starter world. `sounds <folder>` writes a .wav for each; sounds.sh turns them into
// what the game loads. Sounds of one group that differ a little end in _0, _1, …

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <functional>
#include <numbers>
#include <numeric>
#include <string>
#include <vector>

namespace {

// Samples per second, used both for making the sounds and in the file header. The delays in `Room`
// and several short fades are counted in samples, so another rate would change how long they last.
constexpr int RATE = 44100;
constexpr float TAU = 2 * std::numbers::pi_v<float>;

using Track = std::vector<float>;

// Cuts off the fraction: 0.024 s gives 1058 samples, not 1058.4.
int Samples(float seconds) { return static_cast<int>(seconds * RATE); }

// Always the same row of numbers for the same seed.
class Noise {
public:
    // The shifts below would never get away from a state of zero; the added 1 keeps seed 0 from
    // giving one. The multiplication, which may overflow, puts neighbouring seeds far apart.
    explicit Noise(std::uint32_t seed) : state_(seed * 2654435761u + 1) {}
    // From -1 to 1.
    float operator()() {
        // A xorshift step. Each draw moves the state on, so the order of draws is part of a sound:
        // one more draw changes what follows from the same `Noise`.
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return static_cast<float>(state_) / 2147483648.0f - 1;
    }
    // A draw of -1 gives `low`, 0 the middle and 1 `high`: Between(0.8f, 4) returns 2.4 for a draw
    // of 0.
    float Between(float low, float high) { return low + (high - low) * ((*this)() * 0.5f + 0.5f); }

private:
    std::uint32_t state_;
};

// A filter whose pitch may move while it runs. `width` is the breadth of the band, 0.05 rings, 1 is open.
struct Filter {
    // What the filter remembers from one sample to the next, and also its two outputs: after `Run`
    // the caller reads `low` for what lies below the pitch or `band` for what lies around it. One
    // sound needs one filter, fed in order.
    float low = 0, band = 0;

    void Run(float in, float hertz, float width) {
        // The cap of RATE / 6.5, about 6785 Hz, keeps `f` near 0.93 at most. A filter of this kind
        // runs away when its pitch comes too close to the rate.
        const float f = 2 * std::sin(std::numbers::pi_v<float> * std::min(hertz, RATE / 6.5f) / RATE);
        low += f * band;
        // Has to come after `low` has moved, and uses its new value. With the old one, a narrow
        // band at a high pitch would grow from sample to sample instead of dying away.
        band += f * (in - low - width * band);
    }
};

// Two channels. What is added to a loop beyond its end goes on at its beginning.
struct Mix {
    Track left, right;
    bool loop = false;

    explicit Mix(float seconds, bool loop = false) : left(Samples(seconds)), right(left.size()), loop(loop) {}

    // `at` is in seconds and must not be negative. `pan` goes from -1, left, to 1, right; beyond
    // that one of the roots would be taken of a negative number.
    void Add(const Track& sound, float at, float volume, float pan = 0) {
        // The squares of both volumes add up to volume², so a sound seems equally loud wherever it
        // stands. Pan 0 gives 0.707 on both sides, pan -1 gives 1 and 0.
        const float to_left = volume * std::sqrt(0.5f - pan * 0.5f),
                    to_right = volume * std::sqrt(0.5f + pan * 0.5f);
        std::size_t place = Samples(at);
        for (float sample : sound) {
            if (place >= left.size()) {
                // Without a loop the rest of the sound is cut off here, so a mix has to be long
                // enough for its tails.
                if (!loop) return;
                // The remainder also copes with a start beyond the end and with a sound longer
                // than the whole loop.
                place %= left.size();
            }
            left[place] += sample * to_left;
            right[place] += sample * to_right;
            ++place;
        }
    }
};

// A dying tone that may glide from one pitch to another.
Track Tone(float from, float to, float seconds, float decay) {
    Track out(Samples(seconds));
    float phase = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        // Runs from 0 to 1 over the tone, so `decay` counts per tone and not per second: with 6
        // the end is at e^-6, about 0.0025, however long the tone is.
        const float t = static_cast<float>(i) / out.size();
        // The phase is summed up step by step, so the pitch can glide without a jump in the wave.
        // The root makes the glide quick at first: half the way is done after a quarter of the
        // time.
        phase += TAU * (from + (to - from) * std::sqrt(t)) / RATE;
        // The first 40 samples, about 1 ms, rise from zero so that the start doesn't click.
        out[i] = std::sin(phase) * std::exp(-decay * t) * std::min(1.0f, i / 40.0f);
    }
    return out;
}

// Noise in a band that moves from one pitch to another: rustling, scraping, dust.
Track Rush(Noise& noise, float from, float to, float width, float seconds, float rise, float decay) {
    Track out(Samples(seconds));
    Filter filter;
    // Takes one draw from the caller's noise for each sample, so a change of `seconds` also
    // changes the draws that come after this sound.
    for (std::size_t i = 0; i < out.size(); ++i) {
        const float t = static_cast<float>(i) / out.size();
        // Glides by equal ratios, as the ear hears pitch: from 900 to 250 the middle is about 474,
        // not 575. Both pitches have to be above zero.
        filter.Run(noise(), from * std::pow(to / from, t), width);
        // `rise` is a share of the length and not a time. With 0 the first branch isn't taken, so
        // nothing is divided by zero and the sound starts at its loudest.
        const float swell = t < rise ? t / rise : std::exp(-decay * (t - rise));
        // Fades out over the last 400 samples, about 9 ms. A sound shorter than that is fading
        // from its start: one of 352 samples begins at 0.88.
        out[i] = filter.band * swell * std::min(1.0f, (out.size() - i) / 400.0f);
    }
    return out;
}

// A plucked string: a burst of noise that runs round a delay and loses its highs.
Track Pluck(float hertz, float seconds, float bright, std::uint32_t seed) {
    Noise noise(seed);
    // The averaging in the loop below delays the wave by half a sample, which is taken off here to
    // keep the string in tune. For 440 Hz a round is 100.227 samples, so the period becomes
    // 99.727: 99 whole samples and a rest of 0.727.
    const float period = RATE / hertz - 0.5f;
    const int length = static_cast<int>(period);
    const float rest = period - length;
    // One cell more than the whole samples, because the delay is read between two neighbouring
    // cells.
    Track string(length + 1);
    float soft = 0;
    // Each cell moves only part of the way to the new noise: `bright` 1 keeps the noise as it is,
    // a small value makes a dull pluck.
    for (float& sample : string) sample = soft += (noise() - soft) * bright;
    // An offset from zero would run round the string as well, and the averaging wouldn't wear it
    // down as it does the highs. So the burst is centred first.
    const float middle = std::accumulate(string.begin(), string.end(), 0.0f) / string.size();
    for (float& sample : string) sample -= middle;
    Track out(Samples(seconds));
    // What is left after one round, chosen so that the string falls to a thousandth after 1.1
    // times `seconds`. At 440 Hz and 1 s that is 484 rounds, each keeping about 0.986.
    const float loss = std::pow(0.001f, 1 / (hertz * seconds * 1.1f));
    float before = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const std::size_t at = i % string.size(), next = (i + 1) % string.size();
        // `at` was written length + 1 steps ago and `next` length steps ago, so this mix of the
        // two reads exactly `period` samples back.
        const float sample = string[at] * rest + string[next] * (1 - rest);
        out[i] = sample * std::min({1.0f, i / 40.0f, (out.size() - i) / 2000.0f});
        // Averaging with the sample before takes away the highs at each round, as on a real
        // string. The cell may only be overwritten after it has been read.
        string[at] = (sample + before) * 0.5f * loss;
        before = sample;
    }
    return out;
}

// A wooden flute: few overtones, breath, and a vibrato that comes late.
Track Flute(float hertz, float seconds, std::uint32_t seed) {
    Noise noise(seed);
    Filter breath;
    // The quarter second on top is for the note to die away, so a flute note sounds longer than
    // `seconds`.
    Track out(Samples(seconds + 0.25f));
    float phase = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const float t = static_cast<float>(i) / RATE;
        // Sets in after 0.35 s and is full at 0.85 s. Then the pitch sways by 0.4 % either way,
        // 4.7 times a second.
        const float vibrato = std::sin(TAU * 4.7f * t) * 0.004f * std::clamp((t - 0.35f) * 2, 0.0f, 1.0f);
        // The note starts 1.2 % flat and slides up to its pitch; after 25 ms about a third of that
        // is left.
        phase += TAU * hertz * (1 + vibrato - 0.012f * std::exp(-t * 40)) / RATE;
        breath.Run(noise(), hertz * 2, 0.3f);
        const float swell = std::min({1.0f, t / 0.09f, std::max(0.0f, (seconds + 0.25f - t) / 0.25f)});
        const float tone = std::sin(phase) + 0.22f * std::sin(2 * phase) + 0.09f * std::sin(3 * phase);
        // The volume sways together with the pitch: 14 times 0.004 is 0.056, so it moves between
        // 0.864 and 0.976.
        out[i] = (tone + breath.band * 0.05f) * swell * swell * (0.92f + 14 * vibrato);
    }
    return out;
}

// Low strings: slightly untuned voices that swell and fade.
Track Strings(float hertz, float seconds) {
    // The 1.2 s on top let the voices of one bar fade while those of the next swell.
    Track out(Samples(seconds + 1.2f));
    for (std::size_t i = 0; i < out.size(); ++i) {
        const float t = static_cast<float>(i) / RATE;
        const float swell = std::min({1.0f, t / 1.1f, std::max(0.0f, (seconds + 1.2f - t) / 1.2f)});
        float sum = 0;
        for (float tune : {0.9972f, 1.0f, 1.0031f}) {
            const float phase = TAU * hertz * tune * t;
            sum += std::sin(phase) + 0.42f * std::sin(2 * phase) + 0.22f * std::sin(3 * phase) +
                   0.08f * std::sin(5 * phase);
        }
        // Rounds off the corners of the swell: 0.25 becomes 0.156, while 0, 0.5 and 1 stay as they
        // are.
        out[i] = sum * 0.3f * swell * swell * (3 - 2 * swell);
    }
    return out;
}

// A cast bell: hum, prime, minor third, fifth and what rings above; the high ones die first.
Track Bell(float hertz, float seconds) {
    // Each row holds the ratio to `hertz`, the volume and the speed of dying.
    constexpr std::array<std::array<float, 3>, 9> partials{{{0.5f, 0.55f, 1.0f},
                                                            {1.0f, 0.75f, 1.5f},
                                                            {1.19f, 0.6f, 2.0f},
                                                            {1.5f, 0.3f, 2.8f},
                                                            {2.0f, 0.7f, 3.0f},
                                                            {2.52f, 0.25f, 4.5f},
                                                            {3.01f, 0.22f, 5.5f},
                                                            {4.1f, 0.16f, 8.0f},
                                                            {5.43f, 0.1f, 12.0f}}};
    Track out(Samples(seconds));
    for (const auto& [ratio, volume, speed] : partials) {
        for (std::size_t i = 0; i < out.size(); ++i) {
            const float t = static_cast<float>(i) / RATE, part = t / seconds;
            // Makes each partial throb at a pace of its own, from 0.85 times a second for the
            // lowest to 2.33 for the highest, so that they don't swell together.
            const float beat = 1 + 0.12f * std::sin(TAU * (0.7f + ratio * 0.3f) * t);
            // The lowest partial is still at e^-3.2, about 0.04, when the time is up. The last
            // factor therefore takes everything down to zero over the final eighth.
            out[i] += std::sin(TAU * hertz * ratio * t) * volume * beat * std::exp(-speed * part * 3.2f) *
                      std::min(1.0f, t * 900) * std::min(1.0f, (1 - part) * 8);
        }
    }
    return out;
}

// Struck metal: a few tones that don't fit each other.
Track Clink(float hertz, float seconds) {
    // Serves only to add tones up. They are put fully to the left, which keeps their volume whole,
    // and the empty right channel is dropped. Higher tones are softer and die sooner: the decay
    // goes from 9 to 14.24.
    Mix mix(seconds);
    for (float ratio : {1.0f, 1.47f, 2.09f, 2.74f, 3.62f})
        mix.Add(Tone(hertz * ratio, hertz * ratio, seconds, 7 + ratio * 2), 0, 1 / ratio, -1);
    return mix.left;
}

// Puts a mix into a room. A loop is played twice, so that the end still sounds at the beginning.
void Room(Mix& mix, float amount, float seconds, float damping) {
    // Lengths in samples, about 29 to 35 ms. They differ so that the echoes of one line fall
    // between those of the others and don't join into a single beat.
    constexpr std::array<int, 6> delays{1557, 1617, 1491, 1422, 1277, 1356};
    constexpr std::array<int, 3> blurs{225, 556, 341};
    for (int channel = 0; channel < 2; ++channel) {
        Track& track = channel ? mix.right : mix.left;
        // The untouched sound has to be kept: `track` is overwritten on the way, and the second
        // round of a loop reads the same input again.
        const Track dry = track;
        std::array<Track, delays.size()> lines;
        std::array<float, delays.size()> soft{};
        std::array<Track, blurs.size()> smears;
        // The right channel gets lines that are 23 samples longer, so its echoes differ a little
        // from the left and the room seems wide.
        for (std::size_t k = 0; k < delays.size(); ++k) lines[k].resize(delays[k] + channel * 23);
        for (std::size_t k = 0; k < blurs.size(); ++k) smears[k].resize(blurs[k] + channel * 23);
        // In a loop round 0 only fills the lines with echoes, and round 1 overwrites its result
        // with those echoes sounding on. Without a loop round 1 runs alone, from silence.
        for (int round = mix.loop ? 0 : 1; round < 2; ++round) {
            for (std::size_t i = 0; i < dry.size(); ++i) {
                float wet = 0;
                for (std::size_t k = 0; k < lines.size(); ++k) {
                    // Adding `round * dry.size()` lets the second round go on at the cell where
                    // the first one stopped. Starting at 0 again would tear the echoes at the
                    // seam, as a track's length is seldom a multiple of a line's.
                    float& cell = lines[k][(i + round * dry.size()) % lines[k].size()];
                    wet += cell;
                    // Follows the echo slowly, so highs are lost at each pass. `damping` 0 keeps
                    // them all; 1 would silence the repeats.
                    soft[k] += (cell - soft[k]) * (1 - damping);
                    // Longer lines lose more per pass, so all of them fall to a thousandth after
                    // `seconds`. For 1557 samples and 2.6 s an echo keeps about 0.91.
                    cell = dry[i] + soft[k] * std::pow(0.001f, lines[k].size() / (seconds * RATE));
                }
                for (Track& smear : smears) {
                    float& cell = smear[(i + round * dry.size()) % smear.size()];
                    // Turns one echo into a row of them: a single 1 comes out as -0.5 at once,
                    // then as 1, 0.5, 0.25 and so on, one smear length apart.
                    const float out = cell - wet * 0.5f;
                    cell = wet + cell * 0.5f;
                    wet = out;
                }
                track[i] = dry[i] + wet * amount * 0.16f;
            }
        }
    }
}

// Brings the loudest sample to `peak` and takes away what would click at both ends.
void Finish(Mix& mix, float peak) {
    float highest = 0;
    for (Track* track : {&mix.left, &mix.right}) {
        // The last 300 samples, about 7 ms, go down to exactly zero. A loop is left alone, because
        // its end runs on into its beginning and a fade would be heard as a gap.
        if (!mix.loop) {
            for (std::size_t i = 0; i < 300 && i < track->size(); ++i)
                (*track)[track->size() - 1 - i] *= i / 300.0f;
        }
        // Measured after the fade and over both channels, before either is scaled. One common
        // factor keeps the balance between left and right.
        for (float sample : *track) highest = std::max(highest, std::abs(sample));
    }
    for (Track* track : {&mix.left, &mix.right}) {
        for (float& sample : *track) sample *= peak / highest;
    }
}

// Writes a WAV file with 16 bits a sample. Without `stereo` only the left channel goes in, which
// is enough for effects that are mixed without a pan. The sizes stand before the samples, so they
// are worked out first.
void Write(const std::string& path, const Mix& mix, bool stereo) {
    std::ofstream file(path, std::ios::binary);
    // Puts the lowest byte first, as the format asks, whatever the byte order of the machine.
    const auto number = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) file.put(static_cast<char>(value >> (8 * i)));
    };
    const std::uint32_t channels = stereo ? 2 : 1, bytes = mix.left.size() * channels * 2;
    file << "RIFF";
    // Counts what follows this number: 4 bytes for "WAVE", 24 for the format block, 8 for the head
    // of the data block, then the samples.
    number(36 + bytes, 4);
    file << "WAVEfmt ";
    number(16, 4);
    // 1 stands for plain samples that aren't compressed.
    number(1, 2);
    number(channels, 2);
    number(RATE, 4);
    // Bytes per second, 176400 in stereo; the next number is the bytes of one moment over all
    // channels, 4 in stereo.
    number(RATE * channels * 2, 4);
    number(channels * 2, 2);
    number(16, 2);
    file << "data";
    number(bytes, 4);
    for (std::size_t i = 0; i < mix.left.size(); ++i) {
        // Negative samples wrap to the upper half, as the format stores them: -0.5 becomes -16384
        // and is written as 49152. Samples have to lie between -1 and 1, or they would come out
        // with the wrong sign, so `Finish` has to run first.
        number(static_cast<std::uint16_t>(std::lround(mix.left[i] * 32767)), 2);
        if (stereo) number(static_cast<std::uint16_t>(std::lround(mix.right[i] * 32767)), 2);
    }
}

// Notes are counted in half tones from the A of 440 Hz.
float Pitch(int note) { return 440 * std::pow(2.0f, note / 12.0f); }

// Wind in the trees, three crickets, leaves, and two owls far apart.
Mix Evening() {
    constexpr float LENGTH = 48;
    Mix mix(LENGTH, true);
    Noise noise(7);
    for (int channel = 0; channel < 2; ++channel) {
        Track& track = channel ? mix.right : mix.left;
        Track air(track.size());
        // Drawn once and kept, since both rounds below must hear the same noise. The second
        // channel goes on in the row of numbers, so its wind differs from the first.
        for (float& sample : air) sample = noise();
        Filter low, leaves, distance;
        // The first round only brings the filters into the state they have at the end of the loop.
        // The second starts from there, so the seam can't be heard.
        for (int round = 0; round < 2; ++round) {
            for (std::size_t i = 0; i < track.size(); ++i) {
                // One full turn per loop. The gusts use whole multiples of it, 2 and 5, and so
                // they too meet at the seam.
                const float turn = TAU * i / track.size();
                // Stays between 0 and 1: the two waves swing by 0.28 and 0.22 around 0.5.
                const float gust =
                    0.5f + 0.28f * std::sin(2 * turn + 0.6f * channel) + 0.22f * std::sin(5 * turn + 1.9f);
                low.Run(air[i], 190 + 320 * gust, 0.75f);
                leaves.Run(air[i], 2300 + 900 * gust, 0.9f);
                distance.Run(leaves.band, 2600, 1.3f);
                // The cube leaves the leaves still until the wind is strong: at half a gust they
                // have an eighth of their volume.
                track[i] = low.band * (0.12f + 0.3f * gust) + distance.low * 0.11f * gust * gust * gust;
            }
        }
    }
    struct Cricket {
        float hertz, pause, volume, pan;
        int pulses;
    };
    for (const Cricket& cricket :
         {Cricket{4350, 0.83f, 0.045f, -0.7f, 3}, Cricket{4720, 1.31f, 0.028f, 0.75f, 4},
          Cricket{3980, 2.4f, 0.02f, 0.2f, 9}}) {
        float at = cricket.pause;
        // Stops a second early, so the longest chirp, nine pulses in about a third of a second,
        // ends before the loop does.
        while (at < LENGTH - 1) {
            // Pulses of 24 ms start 37 ms apart, which leaves 13 ms of silence between them, and
            // each is a little louder than the one before.
            for (int pulse = 0; pulse < cricket.pulses; ++pulse) {
                Track chirp(Samples(0.024f));
                for (std::size_t i = 0; i < chirp.size(); ++i) {
                    const float t = static_cast<float>(i) / chirp.size();
                    chirp[i] = std::sin(TAU * cricket.hertz * i / RATE) *
                               std::pow(std::sin(std::numbers::pi_v<float> * t), 2.0f);
                }
                mix.Add(chirp, at + pulse * 0.037f, cricket.volume * (0.7f + 0.1f * pulse), cricket.pan);
            }
            // One draw in about fourteen lies above 0.86 and adds a long rest of 2.5 s.
            at += cricket.pause * noise.Between(0.85f, 1.2f) + (noise() > 0.86f ? 2.5f : 0);
        }
    }
    const auto hoot = [&](float at, float hertz, float seconds, float volume, float pan) {
        Track call(Samples(seconds));
        float phase = 0;
        for (std::size_t i = 0; i < call.size(); ++i) {
            const float t = static_cast<float>(i) / call.size();
            phase += TAU * hertz * (1 + 0.05f * std::sin(std::numbers::pi_v<float> * t)) / RATE;
            // The power of 0.6 moves the loudest point forward, to about 0.31 of the call; the
            // rest is a slow fade.
            call[i] = (std::sin(phase) + 0.12f * std::sin(2 * phase)) *
                      std::pow(std::sin(std::numbers::pi_v<float> * std::pow(t, 0.6f)), 1.5f);
        }
        mix.Add(call, at, volume, pan);
    };
    Mix owls(LENGTH, true);
    // From here on the names are crossed: `owls` holds the wind and the crickets, `mix` is empty
    // and takes the owls. `hoot` refers to `mix` itself, so it fills the new one. This way `Room`
    // puts only the owls at a distance, and the dry rest is added afterwards.
    std::swap(mix, owls);
    for (const auto& [start, hertz, volume, pan] :
         {std::array{11.0f, 365.0f, 0.017f, -0.5f}, std::array{17.5f, 410.0f, 0.009f, 0.7f},
          std::array{37.0f, 365.0f, 0.014f, -0.5f}}) {
        hoot(start, hertz, 0.32f, volume, pan);
        hoot(start + 1.15f, hertz, 0.2f, volume * 0.7f, pan);
        hoot(start + 1.42f, hertz, 0.2f, volume * 0.8f, pan);
        hoot(start + 1.75f, hertz * 0.99f, 0.75f, volume, pan);
    }
    Room(mix, 2.2f, 2.6f, 0.5f);
    for (std::size_t i = 0; i < mix.left.size(); ++i) {
        mix.left[i] += owls.left[i];
        mix.right[i] += owls.right[i];
    }
    return mix;
}

// Birds, near and far, that answer each other.
Mix Birdsong() {
    constexpr float LENGTH = 48;
    Mix mix(LENGTH, true);
    Noise hand(5);
    // A song that begins close to the end goes on at the beginning of the loop.
    for (float song = 0; song < LENGTH; song += hand.Between(0.8f, 4)) {
        const float hertz = hand.Between(2600, 3800), volume = hand.Between(0.3f, 1), pan = hand();
        // The fraction is cut off, so a song has 3 to 6 notes, and 7 only at the very top of the
        // range.
        const int notes = static_cast<int>(hand.Between(3, 7));
        for (int i = 0; i < notes; ++i)
            mix.Add(Tone(hertz, hertz * hand.Between(0.8f, 1.3f), 0.08f, 3), song + i * 0.12f, volume, pan);
    }
    Room(mix, 1, 1.8f, 0.35f);
    return mix;
}

// Small waves that lap at a shore, and a drip now and then.
Mix Lapping() {
    constexpr float LENGTH = 20;
    Mix mix(LENGTH, true);
    Noise noise(11);
    // The next wave comes after 0.7 to 1.5 s while a wave lasts 1.8 to 2.8 s, so they overlap and
    // the water isn't silent between them.
    for (float at = 0; at < LENGTH; at += noise.Between(0.7f, 1.5f)) {
        const float pitch = noise.Between(350, 600), seconds = noise.Between(1.8f, 2.8f),
                    pan = noise() * 0.6f;
        const float volume = noise.Between(0.5f, 1), drip = noise.Between(600, 1000);
        mix.Add(Rush(noise, pitch, pitch * 2.2f, 0.8f, seconds, 0.35f, 6), at, volume, pan);
        // True for about 35 % of the waves. `drip` is drawn for the others too, and the drop falls
        // on the side opposite to its wave.
        if (noise() > 0.3f) mix.Add(Tone(drip, drip * 1.7f, 0.07f, 4), at + 0.6f, 0.04f, -pan);
    }
    return mix;
}

// A melody is a row of these without rests: a note begins where the beats of the one before end.
// Those beats have to add up to the length of the tune: 72 in `Waltz`, 32 in `Noon`, 24 in
// `Underground`.
struct Note {
    int pitch;  // half tones from A 440
    float beats;
};

// "The keeper's evening": a slow waltz for harp, flute and low strings that leads back to its beginning.
Mix Waltz() {
    constexpr float BEAT = 0.8f;
    constexpr int BARS = 24;
    // 24 bars of three beats at 0.8 s make 57.6 s.
    Mix mix(BARS * 3 * BEAT, true);
    // Bass and two chord notes of each bar.
    constexpr std::array<std::array<int, 3>, BARS> chords{
        {{-31, -12, -7}, {-31, -12, -4}, {-23, -11, -7}, {-28, -12, -9}, {-26, -11, -7}, {-28, -12, -7},
         {-24, -8, -5},  {-31, -12, -7}, {-31, -12, -7}, {-21, -9, -5},  {-23, -11, -7}, {-28, -12, -9},
         {-26, -11, -7}, {-28, -12, -7}, {-24, -8, -5},  {-31, -12, -7}, {-28, -9, -4},  {-21, -9, -5},
         {-31, -7, -4},  {-24, -9, -5},  {-23, -7, -4},  {-28, -9, -4},  {-26, -7, -2},  {-24, -8, -5}}};
    constexpr Note melody[]{{0, 2}, {5, 1},    {7, 1.5f}, {8, 0.5f}, {7, 1},    {5, 2},  {1, 1}, {3, 2},
                            {0, 1}, {1, 1},    {5, 1},    {10, 1},   {8, 2},    {7, 1},  {7, 1}, {5, 1},
                            {4, 1}, {5, 3},    {0, 2},    {5, 1},    {7, 1},    {10, 1}, {7, 1}, {8, 2},
                            {5, 1}, {3, 1.5f}, {5, 0.5f}, {3, 1},    {1, 1},    {-2, 1}, {1, 1}, {0, 2},
                            {5, 1}, {7, 1},    {4, 1},    {7, 1},    {5, 3},    {12, 2}, {8, 1}, {10, 2},
                            {7, 1}, {8, 1},    {7, 1},    {5, 1},    {7, 2},    {3, 1},  {5, 1}, {1, 1},
                            {5, 1}, {3, 2},    {8, 1},    {5, 1.5f}, {7, 0.5f}, {5, 1},  {4, 2}, {0, 1}};
    Noise hand(3);
    for (int bar = 0; bar < BARS; ++bar) {
        const auto [root, low, high] = chords[bar];
        // Roots below -24 are raised an octave, so -31 is played as -19, while -24 stays.
        const int bass = root < -24 ? root + 12 : root;
        const float start = bar * 3 * BEAT;
        // Six notes, half a beat apart, fill the bar.
        const std::array<int, 6> figure{bass, low, high, low + 12, high, low};
        for (int i = 0; i < 6; ++i) {
            // Up to 18 ms of delay, drawn anew for each note, make it sound played by hand.
            const float late = hand.Between(0, 0.018f);
            // The first note, the bass, rings longer, is louder and has a duller tone. Each note
            // has its own seed, so a repeated pitch isn't a copy of the last one.
            mix.Add(Pluck(Pitch(figure[i]), i ? 2.2f : 3.6f, i ? 0.35f : 0.25f, bar * 6 + i),
                    start + i * BEAT / 2 + late, (i ? 0.26f : 0.42f) * hand.Between(0.85f, 1),
                    i % 2 ? 0.25f : -0.2f);
        }
        // The accompaniment grows by thirds of the piece: low strings in every second bar, from
        // bar 8 a high voice as well, and from bar 16 low strings in each bar.
        if (bar % 2 == 0 || bar >= 16) mix.Add(Strings(Pitch(bass), 3 * BEAT), start, 0.05f, -0.3f);
        if (bar >= 8) mix.Add(Strings(Pitch(high), 3 * BEAT), start, 0.032f, 0.35f);
    }
    float at = 0;
    std::uint32_t seed = 100;
    for (const Note& note : melody) {
        // The bar in which the note begins decides who plays it: the harp an octave higher in bars
        // 0 to 7, the flute in 8 to 15, both in 16 to 23.
        const int bar = static_cast<int>(at / 3 + 0.01f);
        const float start = at * BEAT + hand.Between(0, 0.02f);
        if (bar < 8 || bar >= 16)
            mix.Add(Pluck(Pitch(note.pitch + 12), 2.6f, 0.75f, ++seed), start, 0.2f, 0.15f);
        if (bar >= 8)
            mix.Add(Flute(Pitch(note.pitch), note.beats * BEAT * 0.95f, ++seed), start, 0.058f, 0.1f);
        at += note.beats;
    }
    mix.Add(Bell(Pitch(-19), 9), 0.0f, 0.035f, -0.5f);
    // Bar 16 starts at 38.4 s, where harp and flute come together; the bell's 9 s end well before
    // the loop does.
    mix.Add(Bell(Pitch(-19), 9), 16 * 3 * BEAT, 0.035f, -0.5f);
    Room(mix, 1.3f, 2.4f, 0.35f);
    return mix;
}

// "Noon in the parish": harp and flute in an easy walk, and then a minute's rest for the birds.
Mix Noon() {
    constexpr float BEAT = 0.7f, REST = 60;
    constexpr int VERSE = 8, VERSES = 4;
    // Four verses of 22.4 s make 89.6 s, and the rest brings the loop to 149.6 s.
    Mix mix(VERSES * VERSE * 4 * BEAT + REST, true);
    // Bass, third and fifth of each bar: F, C, d, B flat, F, g, C, F.
    constexpr std::array<std::array<int, 3>, VERSE> chords{{{-16, -12, -9},
                                                            {-21, -14, -9},
                                                            {-19, -12, -7},
                                                            {-23, -11, -7},
                                                            {-16, -12, -9},
                                                            {-14, -11, -7},
                                                            {-21, -14, -5},
                                                            {-16, -12, -9}}};
    constexpr Note tune[]{{0, 1.5f}, {1, 0.5f}, {3, 2}, {-2, 1}, {3, 1},  {7, 2},  {5, 1.5f}, {3, 0.5f},
                          {0, 2},    {1, 1},    {5, 1}, {8, 2},  {12, 1}, {10, 1}, {8, 1},    {3, 1},
                          {5, 2},    {1, 2},    {3, 1}, {1, 1},  {0, 1},  {-2, 1}, {-4, 4}};
    Noise hand(5);
    std::uint32_t seed = 500;
    for (int bar = 0; bar < VERSES * VERSE; ++bar) {
        const auto [bass, low, high] = chords[bar % VERSE];
        const int verse = bar / VERSE;
        const std::array<int, 8> figure{bass, high, low + 12, high, low, high, bass + 12, high};
        // The first verse plays only every second note of the figure: bass, low + 12, low and bass
        // + 12.
        for (int i = 0; i < 8; i += verse == 0 ? 2 : 1) {
            const float at = (bar * 4 + i / 2.0f) * BEAT + hand.Between(0, 0.015f);
            mix.Add(Pluck(Pitch(figure[i]), i ? 1.6f : 3, 0.35f, ++seed), at, i ? 0.2f : 0.38f,
                    i % 2 ? 0.3f : -0.2f);
        }
        if (verse >= 2) mix.Add(Strings(Pitch(low), 4 * BEAT), bar * 4 * BEAT, 0.025f, 0.3f);
    }
    float at = 0;
    for (const Note& note : tune) {
        // Reads `at` by reference, so it follows the tune. The harp has the tune from 22.4 s and
        // the flute from 44.8 s; the first and last verses are accompaniment alone.
        const auto in_verse = [&](int verse) { return (verse * VERSE * 4 + at) * BEAT; };
        mix.Add(Pluck(Pitch(note.pitch + 12), 2.2f, 0.7f, ++seed), in_verse(1), 0.2f, 0.15f);
        mix.Add(Flute(Pitch(note.pitch), note.beats * BEAT * 0.92f, ++seed), in_verse(2), 0.038f, 0.1f);
        at += note.beats;
    }
    Room(mix, 1, 1.8f, 0.35f);
    return mix;
}

// "Three levels down": the first bars of the waltz, slow and low, over strings and a heartbeat.
Mix Underground() {
    constexpr float BAR = 6;
    constexpr std::array basses{-31, -31, -30, -31, -35, -33, -30, -36};
    // Eight bars of 6 s make 48 s, the same as the 24 beats of the theme at 2 s each.
    Mix mix(basses.size() * BAR, true);
    constexpr Note theme[]{{0, 2}, {5, 1},  {7, 1.5f}, {8, 0.5f}, {7, 1}, {6, 3}, {5, 3},
                           {1, 2}, {-4, 1}, {-2, 3},   {-6, 2},   {1, 1}, {0, 3}};
    for (std::size_t bar = 0; bar < basses.size(); ++bar) {
        mix.Add(Strings(Pitch(basses[bar]), BAR), bar * BAR, 0.1f, -0.2f);
        mix.Add(Strings(Pitch(basses[bar] + 19), BAR), bar * BAR, 0.025f, 0.4f);
        // Two beats 0.35 s apart, repeated after 3 s, so the pulse stays even over the bar line
        // and the seam.
        for (float beat : {0.0f, 0.35f, 3.0f, 3.35f}) mix.Add(Tone(85, 48, 0.3f, 5), bar * BAR + beat, 0.16f);
    }
    float at = 0;
    std::uint32_t seed = 900;
    for (const Note& note : theme) {
        mix.Add(Pluck(Pitch(note.pitch - 12), 4, 0.5f, ++seed), at, 0.4f, 0.2f);
        // `at` counts seconds here, not beats as in the other two pieces.
        at += note.beats * BAR / 3;
    }
    Room(mix, 2, 3.5f, 0.45f);
    return mix;
}

// A draught in the vaults, and water that drips.
Mix Vaults() {
    constexpr float LENGTH = 24;
    Mix mix(LENGTH, true);
    Noise noise(13);
    // Draughts of 8 s start every 3 s, so two or three sound at a time, and the last ones run on
    // over the seam. The starts 0, 3, 6 are even and odd by turns, which changes the side each
    // time.
    for (float at = 0; at < LENGTH; at += 3)
        mix.Add(Rush(noise, 140, 260, 0.4f, 8, 0.45f, 6), at, 0.5f, static_cast<int>(at) % 2 ? 0.5f : -0.5f);
    for (float at = 0.5f; at < LENGTH; at += noise.Between(0.9f, 3.2f)) {
        const float drip = noise.Between(800, 1500), pan = noise();
        mix.Add(Tone(drip, drip * 1.8f, 0.06f, 5), at, 0.12f, pan);
    }
    Room(mix, 2.5f, 3, 0.3f);
    return mix;
}

// A short sound: up to three variations of it, drawn by the same rule with other chances.
struct Effect {
    std::string name;
    // The length of the file. What `make` adds beyond it is cut off, so it must leave room for the
    // tails.
    float seconds;
    float peak;
    // With more than one, the number of the variation is put at the end of the file name.
    int variations;
    std::function<void(Mix&, Noise&)> make;
};

// Something heavy meets something soft. A deep one needs an overtone to be heard from small speakers.
void Thud(Mix& mix, Noise& noise, float at, float hertz, float volume, float overtone = 0) {
    mix.Add(Tone(hertz * 1.6f, hertz * 0.7f, 0.16f, 6), at, volume);
    // For a thud of 75 Hz this goes from 450 down to 300 Hz. With the default of 0 it adds only
    // silence.
    mix.Add(Tone(hertz * 6, hertz * 4, 0.12f, 5), at, volume * overtone);
    mix.Add(Rush(noise, 900, 250, 0.8f, 0.08f, 0.02f, 6), at, volume * 0.5f);
}

// Scatters `count` tiny bursts of 8 to 30 ms over `seconds`, with pitches from 0.6 to 1.8 times
// `hertz`. Some may overlap, and one that starts late may last beyond `seconds`.
void Crumbs(Mix& mix, Noise& noise, float at, float seconds, float hertz, int count, float volume) {
    for (int i = 0; i < count; ++i) {
        const float pitch = hertz * noise.Between(0.6f, 1.8f);
        mix.Add(Rush(noise, pitch, pitch * 0.8f, 0.3f, noise.Between(0.008f, 0.03f), 0.1f, 5),
                at + noise.Between(0, seconds), volume * noise.Between(0.2f, 1));
    }
}

// The three helpers at the top build a `make` for sounds that differ only in a number or a few
// notes. What they return has to hold copies of these, as it is called after the helpers have
// ended.
std::vector<Effect> Effects() {
    const auto coins = [](int count) {
        return [count](Mix& mix, Noise& noise) {
            for (int i = 0; i < count; ++i)
                mix.Add(Clink(noise.Between(2300, 3600), 0.35f), i * 0.06f + noise.Between(0, 0.03f),
                        noise.Between(0.5f, 1));
        };
    };
    // The clicks drift apart, as on a reel that slows down. The last of 27 starts at 26 * (0.034 +
    // 0.0156), about 1.29 s, just inside the 1.3 s of the long reel.
    const auto reel = [](int clicks) {
        return [clicks](Mix& mix, Noise& noise) {
            for (int i = 0; i < clicks; ++i)
                mix.Add(Rush(noise, 3200, 2400, 0.15f, 0.02f, 0.05f, 7), i * (0.034f + 0.0006f * i), 0.8f);
        };
    };
    const auto chime = [](std::vector<int> notes, float step) {
        return [notes, step](Mix& mix, Noise&) {
            for (std::size_t i = 0; i < notes.size(); ++i) {
                mix.Add(Tone(Pitch(notes[i]), Pitch(notes[i]), 1.1f, 6), i * step, 0.6f);
                // A softer overtone, a little off three times the pitch and gone sooner, gives the
                // tone a touch of metal.
                mix.Add(Tone(Pitch(notes[i]) * 3.01f, Pitch(notes[i]) * 3.01f, 0.4f, 9), i * step, 0.16f);
            }
            Room(mix, 1, 1.1f, 0.3f);
        };
    };
    return {
        {"gui_click", 0.09f, 0.4f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Tone(1250, 800, 0.06f, 7), 0, 0.8f);
             mix.Add(Rush(noise, 2600, 1500, 0.4f, 0.02f, 0.03f, 7), 0, 0.5f);
         }},
        {"tab_click", 0.2f, 0.4f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 1800, 4200, 0.5f, 0.13f, 0.5f, 6), 0, 0.6f);
             mix.Add(Tone(900, 620, 0.06f, 7), 0.09f, 0.7f);
         }},
        {"gui_hover", 0.05f, 0.14f, 1, [](Mix& mix, Noise&) { mix.Add(Tone(1500, 1350, 0.045f, 6), 0, 1); }},
        {"gui_hover_light", 0.04f, 0.09f, 1,
         [](Mix& mix, Noise&) { mix.Add(Tone(1900, 1750, 0.035f, 6), 0, 1); }},
        {"win_open", 0.4f, 0.4f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 700, 3400, 0.6f, 0.3f, 0.55f, 5), 0, 0.7f);
             Thud(mix, noise, 0.2f, 130, 0.5f);
         }},
        {"win_close", 0.35f, 0.4f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 3000, 600, 0.6f, 0.22f, 0.2f, 4), 0, 0.7f);
             Thud(mix, noise, 0.13f, 105, 0.7f);
         }},
        {"equip_tool", 0.5f, 0.45f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 2500, 6000, 0.25f, 0.16f, 0.7f, 6), 0, 0.6f);
             mix.Add(Clink(1750, 0.4f), 0.09f, 0.35f);
         }},
        {"unequip_tool", 0.35f, 0.4f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 5000, 1800, 0.25f, 0.12f, 0.2f, 5), 0, 0.5f);
             Thud(mix, noise, 0.09f, 170, 0.6f);
         }},
        {"break", 0.7f, 0.65f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 2200, 700, 0.5f, 0.12f, 0.01f, 6), 0, 1);
             mix.Add(Clink(1120, 0.5f), 0.02f, 0.5f);
             Crumbs(mix, noise, 0.08f, 0.4f, 1800, 14, 0.5f);
         }},
        {"pickup1", 0.45f, 0.4f, 1,
         [](Mix& mix, Noise& noise) {
             // Two plucks seven half tones apart, a fifth. They bring seeds of their own, so they
             // don't depend on `noise`.
             mix.Add(Pluck(Pitch(3), 0.4f, 0.5f, 3), 0, 0.8f);
             mix.Add(Pluck(Pitch(10), 0.4f, 0.5f, 4), 0.06f, 0.9f);
             mix.Add(Rush(noise, 1500, 2500, 0.6f, 0.05f, 0.3f, 5), 0, 0.2f);
         }},
        {"gui_item_pickup", 0.15f, 0.35f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 900, 2200, 0.6f, 0.09f, 0.4f, 5), 0, 0.6f);
             mix.Add(Tone(420, 640, 0.09f, 5), 0, 0.6f);
         }},
        {"gui_item_put", 0.18f, 0.35f, 1, [](Mix& mix, Noise& noise) { Thud(mix, noise, 0, 210, 1); }},
        {"item_put", 0.2f, 0.4f, 2,
         [](Mix& mix, Noise& noise) { Thud(mix, noise, 0, noise.Between(140, 180), 1); }},
        {"item_2h_pickup", 0.4f, 0.5f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, 500, 1500, 0.8f, 0.3f, 0.5f, 5), 0, 0.8f);
             mix.Add(Tone(95, 125, 0.25f, 4), 0.03f, 0.6f);
         }},
        {"item_2h_drop", 0.5f, 0.7f, 2,
         [](Mix& mix, Noise& noise) {
             Thud(mix, noise, 0, noise.Between(68, 80), 1, 0.8f);
             Thud(mix, noise, noise.Between(0.1f, 0.13f), 95, 0.4f, 0.8f);
             Crumbs(mix, noise, 0.04f, 0.25f, 900, 10, 0.3f);
         }},
        {"coins_sound", 0.9f, 0.45f, 1, coins(8)},
        {"donations_coin", 0.5f, 0.45f, 2, coins(2)},
        {"pickup_coin", 0.5f, 0.4f, 1, coins(3)},
        {"tech_pickup", 1.3f, 0.4f, 1, chime({12, 19}, 0.07f)},
        {"unlock", 2.0f, 0.5f, 1, chime({5, 8, 12, 17, 20}, 0.085f)},
        {"fishing_reel_short", 0.4f, 0.4f, 1, reel(9)},
        {"fishing_reel_long", 1.3f, 0.4f, 1, reel(27)},
        {"fish_bite", 0.35f, 0.6f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Tone(320, 900, 0.1f, 4), 0, 1);
             mix.Add(Rush(noise, 2600, 1400, 0.6f, 0.26f, 0.1f, 6), 0.03f, 0.5f);
         }},
        {"footstep", 0.16f, 0.3f, 4,
         [](Mix& mix, Noise& noise) {
             Thud(mix, noise, 0, noise.Between(85, 110), 0.6f);
             mix.Add(Rush(noise, noise.Between(1400, 2100), 1100, 0.7f, 0.12f, 0.25f, 5), 0.008f, 0.55f);
             Crumbs(mix, noise, 0.02f, 0.08f, 2600, 5, 0.3f);
         }},
        {"dig", 0.6f, 0.6f, 3,
         [](Mix& mix, Noise& noise) {
             // Gets louder until 0.7 of 0.16 s, which is 0.112 s, right before the thud at 0.12 s.
             mix.Add(Rush(noise, noise.Between(1300, 1700), 3100, 0.35f, 0.16f, 0.7f, 7), 0, 0.9f);
             Thud(mix, noise, 0.12f, noise.Between(85, 105), 0.9f);
             Crumbs(mix, noise, 0.16f, 0.36f, 1300, 26, 0.5f);
         }},
        {"chop", 0.4f, 0.7f, 3,
         [](Mix& mix, Noise& noise) {
             // Drawn once per chop, so the four tones shift together and still sound like one
             // piece of wood.
             const float wood = noise.Between(0.92f, 1.1f);
             mix.Add(Rush(noise, 3200, 900, 0.5f, 0.035f, 0.01f, 7), 0, 1);
             for (float hertz : {172.0f, 391.0f, 655.0f, 1130.0f})
                 mix.Add(Tone(hertz * wood * 1.05f, hertz * wood, 0.2f, 9), 0, 130 / hertz + 0.1f);
             Crumbs(mix, noise, 0.05f, 0.2f, 2200, 7, 0.25f);
         }},
        {"mine", 0.6f, 0.65f, 3,
         [](Mix& mix, Noise& noise) {
             mix.Add(Clink(noise.Between(1900, 2300), 0.4f), 0, 0.45f);
             mix.Add(Rush(noise, 4200, 1600, 0.6f, 0.05f, 0.01f, 7), 0, 1);
             Thud(mix, noise, 0, 190, 0.5f);
             Crumbs(mix, noise, 0.05f, 0.35f, 2600, 16, 0.4f);
         }},
        {"hammer", 0.35f, 0.6f, 3,
         [](Mix& mix, Noise& noise) {
             mix.Add(Clink(noise.Between(1250, 1450), 0.25f), 0, 0.35f);
             mix.Add(Tone(260, 190, 0.12f, 8), 0, 0.9f);
             mix.Add(Rush(noise, 3000, 1500, 0.5f, 0.03f, 0.01f, 6), 0, 0.7f);
         }},
        {"door", 1.1f, 0.5f, 1,
         [](Mix& mix, Noise& noise) {
             Track creak(Samples(0.65f));
             Filter wood;
             float phase = 0;
             for (std::size_t i = 0; i < creak.size(); ++i) {
                 const float t = static_cast<float>(i) / creak.size();
                 // Counts whole turns and not radians. The wood slips about 46 times a second at
                 // first, up to about 84 past the middle and about 66 at the end; the noise makes
                 // it uneven.
                 phase += (46 + 38 * std::sin(t * 2.6f) + 5 * noise()) / RATE;
                 const bool slips = phase >= 1;
                 phase -= slips;
                 // Each slip is a single kick, and the narrow band rings after it. Between the
                 // kicks the filter gets nothing and dies away.
                 wood.Run(slips ? 9 : 0, 760 + 330 * t, 0.12f);
                 creak[i] = wood.band * std::sin(std::numbers::pi_v<float> * t);
             }
             mix.Add(creak, 0, 0.5f);
             Thud(mix, noise, 0.68f, 80, 1);
             Room(mix, 0.8f, 0.9f, 0.5f);
         }},
        {"tree_fall", 2.4f, 0.75f, 1,
         [](Mix& mix, Noise& noise) {
             Crumbs(mix, noise, 0, 0.8f, 1100, 24, 0.8f);
             // Swells until 0.8 of its 1.2 s, so it is loudest at 1.36 s, just before the trunk
             // lands at 1.45 s.
             mix.Add(Rush(noise, 600, 2600, 0.8f, 1.2f, 0.8f, 6), 0.4f, 0.7f);
             Thud(mix, noise, 1.45f, 55, 1.6f);
             mix.Add(Rush(noise, 2600, 900, 0.9f, 0.8f, 0.03f, 5), 1.45f, 0.9f);
             Crumbs(mix, noise, 1.5f, 0.7f, 1800, 30, 0.4f);
         }},
        {"blip", 0.09f, 0.35f, 3,
         [](Mix& mix, Noise& noise) {
             // A hummed syllable: a few overtones of a pitch that slides a little.
             const float pitch = noise.Between(190, 250), slide = noise.Between(-0.2f, 0.2f);
             Track hum(Samples(0.08f));
             float phase = 0;
             for (std::size_t i = 0; i < hum.size(); ++i) {
                 const float share = static_cast<float>(i) / static_cast<float>(hum.size());
                 phase += TAU * pitch * (1 + slide * share) / RATE;
                 const float tone = std::sin(phase) + 0.5f * std::sin(2 * phase) + 0.3f * std::sin(3 * phase);
                 // Full after an eighth of the syllable and fading to nothing at its end, so it
                 // needs no other fade.
                 hum[i] = tone * std::min(1.0f, share * 8) * (1 - share);
             }
             mix.Add(hum, 0, 1);
         }},
        {"crow", 1.1f, 0.4f, 2,
         [](Mix& mix, Noise& noise) {
             for (int call = 0; call < 2; ++call) {
                 Track caw(Samples(0.3f));
                 const float voice = noise.Between(480, 540);
                 Filter throat;
                 float phase = 0;
                 for (std::size_t i = 0; i < caw.size(); ++i) {
                     const float t = static_cast<float>(i) / caw.size();
                     // Counts turns. The noise shakes the pitch by up to 90 Hz at each sample,
                     // which makes the voice hoarse.
                     phase += (voice * (1 + 0.18f * std::sin(3 * t) - 0.25f * t) + 90 * noise()) / RATE;
                     // What is left of the phase after its whole turns makes a sawtooth from -1 to
                     // 1, full of overtones for the filter to choose from.
                     throat.Run(2 * (phase - std::floor(phase)) - 1, 1500 - 350 * t, 0.35f);
                     caw[i] = throat.band *
                              std::pow(std::sin(std::numbers::pi_v<float> * std::pow(t, 0.5f)), 0.7f);
                 }
                 mix.Add(caw, call * 0.42f, call ? 0.8f : 1);
             }
             Room(mix, 0.9f, 1.0f, 0.5f);
         }},
        {"swish", 0.25f, 0.4f, 2,
         [](Mix& mix, Noise& noise) {
             mix.Add(Rush(noise, noise.Between(700, 900), 3200, 0.35f, 0.22f, 0.5f, 7), 0, 1);
         }},
        {"hit", 0.25f, 0.6f, 2,
         [](Mix& mix, Noise& noise) {
             Thud(mix, noise, 0, noise.Between(150, 190), 1);
             mix.Add(Rush(noise, 3000, 1200, 0.6f, 0.06f, 0.02f, 6), 0, 0.8f);
         }},
        {"hurt", 0.3f, 0.6f, 1,
         [](Mix& mix, Noise& noise) {
             Thud(mix, noise, 0, 95, 1);
             // Multiples of one falling tone, softer as they go up: 0.5, 0.25 and about 0.17.
             for (float overtone : {1, 2, 3})
                 mix.Add(Tone(210 * overtone, 130 * overtone, 0.2f, 4), 0.03f, 0.5f / overtone);
         }},
        {"squeak", 0.3f, 0.25f, 2,
         [](Mix& mix, Noise& noise) {
             for (float at : {0.0f, 0.11f}) mix.Add(Tone(noise.Between(2600, 3200), 3900, 0.09f, 3), at, 1);
         }},
        {"rattle", 0.5f, 0.45f, 2, [](Mix& mix, Noise& noise) { Crumbs(mix, noise, 0, 0.4f, 1100, 16, 1); }},
        {"splash", 1.2f, 0.6f, 1,
         [](Mix& mix, Noise& noise) {
             mix.Add(Tone(110, 260, 0.2f, 4), 0, 0.8f);
             mix.Add(Rush(noise, 2800, 700, 0.9f, 1, 0.05f, 5), 0, 1);
             // Six drops that start higher one by one, from 500 to 950 Hz, and all slide to 1200.
             // Their times are drawn, so they don't fall in that order.
             for (int i = 0; i < 6; ++i)
                 mix.Add(Tone(500 + 90 * i, 1200, 0.06f, 4), noise.Between(0.3f, 0.9f), 0.15f);
         }},
        {"yawn", 1.5f, 0.45f, 1,
         [](Mix& mix, Noise& noise) {
             // The strings add 1.2 s of fading to these 0.3 s, which fills the 1.5 s of the sound
             // exactly. They are too short to swell fully: the swell turns at about 0.65.
             for (int note : {-24, -12, -5}) mix.Add(Strings(Pitch(note), 0.3f), 0, 0.3f);
             mix.Add(Rush(noise, 900, 350, 0.25f, 1.3f, 0.4f, 4), 0, 0.5f);
         }},
        {"church_bell", 9.5f, 0.6f, 1, [](Mix& mix, Noise&) { mix.Add(Bell(233, 9.4f), 0, 1); }},
    };
}

}  // namespace

int main(int count, char** arguments) {
    // The name of the program counts as well, so 2 means exactly one folder.
    if (count != 2) {
        std::fprintf(stderr, "usage: sounds <folder>\n");
        return 1;
    }
    // The folder has to exist already, because opening a file for writing doesn't create one.
    const std::string folder = std::string(arguments[1]) + "/";
    for (const Effect& effect : Effects()) {
        for (int i = 0; i < effect.variations; ++i) {
            // The seed comes from the variation and the length of the name, so another run draws
            // the same numbers: `dig` number 1 gets 31 + 3 + 5 = 39. Names of equal length share
            // their draws, and only their rules make them differ.
            Noise noise(i * 31 + effect.name.size() + 5);
            Mix mix(effect.seconds);
            effect.make(mix, noise);
            // Has to stand between making and writing: the layers add up to any height, and
            // `Write` needs samples within -1 and 1.
            Finish(mix, effect.peak);
            Write(folder + effect.name + (effect.variations > 1 ? "_" + std::to_string(i) : "") + ".wav", mix,
                  false);
        }
    }
    // Takes the mix by value, so `Finish` can change the freshly made one. Loops are written in
    // stereo, as their sounds are spread by pan.
    const auto write_loop = [&](const char* name, Mix mix, float peak) {
        Finish(mix, peak);
        Write(folder + name + ".wav", mix, true);
    };
    // The last number sets how loud a loop is beside the others, since its own loudest sample is
    // brought to just that height.
    write_loop("ambient_day", Birdsong(), 0.1f);
    write_loop("ambient_evening", Evening(), 0.4f);
    write_loop("ambient_water", Lapping(), 0.3f);
    write_loop("ambient_crypt", Vaults(), 0.3f);
    write_loop("music_evening", Waltz(), 0.7f);
    write_loop("music_day", Noon(), 0.48f);
    write_loop("music_crypt", Underground(), 0.6f);
}
