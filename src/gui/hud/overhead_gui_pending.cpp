// What is declared and not built yet.
// clang-format off
#include "gui/hud/overhead_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto OverheadGUI::LinkToObj(WorldGameObject& obj) -> void { PENDING("OverheadGUI::LinkToObj"); }
auto OverheadGUI::IsNotNeededAnymore() const -> bool { PENDING("OverheadGUI::IsNotNeededAnymore"); return {}; }
auto OverheadGUI::UpdateForLinkedObj() -> void { PENDING("OverheadGUI::UpdateForLinkedObj"); }
auto OverheadGUI::CustomUpdate() -> void { PENDING("OverheadGUI::CustomUpdate"); }
auto OverheadGUI::Draw(float share, const WorldGameObject& over) -> void { PENDING("OverheadGUI::Draw"); }
auto EnemiesHPBarsManager::AddIfNeeded(const Ref<WorldGameObject>& obj) -> void { PENDING("EnemiesHPBarsManager::AddIfNeeded"); }
auto EnemiesHPBarsManager::Awake() -> void { PENDING("EnemiesHPBarsManager::Awake"); }
auto EnemiesHPBarsManager::LateUpdate() -> void { PENDING("EnemiesHPBarsManager::LateUpdate"); }
