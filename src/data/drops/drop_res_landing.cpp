#include <algorithm>

#include "characters/combat/kick_component.h"
#include "characters/worker.h"
#include "crafting/tech_points.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/circle_collider.h"
#include "engine/physics/physics.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/text_renderer.h"
#include "environment/sound/sounds.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "foundation/prefabs.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/vec_tools.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "story/gs.h"
#include "world/world_game_object.h"

using engine::SceneObject;

namespace {

// From so many units on, small things fall in stacks.
constexpr int STACKED_FROM = 6;
constexpr int LANDING_TRIES = 6;

// What lies on the ground when this item is dropped; never the item itself.
ItemPtr GroundFormOf(const Item& given) {
    ItemPtr item = ItemPtr::Make(given);
    item->ReplaceItemIfNeeded();
    if (item->id != given.id) item = Item::Make(item->id, item->value);
    if (!item->is_worker()) return item;
    const Shared<Worker> worker = item->worker();
    if (!worker) LogError("Wroker is null!");
    const ItemPtr lying = worker ? worker->GetOnGroundItem() : nullptr;
    return lying && lying->IsNotEmpty() ? lying : item;
}

// What drops out of a thing begins inside of it.
bool IsFreeWay(glm::vec2 from, glm::vec2 to) {
    const auto walls = engine::Physics::Find(engine::Shape::Line(from, to), VornConsts::WALLS_MASK);
    return std::ranges::all_of(
        walls, [&](const engine::Collider* wall) { return wall->Contains(from) && !wall->Contains(to); });
}

}  // namespace

Ref<DropResGameObject> DropResGameObject::Drop(glm::vec3 pos, const ItemPtr& item, Ref<SceneObject> parent,
                                               Direction direction, float force_factor, int selected_curve,
                                               bool check_walls, bool force_stacked_drop) {
    return DropAll(pos, item, parent,
                   {direction, force_factor, selected_curve, check_walls, force_stacked_drop});
}

void DropResGameObject::Drop(glm::vec3 pos, const std::vector<ItemPtr>& res, Ref<SceneObject> tf,
                             Direction direction) {
    // The script of one of them may change the caller's list.
    for (const ItemPtr& item : std::vector(res)) Drop(pos, item, tf, direction);
}

Ref<DropResGameObject> DropResGameObject::Restore(glm::vec3 pos, const ItemPtr& item,
                                                  Ref<SceneObject> parent) {
    return DropAll(pos, item, parent,
                   {.direction = Direction::IgnoreDirection, .stacked = true, .restored = true});
}

Ref<DropResGameObject> DropResGameObject::DropAll(glm::vec3 pos, const ItemPtr& given,
                                                  Ref<SceneObject> parent, const Throw& how) {
    if (!given || given->IsEmpty()) return nullptr;
    if (given->is_tech_point()) {
        TechPointsDrop::Drop(pos, given);
        return nullptr;
    }
    const ItemPtr item = GroundFormOf(*given);
    const Def<ItemDefinition> kind = item->definition();
    if (kind && !kind->run_script_after_drop.empty() && !how.restored)
        GS::RunFlowScript(kind->run_script_after_drop);
    if (kind && kind->destroy_after_drop) return nullptr;
    if (item->value < 2) return DoDrop(pos, item, parent, how);

    const bool stacked = how.stacked || (kind && kind->is_small() && item->value >= STACKED_FROM);
    const int stack = !stacked ? 1 : kind && kind->stack_count > 0 ? kind->stack_count : item->value;
    Ref<DropResGameObject> last;
    for (int left = item->value; left > 0; left -= stack) {
        last = DoDrop(pos, item->Copy(std::min(left, stack)), parent,
                      {.direction = how.direction, .restored = how.restored});
    }
    return stacked ? last : nullptr;
}

Ref<DropResGameObject> DropResGameObject::DropAndFly(glm::vec3 pos, const ItemPtr& item,
                                                     Ref<SceneObject> parent, glm::vec2 dest_global_pos,
                                                     bool fly_without_collider) {
    if (!item || item->IsEmpty()) return nullptr;
    if (item->is_tech_point()) {
        LogError("Can't DropAndFly tech points");
        return nullptr;
    }
    if (item->value > 1) {
        for (int unit = 0; unit < item->value; ++unit) {
            DropAndFly(pos, item->Copy(1), parent, dest_global_pos, fly_without_collider);
        }
        return nullptr;
    }
    const Ref<DropResGameObject> drop = Make(pos, ItemPtr::Make(*item), parent, -1, false);
    if (drop) drop->SetFlyDestination(dest_global_pos, fly_without_collider);
    return drop;
}

bool DropResGameObject::IsOverlapingSomething(glm::vec3 pos, glm::vec3 dir, float radius) {
    return !engine::Physics::Find(engine::Shape::Circle(pos + dir / 2.0f, radius), VornConsts::WALLS_MASK)
                .empty();
}

Ref<DropResGameObject> DropResGameObject::Make(glm::vec3 pos, const ItemPtr& item, Ref<SceneObject> parent,
                                               int selected_curve, bool do_bounce) {
    const Ref<DropResGameObject> drop =
        ExtentionTools::Copy(Prefabs::me ? Prefabs::me->drop_res_game_object : nullptr, parent, false,
                             engine::Join("Drop item ", item->id, ", v=", item->value));
    if (!drop) return nullptr;
    drop->object().SetPosition(pos);
    drop->res = item;
    drop->ShowPicture();
    drop->object().SetActive(true);
    drop->BeginLanding(selected_curve, do_bounce);
    DropsList::me()->Add(drop);
    WorldMap::OnNewDropItem(item);
    return drop;
}

Ref<DropResGameObject> DropResGameObject::DoDrop(glm::vec3 pos, const ItemPtr& item, Ref<SceneObject> parent,
                                                 const Throw& how) {
    const Ref<DropResGameObject> drop =
        Make(pos, item, parent, how.selected_curve, how.direction != Direction::IgnoreDirection);
    if (!drop) return nullptr;
    const bool is_body = item->definition() && item->definition()->type == ItemType::Body;
    if (drop->is_big()) drop->_linked_hint = DropResHint::Show(drop, is_body);
    if (is_body && !how.restored) Sounds::PlaySound("item_2h_drop", glm::vec2(pos));
    drop->NoteZone();
    if (how.direction == Direction::None) {
        drop->LandAnywhere(how.check_walls);
    } else {
        drop->LandTowards(how);
    }
    return drop;
}

void DropResGameObject::ShowPicture() {
    const bool big = is_big();
    go_small_drop->SetActive(!big);
    go_x2_item->SetActive(big);
    col()->SetEnabled(!big);
    if (auto* capsule = object().GetComponent<engine::CapsuleCollider>()) capsule->SetEnabled(big);
    _shadow_renderer = big ? shdw_spr_x2 : shdw_spr_x1;
    _shadow_tf = big ? shdw_cont_x2 : ExtentionTools::ObjectOf(shdw_spr_x1);
    RedrawStackCounter();

    if (big) {
        const std::string icon = res->GetIcon();
        sprite_x2_item->sprite =
            EasySpritesCollection::GetSprite(icon.find("body") == std::string::npos ? icon : "i_body");
        sprite_x2_item->color = c_normal;
        object_transform = &sprite_x2_item->object();
        return;
    }
    sprite->sprite = EasySpritesCollection::GetSprite("d_" + res->id, true);
    const bool as_icon = !sprite->sprite && sprite_res_item;
    sprite->object().SetActive(!as_icon);
    ExtentionTools::SetActive(sprite_res_item, as_icon);
    if (as_icon) {
        sprite_res_item->sprite = EasySpritesCollection::GetSprite(
            res->definition() ? res->definition()->GetIcon() : "i_" + res->id);
    }
    object_transform = &(as_icon ? sprite_res_item : sprite)->object();
}

void DropResGameObject::BeginLanding(int selected_curve, bool do_bounce) {
    const int curves = static_cast<int>(anim_curves.size());
    if (curves > 0) {
        _chosen_curve =
            selected_curve >= 0 ? std::min(selected_curve, curves - 1) : engine::RandomInt(0, curves);
    }
    // It begins tiny and grows, so that those it lands among are not thrown about.
    col()->SetTrigger(true);
    _col_radius = col()->radius();
    if (small_collider_at_start) col()->SetRadius(START_COL_RADIUS);
    _just_spawned = true;
    ChangeKickableState(true);
    if (!do_bounce) return;
    KwTimer::AddTimer(collect_delay, {this, &DropResGameObject::StopBounce});
    PlayBounce();
    _drop_time = 0;
}

void DropResGameObject::LandTowards(const Throw& how) {
    Direction direction = how.direction;
    const auto offset = [&] { return VecTools::ToVec3(direction) * DROP_OFFSET; };
    const float radius = _col_radius * VornConsts::GRID_SIZE;
    const auto is_blocked = [&] {
        return IsOverlapingSomething(pos(), offset(), radius) ||
               IsOverlapingSomething(pos() + offset(), glm::vec3(0), radius);
    };
    for (int turns = 1; how.check_walls && direction != Direction::None && is_blocked(); ++turns) {
        // With walls all around it stays where it is.
        direction = turns < 4 ? VecTools::ClockwiseDir(direction) : Direction::None;
    }
    object().SetPosition(pos() + offset());
    if (how.direction == Direction::IgnoreDirection) {
        _chosen_curve = -1;
    } else {
        Slide(offset(), bounce_curve_factor() * how.force_factor);
    }
}

void DropResGameObject::LandAnywhere(bool check_walls) {
    for (int tries = 0; tries < LANDING_TRIES; ++tries) {
        const glm::vec3 offset = RandPos();
        if (check_walls && !IsFreeWay(pos(), pos() + offset)) continue;
        object().SetPosition(pos() + offset);
        return Slide(offset, bounce_curve_factor());
    }
}

void DropResGameObject::LayAt(glm::vec3 place) {
    object().SetPosition(place);
    NoteZone();
    LandAnywhere(true);
}

void DropResGameObject::NoteZone() {
    const Ref<WorldZone> zone = WorldZone::GetZoneOfPoint(pos());
    res->drop_zone_id = zone_id = zone ? zone->id : "";
}

void DropResGameObject::Slide(glm::vec2 direction, float force) {
    if (direction == glm::vec2(0)) return;
    kick_component().Kick(direction, force, {this, &DropResGameObject::OnKickedDropStoped});
}

glm::vec3 DropResGameObject::RandPos() const {
    const float x = engine::RandomFloat(-VornConsts::GRID_SIZE, VornConsts::GRID_SIZE);
    const float y = engine::RandomFloat(-VornConsts::GRID_SIZE, VornConsts::GRID_SIZE);
    return glm::vec3(x, y, 0) * position_randomization;
}
