// What is declared and not built yet.
// clang-format off
#include "game/intro.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The text given to PENDING repeats the qualified name of the method, here and in the four below,
// so it has to be changed along with a renamed method.
auto Intro::ShowIntro(Callback<> on_finished) -> void { PENDING("Intro::ShowIntro"); }
auto Intro::OnIntroAnimationFinished() -> void { PENDING("Intro::OnIntroAnimationFinished"); }
auto Intro::ShowSubtitleText(const std::string& lng_id) -> void { PENDING("Intro::ShowSubtitleText"); }
auto Intro::SubtitleTextDisappear() -> void { PENDING("Intro::SubtitleTextDisappear"); }
auto Intro::Awake() -> void { PENDING("Intro::Awake"); }
