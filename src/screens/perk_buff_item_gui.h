#pragma once

#include <string>

#include "gui/widgets_fwd.h"

class PerkDefinition;
struct PlayerBuff;

// A buff with the time that it has left, or a perk, in the list of the inventory page. It grows with its
// text.
class PerkBuffItemGUI : public engine::Component {
public:
    Ref<engine::SceneObject> go_perk, go_buff;
    Ref<engine::Label> txt_header, txt_descr, txt_timer;
    Ref<engine::SpriteWidget> icon_perk, icon_buff;

    void Draw(const Shared<PlayerBuff>& buff);
    void Draw(const PerkDefinition& perk);
    // The time.
    void Redraw();
    void Update() override { Redraw(); }

private:
    void Draw(const std::string& header, const std::string& description, const std::string& icon);

    Shared<PlayerBuff> linked_buff;  // none for a perk
    int _default_hgt = 0;

    FIELDS(PerkBuffItemGUI, go_perk, go_buff, txt_header, txt_descr, txt_timer, icon_perk, icon_buff)
};
