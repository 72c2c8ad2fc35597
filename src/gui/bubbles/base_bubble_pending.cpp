// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/base_bubble.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto BubbleCornerPoint::CalcShift(const engine::Camera& gui_cam) -> void { PENDING("BubbleCornerPoint::CalcShift"); }
auto SpeechBubbleCornerPoint::OnEnable() -> void { PENDING("SpeechBubbleCornerPoint::OnEnable"); }
auto BaseBubbleGUI::Init() -> void { PENDING("BaseBubbleGUI::Init"); }
auto BaseBubbleGUI::UpdateBubble(glm::vec3 world_pos, bool use_world_cam, glm::vec3 alternative_world_pos ) -> void { PENDING("BaseBubbleGUI::UpdateBubble"); }
auto BaseBubbleGUI::DestroyBubble() -> void { PENDING("BaseBubbleGUI::DestroyBubble"); }
auto BaseBubbleGUI::RecalcShifts() -> void { PENDING("BaseBubbleGUI::RecalcShifts"); }
auto BaseBubbleGUI::StartAppear() -> void { PENDING("BaseBubbleGUI::StartAppear"); }
auto BaseBubbleGUI::StartDisappear() -> void { PENDING("BaseBubbleGUI::StartDisappear"); }
auto BaseBubbleGUI::widget() const -> Ref<engine::Widget> { PENDING("BaseBubbleGUI::widget"); return {}; }
auto BaseBubbleGUI::LateUpdate() -> void { PENDING("BaseBubbleGUI::LateUpdate"); }
auto BaseBubbleGUI::MakeCopy(const Ref<engine::SceneObject>& link) -> BaseBubbleGUI& { PENDING("BaseBubbleGUI::MakeCopy"); throw std::logic_error("not built yet"); }
auto BaseBubbleGUI::UpdateCornerPoint(bool up, bool right) -> void { PENDING("BaseBubbleGUI::UpdateCornerPoint"); }
auto BaseBubbleGUI::Disappear() -> void { PENDING("BaseBubbleGUI::Disappear"); }
