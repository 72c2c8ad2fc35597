/*
 * Covers what a world object tells the player: the widgets in its bubble, speech and answers,
 * relation values, and the icons, texts and counts that windows show. Widgets are put into one
 * lazily made container under an id, and a redraw then brings them to the screen. Speech, answers
 * and relation bubbles don't use that container, but they take their place from the same corner
 * point. Relations are not kept on the object itself: they are parameters of the player.
 */
#include "world/world_game_object.h"

#include <algorithm>

#include "characters/player_character.h"
#include "characters/skin_changer.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "data/res_modificator.h"
#include "foundation/extention_tools.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/hud/relation_gui.h"
#include "gui/universal_object_info.h"
#include "input/game_key.h"
#include "map/build_mode_logics.h"
#include "map/build_screens.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "world/components_manager.h"
#include "world/world_object_part.h"

using ExtentionTools::EqualsTo;

namespace {

constexpr float USUAL_BUBBLE_HEIGHT = 0.55f;  // cells
constexpr int BEST_RELATION = 100;

// Whole numbers come out without a decimal part, so 2 gives "2" and 2.5 keeps its one decimal
// before the local number style is applied.
std::string Tenths(float value) {
    return LocalNumbers(engine::FormatNumber(engine::AsWritten(value), "0.#"));
}

// The definition under which a person is known.
Def<ObjectDefinition> PersonOf(const Def<ObjectDefinition>& definition) {
    // Someone without an alias is known under his own definition, and a null definition is passed
    // on as null.
    if (!definition || definition->npc_alias.empty()) return definition;
    return GameBalance::me()->GetData<ObjectDefinition>(definition->npc_alias);
}

// For build mode, the lines that say what totems do to its quality.
std::string TotemLines(float quality_k, GameRes effect, const std::string& icon) {
    std::string lines;
    // Each line begins with a line break, because the result is appended straight after the
    // number. A factor of 1 changes nothing and gets no line; 1.5 gives "×1.5" in its own colour.
    if (!EqualsTo(quality_k, 1))
        lines += "\n" + ExtentionTools::ColorizeText("×" + Tenths(quality_k),
                                                     InteractionBubbleGUI::quality_k_color());
    // The factor is skipped here, as it already has the line above.
    std::string added = effect.IsEmpty()
                            ? ""
                            : effect.ToPrintableString(
                                  {.force_parentheses = true, .float_format = true, .skip = {"quality_k"}});
    // The general quality mark gives way to the icon of the zone, so both lines speak of the same
    // quality.
    engine::ReplaceAll(added, "(quality)", icon);
    return added.empty() ? lines : lines + "\n+" + added;
}

}  // namespace

// ---- Its bubble ----

BubbleWidgetDataContainer& WorldGameObject::bubble() {
    if (!*_bubble) *_bubble = Shared<BubbleWidgetDataContainer>::Make(Ref<WorldGameObject>(this));
    return **_bubble;
}

void WorldGameObject::RedrawBubble(std::optional<bool> show_interaction_buttons) {
    if (is_removed()) return;
    components().RefreshBubblesData(show_interaction_buttons);
    // Has to follow the refresh, which may have put the interaction widget back. An open massive
    // window hides that widget only; the others are still drawn.
    if (GUIElements::me && GUIElements::me->IsAnyMassiveWindowOpened())
        bubble().SetWidgetDataWithID(nullptr, BubbleWidgetID::Interaction);
    bubble().Redraw();
    // Asked for only after the redraw, and there may still be no bubble on screen.
    if (const Ref<InteractionBubbleGUI> shown = bubble().GetBubbleGUI()) shown->RefreshAlign(*this);
}

Shared<BubbleWidgetTextData> WorldGameObject::SetBubbleWidgetData(const std::string& text,
                                                                  BubbleWidgetID widget_id) {
    // Empty text becomes a null entry under the same id, and the caller gets null back, so the
    // result must be tested before use.
    const auto entry =
        text.empty() ? nullptr
                     : Shared<BubbleWidgetTextData>::Make(text, UITextStyles::TextStyle::InteractionHint);
    SetBubbleWidgetData(entry, widget_id);
    return entry;
}

void WorldGameObject::SetBubbleWidgetData(const Shared<BubbleWidgetData>& wdata, BubbleWidgetID widget_id) {
    if (is_removed()) return;
    bubble().SetWidgetDataWithID(wdata, widget_id);
    // A whole refresh is drawn once, at its end: an empty bubble in between would fade away.
    if (!components().refreshing_bubble()) bubble().Redraw();
}

void WorldGameObject::SetQualityHint(bool show_quality) {
    show_quality_hint = show_quality;
    RedrawBubble();
}

Shared<BubbleWidgetTextData> WorldGameObject::GetQualityWidgetData() {
    if (!obj_def) LogError("GetQualityWidgetData: obj_def is null");
    // The hint needs a known zone, and an object that is being removed no longer shows one.
    if (!obj_def || obj_def->quality_type == ObjectDefinition::QualityType::Hidden || !_zone ||
        !show_quality_hint || is_removing())
        return nullptr;
    const std::string icon = _zone->definition() ? _zone->definition()->quality_icon : "";
    const Ref<BuildModeGUI> building = GUIElements::me->build_mode_gui;
    // In build mode the totems' factor is taken out of the number and shown on a line of its own.
    // A quality of 6 with a factor of 1.5 reads as 4 and "×1.5", outside build mode simply as 6. A
    // factor of 0 can't be divided out, so the plain quality stays.
    const bool apart = building && building->is_shown() && !EqualsTo(quality_k(), 0);
    const float number = apart ? quality() / quality_k() : quality();
    std::string text = icon + Tenths(number) + (apart ? TotemLines(quality_k(), *totem_effect, icon) : "");
    // This icon gets a line to itself, with the number below it. The space after a negative number
    // makes up for its sign in the width of the line.
    if (text.find("(wskull)") != std::string::npos) {
        engine::ReplaceAll(text, "(wskull)", "(wskull)\n");
        if (number < 0) text += ' ';
    }
    const auto entry = Shared<BubbleWidgetTextData>::Make(text, UITextStyles::TextStyle::QualityHint);
    // Set by hand, because the entry is returned and not put into the bubble here.
    entry->widget_id = BubbleWidgetID::Quality;
    return entry;
}

void WorldGameObject::DrawFishingPullBubble(const std::string& hint) {
    // Clearing first leaves the prompt as the only widget. It is then drawn by
    // SetBubbleWidgetData, so the bubble can be asked for right after it.
    bubble().ClearData();
    SetBubbleWidgetData(ComponentsManager::KeyPrompt(GameKey::Interaction, hint),
                        BubbleWidgetID::Interaction);
    const Ref<InteractionBubbleGUI> shown = hint.empty() ? nullptr : bubble().GetBubbleGUI();
    if (shown) shown->MakeBottomAligned();
}

Ref<BubbleCornerPoint> WorldGameObject::GetBubbleCornerPoint() {
    engine::SceneObject& root = wop ? wop->object() : object();
    // A visible point wins over a hidden one. If there is neither, one is made 0.55 above the root
    // and stays there as its child, so the next call finds it instead of making another.
    for (const engine::Among among : {engine::Among::Shown, engine::Among::All}) {
        if (auto* point = root.GetComponentInChildren<BubbleCornerPoint>(among)) return point;
    }
    engine::SceneObject& made = engine::SceneObject::Create("auto bubble pos", &root);
    made.SetLocalPosition({0, USUAL_BUBBLE_HEIGHT, 0});
    return &made.AddComponent<BubbleCornerPoint>();
}

Ref<engine::SceneObject> WorldGameObject::bubble_pos_tf() {
    // Without a part no corner point is made, and the object's own position serves.
    return wop ? &GetBubbleCornerPoint()->object() : &object();
}

glm::vec3 WorldGameObject::bubble_pos() { return bubble_pos_tf()->position(); }

// ---- Speech ----

void WorldGameObject::Say(const std::string& text, Callback<> on_disappeared, std::optional<bool> to_left,
                          SpeechBubbleType type, VoiceID force_voice) {
    LogInfo("Say \"", text, "\" on wgo = ", object().name(), " (", obj_id, ")");
    // The player's voice goes before that of the definition, and a forced voice before both.
    const VoiceID own = _is_player ? VoiceID::Player : obj_def ? obj_def->voice_id : VoiceID::None;
    SpeechBubbleGUI::ShowMessage(unique_id, text, bubble_pos_tf(), std::move(on_disappeared),
                                 ShowBubbleToLeft(to_left), true, type, _is_player,
                                 force_voice == VoiceID::None ? own : force_voice);
}

bool WorldGameObject::ShowBubbleToLeft(std::optional<bool> to_left) {
    const BaseCharacterComponent& character = components().character();
    // An enabled character decides for itself. Otherwise the wish counts, and without one the
    // bubble goes left when the player is on the right: player at x 300 and object at x 200 gives
    // true.
    return character.enabled() ? character.ShowBubbleToLeft(to_left)
                               : to_left.value_or(MainGame::me->player_pos.x > pos().x);
}

void WorldGameObject::ShowMultianswer(const std::vector<Shared<AnswerVisualData>>& answers,
                                      Callback<const std::string&> on_chosen, std::optional<bool> to_left,
                                      Callback<> on_disappeared, Ref<WorldGameObject> talker) {
    BaseCharacterComponent& character = components().character();
    // The player's current action is stopped before the answers appear.
    if (_is_player) components().player_character().StopActing();
    LogInfo("ShowMultianswer, talker = ", talker ? talker->object().name() : "null",
            ", answers = ", answers.size());
    // A character that is not enabled gives false here, whatever to_left says.
    MultiAnswerGUI::ShowAnswers(answers, bubble_pos_tf(), std::move(on_chosen),
                                character.enabled() && character.ShowBubbleToLeft(to_left),
                                std::move(on_disappeared), talker);
}

int WorldGameObject::GetRelation(const std::string& obj_id) {
    const Def<ObjectDefinition> definition = GameBalance::me()->GetDataOrNull<ObjectDefinition>(obj_id);
    // The parameter hides the member of the same name, so this may be about any object. Ids that
    // share an alias share one relation value, and an id without a definition is used as it is.
    const std::string name =
        "_rel_" + (definition && !definition->npc_alias.empty() ? definition->npc_alias : obj_id);
    WorldGameObject& player = *MainGame::me->player;
    const int stored = player.GetParamInt(name), relation = std::clamp(stored, 0, BEST_RELATION);
    // Reading also repairs: a stored 120 is written back as 100 and a stored -5 as 0, so later
    // changes start inside the range.
    if (relation != stored) player.SetParam(name, static_cast<float>(relation));
    return relation;
}

void WorldGameObject::ShowRelationChangeBubble(int delta) {
    LogInfo("ShowRelationChangeBubble ", delta, " of obj ", obj_id);
    // Only shows the change; the relation value itself is not altered here.
    EffectBubblesManager::ShowImmediately(bubble_pos(), HUDRelationBubble::GetRelationChangeString(delta),
                                          EffectBubblesManager::BubbleColor::Relation, true, 1);
    if (GUIElements::me->relation) GUIElements::me->relation->OnShownRelationBubble(this);
}

// ---- What windows say of it ----

UniversalObjectInfo WorldGameObject::GetUniversalObjectInfo() {
    using enum ObjectDefinition::InteractionType;
    // The definition is used without a test, so the object must have one.
    const ObjectDefinition& definition = *obj_def;
    const std::string& id = definition.id;
    // An icon set in the definition wins over the name built from prefix and id.
    const auto icon = [&](const char* prefix) { return definition.custom_icon.Or(prefix + id); };
    if (is_autopsy_table())
        return {icon("i_b_"), KwL::L(GetBodyFromInventory() ? "hdr_autopsy_body" : "hdr_autopsy_empty")};

    // These are the defaults: an object of another interaction type keeps the line with its id as
    // the description.
    UniversalObjectInfo info{.header = KwL::L(id), .descr = "id: " + id};
    if (definition.interaction_type == Craft) {
        const Def<ObjectCraftDefinition> placing = BuildModeLogics::GetObjectPutCraftDefinition(id);
        // The recipe that places the object has the first say on the icon, before the object's
        // own.
        info.icon = placing ? placing->icon.Or(icon("i_b_")) : icon("i_b_");
        info.descr = KwL::L("select_item_craft");
        for (const std::string& item : definition.additional_header_items)
            info.right_items.emplace_back(item, _data->GetItemsCount(item));
    } else if (definition.interaction_type == Builder || definition.interaction_type == RunScript) {
        // A zone that isn't found is an accepted case here and leaves the description empty.
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(definition.zone_id, false);
        const bool described = zone && zone->definition() && !zone->definition()->gui_descr_str.empty();
        info.icon = icon("i_z_");
        info.descr = described ? KwL::L(zone->definition()->gui_descr_str, zone->GetQualityString()) : "";
    }
    // These ids must come after the choice by type, because they overwrite what it filled in, a
    // custom icon included.
    if (id == "grave_ground") {
        info.header = KwL::L(GetBodyFromInventory() ? "grave_body_hdr" : "grave_empty_hdr");
        info.icon = "i_b_grave_place";
        info.descr = "";
    } else if (id == "mf_balsamation_1" || id == "mf_balsamation_2") {
        info.icon = "i_b_" + id;
        info.descr = "";
    }
    return info;
}

Shared<engine::Sprite> WorldGameObject::GetHeadSprite() {
    const Def<ObjectDefinition> person = PersonOf(obj_def);
    if (!person) return nullptr;
    if (!person->custom_head_spr.empty()) return EasySpritesCollection::GetSprite(person->custom_head_spr);
    // The definition may be that of the alias, but the skin comes from this object's own part.
    const Shared<SkinPreset> skin = person->IsCharacter() && wop ? SkinPreset::Load(wop->skin_id) : nullptr;
    // The head number is padded to three digits, so head 7 looks for "007_hed_down".
    return skin ? EasySpritesCollection::GetSprite(engine::FormatNumber(skin->head, "000") + "_hed_down")
                : nullptr;
}

std::string WorldGameObject::GetCraftAmountCounter(const CraftDefinition& craft_definition, int amount) {
    const std::vector<ItemPtr> outputs =
        ResModificator::ProcessItemsListBeforeDrop(craft_definition.output, this);
    // Only the first output is counted, with the amount it has after the modifiers for this
    // object.
    int each = outputs.empty() ? 0 : outputs.front()->value;
    // Of an amount that is rolled, the middle.
    const ItemPtr listed =
        outputs.empty() ? nullptr : Item::GetItemFromList(craft_definition.output, outputs.front()->id);
    if (listed && listed->min_value && listed->min_value->has_expression()) {
        // A roll from 2 to 5 shows 3, as the half is cut off. A least amount below 0 counts as 0,
        // and a greatest below the least is ignored in favour of the least.
        const int least = std::max(RoundToInt(listed->min_value->EvaluateFloat(this)), 0);
        const int most = listed->max_value ? RoundToInt(listed->max_value->EvaluateFloat(this)) : least;
        each = most < least ? least : (least + most) / 2;
    }
    const std::vector<ItemPtr>& kept = craft_definition.output_to_wgo;
    // Fire goes into the object and not out of it, so its value replaces the count from the
    // ordinary output.
    if (!kept.empty() && kept.front()->id == "fire") each = kept.front()->value;
    // Three crafts of 2 give "6", while a total of 0 or 1 gives no counter at all.
    return amount * each < 2 ? "" : std::to_string(amount * each);
}

bool WorldGameObject::IsInRange(Ref<WorldGameObject> other_wgo, float range) {
    // The range itself is outside: an object at exactly that distance is not in range.
    return VecTools::GridDistTo(pos(), other_wgo->pos()) < range;
}

bool WorldGameObject::IsInRange(Ref<engine::SceneObject> other_go, float range) {
    return VecTools::GridDistTo(pos(), glm::vec2(other_go->position())) < range;
}

bool WorldGameObject::has_removal_craft() {
    // The answer is kept even when it is false, so a removal recipe unlocked afterwards is not
    // seen while the stored value remains.
    if (!_has_removal_craft) {
        const Def<ObjectCraftDefinition> removal = BuildModeLogics::GetObjectRemoveCraftDefinition(obj_id);
        _has_removal_craft = removal && !removal->IsLocked();
    }
    return *_has_removal_craft;
}
