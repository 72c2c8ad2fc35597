// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/tooltip.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto TooltipBubbleGUI::Show(const BubbleWidgetDataContainer& data, bool for_gamepad, const Ref<engine::GuiCollider>& tooltip_collider) -> Ref<TooltipBubbleGUI> { PENDING("TooltipBubbleGUI::Show"); return {}; }
auto TooltipBubbleGUI::ChangeAvaibility(bool available) -> void { PENDING("TooltipBubbleGUI::ChangeAvaibility"); }
auto TooltipBubbleGUI::DestroyBubble() -> void { PENDING("TooltipBubbleGUI::DestroyBubble"); }
auto Tooltip::Init() -> void { PENDING("Tooltip::Init"); }
// The default style is named in the header alone, since a definition cannot repeat it.
auto Tooltip::SetText(const std::string& text, UITextStyles::TextStyle style ) -> void { PENDING("Tooltip::SetText"); }
auto Tooltip::SetData(BubbleWidgetDataContainer::Entries tooltip_datas) -> void { PENDING("Tooltip::SetData"); }
auto Tooltip::AddData(Shared<BubbleWidgetData> tooltip_data) -> void { PENDING("Tooltip::AddData"); }
// Empty braces make a bool false, so the return counts a list as resting.
auto Tooltip::IsScrolling() const -> bool { PENDING("Tooltip::IsScrolling"); return {}; }
// False reads as fully visible, the same answer that a part outside of a list gets.
auto Tooltip::IsClippedByScrollView() const -> bool { PENDING("Tooltip::IsClippedByScrollView"); return {}; }
auto Tooltip::Show(bool for_gamepad) -> void { PENDING("Tooltip::Show"); }
auto Tooltip::Hide() -> void { PENDING("Tooltip::Hide"); }
auto Tooltip::OnEnable() -> void { PENDING("Tooltip::OnEnable"); }
auto Tooltip::OnDisable() -> void { PENDING("Tooltip::OnDisable"); }
// An empty Ref is the ordinary answer for a place without a tooltip, so callers have to test it
// before use.
auto TooltipsManager::FindOveredTooltip(const engine::Pointer::Touch& touch) -> Ref<Tooltip> { PENDING("TooltipsManager::FindOveredTooltip"); return {}; }
auto TooltipsManager::OnWidgetClickHandler(engine::SceneObject* clicked) -> void { PENDING("TooltipsManager::OnWidgetClickHandler"); }
auto TooltipsManager::HideCurrentTooltip() -> void { PENDING("TooltipsManager::HideCurrentTooltip"); }
auto TooltipsManager::Awake() -> void { PENDING("TooltipsManager::Awake"); }
