#pragma once

#include <string>
#include <vector>

#include "characters/character_states.h"
#include "data/item_ptr.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "game/saves/serializable_wgo.h"

class DockPoint;
class GDPoint;
class WorldGameObject;
class WorldZone;

// The post of a zombie porter. It fills his backpack from the storages of its zone, sends him along the roads
// to the zone where goods are kept, and has him come back, for as long as there is something to carry. What
// finds no room there travels back with him; nothing is ever lost.
class PorterStation : public engine::Component {
public:
    static constexpr const char* DEFAULT_DESTINATION_ZONE_ID = "mf_wood";
    static constexpr const char* WORLD_ZONE_POINT_SUFFIX = "_d";  // zone id and this: where porters enter it
    static constexpr const char* EVENT_ON_CAME_TO_DESTINATION = "porter_on_came_to_destination";
    static constexpr const char* EVENT_ON_CAME_TO_SOURCE = "porter_on_came_to_source";
    static constexpr int TWO_HANDED_ITEM_SIZE = 4;  // of the backpack's ten units
    static constexpr float RETRY_DELAY = 5;         // seconds after a walk that failed

    using PorterState = ::PorterState;

    PorterState state = PorterState::None;
    bool has_linked_worker = false;      // kept up by its world object
    Ref<DockPoint> waiting_point;        // where the porter stands
    std::vector<std::string> blacklist;  // the goods that the player wants to stay

    // Binds it to its world object, without work or blacklist.
    void Init();
    bool is_correctly_inited() const { return static_cast<bool>(_wgo); }
    bool HasLinkedWorker() const;
    // The zone that it stands in, and the one that it carries to.
    Ref<WorldZone> source();
    Ref<WorldZone> destination();
    void RefindWaitingPoint();

    bool CanCarryItem(const ItemPtr& item);
    // How many of a good still fit. A stack takes one unit, a big thing four, and a crate all.
    static int CanAddToBackPackCount(const ItemPtr& porter_backpack, const ItemPtr& item);
    // False when the zone has no storages.
    bool FillPorterInventoryFromSource(const ItemPtr& porter_backpack);
    // Answers whether he has left.
    bool TrySendPorter();
    void OnCameToDestination();
    void OnCameToSource();
    static bool ShortWayFromSteepWorkyardToHomeIsAvailable();

    SerializableWGO::SerializeblePorterStation Serialize() const;
    void Deserialize(const SerializableWGO::SerializeblePorterStation& data);

    void Start() override;
    void Update() override;

private:
    ItemPtr Backpack() const;
    bool HasGoodsToCarry();
    // The point where the porter enters a zone; none, after an error, when it is missing.
    Ref<GDPoint> FindEntrance(const char* operation, const std::string& zone_name);
    void SendPorterTo(Ref<GDPoint> point, const char* event, PorterState leg);
    void ReturnUnwantedGoods(const ItemPtr& backpack);
    void PutPorterBack();
    // An error that would come in every frame comes once.
    void Complain(const std::string& text);

    Ref<WorldGameObject> _wgo;
    Ref<WorldZone> _source;
    Ref<WorldZone> _destination;
    float _rest = 0;  // seconds until it tries again
    std::vector<std::string> _complaints;

    FIELDS(PorterStation)
};
