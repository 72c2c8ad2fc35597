/*
 * Shows a slab's one or two bodies side by side, each in a panel of its own, and keeps them in
 * _bodies so that DropBody can hand over the chosen one.
 */
#include "screens/crafting/body_storage_gui.h"

#include "data/definitions/object_definition.h"
#include "gui/widgets.h"
#include "screens/crafting/base_craft_gui.h"
#include "world/world_game_object.h"

void BodyStorageGUI::Open(const Ref<WorldGameObject>& craft_obj) {
    BaseGUI::Open();
    ShowTable(*this, craft_obj, *body_panels.at(0));
    const bool has_two_places = craft_obj->obj_def->can_insert_items_limit > 1;
    const ItemPtr last = craft_obj->GetBodyFromInventory(false);
    // With a single body on the slab both lookups return the same item, so the second place stays
    // empty instead of showing it twice.
    _bodies = {_body, has_two_places && last != _body ? last : nullptr};

    BodyPanelGUI& second = *body_panels.at(1);
    second.object().SetActive(has_two_places);
    second.Draw(_bodies[1]);
    BindButton(second.btn_remove_body);
    RepositionTableOn(*second.object().parent());
    FocusOn();
}
