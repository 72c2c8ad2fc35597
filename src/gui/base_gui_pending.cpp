// What is declared and not built yet.
// clang-format off
#include "gui/base_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto BaseGUI::on_window_opened() -> Event<BaseGUI&>& { PENDING("BaseGUI::on_window_opened"); throw std::logic_error("not built yet"); }
auto BaseGUI::on_window_closed() -> Event<BaseGUI&>& { PENDING("BaseGUI::on_window_closed"); throw std::logic_error("not built yet"); }
auto BaseGUI::opened_windows() -> const std::vector<Ref<BaseGUI>>& { PENDING("BaseGUI::opened_windows"); throw std::logic_error("not built yet"); }
auto BaseGUI::active_gui() -> Ref<BaseGUI> { PENDING("BaseGUI::active_gui"); return {}; }
auto BaseGUI::all_guis_closed() -> bool { PENDING("BaseGUI::all_guis_closed"); return {}; }
auto BaseGUI::for_gamepad() -> bool { PENDING("BaseGUI::for_gamepad"); return {}; }
auto BaseGUI::set_for_gamepad(bool value) -> void { PENDING("BaseGUI::set_for_gamepad"); }
auto BaseGUI::UpdateSourceType() -> void { PENDING("BaseGUI::UpdateSourceType"); }
auto BaseGUI::IsLastClickRightButton() -> bool { PENDING("BaseGUI::IsLastClickRightButton"); return {}; }
auto BaseGUI::Init() -> void { PENDING("BaseGUI::Init"); }
auto BaseGUI::Open() -> void { PENDING("BaseGUI::Open"); }
auto BaseGUI::Open(bool play_open_sound) -> void { PENDING("BaseGUI::Open"); }
auto BaseGUI::Hide(bool play_hide_sound ) -> void { PENDING("BaseGUI::Hide"); }
auto BaseGUI::OnClosePressed() -> void { PENDING("BaseGUI::OnClosePressed"); }
auto BaseGUI::SetOnHide(Callback<> on_hide, bool call_only_one_time ) -> void { PENDING("BaseGUI::SetOnHide"); }
auto BaseGUI::is_shown_and_top() const -> bool { PENDING("BaseGUI::is_shown_and_top"); return {}; }
auto BaseGUI::is_just_opened() const -> bool { PENDING("BaseGUI::is_just_opened"); return {}; }
auto BaseGUI::is_just_hided() const -> bool { PENDING("BaseGUI::is_just_hided"); return {}; }
auto BaseGUI::ui_rect() const -> Ref<engine::GuiRect> { PENDING("BaseGUI::ui_rect"); return {}; }
auto BaseGUI::OnHiddenByAnotherGUI() -> void { PENDING("BaseGUI::OnHiddenByAnotherGUI"); }
auto BaseGUI::GiveFocusBack(int group ) -> void { PENDING("BaseGUI::GiveFocusBack"); }
auto BaseGUI::InitPlatformDependentStuff() -> void { PENDING("BaseGUI::InitPlatformDependentStuff"); }
auto BaseGUI::UpdateLocalizedLabels() -> void { PENDING("BaseGUI::UpdateLocalizedLabels"); }
auto BaseGUI::UpdatePixelPerfect() -> void { PENDING("BaseGUI::UpdatePixelPerfect"); }
auto BaseGUI::RecalcAllAnchors() -> void { PENDING("BaseGUI::RecalcAllAnchors"); }
auto BaseGUI::DoRecalcAllAnchors() -> void { PENDING("BaseGUI::DoRecalcAllAnchors"); }
auto BaseGUI::UpdateAllAnchors() -> void { PENDING("BaseGUI::UpdateAllAnchors"); }
auto BaseGUI::SoundOnMouseOverCloseButton() -> void { PENDING("BaseGUI::SoundOnMouseOverCloseButton"); }
auto BaseGUI::SoundOnMouseOverButton() -> void { PENDING("BaseGUI::SoundOnMouseOverButton"); }
auto BaseGUI::OnPressedSelect() -> bool { PENDING("BaseGUI::OnPressedSelect"); return {}; }
auto BaseGUI::OnPressedLeft() -> bool { PENDING("BaseGUI::OnPressedLeft"); return {}; }
auto BaseGUI::OnPressedRight() -> bool { PENDING("BaseGUI::OnPressedRight"); return {}; }
auto BaseGUI::OnPressedUp() -> bool { PENDING("BaseGUI::OnPressedUp"); return {}; }
auto BaseGUI::OnPressedDown() -> bool { PENDING("BaseGUI::OnPressedDown"); return {}; }
auto BaseGUI::Update() -> void { PENDING("BaseGUI::Update"); }
auto BaseGUI::LateUpdate() -> void { PENDING("BaseGUI::LateUpdate"); }
auto BaseGUI::UpdateSourceType(bool force) -> void { PENDING("BaseGUI::UpdateSourceType"); }
auto BaseGUI::PutOnTop(bool play_open_sound) -> void { PENDING("BaseGUI::PutOnTop"); }
auto BaseGUI::ScrollByKeys() -> void { PENDING("BaseGUI::ScrollByKeys"); }
