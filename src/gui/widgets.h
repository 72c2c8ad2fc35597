#pragma once

// The parts that windows are made of, whole, and the ways to fill them: for the .cpp files of windows.

#include <string>
#include <vector>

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

// ---- Filling parts. One that the layout has left out is passed over. ----

void SetText(const Ref<engine::Label>& label, std::string text);
// The widget takes the size of the picture's pixels. Without a picture, or a name, it shows nothing.
void SetPicture(const Ref<engine::SpriteWidget>& widget, const Shared<engine::Sprite>& sprite);
void SetPicture(const Ref<engine::SpriteWidget>& widget, const std::string& name);
// Shows at once whether a button can be pressed.
void SetUsable(const Ref<engine::Button>& button, bool usable);

// ---- Finding parts, whether they are switched on or not ----

template <class T>
std::vector<Ref<T>> AllBelow(const engine::SceneObject& object) {
    const auto found = object.GetComponentsInChildren<T>(engine::Among::All);
    return {found.begin(), found.end()};
}

// Those that were made from a template and lie beside it.
template <class T>
std::vector<Ref<T>> CopiesOf(const Ref<T>& original) {
    if (!original) return {};
    std::vector<Ref<T>> copies = AllBelow<T>(*original->object().parent());
    std::erase(copies, original);
    return copies;
}

// Calls a copy of a callback, so that the call may replace the original.
template <class... Args>
void CallCopy(Callback<Args...> callback, std::type_identity_t<Args>... args) {
    callback(args...);
}
