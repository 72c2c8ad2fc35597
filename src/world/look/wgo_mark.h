#pragma once

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"
#include "world/look/mark_type.h"

// The sign over a world object that is to be removed.
class WGOMark : public engine::Component {
public:
    Ref<engine::SpriteRenderer> spr;
    Shared<engine::Sprite> s_can_be_removed;
    Shared<engine::Sprite> s_is_removing;

    void Draw(MarkType type);

    FIELDS(WGOMark, spr, s_can_be_removed, s_is_removing)
};

// Beside each picture of an object that is shown as removable: the order that it gets back afterwards.
class WGOSpriteInCanBeRemovedMode : public engine::Component {
public:
    int sorting_order = 0;

    FIELDS(WGOSpriteInCanBeRemovedMode, sorting_order)
};
