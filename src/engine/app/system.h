#pragma once

#include <functional>
#include <string>

namespace engine {

// What the game asks of the machine that it runs on.
class System {
public:
    // Shows a web page or begins a mail (http, https, mailto) with the program that the player uses for it.
    // Answers whether that worked; other kinds of addresses are refused.
    static bool OpenAddress(const std::string& address);
    // Until the game ends, addresses go to this function and not to the system.
    static void SetAddressOpener(std::function<bool(const std::string&)> opener);

    // The language of the system, such as "en" or "pt_BR".
    static std::string language();
    // What this program is called among those of the machine.
    static std::string identifier() { return "org.tombrel.game"; }
    // The name of the machine's system, for the log.
    static std::string device();
    static bool is_phone() { return device() == "Android" || device() == "iOS"; }

    // Gets some megabytes from the system ahead of need, and holds on to them. Memory that is touched for the
    // first time is slow enough to make a frame late in which a large window opens. Only the first call
    // counts.
    static void KeepSpareMemory();
};

}  // namespace engine
