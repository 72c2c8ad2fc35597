/*
 * Draws the state of the player and of the day over the world. Update() runs in each frame and
 * copies health, energy, sanity, points and time from the save, the player and TimeOfDay into bars
 * and labels. The toolbar and the sin icons are drawn only on demand, by Redraw(), when the HUD is
 * enabled or the input device changes. At the end of a day the circle of sins turns by one place,
 * and the icons are then dealt out anew. Init() has to come first, as it records the looks that
 * the icons exchange.
 */
#include "gui/hud/hud.h"

#include <cmath>

#include "characters/player_character.h"
#include "characters/player_component.h"
#include "crafting/sins.h"
#include "environment/time_of_day.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "story/quest_list_gui.h"
#include "world/world_game_object.h"

using engine::Tween;
using ExtentionTools::SetActive;

TYPE(HUDSinIcon, engine::Component);
TYPE(HUDTechPointsBar, AnimatedGUIPanel);
TYPE(HUDTechTrashCan, AnimatedGUIPanel);
TYPE(HUDRelationBubble, AnimatedGUIPanel);
TYPE(HUD, engine::Component);

namespace {

constexpr int WEEK = 6;
// Counted from zero: the fourth of the six icons shows today's sin.
constexpr int TODAYS_PLACE = 3;

bool HasPlayer() { return MainGame::me && MainGame::me->player && MainGame::me->save; }
bool IsLit(SinType sin) { return HasPlayer() && MainGame::me->save->GetSinState(sin); }

void SetShare(const Ref<engine::ProgressBar>& bar, float share) {
    if (bar) bar->SetValue(share);
}

}  // namespace

// ---- Its small parts ----

HUDSinIcon::Look HUDSinIcon::look() const { return {spr_back->sprite(), spr_active->sprite(), glow_color}; }

// An icon keeps its place and takes on the look of another sin. The looks come from the copies
// made in Init(), since the icons themselves are overwritten one by one.
void HUDSinIcon::Draw(SinType sin_type, const Look& look) {
    spr_back->SetSprite(look.back);
    spr_active->SetSprite(look.active);
    glow_color = look.glow;
    _sin_type = sin_type;
    Redraw();
}

void HUDSinIcon::Redraw() { spr_active->SetEnabled(IsLit(_sin_type)); }

void HUDTechPointsBar::Redraw() {
    if (HasPlayer()) label->SetText(PlayerComponent::GetTechPointsString(" "));
}

glm::vec2 HUDTechPointsBar::GetTechPointsCounterPosition(const std::string& tech_type) const {
    const Ref<engine::SceneObject> place = tech_type == "r"   ? pos_r
                                           : tech_type == "g" ? pos_g
                                           : tech_type == "b" ? pos_b
                                                              : nullptr;
    return place ? glm::vec2(place->position()) : glm::vec2(0);
}

// 2 becomes "+(positive)2" and -3 becomes "-(negative)3"; the sign stands in the prefix, so the
// number itself goes without.
std::string HUDRelationBubble::GetRelationChangeString(int delta) {
    return engine::Join(delta >= 1 ? "+(positive)" : "-(negative)", std::abs(delta));
}

void HUDRelationBubble::OnChangedRelation(int delta) {
    label->SetText(KwL::L("relation") + KwL::L(":") + " " + GetRelationChangeString(delta));
    Show();
}

// ---- Showing and hiding ----

void HUD::Init() {
    VornInput::on_input_changed().Add({this, &HUD::Redraw});
    panel = object().GetComponent<engine::Panel>();
    // Set before Update(), which returns at once without it.
    _inited = true;
    Update();
    if (version_label) version_label->SetText({});
    // To be done once only: a second round would make twelve looks, and RedrawSinsIcons() draws
    // nothing unless there are six.
    for (const Ref<HUDSinIcon>& icon : sin_icons) _sin_looks.push_back(icon->look());
    if (tech_points_bar) tech_points_bar->Init();
    if (tech_trash_can) tech_trash_can->Init();
    if (relation_bubble) relation_bubble->Init();
}

void HUD::OnEnable() {
    if (!_inited) return;
    Redraw();
    Update();
}

void HUD::ToolbarSetEnabled(bool enabled) {
    SetActive(toolbar, enabled);
    SetActive(tech_trash_can, enabled);
}

// A quest list that ends at 150 makes the corner 158 high; one that ends at 100 leaves it at 130.
glm::vec2 HUD::left_corner() {
    constexpr float WIDTH = 180, LEAST_HEIGHT = 130, BELOW_QUESTS = 8;
    const Ref<QuestListGUI> quests = GUIElements::me->quest_list;
    return {WIDTH, std::max(LEAST_HEIGHT, quests ? quests->lower_end() + BELOW_QUESTS : 0)};
}

// Points are counted from the middle of the screen, with y upwards. On a screen of 1000 by 600,
// (-400, 200) lies 100 from the left edge and 100 from the top, within 180 by 130, and so is
// covered.
bool HUD::Covers(glm::vec2 point) {
    const glm::vec2 half = glm::vec2(GUIElements::me->screen_size_widget->size()) / 2.0f;
    const glm::vec2 corner = point.x < 0 ? left_corner() : RIGHT_CORNER;
    return half.x - std::abs(point.x) < corner.x && half.y - point.y < corner.y;
}

// ---- Drawing ----

void HUD::Update() {
    if (!_inited || !MainGame::game_started || !HasPlayer()) return;
    const GameSave& save = *MainGame::me->save;
    WorldGameObject& player = *MainGame::me->player;
    SetShare(bar_hp, save.GetHPPercentage());
    SetShare(bar_energy, player.energy() / save.max_energy);
    SetShare(bar_sanity, player.sanity() / save.max_sanity);

    if (day_label) day_label->SetText(KwL::L("hud_day", save.day));
    for (const auto& [label, points] : {std::pair(r_label, "r"), {g_label, "g"}, {b_label, "b"}}) {
        if (label) label->SetText(std::to_string(RoundToInt(player.GetParam(points))));
    }
    if (hint_x && MainGame::me->player_char) {
        const char* hint = MainGame::me->player_char->has_overhead() ? "(X) - drop" : "(X) - attack/use tool";
        // Set only when it differs, as this runs in each frame.
        if (hint_x->text() != hint) hint_x->SetText(hint);
    }
    if (TimeOfDay::me) RedrawTime(TimeOfDay::me->GetTimeK());
}

// A curve value of 0.5 gives a turn of 0, and the widgets of the day are fully visible. 0.25 gives
// -90 degrees and shows both groups at half strength; 0 and 1 give half a turn and leave only
// those of the night.
void HUD::RedrawTime(float time_k) {
    SetShare(time_meter, time_k);
    // In whole degrees, so that the dial is not drawn anew in each frame.
    const float turn = RoundEven((time_k_to_lighttime.Evaluate(time_k) - 0.5f) * 360);
    if (time_circle_rotating) time_circle_rotating->SetLocalAngles({0, 0, turn});
    const float night = std::abs(turn) / 180;
    for (const Ref<engine::Widget>& widget : appear_at_day) widget->SetAlpha(1 - night);
    for (const Ref<engine::Widget>& widget : appear_at_night) widget->SetAlpha(night);
}

void HUD::UpdateZoneInfo(const std::string& name, const std::string& description) {
    zone_name->SetText(name);
    zone_descr->SetText(description);
    SetActive(zone_descr_object, !description.empty());
}

void HUD::Redraw() {
    if (!object().active_self()) return;
    if (toolbar) toolbar->Redraw();
    RedrawSinsIcons();
}

void HUD::RedrawSinsIcons() {
    if (std::ssize(_sin_looks) != WEEK) return;
    const int day = MainGame::me && MainGame::me->save ? MainGame::me->save->day_of_week() : 0;
    for (int place = 0; place < WEEK; ++place) {
        // On day 2 the place of today, 3, gets slot (3 - 2 + 6 + 3) % 6 = 4, which is sin 5.
        // Adding WEEK keeps the sum from going below zero, where % would give a negative index:
        // place 0 on day 5 would be -2 without it, and is 4 with it.
        const int slot = (place - day + WEEK + TODAYS_PLACE) % WEEK;
        sin_icons[place]->Draw(static_cast<SinType>(slot + 1), _sin_looks[slot]);
    }
    const HUDSinIcon& today = *sin_icons[TODAYS_PLACE];
    // A fade that is still running would change the alpha of the new colour.
    _glow_fade.Stop();
    sin_glow->SetColor(today.glow_color);
    if (IsLit(today.sin_type())) FadeGlow(1);
}

void HUD::FadeGlow(float alpha) {
    _glow_fade.Stop();
    _glow_fade = Tween::Value<float>({sin_glow, &engine::Widget::alpha},
                                     {sin_glow, &engine::Widget::SetAlpha}, alpha, SIN_CIRCLE_ANIM_TIME);
}

void HUD::OnEndOfDay() {
    // A turn of -60 degrees is one place of six. When it ends, the circle jumps back to 0 and the
    // icons are dealt out by the new day in the same step, so the jump is not seen. The save must
    // have gone on to the new day by then.
    Tween::Turn(sins_circle->object(), -360 / WEEK, SIN_CIRCLE_ANIM_TIME)
        .OnDone({this, [](HUD& self) {
                     self.sins_circle->object().SetLocalAngles({0, 0, 0});
                     self.RedrawSinsIcons();
                 }});
    // Fades out in the same time as the circle turns; RedrawSinsIcons() lights it again if the new
    // sin is lit.
    if (sin_glow->alpha() > 0) FadeGlow(0);
    Update();
}
