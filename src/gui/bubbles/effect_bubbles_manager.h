#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/core/color.h"
#include "gui/widgets_fwd.h"

class EffectBubbleGUI;
class GameRes;
class WorldGameObject;

// Lets short texts rise in the world: what the player gains and loses. What comes often, as hits do, is
// summed for each object and shown twice a second. Those of the world are not seen
// while a window or a fade lies over it.
class EffectBubblesManager : public engine::Component {
public:
    enum class BubbleColor : int { White = -1, Red, Green, Energy, Sanity, Relation };

    static constexpr int FRAMES_DELAY = 3;
    static constexpr float PERIOD = 0.5f;

    Ref<EffectBubbleGUI> effect_bubble_prefab;
    std::vector<engine::Color> colors;  // from Red on

    void Init();

    // At a point of the world or, if told so, of the GUI. A time of 0 or less is the usual one.
    static void ShowImmediately(glm::vec3 position, const std::string& text,
                                BubbleColor color = BubbleColor::White, bool ignore_timescale = true,
                                float custom_time = -1, bool is_gui_pos = false);
    static void ShowImmediately(glm::vec3 position, const GameRes& res, bool ignore_timescale = true,
                                float custom_time = -1, bool is_gui_pos = false);
    static void ShowImmediately(const Ref<WorldGameObject>& wgo, const GameRes& res,
                                bool ignore_timescale = true, float custom_time = -1);
    static void ShowImmediately(const Ref<WorldGameObject>& wgo, const std::string& text, BubbleColor color,
                                bool ignore_timescale = true, float custom_time = -1);

    static void ShowStacked(const Ref<WorldGameObject>& wgo, const GameRes& res);
    static void ShowStackedHP(const Ref<WorldGameObject>& wgo, float value);
    static void ShowStackedEnergy(const Ref<WorldGameObject>& wgo, float value);
    static void ShowStackedSanity(const Ref<WorldGameObject>& wgo, float value);
    static void RemoveStacked(const Ref<WorldGameObject>& wgo);

    // The texts that are up.
    static const std::vector<Ref<EffectBubbleGUI>>& all();
    static void RemoveBubble(EffectBubbleGUI& effect_bubble);
    static void RemoveAllBubbles(bool stacked_too = true);

    void Update() override;

    FIELDS(EffectBubblesManager, effect_bubble_prefab, colors)
};

// One such text. It stays over its point of the world while the tweens below it lift and fade its label.
class EffectBubbleGUI : public engine::Component {
public:
    Ref<engine::Label> label;

    void InitEffect(glm::vec3 pos, const std::string& text, const engine::Color& color, bool ignore_timescale,
                    float custom_time);
    // Over the player's head stand the keys and the progress of what he works at. So his own texts rise
    // beside his face, behind his back if there is room, and push up those before them.
    void MoveBesideFace(WorldGameObject& player);
    void HideAll();
    void UpdateBubble();
    void ShowOrHide();

    void LateUpdate() override { UpdateBubble(); }

private:
    glm::vec3 _last_target_pos{0};
    bool _over_all = false;  // it has come while the world was not at hand
    bool _beside_face = false;

    FIELDS(EffectBubbleGUI, label)
};
