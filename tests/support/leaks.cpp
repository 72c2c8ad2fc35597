// Graphics drivers keep memory to the end. Where a test has drawn, leaks are not looked for.

#include <dlfcn.h>

extern "C" int __lsan_is_turned_off() { return dlopen("libEGL.so.1", RTLD_LAZY | RTLD_NOLOAD) != nullptr; }
