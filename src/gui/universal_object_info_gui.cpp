/*
 * Fills the head of an object's window from one record of data. Draw sets the texts, calls
 * DrawIcon and DrawRightItems only if their widgets are set, and lays the table out last, when it
 * is settled which parts are active. The counted items are copies of one prefab and are made anew
 * at each Draw.
 */
#include "gui/universal_object_info_gui.h"

#include "foundation/sprites/easy_sprites_collection.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"

using ExtentionTools::SetActive;

TYPE(UniversalObjectInfoGUI, engine::Component);

void UniversalObjectInfoGUI::Draw(const UniversalObjectInfo& data) {
    if (text_header) text_header->SetText(data.header);
    if (text_descr) text_descr->SetText(data.descr);
    SetActive(text_descr, !data.descr.empty());
    if (spr_icon) DrawIcon(data);
    // The separator is on when either text is empty and off when both are there: a header "Oven"
    // without a description shows it.
    if (text_descr) SetActive(top_separator, data.header.empty() || data.descr.empty());
    if (right_item_prefab) DrawRightItems(data);
    if (table) RepositionTableOn(table->object());
}

void UniversalObjectInfoGUI::DrawIcon(const UniversalObjectInfo& data) {
    // An empty name takes the picture away instead of being looked up.
    spr_icon->SetSprite(data.icon.empty() ? nullptr : EasySpritesCollection::GetSprite(data.icon));
    if (!spr_icon_back) return;
    // The pictures have colours of their own, so it is their plate that is tinted.
    std::string digits = data.icon_color;
    // Spaces are dropped from the copy, so "72 57 3B FF" reads as "72573BFF".
    std::erase(digits, ' ');
    engine::Color tint = spr_icon_back->color();
    tint.FromText(digits);
    spr_icon_back->SetColor(tint);
    // The underscores on both sides count: "i_grn_oven" gets the green plate, "i_grn" the usual
    // one.
    const bool green = data.icon.find("_grn_") != std::string::npos;
    spr_icon_back->SetSprite(EasySpritesCollection::GetSprite(green ? "craft_icon_grn" : "craft_icon"));
}

void UniversalObjectInfoGUI::DrawRightItems(const UniversalObjectInfo& data) {
    // The prefab only serves to be copied, so it is not shown itself.
    ExtentionTools::Deactivate(right_item_prefab);
    SetActive(right_items, !data.right_items.empty());
    // Without this the cells of the last Draw would stay beside the new ones.
    _cells.Clear();
    for (const auto& [id, count] : data.right_items) {
        BaseItemCellGUI& cell = _cells.Add(right_item_prefab);
        cell.DrawItem(id, count, false);
        // Written after DrawItem, so that the plain number stands, for a count of 1 too.
        cell.container().counter->SetText(std::to_string(count));
    }
    _cells.LayOut();
}
