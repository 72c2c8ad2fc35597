#pragma once

#include <string>

namespace engine {

// What the game asks of the machine that it runs on.
class System {
public:
    // Shows a web page or begins a mail (http, https, mailto) with the program that the player uses for it.
    // Answers whether that worked; other kinds of addresses are refused.
    static bool OpenAddress(const std::string& address);

    // The language of the system, such as "en" or "pt_BR".
    static std::string language();
    // What this program is called among those of the machine.
    static std::string identifier() { return "org.tombrel.game"; }
    // The name of the machine's system, for the log.
    static std::string device();
};

}  // namespace engine
