// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/context_menu_bubble.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// All three overloads report the same name, so the message does not tell which was called. If
// PENDING returns, the caller gets an empty Ref, just as for a menu without data, and has to test
// it before use.
auto ContextMenuBubbleGUI::Show(const std::vector<std::string>& options, const std::vector<Callback<>>& opt_delegates, Callback<> on_hide ) -> Ref<ContextMenuBubbleGUI> { PENDING("ContextMenuBubbleGUI::Show"); return {}; }
auto ContextMenuBubbleGUI::Show(const Shared<BubbleWidgetDataOptions>& options_data, Callback<> on_hide ) -> Ref<ContextMenuBubbleGUI> { PENDING("ContextMenuBubbleGUI::Show"); return {}; }
auto ContextMenuBubbleGUI::Show(const BubbleWidgetDataContainer& data, Callback<> on_hide ) -> Ref<ContextMenuBubbleGUI> { PENDING("ContextMenuBubbleGUI::Show"); return {}; }
// The empty braces make false here, so the answer is that no menu is open.
auto ContextMenuBubbleGUI::IsOpen() -> bool { PENDING("ContextMenuBubbleGUI::IsOpen"); return {}; }
auto ContextMenuBubbleGUI::OnHide() -> void { PENDING("ContextMenuBubbleGUI::OnHide"); }
auto ContextMenuBubbleGUI::OnBackClicked() -> void { PENDING("ContextMenuBubbleGUI::OnBackClicked"); }
auto ContextMenuBubbleGUI::Update() -> void { PENDING("ContextMenuBubbleGUI::Update"); }
// Keeps neither data nor on_hide, so the caller's callback is not stored by this body.
auto ContextMenuBubbleGUI::Open(const BubbleWidgetDataContainer& data, Callback<> on_hide) -> void { PENDING("ContextMenuBubbleGUI::Open"); }
