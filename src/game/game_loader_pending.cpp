// What is declared and not built yet.
// clang-format off
#include "game/game_loader.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto Preloader::SetProgressBar(float progress) -> void { PENDING("Preloader::SetProgressBar"); }
auto Preloader::Hide() -> void { PENDING("Preloader::Hide"); }
auto Preloader::Awake() -> void { PENDING("Preloader::Awake"); }
auto Preloader::OnSceneLoaded(const std::string& scene) -> void { PENDING("Preloader::OnSceneLoaded"); }
auto GameLoader::InitGameFromGUIScene() -> void { PENDING("GameLoader::InitGameFromGUIScene"); }
