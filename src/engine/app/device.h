#pragma once

#include <string>

namespace engine {

// What the device says about itself, and what it does for the game.
class Device {
public:
    // The player's language, as "de" or "de_DE"; empty when the device doesn't tell.
    static std::string language();

    // Opens a web or mail address in the program that the player uses for such. False when there is none.
    static bool OpenLink(const std::string& address);
};

}  // namespace engine
