// What is declared and not built yet.
// clang-format off
#include "gui/dialog_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "gui/dialog_gui.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The bodies here do nothing but pass their own qualified name to PENDING. The name is a plain
// string, so a renamed method needs its string changed by hand.
auto DialogGUI::Init() -> void { PENDING("DialogGUI::Init"); }
auto DialogGUI::OpenOK(const std::string& text, Callback<> on_hide ) -> void { PENDING("DialogGUI::OpenOK"); }
auto DialogGUI::OpenYesNo(const std::string& text, Callback<> delegate_1, Callback<> delegate_2 , Callback<> on_hide ) -> void { PENDING("DialogGUI::OpenYesNo"); }
// Default arguments stand in the class declaration alone; C++ does not allow them to be given a
// second time here.
auto DialogGUI::Open(const std::string& text, const std::string& option_1, Callback<> delegate_1, const std::string& option_2 , Callback<> delegate_2 , Callback<> on_hide , GameKey key_1 , GameKey key_2 ) -> void { PENDING("DialogGUI::Open"); }
auto DialogGUI::OpenDialog(const std::string& text, const std::string& option_1, Callback<> delegate_1, const std::string& option_2 , Callback<> delegate_2 , Callback<> on_hide , GameKey key_1 , GameKey key_2 , const std::string& text2 , const ItemPtr& item ) -> void { PENDING("DialogGUI::OpenDialog"); }
auto DialogGUI::DrawItem(const ItemPtr& item) -> void { PENDING("DialogGUI::DrawItem"); }
// The empty Callback is there for the return type and carries neither on_hide nor delegate.
auto DialogGUI::Answer(Callback<> on_hide, Callback<> delegate, bool only_while_shown) -> Callback<> { PENDING("DialogGUI::Answer"); return {}; }
// Init, SetEnabled and others exist in more than one of these classes, so the class name in the
// string is what tells them apart.
auto DialogButtonsGUI::Init() -> void { PENDING("DialogButtonsGUI::Init"); }
auto DialogButtonsGUI::Set(const std::string& text_1, Callback<> delegate_1, const std::string& text_2 , Callback<> delegate_2 , const std::string& text_3 , Callback<> delegate_3 , GameKey key_1 , GameKey key_2 ) -> void { PENDING("DialogButtonsGUI::Set"); }
auto DialogButtonsGUI::SetEnabled(bool enable_1, bool enable_2 , bool enable_3 ) -> void { PENDING("DialogButtonsGUI::SetEnabled"); }
auto DialogButtonsGUI::OnBtnClicked(const DialogButtonGUI& btn) -> void { PENDING("DialogButtonsGUI::OnBtnClicked"); }
auto DialogButtonsGUI::InvokeOption(int index) -> void { PENDING("DialogButtonsGUI::InvokeOption"); }
auto DialogButtonsGUI::Update() -> void { PENDING("DialogButtonsGUI::Update"); }
auto DialogButtonsGUI::Redraw() -> void { PENDING("DialogButtonsGUI::Redraw"); }
auto DialogButtonsGUI::DrawKeys() -> void { PENDING("DialogButtonsGUI::DrawKeys"); }
auto DialogButtonsGUI::DrawButtons() -> void { PENDING("DialogButtonsGUI::DrawButtons"); }
auto DialogButtonGUI::Init(DialogButtonsGUI& gui) -> void { PENDING("DialogButtonGUI::Init"); }
auto DialogButtonGUI::SetText(const std::string& text, bool translate) -> void { PENDING("DialogButtonGUI::SetText"); }
auto DialogButtonGUI::SetActive(bool active) -> void { PENDING("DialogButtonGUI::SetActive"); }
auto DialogButtonGUI::SetEnabled(bool active) -> void { PENDING("DialogButtonGUI::SetEnabled"); }
// The empty braces give an int of 0, the same width that a hidden button reports.
auto DialogButtonGUI::GetWidth() const -> int { PENDING("DialogButtonGUI::GetWidth"); return {}; }
auto DialogButtonGUI::SetWidth(int width) -> void { PENDING("DialogButtonGUI::SetWidth"); }
auto DialogButtonGUI::RestoreHeight() -> void { PENDING("DialogButtonGUI::RestoreHeight"); }
// OnClick takes no arguments, as the button has to name itself to its row.
auto DialogButtonGUI::OnClick() -> void { PENDING("DialogButtonGUI::OnClick"); }
