/*
 * Asks SDL for the player's preferred language and for opening links.
 */
#include "engine/app/device.h"

#include <SDL2/SDL.h>

#include <memory>

#include "engine/core/text.h"

namespace engine {

std::string Device::language() {
    // SDL allocates the list, so the pointer frees it with SDL_free on each way out.
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language) return {};
    return locales->country ? Join(locales->language, "_", locales->country) : locales->language;
}

bool Device::OpenLink(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

}  // namespace engine
