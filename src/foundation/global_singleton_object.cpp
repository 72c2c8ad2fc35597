/*
 * Remembers the first instance to wake and destroys the object of one that wakes while it is
 * remembered.
 */
#include "foundation/global_singleton_object.h"

#include "engine/scene/scene_object.h"

TYPE(GlobalSingletonObject, engine::Component);

Ref<GlobalSingletonObject> GlobalSingletonObject::_me;

void GlobalSingletonObject::Awake() {
    if (_me) {
        engine::Destroy(&object());
    } else {
        _me = this;
    }
}
