#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Voice;
}

// The short sounds of the game by name. However many ask for one in a frame, it plays once.
class Sounds : public engine::Component {
public:
    enum class ElementType : int { Unknown, Button, ItemCell };

    // While set, windows open and close in silence.
    static inline engine::PerRun<bool> ignore_window_sounds;

    static void Init();
    // With a position it is fainter the farther from the player it is. None when nothing plays.
    static Ref<engine::Voice> PlaySound(const std::string& snd, std::optional<glm::vec2> pos = std::nullopt);
    // The same, but a loop gets a voice of its own even when it plays already.
    static Ref<engine::Voice> PlayOwnSound(const std::string& snd);
    // 1 up to 3.5 cells from the player, 0 from 9.5 on.
    static float CalcSoundVolume(std::optional<glm::vec2> pos);
    static bool WasAnySoundPlayedThisFrame();

    static void OnGUIClick() { PlaySound("gui_click"); }
    static void OnGUITabClick() { PlaySound("tab_click"); }
    static void OnGUIHover(ElementType element_type = ElementType::Unknown);
    static void OnWindowOpened();
    static void OnClosePressed();
    static void OnToolEquip(bool equip) { PlaySound(equip ? "equip_tool" : "unequip_tool"); }

    void Update() override;

    FIELDS(Sounds)
};
