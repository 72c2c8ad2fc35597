#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/curve.h"
#include "gui/hud/toolbar_gui.h"
#include "gui/widget_tweens.h"

enum class SinType : int;

// One of the six signs of the week, lit while its sin is at its height.
class HUDSinIcon : public engine::Component {
public:
    struct Look {
        Shared<engine::Sprite> back;
        Shared<engine::Sprite> active;
        engine::Color glow;
    };

    Ref<engine::SpriteWidget> spr_back;
    Ref<engine::SpriteWidget> spr_active;
    engine::Color glow_color;

    Look look() const;
    SinType sin_type() const { return _sin_type; }
    void Draw(SinType sin_type, const Look& look);
    void Redraw();

private:
    SinType _sin_type{};

    FIELDS(HUDSinIcon, spr_back, spr_active, glow_color)
};

// The red, green and blue points, which slide in when some are gained.
class HUDTechPointsBar : public AnimatedGUIPanel {
public:
    int hidden_coord = 30;
    int shown_coord = -1;
    Ref<engine::Label> label;
    Ref<engine::SceneObject> pos_r, pos_g, pos_b;

    void Init() { AnimatedGUIPanel::Init(hidden_coord, shown_coord, AnimationType::AnimateX); }
    void Redraw() override;
    // Where points of the kind "r", "g" or "b" fly to, in the world of the GUI.
    glm::vec2 GetTechPointsCounterPosition(const std::string& tech_type) const;

    FIELDS(HUDTechPointsBar, hidden_coord, shown_coord, label, pos_r, pos_g, pos_b)
};

// Where lost points fly to.
class HUDTechTrashCan : public AnimatedGUIPanel {
public:
    int hidden_y = 30;
    int shown_y = -1;
    Ref<engine::SceneObject> pos;  // its opening

    void Init() { AnimatedGUIPanel::Init(hidden_y, shown_y, AnimationType::AnimateY); }

    FIELDS(HUDTechTrashCan, hidden_y, shown_y, pos)
};

// Slides in to tell that somebody likes the player more, or less.
class HUDRelationBubble : public AnimatedGUIPanel {
public:
    int hidden_x = 30;
    int shown_x = -1;
    Ref<engine::Label> label;

    void Init() { AnimatedGUIPanel::Init(hidden_x, shown_x, AnimationType::AnimateX); }
    // "+(positive)5"
    static std::string GetRelationChangeString(int delta);
    void OnChangedRelation(int delta);

    FIELDS(HUDRelationBubble, hidden_x, shown_x, label)
};

// What is always on the screen while one plays: health and energy, the day and its hour, the signs of the
// week, the name of the place and the toolbar. It is no window, and not seen while one is open.
class HUD : public engine::Component {
public:
    static constexpr float SIN_CIRCLE_ANIM_TIME = 0.13f;
    // What the name of the place covers on the upper right.
    static constexpr glm::vec2 RIGHT_CORNER{150, 44};

    Ref<engine::Panel> panel;
    Ref<engine::ProgressBar> bar_hp, bar_energy, bar_sanity, time_meter;
    Ref<engine::Label> day_label, hint_x, hint_a, version_label;
    Ref<engine::Label> r_label, g_label, b_label;
    Ref<ToolbarGUI> toolbar;

    engine::Curve time_k_to_lighttime;
    Ref<engine::SceneObject> time_circle_rotating;
    std::vector<Ref<engine::Widget>> appear_at_night, appear_at_day;
    std::vector<Ref<HUDSinIcon>> sin_icons;  // round the ring; today's is the fourth
    Ref<engine::Widget> sin_glow, sins_circle;

    Ref<engine::Label> zone_name, zone_descr;
    Ref<engine::SceneObject> zone_descr_object;
    Ref<HUDTechPointsBar> tech_points_bar;
    Ref<HUDTechTrashCan> tech_trash_can;
    Ref<HUDRelationBubble> relation_bubble;

    void Init();

    // The toolbar and the signs.
    void Redraw();
    void RedrawSinsIcons();
    void RedrawTime(float time_k);
    void UpdateZoneInfo(const std::string& name, const std::string& description);
    // Turns the ring to the next day.
    void OnEndOfDay();
    void ToolbarSetEnabled(bool enabled);
    // What the dial, the bars and the quests cover on the upper left.
    static glm::vec2 left_corner();
    // Whether a point, from the middle of the screen, lies in one of those corners.
    static bool Covers(glm::vec2 point);

    void OnEnable() override;
    // Bars, counters and the dial.
    void Update() override;

private:
    void FadeGlow(float alpha);

    bool _inited = false;
    engine::Tween _glow_fade;
    std::vector<HUDSinIcon::Look> _sin_looks;

    FIELDS(HUD, bar_hp, bar_energy, bar_sanity, time_meter, day_label, hint_x, hint_a, version_label, r_label,
           g_label, b_label, toolbar, time_k_to_lighttime, time_circle_rotating, appear_at_night,
           appear_at_day, sin_icons, sin_glow, sins_circle, zone_name, zone_descr, zone_descr_object,
           tech_points_bar, tech_trash_can, relation_bubble)
};
