/*
 * Keeps the look of a world object in step with its id, variation, skin and place. Redraw is the
 * main way in: it builds a new part if the id has changed, then refreshes components, dock points,
 * variation and ground objects. RedrawVariation collects the pieces that can go transparent, and
 * UpdateTransparentParts fades them later through the shared _object_alpha. The methods for marks
 * and removable objects change the look for a time and store what is needed to put it back.
 */
#include "world/world_game_object.h"

#include <cmath>

#include "characters/base_character_component.h"
#include "characters/skin_changer.h"
#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "data/definitions/object_definition.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/graphs/blackboard.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "environment/light_sprites.h"
#include "environment/puff_fx.h"
#include "foundation/extention_tools.h"
#include "foundation/prefabs.h"
#include "foundation/smart_resource_helper.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/interaction_bubble.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/floating_world_game_object.h"
#include "world/components_manager.h"
#include "world/ground.h"
#include "world/look/custom_drawers.h"
#include "world/look/smart_drawer.h"
#include "world/look/wgo_mark.h"
#include "world/world_object_part.h"

using engine::Among;
using engine::SpriteRenderer;

void WorldGameObject::Redraw(bool force_redraw) {
    if (obj_id.empty()) return InitDockPoints();
    if (!obj_def) return;
    // _obj_id is the id already drawn, obj_id the one wanted. While they agree the part is kept,
    // and only the rest is refreshed.
    if (_obj_id != obj_id) DrawPart();
    if (const Ref<InteractionBubbleGUI> shown = InteractionBubbleGUI::GetBubble(unique_id))
        shown->RefreshAlign(*this);
    custom_drawers().OnObjectRedraw(force_redraw);
    components().UpdateComponentsSet();
    if (components().craft().enabled()) components().craft().FillCraftsList();
    InitDockPoints();
    RedrawVariation();
    SettleGroundObjects();
    if (MainGame::game_started) BuffsLogics::CheckBuffsGiveConditions();
}

// The look of its id in place of the one it had, with a puff unless it is its first.
void WorldGameObject::DrawPart() {
    if (MainGame::game_started && _obj_id != ID_NOT_SET && !_obj_id.empty()) {
        // Measured while the old part still stands, since RedrawPart destroys it. Empty bounds are
        // passed on as null.
        const engine::Rect bounds = GetTotalBounds();
        DrawPuffFX(bounds.empty() ? nullptr : &bounds);
    }
    // Recorded before the prefab is looked for, so an id without one is not tried again at each
    // Redraw.
    _obj_id = obj_id;
    // The player brings his look along: his components are linked to its pieces.
    if (!GetWOP() || !is_player()) RedrawPart(wop, obj_id, obj_def->IsCharacter() ? "mobs/" : "objects/", 0);
    auto* mind = wop ? wop->object().GetComponent<engine::BehaviourTreeOwner>() : nullptr;
    // The tree comes with the part but the blackboard belongs to the object, so what is stored
    // there outlives a change of look.
    if (auto* board = object().GetComponent<engine::Blackboard>(); mind && board) mind->blackboard = board;
    if (*_skin_changer) (*_skin_changer)->OnWGOChanged();
    // The new pieces start opaque; RedrawVariation, which comes later in Redraw, hands them this
    // value.
    _object_alpha = 1;
}

void WorldGameObject::RedrawPart(Ref<WorldObjectPart>& o, const std::string& object_id,
                                 const std::string& path_prefix, float z) {
    // The caller's own reference is emptied first. It stays null when the id is empty or "0" or
    // has no prefab.
    if (const Ref<WorldObjectPart> old = std::exchange(o, nullptr)) {
        // The chunk manager hears of it before the part is destroyed, so that it does not keep
        // hold of something gone. Hidden children are searched too.
        if (auto* culled = old->object().GetComponentInChildren<ChunkedGameObject>(Among::All))
            ChunkManager::OnDestroyObject(culled);
        engine::Destroy(&old->object());
    }
    if (object_id.empty() || object_id == "0") return;
    const Ref<WorldObjectPart> prefab =
        SmartResourceHelper::GetResource<WorldObjectPart>(path_prefix + object_id);
    if (!prefab) return;
    o = SmartInstantiate(prefab, z);
    if (obj_def && obj_def->IsCharacter()) o->object().SetLayer(VornConsts::CHAR_LAYER);
    // A floating object takes no part in collisions. This has to follow the cloning, because the
    // new part brings colliders of its own.
    if (!object().GetComponent<FloatingWorldGameObject>()) return;
    for (auto* collider : object().GetComponentsInChildren<engine::Collider>(Among::All))
        collider->SetEnabled(false);
}

Ref<WorldObjectPart> WorldGameObject::SmartInstantiate(Ref<WorldObjectPart> prefab, float z) {
    RefindContentParent();
    engine::SceneObject& made = prefab->object().Clone(content_tf.get());
    // Only the depth is forced: a prefab at (3, 5, 9) made with z 0 ends up at (3, 5, 0).
    made.SetLocalPosition({glm::vec2(made.local_position()), z});
    auto* part = made.GetComponent<WorldObjectPart>();
    part->CacheSectors();
    return part;
}

// What lies on the ground beside a thing that stands still is placed once.
void WorldGameObject::SettleGroundObjects() {
    const bool walks = components().character().enabled();
    for (auto* flat : object().GetComponentsInChildren<GroundObject>(Among::All)) {
        // For a standing thing that was just built the two calls pass true and then false, which
        // frees the ground object for one placing and then holds it. In the other cases both pass
        // the same value.
        flat->set_can_move(walks || just_built);
        flat->set_can_move(walks);
    }
}

// Joins the bounds of the shown colliders only. With none the result is empty, which DrawPart
// checks for.
engine::Rect WorldGameObject::GetTotalBounds() {
    engine::Rect bounds;
    for (const auto* collider : object().GetComponentsInChildren<engine::Collider>(Among::Shown))
        bounds.Add(collider->shape().bounds());
    return bounds;
}

void WorldGameObject::DrawPuffFX(const engine::Rect* bounds) {
    PuffFX::Create(this, bounds ? std::optional(*bounds) : std::nullopt);
}

// ---- Variations ----

void WorldGameObject::RedrawVariation() {
    // Comes before the search below, which takes only shown pieces, as the variation can change
    // which ones those are.
    if (wop) wop->ApplyVariations(variation, variation_2);
    _trnsps.clear();
    for (auto* piece : object().GetComponentsInChildren<CanGoTransparent>(Among::Shown)) {
        _trnsps.emplace_back(piece);
        // Given here because UpdateTransparentParts returns early while the alpha is unchanged,
        // and a newly collected piece would miss it.
        piece->SetAlpha(_object_alpha);
    }
    UpdateTransparentParts();
}

bool WorldGameObject::CanBeRotatedWhilePlacing() {
    return wop && wop->variations_are_radiobutton && !wop->variations.empty();
}

namespace {

int LastBitOf(const WorldObjectPart& part) {
    // Each variation has one bit, so with 4 variations the last is 1 << 3, or 8. The remainder
    // keeps the shift below 32. The list must not be empty, which both callers make sure of
    // through CanBeRotatedWhilePlacing.
    return static_cast<int>(1u << (part.variations.size() - 1) % 32);
}

}  // namespace

void WorldGameObject::NextVariationRadiobutton() {
    if (!CanBeRotatedWhilePlacing()) return;
    // With 4 variations this runs 1, 2, 4, 8 and back to 1. A value of 0 or less also starts at 1.
    variation = variation <= 0 || variation >= LastBitOf(*wop) ? 1 : variation << 1;
    RedrawVariation();
}

void WorldGameObject::PrevVariationRadiobutton() {
    if (!CanBeRotatedWhilePlacing()) return;
    // The same ring backwards: with 4 variations 1 goes to 8, then 4, then 2. From 0 it goes to 1,
    // as in the other direction.
    variation = variation == 1 ? LastBitOf(*wop) : variation == 0 ? 1 : variation >> 1;
    RedrawVariation();
}

// ---- Fading, skins and colours ----

void WorldGameObject::UpdateTransparentParts() {
    if (_trnsps.empty() || MainGame::disable_all_game || !MainGame::me) return;
    const float alpha = CanGoTransparent::AlphaAt(pos3());
    // The pieces are touched only when the alpha has changed, which keeps repeated calls cheap.
    if (std::exchange(_object_alpha, alpha) == alpha) return;
    for (const Ref<CanGoTransparent>& piece : _trnsps) {
        // A piece may have been destroyed since RedrawVariation collected it.
        if (piece) piece->SetAlpha(alpha);
    }
}

void WorldGameObject::ApplySkin(const std::string& skin_id) {
    if (!GetWOP()) return;
    // The id is kept on the part and not on the object, so a part built later comes with the one
    // from its prefab.
    wop->skin_id = skin_id;
    ApplyCurrentSkin();
}

void WorldGameObject::ApplyCurrentSkin() {
    if (!wop) return;
    // The holder itself is there from the start, but what it holds is made when a skin is first
    // applied. That is why DrawPart tests it before use.
    if (!*_skin_changer) *_skin_changer = Shared<SkinChanger>::Make(Ref<WorldGameObject>(this));
    (*_skin_changer)->ApplySkin(SkinPreset::Load(wop->skin_id));
}

void WorldGameObject::ForceRedrawInSmartDrawer() {
    for (SmartDrawer* drawer : object().GetComponentsInChildren<SmartDrawer>(Among::Shown))
        drawer->Redraw(true);
}

void WorldGameObject::RoundContentPos() {
    // If the content is the object itself, setting its local position would move the whole object.
    if (!content_tf || content_tf == &object()) return;
    // Starts again from the stored position each time, so that the rounding does not add up over
    // many calls.
    content_tf->SetLocalPosition(_content_local_pos);
    if (cam()) ExtentionTools::RoundCamPos(*content_tf, *cam());
}

void WorldGameObject::SetBuildingColor(const engine::Color& c) {
    for (auto* picture : object().GetComponentsInChildren<SpriteRenderer>(Among::All)) {
        // Only pictures in the default colour or in {1, 0, 0, 1} are recoloured, so one with a
        // tint of its own keeps it.
        const bool plain = picture->color == engine::Color() || picture->color == engine::Color{1, 0, 0, 1};
        if (plain && !picture->object().GetComponent<DynamicSprite>()) picture->color = c;
    }
}

// ---- While the player removes things ----

void WorldGameObject::ShowMark(MarkType mark_type) {
    // Made when first needed. RemoveMark only deactivates it, so the same copy serves again.
    if (!_mark) _mark = ExtentionTools::Copy(Prefabs::mark_prefab(), &object());
    if (!_mark) return;
    _mark->object().SetLocalPosition(glm::vec3(0));
    _mark->object().SetActive(true);
    _mark->Draw(_mark_type = mark_type);
}

void WorldGameObject::RemoveMark() {
    ExtentionTools::Deactivate(_mark);
    _mark_type = MarkType::None;
}

void WorldGameObject::MarkObjectAsCanBeRemoved(Ref<engine::SceneObject> group) {
    // A second marking must not get through: it would store the group as the parent to return to
    // and overwrite the saved sorting orders.
    if (std::exchange(_is_marked_removable, true)) return;
    _stored_parent_tf = object().parent();
    object().SetParent(group.get(), engine::Keep::WorldPlace);
    // Comes before the loop, because it may build a new part whose pictures have to be included.
    Redraw();
    for (auto* picture : object().GetComponentsInChildren<SpriteRenderer>(Among::All)) {
        // The old order is saved beside each picture while the new one is taken from its depth: z
        // 12.4 gives -12, so a greater z gets a lower order.
        picture->object().GetOrAddComponent<WGOSpriteInCanBeRemovedMode>().sorting_order =
            std::exchange(picture->sorting_order, -RoundToInt(picture->object().position().z));
    }
}

void WorldGameObject::CancelCanBeRemoved() {
    if (!std::exchange(_is_marked_removable, false)) return;
    object().SetParent((_stored_parent_tf ? _stored_parent_tf : MainGame::me->world_root).get(),
                       engine::Keep::WorldPlace);
    for (auto* stored : object().GetComponentsInChildren<WGOSpriteInCanBeRemovedMode>(Among::All)) {
        if (auto* picture = stored->object().GetComponent<SpriteRenderer>())
            picture->sorting_order = stored->sorting_order;
        // Destroyed at once, so that a marking that follows directly makes a new record and does
        // not pick up this one.
        engine::DestroyNow(*stored);
    }
    Redraw();
}
