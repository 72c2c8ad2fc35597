#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "gui/bubbles/over_his_hat.h"

namespace engine {
class Label;
}

class DropResGameObject;
class GameSave;
class WorldGameObject;

// All things that lie on the ground. It moves them, clears away those that were collected, and takes them
// into a save and out of it.
class DropsList : public engine::Component {
public:
    // In the order of their falling. An entry is gone when its parent took it along.
    std::vector<Ref<DropResGameObject>> drops;

    // Made at the first call.
    static Ref<DropsList> me();

    // False when it is listed already.
    bool Add(Ref<DropResGameObject> drop);
    // Lets those that are near fly to this collector.
    void CheckDrops(Ref<WorldGameObject> target_obj);
    // Lights up this one alone, or none.
    void SetHighlighted(Ref<DropResGameObject> drop);
    void RemoveAllDropsFromTheScene();
    void ToGameSave(GameSave& save) const;
    void FromGameSave(const GameSave& save);

    void Awake() override;
    void Update() override;

private:
    void FixedUpdate(float delta_time);

    static inline Ref<DropsList> _instance;

    Ref<DropResGameObject> _highlighted;

    FIELDS(DropsList)
};

// What stands over a big thing on the ground: who it was, how fresh it is, and the key that lifts it.
class DropResHint : public engine::Component {
public:
    Ref<engine::Label> label;

    // None while the interface has no template for it.
    static Ref<DropResHint> Show(Ref<DropResGameObject> drop_res, bool show_durability);
    static void DestroyAll();

    // Prepares the template.
    void Init();
    void UpdateText();
    void DestroyMe();

    void LateUpdate() override;

private:
    Ref<DropResGameObject> _drop;
    bool _enabled = false;
    bool _show_durability = false;
    int _update_text_counter = 5;
    OverHisHat _over_his_hat;

    FIELDS(DropResHint, label)
};
