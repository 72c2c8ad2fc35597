#pragma once

#include <string>

// The numbers in a text as the player's language writes them: "0.5" and "10%" become "0,5" and "10 %" in
// German. What KwL::L puts into a text has gone through this.
std::string LocalNumbers(std::string text);
