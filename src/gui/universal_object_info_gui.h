#pragma once

#include "gui/template_copies.h"
#include "gui/universal_object_info.h"

// The head of a window that belongs to an object: its icon, name and description, and some counted things at
// the right. Each part may be left out.
class UniversalObjectInfoGUI : public engine::Component {
public:
    Ref<engine::Table> table;
    Ref<engine::Label> text_header;
    Ref<engine::Label> text_descr;
    Ref<engine::SpriteWidget> spr_icon;
    Ref<UITableOrGrid> right_items;
    Ref<BaseItemCellGUI> right_item_prefab;
    Ref<engine::SpriteWidget> spr_icon_back;
    Ref<engine::SceneObject> top_separator;

    void Draw(const UniversalObjectInfo& data);

private:
    void DrawIcon(const UniversalObjectInfo& data);
    void DrawRightItems(const UniversalObjectInfo& data);

    TemplateCopies<BaseItemCellGUI> _cells;

    FIELDS(UniversalObjectInfoGUI, table, text_header, text_descr, spr_icon, right_items, right_item_prefab,
           spr_icon_back, top_separator)
};
