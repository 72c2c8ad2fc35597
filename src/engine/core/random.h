#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

namespace engine {

// The one shared source of chance, different in every run unless it is given a seed. Floats and ints have
// different names on purpose.
void SeedRandom(std::uint64_t seed);
float RandomFloat(float least, float most);                    // may give either bound
std::int32_t RandomInt(std::int32_t least, std::int32_t end);  // least … end - 1; `least` for an empty range
float RandomShare();                                           // from 0 to below 1
glm::vec2 RandomDirection();                                   // of length 1
glm::vec2 RandomInCircle();                                    // within radius 1

// Happens with this probability: always at 1, never at 0.
inline bool Chance(float probability) { return RandomShare() < probability; }

// A random entry of a list; throws when that is empty.
template <class List>
auto& RandomOf(List& list) {
    return list.at(static_cast<std::size_t>(RandomInt(0, static_cast<std::int32_t>(list.size()))));
}
template <class T>
T TakeRandom(std::vector<T>& list) {
    T& entry = RandomOf(list);
    T taken = std::move(entry);
    list.erase(list.begin() + (&entry - list.data()));
    return taken;
}

// A seeded source that gives the same sequence on every machine, for what is made again from its seed. The
// n-th draw is a function of seed and n, so any number of draws is skipped at no cost.
class SeededRandom {
public:
    explicit SeededRandom(std::int32_t seed) : seed_(static_cast<std::uint32_t>(seed)) {}

    double NextShare();                                          // from 0 to below 1
    std::int32_t NextInt(std::int32_t least, std::int32_t end);  // least … end - 1
    void Skip(std::uint64_t draws) { drawn_ += draws; }
    std::uint64_t drawn() const { return drawn_; }

private:
    std::uint64_t seed_;
    std::uint64_t drawn_ = 0;
};

}  // namespace engine
