#pragma once

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

// Marks an object that may be there only once: the first one stays, and each later one destroys itself.
class GlobalSingletonObject : public engine::Component {
public:
    void Awake() override;

private:
    static Ref<GlobalSingletonObject> _me;

    FIELDS(GlobalSingletonObject)
};
