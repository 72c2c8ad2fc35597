/*
 * Fills one window for three uses: offering a tech for purchase, announcing a forced one, and
 * listing items. Each use runs through Begin, which opens the window and resets the shared
 * widgets, then adds copies of the row template, sets the buttons and ends in LayOut. Forced
 * openings that come while the window is shown or closing wait in a queue, and Close shows the one
 * at its front.
 */
#include "screens/tech_unlock_dialog_gui.h"

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "environment/sound/sounds.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "screens/tech_tree_gui.h"
#include "screens/tech_tree_items.h"

using ExtentionTools::SetActive;

TYPE(TechUnlockDialogGUI, BaseGUI);

void TechUnlockDialogGUI::Init() {
    _dialog_buttons = object().GetComponentInChildren<DialogButtonsGUI>(engine::Among::All);
    _dialog_buttons->Init();
    // Only copies of the template are to be seen, so it is hidden itself.
    SetActive(_unlock_template, false);
    BaseGUI::Init();
}

void TechUnlockDialogGUI::Open(Def<TechDefinition> tech, Callback<> on_hide, bool forced_unlock,
                               bool reveal_tech, bool show_tech_tree_after, bool pseudotech) {
    LogInfo("TechUnlockDialogGUI, tech = ", tech ? tech->id : "NULL", ", forced_unlock = ", forced_unlock,
            ", reveal_tech = ", reveal_tech, ", show_tech_tree_after = ", show_tech_tree_after);
    // Without a tech the window is left alone, and `on_hide` runs at once, so that whoever waits
    // for it can go on.
    if (!tech) return on_hide();
    if (reveal_tech && !forced_unlock)
        LogError("Reveal tech dialog should be forced, not optional, tech id = ", tech->id);
    Opening opening{std::move(tech), std::move(on_hide),   forced_unlock,
                    reveal_tech,     show_tech_tree_after, pseudotech};
    // Only forced openings wait; an optional one goes straight to Show. `_closing` covers the time
    // inside Close when the window may be hidden already: what is asked for then joins the end of
    // the queue, and keeps its turn.
    if (forced_unlock && (is_shown() || _closing)) return _waiting.push_back(std::move(opening));
    Show(opening);
}

void TechUnlockDialogGUI::Show(const Opening& opening) {
    const bool forced = opening.forced_unlock;
    Begin(KwL::L(opening.tech->id), forced ? KwL::L("youve_unlocked_tech") : "", forced, opening.on_hide);
    for (const Shared<TechUnlock>& unlock : opening.tech->GetVisibleUnlocksList())
        _unlocks.Add(_unlock_template).Draw(*unlock, false);
    if (forced) {
        Sounds::PlaySound("unlock");
        // The button is pressed long after the caller's local `opening` is gone, so the callback
        // holds a copy.
        _dialog_buttons->Set("OK", {this, [opening](TechUnlockDialogGUI& self) { self.Accept(opening); }});
    } else {
        OfferPurchase(opening.tech);
    }
    LayOut();
}

void TechUnlockDialogGUI::OpenAsItemsList(const std::string& sub_header_translated,
                                          const std::vector<ItemPtr>& items, Callback<> on_hide) {
    Begin(KwL::L("information"), sub_header_translated, false, std::move(on_hide));
    // Begin hides the subheader when the opening is not forced, and the list needs it.
    SetActive(subheader_container, true);
    // The limit counts places in the list, so an item skipped for lack of a definition still uses
    // one up.
    for (int i = 0; i < std::ssize(items) && i < TechDefinition::MAX_VISIBLE_UNLOCKS; ++i) {
        const auto definition = GameBalance::me()->GetDataOrNull<ItemDefinition>(items[i]->id);
        if (!definition) {
            LogWarning("Item definition is null for id = ", items[i]->id);
            continue;
        }
        _unlocks.Add(_unlock_template)
            .Draw({EasySpritesCollection::GetSprite(definition->GetIcon()), definition->TryGetQualitySprite(),
                   definition->GetItemName(), definition->GetItemDescription()});
    }
    _dialog_buttons->Set("OK", {this, &TechUnlockDialogGUI::OnClosePressed});
    LayOut();
}

void TechUnlockDialogGUI::Begin(const std::string& header, const std::string& sub_header, bool forced,
                                Callback<> on_hide) {
    BaseGUI::Open();
    TooltipsManager::HideCurrentTooltip();
    SetOnHide(std::move(on_hide));
    SetActive(_close_button, !forced);
    SetActive(subheader_container, forced);
    // The price starts hidden for all uses, and OfferPurchase alone shows it again.
    label_cost->object().parent()->SetActive(false);
    label_header->SetText(header);
    subheader->SetText(sub_header);
    _unlocks.Clear();
}

void TechUnlockDialogGUI::OfferPurchase(const Def<TechDefinition>& tech) {
    label_cost->object().parent()->SetActive(true);
    const bool enough =
        DrawTechPrice(*label_cost, *tech, c_price_normal, c_price_not_enough, c_price_disabled);
    const Callback<> buy(this, [tech](TechUnlockDialogGUI& self) {
        Sounds::PlaySound("unlock");
        MainGame::me->save->BuyTech(tech->id);
        self.Hide();
    });
    _dialog_buttons->Set("unlock", buy, "cancel", {this, &TechUnlockDialogGUI::OnClosePressed});
    // Enough points do not suffice: a tech whose state is Unavailable keeps the buttons disabled
    // too.
    _dialog_buttons->SetEnabled(enough && tech->GetState() != TechDefinition::TechState::Unavailable);
}

void TechUnlockDialogGUI::LayOut() {
    // The rows are placed first, because the height is measured from them. It is rounded to an
    // even number: 103.2 is halved to 51.6, rounded to 52 and doubled to 104. The anchors come
    // last, to follow the new height.
    table->Reposition();
    // The frame is tied to the widget around the rows.
    const glm::vec2 size = engine::GuiRect::BoundsBelow(table->object(), table->object()).size();
    _rows->SetHeight(RoundToInt(size.y / 2) * 2);
    UpdateAllAnchors();
}

void TechUnlockDialogGUI::Accept(const Opening& opening) {
    GameSave& save = *MainGame::me->save;
    // The save changes before Close, which may open the tree at this tech. A pseudotech leaves the
    // save as it is.
    if (!opening.pseudotech)
        opening.reveal_tech ? save.RevealHiddenTech(opening.tech->id) : save.UnlockTech(opening.tech->id);
    Close(true, opening.show_tech_tree_after ? opening.tech->id : "");
}

void TechUnlockDialogGUI::Close(bool play_hide_sound, const std::string& tech_to_show) {
    _closing = true;
    BaseGUI::Hide(play_hide_sound);
    if (!tech_to_show.empty()) GUIElements::me->tech_tree->OpenTech(tech_to_show);
    _closing = false;

    if (!MainGame::game_started) _waiting.clear();
    // Something opened during the hiding may occupy the window again. The queue then stays until
    // the next Close.
    if (_waiting.empty() || is_shown()) return;
    // The entry leaves the queue before it is shown, so the queue holds only openings that still
    // wait.
    const Opening next = std::move(_waiting.front());
    _waiting.pop_front();
    Show(next);
}
