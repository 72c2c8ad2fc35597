#pragma once

#include <cstdint>
#include <vector>

#include "gui/widgets_fwd.h"

class WorldGameObject;

// The health of somebody who is hurt, as a bar that follows him.
class OverheadGUI : public engine::Component {
public:
    Ref<engine::SpriteWidget> bar;

    void LinkToObj(WorldGameObject& obj);
    std::int64_t linked_obj_id() const { return _linked_obj_id; }
    // Whether he is well again, or gone.
    bool IsNotNeededAnymore() const;
    void UpdateForLinkedObj();
    // For the player's own bar, late in every frame.
    void CustomUpdate();

private:
    void Draw(float share, const WorldGameObject& over);

    Ref<WorldGameObject> _linked_obj;
    std::int64_t _linked_obj_id = 0;
    float _linked_obj_max_hp = 0;

    FIELDS(OverheadGUI, bar)
};

// Gives hurt enemies their bars.
class EnemiesHPBarsManager : public engine::Component {
public:
    static inline Ref<EnemiesHPBarsManager> me;

    Ref<OverheadGUI> enemy_bar_prefab;

    void AddIfNeeded(const Ref<WorldGameObject>& obj);
    const std::vector<Ref<OverheadGUI>>& bars() const { return _bars; }
    // For the end of a game.
    void RemoveAll();

    void Awake() override;
    void LateUpdate() override;

private:
    std::vector<Ref<OverheadGUI>> _bars;

    FIELDS(EnemiesHPBarsManager, enemy_bar_prefab)
};
