/*
 * Keeps the active service in a slot for each run, which holds the do-nothing base class until Use
 * replaces it.
 */
#include "engine/app/game_service.h"

#include "engine/core/per_run.h"

namespace engine {
namespace {

PerRun<std::shared_ptr<GameService>> in_use([] { return std::make_shared<GameService>(); });

}  // namespace

GameService& GameService::active() { return **in_use; }

void GameService::Use(std::shared_ptr<GameService> service) { in_use = std::move(service); }

}  // namespace engine
