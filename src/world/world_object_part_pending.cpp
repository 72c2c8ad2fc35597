// What is declared and not built yet.
// clang-format off
#include "world/world_object_part.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "characters/movement_curve.h"
#include "characters/visibility_sector.h"
#include "world/world_game_object.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The definitions below have the same signatures as those in world_object_part.cpp, and a program
// can link only one definition of each.
TYPE(WorldObjectPart::Pieces);
TYPE(WorldObjectPart);
TYPE(WorldObjectPartComponent);
TYPE(CanGoTransparent);
// The empty Ref reads as "no world object" to a caller that tests it.
auto WorldObjectPart::parent() const -> Ref<WorldGameObject> { PENDING("WorldObjectPart::parent"); return {}; }
// Both masks keep the values they came with, and no piece is switched.
auto WorldObjectPart::ApplyVariations(int& variation, int& variation_2) const -> void { PENDING("WorldObjectPart::ApplyVariations"); }
// A reference has to name a real object and there is no list to hand out here, so control leaves
// by an exception instead of a return.
auto WorldObjectPart::visibility_sectors() -> const std::vector<Ref<VisibilitySector>>& { PENDING("WorldObjectPart::visibility_sectors"); throw std::logic_error("not built yet"); }
auto WorldObjectPart::CacheSectors() -> const std::vector<Ref<VisibilitySector>>& { PENDING("WorldObjectPart::CacheSectors"); throw std::logic_error("not built yet"); }
// A null curve is also the regular answer for a state without one, so callers already have to
// handle it.
auto WorldObjectPart::GetCurve(CharAnimState anim_state) const -> const engine::Curve* { PENDING("WorldObjectPart::GetCurve"); return {}; }
auto WorldObjectPart::GetCurve(std::string_view curve_name) const -> const engine::Curve* { PENDING("WorldObjectPart::GetCurve"); return {}; }
auto WorldObjectPart::LateEnable() -> void { PENDING("WorldObjectPart::LateEnable"); }
auto WorldObjectPart::OnEnable() -> void { PENDING("WorldObjectPart::OnEnable"); }
// The co_return makes this a coroutine, as its return type demands; it ends without waiting for a
// frame or calling LateEnable.
auto WorldObjectPart::EnableLate() -> engine::Routine { PENDING("WorldObjectPart::EnableLate"); co_return; }
auto WorldObjectPartComponent::StartComponent() -> void { PENDING("WorldObjectPartComponent::StartComponent"); }
// This and the four links after it return references, so they throw as visibility_sectors does.
auto WorldObjectPartComponent::wgo() const -> const Ref<WorldGameObject>& { PENDING("WorldObjectPartComponent::wgo"); throw std::logic_error("not built yet"); }
auto WorldObjectPartComponent::part() const -> WorldObjectPart& { PENDING("WorldObjectPartComponent::part"); throw std::logic_error("not built yet"); }
auto WorldObjectPartComponent::components() const -> ComponentsManager& { PENDING("WorldObjectPartComponent::components"); throw std::logic_error("not built yet"); }
auto WorldObjectPartComponent::animator() const -> CustomNetworkAnimatorSync& { PENDING("WorldObjectPartComponent::animator"); throw std::logic_error("not built yet"); }
auto WorldObjectPartComponent::character() const -> BaseCharacterComponent& { PENDING("WorldObjectPartComponent::character"); throw std::logic_error("not built yet"); }
// Neither the target nor the animating flag changes, so no fade begins.
auto CanGoTransparent::SetAlpha(float a) -> void { PENDING("CanGoTransparent::SetAlpha"); }
auto CanGoTransparent::SetSpritesAlpha(float a) -> void { PENDING("CanGoTransparent::SetSpritesAlpha"); }
auto CanGoTransparent::Update() -> void { PENDING("CanGoTransparent::Update"); }
// The object is not touched: its PixelPerfect markers keep their state.
GraphicsObjectOptimizer::GraphicsObjectOptimizer(Ref<engine::SceneObject> obj) {}
