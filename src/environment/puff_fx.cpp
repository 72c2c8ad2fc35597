/*
 * Makes a cloud of dust for a world object and removes it two seconds after its start. Create
 * hangs a copy on the object's PuffPoint or on the object itself, settles its place and size, then
 * moves it to the world root. The result is null without an object or when the copy fails.
 */
#include "environment/puff_fx.h"

#include <glm/geometric.hpp>

#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "world/world_game_object.h"

TYPE(PuffFX, engine::Component);
TYPE(PuffPoint, engine::Component);

Ref<PuffFX> PuffFX::Create(Ref<WorldGameObject> wgo, std::optional<engine::Rect> wgo_bounds) {
    if (!wgo) {
        LogError("PuffFX.Create error: WGO is null");
        return nullptr;
    }
    const auto* point = wgo->object().GetComponentInChildren<PuffPoint>(engine::Among::All);
    const Ref<PuffFX> puff = ExtentionTools::Copy<PuffFX>(engine::Resources::LoadComponent<PuffFX>("puff fx"),
                                                          point ? &point->object() : &wgo->object());
    if (!puff) return nullptr;
    engine::SceneObject& cloud = puff->object();
    cloud.SetLocalPosition(glm::vec3(0));
    bool is_small = point && point->size == PuffSize::Small;
    if (!point) {
        const engine::Rect bounds = wgo_bounds ? *wgo_bounds : wgo->GetTotalBounds();
        if (!bounds.empty()) cloud.SetXY(bounds.center());
        // The length is the diagonal of the rounded bounds, not their width or height.
        is_small = glm::length(ExtentionTools::Round(bounds.size(), 1)) <= VornConsts::GRID_SIZE;
    }
    puff->small->SetActive(is_small);
    puff->large->SetActive(!is_small);
    // Comes last, since the local zero above needs the first parent; afterwards the cloud no
    // longer moves with the thing.
    cloud.SetParent(MainGame::me->world_root.get(), engine::Keep::WorldPlace);
    return puff;
}

void PuffFX::Start() { engine::Destroy(&object(), 2); }
