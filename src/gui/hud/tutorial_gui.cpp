#include "gui/hud/tutorial_gui.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "characters/player_character.h"
#include "engine/animation/tween.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/hud/relation_gui.h"
#include "gui/localized_label.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "world/world_game_object.h"

using engine::Tween;

TYPE(TutorialGUI, BaseGUI);
METHODS(TutorialGUI, TestTutorialID);
TYPE(TutorialArrowGUI, engine::Component);
TYPE(NewBodyArrivedGUI, engine::Component);

namespace {

// From the edges of the screen to where the arrow can stand and be seen whole.
constexpr glm::vec2 ARROW_MARGIN(10, 38);

// The lower right corner of what the dial, the bars and the quests cover.
glm::vec2 HudCorner(glm::vec2 screen) {
    const glm::vec2 corner = HUD::left_corner();
    return {corner.x - screen.x / 2, screen.y / 2 - corner.y};
}

// The lower left corner of the name of the place, or of the card of a person with all his tasks.
glm::vec2 NameCorner(glm::vec2 screen) {
    constexpr glm::vec2 BESIDE_THE_CARD(10, 14);
    const Ref<RelationGUI> relation = GUIElements::me->relation;
    if (!relation || !relation->active()) return screen / 2.0f - HUD::RIGHT_CORNER;
    const engine::SceneObject& middle = GUIElements::me->screen_size_widget->object();
    return engine::GuiRect::BoundsBelow(relation->object(), middle).min - BESIDE_THE_CARD;
}

// How high the arrow can stand there, below the name or the upper edge.
float HighestAt(float x, glm::vec2 screen) {
    const glm::vec2 name = NameCorner(screen);
    return (x > name.x ? name.y : screen.y / 2) - ARROW_MARGIN.y;
}

// Over what the player stands at it is seen even beside the bars, as the keys are.
bool IsInSight(glm::vec2 point, glm::vec2 screen, bool is_at_hand) {
    const glm::vec2 hud = HudCorner(screen);
    return std::abs(point.x) <= screen.x / 2 - ARROW_MARGIN.x && point.y >= ARROW_MARGIN.y - screen.y / 2 &&
           point.y <= HighestAt(point.x, screen) && (is_at_hand || point.x >= hud.x || point.y <= hud.y);
}

// What is written over it, if that is seen.
Ref<InteractionBubbleGUI> HintsOver(const WorldGameObject& wgo) {
    const Ref<InteractionBubbleGUI> hints = InteractionBubbleGUI::GetBubble(wgo.unique_id);
    return hints && hints->linked_tf && hints->active() && hints->widget()->alpha() > 0 ? hints : nullptr;
}

// At the edge of the screen, or before the buttons for fingers; what else always lies there pushes it further
// in.
glm::vec2 AtEdgeTowards(glm::vec2 point, glm::vec2 screen) {
    constexpr glm::vec2 TOOLBAR(80, 40);
    constexpr float FINGER_BUTTONS = 140;
    const glm::vec2 half = screen / 2.0f, hud = HudCorner(screen), name = NameCorner(screen);
    glm::vec2 edge = half / glm::vec2(1.1f, 16 / 15.0f);
    if (VornInput::touch_active()) edge.x = half.x - FINGER_BUTTONS;
    glm::vec2 place = glm::clamp(point, -edge, edge);
    const glm::vec2 under_hud(hud.x - place.x, place.y - hud.y);
    if (under_hud.x > 0 && under_hud.y > 0) {
        under_hud.x < under_hud.y ? place.x = hud.x : place.y = hud.y;
    } else if (place.x > name.x) {
        // Below it, if there is room.
        name.y > -edge.y ? place.y = std::min(place.y, name.y) : place.x = name.x;
    } else if (std::abs(place.x) < TOOLBAR.x) {
        place.y = std::max(place.y, TOOLBAR.y - half.y);
    }
    return glm::round(place);
}

}  // namespace

// ---- The pages ----

void TutorialGUI::Init() {
    BaseGUI::Init();
    for (engine::SceneObject* child : object().children()) {
        if (!child->name().starts_with('(')) _children.emplace_back(child);
    }
}

void TutorialGUI::Open(const std::string& id, Callback<> on_closed) {
    LogInfo("Open tutorial window id = ", id);
    // Whichever page it is comes on anew, and so learns of the device in use.
    for (const Ref<engine::SceneObject>& page : _children) page->SetActive(false);
    BaseGUI::Open();
    _on_closed = std::move(on_closed);
    PrintTips({GameKeyTip(GameKey::Select, "ok")});
    if (MainGame::me && MainGame::me->player) MainGame::me->player->SetParam("tut_shown_" + id, 1);
    for (const Ref<engine::SceneObject>& page : _children) {
        page->SetActive(page->name() == id);
    }
}

void TutorialGUI::OnInputSourceChanged() {
    BaseGUI::OnInputSourceChanged();
    // As when it opens: the page comes on anew.
    for (const Ref<engine::SceneObject>& page : _children) {
        if (!page->active_self()) continue;
        page->SetActive(false);
        page->SetActive(true);
    }
}

void TutorialGUI::Update() {
    BaseGUI::Update();
    if (is_shown_and_top() && TakeOnlyAnswer()) OnClosePressed();
}

void TutorialGUI::Hide(bool play_hide_sound) {
    // Taken first: who hears of the closing may open the next page.
    const Callback<> on_closed = std::exchange(_on_closed, nullptr);
    BaseGUI::Hide(play_hide_sound);
    on_closed();
}

// ---- The arrow ----

void TutorialArrowGUI::AttachToWGO(const Ref<WorldGameObject>& wgo) {
    if (std::exchange(_attached_wgo, wgo) != wgo) _over_his_hat = {};
    object().SetActive(bool(wgo));
}

void TutorialArrowGUI::LateUpdate() {
    if (!_attached_wgo || _attached_wgo->is_removed()) return AttachToWGO(nullptr);
    const MainGame& game = *MainGame::me;
    const auto move_to = [&](glm::vec3 place) -> glm::vec2 {
        ExtentionTools::SetGUIPosToWorldPos(object(), place, *game.world_cam, *game.gui_cam);
        return object().local_position();
    };
    const Ref<InteractionBubbleGUI> hints = HintsOver(*_attached_wgo);
    constexpr int ONE_LINE = 14;  // the arrow's picture leaves room for it
    const int rise = hints ? std::max(0, hints->widget()->height() - ONE_LINE) : 0;
    const bool is_at_hand = InteractionBubbleGUI::IsAtHand(_attached_wgo->unique_id);
    glm::vec3 place = _attached_wgo->bubble_pos();
    if (is_at_hand) {
        place.y += _over_his_hat.Lift(
            place, true, hints ? hints->linked_tf->position().y + hints->lift : OverHisHat::Top());
    } else {
        constexpr float WIDTH = 60;
        const glm::vec3 room(0, ONE_LINE * VornConsts::ART_PIXEL, 0);
        place.y += _over_his_hat.Lift(place, OverHisHat::Covers(place + room, WIDTH),
                                      OverHisHat::TopOfKeys() - room.y);
    }
    const glm::vec2 foot = move_to(_attached_wgo->object().position());
    const glm::vec2 top = move_to(place) + glm::vec2(0, rise);
    const glm::vec2 screen = GUIElements::me->screen_size_widget->size();

    // Over something tall it stops there, beside the hints if there are some.
    glm::vec2 over(top.x, std::min(top.y, std::max(foot.y, HighestAt(top.x, screen))));
    constexpr float BESIDE_HINTS = 25, RIM = 8;
    if (rise > 0 && over.y < top.y - RIM) over.x += over.x > 0 ? -BESIDE_HINTS : BESIDE_HINTS;
    const bool is_over = IsInSight(over, screen, is_at_hand);
    object().SetLocalPosition({is_over ? over : AtEdgeTowards(top, screen), 0});
    object().SetLocalAngles({0, 0, is_over ? 0 : glm::degrees(std::atan2(top.y, top.x)) + 90});
    inside_obj->SetActive(BaseGUI::all_guis_closed() && game.player_char &&
                          game.player_char->control_enabled());
    inside_obj->SetLocalPosition({0, 4 * std::sin(engine::Time::fixed_now() * time_k) + 4, 0});
}

// ---- The notice ----

void NewBodyArrivedGUI::Display() {
    if (object().active_self()) return;
    ExtentionTools::Activate(_parent_object);
    object().SetActive(true);
    LocalizedLabel::LocalizeAllBelow(object());
    Tween::MoveLocalY(object(), _visible_point_y, _appear_time)
        .OnDone({this, [](NewBodyArrivedGUI& self) {
                     KwTimer::AddTimer(self._display_time, {&self, &NewBodyArrivedGUI::SlideOut});
                 }});
}

void NewBodyArrivedGUI::SlideOut() {
    Tween::MoveLocalY(object(), _default_point_y, _hide_time)
        .OnDone({this, &NewBodyArrivedGUI::OnAnimationComplete});
}

void NewBodyArrivedGUI::OnAnimationComplete() {
    Tween::StopAll(object());
    object().SetLocalPosition({object().local_position().x, _default_point_y, 0});
    object().SetActive(false);
}
