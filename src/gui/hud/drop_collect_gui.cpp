/*
 * Keeps a short list of what was just picked up. OnDropCollected() looks for a line with the same
 * id and adds to it, or copies the template for a new one; money takes the same way under the id
 * "money", counted in hundredths. Each line counts its own time and asks the list to let it go
 * when LIFETIME is over. The list is reached through `_me`, which Start() sets, so what is
 * collected before that is not shown.
 */
#include "gui/hud/drop_collect_gui.h"

#include <cmath>

#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "data/trading.h"
#include "engine/core/time.h"
#include "foundation/text/kwl.h"
#include "gui/item_cell.h"
#include "gui/tables.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

using engine::Tween;
using ExtentionTools::SetActive;

TYPE(DropCollectItem, engine::Component);
TYPE(DropCollectGUI, engine::Component);

namespace {

constexpr float LEAVING_TIME = 0.2f;
constexpr float BELOW_THE_SCREEN = -1;
constexpr float BESIDE_THE_TOUCH_BUTTONS = -72;

}  // namespace

// ---- A line ----

void DropCollectItem::Draw(const Item& i) {
    item_id = i.id;
    n = i.value;
    Redraw();
}

void DropCollectItem::AddMoreItems(int amount) {
    time = 0;
    n += amount;
    Redraw();
}

void DropCollectItem::Redraw() {
    const bool is_money = item_id == "money";
    SetActive(item_icon, !is_money);
    SetActive(txt_right, is_money);
    const Ref<engine::Label>& name = item_icon->item_name;
    KwL::EnsureLabelHasCorrectFont(name, false);
    if (is_money) {
        // Hundredths become silver here: 253 is formatted as 2.53.
        txt_right->SetText(Trading::FormatMoney(n / 100.0f, true, false));
        return name->SetText(KwL::L("Money") + "     ");
    }
    // Asked before the balance, as a tech point gets its icon and name from its id and not from an
    // item definition.
    if (TechDefinition::IsTechPoint(item_id)) {
        item_icon->DrawIcon("i_" + item_id);
        item_icon->DrawQualityIcon(true);
        name->SetText(KwL::L("tech_point_" + item_id));
    } else if (const auto definition = GameBalance::me()->GetData<ItemDefinition>(item_id)) {
        item_icon->DrawIcon(definition->GetIcon());
        definition->TryDrawQualityOrDisableGameObject(item_icon->quality_icon);
        name->SetText(definition->GetItemName());
    } else {
        return LogError("Item definition not found in balance: ", item_id);
    }
    // With the default settings 1 leaves the label empty and 3 gives "3"; with `show_counter_x` it
    // is "x3".
    txt_num->SetText(n == 1 && !show_counter_if_one ? "" : engine::Join(show_counter_x ? "x" : "", n));
}

void DropCollectItem::Update() {
    time += engine::Time::delta();
    if (time > LIFETIME) DropCollectGUI::Despawn(*this);
}

// ---- The list ----

void DropCollectGUI::Start() {
    _me = this;
    if (!item_prefab) LogError("Drop item_prefab is null");
    ExtentionTools::Deactivate(item_prefab);
}

void DropCollectGUI::OnDropCollected(const ItemPtr& item) {
    if (!_me || !_me->item_prefab || !item) return;
    const auto definition = GameBalance::me()->GetDataOrNull<ItemDefinition>(item->id);
    // An id without a definition is not held back here.
    if (definition && definition->is_big()) return;
    for (const Ref<DropCollectItem>& line : _me->_items) {
        if (line->item_id == item->id) return line->AddMoreItems(item->value);
    }
    _me->_items.emplace_back(ExtentionTools::Copy(_me->item_prefab, &_me->grid->object()))->Draw(*item);
    _me->grid->object().SetLocalPosition({VornInput::touch_active() ? BESIDE_THE_TOUCH_BUTTONS : 0, 0, 0});
    _me->grid->Reposition();
}

// 0.53 becomes about 53.05 and is floored to 53. The 0.05 is small enough that a true fraction is
// still cut off: 0.529 gives 52.95 and so 52.
void DropCollectGUI::OnMoneyCollected(float money) {
    // A float lies a little below many a price: 0.53 is 0.52999997.
    OnDropCollected(Item::Make("money", engine::ToInt(std::floor(double{money} * 100 + 0.05))));
}

void DropCollectGUI::Despawn(DropCollectItem& i) {
    // A fading line still runs its Update() and asks again in each frame. It is no longer in
    // `_items` by then, so erase finds nothing and the fade is not started twice.
    if (!_me || !std::erase(_me->_items, &i)) return;
    _me->grid->RemoveChild(i.object());
    engine::Widget& widget = *i.object().GetLink<engine::Widget>();
    WidgetTweenExtensions::ChangeAlpha(widget, widget.alpha(), 0, LEAVING_TIME);
    Tween::MoveY(i.object(), BELOW_THE_SCREEN, LEAVING_TIME).OnDone({&i.object(), &DestroyRow});
}

void DropCollectGUI::RemoveAll() {
    if (!_me) return;
    _me->_items.clear();
    // Searched among the children, as lines that are fading have already left `_items`. The
    // template is spared, since later lines are copied from it.
    for (auto* line : _me->object().GetComponentsInChildren<DropCollectItem>(engine::Among::All)) {
        if (_me->item_prefab != line) DestroyRow(line->object());
    }
}
