#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/definitions/id.h"
#include "data/item_ptr.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "world/life_stage.h"

namespace engine {
class Animator;
class Camera;
class FlowScriptController;
class Sprite;
struct Color;
struct Rect;
}  // namespace engine

class BaseCharacterComponent;
class BubbleCornerPoint;
class BubbleWidgetData;
class BubbleWidgetDataContainer;
class BubbleWidgetTextData;
class CanGoTransparent;
class ChunkedGameObject;
class ComponentsManager;
class CraftDefinition;
class CustomDrawers;
class DockPoint;
class DropResGameObject;
class GameRes;
class GDPoint;
class MultiInventory;
class ObjectDefinition;
class PorterStation;
class RoundAndSortComponent;
class SkinChanger;
class SmartRes;
class Vendor;
class WGOMark;
class Worker;
class WorldObjectPart;
class WorldZone;
struct AnswerVisualData;
struct SerializableWGO;
struct UniversalObjectInfo;
enum class BubbleWidgetID : int;
enum class Direction : int;
enum class EquipmentType : int;
enum class ItemType : int;
enum class MarkType : int;
enum class PlayerMultiInventory : int;
enum class SpeechBubbleType : int;
enum class VoiceID : int;

// Every thing of the world that one can touch: the player, people, mobs, zombie workers, graves, benches,
// chests, trees. Its id says what it is (an ObjectDefinition) and how it looks (a WorldObjectPart made from a
// template); its item holds everything that changes, the numbers as parameters and the goods as contents;
// nine components do the work. The class is large, so its functions stand in files by topic: life, update,
// draw, death, place, interaction, params, equipment, links, talk and inventory.
class WorldGameObject : public engine::Component {
public:
    static constexpr const char* ID_NOT_SET = "_not_set_";
    static constexpr const char* DISABLED_INTERACTIONS = "disabled_interactions";
    static constexpr const char* DYING_TRIGGER = "do_dying";
    static constexpr const char* TIREDNESS = "tiredness";
    static constexpr float MAX_TIREDNESS = 300;
    static constexpr const char* TIRED_BUFF_NAME = "buff_tired";
    static constexpr const char* TIRED_PARAM_NAME = "tired";
    static constexpr const char* OUT_ANY_CUSTOM_LOOP = "any_custom_loop_out";

    enum class CraftState : int { None, CraftingWithoutPlayer, CraftingAndWorking };

    // Events on their way to the object's script, with the seconds left for each.
    struct SerializableEvents {
        std::vector<float> event_delays;
        std::vector<std::string> event_ids;
        FIELDS(SerializableEvents, event_delays, event_ids)
    };

    WorldGameObject();
    WorldGameObject(const WorldGameObject& other);
    ~WorldGameObject();

    // ---- Identity and life (world_object_life.cpp) ----

    bool temp_do_work = false;            // works as if the work key were held
    Id<Named::Object> obj_id;             // the key of its definition; "0" given to SetObject removes it
    std::string custom_tag;               // by which scripts find it
    std::int64_t unique_id = -1;          // -1 until the world has registered it
    Def<ObjectDefinition> obj_def;        // none while the id has no definition
    Ref<engine::SceneObject> content_tf;  // the parent of what is drawn
    Ref<WorldObjectPart> wop;             // what is drawn; GetWOP() finds a lost one again
    std::vector<Ref<WorldObjectPart>> additional_wops;

    // How far it has come, from its first hit point until it leaves the world.
    LifeStage& life() { return *_life; }
    bool is_removed() const { return _life->is_removed(); }
    // Dies, has died or is gone: it updates no more.
    bool is_dead() const { return _life->is_over(); }

    // The nine parts that do the work, made on first use.
    ComponentsManager& components();
    // Forgets them, so that the next use makes new ones.
    void ForceDeinitComponents();

    // What draws the parts of a grave, a table or a garden; like the next three, found or made on first use.
    CustomDrawers& custom_drawers();
    RoundAndSortComponent& round_and_sort();
    Ref<WorldObjectPart> GetWOP();
    Ref<engine::Camera> cam();
    bool is_player() const { return _is_player; }
    // Its parts are made anew, since the player has a character of his own.
    void set_is_player(bool value);
    // While set, the object stands still: it is being carried to another place.
    bool dont_update() const { return _dont_update; }
    void set_dont_update(bool value) { _dont_update = value; }
    // "[WGO name=… obj_id=… instance_id=…]", for the log.
    std::string ToString() const;

    // Turns it into another kind of object; "0" removes it.
    void SetObject(const std::string& id);
    // Makes it anew as what it is.
    void ResetObject();
    static void ResetAllObjects();
    static void ResetMobs();
    // Takes the definition of its id.
    void InitNewObject(bool at_obj_start);
    // The first steps of an object that has entered the world.
    void OnJustSpawned();
    static void InitAllWorldWGOs();
    // A fresh object from the pool, without an id.
    static Ref<WorldGameObject> InstantiateWGOPrefab();
    // Makes it what a save says.
    void RestoreFromSerializedObject(const SerializableWGO& o, bool change_hierarchy = true);
    // Called before it is switched off for being far away.
    void PreDisable();
    // Finds `content_tf`: its first child, unless that is its look.
    void RefindContentParent();

    // The places around it where somebody can stand and work.
    const std::vector<Ref<DockPoint>>& dock_points() const { return _dock_points; }
    bool has_dock_points() const { return !_dock_points.empty(); }
    // Both look for them anew in its present look; the first also makes them usable.
    void InitDockPoints();
    const std::vector<Ref<DockPoint>>& RefindDockPoints();
    // Sends away who stands at them.
    void ResetDocks(bool shouldnt_be_used);

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void OnDestroy() override;

    // ---- Every frame, events and scripts (world_object_update.cpp) ----

    std::vector<std::string> custom_interaction_events;  // told to its script one by one, at each interaction
    bool just_built = false;                             // placed by the player in this frame

    // The three steps that the CustomUpdateManager calls while it is enabled.
    void CustomFixedUpdate(float physics_delta_time);
    void CustomUpdate(float delta_time);
    void CustomLateUpdate();

    // Where it stands, read once a frame.
    glm::vec3 pos3();
    glm::vec2 pos();
    glm::vec2 grid_pos();
    void CheckPositionCache();
    // Call it after moving the object by hand.
    void RefreshPositionCache();
    // The way to a point or an object, in cells.
    glm::vec2 DirTo(glm::vec2 other_pos);
    glm::vec2 DirTo(Ref<WorldGameObject> other_obj);

    // Sends an event to the object's script, now or after some seconds.
    void FireEvent(const std::string& event_id, float delay = 0);
    void UpdateDelayedEvents(float delta_time);
    // Keeps an event for the player's next interaction.
    void AddInteractionEvent(const std::string& event_id);
    // The events that wait, into its record and out of it.
    void AdditionalSerialize(SerializableWGO& d);
    void AdditionalDeserialize(const SerializableWGO& d);

    // Binds the script that its definition names.
    void CheckNeededAttachedScript();
    // Runs a script on the object; a name that begins with ":" is a formula, worked out at once.
    void AttachFlowScript(const std::string& flowscript_name, Ref<WorldGameObject> interractor = nullptr,
                          Callback<const std::string&> on_finished = nullptr);
    // Fills "{name}" with the object's parameter of that name.
    std::string ReplaceStringParams(std::string s);

    // Called before a change, so that a change of quality is shown at the end of the frame.
    void OnBeganObjectModifications();
    void AnimatorExitAnyCustomLoop();
    // Called by the clips of the tools, at a hit and at a miss.
    void AnimationEventAction();
    void FailAnimationEventAction();
    void TriggerSmartAnimation(const std::string& smart_anim_trigger);
    // Calls back when the animation is over, or when the time is and it never began.
    void TriggerSmartAnimation(const std::string& smart_anim_trigger, Callback<> on_anim_finished,
                               float workaround_time = 1);

    // ---- Drawing (world_object_draw.cpp) ----

    int variation = 0;    // which variations of its look are shown, a bit each
    int variation_2 = 0;  // the same for the second set

    // Brings what is drawn in line with what the object is.
    virtual void Redraw(bool force_redraw = false);
    // Puts a copy of the template of this name in the place of a part; none when there is no such template.
    void RedrawPart(Ref<WorldObjectPart>& o, const std::string& object_id, const std::string& path_prefix,
                    float z);
    Ref<WorldObjectPart> SmartInstantiate(Ref<WorldObjectPart> prefab, float z);
    void RedrawVariation();
    bool CanBeRotatedWhilePlacing();
    void NextVariationRadiobutton();
    void PrevVariationRadiobutton();
    // The box around all its colliders; empty when it has none.
    engine::Rect GetTotalBounds();
    // Fades what hides the player.
    void UpdateTransparentParts();
    void ApplySkin(const std::string& skin_id);
    void ApplyCurrentSkin();
    void ForceRedrawInSmartDrawer();
    // Puts what is drawn on whole pixels of the screen.
    void RoundContentPos();
    // Tints those of its pictures that are plain white or red.
    void SetBuildingColor(const engine::Color& c);
    void ShowMark(MarkType mark_type);
    void RemoveMark();
    // How it looks while the player chooses what to remove.
    void MarkObjectAsCanBeRemoved(Ref<engine::SceneObject> group);
    void CancelCanBeRemoved();
    // A puff of smoke over the object, or over these bounds.
    void DrawPuffFX(const engine::Rect* bounds = nullptr);

    // ---- Death, change and removal (world_object_death.cpp) ----

    // The hit points are gone: it begins to die.
    void DoPreZeroHPActivity();
    // It is dead: what it leaves, and what it turns into.
    void DoZeroHPActivity();
    // Throws out copies; tech points become orbs.
    void DropItems(const std::vector<ItemPtr>& items, Direction direction = {});
    // Throws a story to the player, whose quality is drawn with these weights.
    void DropStory(float bronze, float silver, float gold);
    // Turns it into another object that keeps its place, contents and parameters.
    void ReplaceWithObject(const std::string& new_obj_id, bool show_puff = false);
    // Takes it out of the world.
    void DestroyMe();
    void UnlinkWithSpawnerIfExists();
    // Has the paths looked at again where it stands.
    void UpdatePathCell();
    // The player wants it gone, or changes his mind.
    void MarkForRemoval();
    // The work of pulling it down is done.
    void ProcessRemove();
    bool is_removing();
    void set_is_removing(bool value);
    // It falls, and is worked on no more.
    bool playing_disappearing_anim() const { return _life->is_giving_way(); }

    // ---- Its place in the world (world_object_place.cpp) ----

    Ref<WorldZone> _zone;      // the zone it belongs to
    std::string cur_gd_point;  // the designer's point it came to last
    std::string cur_zone;      // kept for scripts

    // Finds the cells it covers, and those it works on when it is a totem.
    void RecalculateGridShape();
    glm::vec2 GetTotemCenterInLocalCoords();
    bool DoesIncludeGridPos(int x, int y);
    bool HasTotemInfluenceOnWGO(Ref<WorldGameObject> o);
    void ForceInitOptimizedColliders();
    // Both snap it to its grid; the first takes pixels, the second cells.
    void MoveWhenPlacingGlobalPos(glm::vec2 pos);
    void MoveWhenPlacingLocalPos(glm::vec2 pos);
    void PlaceAtPos(glm::vec2 position);
    // The zone under its feet, or none.
    Ref<WorldZone> GetMyWorldZone();
    std::string GetMyWorldZoneId();
    void RecalculateZoneBelonging();
    // The designer's point it hangs under, or none. Switched off, it switches the object off.
    Ref<GDPoint> GetParentGDPoint();
    bool IsDisabled();
    // Takes the pose and the facing that the point asks for.
    void OnCameToGDPoint(Ref<GDPoint> p);
    void TeleportToGDPoint(const std::string& gd_point_tag);
    // Whether this person is walking.
    bool IsMoving();

    // ---- Interaction and work (world_object_interaction.cpp) ----

    float auto_craft_time_spent = 0;
    std::string last_opened_tab;  // of its crafting window

    // Somebody uses it: its script is told, a window opens, or its components answer.
    void Interact(Ref<WorldGameObject> other_obj, bool interaction_start, float delta_time = -1);
    // The player stands before it, or goes away.
    virtual void PrepareForInteraction(Ref<BaseCharacterComponent> for_whom);
    virtual void UnprepareForInteraction();
    bool prepared_for_interaction() const { return _prepared_for_interaction; }
    // Each answers whether it can't be used now, and then has the player say so.
    bool CheckDisabledInteractions();
    bool CheckIfDisabledInTutorial();
    // One step of work on it. Answers whether something was finished.
    bool DoAction(Ref<WorldGameObject> other_obj, float delta_time = -1);
    void DoActionNetSynced(Ref<WorldGameObject> other_obj, float delta_time);
    // Shakes, or whatever its pieces do at a stroke; at most twice a second.
    void DoAnimAction();
    // These four tell the animator of a station whether it crafts, and whether somebody works at it.
    void OnWorkAction();
    void OnWorkFinished();
    void UpdateCraftStateAnim();
    void OnCraftStateChanged();
    // False for a station that has nothing to make.
    bool CanProcessWork();
    bool player_cant_work();
    // Whether the player's work key does anything to it now, and he can get to a place for that.
    bool HasWorkForPlayer();
    // Whether a tool of this type does anything here.
    bool ActionCanBeDone(ItemType item_type);
    void RewardForWork();
    // Starts a recipe a moment later.
    void TryStartCraft(const std::string& craft_name);

    // ---- Parameters and quality (world_object_params.cpp) ----

    Own<GameRes> totem_effect;  // what the totems around add to its parameters

    // Totems add to it; with a default of 1 they multiply it.
    float GetParam(std::string_view param_name, float default_value = 0);
    int GetParamInt(std::string_view param_name);
    void SetParam(std::string_view param_name, float value);
    void SetParam(const GameRes& game_res);
    // Only this form keeps the player's hit points and energy within their limits.
    void AddToParams(const GameRes& game_res);
    void AddToParams(std::string_view param_name, float value);
    void SubParam(std::string_view param_name, float value);
    float energy();
    // What the player spends makes him tired.
    void set_energy(float value);
    float sanity();
    void set_sanity(float value);
    float hp();
    void set_hp(float value);
    float progress();
    void set_progress(float value);
    void ClearTiredness();
    float quality_k();
    float quality();
    // How worn it is, 0 to 1.
    float GetDecayFactor();
    std::string GetObjectConditionString(const std::string& separator);
    // Lets the change float above it, in the sign of its zone.
    void OnQualityChanged(float diff);
    // The price of an answer, and its reward.
    bool IsEnough(const SmartRes* res);
    bool IsEnough(const GameRes* res);
    void RemoveSmartRes(const SmartRes* res);
    void ReceiveSmartRes(const SmartRes* res, Ref<WorldGameObject> giver = nullptr);

    // ---- Equipment (world_object_equipment.cpp) ----

    // Puts the item into the toolbelt, or its id into a slot of the toolbar.
    void EquipItem(const ItemPtr& item, int toolbar_index = -1);
    void UnEquipItem(const ItemPtr& item);
    bool EquipItemToToolbelt(const ItemPtr& item);
    void UnequipItemFromToolbelt(const ItemPtr& item);
    ItemPtr GetItemFromToolbelt(EquipmentType equipment_type);
    ItemPtr GetEquippedItem(EquipmentType eq_type);
    ItemPtr GetEquippedTool(ItemType item_type);
    // The tool for what stands before the player.
    ItemPtr GetEquippedTool();
    ItemType GetEquippedToolType();
    ItemPtr GetEquippedWeapon();
    ItemType GetEquippedWeaponType();
    float GetDamage(int damage_type);
    // Puts on what was just gained when nothing is worn there.
    void TryEquipPickupedDrop(const ItemPtr& item, bool check_last_item);
    bool SetCurrentItem(ItemType new_item);
    ItemType GetCurrentItemType() const { return _current_item_type; }

    // ---- Workers, porters and vendors (world_object_links.cpp) ----

    std::int64_t linked_worker_unique_id = 0;
    Ref<WorldGameObject> linked_workbench;  // a zombie's: where it works
    std::int64_t worker_unique_id = -1;     // above 0 it is a zombie worker

    bool IsWorker() const { return worker_unique_id > 0; }
    Shared<Worker> worker();
    void set_worker(const Shared<Worker>& value);
    // The zombie that works here, or none.
    Ref<WorldGameObject> linked_worker() const { return _linked_worker; }
    void set_linked_worker(Ref<WorldGameObject> value);
    bool has_linked_worker() const { return static_cast<bool>(_linked_worker); }
    Ref<PorterStation> porter_station();
    Ref<DockPoint> GetAvailableDockPointForZombie();
    const std::vector<Ref<DockPoint>>& RefindDockPointsAndGet() { return RefindDockPoints(); }
    // What it trades, or none when it is no vendor.
    Shared<Vendor> vendor();

    // ---- Speech, bubbles and what windows say of it (world_object_talk.cpp) ----

    bool show_quality_hint = false;

    BubbleWidgetDataContainer& bubble();
    // Without a value the interaction buttons stay as they are.
    void RedrawBubble(std::optional<bool> show_interaction_buttons = std::nullopt);
    Shared<BubbleWidgetTextData> SetBubbleWidgetData(const std::string& text, BubbleWidgetID widget_id);
    // No entry, like no text, takes the one of that id away.
    void SetBubbleWidgetData(const Shared<BubbleWidgetData>& wdata, BubbleWidgetID widget_id);
    Shared<BubbleWidgetTextData> GetQualityWidgetData();
    void SetQualityHint(bool show_quality);
    void DrawFishingPullBubble(const std::string& hint);
    Ref<BubbleCornerPoint> GetBubbleCornerPoint();
    Ref<engine::SceneObject> bubble_pos_tf();
    glm::vec3 bubble_pos();
    // Says a text over its head, in its own voice unless another is given.
    void Say(const std::string& text, Callback<> on_disappeared = nullptr,
             std::optional<bool> to_left = std::nullopt, SpeechBubbleType type = {},
             VoiceID force_voice = {});
    bool ShowBubbleToLeft(std::optional<bool> to_left = std::nullopt);
    // Lets the player choose an answer; its id is passed on.
    void ShowMultianswer(const std::vector<Shared<AnswerVisualData>>& answers,
                         Callback<const std::string&> on_chosen, std::optional<bool> to_left = std::nullopt,
                         Callback<> on_disappeared = nullptr, Ref<WorldGameObject> talker = nullptr);
    // How much a person likes the player, 0 to 100.
    static int GetRelation(const std::string& obj_id);
    void ShowRelationChangeBubble(int delta);
    UniversalObjectInfo GetUniversalObjectInfo();
    Shared<engine::Sprite> GetHeadSprite();
    // How many things so many crafts give, as text; empty for one.
    std::string GetCraftAmountCounter(const CraftDefinition& craft_definition, int amount);
    // The range is in cells.
    bool IsInRange(Ref<WorldGameObject> other_wgo, float range);
    bool IsInRange(Ref<engine::SceneObject> other_go, float range);
    bool CanSeeDarkness() const { return true; }
    bool has_removal_craft();

    // ---- What it holds (world_object_inventory.cpp) ----

    // Its parameters and goods.
    const ItemPtr& data() const { return _data.share(); }
    void RestoreSavedInventory(const ItemPtr& inventory);
    // All it can draw from: its own goods, then the storages of its zone.
    Shared<MultiInventory> GetMultiInventory(const std::vector<Ref<WorldGameObject>>& exceptions = {},
                                             const std::string& force_world_zone = {},
                                             PlayerMultiInventory player_mi = {},
                                             bool include_toolbelt = false);
    // The same for windows the player opens at something.
    Shared<MultiInventory> GetMultiInventoryForInteraction(
        const std::vector<Ref<WorldGameObject>>& exceptions = {});
    Shared<MultiInventory> GetMultiInventoryOfWGOWithoutWorldZone();
    // Each answers false when something did not fit.
    bool AddToInventory(const ItemPtr& item);
    bool AddToInventory(const std::string& id, int value);
    bool AddToInventory(const std::vector<ItemPtr>& items);
    // Uses what is used as soon as it is gained, and answers whether it was such a thing.
    bool CheckItemAutouse(const ItemPtr& item);
    // Uses it up and answers what that did.
    GameRes UseItemFromInventory(const ItemPtr& item,
                                 std::optional<glm::vec3> effect_bubble_pos = std::nullopt);
    ItemPtr GetItemOfType(ItemType item_type);
    ItemPtr GetItemById(const std::string& item_id);
    // The first body in it, or the last.
    ItemPtr GetBodyFromInventory(bool first = true);
    // How many of its kind are in it already.
    int GetItemInsertionCoeff(const ItemPtr& item);
    bool is_autopsy_table() const;
    bool is_body_storage() const;
    // Whether this thing may be put into it.
    bool CanInsertItem(const ItemPtr& item);
    // How many of such a thing its own contents take, by its definition's list and limit and by their room.
    int RoomFor(const ItemPtr& item);
    // The storages of its zone together; the second list gets what did not fit.
    bool CanPutToAllPossibleInventories(const std::vector<ItemPtr>& items_to_put,
                                        std::vector<ItemPtr>& can_not_put);
    void PutToAllPossibleInventories(const std::vector<ItemPtr>& drop_list,
                                     std::vector<ItemPtr>& cant_insert);
    // Its own contents only. What fits leaves the first list.
    void TryPutToInventory(std::vector<ItemPtr>& items_to_insert, std::vector<ItemPtr>& cant_insert);
    // How many of a thing on the ground it can pick up.
    int CanCollectDrop(Ref<DropResGameObject> drop);
    // Throws the item out; without a position beside the object.
    void DropItem(const ItemPtr& item, Direction direction = {}, glm::vec3 pos = glm::vec3(0),
                  float force = 1, bool check_walls = true);
    void DropItemIfDoesntFitInventory(const ItemPtr& item);
    void DropItemAndFly(const ItemPtr& item, glm::vec2 dest_point);
    glm::vec3 GetDropPos();
    // Takes it out; what the player carried falls down.
    void GiveItemToPlayersHands(const ItemPtr& item);

private:
    // The culling's record of it, or nullptr.
    ChunkedGameObject* chunk();
    // Keeps it from being culled while events wait or it dies.
    void UpdateKeepAwake();
    void DrawPart();
    void SettleGroundObjects();
    bool StartDyingAnimation();
    void DropDeathLoot(const ObjectDefinition& definition);
    void GivePlayerDeathGains();
    void BecomeRemains(const ObjectDefinition& definition, const std::string& new_obj_id, int kept_variation);
    bool TellScriptOfInteraction(const Ref<WorldGameObject>& other_obj);
    bool RunInteractionScript(const Ref<WorldGameObject>& other_obj);
    bool ShowsBuildTutorial();
    // The animator of a station, or nullptr.
    engine::Animator* FindStationAnimator();
    float GraveQuality();

    // What the object is.
    bool _is_player = false;
    std::string _obj_id = ID_NOT_SET;  // what it was drawn as last
    Fresh<LifeStage> _life;
    Own<Item> _data;
    Fresh<Shared<ComponentsManager>> _components_manager;
    bool _was_ever_active = false;
    bool _ondestroy_was_called = false;
    bool _dont_update = false;

    // Found or made on first use.
    Fresh<Shared<CustomDrawers>> _custom_drawers;
    Ref<RoundAndSortComponent> _round_and_sort;
    Ref<PorterStation> _porter_station;
    Fresh<Shared<Vendor>> _vendor;
    Fresh<Shared<SkinChanger>> _skin_changer;
    Fresh<Shared<BubbleWidgetDataContainer>> _bubble;
    Ref<engine::Camera> _cam;
    Ref<ChunkedGameObject> _chunk;
    Ref<engine::FlowScriptController> _fsc;
    std::vector<Ref<DockPoint>> _dock_points;
    std::optional<bool> _has_removal_craft;
    std::optional<Ref<GDPoint>> _parent_gd_point;

    // Where it stands.
    glm::vec3 _content_local_pos{0};
    glm::vec3 _cached_pos{0};
    std::int64_t _cached_pos_frame = -1;
    std::vector<glm::ivec2> _cells;
    std::vector<glm::ivec2> _cells_totem_local;

    // How it looks.
    std::vector<Ref<CanGoTransparent>> _trnsps;
    float _object_alpha = 1;
    MarkType _mark_type{};
    Ref<WGOMark> _mark;
    Ref<engine::SceneObject> _stored_parent_tf;
    bool _is_marked_removable = false;

    // What it does.
    Own<SerializableEvents> _events;
    ItemType _current_item_type{};
    Ref<WorldGameObject> _linked_worker;
    bool _prepared_for_interaction = false;
    bool _shown_tutorial_disabled = false;
    float _anim_action_delay = 0;
    bool _obj_modified_this_frame = false;
    float _obj_quality = 0;

    FIELDS(WorldGameObject, _data, temp_do_work, obj_id, custom_tag, variation, variation_2,
           custom_interaction_events, cur_gd_point, cur_zone)
};

// By these a template tells what kind of world object it carries.
class CharacterGameObject : public WorldGameObject {
    FIELDS(CharacterGameObject)
};
class DeadBodyGameObject : public CharacterGameObject {
    FIELDS(DeadBodyGameObject)
};
