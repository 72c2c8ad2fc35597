#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/core/color.h"
#include "engine/core/curve.h"
#include "engine/scene/component.h"
#include "foundation/direction.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Body;
class CircleCollider;
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

class BaseCharacterComponent;
class DropResHint;
class KickComponent;
class WorldGameObject;

// One way in which a thing hops when it lands, and how far it slides with that.
struct DropResCurve {
    engine::Curve curve;
    float duration_factor = 1;

    FIELDS(DropResCurve, curve, duration_factor)
};

// A thing that lies on the ground. It hops and slides a little way, joins equal things nearby after a while,
// and flies to the player when he comes near and has room for it. What takes both hands stays where it is
// until he picks it up. The DropsList drives them all.
class DropResGameObject : public engine::Component {
public:
    static constexpr float DROP_OFFSET = 28.8f;  // pixels from where it is thrown to where it lands
    static constexpr float START_COL_RADIUS = 0.001f;
    static constexpr float COL_RADIUS_STEP = 0.005f;
    static constexpr float NOT_MERGING_DROPS_TIME = 3;
    static constexpr float MERGE_RADIUS = 1;  // in cells

    // The big thing that the player would pick up now.
    static inline Ref<DropResGameObject> currently_higlighted_obj;

    // ---- What the template says ----

    float position_randomization = 0;  // in cells
    float speed = 1;                   // of its flight
    float collect_delay = 0;           // seconds until it can be collected
    float bounce_time = 0;
    float bounce_height = 0;  // in cells
    std::vector<DropResCurve> anim_curves;
    Ref<engine::SceneObject> go_small_drop;
    Ref<engine::SpriteRenderer> sprite;           // a picture made for the ground: "d_" and the id
    Ref<engine::SpriteRenderer> sprite_res_item;  // else the item's icon
    Ref<engine::SpriteRenderer> shdw_spr_x1;
    Ref<engine::TextRenderer> stack_label;
    Ref<engine::SceneObject> go_x2_item;
    Ref<engine::SpriteRenderer> sprite_x2_item;
    Ref<engine::SceneObject> shdw_cont_x2;
    Ref<engine::SpriteRenderer> shdw_spr_x2;
    float shadow_size_k = 0;
    float shadow_alfa_k = 0;
    engine::Color c_hilighted{1, 0.92f, 0.016f, 1};
    engine::Color c_normal{1, 0, 1, 1};
    bool small_collider_at_start = true;

    // ---- What lies here ----

    ItemPtr res;
    bool is_collected = false;  // it goes with the list's next step
    std::string zone_id;
    float dist_sqr_to_player = 0;               // in cells
    float dist = 999999;                        // to where it flies, in pixels
    Ref<engine::SceneObject> object_transform;  // the picture that is shown

    DropResGameObject();

    // ---- Dropping. What is given stays untouched: the drops hold copies. ----

    // Gives the drop, or the last of several stacks. Gives none when a few units fall one by one, and for
    // what never lies on the ground. A curve of -1 is any.
    static Ref<DropResGameObject> Drop(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent,
                                       Direction direction = Direction::None, float force_factor = 1,
                                       int selected_curve = -1, bool check_walls = true,
                                       bool force_stacked_drop = false);
    static void Drop(glm::vec3 pos, const std::vector<ItemPtr>& res, Ref<engine::SceneObject> tf,
                     Direction direction = Direction::None);
    // Lets it fly to a point and lie there; several units fly one by one and give none.
    static Ref<DropResGameObject> DropAndFly(glm::vec3 pos, const ItemPtr& item,
                                             Ref<engine::SceneObject> parent, glm::vec2 dest_global_pos,
                                             bool fly_without_collider = false);
    // Lays a thing out of a save where it lay, without a sound and without its script.
    static Ref<DropResGameObject> Restore(glm::vec3 pos, const ItemPtr& item,
                                          Ref<engine::SceneObject> parent);
    // Whether a wall is within the radius of the point half way along `dir`.
    static bool IsOverlapingSomething(glm::vec3 pos, glm::vec3 dir, float radius);

    // ---- Lying and moving ----

    glm::vec3 pos() const;
    Ref<engine::CircleCollider> col() const;
    float collider_radius() const { return _col_radius; }
    float bounce_curve_factor() const;
    KickComponent& kick_component();
    // Whether it is on its way to somebody.
    bool has_target() const { return static_cast<bool>(_target_obj); }

    void UpdateMe();
    void FixedUpdateMe(float delta_time);
    void SetFlyDestination(glm::vec2 dest_global_pos, bool fly_without_collider = false);
    // Lays it down around another place.
    void LayAt(glm::vec3 place);
    // Lets it drift by so many pixels a second until it is collected.
    void MakeObjectMove(glm::vec2 dir);
    void OnKickedDropStoped();
    void RedrawStackCounter();

    // ---- Being picked up ----

    // Begins to fly to a collector who is near and has room. A player who has none says so, once for each
    // thing.
    void ProcessDropCollectorRangeCheck(Ref<WorldGameObject> collector_wgo, glm::vec3 char_global_pos);
    // Lies down again, if it was flying to this collector.
    void UnsuccessfullPickup(Ref<WorldGameObject> obj);
    // All of it goes into the inventory; the caller has seen that there is room.
    void CollectDrop(Ref<WorldGameObject> player);
    bool CanPickupWithInteraction(Ref<BaseCharacterComponent> inventory_owner) const;
    bool TryPickupWithInteraction(Ref<BaseCharacterComponent> inventory_owner);
    void SetInteractionHilight(bool interaction);
    // Takes it out of the world without giving it to anybody: it wears no more, and its hint goes.
    void RemoveFromWorld();
    void DestroyLinkedHint();

    void OnDestroy() override;

private:
    friend class DropsList;

    // How things are thrown.
    struct Throw {
        Direction direction = Direction::None;
        float force_factor = 1;
        int selected_curve = -1;
        bool check_walls = true;
        bool stacked = false;
        bool restored = false;
    };

    static Ref<DropResGameObject> DropAll(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent,
                                          const Throw& how);
    // One drop of this very item.
    static Ref<DropResGameObject> DoDrop(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent,
                                         const Throw& how);
    static Ref<DropResGameObject> Make(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent,
                                       int selected_curve, bool do_bounce);
    void ShowPicture();
    void BeginLanding(int selected_curve, bool do_bounce);
    void LandTowards(const Throw& how);
    void LandAnywhere(bool check_walls);
    void NoteZone();
    void Slide(glm::vec2 direction, float force);
    glm::vec3 RandPos() const;
    bool is_big() const;

    void PlayBounce();
    void StopBounce();
    void DoTryMerging();
    // Takes as many units from the other drop as its own stack has room for.
    void TakeUnitsFrom(DropResGameObject& other);
    void PerformDropMovementLogics();
    void SetDropCollectingState(bool for_collect);
    void ChangeKickableState(bool now_kickable);

    Ref<WorldGameObject> _target_obj;
    Ref<engine::SceneObject> _shadow_tf;
    Ref<engine::SpriteRenderer> _shadow_renderer;
    int _chosen_curve = -1;  // none when it does not hop
    float _drop_time = 0;
    float _col_radius = 0;
    float _try_do_merge_after = NOT_MERGING_DROPS_TIME;
    bool _do_merge_done = false;
    bool _just_spawned = false;  // nothing bumps into it yet
    bool _told_of_full_bag = false;
    bool _listed = false;
    Fresh<Shared<KickComponent>> _kick_component;
    Ref<DropResHint> _linked_hint;
    bool _performing_drop_and_fly = false;
    bool _flying_without_collider = false;
    glm::vec2 _dest_global_pos{0};
    bool _is_moving = false;
    glm::vec2 _move_dir{0};

    FIELDS(DropResGameObject, position_randomization, speed, collect_delay, bounce_time, bounce_height,
           anim_curves, go_small_drop, sprite, sprite_res_item, shdw_spr_x1, stack_label, go_x2_item,
           sprite_x2_item, shdw_cont_x2, shdw_spr_x2, shadow_size_k, shadow_alfa_k, c_hilighted, c_normal,
           small_collider_at_start)
};
