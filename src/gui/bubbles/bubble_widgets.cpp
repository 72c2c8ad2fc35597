#include "gui/bubbles/bubble_widgets.h"

#include "crafting/craft_types.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "environment/sound/sounds.h"
#include "foundation/kw_commons.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/localized_label.h"
#include "gui/widgets.h"
#include "gui/window_parts.h"
#include "screens/inventory_gui.h"

using engine::Label;
using ExtentionTools::SetActive;

TYPE(BubbleWidgetText, BubbleWidgetBase);
TYPE(BubbleWidgetItem, BubbleWidgetBase);
TYPE(BubbleWidgetProgress, BubbleWidgetBase);
TYPE(BubbleWidgetSeparator, BubbleWidgetBase);
TYPE(BubbleWidgetBlankSeparator, BubbleWidgetBase);
TYPE(BubbleWidgetDarkHeader, BubbleWidgetBase);
TYPE(BubbleWidgetAlchemyItem, BubbleWidgetBase);
TYPE(BubbleWidgetOptionsItem, engine::Component);
METHODS(BubbleWidgetOptionsItem, OnItemSelect, OnItemOver);
TYPE(BubbleWidgetOptions, BubbleWidgetBase);
TYPE(BubbleWidgetTouchActions, BubbleWidgetBase);
METHODS(BubbleWidgetTouchActions, OnUseButtonClickHandler, OnEquipButtonClickHandler,
        OnDestroyButtonClickHandler);

namespace {

constexpr int ITEM_SIZE = 34;
constexpr int ITEM_SIZE_WITH_BACK = 48;
// The rows of a menu share their edges, and leave some room beside their texts.
constexpr int ROW_OVERLAP = 2;
constexpr int ROW_MARGINS = 12;

// Makes a widget as large as the table below it.
void FitAroundTable(engine::Widget& widget) {
    auto* table = widget.object().GetComponentInChildren<engine::Table>(engine::Among::All);
    if (!table) return;
    engine::GuiRect::UpdateAnchorsBelow(table->object());
    table->Reposition();
    widget.SetSize(glm::ceil(engine::GuiRect::BoundsBelow(table->object(), widget.object()).size()));
}

}  // namespace

void BubbleWidgetText::Draw(const BubbleWidgetTextData& entry) {
    const Ref<Label> label = object().GetComponent<Label>();
    label->SetAlignment(entry.alignment);
    if (entry.style == UITextStyles::TextStyle::None) {
        if (entry.font) label->SetFont(entry.font);
        label->SetFontSize(0);
        label->SetSpacing({label->spacing().x, entry.line_spacing});
    }
    UITextStyles::Set(*label, entry.style);
    KwL::EnsureLabelHasCorrectFont(label, false);
    label->SetText(entry.text);
}

void BubbleWidgetItem::Draw(const BubbleWidgetItemData& entry) {
    if (entry.IsEmpty()) return object().SetActive(false);
    BaseItemCellGUI& cell = *object().GetLink<BaseItemCellGUI>();
    cell.DrawItem(entry.item_id, entry.counter, false, true);
    const auto definition = GameBalance::me()->GetDataOrNull<ItemDefinition>(entry.item_id);
    if (!entry.icon_id.empty() && !(definition && definition->is_big())) {
        cell.DrawIcon(entry.icon_id, true, false);
        if (cell.x1.counter)
            cell.x1.counter->SetText(entry.counter == 1 ? "" : std::to_string(entry.counter));
    }
    SetActive(cell.container().counter, true);
    SetActive(cell.quality_icon, entry.show_quality);
    SetActive(cell.container().back, entry.show_back);
    cell.DrawCapIcon(entry.cap_limit);
    ui_widget().SetSize(glm::ivec2(entry.show_back ? ITEM_SIZE_WITH_BACK : ITEM_SIZE));
}

void BubbleWidgetProgress::Draw(const BubbleWidgetProgressData& entry) {
    ui_widget().SetSize(progress_bar->size() + 2 * glm::ivec2(entry.offset_x, entry.offset_y));
    UpdateWidget();
}

void BubbleWidgetProgress::UpdateWidget() {
    const float share = data().progress_delegate();
    progress_bar->SetFill(std::clamp(share, 0.0f, 1.0f));
    ui_widget().SetAlpha(share < 0 ? 0 : 1);
}

void BubbleWidgetSeparator::Draw(const BubbleWidgetSeparatorData& entry) {
    using engine::LabelAlignment, engine::WidgetPivot;
    if (entry.alignment == LabelAlignment::Left) ui_widget().SetPivot(WidgetPivot::Left);
    if (entry.alignment == LabelAlignment::Center) ui_widget().SetPivot(WidgetPivot::Center);
    if (entry.alignment == LabelAlignment::Right) ui_widget().SetPivot(WidgetPivot::Right);
}

void BubbleWidgetDarkHeader::Draw(const BubbleWidgetDarkHeaderData& entry) {
    hdr_label->SetText(entry.text);
    ui_widget().SetWidth(std::max(ui_widget().width(), hdr_label->width() + ROW_MARGINS));
}

// ---- Alchemy ----

void BubbleWidgetAlchemyItem::Draw(const BubbleWidgetAlchemyItemData& entry) {
    if (entry.item_id.empty()) return object().SetActive(false);
    const bool complete = MainGame::me && MainGame::me->save &&
                          MainGame::me->save->IsSurveyComplete(CraftSubType::Alchemy, entry.item_id);
    for (const Ref<Label>& label : {lbl_header, lbl_info, lbl_info_l, lbl_info_r}) {
        label->SetColor(complete ? clr_normal : clr_not_complete);
        label->SetText({});
    }
    if (!complete) {
        lbl_header->SetText(KwL::L("alch_survey_hdr") + KwL::L(":") + "\n" + KwL::L("alch_not_complete"));
    } else if (const auto definition = GameBalance::me()->GetData<ItemDefinition>(entry.item_id)) {
        DrawDetails(*definition);
    }
    for (const Ref<Label>& label : {lbl_info, lbl_info_l, lbl_info_r})
        SetActive(label, !lbl_info_l->text().empty());
    FitAroundTable(ui_widget());
}

void BubbleWidgetAlchemyItem::DrawDetails(const ItemDefinition& definition) {
    const auto alchemy = definition.GetItemDetails().alchemy;
    if (!alchemy) return;
    if (alchemy->details_type == ItemDefinition::ItemDetailsAlchemy::DetailsType::Slots)
        return DrawSlotsInfo(alchemy->slots);
    std::string yields;
    for (const ItemDefinition::AlchemyType kind : alchemy->decomposes)
        yields += engine::Join("(alc", static_cast<int>(kind), ")");
    lbl_header->SetText(KwL::L("alch_decompose") + KwL::L(":") + " " + (yields.empty() ? "-" : yields));
}

void BubbleWidgetAlchemyItem::DrawSlotsInfo(const std::vector<std::vector<bool>>& slots) {
    lbl_header->SetText(KwL::L("alch_slots") + KwL::L(":"));
    std::string gap, tiers, signs;
    for (int i = 0; i < std::ssize(slots); ++i) {
        const char* next_line = i ? "\n" : "";
        gap += next_line;
        tiers += next_line + KwL::L("alc_d_tier") + " " + KwCommons::GetRomeNumber(i + 1);
        signs += next_line;
        for (const bool fits : slots[i]) signs += fits ? "(alc+)" : "(alc-)";
    }
    lbl_info->SetText(gap);
    lbl_info_l->SetText(tiers);
    lbl_info_r->SetText(signs);
}

// ---- The context menu ----

void BubbleWidgetOptionsItem::Draw(const std::string& name, Callback<> callback, bool enabled) {
    object().SetName(name);
    _callback = std::move(callback);
    const Ref<Label> label = object().GetComponentInChildren<Label>(engine::Among::All);
    const Ref<engine::Button> button = object().GetComponent<engine::Button>();
    label->SetText(KwL::L(name));
    if (!enabled) label->SetColor(button->color(engine::ButtonState::Disabled).WithAlpha(1));
    label->SetEffectColor(enabled ? engine::Color::Hex(0) : disable_outline_color);
    button->SetUsable(enabled);
    object().GetLink<engine::Widget>()->SetWidth(label->width() + ROW_MARGINS);
}

void BubbleWidgetOptionsItem::OnItemSelect() { CallCopy(_callback); }

void BubbleWidgetOptionsItem::OnItemOver() {
    if (object().GetLink<engine::Button>()->usable()) Sounds::OnGUIHover(Sounds::ElementType::ItemCell);
}

void BubbleWidgetOptions::Draw(const BubbleWidgetDataOptions& entry) {
    options.Clear();
    ExtentionTools::Deactivate(item_prefab);
    glm::ivec2 size(0);
    for (const BubbleWidgetDataOptions::OptionData& option : entry.options) {
        BubbleWidgetOptionsItem& row = options.Add(item_prefab);
        row.Draw(
            option.name,
            [callback = option.callback, on_hide = entry.on_hide] {
                callback();
                on_hide();
            },
            option.enabled);
        const glm::ivec2 row_size = row.object().GetLink<engine::Widget>()->size();
        size = {std::max(size.x, row_size.x), size.y + row_size.y - ROW_OVERLAP};
    }
    for (const Ref<BubbleWidgetOptionsItem>& row : options)
        row->object().GetLink<engine::Widget>()->SetWidth(size.x);
    ui_widget().SetSize(size);
    engine::GuiRect::UpdateAnchorsBelow(object());
    options.LayOut();
}

// ---- Buttons for fingers ----

void BubbleWidgetTouchActions::Draw(const BubbleWidgetActionsData& entry) {
    const ActionsStateStruct states = GUIElements::me->inventory->GetSelectedItemActionStates(entry.item);
    SetActive(_button_unequip, states.toolbelt);
    SetActive(_button_equip, !states.toolbelt);
    _button_use->SetUsable(states.can_be_used);
    _button_equip->SetUsable(states.can_be_equiped);
    _button_unequip->SetUsable(states.can_be_equiped);
    _button_destroy->SetUsable(states.can_be_destroyed);
    LocalizedLabel::LocalizeAllBelow(object());
    RoomForFingers::MakeBelow(object());
    FitAroundTable(ui_widget());
}

void BubbleWidgetTouchActions::OnUseButtonClickHandler() { GUIElements::me->inventory->OnUseTouch(); }
void BubbleWidgetTouchActions::OnEquipButtonClickHandler() { GUIElements::me->inventory->OnEquipTouch(); }
void BubbleWidgetTouchActions::OnDestroyButtonClickHandler() { GUIElements::me->inventory->OnDestroyTouch(); }
