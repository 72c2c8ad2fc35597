#include "engine/core/throw_place.h"

#include <dlfcn.h>
#include <execinfo.h>

#include <array>
#include <string_view>

#include "engine/core/text.h"

namespace {

thread_local std::array<void*, 16> frames;
thread_local int frame_count = 0;

// "Door::Open" of "void Door::Open<int>(int) const"; empty for what tells nothing of the place.
std::string FunctionAt(const void* address) {
    Dl_info info;
    if (!dladdr(address, &info) || !info.dli_sname) return "";
    std::string name = engine::ReadableName(info.dli_sname);
    name.resize(std::min(name.size(), name.find_first_of("(<[")));
    name.erase(0, name.rfind(' ') + 1);
    for (const std::string_view start : {"std::", "_", "engine::Ref", "engine::Shared", "engine::Function"}) {
        if (name.starts_with(start)) return "";
    }
    return name;
}

}  // namespace

// Every `throw` comes through the function of this name, those of the standard library too. Where an
// exception is caught the stack is unwound already, so it is noted here.
[[noreturn]] void NoteAndThrow(void* exception, void* type, void (*destroy)(void*)) __asm__("__cxa_throw");
void NoteAndThrow(void* exception, void* type, void (*destroy)(void*)) {
    static const auto next = reinterpret_cast<decltype(&NoteAndThrow)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    frame_count = backtrace(frames.data(), static_cast<int>(frames.size()));
    next(exception, type, destroy);
    __builtin_unreachable();
}

std::string engine::LastThrowPlace() {
    std::string place;
    for (int i = 0, named = 0; i < frame_count && named < 3; ++i) {
        // An address is the one to return to, which after a throw may lie in the next function.
        const std::string name = FunctionAt(static_cast<const char*>(frames[i]) - 1);
        if (!name.empty()) place += Join(named++ ? " < " : "", name);
    }
    return place;
}
