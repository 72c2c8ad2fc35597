/*
 * A request runs PENDING alone; its name and position go unread.
 */
#include "environment/sounds.h"

#include "engine/core/log.h"

void Sounds::PlaySound(const std::string&, std::optional<glm::vec2>) { PENDING("the sounds of the game"); }
