// What is declared and not built yet.
// clang-format off
#include "screens/tech_unlock_dialog_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives these TechUnlockDialogGUI methods bodies that only pass their own qualified name to
// PENDING. Beyond that call they read no argument and touch no widget, queue or callback of the
// dialog, which is why the warning about unused parameters is switched off above.
auto TechUnlockDialogGUI::Init() -> void { PENDING("TechUnlockDialogGUI::Init"); }
// Default arguments may be given only once, and the class has them, so the definition must leave
// them out.
auto TechUnlockDialogGUI::Open(Def<TechDefinition> tech, Callback<> on_hide , bool forced_unlock , bool reveal_tech , bool show_tech_tree_after , bool pseudotech ) -> void { PENDING("TechUnlockDialogGUI::Open"); }
auto TechUnlockDialogGUI::OpenAsItemsList(const std::string& sub_header_translated, const std::vector<ItemPtr>& items, Callback<> on_hide ) -> void { PENDING("TechUnlockDialogGUI::OpenAsItemsList"); }
auto TechUnlockDialogGUI::Hide(bool play_hide_sound ) -> void { PENDING("TechUnlockDialogGUI::Hide"); }
auto TechUnlockDialogGUI::OnClosePressed() -> void { PENDING("TechUnlockDialogGUI::OnClosePressed"); }
// The empty braces make a false, which a caller would take as a press that was not handled.
auto TechUnlockDialogGUI::OnPressedBack() -> bool { PENDING("TechUnlockDialogGUI::OnPressedBack"); return {}; }
auto TechUnlockDialogGUI::Show(const Opening& opening) -> void { PENDING("TechUnlockDialogGUI::Show"); }
auto TechUnlockDialogGUI::ShowTexts(const std::string& header, const std::string& sub_header, bool can_close) -> void { PENDING("TechUnlockDialogGUI::ShowTexts"); }
auto TechUnlockDialogGUI::OfferPurchase(const Def<TechDefinition>& tech) -> void { PENDING("TechUnlockDialogGUI::OfferPurchase"); }
auto TechUnlockDialogGUI::Accept(const Opening& opening) -> void { PENDING("TechUnlockDialogGUI::Accept"); }
auto TechUnlockDialogGUI::ShowNextForced() -> void { PENDING("TechUnlockDialogGUI::ShowNextForced"); }
