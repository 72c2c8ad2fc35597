/*
 * Creates world objects from prefabs and finds, deletes or moves them by id, place and tag.
 * Spawning clones a prefab, switches the clone on, gives it its id and only then registers it with
 * WorldMap. Deleting and moving share one path: FindOne asks FindWGOs for the matches, logs a miss
 * or a tie, and hands back the first. Whatever depends on an object's position has to be refreshed
 * after each move, in the order MoveWGO shows.
 */
#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "foundation/prefabs.h"
#include "foundation/text/vector_text.h"
#include "map/chunked_game_object.h"
#include "map/world_map.h"
#include "world/world_game_object.h"
#include "world/world_simple_object.h"

namespace {

// Begins with a comma because it is always appended to a text that names the ids or the object.
std::string PlaceText(glm::vec2 coords, const std::string& custom_tag) {
    return engine::Join(", coords=", coords, ", custom_tag=", custom_tag);
}

// For the ids a and b the text starts with {a, b}, followed by the place.
std::string SearchText(const std::vector<std::string>& ids, glm::vec2 coords, const std::string& custom_tag) {
    return "{" + ExtentionTools::JoinToString(ids, ", ") + "}" + PlaceText(coords, custom_tag);
}

std::string ObjectText(const WorldGameObject& wgo) {
    return "WGO with id=" + wgo.obj_id + PlaceText(wgo.object().position(), wgo.custom_tag);
}

// The one object that is to be deleted or moved, or none; the two words name that in the log.
Ref<WorldGameObject> FindOne(const std::vector<std::string>& possible_ids, glm::vec2 coords,
                             const std::string& custom_tag, const char* operation, const char* done) {
    // FindWGOs makes the same test, but the message here names the operation that failed.
    if (possible_ids.empty()) {
        LogError(operation, " error: possible_ids is null or empty!");
        return nullptr;
    }
    const std::optional<WorldMap::Objects> found = WorldMap::FindWGOs(possible_ids, coords, custom_tag);
    const std::string search = SearchText(possible_ids, coords, custom_tag);
    if (!found) {
        LogError(operation, " error: not ", done, " WGO: ids=", search);
        return nullptr;
    }
    if (found->size() > 1) LogWarning("Found more than one wgo with ids=", search);
    // front() needs no test for an empty list: FindWGOs returns either at least one object or
    // std::nullopt.
    return found->front();
}

}  // namespace

Ref<WorldGameObject> WorldMap::SpawnWGO(Ref<engine::SceneObject> parent, const std::string& obj_id,
                                        std::optional<glm::vec3> pos) {
    const Ref<WorldGameObject> prefab = Prefabs::wgo_prefab();
    if (!prefab) return nullptr;
    engine::SceneObject& object = prefab->object().Clone(parent.get());
    const Ref<WorldGameObject> wgo = object.GetComponent<WorldGameObject>();
    // Placed before it is switched on, so that it does not become active at the prefab's position.
    if (pos) object.SetPosition(*pos);
    ActivateGameObject(&object);
    wgo->SetObject(obj_id);
    // The object can already be removed once SetObject returns. It is then handed back
    // unregistered and not null, so callers must check is_removed() as well as null.
    if (wgo->is_removed()) return wgo;
    wgo->OnJustSpawned();
    OnAddNewWGO(wgo);
    // Set again so that pos holds whatever the calls since the first time did to the position.
    if (pos) object.SetPosition(*pos);
    return wgo;
}

Ref<WorldGameObject> WorldMap::SpawnWGO(Ref<engine::SceneObject> root, const std::string& obj_id,
                                        glm::vec2 coords, const std::string& custom_tag) {
    const Ref<WorldGameObject> wgo = SpawnWGO(root, obj_id, glm::vec3(coords, 0));
    // The tag is written after the other overload has registered the object, so OnJustSpawned and
    // OnAddNewWGO run before the tag is there.
    if (!wgo || wgo->is_removed()) return wgo;
    wgo->custom_tag = custom_tag;
    wgo->RecalculateZoneBelonging();
    return wgo;
}

Ref<WorldSimpleObject> WorldMap::SpawnWSO(Ref<engine::SceneObject> parent, const std::string& obj_id,
                                          std::optional<glm::vec2> pos) {
    const auto* prefab =
        engine::Resources::LoadComponent<WorldSimpleObject>("objects/WorldSimpleObjects/" + obj_id);
    if (!prefab) {
        LogError("Can not spawn WSO \"", obj_id, "\"");
        return nullptr;
    }
    engine::SceneObject& object = prefab->object().Clone(parent.get());
    if (pos) object.SetPosition(glm::vec3(*pos, 0));
    return object.GetComponent<WorldSimpleObject>();
}

void WorldMap::ActivateGameObject(Ref<engine::SceneObject> go) {
    if (!go) return LogError("ActivateGameObject: Trying to activate a null object");
    go->SetActive(true);
    KwTimer::AddTimer(0.01, {go, [](engine::SceneObject& object) {
                                 // What the culling has put to sleep meanwhile would never sleep again.
                                 const auto* culled = object.GetComponent<ChunkedGameObject>();
                                 // An object without the culling component is switched on
                                 // regardless; one that has it only while obj_visible is set.
                                 if (!culled || culled->obj_visible) object.SetActive(true);
                             }});
}

std::optional<WorldMap::Objects> WorldMap::FindWGOs(const std::vector<std::string>& possible_ids,
                                                    glm::vec2 coords, const std::string& custom_tag) {
    if (possible_ids.empty()) {
        LogError("FindWGO error: possible_ids is null or empty!");
        return std::nullopt;
    }
    for (const std::string& id : possible_ids) {
        // Ids are tried in the given order and the first with a match ends the search, so matches
        // of different ids are never mixed. Depth is ignored and the limit is inclusive: around
        // (10, 10), an object at (11, 10) is at distance 1 and fits, one at (11, 11) is at about
        // 1.41 and does not.
        Objects found = GetWorldGameObjectsByComparator([&](WorldGameObject& wgo) {
            return wgo.obj_id == id && glm::distance(glm::vec2(wgo.object().position()), coords) <= 1 &&
                   (custom_tag.empty() || wgo.custom_tag == custom_tag);
        });
        if (!found.empty()) return found;
    }
    LogWarning("FindWGO warning: not found WGO: id=", SearchText(possible_ids, coords, custom_tag));
    return std::nullopt;
}

bool WorldMap::DeleteWGO(const std::vector<std::string>& possible_ids, glm::vec2 coords,
                         const std::string& custom_tag) {
    const Ref<WorldGameObject> wgo = FindOne(possible_ids, coords, custom_tag, "DeleteWGO", "deleted");
    if (!wgo) return false;
    // Logged before DestroyMe, as the text reads the object's id, position and tag.
    LogInfo("Destroying ", ObjectText(*wgo));
    wgo->DestroyMe();
    return true;
}

bool WorldMap::MoveWGO(const std::vector<std::string>& possible_ids, glm::vec2 coords,
                       const std::string& custom_tag, glm::vec2 new_coords) {
    const Ref<WorldGameObject> wgo = FindOne(possible_ids, coords, custom_tag, "MoveWGO", "moved");
    if (!wgo) return false;
    LogInfo("Moveing ", ObjectText(*wgo), " to new pos=", new_coords);
    wgo->object().SetPosition(glm::vec3(new_coords, 0));
    // The cached position, the chunk and the zone all follow from the position, so they are
    // refreshed only after it is set. An object without the culling component has no chunk to
    // update.
    wgo->RefreshPositionCache();
    if (auto* culled = wgo->object().GetComponent<ChunkedGameObject>()) culled->RecalculateChunk();
    wgo->RecalculateZoneBelonging();
    return true;
}

bool WorldMap::DoesWGOOnCoordsExist(const std::string& obj_id, glm::vec2 coords_vector2) {
    // Each axis is compared by itself, so this is looser than FindWGOs: an offset of (1.5, 1.5)
    // counts here, though its distance is about 2.12.
    return std::ranges::any_of(GetWorldGameObjectsByObjId(obj_id), [&](const Ref<WorldGameObject>& wgo) {
        return ExtentionTools::EqualsTo(glm::vec2(wgo->object().position()), coords_vector2, 2);
    });
}
