#include "map/chunk_manager.h"

#include <algorithm>
#include <cmath>

#include "characters/paths/astar_tools.h"
#include "dungeon/texture_drawer.h"
#include "engine/core/time.h"
#include "engine/render/screen.h"
#include "foundation/resolution_config.h"
#include "foundation/singleton_game_objects.h"
#include "game/main_game.h"
#include "map/chunked_game_object.h"
#include "map/culling_worker.h"
#include "world/world_game_object.h"

TYPE(ChunkManager, engine::Component);

namespace {

using Pool = std::vector<Ref<ChunkedGameObject>>;

constexpr glm::ivec2 SECTION(ChunkManager::CHUNK_IN_SECTION_X, ChunkManager::CHUNK_IN_SECTION_Y);
constexpr glm::ivec2 LIMIT(ChunkManager::SECTOR_X_LIMIT, ChunkManager::SECTOR_Y_LIMIT);
// Chunks kept free to the left of the world and below it.
constexpr glm::ivec2 MARGIN(39, 20);
constexpr int OUTSIDE = -1;

struct Culling {
    Ref<ChunkManager> manager;
    ChunkView view;

    glm::ivec2 offset{0};  // from a chunk of the world to one of the sections
    std::vector<Pool> sections = std::vector<Pool>(LIMIT.x * LIMIT.y);
    Pool moved;
    Pool recheck;  // seen last, wherever they are filed

    CullingPass pass;  // under way when it has a number
    Pool passed;       // whose extents it holds
    std::uint32_t passes = 0;
    CullingPass::Answer answer;

    engine::Rect astar_bounds;
};
engine::PerRun<Culling> culling;

int SectionIndex(glm::ivec2 section) {
    const bool inside = section.x >= 0 && section.y >= 0 && section.x < LIMIT.x && section.y < LIMIT.y;
    return inside ? section.x * LIMIT.y + section.y : OUTSIDE;
}

// Takes over what the culling has found. Answers whether the object has to be switched.
bool Decide(ChunkedGameObject& o, bool visible) {
    if (visible) culling->recheck.push_back(&o);
    return std::exchange(o.obj_visible, visible) != visible;
}

// Switching runs the objects' own code, which may do anything to the sections; so it comes after the walk.
void Switch(const Pool& changed) {
    for (const Ref<ChunkedGameObject>& o : changed) {
        if (o) engine::Guarded(o->object().name(), [&] { o->UpdateVisibility(); });
    }
}

}  // namespace

void ChunkManager::Init() {
    if (!culling->manager) Init(Shared<CullingWorker>::Make());
}

void ChunkManager::Init(Shared<CullingWorker> worker) {
    culling->manager = SingletonGameObjects::FindOrCreate<ChunkManager>();
    *culling->manager->_worker = std::move(worker);
    RecalculateResolution(-1, -1);
}

void ChunkManager::RecalculateResolution(int w, int h) {
    if (!culling->manager) return;
    glm::vec2 screen(w == -1 ? engine::Screen::width() : w, h == -1 ? engine::Screen::height() : h);
    const ResolutionConfig config(static_cast<int>(screen.x), static_cast<int>(screen.y));
    const glm::vec2 view = config.world_per_pixel * screen;
    culling->view.radius = glm::ivec2(glm::ceil(view / SCREEN_TO_CHUNK_KOEFF)) + EXTRA_VISIBLE_CHUNKS;
}

const ChunkView& ChunkManager::view() { return culling->view; }

bool ChunkManager::IsChunkVisible(const ChunkedGameObject& o) { return view().Sees(o.extent); }

bool ChunkManager::IsAwakeAt(glm::vec2 position) {
    const glm::ivec2 chunk = ChunkedGameObject::GetChunk(position);
    return view().Sees({chunk.x, chunk.x, chunk.y, chunk.y});
}

// ---- Filing ----

void ChunkManager::UpdateChunkCoord(ChunkedGameObject& o) {
    if (o.destroyed || o.pending_to_remove) return;
    const int section = SectionIndex((glm::ivec2(o.chunk_x, o.chunk_y) + culling->offset) / SECTION);
    if (section == o._filing->section) return;
    Unfile(o);
    if (section == OUTSIDE) return;
    Pool& pool = culling->sections[section];
    o._filing->section = section;
    o._filing->place = static_cast<std::uint32_t>(pool.size());
    pool.push_back(&o);
}

void ChunkManager::Unfile(ChunkedGameObject& o) {
    const int section = std::exchange(o._filing->section, OUTSIDE);
    if (section == OUTSIDE) return;
    Pool& pool = culling->sections[section];
    if (o._filing->place < pool.size() && pool[o._filing->place] == &o) RemoveEntry(pool, o._filing->place);
}

void ChunkManager::RemoveEntry(std::vector<Ref<ChunkedGameObject>>& pool, std::size_t place) {
    pool[place] = pool.back();
    if (pool[place]) pool[place]->_filing->place = static_cast<std::uint32_t>(place);
    pool.pop_back();
}

void ChunkManager::NoteMove(ChunkedGameObject& o) {
    if (!std::exchange(o._filing->moved, true)) culling->moved.push_back(&o);
}

void ChunkManager::FollowMoves() {
    if (*MainGame::disable_all_game) return;
    for (const Ref<ChunkedGameObject>& o : culling->moved) {
        if (!o) continue;
        o->_filing->moved = false;
        o->RecalculateChunk();
    }
    culling->moved.clear();
}

void ChunkManager::OnAddNewObject(Ref<ChunkedGameObject> go) {
    if (!go) return;
    go->Init();
    UpdateChunkCoord(*go);
    culling->recheck.push_back(go);  // made out of sight, it would stay awake until it was seen
}

void ChunkManager::OnDestroyObject(Ref<ChunkedGameObject> go) {
    if (!go) return;
    for (ChunkedGameObject* o : go->object().GetComponentsInChildren<ChunkedGameObject>(engine::Among::All)) {
        if (o->is_temp) {
            o->pending_to_remove = true;
        } else {
            Unfile(*o);
        }
    }
}

void ChunkManager::OnDestroyObject(Ref<WorldGameObject> wgo) {
    if (!wgo || wgo->is_removed()) return;
    auto* o = wgo->object().GetComponentInChildren<ChunkedGameObject>(engine::Among::All);
    if (!o) return;
    OnDestroyObject(Ref<ChunkedGameObject>(o));
    o->destroyed = true;
}

void ChunkManager::RemovePedingTempObjects() {
    for (Pool& pool : culling->sections) {
        for (std::size_t place = pool.size(); place-- > 0;) {
            if (!pool[place]) {
                RemoveEntry(pool, place);
            } else if (pool[place]->pending_to_remove) {
                Unfile(*pool[place]);
            }
        }
    }
}

void ChunkManager::ClearChunksList() {
    for (Pool& pool : culling->sections) {
        for (const Ref<ChunkedGameObject>& o : pool) {
            if (o) o->_filing->section = OUTSIDE;
        }
        pool.clear();
    }
    culling->recheck.clear();
    culling->pass.number = 0;
}

void ChunkManager::RescanAllObjects() {
    LogInfo("RescanAllObjects");
    Init();
    const auto objects =
        MainGame::me->world_root->GetComponentsInChildren<ChunkedGameObject>(engine::Among::All);
    for (ChunkedGameObject* o : objects) o->ForceRecalculateChunk();
    ClearChunksList();

    glm::ivec2 low(objects.empty() ? 0 : std::numeric_limits<int>::max());
    for (const ChunkedGameObject* o : objects)
        low = glm::min(low, glm::ivec2(o->extent.x_min, o->extent.y_min));
    // The crypt is empty now; its levels are built above its root and to the right of it.
    if (const Ref<TextureDrawer> crypt = MainGame::me->dungeon_root())
        low = glm::min(low, ChunkedGameObject::GetChunk(crypt->object().position()));
    culling->offset = glm::abs(low) + MARGIN;
    for (ChunkedGameObject* o : objects) UpdateChunkCoord(*o);
    LogInfo("RescanAllObjects: added objects = ", objects.size());
    ForceRefreshChunkGrid();
}

// ---- Passes ----

void ChunkManager::ForceRefreshChunkGrid() {
    FollowMoves();
    Pool changed;
    for (const Pool& pool : culling->sections) {
        for (const Ref<ChunkedGameObject>& o : pool) {
            if (o && o->can_go_inactive() && Decide(*o, IsChunkVisible(*o))) changed.push_back(o);
        }
    }
    Switch(changed);
}

void ChunkManager::RecalcAStarBounds(const engine::Rect& b) { culling->astar_bounds.Add(b); }

void ChunkManager::Update() {
    if (!MainGame::me || !MainGame::me->player) return;
    FollowMoves();
    ApplyPass();
    BeginPass(MainGame::me->object().position());
    if (!culling->astar_bounds.empty())
        AStarTools::UpdateAstarBounds(std::exchange(culling->astar_bounds, {}));
    // The clock of a repeatable run says nothing of how long a thread takes.
    if (!engine::Time::repeatable()) (*_worker)->CheckThreadResponseTime(engine::Time::real_now());
}

void ChunkManager::ApplyPass() {
    Culling& c = *culling;
    if (c.pass.number == 0) return;
    if (!(*_worker)->TakeAnswer(c.pass.number, c.answer)) c.pass.Work(c.answer);

    Pool changed;
    for (std::size_t i = 0; i < c.passed.size(); ++i) {
        ChunkedGameObject* o = c.passed[i].get();
        if (!o || !o->can_go_inactive() || o->_filing->section == OUTSIDE) continue;
        // The answer is of no use for what has been carried elsewhere since.
        const bool visible = o->extent == c.pass.extents[i] ? c.answer[i] != 0 : IsChunkVisible(*o);
        if (Decide(*o, visible)) changed.push_back(o);
    }
    Switch(changed);
}

void ChunkManager::BeginPass(glm::vec2 camera_pos) {
    Culling& c = *culling;
    c.view.camera = ChunkedGameObject::GetChunk(camera_pos);
    c.pass.number = ++c.passes;
    c.pass.view = c.view;
    c.pass.extents.clear();
    c.passed.clear();
    const auto take = [&](const Ref<ChunkedGameObject>& entry) {
        ChunkedGameObject* o = entry.get();
        if (o && o->can_go_inactive() && std::exchange(o->_filing->pass, c.passes) != c.passes) {
            c.passed.push_back(entry);
            c.pass.extents.push_back(o->extent);
        }
        return o != nullptr;
    };
    for (const Ref<ChunkedGameObject>& o : c.recheck) take(o);
    c.recheck.clear();

    // Three sections across and four high, with the camera's in the second column and row; on screens that
    // see farther than a section, more.
    const glm::vec2 chunk = camera_pos / float{ChunkedGameObject::CHUNK_SIZE} + glm::vec2(c.offset);
    const glm::ivec2 middle(glm::ceil(chunk / glm::vec2(SECTION)));
    const glm::ivec2 more = glm::max(c.view.radius - 1, 0) / SECTION;
    for (int x = middle.x - 2 - more.x; x <= middle.x + more.x; ++x) {
        for (int y = middle.y - 2 - more.y; y <= middle.y + 1 + more.y; ++y) {
            const int section = SectionIndex({x, y});
            if (section == OUTSIDE) continue;
            Pool& pool = c.sections[section];
            for (std::size_t place = pool.size(); place-- > 0;) {
                if (!take(pool[place])) RemoveEntry(pool, place);
            }
        }
    }
    (*_worker)->Post(c.pass);
}
