#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/core/color.h"
#include "foundation/direction.h"
#include "gui/widgets_fwd.h"

class Inventory;
class ItemDefinition;
class MultiInventory;

// The widgets of a cell in one of its two sizes.
struct BaseItemCellElements {
    Ref<engine::SceneObject> container;
    Ref<engine::SpriteWidget> icon;
    Ref<engine::SpriteWidget> back;
    Ref<engine::SpriteWidget> selection;      // for windows that mark a cell
    Ref<engine::SpriteWidget> gamepad_frame;  // shown while the pointer or the focus is on it
    Ref<engine::Label> counter;
    Ref<Tooltip> tooltip;
    Ref<engine::SceneObject> empty_item_gfx;
    Ref<engine::SpriteWidget> icon_cap_limit;

    Ref<engine::GuiCollider> collider() const;

    FIELDS(BaseItemCellElements, container, icon, back, selection, gamepad_frame, counter, tooltip,
           empty_item_gfx, icon_cap_limit)
};

struct ItemCellColors {
    static constexpr float BROKEN_ALPHA = 0.75f;

    engine::Color normal;
    engine::Color mouse_overed;
    engine::Color gamepad_overed;
    engine::Color wrong;
    engine::Color inactive;  // only its opacity counts
    engine::Color enough_res;
    engine::Color not_enough_res;
    engine::Color money;

    engine::Color broken() const { return wrong.WithAlpha(BROKEN_ALPHA); }

    FIELDS(ItemCellColors, normal, mouse_overed, gamepad_overed, wrong, inactive, enough_res, not_enough_res,
           money)
};

// The one cell in which every window shows a thing: a stack with its count, wear and quality, an ingredient
// with what is owned and needed, an empty slot or a bare icon. It tells its window when the pointer or the
// gamepad's focus comes, leaves and presses. All widgets but those of the small size may be left out.
class BaseItemCellGUI : public engine::Component {
public:
    using OnItemAction = Callback<BaseItemCellGUI&>;

    BaseItemCellElements x1;  // for small things
    BaseItemCellElements x2;  // for what fills both hands
    ItemCellColors colors;
    Ref<engine::Label> item_name;
    Ref<engine::Label> item_description;
    Ref<engine::Label> price;
    Ref<engine::SpriteWidget> additional_icon;  // where it is worn
    Ref<engine::SpriteWidget> progress;         // its wear
    Ref<engine::SpriteWidget> quality_icon;
    Ref<engine::SpriteWidget> radial_dim;  // its cooldown
    Ref<engine::EventTrigger> additional_button;

    // The size that is in use.
    const BaseItemCellElements& container() const { return _big ? x2 : x1; }
    Ref<GamepadNavigationItem> gamepad_item() const;
    Ref<engine::Widget> widget() const;

    // ---- What it shows ----

    const ItemPtr& item() const { return _item; }
    // Of the quality that is shown; empty without an item.
    std::string item_id() const;
    bool id_empty() const;

    // No item is an empty slot. With the last flag nothing is done while id, count and quality are the same.
    void DrawItem(ItemPtr i, bool init_tooltip = true, const std::string& multiquality_id = {},
                  bool try_optimize_redraw = false);
    void DrawItem(const std::string& id, int value, bool init_tooltip = true,
                  bool try_optimize_redraw = false);
    void DrawEmpty();
    void RedrawItem();
    // Something that the player does not know yet.
    void DrawUnknown();
    // A picture by its name; the cell's item stays what it was.
    void DrawIcon(const std::string& icon, bool draw_back = true, bool hide_quality_icon = true);

    // "owned/needed"; what `used_items` lists is promised elsewhere. Without an item the cell is hidden.
    void DrawIngredient(const ItemPtr& item, const MultiInventory* multi_inventory,
                        bool deactivate_colliders = false, bool init_tooltip = true,
                        const std::string& multiquality_id = {}, ItemPtr additional_inventory = nullptr,
                        std::span<const ItemPtr> used_items = {},
                        bool item_is_a_group_of_multiquality = false);
    // The needs of so many crafts in a row of cells; each shows what those before it leave. Where no quality
    // stands at a need's place, all its qualities count together; an empty id is the first of them alone.
    static void DrawIngredients(std::span<const Ref<BaseItemCellGUI>> ingredients,
                                std::span<const ItemPtr> items, const MultiInventory* multi_inventory,
                                std::span<const std::optional<std::string>> multiquality_ids = {},
                                int amount = 1);

    void DrawQualityIcon(bool force_disable = false);
    void RedrawCooldown();
    void DrawCapIcon(bool vis);
    void DrawEquippedIcons();
    void SetItemPrice(float value);
    void ClearPrice();
    void HideBack();
    void ResizeIconByContent();

    // ---- What it answers to ----

    bool interaction_enabled() const { return _interaction_enabled; }
    void set_interaction_enabled(bool enabled);
    // An inactive cell is pale and can't be pressed.
    bool is_inactive_state() const { return _is_inactive_state; }
    void SetInactiveState(bool inactive = true);
    void SetGrayState(bool gray = true) { SetInactiveState(gray); }

    // Two sets, which are both called.
    void SetCallbacks(Callback<> on_over, Callback<> on_out, Callback<> on_action);
    void SetCallbacks(OnItemAction on_over, OnItemAction on_out, OnItemAction on_action);
    // Lets the gamepad's focus come to it, if the gamepad is in use.
    void InitInputBehaviour(int navigation_group = 0, int navigation_sub_group = 0);
    void InitTooltips();

    void OnMouseOvered();
    void OnMouseOut();
    // The mouse presses when it goes down; a finger when it is lifted, since it may be about to drag a list.
    void OnMousePress();
    void OnTapped();
    void OnPressByTouch() { OnOver(); }
    void ForceMouseOut() { _mouse_overed = false; }
    void OnOver();
    void OnOut();
    void OnPressed();
    void SetVisualyOveredState(bool overed);

private:
    void UseSize(bool big);
    void DrawPicture();
    void DrawTexts();
    void FillTooltip(bool init_tooltip);
    void DrawWear();
    void SetPriceText(std::string text);
    bool is_broken() const;
    bool IsFrameShown() const;

    Callback<> _on_over_void, _on_out_void, _on_select_void;
    OnItemAction _on_over, _on_out, _on_action;
    ItemPtr _item;
    Def<ItemDefinition> _item_definition;  // none for an empty slot
    std::string _multiquality_id;
    bool _big = false;
    bool _interaction_enabled = true;
    bool _is_inactive_state = false;
    bool _mouse_overed = false;

    // What the last whole drawing was given.
    struct Drawn {
        std::string id;
        int value;
        std::string multiquality_id;
        bool tooltip;
        bool operator==(const Drawn&) const = default;
    };
    std::optional<Drawn> _last_drawn;

    FIELDS(BaseItemCellGUI, x1, x2, colors, item_name, item_description, price, additional_icon, progress,
           quality_icon, radial_dim, additional_button)
};

// The base of the panels that show one inventory as cells.
class BaseInventoryWidget : public engine::Component {
public:
    enum class InventoryType : int { None, Custom, Main };

    Ref<engine::SceneObject> header_container;
    Ref<engine::Widget> table_widget;
    Ref<engine::Widget> table_back_widget;
    Ref<engine::Label> header_label;

    // A panel builds its cells here and sets `initialized`.
    virtual void Init() {}
    virtual void Open(Shared<Inventory> inventory, InventoryType type = InventoryType::None);
    virtual void Redraw() {}
    virtual void SetCustomNavigationTarget([[maybe_unused]] BaseInventoryWidget& widget,
                                           [[maybe_unused]] Direction direction) {}
    virtual Ref<GamepadNavigationItem> GetFirstNavigationItem(Direction dir);

    // The item whose contents it shows, or none.
    ItemPtr inventory_data() const;
    bool just_opened() const;
    void SetMain() { inventory_type = InventoryType::Main; }
    bool IsMain() const { return inventory_type == InventoryType::Main; }
    bool IsCustom() const { return inventory_type == InventoryType::Custom; }

    Shared<Inventory> inventory;
    bool initialized = false;
    InventoryType inventory_type = InventoryType::None;

private:
    std::int64_t _opened_at_frame = -2;

    FIELDS(BaseInventoryWidget, header_container, table_widget, table_back_widget, header_label)
};
