// What is declared and not built yet.
// clang-format off
#include "environment/sounds.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(Sounds);
auto Sounds::Init() -> void { PENDING("Sounds::Init"); }
// Should PENDING return, the caller gets an empty reference, the same answer as for a sound that
// does not play, so it has to be checked before use.
auto Sounds::PlaySound(const std::string& snd, std::optional<glm::vec2> pos ) -> Ref<engine::Voice> { PENDING("Sounds::PlaySound"); return {}; }
auto Sounds::PlayOwnSound(const std::string& snd) -> Ref<engine::Voice> { PENDING("Sounds::PlayOwnSound"); return {}; }
// The braces make 0 here, which a caller reads as out of earshot.
auto Sounds::CalcSoundVolume(std::optional<glm::vec2> pos) -> float { PENDING("Sounds::CalcSoundVolume"); return {}; }
// The braces make false: no sound in this frame.
auto Sounds::WasAnySoundPlayedThisFrame() -> bool { PENDING("Sounds::WasAnySoundPlayedThisFrame"); return {}; }
auto Sounds::OnGUIHover(ElementType element_type ) -> void { PENDING("Sounds::OnGUIHover"); }
auto Sounds::OnWindowOpened() -> void { PENDING("Sounds::OnWindowOpened"); }
auto Sounds::OnClosePressed() -> void { PENDING("Sounds::OnClosePressed"); }
auto Sounds::Update() -> void { PENDING("Sounds::Update"); }
