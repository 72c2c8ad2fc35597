#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "data/definitions/id.h"
#include "data/item_ptr.h"
#include "data/player_multi_inventory.h"
#include "engine/core/rect.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Collider;
}

class Inventory;
class WorldGameObject;
class WorldZoneDefinition;

// A part of the world with its things and people: the graveyard, the church, a garden. Its colliders, which
// are triggers on the layer of zones, say where it is. It knows what its members are worth, lets their totems
// work on each other, and offers their storages as one.
class WorldZone : public engine::Component {
public:
    using Objects = std::vector<Ref<WorldGameObject>>;

    Id<Named::Zone> id;                             // also that of its definition
    Ref<engine::SceneObject> can_be_removed_group;  // holds the removable things while the player chooses
    Ref<engine::Collider> whole_zone_collider;      // when there is one, it alone gives the bounds
    std::string ovr_music;                          // plays while the player is here
    std::vector<Id<Named::Sound>> smart_sounds;     // so do these

    // ---- All zones. Those below a designer's point that is switched off are never found. ----

    // Finds the zones of the world and empties them; objects join as they start.
    static void InitZonesSystem();
    static void RecalculateAllZones();
    static Ref<WorldZone> GetZoneByID(const std::string& zone_id, bool null_is_error = true);
    // Where zones overlap, the first in the scene counts.
    static Ref<WorldZone> GetZoneOfPoint(glm::vec2 pos);
    // The same, and the object becomes a member: don't call it while you walk a list of members.
    static Ref<WorldZone> GetZoneOfObject(Ref<WorldGameObject> wgo);
    // Has the zone of this id recalculated.
    static void MarkZoneAsDirty(const std::string& zone_id);

    // ---- Its place and its members ----

    Def<WorldZoneDefinition> definition() const;
    // Where the camera looks while the player builds.
    Ref<engine::SceneObject> center_tf() const;
    engine::Rect GetBounds() const;
    bool IsDisabled() const;
    bool IsAvailableForBuild() const { return true; }

    void Init();
    // Forgets the members that have gone, and lets the totems work anew.
    void Recalculate();
    // Whether the object stands in it. If so it joins, and leaves all other zones.
    bool DoesObjectBelongToZone(Ref<WorldGameObject> wgo);
    // In the order in which they joined; entries may be gone.
    const Objects& GetZoneWGOs() const { return *_wgos; }
    // The same list for those who keep it: it follows the zone.
    const Shared<Objects>& shared_wgos() const { return _wgos.share(); }
    // Around a change of its form: the members are set aside, and then each finds its zone again.
    void PreRefreshZone();
    void PostRefreshZone();

    void OnPlayerEnter();
    void OnPlayerExit();

    // ---- Its storages ----

    // No list at all for a zone without members.
    std::optional<std::vector<Shared<Inventory>>> GetMultiInventory(
        const Objects& exceptions = {}, PlayerMultiInventory player_mi = PlayerMultiInventory::DontChange,
        bool include_toolbelt = false) const;
    // What is stored leaves the first list, and the second gets what is left; they may be one list. This one
    // puts each thing where most of its kind are, the next fills one storage after the other.
    void PutToAllPossibleInventoriesSmart(std::vector<ItemPtr>& drop_list, std::vector<ItemPtr>& cant_insert);
    void PutToAllPossibleInventories(std::vector<ItemPtr>& drop_list, std::vector<ItemPtr>& cant_insert);

    // ---- What it is worth ----

    float GetTotalQuality() const;
    // The quality as its definition wants it written.
    std::string GetQualityString() const;
    // Shows or hides the worth of each member; without a value, as the player has chosen.
    void RedrawQualities(std::optional<bool> show = std::nullopt);
    // Gives each member what the totems around add. A building that is being placed counts as a member.
    void RecalculateTotems();
    // The graves of the restless; no list for a zone without a definition.
    std::optional<Objects> GetDarkGraves() const;
    float GetTotalDarkPoints() const;

private:
    bool Contains(glm::vec2 pos) const;
    // The members that are still there, as they are now.
    Objects Members() const;

    Own<Objects> _wgos;
    Objects _totems;
    std::vector<Ref<engine::Collider>> _colliders;
    mutable Def<WorldZoneDefinition> _definition;
    Ref<engine::SceneObject> _custom_zone_center;

    FIELDS(WorldZone, id, can_be_removed_group, whole_zone_collider, _custom_zone_center, ovr_music,
           smart_sounds)
};

// A part of a zone to which some buildings are bound. It sits on a collider below the zone.
class WorldSubZone : public engine::Component {
public:
    std::string sub_zone_id;

    FIELDS(WorldSubZone, sub_zone_id)
};
