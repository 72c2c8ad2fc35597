#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Seeker;
struct Path;
}  // namespace engine

class WorldGameObject;

// Looks for one character's ways, one at a time: only the newest request is answered, and never within the
// call. Others go as near to their destination as they can; for the player a way that ends short of it fails.
class AStarSearcher : public engine::Tracked {
public:
    static constexpr float PLAYER_TOLERANCE = 17;  // pixels

    // An object without a seeker gets one, and the usual smoothing.
    explicit AStarSearcher(Ref<WorldGameObject> wgo);
    static void AddDefaultSeekerModifier(engine::SceneObject& go);
    void EnablePathSmoother(bool enabled);

    void Find(glm::vec2 dest, Callback<> on_completed, Callback<> on_failed, int graph_mask);
    void Find(glm::vec2 start_pos, glm::vec2 dest, Callback<> on_completed, Callback<> on_failed,
              int graph_mask);
    // A destination without a search; one that is running is forgotten.
    void SetDest(glm::vec2 dest);
    void Clear() { SetDest(glm::vec2(0)); }

    bool finding() const { return _finding; }
    glm::vec2 destination() const { return _dest; }
    // The points of the last way that was found.
    const std::optional<std::vector<glm::vec3>>& path() const { return _path; }
    bool not_avaible() const { return !_path || !_seeker; }

private:
    void OnPathComplete(engine::Path& p);
    void OnPathFailed(const std::string& error_message);

    Ref<WorldGameObject> _wgo;
    Ref<engine::Seeker> _seeker;
    std::optional<std::vector<glm::vec3>> _path;
    bool _finding = false;
    glm::vec2 _dest{0};
    Callback<> _on_completed;
    Callback<> _on_failed;
};

// Lets a designer try whether a way leads from its object to another one. The answer is in the log.
class PathSearchTester : public engine::Component {
public:
    Ref<engine::SceneObject> to;

    void SearchPath();

private:
    void OnPathComplete(engine::Path& p);

    FIELDS(PathSearchTester, to)
};
