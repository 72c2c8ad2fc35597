/*
 * Keeps a list of questions, each of which holds the player for as long as it answers yes. Take
 * adds one and stops what he is doing, Update drops those that now say no, and LetGo drops them
 * without asking. ChangeBars judges by what is left, so it has to run after the list has changed.
 */
#include "characters/player_holds.h"

#include <algorithm>
#include <vector>

#include "characters/player_character.h"
#include "engine/core/per_run.h"
#include "environment/camera_tools.h"
#include "environment/sound/smart_audio_engine.h"
#include "game/main_game.h"

namespace {

struct Hold {
    Function<bool()> lasts;
    bool cinematic = false;
};

struct Holds {
    std::vector<Hold> all;
    bool cinematic = false;
};
engine::PerRun<Holds> holds;

// The black bars stay as long as one of the holds wants them.
void ChangeBars(bool cinematic, bool show) {
    // With two cinematic holds, ending one leaves is_film true while show is false, so the bars
    // stay. Ending the second makes both false and takes them away; if that empties the list, the
    // cinematic flag still stays true.
    const bool is_film = std::ranges::any_of(holds->all, &Hold::cinematic);
    holds->cinematic = is_film || (cinematic && holds->all.empty());
    if (cinematic && is_film == show) CameraTools::TweenLetterbox(show);
}

}  // namespace

void PlayerHolds::Take(bool cinematic, Function<bool()> as_long_as) {
    holds->all.push_back({std::move(as_long_as), cinematic});
    MainGame::me->player_char->StopActing();
    ChangeBars(cinematic, true);
}

void PlayerHolds::LetGo(bool cinematic, const Function<bool()>& as_long_as) {
    std::erase_if(holds->all, [&](const Hold& hold) { return !as_long_as || hold.lasts == as_long_as; });
    ChangeBars(cinematic, false);
}

bool PlayerHolds::IsHeld() {
    return std::ranges::any_of(holds->all, [](const Hold& hold) { return hold.lasts(); });
}

bool PlayerHolds::is_cinematic() { return holds->cinematic; }

void PlayerHolds::Update() {
    const bool was_cinematic = holds->cinematic;
    if (!std::erase_if(holds->all, [](const Hold& hold) { return !hold.lasts(); })) return;
    ChangeBars(was_cinematic, false);
    if (!holds->all.empty()) return;
    LogInfo("Nobody holds the player any more");
    SmartAudioEngine::me()->OnEndNPCInteraction();
}
