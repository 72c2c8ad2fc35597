#include "gui/bubbles/bubble_widget_data.h"

#include "characters/base_character_component.h"
#include "engine/core/guard.h"
#include "engine/resources/resources.h"
#include "game/main_game.h"
#include "gui/bubbles/interaction_bubble.h"
#include "world/world_game_object.h"

namespace {

// Two fonts serve for all five.
std::string_view FileOf(BubbleWidgetTextData::Font font) {
    return font == BubbleWidgetTextData::Font::Header ? "large" : "small";
}

}  // namespace

BubbleWidgetTextData::BubbleWidgetTextData(std::string text, Font font, engine::LabelAlignment alignment,
                                           int line_spacing, int max_width)
    : BubbleWidgetTextData(std::move(text), UITextStyles::TextStyle::None, alignment, max_width) {
    this->font = engine::Resources::Load<engine::BitmapFont>(FileOf(font));
    this->line_spacing = line_spacing;
}

BubbleWidgetDataOptions::BubbleWidgetDataOptions(std::string name, Callback<> callback, bool enabled) {
    AddOption(std::move(name), std::move(callback), enabled);
}

BubbleWidgetDataOptions::BubbleWidgetDataOptions(const std::vector<std::string>& names,
                                                 const std::vector<Callback<>>& callbacks) {
    for (std::size_t i = 0; i < names.size(); ++i) AddOption(names[i], callbacks.at(i));
}

void BubbleWidgetDataOptions::AddOption(std::string name, Callback<> callback, bool enabled) {
    options.push_back({std::move(name), std::move(callback), enabled});
}

void BubbleWidgetDataContainer::AddData(Shared<BubbleWidgetData> entry) {
    if (entry) data_list.push_back(std::move(entry));
}

void BubbleWidgetDataContainer::AddData(const Entries& entries) {
    for (const Shared<BubbleWidgetData>& entry : entries) AddData(entry);
}

void BubbleWidgetDataContainer::AddInteractionHint(const std::string& hint) {
    if (!hint.empty())
        AddData(Shared<BubbleWidgetTextData>::Make(hint, UITextStyles::TextStyle::InteractionHint));
}

bool BubbleWidgetDataContainer::DoesContainWidgetDataWithID(BubbleWidgetID id) const {
    return std::ranges::any_of(data_list, [&](const auto& entry) { return entry->widget_id == id; });
}

void BubbleWidgetDataContainer::SetWidgetDataWithID(Shared<BubbleWidgetData> entry, BubbleWidgetID id) {
    const auto place = std::ranges::find_if(data_list, [&](const auto& old) { return old->widget_id == id; });
    if (entry) entry->widget_id = id;
    if (place == data_list.end()) {
        AddData(std::move(entry));
    } else if (entry) {
        *place = std::move(entry);
    } else {
        data_list.erase(place);
    }
}

bool BubbleWidgetDataContainer::RemoveDataWithID(BubbleWidgetID id) {
    if (!has_data() || data_list.back()->widget_id != id || !data_list.back().As<BubbleWidgetTextData>())
        return false;
    data_list.pop_back();
    return true;
}

void BubbleWidgetDataContainer::SetWGOQualityData(Shared<BubbleWidgetTextData> entry) {
    RemoveWGOQualityData();
    if (entry) entry->widget_id = BubbleWidgetID::Quality;
    AddData(entry);
}

Ref<InteractionBubbleGUI> BubbleWidgetDataContainer::GetBubbleGUI() const {
    return _bubble_gui && _bubble_gui->alive() ? _bubble_gui : nullptr;
}

void BubbleWidgetDataContainer::Redraw() {
    // An object must not lose its look, or what else is yet to be done with it, for the sake of its bubble.
    const std::string_view owner = _linked_wgo ? std::string_view(_linked_wgo->object().name()) : "a bubble";
    engine::Guarded(owner, [this] {
        if (const Ref<InteractionBubbleGUI> bubble = GetBubbleGUI()) {
            has_data() ? bubble->Redraw() : bubble->DestroyMe();
        } else if (has_data() && _linked_wgo) {
            _bubble_gui = InteractionBubbleGUI::Show(*_linked_wgo, *this);
        }
    });
}
