// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/bubble_widget_data.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

BubbleWidgetTextData::BubbleWidgetTextData(std::string text, Font font, engine::LabelAlignment alignment , int line_spacing , int max_width ) {}
BubbleWidgetDataOptions::BubbleWidgetDataOptions(std::string name, Callback<> callback, bool enabled ) {}
BubbleWidgetDataOptions::BubbleWidgetDataOptions(const std::vector<std::string>& names, const std::vector<Callback<>>& callbacks) {}
auto BubbleWidgetDataOptions::AddOption(std::string name, Callback<> callback, bool enabled ) -> void { PENDING("BubbleWidgetDataOptions::AddOption"); }
auto BubbleWidgetDataContainer::AddData(Shared<BubbleWidgetData> entry) -> void { PENDING("BubbleWidgetDataContainer::AddData"); }
auto BubbleWidgetDataContainer::AddData(const Entries& entries) -> void { PENDING("BubbleWidgetDataContainer::AddData"); }
auto BubbleWidgetDataContainer::AddInteractionHint(const std::string& hint) -> void { PENDING("BubbleWidgetDataContainer::AddInteractionHint"); }
auto BubbleWidgetDataContainer::DoesContainWidgetDataWithID(BubbleWidgetID id) const -> bool { PENDING("BubbleWidgetDataContainer::DoesContainWidgetDataWithID"); return {}; }
auto BubbleWidgetDataContainer::SetWidgetDataWithID(Shared<BubbleWidgetData> entry, BubbleWidgetID id) -> void { PENDING("BubbleWidgetDataContainer::SetWidgetDataWithID"); }
auto BubbleWidgetDataContainer::RemoveDataWithID(BubbleWidgetID id) -> bool { PENDING("BubbleWidgetDataContainer::RemoveDataWithID"); return {}; }
auto BubbleWidgetDataContainer::SetWGOQualityData(Shared<BubbleWidgetTextData> entry) -> void { PENDING("BubbleWidgetDataContainer::SetWGOQualityData"); }
auto BubbleWidgetDataContainer::Redraw() -> void { PENDING("BubbleWidgetDataContainer::Redraw"); }
auto BubbleWidgetDataContainer::GetBubbleGUI() const -> Ref<InteractionBubbleGUI> { PENDING("BubbleWidgetDataContainer::GetBubbleGUI"); return {}; }
