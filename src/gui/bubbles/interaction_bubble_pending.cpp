// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/interaction_bubble.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// If PENDING returns, this gives a default engine::Color and does not read _quality_k_color.
auto InteractionBubbleGUI::quality_k_color() -> engine::Color { PENDING("InteractionBubbleGUI::quality_k_color"); return {}; }
auto InteractionBubbleGUI::Show(WorldGameObject& wgo, const BubbleWidgetDataContainer& data) -> Ref<InteractionBubbleGUI> { PENDING("InteractionBubbleGUI::Show"); return {}; }
// create_if_null is not looked at, so even a call that asks for a new bubble gets an empty Ref and
// has to test it.
auto InteractionBubbleGUI::GetBubble(std::int64_t instance_id, bool create_if_null ) -> Ref<InteractionBubbleGUI> { PENDING("InteractionBubbleGUI::GetBubble"); return {}; }
// Both overloads report the same name, and this one does not forward to the id form.
auto InteractionBubbleGUI::RemoveBubble(const WorldGameObject& wgo, bool immediate ) -> void { PENDING("InteractionBubbleGUI::RemoveBubble"); }
auto InteractionBubbleGUI::RemoveBubble(std::int64_t instance_id, bool immediate ) -> void { PENDING("InteractionBubbleGUI::RemoveBubble"); }
auto InteractionBubbleGUI::DestroyAll() -> void { PENDING("InteractionBubbleGUI::DestroyAll"); }
auto InteractionBubbleGUI::ChangeBubblesVisibility() -> void { PENDING("InteractionBubbleGUI::ChangeBubblesVisibility"); }
auto InteractionBubbleGUI::ChangeBubblesVisibility(bool should_be_active) -> void { PENDING("InteractionBubbleGUI::ChangeBubblesVisibility"); }
auto InteractionBubbleGUI::ShowAllRemoveBubbles() -> void { PENDING("InteractionBubbleGUI::ShowAllRemoveBubbles"); }
auto InteractionBubbleGUI::Init() -> void { PENDING("InteractionBubbleGUI::Init"); }
// Neither linked_tf nor _marks_removal is set here, so both keep their former values.
auto InteractionBubbleGUI::RefreshAlign(WorldGameObject& wgo) -> void { PENDING("InteractionBubbleGUI::RefreshAlign"); }
// The bubble stays active, and no map entry is erased.
auto InteractionBubbleGUI::DestroyMe() -> void { PENDING("InteractionBubbleGUI::DestroyMe"); }
auto InteractionBubbleGUI::Update() -> void { PENDING("InteractionBubbleGUI::Update"); }
// Leaves the rows in the order they were added.
auto InteractionBubbleGUI::SortWidgets() -> void { PENDING("InteractionBubbleGUI::SortWidgets"); }
