// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/multi_answer.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "gui/bubbles/multi_answer.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The default arguments stand in the header and may not be repeated here, nor may the word static.
// A program can hold one definition of each of these methods, so this one and the one in
// multi_answer.cpp can't both be linked in.
auto MultiAnswerGUI::ShowAnswers(const std::vector<Shared<AnswerVisualData>>& answers, const Ref<engine::SceneObject>& link, MultiAnswerResult on_chosen, bool show_to_left , Callback<> on_disappeared , const Ref<WorldGameObject>& talker ) -> void { PENDING("MultiAnswerGUI::ShowAnswers"); }
// The empty braces make an empty Ref, which a caller reads as no column on the screen.
auto MultiAnswerGUI::current() -> Ref<MultiAnswerGUI> { PENDING("MultiAnswerGUI::current"); return {}; }
auto MultiAnswerGUI::HideAnyctive() -> void { PENDING("MultiAnswerGUI::HideAnyctive"); }
auto MultiAnswerGUI::Init() -> void { PENDING("MultiAnswerGUI::Init"); }
auto MultiAnswerGUI::OnChosen(const std::string& answer) -> void { PENDING("MultiAnswerGUI::OnChosen"); }
auto MultiAnswerGUI::SkipAnimations() -> void { PENDING("MultiAnswerGUI::SkipAnimations"); }
auto MultiAnswerGUI::DestroyBubble() -> void { PENDING("MultiAnswerGUI::DestroyBubble"); }
auto MultiAnswerGUI::Update() -> void { PENDING("MultiAnswerGUI::Update"); }
auto MultiAnswerGUI::Fill(const std::vector<Shared<AnswerVisualData>>& answers) -> void { PENDING("MultiAnswerGUI::Fill"); }
auto MultiAnswerGUI::OnEntered() -> void { PENDING("MultiAnswerGUI::OnEntered"); }
// The braces give false, which callers take to mean that no icon is shown.
auto MultiAnswerOptionGUI::Thing::Draw(const std::string& icon_name, std::string count_text, const std::string& quality_name) const -> bool { PENDING("Thing::Draw"); return {}; }
auto MultiAnswerOptionGUI::Show(const Shared<AnswerVisualData>& answer, bool first_answer, bool last_answer, int width, MultiAnswerGUI& answer_gui, float anim_time, float anim_delay) -> void { PENDING("MultiAnswerOptionGUI::Show"); }
auto MultiAnswerOptionGUI::FinishAnimation() -> void { PENDING("MultiAnswerOptionGUI::FinishAnimation"); }
// The result is a reference, and empty braces would bind it to a temporary string that is gone on
// return. So it throws instead, and whoever asks for the id has to expect std::logic_error.
auto MultiAnswerOptionGUI::answer_id() const -> const std::string& { PENDING("MultiAnswerOptionGUI::answer_id"); throw std::logic_error("not built yet"); }
auto MultiAnswerOptionGUI::OnChosen() -> void { PENDING("MultiAnswerOptionGUI::OnChosen"); }
auto MultiAnswerOptionGUI::Update() -> void { PENDING("MultiAnswerOptionGUI::Update"); }
auto MultiAnswerOptionGUI::DrawDetails() -> void { PENDING("MultiAnswerOptionGUI::DrawDetails"); }
// False here, as in the two methods below, stands for no icon drawn; DrawDetails puts the three
// results together to find the least height of a row.
auto MultiAnswerOptionGUI::DrawPrice() -> bool { PENDING("MultiAnswerOptionGUI::DrawPrice"); return {}; }
auto MultiAnswerOptionGUI::DrawLock() -> bool { PENDING("MultiAnswerOptionGUI::DrawLock"); return {}; }
auto MultiAnswerOptionGUI::DrawReward() -> bool { PENDING("MultiAnswerOptionGUI::DrawReward"); return {}; }
auto MultiAnswerOptionGUI::DrawCondition(const std::string& text) -> void { PENDING("MultiAnswerOptionGUI::DrawCondition"); }
auto MultiAnswerOptionGUI::SetFocused(bool focused) -> void { PENDING("MultiAnswerOptionGUI::SetFocused"); }
