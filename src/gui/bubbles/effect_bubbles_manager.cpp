/*
 * Puts up short texts that rise and fade, either at once or summed up for each world object. The
 * static methods share one state, effects: the manager, the sums still waiting and the texts that
 * are up. Init has to run first, since without a manager nothing is shown or summed. ShowStacked
 * feeds the sums, and Update hands those that are due to ShowImmediately, which copies the prefab
 * and starts its tweens. When the fade ends, the text takes itself out through RemoveBubble.
 */
#include "gui/bubbles/effect_bubbles_manager.h"

#include <ranges>

#include "crafting/buffs_logics.h"
#include "data/game_res.h"
#include "engine/animation/widget_tween.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "world/world_game_object.h"

using engine::Time;

TYPE(EffectBubblesManager, engine::Component);
TYPE(EffectBubbleGUI, engine::Component);

namespace {

// The changes of one object that have not been shown yet.
struct StackedWgoBubblesData {
    std::int64_t id;
    Ref<WorldGameObject> wgo;
    GameRes res;
    // While frames_delay is above 0 it alone counts; otherwise period_delay runs down in seconds.
    // Both start at 0, so the first change of an object is due at the next Update.
    int frames_delay = 0;
    float period_delay = 0;

    void AddRes(const GameRes& more) {
        res = res + more;
        // During the pause after a text, when period_delay is still 0 or more, the addition just
        // waits with the rest. Once it has gone below 0, three frames are counted instead: 3 to 2,
        // 2 to 1, and the third Wait reaches 0 and answers true.
        if (frames_delay != 0 || period_delay >= 0) return;
        // It has rested: what else comes in these frames is shown with it.
        frames_delay = EffectBubblesManager::FRAMES_DELAY;
        period_delay = 0;
    }

    // Answers whether its time to be shown has come.
    bool Wait() {
        if (frames_delay > 0) return --frames_delay == 0;
        // Goes on falling below 0 when there is nothing to show. Update reads from this how long
        // the entry has been idle.
        period_delay -= Time::delta();
        return period_delay <= 0;
    }
};

struct Effects {
    Ref<EffectBubblesManager> manager;
    std::vector<StackedWgoBubblesData> stacked;
    std::vector<Ref<EffectBubbleGUI>> texts;
};
engine::PerRun<Effects> effects;

bool IsEmpty(GameRes res) { return res.IsEmpty(); }

// Less than a whole of anything is no text.
std::string TextOf(const GameRes& res) { return IsEmpty(res) ? "" : res.ToFormattedString(true); }

}  // namespace

void EffectBubblesManager::Init() {
    ExtentionTools::Deactivate(effect_bubble_prefab);
    effects->manager = this;
}

// ---- At once ----

void EffectBubblesManager::ShowImmediately(glm::vec3 position, const std::string& text, BubbleColor color,
                                           bool ignore_timescale, float custom_time, bool is_gui_pos) {
    if (text.empty()) return LogError("Can't show effect bubble for empty string");
    LogInfo("ShowEffectBubble: ", text);
    const Ref<EffectBubblesManager> manager = effects->manager;
    if (!manager) return;
    // A text is kept at a point of the world, so a GUI point goes through the screen to the world
    // point that the world camera shows there.
    if (is_gui_pos)
        position = MainGame::me->world_cam->ScreenToWorld(MainGame::me->gui_cam->WorldToScreen(position));
    // White is -1 and has no place in colors. Red is 0 and Relation 4, so the list needs five
    // entries; at() throws for an index beyond its end.
    const engine::Color tint =
        color == BubbleColor::White ? engine::Color() : manager->colors.at(static_cast<int>(color));
    effects->texts.emplace_back(ExtentionTools::Copy(manager->effect_bubble_prefab))
        ->InitEffect(position, text, tint, ignore_timescale, custom_time);
    BuffsLogics::CheckBuffsGiveConditions();
}

void EffectBubblesManager::ShowImmediately(glm::vec3 position, const GameRes& res, bool ignore_timescale,
                                           float custom_time, bool is_gui_pos) {
    const std::string text = TextOf(res);
    if (!text.empty())
        ShowImmediately(position, text, BubbleColor::White, ignore_timescale, custom_time, is_gui_pos);
}

void EffectBubblesManager::ShowImmediately(const Ref<WorldGameObject>& wgo, const GameRes& res,
                                           bool ignore_timescale, float custom_time) {
    const std::string text = TextOf(res);
    if (!text.empty()) ShowImmediately(wgo, text, BubbleColor::White, ignore_timescale, custom_time);
}

void EffectBubblesManager::ShowImmediately(const Ref<WorldGameObject>& wgo, const std::string& text,
                                           BubbleColor color, bool ignore_timescale, float custom_time) {
    if (!wgo) return;
    // The call may add no text, or several if the buff check shows more. Its own is the first one
    // added: with 3 texts up before, it is texts[3].
    const std::size_t before = effects->texts.size();
    ShowImmediately(wgo->bubble_pos(), text, color, ignore_timescale, custom_time);
    if (wgo->is_player() && effects->texts.size() > before) effects->texts[before]->MoveBesideFace(*wgo);
}

// ---- Summed up ----

void EffectBubblesManager::ShowStacked(const Ref<WorldGameObject>& wgo, const GameRes& res) {
    if (!effects->manager || !wgo || IsEmpty(res)) return;
    const auto known = std::ranges::find(effects->stacked, wgo->unique_id, &StackedWgoBubblesData::id);
    // One entry for each id, so hp, energy and sanity that change close together come out as one
    // text.
    if (known != effects->stacked.end()) return known->AddRes(res);
    effects->stacked.push_back({wgo->unique_id, wgo, res});
}

void EffectBubblesManager::ShowStackedHP(const Ref<WorldGameObject>& wgo, float value) {
    ShowStacked(wgo, GameRes("hp", value));
}

void EffectBubblesManager::ShowStackedEnergy(const Ref<WorldGameObject>& wgo, float value) {
    ShowStacked(wgo, GameRes("energy", value));
}

void EffectBubblesManager::ShowStackedSanity(const Ref<WorldGameObject>& wgo, float value) {
    ShowStacked(wgo, GameRes("sanity", value));
}

void EffectBubblesManager::RemoveStacked(const Ref<WorldGameObject>& wgo) {
    // What was summed for the object and not shown yet is dropped with the entry.
    std::erase_if(effects->stacked, [&](const StackedWgoBubblesData& entry) { return entry.wgo == wgo; });
}

void EffectBubblesManager::Update() {
    for (const Ref<EffectBubbleGUI>& text : effects->texts) text->ShowOrHide();
    // Shown afterwards: a text may bring a buff, and that further changes.
    std::vector<std::pair<Ref<WorldGameObject>, GameRes>> due;
    for (StackedWgoBubblesData& entry : effects->stacked) {
        // Wait has to stand before the test for emptiness, because it also moves the clock. An
        // empty entry would otherwise never grow old enough to be erased.
        if (!entry.wgo || !entry.Wait() || entry.res.IsEmpty()) continue;
        // The entry stays in the list, now empty, so that later changes wait out the period
        // instead of showing at once.
        due.emplace_back(entry.wgo, std::exchange(entry.res, GameRes()));
        // At a time scale of 2 this makes 2 * 0.5 = 1 second of Time::delta().
        entry.period_delay = Time::scale() * PERIOD;
    }
    // At a scale of 1, an entry goes about a second after its last text: from 0.5 down to 0, then
    // past -0.5. No unshown sum is lost to age, since one that is due has just been taken out and
    // its clock set anew.
    std::erase_if(effects->stacked, [](const StackedWgoBubblesData& entry) {
        return !entry.wgo || entry.period_delay < -PERIOD;
    });
    for (const auto& [wgo, res] : due) ShowImmediately(wgo, res);
}

// ---- The texts ----

const std::vector<Ref<EffectBubbleGUI>>& EffectBubblesManager::all() { return effects->texts; }

void EffectBubblesManager::RemoveBubble(EffectBubbleGUI& effect_bubble) {
    // Only a text still in the list is destroyed, so a second call for the same one does nothing.
    if (std::erase(effects->texts, &effect_bubble)) DestroyRow(effect_bubble.object());
}

void EffectBubblesManager::RemoveAllBubbles(bool stacked_too) {
    // The list is emptied before the first text is destroyed, so a RemoveBubble that comes in
    // meanwhile finds nothing to remove.
    for (const Ref<EffectBubbleGUI>& text : std::exchange(effects->texts, {})) {
        if (text) DestroyRow(text->object());
    }
    if (stacked_too) effects->stacked.clear();
}

void EffectBubbleGUI::ShowOrHide() { object().SetActive(_over_all || GUIElements::IsWorldAtHand()); }

void EffectBubbleGUI::InitEffect(glm::vec3 pos, const std::string& text, const engine::Color& color,
                                 bool ignore_timescale, float custom_time) {
    _last_target_pos = pos;
    // Settled once, at the start: a text that comes under a window stays visible throughout, while
    // the others hide whenever the world is covered.
    _over_all = !GUIElements::IsWorldAtHand();
    label->SetColor(color);
    label->SetText(text);
    const Ref<engine::TweenAlpha> fade =
        object().GetComponentInChildren<engine::TweenAlpha>(engine::Among::All);
    const Ref<engine::TweenPosition> rise =
        object().GetComponentInChildren<engine::TweenPosition>(engine::Among::All);
    // The end of the rise grows with the time: a to.y of 40 and a custom_time of 2 give 80. The
    // prefab must carry both tweens, as both are used below.
    if (custom_time > 0) rise->to.y *= custom_time;
    for (engine::WidgetTween* tween : std::initializer_list<engine::WidgetTween*>{&*fade, &*rise}) {
        if (custom_time > 0) tween->duration = custom_time;
        if (!ignore_timescale) tween->duration *= Time::scale();
        tween->Play();
    }
    // The fade alone decides when the text goes, whether or not the rise has ended.
    fade->finished.Add({this, [](EffectBubbleGUI& self) { EffectBubblesManager::RemoveBubble(self); }});
    UpdateBubble();
}

void EffectBubbleGUI::MoveBesideFace(WorldGameObject& player) {
    constexpr float ASIDE = 66, DOWN = 135;
    // Not a mere question: it moves the text to that side and leaves it there. The far end is
    // measured from the middle of the screen, so at x = -200 with a width of 150 it lies at 350,
    // which fits a screen 800 wide.
    const auto fits_there = [&](bool to_left) {
        label->SetPivot(to_left ? engine::WidgetPivot::BottomRight : engine::WidgetPivot::BottomLeft);
        _last_target_pos = player.bubble_pos() + glm::vec3(to_left ? -ASIDE : ASIDE, -DOWN, 0);
        UpdateBubble();
        const float end = std::abs(object().local_position().x + (to_left ? -1 : 1) * label->width());
        return end < GUIElements::me->screen_size_widget->width() / 2.0f;
    };
    const bool behind_back = player.ShowBubbleToLeft();
    // If neither side has room, the text stays on the second side tried.
    if (!fits_there(behind_back)) fits_there(!behind_back);

    _beside_face = true;
    // Goes from the newest text to the oldest. With the new top at 20, an older label at 5 is
    // lifted by 15; if it is 20 high, the next must start at 40. One already at 45 ends the loop,
    // as those before it are taken to be higher still.
    float free_from = label->object().local_position().y + label->height();
    for (const Ref<EffectBubbleGUI>& text : std::views::reverse(effects->texts)) {
        if (text == this || !text->_beside_face) continue;
        const float lift = free_from - text->label->object().local_position().y;
        if (lift <= 0) break;
        auto* rise = text->object().GetComponentInChildren<engine::TweenPosition>(engine::Among::All);
        // Both ends move by the same amount, so the length of the rise is unchanged.
        rise->from.y += lift, rise->to.y += lift;
        free_from += text->label->height();
    }
}

void EffectBubbleGUI::HideAll() { ExtentionTools::Deactivate(label); }

void EffectBubbleGUI::UpdateBubble() {
    // Worked out anew at each LateUpdate, so the text keeps to its point of the world when a
    // camera moves.
    ExtentionTools::SetGUIPosToWorldPos(object(), _last_target_pos, *MainGame::me->world_cam,
                                        *MainGame::me->gui_cam);
}
