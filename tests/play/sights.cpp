#include "play/sights.h"

#include <gtest/gtest.h>

#include "crafting/buffs_gui.h"
#include "data/definitions/game_balance.h"
#include "engine/gui/text/label.h"
#include "game/main_game.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/gui_elements.h"
#include "gui/hud/relation_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/loading_gui.h"
#include "gui/window_parts.h"
#include "map/world_zone_definition.h"
#include "world/world_game_object.h"

namespace {

const std::set<std::string> NEVER_SHOWN = {
    "builds",          // no tab leads to it: desks offer their plans in the crafting window
    "buffs_bar",       // warns of madness, and nothing in the parish costs sanity
    "live_streaming",  // its entry of the main menu is off, since there is no service to connect to
    "rate_us_gui",     // asks for a rating in a store, and the game is in none
};

template <class Bubble>
bool IsOneShown(const GUIElements& gui) {
    return gui.object().GetComponentInChildren<Bubble>() != nullptr;
}

}  // namespace

void Sights::Note(const std::string& name, bool is_in_sight) {
    _all.insert(name);
    if (is_in_sight) _seen.insert(name);
}

void Sights::Note() {
    const GUIElements& gui = *GUIElements::me;
    for (const BaseGUI* window : gui.object().GetComponentsInChildren<BaseGUI>(engine::Among::All)) {
        // These two are never opened: they are always there, and mostly empty.
        const bool is_filled = window == gui.buffs.get()       ? !gui.buffs->icons().empty()
                               : window == gui.buffs_bar.get() ? !gui.buffs_bar->label->text().empty()
                                                               : window->is_shown();
        Note(window->object().name(), is_filled && window->active());
    }
    for (const engine::SceneObject* page : gui.tutorial->object().children()) {
        if (!page->name().starts_with('(')) Note("page " + page->name(), page->active());
    }
    Note("loading", LoadingGUI::is_shown());
    Note("saving", gui.disk_indicator->active());
    Note("relation", gui.relation->active());
    Note("body_arrived", gui.body_arrived_gui->active());
    Note("speech", IsOneShown<SpeechBubbleGUI>(gui));
    Note("answers", IsOneShown<MultiAnswerGUI>(gui));
    Note("tooltip", IsOneShown<TooltipBubbleGUI>(gui));
    Note("context_menu", IsOneShown<ContextMenuBubbleGUI>(gui));

    if (!MainGame::game_started || !BaseGUI::all_guis_closed()) return;
    const std::string here = MainGame::me->player->GetMyWorldZoneId();
    for (const auto& zone : GameBalance::me()->world_zones_data) Note("zone " + zone->id, zone->id == here);
}

void Sights::Add(const Sights& more) {
    for (const std::string& name : more._all) Note(name, more._seen.contains(name));
}

void Sights::ExpectAllSeen() const {
    for (const std::string& name : NEVER_SHOWN) EXPECT_TRUE(_all.contains(name)) << "there is no " << name;
    for (const std::string& name : _all) {
        EXPECT_NE(_seen.contains(name), NEVER_SHOWN.contains(name))
            << name << (_seen.contains(name) ? " is shown after all" : " was not looked at on the road");
    }
}
