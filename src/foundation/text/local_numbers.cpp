/*
 * Swaps the points and percent signs of numbers for the language's own texts.
 */
#include "foundation/text/local_numbers.h"

#include "foundation/text/kwl.h"

std::string LocalNumbers(std::string text) {
    const auto digit = [&](std::size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
    // Backwards, so that a longer replacement doesn't shift the places still to come.
    for (std::size_t at = text.size(); at-- > 1;) {
        const bool decimal = text[at] == '.' && digit(at + 1), percent = text[at] == '%' && !digit(at + 1);
        if ((decimal || percent) && digit(at - 1)) text.replace(at, 1, KwL::L(decimal ? "." : "%"));
    }
    return text;
}
