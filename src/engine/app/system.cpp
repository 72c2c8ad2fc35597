#include "engine/app/system.h"

#include <SDL2/SDL.h>

#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/per_game.h"

namespace engine {
namespace {

PerGame<std::function<bool(const std::string&)>> address_opener;

}  // namespace

bool System::OpenAddress(const std::string& address) {
    const bool known =
        std::ranges::any_of(std::initializer_list<const char*>{"http://", "https://", "mailto:"},
                            [&](const char* start) { return address.starts_with(start); });
    if (!known) {
        LogError("this is no address to open: ", address);
        return false;
    }
    return *address_opener ? (*address_opener)(address) : SDL_OpenURL(address.c_str()) == 0;
}

void System::SetAddressOpener(std::function<bool(const std::string&)> opener) {
    address_opener = std::move(opener);
}

std::string System::language() {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    std::string language = "en";
    if (locales && locales->language) {
        language = locales->language;
        if (locales->country) language = language + "_" + locales->country;
    }
    SDL_free(locales);
    return language;
}

std::string System::device() { return SDL_GetPlatform(); }

}  // namespace engine
