/*
 * Draws a body or a zombie worker with its skulls, and serves the windows around a table that
 * holds one. BodyPanelGUI::Draw copies the item's numbers into the skull bar and then has it
 * redraw; DrawWorker takes the same path with the worker's item. BodyTableWindow remembers table
 * and body in ShowTable, and HandOver checks them against the table's present contents before the
 * player gets the body. BodyPartGUI finds its sprites in Reinit and shows them according to
 * existence, hover and selection.
 */
#include "screens/crafting/body_panel_gui.h"

#include <cmath>

#include "characters/worker.h"
#include "data/item.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "gui/gamepad_navigation.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "screens/crafting/autopsy_gui.h"
#include "screens/crafting/base_craft_gui.h"
#include "world/world_game_object.h"

using ExtentionTools::SetActive;

// ---- The skulls ----

void BodyPanelSkullBarGUI::Redraw() {
    // A body that is nearly fresh counts as fresh.
    constexpr int NEARLY_FRESH = 90;
    const int red = std::max(negative, 0), white = std::max(positive, 0), all = red + white;
    const int percent = engine::ToInt(std::ceil(durability * 100));
    const int usable = percent <= NEARLY_FRESH ? percent : 100;
    // Integer division rounds the skulls that are left down, so a partly lost one counts as lost.
    // With 5 white skulls at 72 percent, 5 * 72 / 100 is 3 and lost is 2; at 91 percent usable is
    // 100 and nothing is lost.
    const int lost = white - white * usable / 100;

    _skulls.Clear();
    ExtentionTools::Deactivate(skull_red);
    ExtentionTools::Deactivate(skull_white);
    // Red skulls take the first places: with 2 red and 3 white, indices 0 and 1 are red and 2 to 4
    // white.
    for (int i = 0; i < all; ++i) _skulls.Add(i < red ? skull_red : skull_white);
    grid->Reposition();
    // Must be set before the next call, which otherwise logs an error and leaves the skulls
    // uncoloured.
    _drawn = true;
    RedrawFilledSkulls();

    back->SetWidth(all * SKULL_WIDTH + 3);
    SetActive(green_back, lost > 0);
    green_back->SetWidth(lost * SKULL_WIDTH + 2);
    // The second test keeps the bar for 91 to 99 percent, where no skull is lost but the body is
    // no longer whole.
    SetActive(green_bar, lost > 0 || percent < usable);
    // The cast comes before the division, so the bar keeps the fraction that lost drops. With 5
    // white skulls at 72 percent it is (28 * 5 * 12 / 100 + 1) / 182, or 17.8 of 182 units.
    green_bar->SetValue((static_cast<float>((100 - usable) * white * SKULL_WIDTH) / 100 + 1) / BAR_WIDTH);
    txt_percent->SetText(LocalNumbers(engine::Join(percent, '%')));
    // Its own place is its right end.
    const int right_of_middle = bar_align == Align::Left ? all : all - all / 2;
    // With 7 skulls, Left gives (7 - 4) * 12 = 36, while Center gives 7 - 3 = 4 and so an offset
    // of 0.
    object().SetLocalPosition({(right_of_middle - 4) * SKULL_WIDTH, 0, 0});
}

void BodyPanelSkullBarGUI::RedrawFilledSkulls() {
    if (!_drawn) return LogError("skulls is null in body");
    for (const Ref<engine::SpriteWidget>& skull : _skulls) skull->SetColor({1, 1, 1, INACTIVE_ALPHA});
}

// ---- The panel ----

void BodyPanelGUI::Draw(const ItemPtr& body) {
    SetActive(skull_bar, static_cast<bool>(body));
    SetUsable(btn_remove_body, static_cast<bool>(body));
    SetText(txt_description, {});
    SetText(txt_state, {});

    const Shared<Worker> worker = body ? body->worker() : nullptr;
    const ItemPtr zombie = worker ? worker->GetOnGroundItem() : nullptr;
    SetPicture(spr_body, zombie ? zombie->GetIcon() : "i_body");
    if (spr_body) spr_body->SetAlpha(body ? 1 : 0.2f);
    // A body's sub_name wins over the worker's efficiency text, and that wins over the plain word
    // for a body or for none.
    std::string name = worker ? worker->GetWorkerEfficiencyText() : KwL::L(body ? "body" : "txt_no_body");
    if (body && !body->sub_name.empty()) name = body->sub_name;
    SetActive(txt_body, !name.empty());
    SetText(txt_body, name);
    // Everything above also clears the panel for a missing body; what follows reads the item and
    // needs one.
    if (!body) return;

    const Item::Skulls skulls = body->GetBodySkulls();
    skull_bar->negative = skulls.negative;
    skull_bar->positive = skulls.positive;
    skull_bar->durability = body->durability();
    skull_bar->Redraw();
    // Rounded up just as in the skull bar, so that text and bar name the same percentage.
    const int percent = engine::ToInt(std::ceil(body->durability() * 100));
    SetText(txt_state, KwL::L("body_state", skulls.negative, skulls.positive, percent));
}

void BodyPanelGUI::DrawWorker(const Ref<WorldGameObject>& worker, const std::string& no_worker_string) {
    const bool exists = worker && worker->IsWorker() && worker->worker();
    Draw(exists ? worker->worker()->GetOnGroundItem() : nullptr);
    // Comes after Draw, which has just written its own text for an empty panel into the same
    // label.
    if (!exists) SetText(txt_body, "\n\n" + KwL::L(no_worker_string));
    SetActive(no_body_go, !exists);
}

// ---- The windows around a table ----

void BodyTableWindow::ShowTable(BaseGUI& window, const Ref<WorldGameObject>& table, BodyPanelGUI& panel) {
    _table = table;
    _body = table->GetBodyFromInventory();
    panel.Draw(_body);
    window.BindButton(panel.btn_remove_body);
    auto* head = window.object().GetComponentInChildren<UniversalObjectInfoGUI>(engine::Among::All);
    if (head) head->Draw(table->GetUniversalObjectInfo());
}

bool BodyTableWindow::IsOnTable(const ItemPtr& body) const {
    // Looks into the table's inventory as it is now, since the body may have left it after
    // ShowTable.
    return body && _table && !_table->is_removed() && Contains(_table->data()->inventory, body);
}

// The body is taken by value, so the item stays held here even if the window's own _body changes
// during the handover.
void BodyTableWindow::HandOver(BaseGUI& window, ItemPtr body) {
    if (!IsOnTable(body)) return;
    _table->GiveItemToPlayersHands(body);
    window.Hide(false);
}

// ---- The place of a part ----

void BodyPartGUI::Init() {
    const Callback<> on_over(this, &BodyPartGUI::OnOver), on_out(this, &BodyPartGUI::OnOut),
        on_select(this, &BodyPartGUI::OnPartSelect);
    // The same three callbacks serve the gamepad item here and the pointer events below, so both
    // kinds of input behave alike.
    object().GetOrAddComponent<GamepadNavigationItem>().SetCallbacks(on_over, on_out, on_select);
    WidgetTweenExtensions::InitEventTriggers(this, on_over, on_out, on_select);
}

void BodyPartGUI::Reinit() {
    for (auto* sprite : object().GetComponentsInChildren<engine::SpriteWidget>(engine::Among::All)) {
        for (const auto& [word, field] :
             {std::pair{"back", &_sprite_back}, {"selected", &_sprite_selected}, {"frame", &_sprite_frame}}) {
            // Any part of the name may match, and a later match replaces an earlier one, so each
            // word should occur in the name of one sprite only.
            if (sprite->object().name().find(word) == std::string::npos) continue;
            *field = sprite;
            sprite->object().SetActive(true);
        }
    }
}

void BodyPartGUI::Open(AutopsyGUI& autopsy_gui, bool exists) {
    _autopsy_gui = &autopsy_gui;
    _exists = exists;
    object().SetActive(exists);
    object().GetOrAddComponent<GamepadNavigationItem>().set_active(exists);
    _sprite_frame->SetColor(BaseGUI::for_gamepad() ? gamepad_frame_color : mouse_frame_color);
    // Starts without the frame, which a former hover may have left visible.
    OnOut();
    SetActive(_sprite_back, exists);
    SetActive(_sprite_selected, exists);
}

void BodyPartGUI::OnOver() { SetActive(_sprite_frame, _exists); }

void BodyPartGUI::OnOut() { SetActive(_sprite_frame, false); }

// A missing part stays unselected whatever is asked.
void BodyPartGUI::ChangeSelectionState(bool active) { SetActive(_sprite_selected, _exists && active); }
