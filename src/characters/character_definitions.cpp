/*
 * Registers the event, projectile, spawner, mob and worker definitions as types, most with
 * BalanceBaseObject as their base.
 */
#include "characters/projectile_definition.h"
#include "characters/spawner_definition.h"
#include "characters/worker_definition.h"

TYPE(EventDefinition);
TYPE(ProjectileDefinition, BalanceBaseObject);
TYPE(SpawnerDefinition, BalanceBaseObject);
TYPE(SpawnerDefinition::MobDefinition);
TYPE(WorkerDefinition, BalanceBaseObject);
