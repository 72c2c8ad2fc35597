#pragma once

#include <string>

// The trade between the player and a vendor.
class Trading {
public:
    // An amount of money, counted in silver, as icons with numbers: "(gld)12 (slv)34 (brz)56".
    static std::string FormatMoney(float value, bool print_zero, bool use_spaces);
};
