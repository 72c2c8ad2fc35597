#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/rect.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "map/chunk_extent.h"

class ChunkedGameObject;
class CullingWorker;
class WorldGameObject;

// Keeps only the objects near the camera awake. Each is filed in a section of the world. Every frame a pass
// is made of the objects in the sections around the camera and of those that were seen last; a thread in the
// background says which of them are in sight, and the next frame switches them. If the answer is late the
// frame works it out itself, so the same way of the camera always switches the same objects at the same time.
class ChunkManager : public engine::Component {
public:
    static constexpr int CHUNK_IN_SECTION_X = 13;
    static constexpr int CHUNK_IN_SECTION_Y = 10;
    static constexpr int SECTOR_X_LIMIT = 100;
    static constexpr int SECTOR_Y_LIMIT = 40;
    static constexpr int EXTRA_VISIBLE_CHUNKS = 1;
    static constexpr float SCREEN_TO_CHUNK_KOEFF = 160;

    // Makes the manager and starts its thread; or gives it this worker.
    static void Init();
    static void Init(Shared<CullingWorker> worker);
    // Fits the radius to a screen; -1 stands for the present size.
    static void RecalculateResolution(int w, int h);
    static const ChunkView& view();

    // Forgets all objects, and the pass that is under way.
    static void ClearChunksList();
    // Measures and files all objects below the world's root, and switches them.
    static void RescanAllObjects();
    // Switches all objects at once, for the camera of the last pass.
    static void ForceRefreshChunkGrid();
    static bool IsChunkVisible(const ChunkedGameObject& o);
    // What stands on ground that is out of sight is switched off, and would not be found in the way.
    static bool IsAwakeAt(glm::vec2 position);

    // Files an object, or takes it and those below it out. Twice is as good as once.
    static void OnAddNewObject(Ref<ChunkedGameObject> go);
    static void OnDestroyObject(Ref<ChunkedGameObject> go);
    // Takes it out for good.
    static void OnDestroyObject(Ref<WorldGameObject> wgo);
    // Takes out the parts of a dungeon level that were destroyed.
    static void RemovePedingTempObjects();

    // Asks for the path graphs to be looked at again there; all of one frame are done as one.
    static void RecalcAStarBounds(const engine::Rect& b);

    void Update() override;

private:
    friend class ChunkedGameObject;

    // Puts the object into the section of its chunk.
    static void UpdateChunkCoord(ChunkedGameObject& o);
    static void Unfile(ChunkedGameObject& o);
    // The last entry takes its place.
    static void RemoveEntry(std::vector<Ref<ChunkedGameObject>>& pool, std::size_t place);
    static void NoteMove(ChunkedGameObject& o);
    static void FollowMoves();

    void ApplyPass();
    void BeginPass(glm::vec2 camera_pos);

    Fresh<Shared<CullingWorker>> _worker;

    FIELDS(ChunkManager)
};
