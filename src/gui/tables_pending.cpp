// What is declared and not built yet.
// clang-format off
#include "gui/tables.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto SimpleUITable::Reposition() -> void { PENDING("SimpleUITable::Reposition"); }
// The braces make an empty Ref, so a caller has to test the result before using it.
auto SimpleUITable::widget() const -> Ref<engine::Widget> { PENDING("SimpleUITable::widget"); return {}; }
// False from the braces means that no table was found, which UITableOrGrid::Reposition in
// tables.cpp logs as an error.
auto RepositionTableOn(engine::SceneObject& object) -> bool { PENDING("RepositionTableOn"); return {}; }
auto DestroyRow(engine::SceneObject& row) -> void { PENDING("DestroyRow"); }
auto UITableOrGrid::Reposition() -> void { PENDING("UITableOrGrid::Reposition"); }
// Only the form that takes scene objects is here. The template for one kind of component has its
// body in the header, where its users need to see it.
auto UITableOrGrid::DestroyChildren(const std::vector<Ref<engine::SceneObject>>& exceptions ) -> void { PENDING("UITableOrGrid::DestroyChildren"); }
auto PerfectTableItem::Update() -> void { PENDING("PerfectTableItem::Update"); }
auto PanelAutoScroll::Init(const Ref<engine::ScrollView>& scroll_view ) -> void { PENDING("PanelAutoScroll::Init"); }
auto PanelAutoScroll::avaible() -> bool { PENDING("PanelAutoScroll::avaible"); return {}; }
auto PanelAutoScroll::Perform(bool with_animation ) -> void { PENDING("PanelAutoScroll::Perform"); }
auto ScrollWithKeyboard::scroll_view() const -> Ref<engine::ScrollView> { PENDING("ScrollWithKeyboard::scroll_view"); return {}; }
