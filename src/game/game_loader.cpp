#include "game/game_loader.h"

#include "engine/gui/gui_root.h"
#include "engine/gui/sprite_widget.h"
#include "environment/smart_audio_engine.h"
#include "game/main_game.h"
#include "screens/title_screen.h"

TYPE(Preloader, engine::Component);
TYPE(SceneDescription, engine::Component);
TYPE(GameDebugConfiguration, engine::Component);

engine::Routine Preloader::LoadMainScene() { co_return; }
