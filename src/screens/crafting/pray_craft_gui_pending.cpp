// What is declared and not built yet.
// clang-format off
#include "screens/crafting/pray_craft_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Lets calls to the sermon window and its report link by giving their methods bodies that do
// little more than pass their own name to PENDING. The bodies share no state and need no order.
// Callbacks handed in are neither kept nor called, so a caller of DoPrayForBuff hears nothing back
// from here. A method may have only one definition in a program, so a line has to go once its
// method is defined elsewhere.
auto PrayCraftGUI::Init() -> void { PENDING("PrayCraftGUI::Init"); }
auto PrayCraftGUI::Open(const Ref<WorldGameObject>& craftery_wgo) -> void { PENDING("PrayCraftGUI::Open"); }
auto PrayCraftGUI::OnResourcePickerClosed(const ItemPtr& item) -> void { PENDING("PrayCraftGUI::OnResourcePickerClosed"); }
auto PrayCraftGUI::RedrawTextValues(float needs_q, float chance) -> void { PENDING("PrayCraftGUI::RedrawTextValues"); }
auto PrayCraftGUI::DrawText() -> void { PENDING("PrayCraftGUI::DrawText"); }
auto PrayCraftGUI::OnPrayButtonPressed() -> void { PENDING("PrayCraftGUI::OnPrayButtonPressed"); }
auto PrayCraftGUI::DoPrayForBuff(bool success, Callback<> on_finished_animation, Callback<> on_middle) -> void { PENDING("PrayCraftGUI::DoPrayForBuff"); }
auto PrayCraftGUI::OnMiddlePrayBuffAnimation() -> void { PENDING("PrayCraftGUI::OnMiddlePrayBuffAnimation"); }
auto PrayCraftGUI::OnFinishedPrayBuffAnimation() -> void { PENDING("PrayCraftGUI::OnFinishedPrayBuffAnimation"); }
auto PrayReportGUI::Init() -> void { PENDING("PrayReportGUI::Init"); }
auto PrayReportGUI::Open(const PrayLogics::PrayResult& pray_result) -> void { PENDING("PrayReportGUI::Open"); }
auto PrayReportGUI::OpenMerchantTraidingResult(const Ref<WorldGameObject>& cashbox_wgo) -> void { PENDING("PrayReportGUI::OpenMerchantTraidingResult"); }
// A reference has no empty value to return, so this path ends in a throw and no caller gets a row
// that doesn't exist.
auto PrayReportGUI::DrawResultRow(const std::string& txt, const std::string& value) -> PrayReportItemGUI& { PENDING("PrayReportGUI::DrawResultRow"); throw std::logic_error("not built yet"); }
auto PrayReportGUI::OnPressedBack() -> bool { PENDING("PrayReportGUI::OnPressedBack"); return {}; }
auto PrayReportGUI::Begin(const std::string& header) -> void { PENDING("PrayReportGUI::Begin"); }
auto PrayReportGUI::LayOut() -> void { PENDING("PrayReportGUI::LayOut"); }
