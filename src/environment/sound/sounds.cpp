/*
 * A sound passes one gate on its way to the audio engine: its volume is worked out from the
 * distance to the player, then its name goes into a set that the whole class shares. A name
 * already in the set is refused until Update empties it, so PlaySound and PlayOwnSound block each
 * other for the same name. This emptying needs a living component, which Init finds or creates.
 */
#include "environment/sound/sounds.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <unordered_set>

#include "engine/audio/audio.h"
#include "foundation/singleton_game_objects.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "world/world_game_object.h"

TYPE(Sounds, engine::Component);

namespace {

engine::PerRun<std::unordered_set<std::string>> played_sounds;

// Whether a sound may play now; then it has had its turn for this frame.
bool TakeTurn(const std::string& snd, float volume) {
    constexpr float INAUDIBLE = 0.01f;
    // The insert comes last, so a request that is too quiet leaves the name free for a louder one
    // in the same frame.
    return !GUIElements::gui_is_initializing && volume > INAUDIBLE && played_sounds->insert(snd).second;
}

}  // namespace

void Sounds::Init() { SingletonGameObjects::FindOrCreate<Sounds>(); }

Ref<engine::Voice> Sounds::PlaySound(const std::string& snd, std::optional<glm::vec2> pos) {
    const float volume = CalcSoundVolume(pos);
    return TakeTurn(snd, volume) ? engine::Audio::Play(snd, volume) : nullptr;
}

Ref<engine::Voice> Sounds::PlayOwnSound(const std::string& snd) {
    return TakeTurn(snd, 1) ? engine::Audio::PlayApart(snd) : nullptr;
}

float Sounds::CalcSoundVolume(std::optional<glm::vec2> pos) {
    constexpr float FULL_WITHIN = 5.25f, FADES_OVER = 9;  // so the edges of the view are still heard
    if (!pos || !MainGame::me || !MainGame::me->player) return 1;
    const glm::vec2 player = MainGame::me->player->object().position();
    const float cells = glm::distance(player, *pos) / VornConsts::GRID_SIZE;
    // At 9.75 cells this is 1 - 4.5 / 9 = 0.5, and from 14.25 cells on it is 0.
    return std::clamp(1 - (cells - FULL_WITHIN) / FADES_OVER, 0.0f, 1.0f);
}

bool Sounds::WasAnySoundPlayedThisFrame() { return !played_sounds->empty(); }

void Sounds::OnGUIHover(ElementType element_type) {
    PlaySound(element_type == ElementType::ItemCell ? "gui_hover_light" : "gui_hover");
}

void Sounds::OnWindowOpened() {
    if (!ignore_window_sounds) PlaySound("win_open");
}

void Sounds::OnClosePressed() {
    if (!ignore_window_sounds) PlaySound("win_close");
}

void Sounds::Update() { played_sounds->clear(); }
