// What is declared and not built yet.
// clang-format off
#include "game/save_slots_menu_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "game/save_slot_data.h"
#include "game/save_slots_menu_gui.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Only the menu is registered here. The TYPE line of SaveSlotGUI stands in
// save_slots_menu_gui.cpp, so neither type is named twice.
TYPE(SaveSlotsMenuGUI);
// Each body hands PENDING its own qualified name, so the text has to change along with the method
// when one is renamed.
auto SaveSlotGUI::InitPrefab(SaveSlotsMenuGUI& menu) -> void { PENDING("SaveSlotGUI::InitPrefab"); }
auto SaveSlotGUI::Show(const Shared<SaveSlotData>& save) -> void { PENDING("SaveSlotGUI::Show"); }
auto SaveSlotGUI::OnMouseOvered() -> void { PENDING("SaveSlotGUI::OnMouseOvered"); }
auto SaveSlotGUI::OnMouseOut() -> void { PENDING("SaveSlotGUI::OnMouseOut"); }
auto SaveSlotGUI::OnOver() -> void { PENDING("SaveSlotGUI::OnOver"); }
auto SaveSlotGUI::OnOut() -> void { PENDING("SaveSlotGUI::OnOut"); }
auto SaveSlotGUI::OnSlotSelect() -> void { PENDING("SaveSlotGUI::OnSlotSelect"); }
auto SaveSlotGUI::OnDeletePressed() -> void { PENDING("SaveSlotGUI::OnDeletePressed"); }
auto SaveSlotsMenuGUI::Init() -> void { PENDING("SaveSlotsMenuGUI::Init"); }
auto SaveSlotsMenuGUI::Open() -> void { PENDING("SaveSlotsMenuGUI::Open"); }
auto SaveSlotsMenuGUI::Hide(bool play_sound ) -> void { PENDING("SaveSlotsMenuGUI::Hide"); }
auto SaveSlotsMenuGUI::HideWithMainMenu() -> void { PENDING("SaveSlotsMenuGUI::HideWithMainMenu"); }
auto SaveSlotsMenuGUI::OnClosePressed() -> void { PENDING("SaveSlotsMenuGUI::OnClosePressed"); }
// A bool method needs a result on the path after PENDING. The empty braces make it false, and the
// same holds for the two methods below.
auto SaveSlotsMenuGUI::OnPressedSelect() -> bool { PENDING("SaveSlotsMenuGUI::OnPressedSelect"); return {}; }
auto SaveSlotsMenuGUI::OnPressedBack() -> bool { PENDING("SaveSlotsMenuGUI::OnPressedBack"); return {}; }
auto SaveSlotsMenuGUI::OnPressedOption2() -> bool { PENDING("SaveSlotsMenuGUI::OnPressedOption2"); return {}; }
auto SaveSlotsMenuGUI::OnSlotsLoaded(const Slots& slots) -> void { PENDING("SaveSlotsMenuGUI::OnSlotsLoaded"); }
// The slots come by value, so the body may sort or trim its own list without touching the
// caller's. OnSlotsLoaded gets a const reference and has no such freedom.
auto SaveSlotsMenuGUI::RedrawSlots(Slots slot_datas, bool focus_on_first) -> void { PENDING("SaveSlotsMenuGUI::RedrawSlots"); }
auto SaveSlotsMenuGUI::Clear() -> void { PENDING("SaveSlotsMenuGUI::Clear"); }
auto SaveSlotsMenuGUI::OnSlotGamepadOvered(const Shared<SaveSlotData>& slot_data) -> void { PENDING("SaveSlotsMenuGUI::OnSlotGamepadOvered"); }
// The slot is passed as a Shared by value, so this call holds a share of its own for as long as it
// runs.
auto SaveSlotsMenuGUI::OnSelectSlotPressed(Shared<SaveSlotData> slot) -> void { PENDING("SaveSlotsMenuGUI::OnSelectSlotPressed"); }
auto SaveSlotsMenuGUI::OnDeleteSlotPressed(Shared<SaveSlotData> slot) -> void { PENDING("SaveSlotsMenuGUI::OnDeleteSlotPressed"); }
// Here the slot is only a reference while the callback is a value. Whatever outlasts the call may
// keep the callback, but must not count on the reference.
auto SaveSlotsMenuGUI::OnDeleteSlot(const SaveSlotData& slot, Callback<> on_deleted) -> void { PENDING("SaveSlotsMenuGUI::OnDeleteSlot"); }
auto SaveSlotsMenuGUI::LateUpdate() -> void { PENDING("SaveSlotsMenuGUI::LateUpdate"); }
auto SaveSlotsMenuGUI::OnNewGame(Callback<> on_loaded) -> void { PENDING("SaveSlotsMenuGUI::OnNewGame"); }
// Slot and callback are both values, so both can be moved into work that goes on after the return.
auto SaveSlotsMenuGUI::OnLoadSlot(Shared<SaveSlotData> slot, Callback<> on_loaded) -> void { PENDING("SaveSlotsMenuGUI::OnLoadSlot"); }
auto SaveSlotsMenuGUI::StartPlayingGame() -> void { PENDING("SaveSlotsMenuGUI::StartPlayingGame"); }
auto SaveSlotsMenuGUI::StopPlayingGame() -> void { PENDING("SaveSlotsMenuGUI::StopPlayingGame"); }
auto SaveSlotsMenuGUI::PrepareScene() -> void { PENDING("SaveSlotsMenuGUI::PrepareScene"); }
