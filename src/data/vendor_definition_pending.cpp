// What is declared and not built yet.
// clang-format off
#include "data/vendor_definition.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto VendorDefinition::AddCountModificator(const CountModificator& count_modificator) -> void { PENDING("VendorDefinition::AddCountModificator"); }
auto VendorDefinition::SortCountModificators() -> void { PENDING("VendorDefinition::SortCountModificators"); }
