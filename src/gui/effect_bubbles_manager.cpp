/*
 * Hands a request for a rising text to PENDING, reading none of its arguments.
 */
#include "gui/effect_bubbles_manager.h"

#include "engine/core/log.h"

TYPE(EffectBubblesManager, engine::Component);

void EffectBubblesManager::ShowImmediately(glm::vec3, const GameRes&, bool, float, bool) {
    PENDING("texts that rise in the world");
}
