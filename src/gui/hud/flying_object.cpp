/*
 * Flies icons across the screen and hands over what they bring on arrival. Both factories go
 * through Create(), which copies one template and places it where a point of the world appears in
 * the GUI. An icon then flies straight towards `dest` in Update(), unless a StartSmooth method
 * turns `_flying` off and leaves the movement to tweens, which start in the next LateUpdate().
 * Whichever way it takes, it ends in OnReachedDestination(), which destroys the icon, gives the
 * buff and calls back.
 */
#include "gui/hud/flying_object.h"

#include <glm/geometric.hpp>

#include "characters/player_holds.h"
#include "crafting/buff_definition.h"
#include "crafting/buffs_logics.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/main_game.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"

using engine::SceneObject;
using engine::Tween;

TYPE(FlyingObject, engine::Component);

namespace {

constexpr float MARK_SPEED = 0.45f;
constexpr float HOP_TIME = 1;
constexpr float TARGET_CHECK_PERIOD = 0.1f;
constexpr float BUFFS_FADE_TIME = 0.6f;

}  // namespace

FlyingObject& FlyingObject::Create(glm::vec3 world_pos, const std::string& sprite_name) {
    FlyingObject& icon = *ExtentionTools::Copy(GUIElements::me->flying_buff_prefab);
    ExtentionTools::SetGUIPosToWorldPos(icon.object(), world_pos, *MainGame::me->world_cam,
                                        *MainGame::me->gui_cam);
    SetPicture(icon.gui_spr, sprite_name);
    return icon;
}

// Without a buff there is still an icon, with an empty sprite name, and its arrival gives nothing.
Ref<FlyingObject> FlyingObject::CreateBuffFlyingObject(const Def<BuffDefinition>& buff, glm::vec2 world_pos,
                                                       std::optional<float> duration) {
    LogInfo("CreateBuffFlyingObject buff_id = ", buff ? buff->id : "null");
    FlyingObject& icon = Create({world_pos, 0}, buff ? buff->GetIconName() : "");
    icon._buff = buff;
    icon._override_duration = duration;
    if (const Ref<engine::Panel> buffs = GUIElements::me->buffs_panel;
        buffs && !buffs->object().active_self()) {
        buffs->object().SetActive(true);
        WidgetTweenExtensions::ChangeAlpha(*buffs, 0, 1, BUFFS_FADE_TIME);
    }
    return &icon;
}

// The icon stays where it is until the caller sets `dest` or starts one of the flights.
Ref<FlyingObject> FlyingObject::CreateFlyingGUISprite(const std::string& gui_sprite_name,
                                                      const Ref<SceneObject>& start_pos) {
    FlyingObject& icon = Create(start_pos->position(), gui_sprite_name);
    icon.speed = MARK_SPEED;
    return &icon;
}

void FlyingObject::DestroyAll() {
    for (const auto& icon : CopiesOf(GUIElements::me->flying_buff_prefab)) {
        if (!icon->object().destroying()) engine::Destroy(&icon->object());
    }
}

// While the player is held, an icon with a flight of 2 s is invisible after 1.1 s. It flies on all
// the same, because the buff and the callback depend on its arrival.
void FlyingObject::FlyTo(glm::vec3 place, float fly_duration) {
    // In a scene there is no HUD to arrive at, and often a black bar in its place.
    if (PlayerHolds::IsHeld()) WidgetTweenExtensions::ChangeAlpha(*gui_spr, 1, 0, fly_duration * 0.55f);
    Tween::Move(object(), place, fly_duration).OnDone({this, &FlyingObject::OnReachedDestination});
}

// The height of the hop is reckoned from the position at LateUpdate(), so the caller may still
// move the icon after this call.
void FlyingObject::HopAnd(Callback<> then) {
    _flying = false;
    _on_late_update = {this, [then](FlyingObject& self) {
                           Tween::MoveY(self.object(), self.object().position().y + OVERHEAD_Y_BOUNCE_HEIGHT,
                                        HOP_TIME)
                               .With(engine::Ease::OutElastic)
                               .OnDone([then] {
                                   LogInfo("Finished bounce");
                                   then();
                               });
                       }};
}

void FlyingObject::StartSmoothFly(const Ref<SceneObject>& destination, float fly_duration) {
    _flying = false;
    dest = destination;
    _on_late_update = {this, [fly_duration](FlyingObject& self) {
                           // If the destination has vanished by now, the icon flies to its own
                           // place: it stands still for `fly_duration` and then arrives as usual.
                           self.FlyTo((self.dest ? *self.dest : self.object()).position(), fly_duration);
                       }};
}

void FlyingObject::StartSmoothFlyAndBounce(const Ref<SceneObject>& destination, float fly_duration) {
    // The place is read now and kept, so the destination may move or vanish during the hop without
    // changing the flight.
    HopAnd({this, [place = destination->position(), fly_duration](FlyingObject& self) {
                self.FlyTo(place, fly_duration);
            }});
}

void FlyingObject::StartSmoothFlyAndBounceToAMovingObject(
    TweenToAMovingTarget::GetTransformDelegate get_target, float fly_duration) {
    HopAnd({this, [get_target, fly_duration](FlyingObject& self) {
                // With the HUD off there is nothing to follow, so the icon arrives right after its
                // hop.
                if (!GUIElements::me->hud_enabled) return self.OnReachedDestination();
                TweenToAMovingTarget::StartTweenToAMovingTarget(self.object(), get_target,
                                                                TARGET_CHECK_PERIOD, fly_duration,
                                                                {&self, &FlyingObject::OnReachedDestination});
            }});
}

void FlyingObject::Update() {
    if (!_flying || !dest) return;
    const glm::vec3 way = dest->position() - object().position();
    const float step = speed * engine::Time::delta();
    // Tested before the step, so the icon does not overshoot: at speed 1 and a frame of 0.02 s, a
    // rest of 0.015 counts as arrived. It also keeps normalize() from getting a vector of length
    // zero.
    if (glm::length(way) <= step) return OnReachedDestination();
    object().SetPosition(object().position() + glm::normalize(way) * step);
}

void FlyingObject::LateUpdate() { CallOnce(_on_late_update); }

void FlyingObject::OnReachedDestination() {
    // A tween and a direct call may both end here, but the buff must be given only once. The
    // members are still read after Destroy(), which therefore must not free the icon at once.
    if (object().destroying()) return;
    LogInfo("FlyingObject reached destination");
    _flying = false;
    engine::Destroy(&object());
    if (_buff) BuffsLogics::AddBuff(_buff->id, _override_duration);
    CallOnce(on_reached_dest);
}
