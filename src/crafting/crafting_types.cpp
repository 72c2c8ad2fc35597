// What content and saves can name of crafting.

#include "crafting/buff_definition.h"
#include "crafting/buffs_gui.h"
#include "crafting/church_pulpit.h"
#include "crafting/crafts_inventory.h"
#include "crafting/player_buff.h"
#include "crafting/pray_event_definition.h"
#include "crafting/tech_definition.h"
#include "crafting/tech_points.h"
#include "data/item.h"
#include "engine/animation/animator.h"
#include "engine/physics/body.h"
#include "engine/render/sprite_renderer.h"
#include "gui/widgets.h"
#include "world/look/round_and_sort_component.h"

// Content and saves go by these names, so renaming a class also touches the data that holds the
// old name. The second argument is the base class.
TYPE(CraftDefinition, BalanceBaseObject);
TYPE(ObjectCraftDefinition, CraftDefinition);
// No base is named for a type that stands alone.
TYPE(CraftsInventory);
TYPE(TechDefinition, BalanceBaseObject);

TYPE(TechPointDrop, engine::Component);
// This one belongs to a state of an animation and not to an object, hence the other base.
TYPE(TechPointDropOnAnimDisappeared, engine::StateBehaviour);
TYPE(TechPointsSpawner, engine::Component);
TYPE(TechPointsDrop, engine::Component);

TYPE(BuffDefinition, BalanceBaseObject);
TYPE(PlayerBuff);
TYPE(BuffIcon, engine::Component);
TYPE(BuffsGUI, BaseGUI);
TYPE(BuffsBarGUI, BaseGUI);

TYPE(PrayEventDefinition, BalanceBaseObject);
TYPE(ChurchPulpit, engine::Component);
// The method is entered by name, so a rename has to be made here too.
METHODS(ChurchPulpit, DoBuffSuccessAnimation);
TYPE(OnPulpitPrayAnimationState, engine::StateBehaviour);
