// What is declared and not built yet.
// clang-format off
#include "story/answer_data.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto AnswerData::FillVisualData(AnswerVisualData& vis_data, Ref<WorldGameObject> linked_wgo) const -> void { PENDING("AnswerData::FillVisualData"); }
auto AnswerData::HasAnyReward() const -> bool { PENDING("AnswerData::HasAnyReward"); return {}; }
