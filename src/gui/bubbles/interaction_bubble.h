#pragma once

#include <cstdint>

#include "engine/core/color.h"
#include "gui/bubbles/over_his_hat.h"
#include "gui/bubbles/widgets_bubble.h"

// What floats over a world object: the keys that use it, its work and its quality. An object has one at most,
// known by its unique id. They are seen while the player can act, and not while their object speaks or
// a window covers the world.
class InteractionBubbleGUI : public WidgetsBubbleGUI {
public:
    // Of the line that tells a quality's factor.
    static engine::Color quality_k_color();

    // Each gives none as long as there is no template.
    static Ref<InteractionBubbleGUI> Show(WorldGameObject& wgo, const BubbleWidgetDataContainer& data);
    static Ref<InteractionBubbleGUI> GetBubble(std::int64_t instance_id, bool create_if_null = false);
    // Always at once.
    static void RemoveBubble(const WorldGameObject& wgo, bool immediate = true);
    static void RemoveBubble(std::int64_t instance_id, bool immediate = true);
    static void DestroyAll();
    // Whether the keys are for this object: the player stands at it, or is it.
    static bool IsAtHand(std::int64_t instance_id);

    // On the template.
    void Init() override;
    // Stacks the rows as the object's bubble point asks.
    void RefreshAlign(WorldGameObject& wgo);
    void DestroyMe();

    void Update() override;
    void LateUpdate() override;

private:
    void SortWidgets() override;
    void AlignStack() override {}
    bool IsCoveredByHud() const;
    bool IsCoveredByPlayer() const;

    engine::Color _quality_k_color{0, 1, 1, 1};
    std::int64_t _instance_id = 0;
    bool _marks_removal = false;
    OverHisHat _over_his_hat;

    FIELDS(InteractionBubbleGUI, _quality_k_color)
};
