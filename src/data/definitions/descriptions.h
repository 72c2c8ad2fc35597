#pragma once

#include <string>

// What is told about a thing of this id, in the player's language; empty when nothing is.
std::string DescriptionOf(const std::string& id);
