/*
 * Passes requests for links, language and platform name on to SDL, and warms up the heap under
 * glibc.
 */
#include "engine/app/system.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <utility>
#include <vector>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/core/log.h"
#include "engine/core/per_run.h"

namespace engine {
namespace {

PerRun<std::function<bool(const std::string&)>> address_opener;

}  // namespace

void System::KeepSpareMemory() {
#ifdef __GLIBC__
    constexpr int SPARE = 8 << 20, PIECE = 64 << 10;
    static bool kept = false;
    if (std::exchange(kept, true)) return;
    // Up to 32 MiB of free memory at the top of the heap stay with the process.
    mallopt(M_TRIM_THRESHOLD, 4 * SPARE);
    // Blocks below 8 MiB come from the heap; mapped ones would go back to the system when freed.
    mallopt(M_MMAP_THRESHOLD, SPARE);
    // Writes 128 pieces of 64 KiB, so that their pages really exist; they are freed into the heap
    // on return.
    const std::vector<std::vector<char>> touched(SPARE / PIECE, std::vector<char>(PIECE, 1));
#endif
}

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
        // Copied, since the list is freed below. Its first entry is the most preferred; without
        // one, "en" stays.
        language = locales->language;
        if (locales->country) language = language + "_" + locales->country;
    }
    SDL_free(locales);
    return language;
}

std::string System::device() { return SDL_GetPlatform(); }

}  // namespace engine
