#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/fields.h"

class SmartExpression;

// One named number, as recipes, costs and rewards list them.
struct GameResAtom {
    std::string type;
    float value = 0;

    GameResAtom() = default;
    GameResAtom(std::string type, float value) : type(std::move(type)), value(value) {}
    static GameResAtom empty() { return {"empty", -1}; }

    // Holds nothing: it has the name "empty" or a value near zero.
    bool IsEmpty() const;
    bool IsNotEmpty() const { return !IsEmpty(); }
    std::string ToString() const;

    FIELDS(GameResAtom, type, value)
};

// A set of named numbers: the parameters of an item, a cost, a reward, the player's energy and tech points.
// Every set has the four fixed values hp, progress, money and durability, which are reached by these names
// like all others; what a set lacks reads as 0.
//
// C++ copies are exact. The game's own ways to copy, add and compare are uneven on purpose: each says what it
// does to small values and to the fraction of hp.
class GameRes {
public:
    GameRes() = default;
    GameRes(std::string_view stype, float value) { Set(stype, value); }

    // The value of this name, or the default when the set lacks it.
    float Get(std::string_view stype, float default_value = 0) const;
    // The same, cut towards zero.
    int GetInt(std::string_view stype) const;
    // Whether the set has the name; the fixed ones it always has.
    bool Has(std::string_view stype) const;

    // A name that is new goes to the end of the list.
    void Set(std::string_view type, float value);
    void Add(std::string_view stype, float value);
    void Sub(std::string_view stype, float value) { Add(stype, -value); }
    // An empty atom changes nothing.
    void Add(const GameResAtom& a);
    void Sub(const GameResAtom& a);
    // Scales a value and rounds it to a whole number; a value near zero stays.
    void Multiply(std::string_view stype, float value);

    float hp() const { return _hp; }
    float progress() const { return _progress; }
    float money() const { return _money; }
    float durability() const { return _durability; }
    void set_hp(float value) { _hp = value; }
    void set_progress(float value) { _progress = value; }
    void set_money(float value) { _money = value; }
    void set_durability(float value) { _durability = value; }

    // The named values in their order, without the fixed ones.
    std::span<const std::string> names() const { return _res_type; }
    std::span<const float> values() const { return _res_v; }

    // Back to no values at all, but a durability of 1.
    void Clear();
    // Drops the named values near zero.
    void RemoveZeroValues();
    // Drops all named values but these, and sets the fixed ones that are not among them to 0.
    void RemoveAllBut(std::span<const std::string> exceptions);

    // A copy without the values near zero and without the fraction of hp.
    GameRes Copy() const;
    // An exact copy that lists the named values from the last to the first.
    GameRes Clone() const;
    // The named values, zeros too, then hp without its fraction and the other fixed values that are not zero.
    std::vector<GameResAtom> ToAtomList() const;

    // Whether this set covers the other: it has at least as much of everything that the other lists.
    bool IsEnough(const GameRes& sub) const;
    bool IsEnough(std::string_view type, float value) const { return Get(type) >= value; }
    bool IsEnough(const GameResAtom& r) const { return Get(r.type) >= r.value; }
    // Whether all values are near zero. Drops the named ones that are.
    bool IsEmpty();

    // Merge name by name and drop named values near zero. A sum takes hp of `b` without its fraction.
    friend GameRes operator+(const GameRes& a, const GameRes& b);
    friend GameRes operator-(const GameRes& a, const GameRes& b);
    friend GameRes operator*(const GameRes& a, float k);
    friend GameRes operator/(const GameRes& a, float k) { return a * (1 / k); }

    // Equal sets differ by almost nothing. The others ask which set covers which: they are no order to sort
    // by, and of two equal sets each is both less and greater.
    friend bool operator==(const GameRes& a, const GameRes& b);
    friend bool operator<(const GameRes& a, const GameRes& b) { return b.IsEnough(a); }
    friend bool operator>(const GameRes& a, const GameRes& b) { return a.IsEnough(b); }
    friend bool operator<=(const GameRes& a, const GameRes& b) { return b.IsEnough(a) || (b - a).IsEmpty(); }
    friend bool operator>=(const GameRes& a, const GameRes& b) { return b <= a; }

    // ---- As text (game_res_texts.cpp) ----

    // The named values, for the log.
    std::string ToString() const;
    // The named values as a price: "(r)3 wood1.5". With colours it shows which of them the player has.
    struct Print {
        bool use_colors = false;
        engine::Color clr_normal{0, 0, 0, 0};
        engine::Color clr_not_enough{0, 0, 0, 0};
        bool force_parentheses = false;  // an icon in the place of each name
        bool float_format = false;       // with one decimal
        std::vector<std::string> skip;
    };
    std::string ToPrintableString(const Print& print) const;
    std::string ToPrintableString() const { return ToPrintableString(Print()); }
    // What it does to the player: "+(hp)5 -(en)2", with the whole parts of the other set added.
    std::string ToFormattedString(bool colorize_values = true, const GameRes* add_game_res = nullptr) const;
    // The same for things that do it more or less well: "+(hp)2 .. +(hp)5".
    static std::string ToFormattedString(std::span<const GameRes> reses, bool colorize_values = true);
    // The energy and health that an expression would give to the player. Nothing is changed by asking.
    static GameRes ParseSmartExpression(const SmartExpression& smart_expr);

    // In content: {"hp": 5, "wood": 2}.
    bool FromNumber(std::string_view name, float value) {
        Set(name, value);
        return true;
    }

    // Called when a stored set has been read.
    void OnAfterDeserialize();
    void OnSmartPostDeserialize() { OnAfterDeserialize(); }

private:
    // Enters all names into the index, or the one at this place.
    void Index();
    void Index(std::size_t place);
    // The place of a fixed value, or nullptr.
    const float* Fixed(std::string_view stype) const;
    // The place of a value, or nullptr when the set lacks the name.
    const float* Find(std::string_view stype) const;
    float* Find(std::string_view stype) { return const_cast<float*>(std::as_const(*this).Find(stype)); }
    // Calls `use` with the name and value of each atom of the list.
    template <class Use>
    void ForEachAtom(Use use) const;

    std::vector<std::string> _res_type;
    std::vector<float> _res_v;
    float _hp = 0;
    float _progress = 0;
    float _money = 0;
    float _durability = 0;

    // Where each name stands. The table is at least half empty, so a name is found at one of the first places
    // that its key leads to.
    struct Name {
        std::uint32_t key = 0;
        std::uint32_t number = 0;  // of the value, counted from 1; 0 for a free place
    };
    std::vector<Name> _index;

    FIELDS(GameRes, _res_type, _res_v, _hp, _progress, _money, _durability)
};
