// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/widgets_bubble.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Empty braces make a zero vector; a row of that size adds nothing to the height or width of a
// plate.
auto BubbleWidgetBase::GetSize() -> glm::vec2 { PENDING("BubbleWidgetBase::GetSize"); return {}; }
// The result is a reference, which needs a living object to refer to, so empty braces cannot serve
// as they do for values. The throw ends the function without a return.
auto BubbleWidgetBase::ui_widget() const -> engine::Widget& { PENDING("BubbleWidgetBase::ui_widget"); throw std::logic_error("not built yet"); }
auto WidgetsBubbleGUI::Init() -> void { PENDING("WidgetsBubbleGUI::Init"); }
auto WidgetsBubbleGUI::InitWidgetsContainer() -> void { PENDING("WidgetsBubbleGUI::InitWidgetsContainer"); }
// The default of force_redraw stands in the header alone, as a definition cannot repeat it.
auto WidgetsBubbleGUI::Show(const BubbleWidgetDataContainer& container, bool force_redraw ) -> void { PENDING("WidgetsBubbleGUI::Show"); }
auto WidgetsBubbleGUI::Redraw() -> void { PENDING("WidgetsBubbleGUI::Redraw"); }
auto WidgetsBubbleGUI::Clear() -> void { PENDING("WidgetsBubbleGUI::Clear"); }
// Throws for the same reason as ui_widget: there is no container here that the reference could
// name.
auto WidgetsBubbleGUI::data() -> BubbleWidgetDataContainer& { PENDING("WidgetsBubbleGUI::data"); throw std::logic_error("not built yet"); }
auto WidgetsBubbleGUI::UpdateSizeAndWidgetsPositions() -> void { PENDING("WidgetsBubbleGUI::UpdateSizeAndWidgetsPositions"); }
auto WidgetsBubbleGUI::Reposition() -> void { PENDING("WidgetsBubbleGUI::Reposition"); }
auto WidgetsBubbleGUI::MakeBottomAligned() -> void { PENDING("WidgetsBubbleGUI::MakeBottomAligned"); }
auto WidgetsBubbleGUI::LinkColliderForGamepad(bool for_gamepad, const Ref<engine::GuiCollider>& collider) -> void { PENDING("WidgetsBubbleGUI::LinkColliderForGamepad"); }
auto WidgetsBubbleGUI::LinkTransform(const Ref<engine::SceneObject>& target) -> void { PENDING("WidgetsBubbleGUI::LinkTransform"); }
// An empty Ref makes HasWidgetOfType answer false.
auto WidgetsBubbleGUI::GetWidget(std::type_index entry_class) const -> Ref<BubbleWidgetBase> { PENDING("WidgetsBubbleGUI::GetWidget"); return {}; }
auto WidgetsBubbleGUI::Update() -> void { PENDING("WidgetsBubbleGUI::Update"); }
auto WidgetsBubbleGUI::LateUpdate() -> void { PENDING("WidgetsBubbleGUI::LateUpdate"); }
auto WidgetsBubbleGUI::AlignStack() -> void { PENDING("WidgetsBubbleGUI::AlignStack"); }
auto WidgetsBubbleGUI::SetStackAlignment(SimpleUITable::Alignment alignment) -> void { PENDING("WidgetsBubbleGUI::SetStackAlignment"); }
auto WidgetsBubbleGUI::UpdateWidgets() -> void { PENDING("WidgetsBubbleGUI::UpdateWidgets"); }
// False means that the rows do not fit the entries, which is the answer that asks for a rebuild,
// not for drawing into rows that may not exist.
auto WidgetsBubbleGUI::KeepsShape() -> bool { PENDING("WidgetsBubbleGUI::KeepsShape"); return {}; }
auto WidgetsBubbleGUI::Refresh() -> void { PENDING("WidgetsBubbleGUI::Refresh"); }
auto WidgetsBubbleGUI::Rebuild() -> void { PENDING("WidgetsBubbleGUI::Rebuild"); }
auto WidgetsBubbleGUI::UpdateSize() -> void { PENDING("WidgetsBubbleGUI::UpdateSize"); }
auto WidgetsBubbleGUI::Follow() -> void { PENDING("WidgetsBubbleGUI::Follow"); }
