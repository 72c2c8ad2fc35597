#include "characters/player_holds.h"

#include <algorithm>
#include <vector>

#include "characters/player_character.h"
#include "engine/core/per_game.h"
#include "environment/camera_tools.h"
#include "environment/sound/smart_audio_engine.h"
#include "game/main_game.h"

namespace {

struct Holds {
    std::vector<Function<bool()>> questions;
    bool cinematic = false;
};
engine::PerGame<Holds> holds;

void ChangeBars(bool cinematic, bool show) {
    holds->cinematic = cinematic;
    if (cinematic) CameraTools::TweenLetterbox(show);
}

}  // namespace

void PlayerHolds::Take(bool cinematic, Function<bool()> as_long_as) {
    holds->questions.push_back(std::move(as_long_as));
    MainGame::me->player_char->StopActing();
    ChangeBars(cinematic, true);
}

void PlayerHolds::LetGo(bool cinematic) {
    holds->questions.clear();
    ChangeBars(cinematic, false);
}

bool PlayerHolds::IsHeld() {
    return std::ranges::any_of(holds->questions, [](const auto& still_lasts) { return still_lasts(); });
}

bool PlayerHolds::is_cinematic() { return holds->cinematic; }

void PlayerHolds::Update() {
    if (holds->questions.empty() || IsHeld()) return;
    LogInfo("Nobody holds the player any more");
    LetGo(holds->cinematic);
    SmartAudioEngine::me()->OnEndNPCInteraction();
}
