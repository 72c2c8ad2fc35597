/*
 * Turns an item picked by the player into a recipe of the station, and starts that recipe. Open
 * clears the choice and then sends the station's last craft through OnResourcePickerClosed, the
 * same way a pick by hand goes. That method sets the item, the recipe and the quality together,
 * and drawing and crafting read them. Button and key both end in OnCraftButtonPressed, which
 * crafts here or passes the press to the sermon. The embalming window adds its body to this flow
 * by overriding CanCraft and DrawText.
 */
#include "screens/crafting/resource_based_craft_gui.h"

#include <algorithm>

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/pray_craft_gui.h"

using ExtentionTools::SetActive;

namespace {

// Init fills the row up to this number. With the main cell there is room for 1 + 3 = 4 needs, and
// further ones aren't drawn.
constexpr std::size_t FURTHER_NEEDS = 3;
constexpr int ROOM_IN_A_BODY = 99;

}  // namespace

// ---- Opening and closing ----

void ResourceBasedCraftGUI::Init() {
    using Self = ResourceBasedCraftGUI;
    craft_button->SetCallbacks({this, &Self::OnCraftButtonPressed},
                               {this, [](Self& self) { self.PrintSelectTips("select", self.CanCraft()); }});
    main_ingredient->SetCallbacks(Callback<>(this, [](Self& self) { self.PrintSelectTips(); }), Callback<>(),
                                  Callback<>(this, &Self::OnChooseItem));
    // Copies are made from the first cell, so an empty list has to be left alone. They are made
    // before the loop below, which gives the callbacks to the copies too.
    while (!ingredients.empty() && ingredients.size() < FURTHER_NEEDS) {
        ingredients.push_back(ExtentionTools::Copy(ingredients[0]));
    }
    for (const Ref<BaseItemCellGUI>& cell : ingredients) {
        // These cells only show needs. The tip is printed as unavailable, and without a gamepad
        // the highlight is taken off again.
        const BaseItemCellGUI::OnItemAction on_over(this, [](Self& self, BaseItemCellGUI& overed) {
            self.PrintSelectTips("select", false);
            if (!for_gamepad()) overed.SetVisualyOveredState(false);
        });
        cell->SetCallbacks(on_over, nullptr, nullptr);
    }
    BaseGUI::Init();
}

// Null at an ordinary station. The choice between crafting here and preaching hangs on this.
PrayCraftGUI* ResourceBasedCraftGUI::sermon() const { return object().GetComponent<PrayCraftGUI>(); }

void ResourceBasedCraftGUI::Open(const Ref<WorldGameObject>& station, CraftType allowed_type) {
    if (is_shown()) return;
    CommonOpen(station, allowed_type);
    SetText(header, KwL::L(station->obj_id));
    // Such a recipe is only reported. It stays in the list, but CraftFor passes over it, so it
    // can't be picked.
    for (const Def<CraftDefinition>& craft : crafts) {
        if (craft->needs.empty()) LogError("Craft ", craft->id, " has no needs!");
    }
    if (UseCustomDecorations()) SetPicture(decoration, station->obj_def->craft_preset);
    main_ingredient->InitInputBehaviour();
    for (const Ref<BaseItemCellGUI>& cell : ingredients) cell->InitInputBehaviour();
    GUIElements::me->resource_picker->ClearResultDelegate();

    // The window is reset and drawn empty first, because RestoreLastCraft may find nothing to
    // restore.
    _current_craft_definition = nullptr;
    _selected_item = nullptr;
    _specific_item = nullptr;
    _state = State::Start;
    Redraw();
    RestoreLastCraft();
}

void ResourceBasedCraftGUI::RestoreLastCraft() {
    if (!craft_component() || craftery_wgo->obj_def->dont_restore_last_craft) return;
    const auto last = GameBalance::me()->GetDataOrNull<CraftDefinition>(craft_component()->last_craft_id());
    // A new item made from the first need stands in for a picked one, so the recipe is looked up
    // among the crafts of this window like after any pick.
    if (last && !last->needs.empty() && last->needs[0]->definition())
        OnResourcePickerClosed(ItemPtr::Make(*last->needs[0]));
}

// ---- Picking ----

void ResourceBasedCraftGUI::OnChooseItem() {
    ChooseItem();
    SetActive(close_btn, false);
}

void ResourceBasedCraftGUI::ChooseItem() {
    _state = State::ChoosingItem;
    const auto filter = [](ResourceBasedCraftGUI& self, const ItemPtr& item) {
        return self.IsItemAllowed(item) ? ItemFilterResult::Active : ItemFilterResult::Inactive;
    };
    GUIElements::me->resource_picker->Open(MainGame::me->player, {this, filter},
                                           {this, &ResourceBasedCraftGUI::OnResourcePickerClosed});
}

// A recipe for all qualities of the thing comes before one for this quality.
Def<CraftDefinition> ResourceBasedCraftGUI::CraftFor(const std::string& item_id) const {
    // The ids are the outer loop, so a recipe for the plain name wins even when it stands later in
    // the list than one for the exact quality. For an id without a suffix both rounds look for the
    // same name.
    for (const std::string& id : {ItemDefinition::StaticGetNameWithoutQualitySuffix(item_id), item_id}) {
        for (const Def<CraftDefinition>& craft : crafts) {
            if (!craft->needs.empty() && craft->needs[0]->id == id) return craft;
        }
    }
    return nullptr;
}

// Asks the same lookup as OnResourcePickerClosed, so an item that the filter lets through also
// gets a recipe.
bool ResourceBasedCraftGUI::IsItemAllowed(const ItemPtr& item) const { return item && CraftFor(item->id); }

void ResourceBasedCraftGUI::OnResourcePickerClosed(const ItemPtr& item) {
    // An answer that comes when the window is hidden or has no station must not get to Redraw,
    // which reads the station.
    if (!is_shown() || !craftery_wgo) return;
    const Def<CraftDefinition> craft = item ? CraftFor(item->id) : nullptr;
    if (craft) {
        _selected_item = item;
        _current_craft_definition = craft;
        // When the recipe asks for the plain name and the item has a quality, the ids differ and
        // that quality is remembered. When the recipe names this very item, there is nothing to
        // add.
        _specific_item = craft->needs[0]->id == item->id ? nullptr : item->definition();
    }
    // This asks for the recipe in force, not the one just found: an item that fits no recipe
    // leaves the earlier choice standing.
    if (item) _state = _current_craft_definition ? State::CraftOrChoose : State::Start;
    if (craft && sermon()) sermon()->OnResourcePickerClosed(item);
    Redraw();
}

// ---- Drawing ----

// Of what the station itself gives, only what its head shows.
std::vector<ItemPtr> ResourceBasedCraftGUI::ShownNeeds() const {
    if (!_current_craft_definition) return {};
    std::vector<ItemPtr> shown = _current_craft_definition->needs;
    // Only the copied list gets the new item, so the recipe itself stays as it is. The amount is
    // kept: a need for 2 of the plain thing becomes 2 of the picked quality. The first entry
    // exists, since CraftFor gives no recipe without needs.
    if (_specific_item) shown[0] = Item::Make(_specific_item->id, shown[0]->value);
    for (const ItemPtr& need : _current_craft_definition->needs_from_wgo) {
        if (Contains(craftery_wgo->obj_def->additional_header_items, need->id)) shown.push_back(need);
    }
    return shown;
}

void ResourceBasedCraftGUI::Redraw() {
    if (object_info) object_info->Draw(craftery_wgo->GetUniversalObjectInfo());
    ExtentionTools::Deactivate(back_for_inactive_stuff);
    std::vector<ItemPtr> needs = ShownNeeds();
    // A first need without a definition drops the recipe here, before CanCraft is asked for the
    // button and the focus.
    if (!needs.empty() && !needs[0]->definition()) {
        _current_craft_definition = nullptr;
        needs.clear();
    }
    const Shared<MultiInventory> goods = multi_inventory();
    needs.empty() ? main_ingredient->DrawEmpty() : main_ingredient->DrawIngredient(needs[0], goods.get());
    SetActive(plus, needs.size() > 1);
    // Need 0 is in the main cell, so cell i shows need i + 1. With three needs, cells 0 and 1 show
    // needs 1 and 2, and cell 2 is given null.
    for (std::size_t i = 0; i < ingredients.size(); ++i) {
        const ItemPtr need = i + 1 < needs.size() ? needs[i + 1] : nullptr;
        ingredients[i]->DrawIngredient(need, goods.get(), false, true, {}, craftery_wgo->data(), {},
                                       need && need->is_multiquality());
    }
    if (craft_list_table) craft_list_table->Reposition();
    craft_button->SetEnabled(CanCraft());
    DrawText();
    FocusOn(CanCraft() ? craft_button->navigation_item : main_ingredient->gamepad_item());
}

void ResourceBasedCraftGUI::DrawText() {
    const std::string& preset = craftery_wgo->obj_def->inventory_preset;
    // The preset picks the wording: with "x" the key is "btn_craft_x", without one it is
    // "btn_craft".
    const std::string suffix = preset.empty() ? "" : "_" + preset;
    const Def<CraftDefinition>& craft = _current_craft_definition;
    if (craft && craft->sub_type == CraftSubType::SurveySciencePoints) {
        // The points are the amount of the first output, or 0 without outputs; 5 points are
        // written as "+(sci)5".
        const int points = craft->output_to_wgo.empty() ? 0 : craft->output_to_wgo[0]->value;
        SetText(label_craft_btn, KwL::L("btn_science_decompose"));
        SetText(label_resourse_hint,
                KwL::L("science_decompose", engine::Join('+', SIENCE_FONT_TOKEN, points)));
    } else {
        SetText(label_craft_btn, KwL::L("btn_craft" + suffix));
        SetText(label_resourse_hint, craft ? "" : KwL::L("craft_pick_res_hint" + suffix));
    }
}

// ---- Crafting ----

MultiqualityIds ResourceBasedCraftGUI::ChosenQualities() const {
    return _specific_item ? MultiqualityIds{_specific_item->id} : MultiqualityIds();
}

bool ResourceBasedCraftGUI::CanCraft() {
    return CanCraft(_current_craft_definition, ChosenQualities(), 1, {});
}

void ResourceBasedCraftGUI::OnCraft() {
    // CanCraft is virtual, so the rules of the embalming table hold here too, though OnCraft isn't
    // overridden.
    if (CanCraft()) OnCraft(_current_craft_definition, _selected_item, ChosenQualities(), 1, {});
}

void ResourceBasedCraftGUI::OnCraftButtonPressed() {
    if (!sermon()) return OnCraft();
    if (sermon()->pray_craft && CanCraft()) sermon()->OnPrayButtonPressed();
}

void ResourceBasedCraftGUI::Update() {
    // The key that has opened the window is not meant for it, nor is a right click, which counts as that key.
    const bool by_key = !for_gamepad() && VornInput::GetKeyDown(GameKey::Interaction) &&
                        !VornInput::GetKeyDown(GameKey::RightClick) && !is_just_opened();
    if (by_key && is_shown_and_top() && CanCraft()) {
        // The key is used up before the craft starts, so that the base Update below doesn't see
        // the same press.
        VornInput::ClearKeyDown(GameKey::Interaction);
        OnCraftButtonPressed();
    }
    BaseCraftGUI::Update();
}

// ---- Embalming ----

void BodyCraftGUI::Open(const Ref<WorldGameObject>& station) {
    if (is_shown()) return;
    // The table comes before the base Open, because that one redraws, and the overrides of
    // CanCraft and DrawText read the body.
    ShowTable(*this, station, *body_panel);
    if (_body) _body->SetInventorySize(ROOM_IN_A_BODY);
    ResourceBasedCraftGUI::Open(station, CraftType::ResourcesBasedCraft);
}

std::string BodyCraftGUI::CheckEmbalmAvailability() const {
    // Without a body or a pick there is no obstacle to name, so the answer is empty. CanCraft
    // therefore asks for the body on its own.
    if (!_body || !_selected_item || !_selected_item->definition()) return {};
    if (_body->HasItemInInventory(_selected_item->id)) return KwL::L("embalm_already_applied");
    const ItemDefinition& remedy = *_selected_item->definition();
    const Item::Skulls skulls = _body->GetBodySkulls();
    // A negative value is what the remedy takes away. With q_minus at -2, one negative skull is
    // too few (1 < 2) and two are enough; zero or more asks for none.
    if (remedy.q_minus < 0 && skulls.negative < -remedy.q_minus)
        return KwL::L("embalm_not_enough", "(rskull)");
    if (remedy.q_plus < 0 && skulls.positive < -remedy.q_plus) return KwL::L("embalm_not_enough", "(skull)");
    return {};
}

bool BodyCraftGUI::CanCraft() {
    return IsOnTable(_body) && CheckEmbalmAvailability().empty() && ResourceBasedCraftGUI::CanCraft();
}

void BodyCraftGUI::DrawText() {
    ResourceBasedCraftGUI::DrawText();
    if (!_selected_item || !_selected_item->definition())
        return SetText(label_resourse_hint, KwL::L("pick_embalming"));
    const std::string obstacle = CheckEmbalmAvailability();
    // The effect is shown even when the remedy can't be applied, with the reason after an empty
    // line.
    SetText(label_resourse_hint, engine::Join(KwL::L("embalming_effect"), '\n',
                                              _selected_item->definition()->GetItemBodyModificators(),
                                              obstacle.empty() ? "" : "\n\n", obstacle));
}
