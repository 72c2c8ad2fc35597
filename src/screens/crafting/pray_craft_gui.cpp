#include "screens/crafting/pray_craft_gui.h"

#include "characters/player_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "data/trading.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "gui/widgets.h"
#include "map/world_zone.h"
#include "platform/stats.h"
#include "screens/crafting/resource_based_craft_gui.h"
#include "story/gs.h"
#include "world/world_game_object.h"

using engine::FormatText;

namespace {

std::string MoneyOrDash(float money, bool print_zero = false) {
    const std::string text = Trading::FormatMoney(money, print_zero, true);
    return text.empty() ? "-" : text;
}

}  // namespace

// ---- The sermon window ----

void PrayCraftGUI::Init() { _res_craft = object().GetComponent<ResourceBasedCraftGUI>(); }

void PrayCraftGUI::Open(const Ref<WorldGameObject>& craftery_wgo) {
    if (_res_craft->is_shown()) return;
    const Ref<WorldZone> church = craftery_wgo->GetMyWorldZone();
    _cur_quality = church ? church->GetTotalQuality() : 0;
    pray_craft = nullptr;
    for (const Ref<engine::Label>& label : {l_value_in, l_value_out, l_value_max}) SetText(label, {});
    if (angels_widget) angels_widget->SetAlpha(0);
    if (icon_widget) icon_widget->SetAlpha(1);
    ExtentionTools::Deactivate(full_indicator);
    if (progress_bar) {
        progress_bar->SetValue(0);
        ExtentionTools::Deactivate(progress_bar->thumb);
    }
    RedrawTextValues(0, 1);
    _res_craft->Open(craftery_wgo, CraftType::PrayCraft);
}

void PrayCraftGUI::OnResourcePickerClosed(const ItemPtr& item) {
    if (!item) return;
    pray_craft = item->IsNotEmpty() && item->definition() ? item->definition()->linked_craft() : nullptr;
    if (!pray_craft) return RedrawTextValues(0, 1);
    RedrawTextValues(pray_craft->needs_quality, PrayLogics::SuccessChance(*pray_craft, _cur_quality));
}

void PrayCraftGUI::RedrawTextValues(float needs_q, float chance) {
    SetText(l_pick_res,
            pray_craft ? "" : KwL::L("preach_pick_res_hint", FormatText("{0:0.0}", {_cur_quality})));
    std::string text = KwL::L("pray_gui_church_q", FormatText("(cross){0:0.#}", {_cur_quality}));
    if (pray_craft) {
        text += engine::Join('\n', KwL::L("pray_gui_sermon_needs", FormatText("(cross){0:0}", {needs_q})),
                             '\n', KwL::L("sermon_success_chance"), KwL::L(":"), ' ',
                             LocalNumbers(engine::Join(RoundToInt(chance * 100), '%')));
    }
    SetText(l_total_values, text);
    SetText(l_button, KwL::L(chance < 1 ? "btn_try_pray" : "btn_pray"));
}

void PrayCraftGUI::OnPrayButtonPressed() {
    LogInfo("OnPrayButtonPressed");
    MainGame::me->player->SetParam("prayed_this_week", 1);
    _res_craft->Hide(true);
    GS::RunFlowScript("pray");
}

void PrayCraftGUI::DoPrayForBuff(bool success, Callback<> on_finished_animation, Callback<> on_middle) {
    LogInfo("DoPrayForBuff, success = ", success);
    _on_finished_animation = std::move(on_finished_animation);
    _on_middle_animation = std::move(on_middle);
    if (pray_craft) return MainGame::me->player_component()->StartPrayAnimation(pray_craft, success);
    LogError("pray_craft is null");
    OnMiddlePrayBuffAnimation();
    OnFinishedPrayBuffAnimation();
}

void PrayCraftGUI::OnMiddlePrayBuffAnimation() {
    LogInfo("OnMiddlePrayBuffAnimation");
    CallOnce(_on_middle_animation);
}

void PrayCraftGUI::OnFinishedPrayBuffAnimation() {
    LogInfo("OnFinishedPrayBuffAnimation");
    if (pray_craft) Stats::DesignEvent("Pray:" + pray_craft->id);
    CallOnce(_on_finished_animation);
}

// ---- The reports ----

void PrayReportGUI::Init() {
    _row_prefab = object().GetComponentInChildren<PrayReportItemGUI>(engine::Among::All);
    ExtentionTools::Deactivate(_row_prefab);
    DialogGUI::Init();
}

void PrayReportGUI::Begin(const std::string& header) {
    _rows.Clear();
    OpenOK(header);
}

PrayReportItemGUI& PrayReportGUI::DrawResultRow(const std::string& txt, const std::string& value) {
    PrayReportItemGUI& row = _rows.Add(_row_prefab);
    row.txt->SetText(txt + KwL::L(":"));
    row.value->SetText(value);
    return row;
}

void PrayReportGUI::LayOut() {
    rows_table->Reposition();
    RecalcAllAnchors();
}

void PrayReportGUI::Open(const PrayLogics::PrayResult& pray_result) {
    Begin("sermon_report_header");
    DrawResultRow(KwL::L("serm_res_people"), engine::Join(pray_result.people));
    DrawResultRow(KwL::L("serm_res_faith"), engine::Join(pray_result.faith));
    DrawResultRow(KwL::L("serm_res_money"), MoneyOrDash(pray_result.money));
    DrawResultRow(KwL::L("serm_res_success"), KwL::L(pray_result.success ? "serm_res_1" : "serm_res_0"));
    DrawResultRow(KwL::L("sermon_success_chance"),
                  LocalNumbers(engine::Join(pray_result.success_percent, '%')));
    if (pray_result.success && pray_result.faith_bonus > 0) {
        DrawResultRow(KwL::L("serm_res_faith_bonus"), engine::Join(pray_result.faith_bonus));
    }
    if (pray_result.success && !ExtentionTools::EqualsTo(pray_result.money_bonus, 0)) {
        DrawResultRow(KwL::L("serm_res_money_bonus"), MoneyOrDash(pray_result.money_bonus));
    }
    LayOut();
}

void PrayReportGUI::OpenMerchantTraidingResult(const Ref<WorldGameObject>& cashbox_wgo) {
    if (!cashbox_wgo) return LogError("Can not OpenMerchantTraidingResult: cashbox_wgo is NULL!");
    // The parameters of the cashbox, and the crates that they count.
    constexpr std::pair<const char*, const char*> COUNTS[] = {{"total_crates_sold", ""},
                                                              {"silver_crates_sold", "box_vegetables_silver"},
                                                              {"gold_crates_sold", "box_vegetables_gold"},
                                                              {"goods_crates_sold", "box_goods"}};
    Begin("traiding_report_header");
    for (const auto& [param, crate_id] : COUNTS) {
        const auto crate = GameBalance::me()->GetDataOrNull<ItemDefinition>(crate_id);
        DrawResultRow(KwL::L(param), engine::Join(cashbox_wgo->GetParamInt(param),
                                                  crate ? " x " + MoneyOrDash(crate->base_price) : ""));
        cashbox_wgo->SetParam(param, 0);
    }
    const float money = cashbox_wgo->GetParam("total_money");
    DrawResultRow(KwL::L("total_money"), MoneyOrDash(money, true));
    cashbox_wgo->SetParam("total_money", 0);
    MainGame::me->player->AddToParams("money", money);
    LayOut();
}
