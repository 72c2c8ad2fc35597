/*
 * Keeps a set of named numbers in two parallel lists, names and values, beside four fixed values
 * with fields of their own. Reads and writes go through `Find`, which tries the fixed names first
 * and then a hash table of places in the lists. `Set` enters new names, and whatever moves places
 * in the lists has to bring the table up to date. Copies, sums, differences and cover tests walk a
 * set through `ForEachAtom`, which cuts the fraction off hp.
 */
#include "data/game_res.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstring>

#include "data/definitions/parallel_lists.h"
#include "engine/core/numbers.h"
#include "foundation/lists.h"

TYPE(GameResAtom);
TYPE(GameRes);

namespace {

constexpr float NO_VALUE = 0.00001f;

// Mixes the length with the first and the last characters, up to eight of each.
std::uint32_t KeyOf(std::string_view name) {
    std::uint64_t first = 0;
    std::uint64_t last = 0;
    const auto read = [&](std::size_t size) {
        std::memcpy(&first, name.data(), size);
        std::memcpy(&last, name.data() + name.size() - size, size);
    };
    if (name.size() >= 8) {
        // From 8 to 15 characters the two reads overlap, so no character is missed; beyond 16 the
        // middle is left out.
        read(8);
    } else if (name.size() >= 4) {
        read(4);
    } else if (!name.empty()) {
        // Up to three characters give only the first and the last: "axe" and "ace" share a key,
        // and `Find` tells them apart by the whole name.
        read(1);
    }
    const std::uint64_t mixed = (first ^ (last + name.size()) * 0x9E3779B97F4A7C15) * 0xD6E8FEB86659FD93;
    return static_cast<std::uint32_t>(mixed >> 32);
}

bool HoldsNothing(std::string_view type, float value) {
    // The name decides before the value, because the atom made by `GameResAtom::empty()` carries
    // -1.
    return type == "empty" || std::abs(value) < NO_VALUE;
}

}  // namespace

bool GameResAtom::IsEmpty() const { return HoldsNothing(type, value); }

const float* GameRes::Fixed(std::string_view stype) const {
    // The four names differ in length, so one comparison at most settles it.
    switch (stype.size()) {
        case 2:
            return stype == "hp" ? &_hp : nullptr;
        case 5:
            return stype == "money" ? &_money : nullptr;
        case 8:
            return stype == "progress" ? &_progress : nullptr;
        case 10:
            return stype == "durability" ? &_durability : nullptr;
        default:
            return nullptr;
    }
}

const float* GameRes::Find(std::string_view stype) const {
    if (const float* fixed = Fixed(stype)) return fixed;
    // Without names there is no table, and `size() - 1` below would wrap around.
    if (_index.empty()) return nullptr;
    const std::uint32_t key = KeyOf(stype);
    const std::size_t last = _index.size() - 1;
    // Walks from the key's own place to the first free one. The size is a power of two, so `&
    // last` wraps at the end, and the walk ends because the table has free places. `number` marks
    // a free place, not `key`, as an empty name has key 0.
    for (std::size_t i = key & last; _index[i].number; i = (i + 1) & last) {
        const std::size_t place = _index[i].number - 1;
        if (_index[i].key == key && _res_type[place] == stype) return &_res_v[place];
    }
    return nullptr;
}

void GameRes::Index() {
    // Three names get bit_ceil(8) = 8 places, four get bit_ceil(10) = 16.
    _index.assign(_res_type.empty() ? 0 : std::bit_ceil(2 * _res_type.size() + 2), {});
    for (std::size_t place = 0; place < _res_type.size(); ++place) Index(place);
}

// Expects a table with a free place and a name that is already in the list.
void GameRes::Index(std::size_t place) {
    const std::uint32_t key = KeyOf(_res_type[place]);
    const std::size_t last = _index.size() - 1;
    std::size_t i = key & last;
    while (_index[i].number) i = (i + 1) & last;
    _index[i] = {key, static_cast<std::uint32_t>(place + 1)};
}

float GameRes::Get(std::string_view stype, float default_value) const {
    const float* value = Find(stype);
    return value ? *value : default_value;
}

int GameRes::GetInt(std::string_view stype) const { return engine::ToInt(Get(stype)); }

bool GameRes::Has(std::string_view stype) const { return Find(stype) != nullptr; }

void GameRes::Set(std::string_view type, float value) {
    if (float* known = Find(type)) {
        *known = value;
        return;
    }
    _res_type.emplace_back(type);
    _res_v.push_back(value);
    // Keeps the table at least half empty. With 8 places the fourth name still fits (8 > 8 is
    // false); the fifth builds a table of 16.
    if (2 * _res_type.size() > _index.size()) {
        Index();
    } else {
        Index(_res_type.size() - 1);
    }
}

void GameRes::Add(std::string_view stype, float value) { Set(stype, Get(stype) + value); }

void GameRes::Add(const GameResAtom& a) {
    // Without the test, an atom named "empty" would enter the set as a value of its own.
    if (a.IsNotEmpty()) Add(a.type, a.value);
}

void GameRes::Sub(const GameResAtom& a) {
    if (a.IsNotEmpty()) Add(a.type, -a.value);
}

void GameRes::Multiply(std::string_view stype, float value) {
    const float old = Get(stype);
    // A name that the set lacks reads as 0 and is therefore not entered by scaling it.
    if (std::abs(double{old}) > 0.0001) Set(stype, engine::RoundEven(old * value));
}

void GameRes::Clear() {
    *this = GameRes();
    // A new set has durability 0, so this has to follow the assignment.
    _durability = 1;
}

// Closes the gaps in place and keeps the order: of 3, 0, 5 the 5 moves to place 1 and the lists
// are cut to two. The limit is ten times `NO_VALUE`, so 0.00005 is dropped here although `Copy`
// keeps it.
void GameRes::RemoveZeroValues() {
    std::size_t kept = 0;
    for (std::size_t i = 0; i < _res_type.size(); ++i) {
        if (std::abs(double{_res_v[i]}) < 0.0001) continue;
        if (kept != i) {
            _res_type[kept] = std::move(_res_type[i]);
            _res_v[kept] = _res_v[i];
        }
        ++kept;
    }
    // No place has moved, so the table still holds.
    if (kept == _res_type.size()) return;
    _res_type.resize(kept);
    _res_v.resize(kept);
    Index();
}

void GameRes::RemoveAllBut(std::span<const std::string> exceptions) {
    const auto clear = [&](std::string_view name, float& value) {
        if (!Contains(exceptions, name)) value = 0;
    };
    for (std::size_t i = 0; i < _res_type.size(); ++i) clear(_res_type[i], _res_v[i]);
    clear("hp", _hp);
    clear("money", _money);
    clear("progress", _progress);
    clear("durability", _durability);
    // Drops what was just set to 0, and also a named exception whose own value is near zero.
    RemoveZeroValues();
}

GameRes GameRes::Copy() const {
    GameRes copy;
    ForEachAtom([&](std::string_view name, float value) {
        if (!HoldsNothing(name, value)) copy.Add(name, value);
    });
    return copy;
}

GameRes GameRes::Clone() const {
    GameRes clone = *this;
    std::ranges::reverse(clone._res_type);
    std::ranges::reverse(clone._res_v);
    for (Name& name : clone._index) {
        // Only the places are mirrored, since the keys depend on the names alone. Of three values,
        // number 1 becomes 3 + 1 - 1 = 3.
        if (name.number) name.number = static_cast<std::uint32_t>(_res_type.size()) + 1 - name.number;
    }
    return clone;
}

// `use` must not enter names into the set being walked, because the names it gets point into
// `_res_type`.
template <class Use>
void GameRes::ForEachAtom(Use use) const {
    for (std::size_t i = 0; i < _res_type.size(); ++i) use(_res_type[i], _res_v[i]);
    // The test sees the full value but `use` gets the cut one, so hp of 0.5 is passed on as 0.
    if (std::abs(_hp) >= NO_VALUE) use("hp", std::trunc(_hp));
    if (std::abs(_progress) >= NO_VALUE) use("progress", _progress);
    if (std::abs(_money) >= NO_VALUE) use("money", _money);
    if (std::abs(_durability) >= NO_VALUE) use("durability", _durability);
}

std::vector<GameResAtom> GameRes::ToAtomList() const {
    std::vector<GameResAtom> atoms;
    ForEachAtom([&](std::string_view name, float value) { atoms.emplace_back(std::string(name), value); });
    return atoms;
}

bool GameRes::IsEnough(const GameRes& sub) const {
    bool enough = true;
    // Needed hp arrives without its fraction, so 5 covers 5.9. A missing name counts as 0 and
    // covers a need of 0 or less.
    sub.ForEachAtom([&](std::string_view name, float value) { enough = enough && Get(name) >= value; });
    return enough;
}

bool GameRes::IsEmpty() {
    // Has to come first: the test below takes any name still listed for a value.
    RemoveZeroValues();
    return _res_type.empty() && std::ranges::all_of(std::array{_hp, _money, _progress, _durability},
                                                    [](float value) { return std::abs(value) < 0.001f; });
}

GameRes operator+(const GameRes& a, const GameRes& b) {
    // `Clone` turns the order around, so the sum lists the names of `a` from last to first and
    // then the new ones of `b`. Hp of 1.5 and 2.7 makes 3.5.
    GameRes result = a.Clone();
    b.ForEachAtom([&](std::string_view name, float value) {
        if (!HoldsNothing(name, value)) result.Add(name, value);
    });
    result.RemoveZeroValues();
    return result;
}

GameRes operator-(const GameRes& a, const GameRes& b) {
    GameRes result = a.Clone();
    b.ForEachAtom([&](std::string_view name, float value) {
        if (!HoldsNothing(name, value)) result.Sub(name, value);
    });
    // Replaces what the loop did to the fixed values, as it took hp without its fraction: 5 - 2.7
    // is 2.3 here and would be 3 there.
    result._hp = a._hp - b._hp;
    result._progress = a._progress - b._progress;
    result._money = a._money - b._money;
    result._durability = a._durability - b._durability;
    result.RemoveZeroValues();
    return result;
}

GameRes operator*(const GameRes& a, float k) {
    GameRes result = a;
    // Scaling moves no places, so the copied table stays valid until zeros are removed.
    for (float& value : result._res_v) value *= k;
    result._hp *= k;
    result._progress *= k;
    result._money *= k;
    result._durability *= k;
    result.RemoveZeroValues();
    return result;
}

// `IsEmpty` drops values, but only from the temporary difference. Hp may differ by 0.0005 and
// still be equal; a named value may not, as its limit is 0.0001.
bool operator==(const GameRes& a, const GameRes& b) { return &a == &b || (a - b).IsEmpty(); }

void GameRes::OnAfterDeserialize() {
    // Both lists need the same length, because `Find` uses a place among the names to read the
    // values.
    CutToShorter(_res_type, _res_v, "The names of a value set");
    // The table is not among the stored fields, so no name would be found before this.
    Index();
}
