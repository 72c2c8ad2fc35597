/*
 * Fills one entry of the list with either a buff or a perk. Both public Draw overloads set
 * linked_buff first, because the private one reads it to choose between the two halves of the
 * entry and their icons. The entry is then sized to its text, and Redraw, which Update also calls,
 * keeps the time of a buff current.
 */
#include "screens/perk_buff_item_gui.h"

#include "crafting/buff_definition.h"
#include "crafting/player_buff.h"
#include "data/definitions/perk_definition.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "gui/tables.h"
#include "gui/widgets.h"

TYPE(PerkBuffItemGUI, engine::Component);

void PerkBuffItemGUI::Draw(const Shared<PlayerBuff>& buff) {
    linked_buff = buff;
    const Def<BuffDefinition> definition = buff->definition();
    Draw(definition->GetLocalizedName(), definition->GetDescriptionIfExists(), definition->GetIconName());
}

void PerkBuffItemGUI::Draw(const PerkDefinition& perk) {
    // An entry that showed a buff before must forget it, or the buff half and its timer would
    // stay.
    linked_buff = nullptr;
    Draw(KwL::L(perk.id), perk.GetDescriptionIfExists(), perk.GetIcon());
}

void PerkBuffItemGUI::Draw(const std::string& header, const std::string& description,
                           const std::string& icon) {
    ExtentionTools::SetActive(go_buff, static_cast<bool>(linked_buff));
    ExtentionTools::SetActive(go_perk, !linked_buff);
    (linked_buff ? icon_buff : icon_perk)->SetSprite(EasySpritesCollection::GetSprite(icon));
    txt_header->SetText(header);
    txt_descr->SetText(description);
    RepositionTableOn(*txt_descr->object().parent());

    constexpr int MARGINS = 8;
    engine::Widget& frame = *object().GetComponent<engine::Widget>();
    // The height found at the first Draw is kept as the least one, so a later, shorter text can
    // shrink the entry again. With 40 kept and labels of 30 and 22 the frame gets 30 + 22 + 8 =
    // 60; with labels of 10 and 12 it stays at 40.
    if (_default_hgt == 0) _default_hgt = frame.height();
    frame.SetHeight(std::max(_default_hgt, txt_header->height() + txt_descr->height() + MARGINS));
    engine::GuiRect::UpdateAnchorsBelow(object());
    Redraw();
}

void PerkBuffItemGUI::Redraw() {
    if (linked_buff)
        txt_timer->SetText(linked_buff->definition()->do_not_show_timer ? "" : linked_buff->GetTimerText());
}
