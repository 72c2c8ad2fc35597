/*
 * Starts each new drop with Item::empty() in res, beside the TYPE entries of the drop and its
 * curve.
 */
#include "data/drop_res_game_object.h"

#include "data/item.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/text_renderer.h"
#include "engine/scene/scene_object.h"

TYPE(DropResCurve);
TYPE(DropResGameObject, engine::Component);

DropResGameObject::DropResGameObject() : res(Item::empty()) {}
