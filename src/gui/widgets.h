#pragma once

// The parts that windows are made of, whole, for the .cpp files of windows.

#include "engine/gui/button.h"
#include "engine/gui/event_trigger.h"
#include "engine/gui/gui_collider.h"
#include "engine/gui/layout_group.h"
#include "engine/gui/panel.h"
#include "engine/gui/progress_bar.h"
#include "engine/gui/scroll_view.h"
#include "engine/gui/sprite_widget.h"
#include "engine/gui/text/label.h"
#include "foundation/extention_tools.h"
#include "gui/widgets_fwd.h"

// Calls a copy of a callback, so that the call may replace the original.
template <class... Args>
void CallCopy(Callback<Args...> callback, std::type_identity_t<Args>... args) {
    callback(args...);
}
