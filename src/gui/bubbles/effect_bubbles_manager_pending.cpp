// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/effect_bubbles_manager.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "gui/bubbles/effect_bubbles_manager.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Does not register a manager in any shared state.
auto EffectBubblesManager::Init() -> void { PENDING("EffectBubblesManager::Init"); }
// Here and in the two overloads below the arguments go unread, and all three report the same name,
// so the message does not show which was called.
auto EffectBubblesManager::ShowImmediately(glm::vec3 position, const std::string& text, BubbleColor color , bool ignore_timescale , float custom_time , bool is_gui_pos ) -> void { PENDING("EffectBubblesManager::ShowImmediately"); }
auto EffectBubblesManager::ShowImmediately(glm::vec3 position, const GameRes& res, bool ignore_timescale , float custom_time , bool is_gui_pos ) -> void { PENDING("EffectBubblesManager::ShowImmediately"); }
auto EffectBubblesManager::ShowImmediately(const Ref<WorldGameObject>& wgo, const GameRes& res, bool ignore_timescale , float custom_time ) -> void { PENDING("EffectBubblesManager::ShowImmediately"); }
// Adds to no sum. The HP, energy and sanity forms below do not pass through here either; each
// reports its own name.
auto EffectBubblesManager::ShowStacked(const Ref<WorldGameObject>& wgo, const GameRes& res) -> void { PENDING("EffectBubblesManager::ShowStacked"); }
auto EffectBubblesManager::ShowStackedHP(const Ref<WorldGameObject>& wgo, float value) -> void { PENDING("EffectBubblesManager::ShowStackedHP"); }
auto EffectBubblesManager::ShowStackedEnergy(const Ref<WorldGameObject>& wgo, float value) -> void { PENDING("EffectBubblesManager::ShowStackedEnergy"); }
auto EffectBubblesManager::ShowStackedSanity(const Ref<WorldGameObject>& wgo, float value) -> void { PENDING("EffectBubblesManager::ShowStackedSanity"); }
auto EffectBubblesManager::RemoveStacked(const Ref<WorldGameObject>& wgo) -> void { PENDING("EffectBubblesManager::RemoveStacked"); }
// A reference needs something to refer to, so this cannot end with empty braces as a value return
// could. If PENDING comes back, it throws std::logic_error.
auto EffectBubblesManager::all() -> const std::vector<Ref<EffectBubbleGUI>>& { PENDING("EffectBubblesManager::all"); throw std::logic_error("not built yet"); }
// The bubble passed in is left as it is, neither taken from a list nor destroyed.
auto EffectBubblesManager::RemoveBubble(EffectBubbleGUI& effect_bubble) -> void { PENDING("EffectBubblesManager::RemoveBubble"); }
auto EffectBubblesManager::RemoveAllBubbles(bool stacked_too ) -> void { PENDING("EffectBubblesManager::RemoveAllBubbles"); }
auto EffectBubblesManager::ChangeBubblesVisibility(bool should_be_active) -> void { PENDING("EffectBubblesManager::ChangeBubblesVisibility"); }
// No waiting sum moves towards its time through this body.
auto EffectBubblesManager::Update() -> void { PENDING("EffectBubblesManager::Update"); }
// Label, colour, position and tweens are not touched, so the text keeps whatever its object
// already had.
auto EffectBubbleGUI::InitEffect(glm::vec3 pos, const std::string& text, const engine::Color& color, bool ignore_timescale, float custom_time) -> void { PENDING("EffectBubbleGUI::InitEffect"); }
auto EffectBubbleGUI::HideAll() -> void { PENDING("EffectBubbleGUI::HideAll"); }
// LateUpdate in the header calls this, so it is reached through the frame loop and not only by
// direct calls.
auto EffectBubbleGUI::UpdateBubble() -> void { PENDING("EffectBubbleGUI::UpdateBubble"); }
