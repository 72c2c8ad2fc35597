// What is declared and not built yet.
// clang-format off
#include "screens/crafting/craft_queue_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "screens/crafting/craft_queue_gui.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These bodies only call PENDING with the method's name, and those with a result then return an
// empty value. The signatures are the same as in craft_queue_gui.cpp, and a program may hold only
// one definition of each, so a method must not be linked from both.
auto CraftQueueItemGUI::Draw(CraftQueueGUI& strip, const Shared<CraftQueueItem>& ci, bool is_current) -> void { PENDING("CraftQueueItemGUI::Draw"); }
auto CraftQueueItemGUI::Redraw() -> void { PENDING("CraftQueueItemGUI::Redraw"); }
auto CraftQueueItemGUI::OnDecreasePressed() -> void { PENDING("CraftQueueItemGUI::OnDecreasePressed"); }
auto CraftQueueItemGUI::OnIncreasePressed() -> void { PENDING("CraftQueueItemGUI::OnIncreasePressed"); }
auto CraftQueueItemGUI::OnInfinityButtonPressed() -> void { PENDING("CraftQueueItemGUI::OnInfinityButtonPressed"); }
auto CraftQueueItemGUI::OnDeletePressed() -> void { PENDING("CraftQueueItemGUI::OnDeletePressed"); }
auto CraftQueueItemGUI::OnPressed() -> void { PENDING("CraftQueueItemGUI::OnPressed"); }
auto CraftQueueItemGUI::ForceRemoveSelectionFrame() -> void { PENDING("CraftQueueItemGUI::ForceRemoveSelectionFrame"); }
auto CraftQueueItemGUI::Update() -> void { PENDING("CraftQueueItemGUI::Update"); }
auto CraftQueueGUI::Init(CraftGUI& craft_gui) -> void { PENDING("CraftQueueGUI::Init"); }
auto CraftQueueGUI::Draw(const Ref<CraftComponent>& craft_component) -> void { PENDING("CraftQueueGUI::Draw"); }
// The empty value is false, which the press handlers read as a station that has not moved on.
auto CraftQueueGUI::CatchUp() -> bool { PENDING("CraftQueueGUI::CatchUp"); return {}; }
auto CraftQueueGUI::SetEmptyState(bool is_empty) -> void { PENDING("CraftQueueGUI::SetEmptyState"); }
auto CraftQueueGUI::OnDeleteItemPressed(const Shared<CraftQueueItem>& ci, bool is_current_craft) -> void { PENDING("CraftQueueGUI::OnDeleteItemPressed"); }
auto CraftQueueGUI::AddANewItemForCurrent(const Shared<CraftQueueItem>& ci) -> void { PENDING("CraftQueueGUI::AddANewItemForCurrent"); }
// With the return type after the name, State is looked up inside the class and needs no
// CraftQueueGUI:: before it. The empty state equals what Look gives without a craft component.
auto CraftQueueGUI::Look() const -> State { PENDING("CraftQueueGUI::Look"); return {}; }
auto CraftQueueGUI::Rebuild() -> void { PENDING("CraftQueueGUI::Rebuild"); }
