// What is declared and not built yet.
// clang-format off
#include "gui/menus.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "gui/menus.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The body hands PENDING its own qualified name as a plain string, which the compiler doesn't
// check against the function. A rename in the header has to be followed both in the definition and
// in the string, here and in the lines below.
auto BaseMenuGUI::Init() -> void { PENDING("BaseMenuGUI::Init"); }
auto BaseMenuGUI::Open() -> void { PENDING("BaseMenuGUI::Open"); }
// The default of play_sound stands in the class, and C++ allows it to be given only once there, so
// the definition names the parameter without it.
auto BaseMenuGUI::Hide(bool play_sound ) -> void { PENDING("BaseMenuGUI::Hide"); }
auto BaseMenuGUI::OnAboveWindowClosed() -> void { PENDING("BaseMenuGUI::OnAboveWindowClosed"); }
auto BaseMenuGUI::UpdatTip(bool select_active) -> void { PENDING("BaseMenuGUI::UpdatTip"); }
auto BaseMenuGUI::SetControllsActive(bool active) -> void { PENDING("BaseMenuGUI::SetControllsActive"); }
auto BaseMenuGUI::Reposition() -> void { PENDING("BaseMenuGUI::Reposition"); }
auto MenuItemGUI::Init(BaseMenuGUI& menu) -> void { PENDING("MenuItemGUI::Init"); }
auto MenuItemGUI::Show() -> void { PENDING("MenuItemGUI::Show"); }
auto MenuItemGUI::SetupSlider(int value, int min, int max, Callback<int> on_value_changed, int game_key_step, int number_of_steps) -> void { PENDING("MenuItemGUI::SetupSlider"); }
// The callback takes the label by reference, so that it can write into the label itself. The
// default of call_onchanged_on_init stays in the class.
auto MenuItemGUI::SetupOptions(int current_option_index, int max_option_index, const std::string& current_option_name, Callback<int, engine::Label&> on_changed, bool call_onchanged_on_init ) -> void { PENDING("MenuItemGUI::SetupOptions"); }
auto MenuItemGUI::OnMousePressed() -> void { PENDING("MenuItemGUI::OnMousePressed"); }
auto MenuItemGUI::OnMouseOvered() -> void { PENDING("MenuItemGUI::OnMouseOvered"); }
auto MenuItemGUI::OnMouseOuted() -> void { PENDING("MenuItemGUI::OnMouseOuted"); }
auto MenuItemGUI::OnMenuItemSelect() -> void { PENDING("MenuItemGUI::OnMenuItemSelect"); }
auto MenuItemGUI::OnOver() -> void { PENDING("MenuItemGUI::OnOver"); }
auto MenuItemGUI::OnOut(bool animate) -> void { PENDING("MenuItemGUI::OnOut"); }
auto MenuItemGUI::EnableKeys(bool enabled) -> void { PENDING("MenuItemGUI::EnableKeys"); }
auto GameTabItemGUI::Init() -> void { PENDING("GameTabItemGUI::Init"); }
// A function with a result has to return something if control gets past PENDING; the braces make
// an empty Ref. The const belongs to the signature and has to agree with the class.
auto GameTabItemGUI::DefineBaseGUI() const -> Ref<BaseGameGUI> { PENDING("GameTabItemGUI::DefineBaseGUI"); return {}; }
auto GameTabItemGUI::Select() -> void { PENDING("GameTabItemGUI::Select"); }
auto GameTabItemGUI::Unselect() -> void { PENDING("GameTabItemGUI::Unselect"); }
auto GameTabItemGUI::OnPressed() -> void { PENDING("GameTabItemGUI::OnPressed"); }
auto GameTabItemGUI::SetSelected(bool selected) -> void { PENDING("GameTabItemGUI::SetSelected"); }
