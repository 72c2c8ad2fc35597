#include "data/trading.h"

#include <cmath>

#include "engine/core/numbers.h"
#include "engine/core/text.h"

std::string Trading::FormatMoney(float value, bool print_zero, bool use_spaces) {
    const double bronze = engine::RoundEven(std::abs(double{value}) * 100);
    std::string text;
    const auto add = [&](const char* icon, double amount) {
        if (amount < 1) return;
        if (!text.empty() && use_spaces) text += ' ';
        text += icon + engine::FormatNumber(amount, "0");
    };
    add("(gld)", std::floor(bronze / 10000));
    add("(slv)", std::floor(std::fmod(bronze, 10000) / 100));
    add("(brz)", std::fmod(bronze, 100));
    if (value < 0) text.insert(0, "-");
    return text.empty() && print_zero ? "(brz)0" : text;
}
