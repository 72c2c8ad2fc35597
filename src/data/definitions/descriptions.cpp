/*
 * Finds a description under the id plus "_d"; a key that comes back unchanged means there is none.
 */
#include "data/definitions/descriptions.h"

#include "foundation/text/kwl.h"

std::string DescriptionOf(const std::string& id) {
    const std::string key = id + "_d";
    std::string text = KwL::L(key);
    return text == key ? "" : text;
}
