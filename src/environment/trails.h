#pragma once

#include <string>
#include <vector>

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"
#include "world/ground.h"

// The steps on one kind of ground.
struct TrailTypeDefinition {
    static constexpr float USUAL_DECREASE = 0.9f;
    static constexpr const char* SILENT = "[None]";

    using Sprites = std::vector<Shared<engine::Sprite>>;

    GroudType type = GroudType::None;
    engine::Color color;
    // The prints of the two feet, for each way of walking.
    Sprites hor_b, hor_t, vert_l, vert_r, diag_lt, diag_rb;
    bool custom_trail_decrease = false;
    float trail_decrease = USUAL_DECREASE;  // what a print on other ground leaves of the dirt
    std::string sound = SILENT;

    // Any of those that fit, or none.
    Shared<engine::Sprite> GetByDirection(glm::vec2 dir, bool is_left_foot, bool& flip) const;

    FIELDS(TrailTypeDefinition, type, color, hor_b, hor_t, vert_l, vert_r, diag_lt, diag_rb,
           custom_trail_decrease, trail_decrease, sound)
};

// The steps of one kind of walker, from data/Trails.
class TrailDefinition : public engine::Asset {
public:
    std::vector<TrailTypeDefinition> trails;

    // The first entry for this ground, or nullptr.
    const TrailTypeDefinition* GetByType(GroudType type) const;

    FIELDS(TrailDefinition, trails)
};

// A footprint. It lasts long outdoors, less long indoors, and hardly at all in the rain.
class TrailObject : public engine::Component {
public:
    // In per cent a second.
    static constexpr float DEGRADE_SPEED_OUTSIDE = 0.1f;
    static constexpr float DEGRADE_SPEED_INSIDE = 2.5f;
    static constexpr float DEGRADE_SPEED_OUTSIDE_RAIN = 10;

    // None, with an error, without a picture or without the template "Trails/trail prefab".
    static Ref<TrailObject> Spawn(glm::vec2 pos, const Shared<engine::Sprite>& spr, bool flip,
                                  bool is_outside);
    void Init(const Shared<engine::Sprite>& spr, bool flip, bool is_outside);
    void SetColor(const engine::Color& c, float alpha);

    void Update() override;

private:
    static inline Ref<engine::SceneObject> trails_root;

    Ref<engine::SpriteRenderer> _spr;
    bool _is_outside = true;
    float _alpha = 1;
    bool _degrading = false;
    double _last_time = 0;

    FIELDS(TrailObject)
};
