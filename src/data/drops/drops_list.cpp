#include "data/drops/drops_list.h"

#include "characters/player_character.h"
#include "data/drops/drop_res_game_object.h"
#include "data/item.h"
#include "engine/gui/text/label.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "input/game_key_tip.h"
#include "world/world_game_object.h"

TYPE(DropsList, engine::Component);
TYPE(DropResHint, engine::Component);

namespace {

constexpr int FRAMES_BETWEEN_TEXTS = 5;
constexpr glm::vec3 HINT_OFFSET(0, 30, 0);

engine::PerRun<std::vector<Ref<DropResHint>>> hints;
// What has no definition can't be shown, but a content that has one may come back.
engine::PerRun<std::vector<GameSave::SavedDropItem>> unknown_things;

}  // namespace

Ref<DropsList> DropsList::me() {
    if (!_instance) engine::SceneObject::Create("~DropsList").AddComponent<DropsList>().EnsureAwake();
    return _instance;
}

void DropsList::Awake() {
    _instance = this;
    engine::Physics::stepping().Add({this, &DropsList::FixedUpdate});
}

bool DropsList::Add(Ref<DropResGameObject> drop) {
    if (!drop || std::exchange(drop->_listed, true)) return false;
    drops.push_back(drop);
    return true;
}

// Here and below by index: the list may grow under the walk.
void DropsList::Update() {
    for (std::size_t i = 0; i < drops.size(); ++i) {
        if (DropResGameObject* drop = drops[i].get()) engine::Guarded("drop", [&] { drop->UpdateMe(); });
    }
    std::erase_if(drops, [](const Ref<DropResGameObject>& drop) {
        if (drop && drop->is_collected) ExtentionTools::DestroyGO(drop);
        return !drop || drop->is_collected;
    });
}

void DropsList::FixedUpdate(float delta_time) {
    for (std::size_t i = 0; i < drops.size(); ++i) {
        if (drops[i]) drops[i]->FixedUpdateMe(delta_time);
    }
}

void DropsList::CheckDrops(Ref<WorldGameObject> target_obj) {
    const glm::vec3 position = target_obj->object().position();
    for (std::size_t i = 0; i < drops.size(); ++i) {
        if (drops[i] && !drops[i]->has_target())
            drops[i]->ProcessDropCollectorRangeCheck(target_obj, position);
    }
}

void DropsList::SetHighlighted(Ref<DropResGameObject> drop) {
    if (_highlighted && _highlighted != drop) _highlighted->SetInteractionHilight(false);
    _highlighted = drop && !drop->is_collected ? drop : nullptr;
    if (_highlighted) _highlighted->SetInteractionHilight(true);
}

void DropsList::RemoveAllDropsFromTheScene() {
    for (const Ref<DropResGameObject>& drop : std::exchange(drops, {})) {
        if (!drop) continue;
        drop->RemoveFromWorld();
        ExtentionTools::DestroyGO(drop);
    }
}

void DropsList::ToGameSave(GameSave& save) const {
    save.drops = unknown_things;
    for (const Ref<DropResGameObject>& drop : drops) {
        if (drop && !drop->is_collected) save.drops.push_back({drop->res, drop->pos(), drop->zone_id});
    }
}

void DropsList::FromGameSave(const GameSave& save) {
    unknown_things->clear();
    for (const GameSave::SavedDropItem& saved : save.drops) {
        if (saved.res && saved.res->IsNotEmpty() && !saved.res->definition() && !saved.res->is_tech_point()) {
            LogWarning("Nobody knows what this is, so it stays in the save: ", saved.res->ToString());
            unknown_things->push_back(saved);
        } else if (const auto drop =
                       DropResGameObject::Restore(saved.pos, saved.res, MainGame::me->world_root)) {
            drop->res->drop_zone_id = drop->zone_id = saved.zone_id;
        } else {
            LogError("Couldn't drop: ", saved.res ? saved.res->ToString() : "");
        }
    }
}

// ---- Hints ----

Ref<DropResHint> DropResHint::Show(Ref<DropResGameObject> drop_res, bool show_durability) {
    if (!GUIElements::me || !GUIElements::me->drop_res_hint) return nullptr;
    const Ref<DropResHint> hint = ExtentionTools::Copy(GUIElements::me->drop_res_hint);
    hint->_drop = drop_res;
    hint->_enabled = true;
    hint->_show_durability = show_durability;
    hint->UpdateText();
    hints->push_back(hint);
    return hint;
}

void DropResHint::DestroyAll() {
    for (const Ref<DropResHint>& hint : std::exchange(*hints, {})) {
        if (hint) hint->DestroyMe();
    }
}

void DropResHint::Init() {
    label = object().GetComponentInChildren<engine::Label>(engine::Among::All);
    object().SetActive(false);
}

void DropResHint::UpdateText() {
    if (!_enabled || !_drop) return;
    const Item& item = *_drop->res;
    const std::string state =
        _show_durability ? "(hp)" + Item::FloatNumberToPercentString(item.durability()) : "";
    const bool in_reach = DropResGameObject::currently_higlighted_obj == _drop && MainGame::me->player_char &&
                          MainGame::me->player_char->control_enabled();
    const std::string prompt = in_reach ? GameKeyTip::Get(GameKey::Interaction, "take_body") : "";
    label->SetText(ExtentionTools::ConcatWithSeparator(
        ExtentionTools::ConcatWithSeparator(item.sub_name, state), prompt));
}

void DropResHint::DestroyMe() {
    if (!std::exchange(_enabled, false)) return;
    std::erase(*hints, this);
    ExtentionTools::DestroyGO(this);
}

void DropResHint::LateUpdate() {
    if (!_enabled) return;
    if (!_drop) return DestroyMe();
    glm::vec3 place = _drop->object_transform->position() + HINT_OFFSET;
    const glm::vec3 text = place + label->object().local_position() * float(VornConsts::ART_PIXEL);
    const bool is_at_hand = DropResGameObject::currently_higlighted_obj == _drop;
    place.y += _over_his_hat.Lift(text, is_at_hand, OverHisHat::Top());
    const float width = float(label->size().x * VornConsts::ART_PIXEL);
    const bool seen = is_at_hand || !OverHisHat::Hides(text, width);
    label->SetAlpha(seen ? 1 : 0);
    if (!seen) _over_his_hat = {};
    ExtentionTools::SetGUIPosToWorldPos(object(), place, *MainGame::me->world_cam, *MainGame::me->gui_cam);
    if (--_update_text_counter > 0) return;
    _update_text_counter = FRAMES_BETWEEN_TEXTS;
    UpdateText();
}
