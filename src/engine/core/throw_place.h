#pragma once

#include <string>

namespace engine {

// The functions in which this thread's last exception was thrown, innermost first: "Door::Open <
// Door::Update". The standard library and the engine's checked pointers are left out.
std::string LastThrowPlace();

}  // namespace engine
