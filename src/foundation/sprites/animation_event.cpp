/*
 * Registers the component and the methods that animation clips call by name.
 */
#include "foundation/sprites/animation_event.h"

TYPE(AnimationEvent, engine::Component);
METHODS(AnimationEvent, OnEvent, OnEvent2, OnEvent3, OnEvent4, OnEvent5);
