// What is declared and not built yet.
// clang-format off
#include "screens/live_streaming_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto LiveStreamingGUI::Open() -> void { PENDING("LiveStreamingGUI::Open"); }
auto LiveStreamingGUI::OnClosePressed() -> void { PENDING("LiveStreamingGUI::OnClosePressed"); }
auto LiveStreamingGUI::OnPressedBack() -> bool { PENDING("LiveStreamingGUI::OnPressedBack"); return {}; }
