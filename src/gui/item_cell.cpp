#include "gui/item_cell.h"

#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "data/trading.h"
#include "engine/core/time.h"
#include "environment/sound/sounds.h"
#include "gui/base_gui.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "screens/inventory_gui.h"

using ExtentionTools::Deactivate;
using ExtentionTools::SetActive;

TYPE(BaseItemCellElements);
TYPE(ItemCellColors);
TYPE(BaseItemCellGUI, engine::Component);
METHODS(BaseItemCellGUI, OnMouseOvered, OnMouseOut, OnMousePress, OnTapped, OnPressByTouch);
TYPE(BaseInventoryWidget, engine::Component);

namespace {

// What a cell shows for an id; one that stands for several qualities shows the first of them.
Def<ItemDefinition> DefinitionToShow(const std::string& id) {
    if (id.empty() || id == "empty" || TechDefinition::IsTechPoint(id)) return nullptr;
    const GameBalance& balance = *GameBalance::me();
    if (auto definition = balance.GetDataOrNull<ItemDefinition>(id)) return definition;
    const auto& qualities = balance.GetItemsOfBaseName(id);
    return qualities.empty() ? nullptr : balance.GetData<ItemDefinition>(qualities.front());
}

bool IsInventoryOnTop() {
    return GUIElements::me && GUIElements::me->inventory && GUIElements::me->inventory->is_shown_and_top();
}

}  // namespace

Ref<engine::GuiCollider> BaseItemCellElements::collider() const {
    return container ? container->GetComponentInChildren<engine::GuiCollider>(engine::Among::All) : nullptr;
}

Ref<GamepadNavigationItem> BaseItemCellGUI::gamepad_item() const {
    return object().GetComponent<GamepadNavigationItem>();
}
Ref<engine::Widget> BaseItemCellGUI::widget() const { return object().GetComponent<engine::Widget>(); }

std::string BaseItemCellGUI::item_id() const {
    if (!_item) return {};
    return _multiquality_id.empty() ? _item->id : _multiquality_id;
}

bool BaseItemCellGUI::id_empty() const { return !_item || _item->IsEmpty(); }
bool BaseItemCellGUI::is_broken() const {
    return !id_empty() && _item->durability_state() == Item::DurabilityState::Broken;
}

// ---- Items ----

void BaseItemCellGUI::DrawItem(ItemPtr i, bool init_tooltip, const std::string& multiquality_id,
                               bool try_optimize_redraw) {
    if (!i) i = Item::empty();
    Drawn drawn{i->id, i->value, multiquality_id, init_tooltip};
    if (try_optimize_redraw && _last_drawn == drawn) return;
    _item = std::move(i);
    if (!_item->is_multiquality()) {
        _multiquality_id.clear();
    } else {
        _multiquality_id =
            drawn.multiquality_id.empty() ? _item->multiquality_items.front() : drawn.multiquality_id;
    }
    _last_drawn = std::move(drawn);
    object().SetActive(true);
    _item_definition = DefinitionToShow(item_id());
    if (!x1.container) return LogError("No container for item ", object().name());

    UseSize(_item_definition && !_item_definition->is_small());
    DrawPicture();
    set_interaction_enabled(_interaction_enabled);
    DrawTexts();
    FillTooltip(init_tooltip);
    DrawWear();
    for (const auto& mark : {container().selection, container().gamepad_frame, additional_icon, radial_dim}) {
        Deactivate(mark);
    }
    DrawQualityIcon(false);
    RedrawCooldown();
    DrawCapIcon(false);
}

void BaseItemCellGUI::DrawItem(const std::string& id, int value, bool init_tooltip,
                               bool try_optimize_redraw) {
    DrawItem(Item::Make(id, value), init_tooltip, {}, try_optimize_redraw);
}

void BaseItemCellGUI::DrawEmpty() { DrawItem(Item::empty()); }
void BaseItemCellGUI::RedrawItem() { DrawItem(_item); }
void BaseItemCellGUI::DrawUnknown() { DrawItem("unknown", 1); }

void BaseItemCellGUI::UseSize(bool big) {
    _big = big && x2.container;
    SetActive(x1.container, !_big);
    SetActive(x2.container, _big);
}

void BaseItemCellGUI::DrawPicture() {
    SetPicture(container().icon, _item_definition ? _item_definition->GetIcon() : "");
    SetActive(container().empty_item_gfx, !_item_definition);
    if (container().icon) container().icon->SetColor(is_broken() ? colors.broken() : colors.normal);
}

void BaseItemCellGUI::DrawTexts() {
    if (item_name) item_name->SetText(_item_definition ? _item_definition->GetItemName() : "");
    if (item_description)
        item_description->SetText(_item_definition ? _item_definition->GetItemDescription() : "");
    // An ingredient may have left its warning colour.
    if (container().counter && container().counter->color() == colors.not_enough_res)
        container().counter->SetColor(colors.enough_res);
    SetText(container().counter, _item_definition && _item->value > 1 ? std::to_string(_item->value) : "");
    SetText(price, {});
}

void BaseItemCellGUI::FillTooltip(bool init_tooltip) {
    const Ref<Tooltip>& tooltip = container().tooltip;
    if (!tooltip) return;
    if (!_item_definition || !init_tooltip) return tooltip->SetData({});
    tooltip->SetData(_item_definition->GetTooltipData(_item.get(), true));
    if (IsInventoryOnTop()) tooltip->AddData(Shared<BubbleWidgetActionsData>::Make(_item));
}

void BaseItemCellGUI::DrawWear() {
    const bool worn = _item_definition && _item->definition() && _item->definition()->has_durability &&
                      _item->durability_state() != Item::DurabilityState::Full;
    SetActive(progress, worn);
    if (progress && worn) progress->SetFill(_item->durability());
}

void BaseItemCellGUI::DrawIcon(const std::string& icon, bool draw_back, bool hide_quality_icon) {
    UseSize(false);
    if (!x1.container) return LogError(object().name(), ": Container is null");
    // The next item is drawn whatever the last one was.
    _last_drawn.reset();
    DrawCapIcon(false);
    SetPicture(x1.icon, icon);
    SetActive(x1.empty_item_gfx, icon.empty());
    Deactivate(x1.gamepad_frame);
    SetActive(x1.back, draw_back);
    SetText(price, {});
    if (hide_quality_icon) Deactivate(additional_icon);
    SetText(x1.counter, {});
}

// ---- Ingredients ----

void BaseItemCellGUI::DrawIngredient(const ItemPtr& item, const MultiInventory* multi_inventory,
                                     bool deactivate_colliders, bool init_tooltip,
                                     const std::string& multiquality_id, ItemPtr additional_inventory,
                                     std::span<const ItemPtr> used_items,
                                     bool item_is_a_group_of_multiquality) {
    object().SetActive(bool(item));
    if (!item) return;
    if (multi_inventory && additional_inventory &&
        std::ranges::any_of(multi_inventory->all(),
                            [&](const auto& one) { return one->data() == additional_inventory; })) {
        LogInfo("Additional inventory ignored: duplicate in multi_inventory");
        additional_inventory = nullptr;
    }
    DrawItem(item, init_tooltip, multiquality_id);
    if (deactivate_colliders && container().collider()) container().collider()->SetEnabled(false);
    SetText(item_name, item->GetItemName());
    const Ref<engine::Label>& counter = container().counter;
    if (item->value == 0 || !counter) return SetText(counter, {});

    int owned = 0;
    for (const std::string& id :
         item_is_a_group_of_multiquality ? item->multiquality_items : std::vector{item_id()}) {
        if (multi_inventory) owned += multi_inventory->GetTotalCount(id);
        if (additional_inventory) owned += additional_inventory->GetItemsCount(id);
    }
    for (const ItemPtr& used : used_items) {
        if (used->id == item_id()) owned = std::max(0, owned - used->value);
    }
    counter->SetText(engine::Join(owned, "/", item->value));
    counter->SetColor(owned < item->value ? colors.not_enough_res : colors.enough_res);
}

void BaseItemCellGUI::DrawIngredients(std::span<const Ref<BaseItemCellGUI>> ingredients,
                                      std::span<const ItemPtr> items, const MultiInventory* multi_inventory,
                                      std::span<const std::optional<std::string>> multiquality_ids,
                                      int amount) {
    std::vector<ItemPtr> used;
    for (std::size_t k = 0; k < ingredients.size(); ++k) {
        BaseItemCellGUI& cell = *ingredients[k];
        ItemPtr need = k < items.size() ? items[k] : nullptr;
        cell.object().SetActive(bool(need));
        if (!need) continue;
        if (amount > 1) {
            need = Item::Make(need->id, need->value * amount);
            need->multiquality_items = items[k]->multiquality_items;
        }
        const std::optional<std::string> chosen =
            k < multiquality_ids.size() ? multiquality_ids[k] : std::nullopt;
        const bool any_quality = !chosen && need->multiquality_items.size() > 1;
        cell.DrawIngredient(need, multi_inventory, false, true, chosen.value_or(""), nullptr, used,
                            any_quality);
        if (any_quality) cell.DrawQualityIcon(true);
        used.push_back(Item::Make(cell.item_id(), need->value));
    }
}

// ---- Marks ----

void BaseItemCellGUI::DrawQualityIcon(bool force_disable) {
    if (!quality_icon) return;
    if (!force_disable && _item_definition &&
        _item_definition->quality_type != ItemDefinition::QualityType::Default) {
        return _item_definition->TryDrawQualityOrDisableGameObject(quality_icon);
    }
    SetPicture(quality_icon, "");
    Deactivate(quality_icon);
}

void BaseItemCellGUI::RedrawCooldown() {
    if (!_item || !radial_dim || !_item_definition || !_item_definition->can_be_used ||
        !_item_definition->cooldown.has_expression()) {
        return;
    }
    radial_dim->object().SetActive(true);
    radial_dim->SetFill(_item->GetGrayedCooldownPercent() / 100.0f);
}

void BaseItemCellGUI::DrawCapIcon(bool vis) { SetActive(container().icon_cap_limit, vis); }

void BaseItemCellGUI::DrawEquippedIcons() {
    if (!additional_icon) return;
    const bool worn = !id_empty() && _item_definition && _item->is_equipped();
    SetPicture(additional_icon,
               worn ? "icon_" + engine::ToLower(engine::Join(_item->equipped_as)) + "_equipped" : "");
    SetActive(additional_icon, bool(additional_icon->sprite()));
}

// A cell has room for two kinds of small coins: beside gold, bronze no longer counts.
void BaseItemCellGUI::SetItemPrice(float value) {
    constexpr float ONE_GOLD = 100;
    std::string text = Trading::FormatMoney(value < ONE_GOLD ? value : RoundEven(value), false, false);
    engine::ReplaceAll(text, ")", "_s)");
    SetPriceText(std::move(text));
}

void BaseItemCellGUI::ClearPrice() { SetPriceText({}); }

void BaseItemCellGUI::SetPriceText(std::string text) {
    if (!price) LogError(object().name(), ": Item has no price field");
    SetText(price, std::move(text));
}

void BaseItemCellGUI::HideBack() { Deactivate(container().back); }
void BaseItemCellGUI::ResizeIconByContent() { WidgetTweenExtensions::ResizeByContent(*container().icon); }

// ---- Input ----

void BaseItemCellGUI::set_interaction_enabled(bool enabled) {
    _interaction_enabled = enabled;
    if (const auto collider = container().collider()) collider->SetEnabled(enabled);
}

void BaseItemCellGUI::SetInactiveState(bool inactive) {
    _is_inactive_state = inactive;
    widget()->SetAlpha(inactive ? colors.inactive.a : 1);
}

void BaseItemCellGUI::SetCallbacks(Callback<> on_over, Callback<> on_out, Callback<> on_action) {
    _on_over_void = std::move(on_over);
    _on_out_void = std::move(on_out);
    _on_select_void = std::move(on_action);
}

void BaseItemCellGUI::SetCallbacks(OnItemAction on_over, OnItemAction on_out, OnItemAction on_action) {
    _on_over = std::move(on_over);
    _on_out = std::move(on_out);
    _on_action = std::move(on_action);
}

void BaseItemCellGUI::InitInputBehaviour(int navigation_group, int navigation_sub_group) {
    const Ref<GamepadNavigationItem> focus = gamepad_item();
    if (!focus) return;
    focus->group = navigation_group;
    focus->sub_group = navigation_sub_group;
    focus->set_active(true);
    _mouse_overed = false;
    focus->SetCallbacks({this, &BaseItemCellGUI::OnOver}, {this, &BaseItemCellGUI::OnOut},
                        {this, &BaseItemCellGUI::OnPressed});
}

void BaseItemCellGUI::InitTooltips() {
    for (const Ref<Tooltip>& tooltip : {x1.tooltip, x2.tooltip}) {
        if (tooltip) tooltip->Init();
    }
}

// A finger that comes down may be about to scroll: it only points at what it taps.
void BaseItemCellGUI::OnMouseOvered() {
    if (!std::exchange(_mouse_overed, true) && !BaseGUI::for_gamepad() && !BaseGUI::IsLastClickByFinger())
        OnOver();
}

void BaseItemCellGUI::OnMouseOut() {
    _mouse_overed = false;
    if (!BaseGUI::for_gamepad()) OnOut();
}

void BaseItemCellGUI::OnMousePress() {
    if (!BaseGUI::for_gamepad() && !BaseGUI::IsLastClickByFinger()) OnPressed();
}

void BaseItemCellGUI::OnTapped() {
    if (BaseGUI::for_gamepad() || !BaseGUI::IsLastClickByFinger()) return;
    OnOver();
    OnPressed();
}

bool BaseItemCellGUI::IsFrameShown() const {
    const Ref<engine::SpriteWidget>& frame =
        BaseGUI::for_gamepad() ? container().gamepad_frame : container().selection;
    return frame && frame->object().active_self();
}

void BaseItemCellGUI::OnOver() {
    if (!_interaction_enabled || ContextMenuBubbleGUI::IsOpen()) return;
    SetVisualyOveredState(true);
    CallCopy(_on_over, *this);
    CallCopy(_on_over_void);
    if (IsFrameShown()) Sounds::OnGUIHover(Sounds::ElementType::ItemCell);
}

void BaseItemCellGUI::OnOut() {
    if (!_interaction_enabled) return;
    SetVisualyOveredState(false);
    CallCopy(_on_out, *this);
    CallCopy(_on_out_void);
}

void BaseItemCellGUI::OnPressed() {
    if (!_interaction_enabled || _is_inactive_state) return;
    CallCopy(_on_select_void);
    CallCopy(_on_action, *this);
    if (!Sounds::WasAnySoundPlayedThisFrame() && IsFrameShown()) Sounds::OnGUIClick();
}

void BaseItemCellGUI::SetVisualyOveredState(bool overed) {
    if (!container().icon) return LogError(object().name(), ": icon is null");
    const engine::Color color = is_broken() ? colors.broken()
                                : overed    ? colors.gamepad_overed
                                            : colors.normal;
    WidgetTweenExtensions::ChangeColor(*container().icon, color, 0, nullptr, 0, true);
    const Ref<engine::SpriteWidget>& frame = container().gamepad_frame;
    SetActive(frame, overed);
    if (!frame || !overed) return;
    // In pale cells and lists it is as bright as elsewhere.
    frame->SetAlpha(1);
    frame->SetAlpha(1 / std::max(frame->final_alpha(), 0.1f));
}

// ---- The base of inventory panels ----

void BaseInventoryWidget::Open(Shared<Inventory> inventory, InventoryType type) {
    if (!initialized) Init();
    _opened_at_frame = engine::Time::frame();
    this->inventory = std::move(inventory);
    inventory_type = type;
    if (header_label && this->inventory) header_label->SetText(this->inventory->name());
}

Ref<GamepadNavigationItem> BaseInventoryWidget::GetFirstNavigationItem(Direction) {
    return object().GetComponentInChildren<GamepadNavigationItem>();
}

ItemPtr BaseInventoryWidget::inventory_data() const { return inventory ? inventory->data() : nullptr; }
bool BaseInventoryWidget::just_opened() const { return engine::Time::frame() - _opened_at_frame < 2; }
