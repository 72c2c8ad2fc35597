// What is declared and not built yet.
// clang-format off
#include "data/drops_list.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto DropsList::me() -> Ref<DropsList> { PENDING("DropsList::me"); return {}; }
auto DropsList::Add(Ref<DropResGameObject> drop) -> bool { PENDING("DropsList::Add"); return {}; }
auto DropsList::CheckDrops(Ref<WorldGameObject> target_obj) -> void { PENDING("DropsList::CheckDrops"); }
auto DropsList::SetHighlighted(Ref<DropResGameObject> drop) -> void { PENDING("DropsList::SetHighlighted"); }
auto DropsList::RemoveAllDropsFromTheScene() -> void { PENDING("DropsList::RemoveAllDropsFromTheScene"); }
auto DropsList::ToGameSave(GameSave& save) const -> void { PENDING("DropsList::ToGameSave"); }
auto DropsList::FromGameSave(const GameSave& save) -> void { PENDING("DropsList::FromGameSave"); }
auto DropsList::Awake() -> void { PENDING("DropsList::Awake"); }
auto DropsList::Update() -> void { PENDING("DropsList::Update"); }
auto DropsList::FixedUpdate(float delta_time) -> void { PENDING("DropsList::FixedUpdate"); }
auto DropResHint::Show(Ref<DropResGameObject> drop_res, bool show_durability) -> Ref<DropResHint> { PENDING("DropResHint::Show"); return {}; }
auto DropResHint::DestroyAll() -> void { PENDING("DropResHint::DestroyAll"); }
auto DropResHint::Init() -> void { PENDING("DropResHint::Init"); }
auto DropResHint::UpdateText() -> void { PENDING("DropResHint::UpdateText"); }
auto DropResHint::DestroyMe() -> void { PENDING("DropResHint::DestroyMe"); }
auto DropResHint::LateUpdate() -> void { PENDING("DropResHint::LateUpdate"); }
